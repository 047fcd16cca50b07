/*
 * Opens the screens for picking aliens by wrapping the request in a scene param and pushing the
 * matching scene.
 */
#include "game/menu/routes/params/chara/chara_select.h"

#include "game/menu/routes/scene_change.h"

void nsChara::Select::Push(eScene scene, CMenuDialogBaseNode* from, tInitEntity entity) {
    constexpr int kMostInASale = 12;
    // Replaces whatever the caller passed, so slots or a limit given along with kSell have no
    // effect.
    if (scene == kSell) entity = {{}, kMostInASale};
    auto* param = CTransfarParam<tInitEntity>::create(std::move(entity));
    nsGameTool::nsScene::Push(from, scene == kSell ? "menu_charalist_sell" : "menu_genericcharaselect", param,
                              true);
}

void nsCharaListHelper::PushDeckSelectScene(unsigned deck, unsigned place,
                                            tDeckSelect::Decision beforeDetail) {
    nsGameTool::nsScene::Push(nullptr, "menu_charalist_deckselect",
                              CDeckSelectParam::create(deck, place, std::move(beforeDetail)), false);
}
