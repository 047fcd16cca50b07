/*
 * Moves a bar between its resting place at {0, 0} and a place one panel height beyond its edge.
 * AnimeIn slides and AnimeOut jumps; both replace the stored callback and stop running actions
 * first, so the latest call decides the final state.
 */
#include "game/menu/bars/menu_bar_base.h"

#include "engine/action/actions.h"
#include "engine/action/easing.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/stage/screen.h"
#include "game/data/rules/tutorial_util.h"
#include "game/ui/layout/find.h"

Layout* CGlobalMenuBase::Load(const std::string& layoutPath, const std::string& panel) {
    Layout* root = CAppTool::pWidgetLayout(layoutPath, 1);
    if (!root) return nullptr;
    addChild(root);
    // Without the panel the height stays 0, and the outside place equals the resting one.
    if (Widget* bar = CAppUIUtil::GetWidget(root, panel)) height_ = bar->getContentSize().height;
    return root;
}

void CGlobalMenuBase::SetShown(bool show, bool animate) {
    // A bar that is sliding in counts as shown: showing it again does not restart the slide, but
    // hiding cuts it short.
    if (show && state_ == State::Hidden) AnimeIn(animate ? 0.3f : 0);
    if (!show && state_ != State::Hidden) AnimeOut();
}

void CGlobalMenuBase::AnimeIn(float seconds, std::function<void()> done) {
    done_ = std::move(done);
    stopAllActions();
    setPosition(Outside());
    state_ = State::SlidingIn;
    auto slowingDown = [](float t) { return easeOut(t, 2); };
    runAction(
        Sequence::create({Ease::create(slowingDown, MoveTo::create(seconds, {0, 0})), Call::create([this] {
                              // The hook runs before the state changes, so IsResting() is still
                              // false inside it.
                              AnimeInEnd();
                              Finish(State::Shown);
                          })}));
}

void CGlobalMenuBase::AnimeOut(std::function<void()> done) {
    // The callback of a slide that is cut short here is dropped without being called.
    done_ = std::move(done);
    stopAllActions();
    setPosition(Outside());
    AnimeOutEnd();
    Finish(State::Hidden);
}

bool CGlobalMenuBase::IsLessonDue() {
    return !CSceneManager::IsCurrentScene("menu_home") &&
           CTutorialUtil::IsNeedTutorial(CTutorialUtil::CurrentProgress());
}

void CGlobalMenuBase::Finish(State state) {
    state_ = state;
    callOnce(done_);
}
