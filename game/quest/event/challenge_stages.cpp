// A challenge has one entry: the match of the step that the player's wins have led to. Above it stand the
// wins, and the next league where the steps are ranks of the colosseum.
#include "game/app/base/text/texts.h"
#include "game/app/scene/scene_factory.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/quest/quest_rules.h"
#include "game/data/user/quest/quest.h"
#include "game/menu/routes/params/quest/stage_detail.h"
#include "game/menu/routes/quest_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/menu/tutorial/help_pages.h"
#include "game/quest/event/league.h"
#include "game/quest/event/stage_select.h"
#include "game/ui/layout/text.h"

namespace {

// The pages of the help. The last one is for those who are in a league.
constexpr auto kFirstPage = CTutorialUtil::kEventStages;
constexpr auto kLeaguePage = CTutorialUtil::eTutorialNo(kFirstPage + 2);

// CollectRecords settles on the step first; the other methods read step_, wins_ and match_ as it
// left them. The single entry is not looked up but put together here in match_, and the step's id
// tells one fight from another.
class CChallengeEventStageSelect : public CEventStageSelect {
    const char* GetJsonPath() const override { return "UI/event_stage_select_challenge_4.json"; }

    unsigned CollectRecords(Time now) override {
        stages_.clear();
        listTime_ = now;
        wins_ = CGameTool::Quest::ChallengeWins(world_->id);
        step_ = tChallengeEventParam::Find(world_->id, wins_);
        // The last step has no next one, so there is nothing left to win and no entry. step_ stays
        // set all the same, and BuildOtherLayout still shows its name and the wins.
        if (!step_ || !step_->nextId) return 0;

        stageId_ = tWorldParam::ToStageId(world_->id, 1);
        // The text is kept in a member so that this pointer stays good after the call. stages_
        // points at match_, a member for the same reason.
        match_.id = stageId_.c_str();
        match_.questName = step_->name;
        stages_ = {&match_};
        return 1;
    }

    void SetLayoutBattle(unsigned, const tStageParam& stage, Layout* panel) override {
        FillBattle(panel, stage, step_->cost, /*isLocked=*/false);
    }

    void StageConfirmationCallback(const tStageParam&) override {
        tQuestGameData& quest = tQuestGameData::Instance();
        // The stage id put together in CollectRecords is not passed on: the world and the step
        // name the match.
        quest.stageId.clear();
        quest.worldId = world_->id;
        quest.challengeId = step_->id;
        PushScene("menu_questsolomultiselect", /*animated=*/true, CStageDetailParam::create());
    }

    void BuildOtherLayout(Layout* layout) override {
        CEventStageSelect::BuildOtherLayout(layout);
        ShowWidget("panel_challenge", step_);
        if (!step_) return;
        OnTapAway("button_1", [this] { CGameTool::Scene::PushChallengeReward(world_->id); });
        SetText("txt_ranking", step_->name.empty() ? gQuestRanking_NoRank : step_->name.str());
        SetText("txt_win_num", std::to_string(wins_));

        bool isRelated = nsChallenge::IsRelationColosseum(*step_);
        auto next = nsChallenge::FindNextColosseumParam(*step_, nsChallenge::FindColosseumList(listTime_));
        // A step can be related and still have no next league, when the only league ahead is the
        // player's own. The help is then offered without the badge.
        ShowWidget("img_battle_grade", isRelated && next.league);
        ShowWidget("panel_tutorial", isRelated);
        if (isRelated) SetTutorial();
        if (next.league) BuildColosseumLayout(*next.league, next.wins);
    }

    void SetTutorial() {
        // A league for the step itself gives three pages. Otherwise there are two, which leaves
        // out kLeaguePage, the third.
        bool isInLeague = !tColosseumParam::Select(step_->id).empty();
        auto help = [pages = isInLeague ? 3 : 2] { CTutorialUtil::CreateHelp(kFirstPage, pages); };
        OnTap("button_question", Se::Decide, help);
        // Whoever still needs the first page gets the whole help unasked. Whoever has seen it and
        // gets into a league later is shown just the last page.
        if (CTutorialUtil::IsNeedTutorial(kFirstPage))
            help();
        else if (isInLeague && CTutorialUtil::IsNeedTutorial(kLeaguePage))
            CTutorialUtil::CreateHelp(kLeaguePage, /*pages=*/1);
    }

    // neededWins is a total, so the wins already made are taken off: 12 needed with 9 made leaves
    // 3.
    void BuildColosseumLayout(const tColosseumParam& league, int neededWins) {
        std::string text =
            tStringParam::ValueWithFormat("Challenge_NextLeague", league.name, neededWins - wins_);
        if (league.IsValid(CGameTool::NowTime()))
            text += tStringParam::ValueConvertByBR("Challenge_NextLeague_Reflect");
        CAppUIUtil::SetText(GetRoot(), "txt_battle_grade", text, /*withTags=*/true);
    }

    int wins_ = 0;
    const tChallengeEventParam* step_ = nullptr;
    tStageParam match_{};
    std::string stageId_;
};

const CSceneFactoryMethod kScene("menu_challengeevent_stageselect", SceneOf<CChallengeEventStageSelect>,
                                 CEventStageSelect::MakeParam);

}  // namespace
