#include "game/battle/mode/scene.h"

#include "game/app/scene/scene_manager.h"
#include "game/app/sound/sound.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/routes/menu_events.h"
#include "game/net/net_param.h"

namespace nsBattle {

bool CBattleScene::Initialize(Ref* param) {
    gStopBGM();
    if (auto* bars = CGlobalMenuManager::pInstance()) bars->RequestVisible(/*show=*/false, /*animate=*/true);
    CGameTool::MenuData::BattleBegin();
    battle_ = CreateBattle();
    // A mode that yields no battle still counts as initialized; `Battle()` then stays null, which
    // the other handlers check.
    if (!battle_) return true;
    battle_->StoreCharaData();
    battle_->Initialize(param);
    addChild(battle_);
    return true;
}

void CBattleScene::ReInitialize(Ref*) {
    if (battle_) battle_->ReInitialize();
}

void CBattleScene::KeyBackClicked() {
    if (battle_) battle_->KeybackClicked();
}

namespace {

// Stands in for the result request of a match that the server needn't hear of.
class CDummyNetworkScene : public CSceneBase {
public:
    bool Initialize(Ref* param) override {
        if (auto* request = dynamic_cast<CNetParam*>(param)) request->CallbackOnce(CNetParam::kSuccess);
        CSceneManager::SafePop(nullptr, /*endFirst=*/true);
        return true;
    }
};

const CSceneFactoryMethod kScenes[] = {
    {"battle", ISceneFactoryMethod<TScene<nsScene::CMain>>},
    {"battle_dummy_network_t", ISceneFactoryMethod<CDummyNetworkScene>},
};

}  // namespace
}  // namespace nsBattle
