// A visit to a friend or a recommended player, whose party walks up before the background of their profile.
// Nothing is at stake, and the server doesn't hear how it ends.
#include "game/app/base/dice.h"
#include "game/battle/mode/challenge.h"
#include "game/battle/mode/scene.h"
#include "game/battle/rules/geometry.h"
#include "game/battle/rules/stage.h"
#include "game/data/master/goods/profile_background_trait.h"
#include "game/data/user/quest/quest.h"

namespace nsBattle::nsScene {
namespace {

class CFriendMatch : public CChallenge {
public:
    CFriendMatch() {
        mode_.winNetworkName = mode_.loseNetworkName = "battle_dummy_network_t";
        mode_.questEnd = tQuestEnd::kFriendMatch;
        mode_.characterShowListingType = CRoster::kActive | CRoster::kPlayerSide;
    }
    const char* GetClassName() const override { return "CFriendMatch"; }

private:
    // None of a challenge, of which a step may still be chosen.
    void SetupFieldEffect() override { CMain::SetupFieldEffect(); }

    void SetupStatus() override {
        CChallenge::SetupStatus();
        const tQuestGameData& quest = tQuestGameData::Instance();
        if (!quest.rivals.empty()) host_ = quest.rivals.front();
        home_ = tProfileBackgroundParam::Find(host_.backgroundId.c_str());

        constexpr int kNoShadows = 1;  // a flag of backgrounds; stages say it by their picture's number
        tStageParam stage = nsStage::gCreate(&host_);
        if (home_) stage.bgNo = home_->IsEnabled(kNoShadows) ? 2 : 0;
        SetStage(quest.worldId.c_str(), stage);
    }

    std::string BackgroundImagePath() const override {
        std::string path = home_ ? CProfileBackgroundTrait::GetImagePath(home_) : "";
        return path.empty() ? CChallenge::BackgroundImagePath() : path;
    }

    void WaveListener_Beginning() override {
        CChallenge::WaveListener_Beginning();
        if (home_) {
            PlayScenery(home_->GetEffectFore(), CWave::FOREGROUND);
            PlayScenery(home_->GetEffectBack(), CWave::BACKGROUND);
        }
        for (CTargetable* rival : roster_.List(CRoster::kActive | CRoster::kEnemySide)) WalkIn(rival);
    }

    void PlayScenery(const std::string& effect, CWave::tPriority layer) {
        if (!effect.empty()) wave_->luaPlay(CWave::XAE, effect.c_str(), layer);
    }

    void WalkIn(CTargetable* rival) {
        float seconds = CAppTool::RandArea(1, 2);
        Vec2 place = nsUtility::gAbsoluteLocation(rival);
        nsUtility::gAbsoluteLocation(rival, place + Vec2{rival->MoveSpeed() * seconds, 0});
        Lead(rival, {.destination = place, .seconds = seconds, .toTheRight = false, .shows = true});
    }

    tProfileData host_;  // a copy: the stage is named after it, and replies rewrite the rivals
    const tProfileBackgroundParam* home_ = nullptr;
};

class CRecommendMatch : public CFriendMatch {
public:
    CRecommendMatch() { mode_.questEnd = tQuestEnd::kRecommendMatch; }
    const char* GetClassName() const override { return "CRecommendMatch"; }
};

const CSceneFactoryMethod kScenes[] = {
    {"battle_friendmatch", ISceneFactoryMethod<TScene<CFriendMatch>>},
    {"battle_recommendmatch", ISceneFactoryMethod<TScene<CRecommendMatch>>},
};

}  // namespace
}  // namespace nsBattle::nsScene
