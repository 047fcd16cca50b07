// For the screens on which the player picks aliens.
//
//     nsChara::Select::Push(nsChara::Select::kGeneric, this, {party, 5});
//
// and when the asking screen is shown again:
//
//     if (auto* result = nsChara::Select::CResultParam::Of(param)) party = result->slotIds;
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/app/scene/scene_param.h"

class CMenuDialogBaseNode;

namespace nsChara::Select {

enum eScene { kSell, kGeneric };

struct tInitEntity {
    std::vector<int> slotIds;  // picked already
    int limit = 0;
};
struct tResultEntity {
    std::vector<int> slotIds;  // in the order of picking
};
template <class Entity>
using CTransfarParam = TSceneParam<Entity>;
using CResultParam = CTransfarParam<tResultEntity>;

// A sale always begins with none of twelve. `from` may be null.
void Push(eScene scene, CMenuDialogBaseNode* from, tInitEntity entity = {});

}  // namespace nsChara::Select

namespace nsChara::List {

// "menu_charalist_awakeselect": who is to be awakened.
struct tAwakeSelect {
    std::string charaId;
    int slotId = 0;
};
using CInitParamAwakeSelect = TSceneParam<tAwakeSelect>;

}  // namespace nsChara::List

namespace nsCharaListHelper {

// "menu_charalist_deckselect": the place that is to be filled.
struct tDeckSelect {
    // Before a detail opens. True: it has something to send first, and calls `open` afterwards.
    using Decision = std::function<bool(std::function<void()> open)>;

    unsigned deck = 0, place = 0;
    Decision beforeDetail;
};
using CDeckSelectParam = TSceneParam<tDeckSelect>;

void PushDeckSelectScene(unsigned deck, unsigned place, tDeckSelect::Decision beforeDetail = nullptr);

}  // namespace nsCharaListHelper
