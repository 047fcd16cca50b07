/*
 * Plays one speech at a time as a queue of phases: enter, hold, exit. Start only records the
 * speech; UpdateView fills the queue and runs the front phase once each time ready_ is set. A
 * phase runs an action on the balloon that ends in PhaseDone, which drops the phase and sets
 * ready_ for the next UpdateView. Stopping the balloon's actions therefore also cancels this step
 * forward, and whoever does so must put phases_ and ready_ in order. BuildView has to find the
 * balloon before anything is shown.
 */
#include "game/home/commentary.h"

#include "engine/action/actions.h"
#include "engine/base/callback.h"
#include "game/app/stage/nodes.h"
#include "game/app/stage/screen.h"
#include "game/data/rules/chara/diridi.h"
#include "game/ui/layout/text.h"

namespace {

constexpr float kFadeSeconds = 0.3f, kHoldSeconds = 5;

}  // namespace

CHomeCommentary::CHomeCommentary(CMenuDialogBaseNode* owner, const char* layoutPath)
    : CHomeModule(owner), layoutPath_(layoutPath ? layoutPath : "UI/home_diridi.json") {}

void CHomeCommentary::Terminate() {
    StopAllActions();  // the balloon belongs to the screen and may stay there
    phases_.clear();
    balloon_ = arrow_ = nullptr;
    message_ = nullptr;
    icon_ = nullptr;
}

void CHomeCommentary::BuildView(Layout* root, Time) {
    arrow_ = CAppUIUtil::FindWidget(root, "panel_arrow_node");
    Widget* host = CAppUIUtil::FindWidget(root, "panel_diridi_node");
    RefPtr<Widget> layout = host ? CAppTool::pWidget(layoutPath_, 1) : nullptr;
    balloon_ = CAppUIUtil::GetWidget(layout.get(), "panel_zmr_node");
    if (!balloon_) return;
    // Lets the fades of the balloon carry its icon and text along.
    CAppTool::SetCascadeOpacityEnabled(balloon_.get(), true);
    CAppTool::SetCascadeColorEnabled(balloon_.get(), true);
    balloon_->setPosition(0, 0);
    host->addChild(balloon_.get());
    icon_ = CAppUIUtil::GetImage(balloon_.get(), "img_zmr_icon");
    // Remembered because a jump can be cut off in mid-air; BuildIcon puts the icon back here.
    if (icon_) iconHome_ = icon_->getPosition();
    message_ = CAppUIUtil::GetText(balloon_.get(), "txt_zmr_msg");
    if (message_) message_->setVisible(false);
}

void CHomeCommentary::UpdateView(Layout*, Time) {
    if (!balloon_) return;
    if (phases_.empty() && speech_) {
        // Each phase shares ownership of the speech, so its text and functions outlive a reset of
        // speech_.
        phases_ = {[this, speech = speech_] { Enter(*speech); }, [this, speech = speech_] { Hold(*speech); },
                   [this, speech = speech_] { Exit(speech->exit); }};
        ready_ = true;
    }
    balloon_->setVisible(!phases_.empty());
    // ready_ is used up only when a phase exists, and using it up keeps later updates from
    // starting the same phase again.
    if (phases_.empty() || !std::exchange(ready_, false)) return;
    // Called through a copy, because the speech's hold function may clear phases_ and destroy the
    // original while it runs.
    Phase phase = phases_.front();
    phase();
}

// --- Starting and ending ---

void CHomeCommentary::Reserve(tPriority priority) {
    // A reservation can only be tightened here: after Reserve(3), Reserve(5) changes nothing,
    // Start(4) is refused and Start(3) is accepted. Stop and Discard lift it.
    if (priority >= limit_) return;
    limit_ = priority;
    speech_ = nullptr;
}

bool CHomeCommentary::Start(tPriority priority, const std::string& text, Widget* target, Function enter,
                            Function hold, Function exit) {
    if (priority > limit_) return false;
    // True says only that no reservation stood in the way. While a speech of priority 2 is on,
    // Start(3) answers true and its text is dropped.
    if (speech_ && speech_->priority < priority) return true;  // what is being said matters more
    // An equal priority interrupts as well. The interrupted speech's exit function doesn't run.
    if (speech_) {
        StopAllActions();
        phases_.clear();
    }
    speech_ = std::make_shared<Speech>(
        Speech{priority, text, target, std::move(enter), std::move(hold), std::move(exit)});
    return true;
}

void CHomeCommentary::Stop(tPriority priority) {
    if (speech_ && speech_->priority == priority) Stop();
}

