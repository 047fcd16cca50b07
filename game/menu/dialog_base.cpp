/*
 * Gives a menu screen its background, its touch mask, its animations and its ways to other scenes.
 * AnimeIn and AnimeOut choose by mode_; Come and Go then block touches, run the animation and
 * finish the job. The caller's callback may destroy the dialog, so each later step is wrapped by
 * WhileAlive. Scene changes go through Change, which can play the way out first. CButtonDialog
 * adds five slots for buttons and an entrance of its own that switches those buttons off instead
 * of using the mask.
 */
#include "game/menu/dialog_base.h"

#include <typeinfo>

#include "engine/action/actions.h"
#include "engine/base/callback.h"
#include "game/app/base/flow/call.h"
#include "game/app/scene/fade.h"
#include "game/app/scene/root.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/scene/z_orders.h"
#include "game/app/stage/modal_window.h"
#include "game/menu/routes/scene_openers.h"
#include "game/ui/dialog/anime.h"

namespace {

constexpr float kSlideSeconds = 0.2f;

void enable(CModalWindow* window, bool on) {
    // Either window can be missing: the background when no mask was asked for, and both after
    // Terminate.
    if (!window) return;
    window->IsTouch(on);
    window->setVisible(on);
}

}  // namespace

CMenuDialogBase::CMenuDialogBase() = default;

CMenuDialogBase::~CMenuDialogBase() { Terminate(); }

void CMenuDialogBase::Initialize(Node* parent, const std::string& layoutPath, int zOrder,
                                 nBackMask backMask) {
    if (backMask == nBackMask::Dark) back_ = CColorModalWindow::create();
    if (backMask == nBackMask::Clear) back_ = CModalWindow::create();
    // One step below the layout, so it covers what lies behind the dialog but not the dialog.
    if (back_) parent->addChild(back_.get(), zOrder - 1);
    touch_ = CModalWindow::create();
    touch_->setName(typeid(*parent).name());
    // This window hangs on CStable and not on the parent, so it does not leave with the parent;
    // Terminate has to remove it.
    CStable::Instance()->addChild(touch_.get(), nsZOrder::kTouchWindow);
    CUIBase::Initialize(parent, layoutPath, zOrder);
}

void CMenuDialogBase::Terminate() {
    // The exchange empties the member first, so a second Terminate, as from the destructor, passes
    // over both windows.
    if (RefPtr<CModalWindow> back = std::exchange(back_, nullptr)) back->removeFromParent();
    // The touch that ends this screen must not reach the next one: its window stays until the next frame.
    if (RefPtr<CModalWindow> touch = std::exchange(touch_, nullptr)) {
        // The function holds its own reference to the window and nothing of the dialog, which may
        // be gone by the next frame.
        CAppCall::RegistOnce([touch] { touch->removeFromParent(); });
    }
    CUIBase::Terminate();
}

void CMenuDialogBase::Show(bool show) {
    CUIBase::Show(show);
    // Show lifts the touch mask in both directions. An animation that needs the mask must
    // therefore switch it on after Show(true), as Come does.
    TouchMask(false);
    TouchBack(show);
}

void CMenuDialogBase::TouchMask(bool on) { enable(touch_.get(), on); }

bool CMenuDialogBase::IsTouchMask() const { return touch_ && touch_->IsTouch(); }

void CMenuDialogBase::TouchBack(bool on) { enable(back_.get(), on); }

void CMenuDialogBase::TouchReleaseCallback(std::function<void()> function) {
    if (touch_) touch_->TouchReleaseCallback(std::move(function));
}

void CMenuDialogBase::SetBackMask(const Rect& rect) {
    // Only the dark background has a mask to set; with a clear one or none this does nothing.
    if (auto* dark = dynamic_cast<CColorModalWindow*>(back_.get())) dark->SetMask(rect);
}

void CMenuDialogBase::Darken() {
    // Replaces a clear or missing background, and leaves a dark one as it is.
    if (!GetRoot() || dynamic_cast<CColorModalWindow*>(back_.get())) return;
    if (back_) back_->removeFromParent();
    back_ = CColorModalWindow::create();
    GetRoot()->getParent()->addChild(back_.get(), GetRoot()->getLocalZOrder() - 1);
    // The new window takes over the dialog's present state, so darkening a hidden dialog does not
    // block the screen.
    TouchBack(IsShow());
}

// --- Coming and going ---

CMenuDialogBase::Done CMenuDialogBase::WhileAlive(Done then) {
    // The weak pointer expires together with alive_. It is tested when the function is called, not
    // when it is made, so a late animation end does not reach into a destroyed dialog.
    return [alive = std::weak_ptr(alive_), then = std::move(then)] {
        if (!alive.expired()) callIfSet(then);
    };
}

