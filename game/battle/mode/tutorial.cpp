// A new player's battle: it can't be left and it can't be lost, and it stops at its first two waves to
// explain itself.
#include "game/app/base/time/speed.h"
#include "game/battle/mode/scene.h"
#include "game/battle/rules/status.h"
#include "game/data/master/quest/stage_param.h"
#include "game/menu/tutorial/tutorial_trait.h"

namespace nsBattle::nsScene {
namespace {

class CTutorial : public CMain {
public:
    CTutorial() { mode_.hasMenu = false; }
    const char* GetClassName() const override { return "CTutorial"; }

private:
    void SetupStatus() override {
        CMain::SetupStatus();
        if (!CStatus::CStage::Param()) return;
        constexpr uint8_t kContinuable = 1;
        stage_ = *CStatus::CStage::Param();
        stage_.attribute &= ~kContinuable;
        CStatus::CStage::Set(&stage_);
    }

    // The first wave stands ready before its script begins.
    void SetupCharacter() override {
        CMain::SetupCharacter();
        CMain::WaveListener_Beginning();
    }
    void WaveListener_Beginning() override {
        if (wave_->Current() > 0) CMain::WaveListener_Beginning();
    }

    void WaveListener_Began() override {
        CMain::WaveListener_Began();
        constexpr CTutorialUtil::eTutorialNo kLessons[] = {CTutorialUtil::kFirstBattle1,
                                                           CTutorialUtil::kFirstBattle2};
        int wave = wave_->Current();
        if (wave >= std::ssize(kLessons) || !CTutorialUtil::IsNeedTutorial(kLessons[wave])) return;
        CAppSpeed::Pause(true, CAppSpeed::kBattleMenu);
        CTutorialUtil::CreateTutorial(kLessons[wave],
                                      [] { CAppSpeed::Pause(false, CAppSpeed::kBattleMenu); });
    }

    void WaveListener_Failed() override { WaveListener_Succeeded(); }

    tStageParam stage_{};
};

const CSceneFactoryMethod kScene("battle_tutorial", ISceneFactoryMethod<TScene<CTutorial>>);

}  // namespace
}  // namespace nsBattle::nsScene
