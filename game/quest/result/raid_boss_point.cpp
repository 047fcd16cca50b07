// "menu_resultraidbosspoint": what a battle has done to the raid boss, and the points for it. Then the
// rewards for the points that were reached. What happens when is not written here: a layout is the timetable,
// with a node for each step whose height is its time in sixtieths of a second.
#include "engine/action/actions.h"
#include "game/app/scene/fade.h"
#include "game/app/sound/sound.h"
#include "game/app/stage/screen.h"
#include "game/battle/ui/null_tracer.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/quest/raid_trait.h"
#include "game/data/user/menu_temp.h"
#include "game/data/user/quest/raid.h"
#include "game/menu/scene_wrappers.h"
#include "game/quest/result/result_module.h"
#include "game/quest/result/result_params.h"
#include "game/ui/widget/number.h"
#include "game/ui/widget/rounded_bar.h"
#include "game/versus/raid/boss_view.h"

namespace {

using eBossAnime = CCharaBoss::eBossAnime;

// Shares of the whole that are counted in a second.
constexpr double kHitPointSpeed = 0.9, kScoreSpeed = 1.2;

// Two queues work together here. The step queue of CResultModule holds the timetable as its first
// step, then one step for each reward and a last one that lets a tap close the screen. The
// timetable itself lies in sequence_ and is played by elapsed time; EndSequence() hands control
// back to the step queue by calling Ready().
class CResultRaidBossPoint : public CResultModule {
public:
    bool Initialize(Ref* param) override;
    // A reward step opens its screen without calling Ready(), so the queue stands still meanwhile.
    // Coming back here releases the next step.
    void ReInitialize(Ref* param) override {
        CResultModule::ReInitialize(param);
        Ready();
    }

private:
    const char* GetJsonPath() const override { return "UI/raid_resultbosspoint.json"; }
    void BuildView(Layout* layout, Time now) override;
    void CreateSchedule();

    // --- The timetable ---
    void BuildSequenceProcess();
    void ExecuteUntil(float seconds);
    void ExecuteSequence(std::string_view name);
    void Skip();
    void EndSequence();

    // --- Its steps ---
    void PlayIntro(const char* effect) {
        nsRaidView::PlayIntro(GetWidget("panel_window_area"), effect, IsHurried());
    }
    void StartIntroWinSequence();
    void StartActionDamageSequence();
    void StartActionDefeatSequence();
    void StartHitPointSequence();
    void StartScoreSequence(const char* panel, unsigned score);
    void StartShakeSequence(const char* panel);

    // `show` gets what has been counted so far, each frame.
    void Count(const std::string& key, unsigned total, double speed, std::function<void(unsigned)> show);
    void ShowHitPoints(unsigned counted);
    void SetTouch(const char* panel, bool on) {
        if (Widget* widget = GetWidget(panel)) widget->setTouchEnabled(on);
    }
    // Gives out a function instead of the value, so that whoever holds it sees a Skip() that comes
    // later.
    nsRaidView::IsHurried IsHurried() const {
        return [this] { return isHurried_; };
    }

    tRaidMyStageData stage_;
    tRaidBattleResult result_;
    unsigned damage_ = 0;
    // A multimap, as several steps may share one time; those run in the order in which they were
    // put in.
    std::multimap<float, std::string> sequence_;  // what is still to come, by its time
    // isHurried_ stays set after the first skip. isOver_ is set by the last step and used up by
    // the tap that closes the screen.
    bool isHurried_ = false, isOver_ = false;