void CMenuDialogBase::Come(Done done, const std::function<void(Done)>& animation) {
    Show(true);
    TouchMask(true);
    animation(WhileAlive([this, done] {
        // Made before the callback runs, because the callback may destroy the dialog and this
        // could not be used afterwards. The local copy outlives the dialog and then does nothing.
        Done rest = WhileAlive([this] { TouchMask(false); });
        callIfSet(done);
        rest();
    }));
}

// The mask stays on through the animation and the callback; Show(false) lifts it at the end.
// AutoReleaseCheck comes last, when the callback no longer needs the dialog.
void CMenuDialogBase::Go(Done done, const std::function<void(Done)>& animation) {
    TouchMask(true);
    animation(WhileAlive([this, done] {
        Done rest = WhileAlive([this] {
            Show(false);
            AutoReleaseCheck();
        });
        callIfSet(done);
        rest();
    }));
}

void CMenuDialogBase::AnimeIn(Widget* widget, Done done) {
    switch (mode_) {
        case nAnimeMode::None:
            // A quick reply brings a screen back while it still grows, and its buttons would slip from under
            // the finger. The end of that lifts the mask.
            if (!IsShow() || !CAppUIUtil::IsScaling(widget)) Show(true);
            // There is no animation to wait for, so the callback runs within this call.
            return callIfSet(done);
        case nAnimeMode::Auto:
            return Come(done, [&](Done end) { CAppUIUtil::AnimeIn(kSlideSeconds, widget, std::move(end)); });
        case nAnimeMode::List:
            return ListAnimeIn(widget, std::move(done));
        case nAnimeMode::Scale:
            return ScaleAnimeIn(widget, std::move(done));
        case nAnimeMode::Fade:
        case nAnimeMode::FadeBack:
            return FadeAnimeIn(widget, std::move(done));
    }
}

// Uses the mode that is set now, which the animations called by name also set: a dialog that came
// in by ListAnimeIn leaves by ListAnimeOut.
void CMenuDialogBase::AnimeOut(Widget* widget, Done done) {
    switch (mode_) {
        case nAnimeMode::None:
            Show(false);
            return callIfSet(done);
        case nAnimeMode::Auto:
            return Go(done, [&](Done end) { CAppUIUtil::AnimeOut(kSlideSeconds, widget, std::move(end)); });
        case nAnimeMode::List:
            return ListAnimeOut(widget, std::move(done));
        case nAnimeMode::Scale:
            return ScaleAnimeOut(widget, std::move(done));
        case nAnimeMode::Fade:
        case nAnimeMode::FadeBack:
            return FadeAnimeOut(widget, std::move(done));
    }
}

void CMenuDialogBase::ListAnimeIn(Widget* widget, Done done) {
    // Remembered so that a later AnimeOut uses the matching way out.
    mode_ = nAnimeMode::List;
    Come(done, [&](Done end) { CAppUIUtil::ListAnimeIn(kSlideSeconds, widget, std::move(end)); });
}

void CMenuDialogBase::ListAnimeOut(Widget* widget, Done done) {
    mode_ = nAnimeMode::List;
    Go(done, [&](Done end) { CAppUIUtil::ListAnimeOut(kSlideSeconds, widget, std::move(end)); });
}

void CMenuDialogBase::ScaleAnimeIn(Widget* widget, Done done) {
    mode_ = nAnimeMode::Scale;
    // The duration comes from scaleSpeed_, not from the fixed time of the sliding animations.
    Come(done, [&](Done end) { CAppUIUtil::ScaleAnimeIn(scaleSpeed_, widget, std::move(end)); });
}

void CMenuDialogBase::ScaleAnimeOut(Widget* widget, Done done) {
    mode_ = nAnimeMode::Scale;
    Go(done, [&](Done end) { CAppUIUtil::ScaleAnimeOut(scaleSpeed_, widget, std::move(end)); });
}

void CMenuDialogBase::FadeAnimeIn(Widget*, Done done) {
    // FadeBack is kept, since it differs from Fade on the way out.
    if (mode_ != nAnimeMode::FadeBack) mode_ = nAnimeMode::Fade;
    Come(done, gFadeInNext);
}

void CMenuDialogBase::FadeAnimeOut(Widget*, Done done) {
    if (mode_ != nAnimeMode::FadeBack) mode_ = nAnimeMode::Fade;
    // Go does not fit here: the dialog must be hidden while the screen is faded out, before the
    // callback and not after it.
    TouchMask(true);
    gFadeOut(WhileAlive([this, done] {
        Show(false);
        Done end = WhileAlive([this, done] {
            Done rest = WhileAlive([this] { AutoReleaseCheck(); });
            callIfSet(done);
            rest();
        });
        // FadeBack fades in again and calls end after that. Fade calls end at once and leaves
        // fading in to others. Either way the order is hide, callback, AutoReleaseCheck.
        mode_ == nAnimeMode::FadeBack ? gFadeInNext(end) : end();
    }));
}

// --- The next screen ---

