// A match of the player's league. One that is lost may be fought again, for a price.
#include "game/app/scene/scene_manager.h"
#include "game/battle/mode/challenge.h"
#include "game/battle/mode/scene.h"
#include "game/battle/rules/stage.h"
#include "game/battle/rules/status.h"
#include "game/data/master/event/colosseum_param.h"
#include "game/data/user/status.h"

namespace nsBattle::nsScene {
namespace {

class CColosseum : public CChallenge {
public:
    CColosseum() {
        mode_.winNetworkName = "battle_colosseum_success_t";
        mode_.loseNetworkName = "battle_colosseum_failure_t";
        mode_.questEnd = tQuestEnd::kColosseum;
    }
    const char* GetClassName() const override { return "CColosseum"; }

private:
    void SetupStatus() override {
        CChallenge::SetupStatus();
        if (league_) SetStage(league_->worldId, nsStage::gCreate(league_));
    }

    void SetupFieldEffect() override {
        if (league_) SetFieldEffects(league_->fieldEffectIds);
    }

    // When the season is over, a victory brings nothing that was worth the price.
    void WaveListener_Lost() override {
        const bool isOver = league_ && league_->IsOpenType(CGameTool::NowTime()) != tColosseumParam::kOpen;
        if (!isOver && CStatus::Retryable()) return CSceneManager::SafePush("battle_menu_retry");
        wave_->Fail();
    }

    const tColosseumParam* league_ = tColosseumParam::Find(tUserStatus::Instance().colosseumId.c_str());
};

const CSceneFactoryMethod kScene("battle_colosseum", ISceneFactoryMethod<TScene<CColosseum>>);

}  // namespace
}  // namespace nsBattle::nsScene
