/*
 * Shows a collected reward rising from the home and animates the bubbles that announce it. Collect
 * pushes the request with the panels and the success callback as its parameter; the reward dialog
 * then fills those panels, lifts them and dismisses itself. The bubble helpers each stop the
 * node's running actions first, so a later one replaces an earlier one, even an endless Pulse.
 */
#include "game/home/rising_reward.h"

#include "engine/action/actions.h"
#include "game/app/sound/sound.h"
#include "game/app/stage/nodes.h"
#include "game/data/master/goods/item_param.h"
#include "game/net/net_param.h"
#include "game/ui/layout/look.h"

namespace {

constexpr float kRiseSeconds = 1, kBubbleSeconds = 0.8f;

FiniteTimeAction* scale(int ease, float to) {
    return Ease::create(ease, ScaleTo::create(kBubbleSeconds, to));
}

// The children fade in for 0.5 seconds, wait 0.5 and fade out for 0.3, so the end of it plays
// after the dialog's one second. The panel stays visible and higher by the height, with
// transparent children; it has to be put back before it rises again.
void rise(Widget* panel, float height) {
    for (auto& child : panel->getChildren()) {
        child->stopAllActions();
        child->setOpacity(0);
        child->runAction(Sequence::create(
            {FadeIn::create(0.5f), Wait::create(kRiseSeconds - 0.5f), FadeOut::create(0.3f)}));
    }
    panel->setVisible(true);
    panel->runAction(Ease::create(kCubicOut, MoveBy::create(kRiseSeconds, {0, height})));
}

}  // namespace

void CRisingReward::SetUp() {
    GetUnit()->setOpacity(0);
    if (sound_) gPlaySE(sound_);
    for (auto& panel : given_) {
        // A panel may be null, and is then left out.
        if (!panel) continue;
        FillPanel(panel.get());
        rise(panel.get(), height_);
    }
    scheduleOnce(
        "Risen", [this](float) { Dismiss(); }, kRiseSeconds);
}

namespace nsHomeReward {

void Collect(CMenuDialogBaseNode* home, const char* request, std::vector<RefPtr<Widget>> panels,
             std::function<void()> onSuccess) {
    gPlaySE(Se::Decide);
    auto* param = CRisingReward::CInitParam::Create(home, std::move(panels));
    home->PushScene(request, false, CNetParam::create(param, std::move(onSuccess)));
}

// Goes through world coordinates, because the two nodes may have different parents. If either is
// null, nothing moves.
void MoveOnto(Node* node, const Node* target) {
    if (node && target) node->setPosition(node->getParent()->toLocal(CAppTool::toWorld(target)));
}

void ShowItem(Widget* panel, const char* image, const std::string& itemId) {
    if (auto* item = tItemParam::Find(itemId.c_str()))
        CAppUIUtil::SetImage(panel, image, item->GetImagePath(1), PictureSource::File);
}

void PopUp(Node* bubble, std::function<void()> done) {
    bubble->stopAllActions();
    // Shrunk before it becomes visible, so that it doesn't flash at its old size.
    bubble->setScale(0);
    bubble->setVisible(true);
    bubble->runAction(Sequence::create({scale(kCubicInOut, 1), Call::create([done] { callIfSet(done); })}));
}

// Swings between 1.1 and 0.9, 0.8 seconds each way, until something stops the node's actions.
void Pulse(Node* node) {
    node->stopAllActions();
    node->runAction(RepeatForever::create(Sequence::create({scale(kCubicOut, 1.1f), scale(kSineOut, 0.9f)})));
}

void PopAway(Node* bubble, std::function<void()> done) {
    bubble->stopAllActions();
    bubble->runAction(Sequence::create({scale(kBackIn, 0), Hide::create(), Call::create(std::move(done))}));
}

}  // namespace nsHomeReward
