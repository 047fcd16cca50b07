/*
 * Compares the number of friends with the player's maximum and builds the dialog for a full list.
 * When `IsFull` holds, `CanBuySlots` tells a caller whether to pass `buy` to `CreateDialog`, and
 * `OfferSlots` opens the shop's confirmation. Nothing is kept here: both numbers are read anew at
 * each call.
 */
#include "game/social/friend/friend_limit.h"

#include "game/app/base/text/text_format.h"
#include "game/data/master/goods/item_ids.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/string_param.h"
#include "game/data/user/people/friend.h"
#include "game/data/user/status.h"
#include "game/menu/routes/typed_scenes.h"
#include "game/ui/dialog/common_dialog.h"

namespace nsFriendLimit {

bool IsFull() { return tFriend::Instance().GetFriendNum() >= tUserStatus::Instance().friendMax; }

bool CanBuySlots() { return !tUserStatus::Instance().IsFriendBuyLimit(); }

std::string CountText() {
    return FormatText("%d/%d", tFriend::Instance().GetFriendNum(), tUserStatus::Instance().friendMax);
}

bool OfferSlots(CMenuDialogBaseNode* from) {
    // Checked before the push, so false means that no scene was opened and the caller has to go on
    // by itself.
    if (!tUseItemParam::Find(nsUseItemId::kFriendPlaces)) return false;
    CGameTool::Scene::PushExtension<nsScreen::CShopFriendConfirm>(from);
    return true;
}

CCommonDialog* CreateDialog(const char* textKey, std::function<void()> back, std::function<void()> buy) {
    using Dialog = CCommonDialog;
    // An empty `buy` gives one button and ends the setup early; the first button leads back in
    // either case.
    auto* dialog = Dialog::create(buy ? Dialog::nType::Double : Dialog::nType::Single, Dialog::kOnce);
    dialog->BodyText(tStringParam::ValueConvertByBR(textKey));
    dialog->ButtonText(Dialog::nButton::First, tStringParam::Value("Return"));
    dialog->CloseOnTap(1, Se::Decide, std::move(back));
    if (!buy) return dialog;
    dialog->ButtonText(Dialog::nButton::Second, tStringParam::ValueConvertByBR("gEtcMenu_Friend_ShopButton"));
    dialog->CloseOnTap(2, Se::Decide, std::move(buy));
    return dialog;
}

}  // namespace nsFriendLimit
