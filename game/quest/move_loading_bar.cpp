/*
 * Turns elapsed time into an eased share of the total and shows what is left over within the
 * current step on the bar; CalcBar must be called to move it on.
 */
#include "game/quest/move_loading_bar.h"

#include "engine/action/easing.h"
#include "game/app/sound/sound.h"

CMoveLoadingBar* CMoveLoadingBar::create(unsigned total, float step, float seconds,
                                         UIRoundedLoadingBar* bar) {
    auto* mover = makeRef<CMoveLoadingBar>();
    mover->total_ = total;
    mover->step_ = step;
    mover->seconds_ = seconds;
    mover->bar_ = bar;
    return mover;
}

float CMoveLoadingBar::CalcBar(float time, const std::function<void()>& reached, eSound sound) {
    constexpr const char* kSounds[] = {"se_604_exp", "se_604_alien_exp", "se_610_kizuna_point"};
    // Time is added after this, so the first call gives 0. A duration of 0 gives the whole total
    // without a division.
    float value = total_ * ease(kCubicOut, elapsed_ < seconds_ ? elapsed_ / seconds_ : 1);
    // With total 250 and step 100 the bar ends at 50; an exact multiple leaves it empty.
    if (bar_) bar_->setPercent(step_ > 0 ? std::fmod(value, step_) / step_ * 100 : 0);
    if (std::round(value) >= step_) callIfSet(reached);
    elapsed_ += time;
    if (sound < kSilent) gPlaySE(kSounds[sound]);
    return value;
}