void CMenuDialogBase::Change(bool animated, Ref* param, std::function<void(Ref*)> change) {
    // Without animation the change happens within this call, and the parameter needs no holding.
    if (!animated) return change(param);
    // The reference keeps the parameter alive until the animation ends. The change is the callback
    // of AnimeOut, so it is dropped if the dialog is destroyed during the animation. In mode None
    // it still happens at once.
    AnimeOut([held = RefPtr<Ref>(param), change] { change(held.get()); });
}

void CMenuDialogBase::PushScene(const std::string& name, bool animated, Ref* param) {
    Change(animated, param, [name](Ref* held) { CSceneManager::SafePush(name, held); });
}

void CMenuDialogBase::ReplaceScene(const std::string& name, bool animated, Ref* param) {
    Change(animated, param, [name](Ref* held) { CSceneManager::SafeReplace(name, held, true); });
}

void CMenuDialogBase::ReplaceTopScene(const std::string& name, bool animated, Ref* param) {
    Change(animated, param, [name](Ref* held) { CSceneManager::SafePopPush("", name, held, true); });
}

void CMenuDialogBase::PopScene(bool animated, Ref* param) {
    Change(animated, param, [](Ref* held) { CSceneManager::SafePop(held, true); });
}

void CMenuDialogBase::PopRepeatScene(const std::string& name, bool animated, Ref* param) {
    Change(animated, param, [name](Ref* held) {
        // Opened by a banner, a screen lacks the one that it goes back to.
        if (!CSceneManager::SearchScene(name)) return CGameTool::Scene::ToHome();
        CSceneManager::SafePopRepeat(name, held, true);
    });
}

void CMenuDialogBase::PopPushScene(const std::string& popTo, const std::string& name, bool animated,
                                   Ref* param) {
    Change(animated, param,
           [popTo, name](Ref* held) { CSceneManager::SafePopPush(popTo.c_str(), name, held, true); });
}

// --- Numbered buttons ---

void CButtonDialog::Initialize(Node* parent, const std::string& layoutPath, std::function<void(int)> function,
                               int zOrder, nBackMask backMask) {
    // The layout comes first, as the buttons are looked up under its root.
    CMenuDialogBase::Initialize(parent, layoutPath, zOrder, backMask);
    InitializeBtn(std::move(function));
}

void CButtonDialog::InitializeAll(const std::function<Button*(int)>& bind) {
    // Slot 0 may be missing, but the first gap after it ends the search. Buttons 1, 2 and 3 fill
    // those slots, leave slot 0 null and stop the loop at 4; buttons 0 and 1 stop it at 2.
    for (int i = 0; i < 5; ++i) {
        buttons_[i] = bind(i);
        if (!buttons_[i] && i > 0) return;  // many layouts begin with number 1
    }
}

void CButtonDialog::InitializeBtn(std::function<void(int)> function) {
    InitializeAll([&](int i) { return CAppUIUtil::SetButton3(GetRoot(), i, nullptr, function, 0); });
}

void CButtonDialog::InitializeBtn(const std::string& name, int slot, std::function<void()> function) {
    // The slot is chosen by the caller and need not match a number in the name. at() throws for a
    // slot that does not exist.
    buttons_.at(slot) = CAppUIUtil::SetButton2(GetRoot(), name, nullptr, std::move(function));
}

void CButtonDialog::InitializeBtn(Widget::TouchFunction function) {
    InitializeAll([&](int i) { return CAppUIUtil::SetButton(GetRoot(), i, nullptr, function); });
}

void CButtonDialog::InitializeBtn(const std::string& name, int slot, Widget::TouchFunction function) {
    buttons_.at(slot) = CAppUIUtil::SetButton(GetRoot(), name, nullptr, std::move(function));
}

void CButtonDialog::ButtonTouch(bool on) {
    for (auto& button : buttons_) {
        // Slots without a button are null and skipped.
        if (button) button->setTouchEnabled(on);
    }
}

void CButtonDialog::SetButtonText(int slot, const std::string& text) {
    CAppUIUtil::SetButtonText(buttons_.at(slot).get(), text);
}

void CButtonDialog::AnimeIn(const char* name, Done done) {
    ButtonTouch(false);
    Widget* widget = name ? CAppUIUtil::FindWidget(GetRoot(), name) : nullptr;
    // Without a name, or when no widget has it, the whole layout grows.
    if (!widget) widget = GetRoot();
    if (!widget) return;
    widget->stopAllActions();
    // The present scale is the goal: the widget drops to 0 and grows back to it in 0.2 seconds.
    float scale = widget->getScale();
    widget->setScale(0);
    widget->runAction(Sequence::create({ScaleTo::create(0.2f, scale), Call::create([this, done] {
                                            // The callback runs before the buttons take touches
                                            // again.
                                            callIfSet(done);
                                            ButtonTouch(true);
                                        })}));
    // The scale is already 0 here, so the widget does not appear at full size before it grows.
    Show(true);
}
