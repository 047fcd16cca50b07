// The nodes that menu screens are: one that carries a layout (lists, tops), and one whose whole content is a
// common dialog.
#pragma once

#include "game/app/base/class_name.h"
#include "game/app/stage/delay_release.h"
#include "game/menu/dialog_base.h"

class CCommonDialog;

class CMenuDialogBaseNode : public Node, public CMenuDialogBase {
public:
    using CMenuDialogBase::AnimeIn;
    using CMenuDialogBase::AnimeOut;

    // A screen used as a dialog of another one goes when it has closed.
    void AutoRelease(bool on) { autoRelease_ = on; }
    void AutoReleaseCheck() override;
    void DelayRelease();

    // "button_back", where the layout has one, and the back key. Nothing happens during an animation.
    void OnBack(std::function<void()> function, Se sound = Se::Cancel);
    // The key alone.
    void OnBackKey(std::function<void()> function, Se sound = Se::Cancel);
    // The same, but silent and for one press only.
    void Keyback(std::function<void()> function);
    void EnableKeyback(bool enabled) { keybackEnabled_ = enabled; }
    bool IsEnableKeyback() const { return keybackEnabled_ && keyback_ && IsShow(); }
    void KeybackClicked();

    // A screen to be shown before this one goes for good, or nothing.
    virtual std::string EndScene() { return {}; }
    virtual void AutoPlayExec() {}
    virtual const char* GetClassName() const { return ClassNameOf(typeid(*this)); }

    void InitializeEmptyLayout();
    // With the flags of CCommonDialog.
    CCommonDialog* CreateCommonDialog(const std::string& layoutPath, unsigned flags);

private:
    bool autoRelease_ = false, keybackEnabled_ = false, keybackStays_ = false;
    std::function<void()> keyback_;
};

class CMenuDialog : public CMenuDialogBaseNode {
public:
    using UnitSetup = std::function<void(CCommonDialog*)>;
    using Unit = std::pair<CCommonDialog*, UnitSetup>;

    explicit CMenuDialog(nAnimeMode in = nAnimeMode::Fade, nAnimeMode out = nAnimeMode::None);
    ~CMenuDialog() override;

    virtual bool Initialize(Ref* param);
    virtual void ReInitialize(Ref* param);
    virtual void Terminate();

    void AnimeIn(Done done = nullptr) override;
    void AnimeOut(Done done = nullptr) override;
    using CMenuDialogBase::AnimeIn;
    using CMenuDialogBase::AnimeOut;

    // --- Filling the dialog. (`GetRoot` is the empty layout behind it.) ---
    Layout* GetDialogRoot() const;
    // Shows a text, with its colour tags and marks such as [BR].
    void Text(CAppUIUtil::Key text, const std::string& markup);
    // Shows "button_N" with a caption. A tap plays the sound and closes the dialog; `then` leads on.
    void Choice(int button, const std::string& caption, Se sound, Done then);
    // "Yes" and "No" as buttons 1 and 2, the back key on "No". That dismisses the dialog unless told
    // otherwise.
    void YesNo(Done yes, Done no = nullptr);
    // The back key closes the dialog like a choice.
    void BackKeyCloses(Done then, Se sound = Se::Cancel);

    // --- Leaving ---
    // Plays the dialog's closing animation. Meanwhile not even the bars can lead elsewhere.
    void Close(Done then);
    // Pops with a parameter that says nothing, so that a list below stays as it is.
    void Dismiss();

protected:
    // The dialog, and what is done to it before each showing. No dialog: the screen stays empty.
    virtual Unit CreateDialogUnit(Ref* param) = 0;
    // Gets null. The key works when the dialog has opened.
    virtual void SetBackKeyEvent(std::function<void(Ref*)> function);
    virtual void AnimeIn(CCommonDialog* unit, Done done);
    virtual void AnimeOut(CCommonDialog* unit, Done done);
    virtual void OnStart() {}
    virtual void OnResume() {}
    // What `CreateDialogUnit` answers when there is nothing to talk about.
    Unit DismissAtOnce();
    CCommonDialog* GetUnit() const { return unit_.get(); }

private:
    void ShowUnit(void (CMenuDialog::*shown)());

    nAnimeMode in_, out_;
    RefPtr<CCommonDialog> unit_;
    UnitSetup setup_;
};

// A node beside its dialog, which it owns.
class CMenuDialogBaseImpNode : public Node {
public:
    ~CMenuDialogBaseImpNode() override { ReleaseImp(); }

    void SetImp(std::unique_ptr<CMenuDialogBase> imp) { imp_ = std::move(imp); }
    void ReleaseImp() { imp_ = nullptr; }
    void SetEntry(std::function<void()> function) { entry_ = std::move(function); }

    void AnimeIn();  // runs the entry function, once
    void AnimeOut(std::function<void()> done);
    bool IsShow() const { return imp_ && imp_->IsShow(); }

    void Keyback(std::function<void()> function);
    void EnableKeyback(bool enabled) { keybackEnabled_ = enabled; }
    bool IsEnableKeyback() const { return keybackEnabled_ && keyback_ && IsShow(); }
    void KeybackClicked();
    virtual std::string EndScene() { return {}; }

private:
    std::unique_ptr<CMenuDialogBase> imp_;
    std::function<void()> entry_, keyback_;
    bool keybackEnabled_ = false;
};
