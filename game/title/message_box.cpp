// Screens with one message: any screen opens "messagebox" with a text of its own.
#include "game/app/base/text/texts.h"
#include "game/data/master/string_param.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/message_scenes.h"
#include "game/menu/routes/scene_openers.h"
#include "game/menu/scene_wrappers.h"

namespace {

const CMessageScenes kMessages{
    {.scene = "messagebox", .text = GivenMessage, .paramOfText = MessageParam},
    // The family tree tells why a character can't be had.
    {.scene = "menu_familytree_errordialog",
     .text = GivenMessage,
     .caption = gCommonText_OK,
     .backKey = true,
     .paramOfText = MessageParam,
     .captionKey = "gCommonText_OK"},
};

// The server wants to begin a new game on a device that has an account already. No way leads into the menus.
class CLoginFaultMenu : public Node {
public:
    static CLoginFaultMenu* create() { return makeRef<CLoginFaultMenu>(); }
    bool init() override {
        auto* dialog = CCommonDialog::Question(tStringParam::ValueConvertByBR("gFatalError_Login"),
                                               tStringParam::Value("ToAsk"), tStringParam::Value("ToTitle"),
                                               CCommonDialog::kShown | CCommonDialog::kAutoRelease);
        dialog->OnTap(1, Se::None, [] { CSceneManager::SafePush("webview_ask_w"); });
        dialog->OnTap(2, Se::None, [] { CGameTool::Scene::ToTitle(); });
        addChild(dialog);
        return true;
    }
};

const CSceneFactoryMethod kScene("login_fault",
                                 ISceneFactoryMethod<TMenuDialogBaseEasyScene<CLoginFaultMenu>>);

}  // namespace
