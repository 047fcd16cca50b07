// "colosseum_scheduler": the one way into the colosseum, from the home, after a match and at the start of the
// game. It chooses the season, takes up what was broken off, asks the server and opens the top.
#include "game/data/master/string_param.h"
#include "game/data/user/quest/colosseum.h"
#include "game/data/user/status.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/bars/menu_roots.h"
#include "game/menu/flow/scene_scheduler.h"
#include "game/menu/routes/params/versus/colosseum.h"
#include "game/menu/scene_wrappers.h"
#include "game/quest/event_trait.h"
#include "game/versus/colosseum/helper.h"

namespace {

class CColosseumScheduler : public CSceneScheduler {
public:
    static CColosseumScheduler* create(Ref*) { return makeRef<CColosseumScheduler>(); }

private:
    using Self = CColosseumScheduler;
    enum { kMatched = 1, kFighting };  // how far a match has got that the server still holds

    void InitializeCheckState() override {
        for (auto step :
             {&Self::StateGlobalOut, &Self::StateInitParam, &Self::StateEnableCheck, &Self::StateInitId,
              &Self::StateBuddhaSystem, &Self::StateBattleSelect, &Self::StateNetworkCheck, &Self::StateTop})
            AddCheck([this, step] { (this->*step)(); });
    }

    void StateGlobalOut() { CGlobalMenuManager::ChangeAnime(CGlobalMenuManager::eChangeAnime::HideAll); }

    void StateInitParam() {
        auto seasons =
            tColosseumParam::Select(CGameTool::NowTime(), tUserStatus::Instance().colosseumEventId);
        if (!seasons.empty()) season_ = seasons.front();
    }

    void StateEnableCheck() {
        if (season_ && season_->IsValid(CGameTool::NowTime())) return;
        AddMain([] { CEventTrait::ToHome(tStringParam::Value("Colosseum_NotOpen")); });
    }

    void StateInitId() {
        if (season_) {
            tUserStatus::Instance().colosseumId = season_->id;
            return;
        }
        Terminate();  // nothing that follows can do without a season
        nsMenu::nsGlobal::gChangeRoot(nsMenu::nsGlobal::kHome);
    }

    void StateBuddhaSystem() {
        if (IsEmergencyCheck(kFighting)) Ask("menu_colosseum_forcebattledialog");
    }

    void StateBattleSelect() {
        if (IsEmergencyCheck(kMatched)) Ask("menu_force_colosseum_enemyselect_dialog");
    }

    void StateNetworkCheck() {
        AddMain([] { CSceneManager::SafePush("colosseum_top_t"); });
    }

    void StateTop() {
        PushFade(/*out=*/true);
        AddPush("menu_colosseum_top");
    }

    // Whether the server holds a match of this season in that state, and it can still be fought.
    bool IsEmergencyCheck(int state) const {
        const tColosseumData& pending = tColosseumData::Instance();
        return pending.colosseumId == season_->id && pending.state == state &&
               season_->IsOpenType(CGameTool::NowTime()) == tColosseumParam::kOpen;
    }

    // At the start of the game no screen has chosen a background yet.
    void Ask(const char* dialog) {
        nsColosseum::Helper::InitBackGround(season_);
        AddPush(dialog);
    }

    void AddPush(const char* scene) {
        AddMain([this, scene] { CSceneManager::SafePush(scene, CColosseumInitParam::create(season_)); });
    }

    const tColosseumParam* season_ = nullptr;
};

const CSceneFactoryMethod kScene("colosseum_scheduler",
                                 ISceneFactoryMethod<TSceneSchedulerScene<CColosseumScheduler>>);

}  // namespace
