// Screen changes hide behind a fade: a layer that covers the screen, stays while the next one is built, and
// goes away again. The main one lies above everything but a few error dialogs, the near one below the
// dialogs.
//
//     gFadeOut([] { build the next screen; gFadeIn(); });
#pragma once

#include "game/app/base/singleton.h"
#include "game/app/stage/modal_window.h"

class CFade : public CModalWindow {
public:
    enum class nFade { Out = 1, In = 4 };
    enum class nFadeColor { Black, White, HalfBlack };
    static constexpr float kDefaultTime = 0.2f;

    bool init() override;

    // While a fade runs another one is dropped, and its function with it.
    void Fade(nFadeColor color, nFade fade, float duration, std::function<void()> done = nullptr);
    bool IsBusy() const { return state_ == State::FadingOut || state_ == State::FadingIn; }
    // The screen is covered, or a fade is running.
    bool IsFadeOut() const { return IsBusy() || state_ == State::Covered; }

private:
    enum class State { NeverFaded, FadingOut, Covered, FadingIn, Clear };

    void _Show(bool show);
    void End(State state);

    State state_ = State::NeverFaded;
    std::function<void()> done_;
    RefPtr<CAppWhiteSprite> layer_;
};

class CFadeST : public CFade, public TSingleton<CFadeST> {};
class CFadeNearST : public CFade, public TSingleton<CFadeNearST> {};

// Each runs its function at once when there is nothing to do, unless it is forced.
void gFadeOut(std::function<void()> done = nullptr, bool force = false);
void gFadeIn(std::function<void()> done = nullptr, bool force = false);
void gFadeOutNear(std::function<void()> done = nullptr, bool force = false);
void gFadeInNear(std::function<void()> done = nullptr, bool force = false);

// Runs the function as soon as no fade is running, which would swallow the next one and its function.
void gAfterFade(std::function<void()> function);
// As gFadeIn, behind the fade that is running.
void gFadeInNext(std::function<void()> done);
