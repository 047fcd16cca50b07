// The one message and confirmation dialog: darkens the screen, blocks what lies beneath, and shows a layout
// with a body text and up to four buttons. Closing it is its owner's business, the back key too.
//
//     CCommonDialogEx::create("Player unfriended.", [this] { Reload(); });
#pragma once

#include <string>

#include "engine/ui/widgets.h"
#include "game/app/stage/modal_window.h"
#include "game/ui/layout/tap.h"

class CCommonDialog : public CColorModalWindow {
public:
    enum class nType { Single, Double, NoButton };
    enum class nSize { Small, Large };  // both have the same layouts today
    enum class nButton { First, Second, Third, Fourth };
    using Done = std::function<void()>;

    static CCommonDialog* create();
    // How a new dialog begins. Without one of the first two it is hidden and takes no touches until
    // `AnimeIn`.
    enum Flag : unsigned {
        kHidden = 0,
        kShown = 1,        // at once
        kAnimeIn = 2,      // it opens
        kAutoRelease = 4,  // it leaves when it has closed
        kAttach = 8,       // on the screen, above every menu; else its owner adds it as a child
        kOnce = kAnimeIn | kAutoRelease,
    };
    static CCommonDialog* create(nType type, unsigned flags, nSize size = nSize::Small);
    static CCommonDialog* create(const std::string& layoutPath, unsigned flags);
    // A text over button 1, or over buttons 1 and 2, which wait to be bound.
    static CCommonDialog* Message(const std::string& text, const std::string& caption, unsigned flags);
    static CCommonDialog* Question(const std::string& text, const std::string& yes, const std::string& no,
                                   unsigned flags);

    // --- Building. Widgets are found by name; a missing one, or one of another kind, is null. ---
    void Initialize(const std::string& layoutPath);
    Layout* GetRoot() const { return root_.get(); }
    TextBMFont* Name(const std::string& widget, const std::string& text);
    void BodyText(const std::string& text) { Name("txt_main", text); }
    void ButtonText(nButton button, const std::string& text);
    Widget* Enable(const std::string& widget, bool enabled);
    Widget* Visible(const std::string& widget, bool visible);
    void EnableButton(nButton button, bool enabled);
    void EnableButton(bool enabled);  // everything that takes touches
    void VisibleButton(bool visible);

    Widget* OnTap(CAppUIUtil::Key key, Se sound, std::function<void()> function) {
        return CAppUIUtil::OnTap(GetRoot(), key, sound, std::move(function));
    }
    // The sound, the dialog closes, and then the function runs.
    Widget* CloseOnTap(CAppUIUtil::Key key, Se sound, Done then = nullptr) {
        return OnTap(key, sound, [this, then] { AnimeOut(then); });
    }
    // These play no sound.
    Button* ButtonEvent(const std::string& button, std::function<void(Widget*)> function);
    Button* ButtonEvent2(const std::string& button, std::function<void()> function);
    Button* ButtonEvent3(const std::string& button, std::function<void(int)> function, int tag);
    void SetButton(nButton button, const std::string& caption, std::function<void(Widget*)> function);
    void SetButton2(nButton button, const std::string& caption, std::function<void()> function);
    void SetButton3(nButton button, const std::string& caption, std::function<void(int)> function, int tag);

    // --- Showing. No button works while the dialog opens or closes; without a layout `done` never runs. ---
    void Show(bool show);
    void AnimeIn(Done done = nullptr);
    void AnimeOut(Done done = nullptr);
    // Leaves the screen one frame after it has closed. Off, it stays hidden and can be opened again.
    void AutoRelease(bool on) { autoRelease_ = on; }
    void update(float time) override;

private:
    RefPtr<Layout> root_;
    bool autoRelease_ = false;
};

// One kind of dialog: its text, its captions, and how the text is filled.
struct tCommonDialogParam {
    enum Body { AsItIs = 0, NumberOfGems = 1, ByFormatter = 2 };

    const char* message;
    const char* captions[4] = {};
    Body body = AsItIs;

    int NumButton() const;
};

// Ready-made dialogs, opened at once.
namespace CCommonDialogEx {

enum class nType {
    Download,
    DownloadNoMemory,
    DownloadGiveUp,
    GachaCheck,
    BattleMultiSolo,
    BattleCheck,
    Localizing,
    RetryHelp,
    ItemUsing,
    FriendDelete,
    FriendDeleted,
    FriendRequested,
    FriendOverPartner,
    FriendOver,
    ReleaseDNA,
    HatchAsk,
    Video,
    NoVideo,
};
const tCommonDialogParam& GetParam(nType kind);

// A message with an OK button.
CCommonDialog* create(const std::string& text, std::function<void()> onOk, bool autoRelease = true,
                      std::function<void()> onShown = nullptr);
// `formatter` makes the shown text out of the kind's message where that has places to fill. The layout may be
// the caller's own.
using Formatter = std::function<std::string(const char*)>;
CCommonDialog* create(nType kind, std::function<void(int)> onButton, Formatter formatter = nullptr,
                      bool autoRelease = true, std::function<void()> onShown = nullptr,
                      const std::string& layoutPath = "");
// Never above the fades.
CCommonDialog* create(nType kind, std::function<void(int)> onButton, Formatter formatter,
                      CCommonDialog::nSize size, bool autoRelease = true,
                      std::function<void()> onShown = nullptr);

}  // namespace CCommonDialogEx
