// What has happened since the player last looked at the raid's top, a dialog for each: who has come to his
// rescue, what his own rescues have earned, which points he has reached, and that his boss has escaped.
#include "game/app/base/text/text.h"
#include "game/app/base/text/texts.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/labels.h"
#include "game/data/rules/quest/raid_trait.h"
#include "game/data/user/quest/quest.h"
#include "game/menu/dialog_figures.h"
#include "game/menu/flow/menu_scheduler.h"
#include "game/menu/list/menu_selection.h"
#include "game/menu/scene_wrappers.h"
#include "game/quest/result/result_params.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/layout/text.h"
#include "game/ui/widget/thing_panels.h"
#include "game/versus/raid/params.h"

namespace {

// The master text under `key` is itself the format, so the values must fit its placeholders in
// number, order and type. Whoever changes a call must look at the text as well.
template <class... Values>
std::string told(const char* key, const Values&... values) {
    return FormatText(CStringTrait::Escape(tStringParam::Value(key)).c_str(), values...);
}

// A small list over the darkened top.
template <class Row>
class TRescueList : public TMenuSelection<Row> {
public:
    using CInitParam = TSceneParam<std::vector<Row>>;
    using nAnimeMode = CMenuDialogBase::nAnimeMode;

    TRescueList() : TMenuSelection<Row>(nAnimeMode::Scale, nAnimeMode::Scale) {}
    bool Initialize(Ref* param) override {
        // A param of another type leaves the list empty; the dialog still opens.
        if (auto* given = CInitParam::Of(param)) rows_ = *given;
        this->Darken();
        return true;
    }

protected:
    unsigned CollectRecords(Time) override { return rows_.size(); }
    // The rows are fixed once Initialize has copied them, so there is no reason to build the list
    // again.
    bool ShouldRebuild(Ref*) override { return false; }
    // A derived list that overrides this must call it too, as CRaidRescueResultConfirm does, or it
    // loses the cheer.
    void BuildOtherLayout(Layout* layout) override { Cheer(layout); }

    std::vector<Row> rows_;
};

class CRaidRescueResultConfirm : public TRescueList<tRaidRescuedData> {
    const char* GetJsonPath() const override { return "UI/raid_rescueresult.json"; }
    void BuildProductPanel(Layout* panel, unsigned index) override {
        auto& [name, score, hasWon] = rows_[index];
        CAppUIUtil::SetText(
            panel, "txt_1",
            told(hasWon ? "Raid.Rescue.Result.Defeat" : "Raid.Rescue.Result.Entry", name, score));
    }
    void BuildOtherLayout(Layout* layout) override {
        TRescueList::BuildOtherLayout(layout);
        // Summed in 64 bits, so that many large scores do not overflow the total.
        uint64_t points = 0;
        for (auto& rescuer : rows_) points += rescuer.score;
        SetText("txt_rescue_total", told("Raid.Rescue.Result.Persons", rows_.size()));
        SetText("txt_point_total", told("Raid.Rescue.Result.Points", points));
    }
};

class CRaidRescueRewardConfirm : public TRescueList<tRaidRescueItem> {
    const char* GetJsonPath() const override { return "UI/raid_rescuereward.json"; }
    void BuildProductPanel(Layout* panel, unsigned index) override {
        auto& [id, count] = rows_[index];
        CThingPanel::SetReward(panel, id, count, "txt_kake_nun");
    }
};

class CRaidBossDisappearance : public TMenuDialog<tRaidBossData> {
    void SetUp() override {
        Text("txt_main", told("Raid.Boss.Disappearance", CRaidTrait::RoundBossSize(given_.size)));
        // The button calls the virtual Confirm, so a derived dialog changes only where the player
        // goes next and keeps the text and layout.
        Choice(1, CGameTool::Caption("gCommonText_OK", gCommonText_OK), Se::Decide, [this] { Confirm(); });
    }
    virtual void Confirm() { PopScene(); }
};

// The same when the server says so at the start of a battle.
class CRaidTimeOutDialog : public CRaidBossDisappearance {
    void Confirm() override { PopPushScene("glmenu", "raid_top_t", false); }
};

// Turns the news into a list of steps, each of which pushes one dialog. When the list has run out,
// the scheduler pops itself and gives the param it was opened with back to the screen below.
class CRaidBossDialogScheduler : public CMenuScheduler {
public:
    CRaidBossDialogScheduler() : CMenuScheduler(/*withBackground=*/false) {}
    bool Initialize(Ref* param) override {
        // Set before the base class starts, so that a schedule without any steps finds it as well.
        // The RefPtr keeps the param alive until then.
        SetEmptyEventListener([this, given = RefPtr<Ref>(param)] { PopScene(true, given.get()); });
        return CMenuScheduler::Initialize(param);
    }

private:
    // The step runs later than CreateSchedule, perhaps after several other dialogs, so it holds
    // its own reference to the param.
    Step Open(const char* scene, RefPtr<Ref> param) {
        return [=, this](Time) { PushScene(scene, false, param.get()); };
    }

