// The menu over the title: web pages, the way to another device, and clearing the downloads.
#include "game/app/base/text/texts.h"
#include "game/app/sound/sound.h"
#include "game/data/master/string_param.h"
#include "game/menu/routes/resets.h"
#include "game/menu/routes/scene_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/title/browser_open.h"
#include "game/ui/dialog/common_dialog.h"

namespace {

// Binds a row of numbered buttons to a table of functions, most of which open another scene.
// Clearing the downloads takes two dialogs in turn, a question and a notice, which share dialog_.
// The back key follows what is on top: it leaves the menu, or answers No to the question. It is
// off while an answered dialog closes, and stays off once the clearing is confirmed.
class CTitleMenuTop : public CMenuDialogBaseNode {
public:
    static CTitleMenuTop* create(Ref*) { return makeRef<CTitleMenuTop>(); }
    bool init() override;
    // A scene opened from here may have bound the back key to itself, so it is claimed again on
    // return.
    void ReInitialize(Ref*) { TakeBackKey(); }

private:
    using Dialog = CCommonDialog;

    void Setup_Button();
    void TakeBackKey() {
        Keyback([this] { Return(); });
    }
    void Return();
    void OpenTwitterPage();

    void OnTouch_Cache();
    void OnCacheConfirmed();
    Dialog* Ask(Dialog::nType type, const char* text);
    // `then` runs when the dialog has closed.
    void Answer(const char* sound, std::function<void()> then);

    RefPtr<Dialog> dialog_;  // the one that is open
};

bool CTitleMenuTop::init() {
    Initialize(this, "UI/title_menu_top_2.json", 0, nBackMask::Dark);
    Setup_Button();
    AnimeIn([this] { TakeBackKey(); });
    return true;
}

void CTitleMenuTop::Setup_Button() {
    auto open = [this](const char* scene) { return [this, scene] { PushScene(scene); }; };
    // The order is the binding: entry 0 goes to button 1, entry 5 to button 6. Moving an entry
    // moves its button.
    const std::function<void()> functions[] = {
        open("menu_others_officialsite"), [this] { OpenTwitterPage(); }, open("menu_title_menu_modelchange"),
        [this] { OnTouch_Cache(); },      [this] { Return(); },          open("webview_ask_w"),
    };
    for (int i = 0; i < static_cast<int>(std::size(functions)); ++i) {
        // Entry 4 is Return, which plays its own cancel sound, so the decide sound is skipped for
        // it. If that entry moves, the 4 must move too. The function is copied because the table
        // ends with this method.
        CAppUIUtil::SetButton2(GetRoot(), i + 1, nullptr, [function = functions[i], isReturn = i == 4] {
            if (!isReturn) gPlaySE("se_001_decide");
            function();
        });
    }
}

void CTitleMenuTop::Return() {
    gPlaySE("se_002_cancel");
    PopScene();
}

void CTitleMenuTop::OpenTwitterPage() {
    std::string address = tStringParam::ValueWithFormatAndConvUrl("TwitterVexaWebURL");
    PushScene("menu_browser_open", true, CBrowserOpenScene::CInitParam::create(address));
}

// --- Clearing the downloads ---

CCommonDialog* CTitleMenuTop::Ask(Dialog::nType type, const char* text) {
    // The last dialog has only been animated out and is still a child. It is removed here, so that
    // no more than one is attached.
    if (dialog_) dialog_->removeFromParent();
    dialog_ = Dialog::create(type, Dialog::kHidden);
    dialog_->BodyText(text);
    addChild(dialog_.get());
    return dialog_.get();
}

// Needs an open dialog. The back key goes off before the closing starts, so an answer can't be
// given twice; whoever wants it afterwards binds it again in `then`.
void CTitleMenuTop::Answer(const char* sound, std::function<void()> then) {
    gPlaySE(sound);
    EnableKeyback(false);
    dialog_->AnimeOut(std::move(then));
}

void CTitleMenuTop::OnTouch_Cache() {
    EnableKeyback(false);
    Dialog* dialog = Ask(Dialog::nType::Double, gCleanCache_Confirm_Text);
    // Used by both the No button and the back key, so the two can't drift apart. Once the dialog
    // is closed the key belongs to the menu again.
    auto keep = [this] { Answer("se_002_cancel", [this] { TakeBackKey(); }); };
    dialog->SetButton2(Dialog::nButton::First, gCommonText_Yes,
                       [this] { Answer("se_001_decide", [this] { OnCacheConfirmed(); }); });
    dialog->SetButton2(Dialog::nButton::Second, gCommonText_No, keep);
    // The key was switched off above and is bound only now that the question is fully in. Until
    // then it can neither leave the menu nor answer.
    dialog->AnimeIn([this, keep] { Keyback(keep); });
}

void CTitleMenuTop::OnCacheConfirmed() {
    // The reset comes before the notice, so the player reads that it is done only after the call
    // has returned.
    CGameTool::ResourceReset();  // the next start downloads everything
    Dialog* dialog = Ask(Dialog::nType::Single, gCleanCache_Complete);
    dialog->SetButton2(Dialog::nButton::First, gCommonText_Yes,
                       [this] { Answer("se_001_decide", [] { CGameTool::Scene::ToTitle(); }); });
    // No back key is bound this time, and Answer has left it off. The single button is the way on,
    // and it leads to the title instead of back to this menu.
    dialog->AnimeIn();
}

const CSceneFactoryMethod kScene("menu_title_menu_top", ISceneFactoryMethod<TScreenScene<CTitleMenuTop>>);

}  // namespace
