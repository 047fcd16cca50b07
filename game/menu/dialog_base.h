// What every menu screen stands on: one layout that comes and goes with an animation, takes no touches
// meanwhile, may darken what lies beneath, answers the back key and leads to the next screen.
//
// game/menu/adding_a_screen.md shows whole screens.
#pragma once

#include "game/menu/ui_base.h"

class CModalWindow;

class CMenuDialogBase : public CUIBase {
public:
    using Done = std::function<void()>;

    enum class nAnimeMode {
        None,
        Auto,      // sliding panels where the layout has them, else growing
        List,      // sliding panels
        Scale,     // growing
        Fade,      // through the fade; leaving, the screen stays covered for the next one
        FadeBack,  // the same, but the screen is clear again before `done`
    };
    enum class nBackMask { Clear, Dark, None };  // both of the first two block what lies beneath

    CMenuDialogBase();
    virtual void AutoReleaseCheck() {}  // after every animated exit
    virtual ~CMenuDialogBase();

    void Initialize(Node* parent, const std::string& layoutPath, int zOrder = 0,
                    nBackMask backMask = nBackMask::Clear);
    void Terminate();

    void Show(bool show);
    void TouchMask(bool on);  // nothing on the screen takes touches
    bool IsTouchMask() const;
    void TouchBack(bool on);
    void TouchReleaseCallback(std::function<void()> function);
    void SetBackMask(const Rect& rect);
    // Makes the window behind the layout the dark one: the fader of a list that lies over another screen.
    void Darken();

    void AnimeMode(nAnimeMode mode) { mode_ = mode; }
    nAnimeMode AnimeMode() const { return mode_; }
    void ScaleAnimeSpeed(float seconds) { scaleSpeed_ = seconds; }

    // --- Coming and going. `done` runs before the screen takes touches again, or before it hides. ---
    virtual void AnimeIn(Widget* widget, Done done);
    virtual void AnimeOut(Widget* widget, Done done);
    // These also decide how the screen comes and goes from now on.
    virtual void ListAnimeIn(Widget* widget, Done done);
    virtual void ListAnimeOut(Widget* widget, Done done);
    virtual void ScaleAnimeIn(Widget* widget, Done done);
    virtual void ScaleAnimeOut(Widget* widget, Done done);
    virtual void FadeAnimeIn(Widget* widget, Done done);
    virtual void FadeAnimeOut(Widget* widget, Done done);
    // The whole layout.
    virtual void AnimeIn(Done done = nullptr) { AnimeIn(GetRoot(), std::move(done)); }
    virtual void AnimeOut(Done done = nullptr) { AnimeOut(GetRoot(), std::move(done)); }
    virtual void ListAnimeIn(Done done = nullptr) { ListAnimeIn(GetRoot(), std::move(done)); }
    virtual void ListAnimeOut(Done done = nullptr) { ListAnimeOut(GetRoot(), std::move(done)); }
    virtual void ScaleAnimeIn(Done done = nullptr) { ScaleAnimeIn(GetRoot(), std::move(done)); }
    virtual void ScaleAnimeOut(Done done = nullptr) { ScaleAnimeOut(GetRoot(), std::move(done)); }
    virtual void FadeAnimeIn(Done done = nullptr) { FadeAnimeIn(GetRoot(), std::move(done)); }
    virtual void FadeAnimeOut(Done done = nullptr) { FadeAnimeOut(GetRoot(), std::move(done)); }

    // --- The next screen, after the exit animation unless told otherwise ---
    void PushScene(const std::string& name, bool animated = true, Ref* param = nullptr);
    void ReplaceScene(const std::string& name, bool animated = true, Ref* param = nullptr);
    void ReplaceTopScene(const std::string& name, bool animated = true,
                         Ref* param = nullptr);  // all others go
    void PopScene(bool animated = true, Ref* param = nullptr);
    void PopRepeatScene(const std::string& name, bool animated = true, Ref* param = nullptr);
    void PopPushScene(const std::string& popTo, const std::string& name, bool animated = true,
                      Ref* param = nullptr);

private:
    // `then`, unless this screen has gone when its turn comes: a fade outlives the screen that asked for it.
    Done WhileAlive(Done then);
    void Come(Done done, const std::function<void(Done)>& animation);
    void Go(Done done, const std::function<void(Done)>& animation);
    void Change(bool animated, Ref* param, std::function<void(Ref*)> change);

    RefPtr<CModalWindow> back_, touch_;
    nAnimeMode mode_ = nAnimeMode::Auto;
    float scaleSpeed_ = 0.1f;
    std::shared_ptr<char> alive_ = std::make_shared<char>();
};

// A dialog with up to five numbered buttons.
class CButtonDialog : public CMenuDialogBase {
public:
    void Initialize(Node* parent, const std::string& layoutPath, std::function<void(int)> function,
                    int zOrder, nBackMask backMask);
    // The buttons "button", "button_1" and on, up to the first gap.
    void InitializeBtn(std::function<void(int)> function);
    void InitializeBtn(const std::string& name, int slot, std::function<void()> function);
    void InitializeBtn(Widget::TouchFunction function);
    void InitializeBtn(const std::string& name, int slot, Widget::TouchFunction function);
    void ButtonTouch(bool on);
    void SetButtonText(int slot, const std::string& text);

    using CMenuDialogBase::AnimeIn;
    // Grows the named widget, or the whole layout.
    void AnimeIn(const char* widget, Done done);

private:
    void InitializeAll(const std::function<Button*(int)>& bind);

    std::array<RefPtr<Button>, 5> buttons_;
};
