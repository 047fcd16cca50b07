// A screen with one kind of goods. `Screen` is its name in nsScreen, `View` its list.
#pragma once

#include "game/menu/list/menu_selection.h"
#include "game/menu/routes/params/shop/shop_place.h"
#include "game/shop/rules.h"
#include "game/ui/layout/layer_trait.h"
#include "game/ui/layout/string_trait.h"

template <class Screen, class View>
class TShopSelection : public CSceneSelection {
public:
    ~TShopSelection() override { CShopTrait::Save(); }

    bool Initialize(Ref* param) override {
        CLayerTrait::SetCallback(this, param);
        auto* place = TShopParam<Screen>::Of(param);
        if (place) focus_ = CStringTrait::Trim(place->text, "@");
        // Opened from the shop's top it has the background for itself; over any other screen it darkens that.
        CSceneSelection::Initialize(place ? nullptr : param);
        Layout* anchor = GetLayout("panel_anchor");
        if (anchor) view_.Initialize(anchor);
        return anchor != nullptr;
    }

private:
    void BuildView(Layout* layout) override {
        CSceneSelection::BuildView(layout);
        view_.CreateProductView(GetLayout("panel_anchor"), view_.CollectRecords(CGameTool::NowTime()));
        if (auto row = view_.IndexOf(std::exchange(focus_, ""))) view_.FocusProductPanel(*row);
    }

    // After a purchase the list stays where it was, unless goods have come or gone.
    bool ShouldRebuild(Ref* param) override {
        if (!CSceneSelection::ShouldRebuild(param)) return false;
        if (view_.IsOutdated(CGameTool::NowTime())) return true;
        view_.RefreshProductPanel();
        return false;
    }

    View view_{this};
    std::string focus_;
};
