/*
 * Sets an effect's colour or opacity at each step of a timed action, worked out from the stored
 * ends and t alone, so skipped steps cause no drift.
 */
#include "game/ui/xae/xae_fades.h"

#include "game/app/base/geometry.h"
#include "game/ui/xae/xae.h"

bool CAppXaeColorFadeTo::init(float seconds, const Color4F& from, const Color4F& to) {
    from_ = from;
    to_ = to;
    return IntervalAction::init(seconds);
}

void CAppXaeColorFadeTo::update(float t) {
    if (auto* effect = dynamic_cast<CAppXae*>(getTarget())) effect->Color(CAppTool::lerpColor(from_, to_, t));
}

bool CAppXaeFadeTo::init(float seconds, float from, float to) {
    from_ = from;
    to_ = to;
    return IntervalAction::init(seconds);
}

void CAppXaeFadeTo::update(float t) {
    // From 1 to 0.2, t = 0.5 gives 1 - 0.8 * 0.5 = 0.6.
    if (auto* effect = dynamic_cast<CAppXae*>(getTarget())) effect->OpacityF(from_ + (to_ - from_) * t);
}