    // The order of the blocks is the order in which the dialogs appear.
    Steps CreateSchedule(Ref* param) override {
        auto* news = CRaidNewsParam::Of(param);
        // Leaves before anything is taken from the player's data, so that a wrong param does not
        // use up news that was never shown.
        if (!news) return {};
        Steps steps;
        tRaidData& raid = tRaidData::Instance();

        // What is told here is used up: the top may come here twice on one reply.
        const tRaidRescuedResult rescues = std::exchange(raid.rescuedResult, {});
        if (!rescues.rescued.empty())
            steps.push_back(Open("menu_raidrescueresultconfirm",
                                 CRaidRescueResultConfirm::CInitParam::create(rescues.rescued)));
        if (!rescues.rescueItems.empty())
            steps.push_back(Open("menu_raidrescuerewardconfirm",
                                 CRaidRescueRewardConfirm::CInitParam::create(rescues.rescueItems)));
        auto [rankingId, reached] = CEventTrait::MakeAchievement(tQuestGameData::Instance());
        // Follows MakeAchievement, which needs the event still filled; cleared here, the same
        // points are not told again.
        tQuestGameData::Instance().bossEvent.Reset();
        for (auto& key : reached) {
            // The id joins the ranking and the key with a comma: ranking "5" and key "1000" give
            // "5,1000".
            tEventRewardEntity reward{rankingId + "," + key, CEventTrait::MakeRewardItems(rankingId, key)};
            steps.push_back(Open("menu_resultbossreward", CEventRewardResultParam::Create(this, reward)));
        }

        // Only of a boss that the player has seen alive, and once.
        const tRaidBossData& boss = news->boss;
        const int number = static_cast<int>(boss.popTime);
        const Time now = CGameTool::NowTime();
        // Tells of an escape only if the boss still had hit points, its time is up and newBossPop
        // remembers it from an earlier visit. A defeated boss fails the first test, one never met
        // here the last.
        if (boss.hp != 0 && boss.endTime <= now && raid.newBossPop == number)
            steps.push_back(Open("menu_raid_bossdisappearance", CRaidBossParam::Create(this, boss)));
        // Must come after the test above, which needs the old value. A boss with popTime 500 that
        // is met while IsRaidBoss holds stores 500; on the first visit after its end the dialog is
        // queued and, once IsRaidBoss no longer holds, -1 is stored, so the next visit stays
        // silent.
        raid.newBossPop = CRaidTrait::IsRaidBoss(boss, now) ? number : -1;
        return steps;
    }
};

// CreateSchedule pushes the result, reward and disappearance dialogs by these very names, so a
// name must be changed in both places.
const CSceneFactoryMethod kScenes[] = {
    {"menu_raidbossdialog_scheduler", SceneOf<CRaidBossDialogScheduler>},
    {"menu_raidrescueresultconfirm", SceneOf<CRaidRescueResultConfirm>},
    {"menu_raidrescuerewardconfirm", SceneOf<CRaidRescueRewardConfirm>},
    {"menu_raid_bossdisappearance", SceneOf<CRaidBossDisappearance>},
    {"menu_raid_timeout_dialog", SceneOf<CRaidTimeOutDialog>},
};

}  // namespace
