/*
 * Covers and uncovers the screen with one coloured sprite whose opacity is animated. The free
 * functions pick the main or the near layer and decide whether a fade is needed; Fade then runs
 * it, and End settles the state before the caller's function runs. That order lets the function
 * start the next fade.
 */
#include "game/app/scene/fade.h"

#include "engine/action/actions.h"
#include "game/app/base/flow/call.h"
#include "game/app/stage/screen.h"

namespace {

struct Cover {
    Color3 color;
    uint8_t opacity;
};
// Indexed by nFadeColor, so the order must be the same; the last is half covering, with opacity
// 128.
constexpr Cover kCovers[] = {{{0, 0, 0}, 255}, {{255, 255, 255}, 255}, {{0, 0, 0}, 128}};

// A completion that starts the next fade stores its own function, so the old one leaves its place first.
void run(std::function<void()> function) {
    if (function) function();
}

void fade(CFade* layer, CFade::nFade way, std::function<void()> done, bool force) {
    // Out is needed on a clear screen, In on a covered one. A running fade counts as covered, so
    // an unforced Out runs its function at once while the fade goes on.
    bool needed = layer && layer->IsFadeOut() == (way == CFade::nFade::In);
    if (!layer || (!needed && !force)) return run(std::move(done));
    layer->Fade(CFade::nFadeColor::Black, way, CFade::kDefaultTime, std::move(done));
}

}  // namespace

bool CFade::init() {
    // If this fails layer_ stays null, and Fade can't be used.
    if (!CModalWindow::init()) return false;
    setTouchPriority(-8000);
    layer_ = CAppWhiteSprite::create(CAppTool::WinSize(), {0, 0, 0, 255});
    layer_->setAnchorPoint({0.5f, 0.5f});
    layer_->setPosition(CAppTool::WinCenter());
    addChild(layer_.get());
    _Show(false);
    return true;
}

void CFade::_Show(bool show) {
    layer_->setVisible(show);
    IsTouch(show);
}

void CFade::End(State state) {
    state_ = state;
    // A covered screen keeps the sprite and goes on catching touches; a clear one drops both.
    _Show(state == State::Covered);
    run(std::exchange(done_, nullptr));
}

void CFade::Fade(nFadeColor color, nFade fade, float duration, std::function<void()> done) {
    if (IsBusy()) return;
    auto [tint, covered] = kCovers[static_cast<int>(color)];
    bool out = fade == nFade::Out;
    // Too short to animate: the end state is set at once, before the function runs.
    if (duration <= 0.01f) {
        state_ = out ? State::Covered : State::Clear;
        if (out) layer_->setColor(tint);
        layer_->setOpacity(out ? covered : 0);
        _Show(out);
        return run(std::move(done));
    }
    layer_->setColor(tint);
    layer_->setOpacity(out ? 0 : covered);
    state_ = out ? State::FadingOut : State::FadingIn;
    done_ = std::move(done);
    // Shown in both directions, so touches are caught until the fade ends.
    _Show(true);
    layer_->runAction(Sequence::create({
        FadeTo::create(duration, out ? covered : 0),
        Call::create([this, out] {
            // End comes from the scheduler and not from inside the sequence, as its function may
            // start another action on this same sprite.
            layer_->scheduleOnce("Fade End",
                                 [this, out](float) { End(out ? State::Covered : State::Clear); });
        }),
    }));
}

void gFadeOut(std::function<void()> done, bool force) {
    fade(CFadeST::mpInstance, CFade::nFade::Out, std::move(done), force);
}

void gFadeIn(std::function<void()> done, bool force) {
    fade(CFadeST::mpInstance, CFade::nFade::In, std::move(done), force);
}

void gFadeOutNear(std::function<void()> done, bool force) {
    fade(CFadeNearST::mpInstance, CFade::nFade::Out, std::move(done), force);
}

void gFadeInNear(std::function<void()> done, bool force) {
    fade(CFadeNearST::mpInstance, CFade::nFade::In, std::move(done), force);
}

void gAfterFade(std::function<void()> function) {
    // Looks at the main fade only; the near one isn't waited for.
    if (!CFadeST::mpInstance || !CFadeST::mpInstance->IsBusy()) return function();
    // Asks again at a later call, and registers anew for as long as a fade is running.
    CAppCall::RegistOnce([function = std::move(function)] { gAfterFade(function); });
}

void gFadeInNext(std::function<void()> done) {
    gAfterFade([done = std::move(done)] { gFadeIn(done); });
}