void CHomeCommentary::Stop() {
    if (!speech_) return;
    limit_ = ~0u;
    StopAllActions();
    phases_.clear();
    // The fade becomes the only phase. speech_ stays set until it ends, so Empty() is false
    // meanwhile.
    if (balloon_) phases_.push_back([this] { Exit(nullptr); });
    ready_ = true;
}

void CHomeCommentary::Discard() {
    // Unlike Stop, this lifts the reservation even when nobody speaks.
    limit_ = ~0u;
    StopAllActions();
    speech_ = nullptr;
    phases_.clear();
    if (balloon_) balloon_->setVisible(false);
    ready_ = false;
}

// --- The phases of a speech ---

void CHomeCommentary::PhaseDone() {
    if (!phases_.empty()) phases_.pop_front();
    ready_ = true;
}

void CHomeCommentary::RunPhase(FiniteTimeAction* action) {
    // Only one action may lead to PhaseDone at a time; a second one would drop a phase that hasn't
    // run.
    balloon_->stopAllActions();
    balloon_->runAction(Sequence::create({action, Call::create([this] { PhaseDone(); })}));
}

void CHomeCommentary::Enter(const Speech& speech) {
    if (message_) message_->setVisible(false);
    balloon_->setVisible(true);
    // Transparent from the start, so the balloon doesn't show during the delay. The enter function
    // and the icon wait until the delay is over.
    balloon_->setOpacity(0);
    auto appear = [this, enter = speech.enter] {
        callIfSet(enter);
        BuildIcon();
    };
    RunPhase(Sequence::create({Wait::create(ToDelayTime(speech.priority)), Call::create(appear),
                               FadeTo::create(kFadeSeconds, 255)}));
}

void CHomeCommentary::Hold(const Speech& speech) {
    StartArrowAction(speech.target.get());
    if (icon_) icon_->runAction(JumpBy::create(0.7f, {0, 0}, 16, 2));
    if (message_) {
        message_->setVisible(true);
        CAppUIUtil::SetTextTag(message_.get(), speech.text);
    }
    RunPhase(Wait::create(kHoldSeconds));
    // Called after RunPhase, so that a Stop or Discard inside it also cancels the wait just
    // started.
    callIfSet(speech.hold);  // it may end the speech
}

void CHomeCommentary::Exit(const Function& exit) {
    if (message_) message_->setVisible(false);
    auto end = [this, exit] {
        callIfSet(exit);
        StopArrowAction();
        // Cleared before PhaseDone empties the queue; otherwise UpdateView would start the same
        // speech again.
        speech_ = nullptr;
    };
    RunPhase(Sequence::create({FadeTo::create(kFadeSeconds, 0), Call::create(end)}));
}

// --- What moves ---

void CHomeCommentary::StartArrowAction(Widget* target) {
    if (!arrow_ || !target) return;
    arrow_->unscheduleAll();
    // The target may sit in another branch of the tree and move, so its place is converted through
    // world coordinates on each call. The RefPtr keeps the target alive as long as the schedule
    // exists.
    arrow_->schedule("@Tracking", [arrow = arrow_.get(), target = RefPtr<Widget>(target)](float) {
        if (Node* parent = arrow->getParent())
            arrow->setPosition(parent->toLocal(CAppTool::toWorld(target.get())));
    });
    arrow_->setRotation(target->getRotation());
    PlayEffect(arrow_.get(), "effect/hf002_003.xae", "@Arrow", 0, true);
    arrow_->setVisible(true);
}

void CHomeCommentary::StopArrowAction() {
    if (!arrow_) return;
    arrow_->unscheduleAll();
    arrow_->setVisible(false);
}

void CHomeCommentary::StopAllActions() {
    for (Node* node : {static_cast<Node*>(balloon_.get()), static_cast<Node*>(icon_.get()),
                       static_cast<Node*>(message_.get()), static_cast<Node*>(arrow_.get())}) {
        if (node) node->stopAllActions();
    }
    StopArrowAction();
}

void CHomeCommentary::BuildIcon() {
    if (!icon_) return;
    icon_->loadTexture(CGameTool::Diridi::GetImagePath());
    icon_->stopAllActions();
    icon_->setPosition(iconHome_);
}

Layout* CHomeCommentary::QueryLocator(Widget* widget, const std::string& name) {
    if (!widget) return nullptr;
    auto* locator = dynamic_cast<Layout*>(widget->getChildByName(name));
    // A locator of that name is reused, so repeated calls don't pile up children. It has no size
    // and lies on the widget's anchor point.
    if (!locator) {
        locator = Layout::create();
        locator->setName(name);
        widget->addChild(locator);
    }
    locator->setContentSize({0, 0});
    locator->setPosition(widget->getAnchorPointInPoints());
    locator->setVisible(true);
    return locator;
}
