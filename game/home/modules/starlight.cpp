/*
 * Keeps as many stars on view as are due, and collects them together. UpdateView counts when the
 * time has changed, and ShowStars lets units enter or leave at the end of the shown range, so the
 * first shown_ entries of units_ are the ones out. Collect leaves its success in isCollected_; the
 * next UpdateView clears the stars, and a later one counts again. Each star reserves a place with
 * the gridder and gives it back when its exit has finished.
 */
#include "game/home/modules/starlight.h"

#include "engine/action/actions.h"
#include "game/app/base/dice.h"
#include "game/data/master/event/campaign_param.h"
#include "game/data/rules/home_income.h"
#include "game/data/user/status.h"
#include "game/home/gridder.h"
#include "game/home/recommender.h"
#include "game/home/rising_reward.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/widget/item_panel.h"

using CAppUIUtil::FindWidget;

namespace {

constexpr unsigned kStarlightCampaigns = 1 << 5;
constexpr float kExitSeconds = 0.8f;

class CHomeStarlightResult : public CRisingReward {
public:
    CHomeStarlightResult() : CRisingReward("se_010_get_star", 50) {}
    void FillPanel(Widget* panel) override {
        const tUserStatus& status = tUserStatus::Instance();
        // Several panels stand for one reward each and show 1; a single one shows the number held
        // in the status.
        const int count = given_.size() > 1 ? 1 : status.starlightRewardNum;
        CGameTool::ItemPanel::SetCount(panel, "txt_starlight_reward", count);
        nsHomeReward::ShowItem(panel, "img_starlight_reward", status.starlightRewardId);
    }
};
const CSceneFactoryMethod kScene("menu_homestarlightresult", SceneOf<CHomeStarlightResult>);

// What lies in a panel and is named after it, hidden.
std::vector<Widget*> hiddenParts(Layout* root, const char* panel, const std::string& name) {
    std::vector<Widget*> parts;
    Widget* parent = FindWidget(root, panel);
    if (!parent) return parts;
    // Looks through all descendants for the name with a suffix: "panel_starlight_node_01" matches,
    // "panel_starlight_node" itself does not.
    for (Node* node : parent->search("//" + name + "_[[:alnum:]]+")) {
        node->setVisible(false);
        if (auto* part = dynamic_cast<Widget*>(node)) parts.push_back(part);
    }
    return parts;
}

}  // namespace

void CHomeStarlight::BuildView(Layout* root, Time) {
    const auto nodes = hiddenParts(root, "panel_stage_node", "panel_starlight_node");
    const auto touches = hiddenParts(root, "panel_starlight_touch", "panel_starlight_touch");
    const auto rewards = hiddenParts(root, "panel_starlight_reward", "panel_starlight_reward");
    // The three lists are paired by index, so the layout must hold them in the same order. The
    // shortest sets the limit: 5 nodes, 5 touches and 4 rewards make at most 4 units.
    for (size_t i = 0; i < std::min({nodes.size(), touches.size(), rewards.size()}); ++i) {
        Widget* effect = FindWidget(nodes[i], "img_starlight_effect");
        Widget* region =
            CAppUIUtil::OnTap(touches[i], "panel_starlight_region", Se::None, [this] { Collect(); });
        if (effect && region) units_.push_back({nodes[i], effect, touches[i], region, rewards[i]});
    }
}

void CHomeStarlight::UpdateView(Layout*, Time now) {
    // Nothing is due to change within the same time value, except after a collection. RebuildView
    // resets lastTime_ to force a new count.
    if (std::exchange(lastTime_, now) == now && !isCollected_) return;
    // All stars leave first, without a count. The time is already noted, so the next count waits
    // until it changes or the view is rebuilt.
    if (std::exchange(isCollected_, false)) return ShowStars(0);
    std::vector<const tCampaignParam*> campaigns;
    tCampaignParam::Find(now, &campaigns, kStarlightCampaigns);
    const auto due = CGameTool::MenuData::ExistsStarLight(now, campaigns.empty() ? nullptr : campaigns[0]);
    // Stars beyond the units of the layout are not shown: 6 due with 4 units give 4.
    ShowStars(std::min(due.size(), units_.size()));
}

void CHomeStarlight::ShowStars(size_t count) {
    // The line starts and stops only between none and some; going from 2 to 3 says nothing. Both
    // checks need the old shown_, so they precede the loops.
    if (shown_ == 0 && count > 0) recommender_->Accept("starlight");
    if (shown_ > 0 && count == 0) recommender_->Stop("starlight");
    while (shown_ < count) Enter(units_[shown_++]);
    while (shown_ > count) Exit(units_[--shown_]);
}

void CHomeStarlight::Enter(tUnit& unit) {
    // It may not have left yet.
    unit.effect->stopAllActions();
    // Stopping the exit above also drops its last step, which gives the old place back, so that is
    // done here before a new one is reserved.
    gridder_->Cancel(unit.gridKey);

    unit.gridKey = gridder_->Reserve("panel_starlight_regions");
    const Vec2 place = gridder_->Query(unit.gridKey);
    for (Widget* part : {unit.reward, unit.touch, unit.node}) {
        part->stopAllActions();
        // The three parts have different parents, so the shared place is converted for each of
        // them.
        part->setPosition(part->getParent()->toLocal(place));
        // Lower on the screen means further in front: a part at height 120 gets -120 and covers
        // one at 300, which gets -300.
        part->setLocalZOrder(-static_cast<int>(part->getPositionY()));
        // The reward stays hidden on entry. A star that got no place is not drawn either, though
        // it still counts in shown_.
        part->setVisible(part != unit.reward && !unit.gridKey.empty());
    }
    // Ripen turns touches on when the first growth has ended, after 0.7 to 0.9 seconds.
    unit.region->setTouchEnabled(false);
    unit.region->setVisible(true);

    // Drawn for each star, so that they do not pulse in step.
    const float seconds = CAppTool::RandArea(0.7f, 0.9f, 0);
    auto scale = [seconds](float to) { return Ease::create(kBounceInOut, ScaleTo::create(seconds, to)); };
    auto* ripen = Call::create([region = unit.region] { region->setTouchEnabled(true); });
    unit.effect->setScale(0);
    unit.effect->setVisible(true);
    unit.effect->runAction(RepeatForever::create(Sequence::create({scale(1.2f), ripen, scale(0.8f)})));
}

void CHomeStarlight::Exit(tUnit& unit) {
    unit.region->setVisible(false);
    unit.effect->stopAllActions();
    // The place is given back last, so no new star is put where this one is still shrinking. The
    // callback holds a reference into units_, which therefore must not grow once stars have been
    // shown.
    unit.effect->runAction(Sequence::create({
        Spawn::create({Ease::create(kCircularIn, RotateTo::create(kExitSeconds, 0)),
                       Ease::create(kBounceInOut, ScaleTo::create(kExitSeconds, 0))}),
        Hide::create(),
        Call::create([this, &unit] { gridder_->Cancel(std::exchange(unit.gridKey, "")); }),
    }));
}

// One tap takes every star out: with shown_ at 3, three rewards are passed on and the count sent
// is 3. The stars stay until UpdateView sees isCollected_.
void CHomeStarlight::Collect() {
    std::vector<RefPtr<Widget>> rewards;
    for (size_t i = 0; i < shown_; ++i) {
        units_[i].region->setTouchEnabled(false);
        rewards.push_back(units_[i].reward);
    }
    tUserStatus::Instance().starlightSendCount = shown_;
    nsHomeReward::Collect(GetParent(), "homestarlight_t", rewards, [this] { isCollected_ = true; });
}