    CRaidBossModel* boss_ = nullptr;  // in the layout
    std::map<std::string, UINumber> scores_;
};

// The members must be filled before the base class is initialized, because that calls BuildView(),
// which reads them. The steps can be added afterwards: none runs until the opening animation has
// ended and called Ready().
bool CResultRaidBossPoint::Initialize(Ref* param) {
    auto stage = CRaidTrait::BossData::Find(tQuestGameData::Instance().raidPopId);
    if (!stage) {
        CSceneManager::SafePop();
        return true;
    }
    stage_ = *stage;
    result_ = tRaidData::Instance().battleResult;
    const unsigned before = CMenuTemp::Instance().RaidBossHitPoint();
    // The subtraction is unsigned, so it is limited: 500 before and 300 now give 200, while 500
    // before and 800 now give 0 instead of wrapping round.
    damage_ = before - std::min(before, stage_.boss.hp);

    CResultModule::Initialize(param);
    CreateSchedule();
    AnimeIn([this] {
        gFadeIn();
        Ready();
    });
    return true;
}

void CResultRaidBossPoint::BuildView(Layout* layout, Time) {
    BuildTitleView(GetLayout("panel_shake_title"));
    nsRaidView::RoundedBar(layout, "bar_hp");
    // Both bars begin at the hit points from before the battle, which are the present ones plus
    // the damage.
    if (auto* front = nsRaidView::RoundedBar(layout, "bar_hp_front"))
        front->setPercent(nsBossStatus::HitPointPercent(stage_.boss.hp + damage_, stage_.boss.hpMax));
    ShowHitPoints(0);

    for (auto* panel : {"panel_score_damage", "panel_score_destroy"}) {
        ShowWidget(panel, false);
        scores_[panel].Initialize(CAppUIUtil::GetImage(GetWidget(panel), "img_score"),
                                  tConstParam::Value("Raid.Battle.Result.Score.Digits", 7), UINumber::kRight,
                                  /*showZeros=*/false, /*clamp=*/true);
        scores_[panel].SetValue(0);
    }
    nsRaidView::ShowRescuers(GetWidget("panel_rescuers"), stage_.helpers);
    CAppUIUtil::Show(GetWidget("panel_rescuers"), "panel_txt", !stage_.helpers.empty());
    // Only where neither the points for the victory nor the helpers need the place.
    ShowWidget("img_meadow", stage_.boss.hp > 0 && stage_.helpers.empty());
    if (Widget* locator = CAppUIUtil::GetWidget(GetWidget("panel_boss"), "panel_locator"))
        locator->addChild(boss_ = CRaidBossModel::create(stage_.boss));

    // Taps do nothing until the last step has set isOver_. The exchange clears it at once, so a
    // second tap can't pop another scene.
    OnTap("panel_window_area", Se::None, [this] {
        if (std::exchange(isOver_, false)) PopScene();
    });
    OnTap("panel_touch_skip", Se::None, [this] { Skip(); });
    // Both panels start without touch. The timetable turns the skip panel on, and EndSequence()
    // swaps it for the window area.
    SetTouch("panel_window_area", false);
    SetTouch("panel_touch_skip", false);
}

// Must be called once, after the quest data is in place: the rewards are worked out here and
// copied into their steps, not looked up when the steps run.
void CResultRaidBossPoint::CreateSchedule() {
    AddStep([this] { BuildSequenceProcess(); });
    const CEventTrait::tAchievement reached = CEventTrait::MakeAchievement(tQuestGameData::Instance());
    for (const std::string& key : reached.rewardIds) {
        tEventRewardEntity reward{reached.rankingId + "," + key,
                                  CEventTrait::MakeRewardItems(reached.rankingId, key)};
        AddStep([this, reward] {
            PushScene("menu_resultbossreward", false, CEventRewardResultParam::Create(this, reward));
        });
    }
    // It doesn't call Ready(), as nothing follows; from here on the screen waits for the tap.
    AddStep([this] { isOver_ = true; });
}

// --- The timetable ---

void CResultRaidBossPoint::BuildSequenceProcess() {
    // The damage is asked first, so a battle without any counts as such even if the boss has no
    // hit points left.
    const char* outcome = damage_ == 0          ? "sequence_nodamage"
                          : stage_.boss.hp == 0 ? "sequence_win"
                                                : "sequence_lose";
    // The node's height divided by 60 is its time: a node at 90 is due after 1.5 seconds. If the
    // layout or the outcome's node can't be found, the map stays empty and the sequence ends at
    // once, so that the rewards still come.
    if (Widget* steps =
            CAppUIUtil::GetWidget(CAppTool::pWidget("UI/raid_resultbosspoint_schedule.json", 0), outcome))
        for (Node* step : steps->search("//sequence_.*"))
            sequence_.emplace(step->getPositionY() / 60, step->getName());
    if (sequence_.empty()) return EndSequence();
    // The lambda keeps its own sum of the frame times. Once the map is empty, further calls find
    // nothing to do.
    schedule("sequence", [this, seconds = 0.0f](float time) mutable { ExecuteUntil(seconds += time); });
}

// Runs all that is due, earliest first, so a long frame catches up on several steps. Each one is
// taken out of the map before it is executed and so can't run twice; the extracted node lives
// until the call is over, which keeps the name valid that is passed as a view.
void CResultRaidBossPoint::ExecuteUntil(float seconds) {
    while (!sequence_.empty() && sequence_.begin()->first <= seconds)
        ExecuteSequence(sequence_.extract(sequence_.begin()).mapped());
}

// Looks the name up in a table of operations. A node of the layout whose name isn't listed is
// passed over without effect.
void CResultRaidBossPoint::ExecuteSequence(std::string_view name) {
    const std::pair<std::string_view, std::function<void()>> operations[] = {
        {"sequence_intro_win", [this] { StartIntroWinSequence(); }},
        {"sequence_intro_lose", [this] { PlayIntro("rd010_001_a"); }},
        {"sequence_hiteffect", [this] { PlayIntro("rd010_001_b"); }},
        {"sequence_action_damage", [this] { StartActionDamageSequence(); }},
        {"sequence_action_defeat", [this] { StartActionDefeatSequence(); }},
        {"sequence_hitpoint", [this] { StartHitPointSequence(); }},
        {"sequence_damagescore", [this] { StartScoreSequence("panel_score_damage", result_.scodValue); }},
        {"sequence_destroyscore", [this] { StartScoreSequence("panel_score_destroy", result_.scobValue); }},
        {"sequence_shake_hp", [this] { StartShakeSequence("panel_shake_hp"); }},
        {"sequence_shake_title", [this] { StartShakeSequence("panel_shake_title"); }},
        {"sequence_shake_boss", [this] { StartShakeSequence("panel_shake_boss"); }},
        {"sequence_enable_touch", [this] { SetTouch("panel_touch_skip", true); }},
        {"sequence_terminate",
         [this] {
             // After a skip this step runs in the same call as all the others. Ending the sequence
             // here would lead straight on to the rewards, before the player has seen the result;
             // the next tap does it instead.
             if (!isHurried_) EndSequence();
         }},
    };
    for (auto& [step, operation] : operations)
        if (step == name) operation();
}

// The first tap shows the end, the next one goes on.
void CResultRaidBossPoint::Skip() {
    if (sequence_.empty()) return EndSequence();
    // Must be set before the steps are executed, since they read it. It also makes counts that are
    // already running jump to their totals in their next frame.
    isHurried_ = true;
    ExecuteUntil(std::numeric_limits<float>::max());
}

// Reached from the timetable, from a tap after a skip, or directly when there is nothing to play.
// Turning the skip panel off keeps further taps from calling Ready() again.
void CResultRaidBossPoint::EndSequence() {
    SetTouch("panel_touch_skip", false);
    SetTouch("panel_window_area", true);
    Ready();
}

// --- Its steps ---

void CResultRaidBossPoint::StartIntroWinSequence() {
    PlayIntro("rd010_002_a");
    PlayIntro("rd010_002_b");
    nsRaidView::PlaySize(GetWidget("panel_window_area"), "rd020_002", stage_.boss.size, IsHurried());
}

void CResultRaidBossPoint::StartActionDamageSequence() {
    if (boss_) boss_->PlayAnime(eBossAnime::Damage, 1, [boss = boss_] { boss->Idle(); });
}

void CResultRaidBossPoint::StartActionDefeatSequence() {
    if (!boss_) return;
    // The function for the end is empty on purpose: going back to Idle(), as after a hit, would
    // make the beaten boss stand up again.
    boss_->PlayAnime(eBossAnime::Beaten, 1, /*it stays so*/ [] {});
    boss_->runAction(TintTo::create(0.6f, {128, 128, 128}));
}

// The front bar drops to the final value at once, while the other one follows with the count, so
// the difference between them shows the damage. With no damage the count is over after a single
// frame.
void CResultRaidBossPoint::StartHitPointSequence() {
    if (LoadingBar* front = GetLoadingBar("bar_hp_front"))
        front->setPercent(nsBossStatus::HitPointPercent(stage_.boss.hp, stage_.boss.hpMax));
    Count("bar_hp", damage_, kHitPointSpeed, [this](unsigned counted) { ShowHitPoints(counted); });
}

// The bar runs ahead of the number and slows down.
void CResultRaidBossPoint::ShowHitPoints(unsigned counted) {
    const tRaidBossData& boss = stage_.boss;
    // The share still to go is cubed for the bar only. With 1000 damage and 500 counted it is 0.5,
    // which becomes 0.125: the bar stands 125 above the final value, the number 500. Without
    // damage it is 0, which avoids dividing by zero.
    const double toGo = damage_ ? 1 - double(counted) / damage_ : 0;
    if (LoadingBar* bar = GetLoadingBar("bar_hp"))
        bar->setPercent(nsBossStatus::HitPointPercent(boss.hp + damage_ * toGo * toGo * toGo, boss.hpMax));
    SetText("txt_hp2", std::to_string(boss.hp + damage_ - counted));
    SetText("txt_hp1", std::to_string(boss.hpMax));
}

void CResultRaidBossPoint::StartScoreSequence(const char* panel, unsigned score) {
    ShowWidget(panel, score != 0);
    if (score == 0) return;
    // The pointer may be kept, because elements of a std::map don't move when others are added;
    // the entry was made in BuildView().
    Count(panel, score, kScoreSpeed, [number = &scores_[panel]](unsigned counted) {
        gPlaySE("se_011_count_up");
        number->SetValue(counted);
    });
}

void CResultRaidBossPoint::StartShakeSequence(const char* panel) {
    if (Widget* shaken = GetWidget(panel))
        shaken->addChild(nsBattle::nsUI::CXaeNullTracer::create("cam_shake01", "null_cam_shake"));
}

// The key names the scheduled function, so counts that run side by side need different ones.
void CResultRaidBossPoint::Count(const std::string& key, unsigned total, double speed,
                                 std::function<void(unsigned)> show) {
    schedule(key, [=, this, counted = 0.0](float time) mutable {
        // At least 1 is added per frame. At a speed of 0.9 and 60 frames a second, a total of 1000
        // grows by 15 a frame, but a total of 10 would grow by 0.15 and is raised to 1, so it
        // takes ten frames. The minimum returns the total itself in the end, which is why the
        // exact comparison below comes true.
        counted = isHurried_ ? total : std::min<double>(counted + std::max(total * speed * time, 1.0), total);
        show(static_cast<unsigned>(counted));
        if (counted == total) unschedule(key);
    });
}

const CSceneFactoryMethod kScene("menu_resultraidbosspoint", SceneOf<CResultRaidBossPoint>);

}  // namespace
