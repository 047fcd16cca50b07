// After a quest: the bonds with the friends who have helped grow, and each level that is completed brings a
// present. A tap skips to the end. What has grown stands in the player's state.
#include "game/app/sound/sound.h"
#include "game/data/master/chara/feeding_param.h"
#include "game/menu/scene_wrappers.h"
#include "game/social/friend/friend_list.h"
#include "game/social/player_panel.h"
#include "game/social/rewards_dialog.h"
#include "game/ui/layout/text.h"
#include "game/ui/widget/thing_panels.h"
#include "game/ui/xae/xae.h"

namespace {

// With a level 100 points wide this is 60 points a second, so one level takes about 1.7 seconds
// whatever its width.
constexpr float kLevelsPerSecond = 0.59999996f;

// One friend's bar on its way from `before` to `after`. `shown` is the value that moves; the level
// and the percentage are derived from it.
struct tGauge {
    // The player's points already include the gain, so the start is found by taking it off again:
    // a total of 120 with 50 added starts at 70. The `std::min` keeps the unsigned difference from
    // wrapping; with 200 added the start is 0.
    tGauge(std::shared_ptr<tFriendData> player, uint32_t added)
        : player(player), after(player->bondPoint), before(after - std::min(added, after)), shown(before) {}

    uint32_t Level() const { return tAddBondData::GetLevel(Points(), player->bondWidth); }
    float Percent() const {
        if (player->IsKizunaMax() && before == after) return 100;
        // A level that is reached fills it for the rest of the day, as the list of friends shows it.
        return tAddBondData::GetNextLevelRate(before, Points(), player->bondWidth) * 100;
    }
    bool IsFinished() const { return shown >= after; }
    // `shown` is a double so that steps below one point add up: a width of 50 at 60 frames a
    // second moves half a point a frame. The minimum stops it exactly at `after`, which
    // `IsFinished` waits for.
    void Step(float seconds) {
        shown = std::min<double>(shown + player->bondWidth * kLevelsPerSecond * seconds, after);
    }
    uint32_t Points() const { return static_cast<uint32_t>(shown); }

    std::shared_ptr<tFriendData> player;
    // `before` is computed from `after`, and `shown` from `before`. Members are initialized in the
    // order of their declaration, so this order has to stay.
    uint32_t after, before;
    double shown;
};

class CFriendBond : public TMenuSelection<tAddBondData> {
public:
    bool Initialize(Ref*) override {
        Darken();
        const tFriend& known = tFriend::Instance();
        for (const tAddBondData& gain : known.bondGains)
            if (auto player = known.Find(gain.userId).first) gauges_.emplace_back(player, gain.bondPoint);
        isGrowing_ = !gauges_.empty();
        return true;
    }

    void AnimeIn(Done done = nullptr) override {
        // Growth starts when the opening animation has ended. `isGrowing_` is set earlier, in
        // `Initialize`, for `BuildOtherLayout` to read.
        TMenuSelection::AnimeIn([this, done] {
            if (done) done();
            if (isGrowing_) scheduleUpdate();
        });
    }

    void update(float time) override {
        for (unsigned i = 0; i < gauges_.size(); ++i) Grow(i, time);
        if (!std::ranges::all_of(gauges_, &tGauge::IsFinished)) return;
        // Unscheduled first, so the presents are pushed once. The layout is then set up again with
        // `isGrowing_` false, which hides the touch panel and gives back the ways out.
        unscheduleUpdate();
        isGrowing_ = false;
        BuildOtherLayout(GetRoot());
        if (!rewards_.empty())
            PushScene("menu_friend_bondreward", false, CReceivedRewardsParam::Create(nullptr, rewards_));
    }

private:
    const char* GetJsonPath(tJson kind) const override {
        return kind == kList ? "UI/friend_05_kizuna_multi.json" : "UI/friend_05_kizuna_multi_panel.json";
    }
    // Coming back from the presents leaves the grown bars as they are.
    bool ShouldRebuild(Ref*) override { return false; }
    unsigned CollectRecords(Time) override { return gauges_.size(); }
    void PresetProductPanel(Layout* model) override { CFriendList::ReplaceLoadingBar(model); }

    void BuildProductPanel(Layout* panel, unsigned index) override {
        FillPlayerPanel(panel, *gauges_[index].player);
        ShowGauge(panel, gauges_[index]);
    }

    void BuildOtherLayout(Layout*) override {
        CAppUIUtil::Show(OnTap("panel_touch", Se::None, [this] { isSkipped_ = true; }), isGrowing_);
        if (Widget* back = GetWidget("button_back")) back->setEnabled(!isGrowing_);
        EnableKeyback(!isGrowing_);
    }

    void ShowGauge(Layout* panel, const tGauge& gauge) {
        if (LoadingBar* bar = CAppUIUtil::GetLoadingBar(panel, "bar_kizuna"))
            bar->setPercent(gauge.Percent());
        CAppUIUtil::SetText(panel, "txt_bar_num", std::to_string(gauge.Level()));
        if (auto* bonus = tBondBonusParam::Find(gauge.Level()))
            CThingPanel::SetReward(panel, bonus->itemId, bonus->count, "txt_kake_nun", "img_icon_kizuna");
    }

    // However many levels one step passes, it lists the present of the first. The server has given them all.
    void Grow(unsigned index, float time) {
        tGauge& gauge = gauges_[index];
        if (gauge.IsFinished()) return;
        // A copy from before the step, to tell whether a level was completed. The bonus is looked
        // up by the old level, the same one `ShowGauge` announced while the bar was filling.
        const tGauge last = gauge;
        if (isSkipped_)
            gauge.shown = gauge.after;
        else
            gauge.Step(time);
        const bool isLevelUp = gauge.Level() > last.Level();
        if (auto* bonus = isLevelUp ? tBondBonusParam::Find(last.Level()) : nullptr)
            rewards_.emplace_back(bonus->itemId, bonus->count);

        // The present is noted above even when there is no panel for this index; only the display
        // is left out.
        Layout* panel = FindPanelByNo(index);
        if (!panel) return;
        ShowGauge(panel, gauge);
        if (gauge.Percent() > last.Percent()) gPlaySE("se_011_count_up");
        if (isLevelUp) Celebrate(CAppUIUtil::GetLayout(panel, "panel_kizunaup"));
    }

    static void Celebrate(Layout* holder) {
        gPlaySE("se_111_levelup");
        if (!holder) return;
        // Removes the effect of an earlier level, so that they don't pile up in the holder.
        holder->removeAllChildren();
        auto* effect = CAppXae::create("effect/tf001_006.xae");
        holder->addChild(effect);
        effect->Play();
    }

    std::vector<tGauge> gauges_;
    tReceivedRewards rewards_;
    bool isGrowing_ = false, isSkipped_ = false;
};

const CSceneFactoryMethod kScene("menu_friendbond", SceneOf<CFriendBond>);

}  // namespace
