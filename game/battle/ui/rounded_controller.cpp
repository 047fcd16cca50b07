/*
 * Shortens the bars of hit points and lets a second bar lag behind the first. `CLagBar` turns a
 * change of percentage into two targets, one at once and one that trails over time, and hands them
 * to a controller on each bar. A controller only notes the percentage and applies it in its next
 * update, once it has measured the bar. `Progress` must therefore be called in every step for the
 * lag to run.
 */
#include "game/battle/ui/rounded_controller.h"

#include <algorithm>

#include "engine/action/easing.h"

namespace nsBattle::nsUI {

CRoundedController* CRoundedController::create(PictureWidget* bar) {
    if (!bar) return nullptr;
    auto* controller = makeRef<CRoundedController>();
    bar->addChild(controller);
    bar->setUserObject(controller);
    return controller;
}

void CRoundedController::onEnter() {
    auto* bar = dynamic_cast<PictureWidget*>(getParent());
    // Without a fitting parent the flag stays false, so a later entry can still measure. Once
    // measured, entering again changes nothing; otherwise a shortened bar would be taken for a
    // full one.
    if (!bar || std::exchange(measured_, true)) return;
    insets_ = bar->getInsets();
    full_ = {bar->getPosition() - bar->getAnchorPointInPoints(), bar->getContentSize()};
}

void CRoundedController::Percent(int percent) {
    percent_ = percent;
    scheduleUpdate();
}

void CRoundedController::update(float) {
    auto* bar = dynamic_cast<PictureWidget*>(getParent());
    // The update stays scheduled here, so a percentage set before the bar has entered the scene
    // isn't lost.
    if (!measured_ || !bar) return;
    unscheduleUpdate();
    float share = static_cast<float>(std::clamp(percent_, 0, 100)) / 100;
    bar->setContentSize({share * full_.width, full_.height});
    if (bar->isNineSliceEnabled()) {
        // The ends shrink more slowly than the bar. With a picture 30 wide and ends of 10, a share
        // of 0.5 eases to 0.875: ends of 8.75 and a middle of 12.5.
        float width = bar->getPictureSize().width, ends = ease(kCubicOut, share);
        float left = insets_.x * ends, right = (width - insets_.maxX()) * ends;
        bar->setInsets({left, insets_.y, width - left - right, insets_.height});
    }
    // Anchored at the middle of its left edge, the bar loses length only on the right.
    bar->setAnchorPoint({0, 0.5f});
    bar->setPosition(full_.x, full_.midY());
}

void CLagBar::Bind(PictureWidget* front, PictureWidget* back) {
    front_ = CRoundedController::create(front);
    back_ = CRoundedController::create(back);
}

void CLagBar::Percent(int percent) {
    if (percent == percent_) return;
    before_ = std::exchange(percent_, percent);
    lag_ = 1;
    if (front_) front_->Percent(percent);
}

void CLagBar::Jump(int percent) {
    // With both equal there is no difference left to trail, whatever `lag_` still holds.
    before_ = percent_ = percent;
    for (CRoundedController* bar : {front_, back_})
        if (bar) bar->Percent(percent);
}

void CLagBar::Progress(float time) {
    // The lag lasts two thirds of a second. From 80 to 50 with `lag_` at 0.5, the ease gives 0.875
    // and the back bar stands at 50 + 26 = 76. After a gain the difference counts as 0, so the
    // back bar follows at once.
    lag_ = std::max(0.0f, lag_ - time * 1.5f);
    int behind = percent_ + static_cast<int>(static_cast<float>(std::max(0, before_ - percent_)) *
                                             ease(kCubicOut, lag_));
    if (back_ && behind != back_->Percent()) back_->Percent(behind);
}

}  // namespace nsBattle::nsUI
