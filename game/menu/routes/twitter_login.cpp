/*
 * Lets an action run only with a valid Twitter login, and opens the login scene. Both TryExecute
 * overloads share execute and differ only in how the player is told: a menu screen pushes a
 * message scene, a plain node gets a dialog as its child.
 */
#include "game/menu/routes/twitter_login.h"

#include "game/app/base/text/texts.h"
#include "game/app/sound/sound.h"
#include "game/data/master/string_param.h"
#include "game/data/user/status.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/routes/scene_change.h"

namespace CGameTool::Twitter {
namespace {

constexpr int kAboveScreen = 9760;

std::string caution() { return tStringParam::ValueConvertByBR("Twitter_NoExistAccountCaution"); }

void openMessage(CMenuDialogBaseNode* screen) {
    auto* param = TMenuDialog<std::string>::CInitParam::Create(screen, caution());
    param->setLocalZOrder(kAboveScreen);
    nsGameTool::nsScene::Push(screen, "messagebox", param, false);
}

void addDialog(Node* screen) {
    auto* dialog = CCommonDialog::Message(caution(), gCommonText_OK, CCommonDialog::kOnce);
    dialog->CloseOnTap(1, Se::Decide);
    screen->addChild(dialog, kAboveScreen);
}

// The login is asked for once, before anything runs, so the answer tells which way was taken even
// if `action` changes the login. `action` must be set, since calling an empty std::function
// throws; `otherwise` may be empty.
template <class Screen>
bool execute(Screen* screen, const Function& action, const Function& otherwise, void (*tell)(Screen*)) {
    bool mayRun = IsExecutable();
    if (mayRun)
        action();
    else if (otherwise)
        otherwise();
    else
        tell(screen);
    return mayRun;
}

}  // namespace

bool IsExecutable() { return tUserStatus::Instance().IsValid_Twitter(); }

bool TryExecute(CMenuDialogBaseNode* screen, const Function& action, const Function& otherwise) {
    return execute(screen, action, otherwise, openMessage);
}

bool TryExecute(Node* screen, const Function& action, const Function& otherwise) {
    return execute(screen, action, otherwise, addDialog);
}

// An empty `makeParam` and one that returns null come to the same: no parameter and no animation.
void PushLoginScene(CMenuDialogBaseNode* from, const std::function<Ref*()>& makeParam) {
    Ref* param = makeParam ? makeParam() : nullptr;
    nsGameTool::nsScene::Push(from, "twitter_auth", param, param != nullptr);
}

}  // namespace CGameTool::Twitter
