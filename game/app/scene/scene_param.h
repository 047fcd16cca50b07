// What one screen hands to the next: some values in a box that the change of scene can carry.
//
//     struct tItemDetail { std::string itemId; int kind = 0; };
//     using CItemDetailParam = TSceneParam<tItemDetail>;
//
//     CSceneManager::SafePush("itemdetail", CItemDetailParam::create("itm0004", 8));
//
// and in the screen, which calls it `using CInitParam = CItemDetailParam;`:
//
//     if (auto* given = CInitParam::Of(param)) ShowItem(given->itemId);
//
// Each stands in a header of its own, game/menu/routes/params/FEATURE/SCREEN.h, so that others can open a
// screen without knowing its class.
#pragma once

#include "engine/base/ref.h"

template <class Values>
class TSceneParam : public Ref, public Values {
public:
    template <class... Value>
    static TSceneParam* create(Value&&... values) {
        return makeRef<TSceneParam>(Values{std::forward<Value>(values)...});
    }
    // Null for the parameter of another screen.
    static TSceneParam* Of(Ref* param) { return dynamic_cast<TSceneParam*>(param); }

    bool init(Values values) {
        static_cast<Values&>(*this) = std::move(values);
        return true;
    }
};
