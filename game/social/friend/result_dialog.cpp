/*
 * Turns the code in tFriend::friendResult into words and shows them: a dialog after an accept, a
 * message scene after a refusal. Both read that shared code on entry, so it has to be set before
 * their scene is pushed. FriendErrorText finds the words for a failure, here and for other
 * screens. When the player's own list is full and can be extended, the dialog offers slots
 * instead.
 */
#include "game/social/friend/result_dialog.h"

#include "game/app/base/text/texts.h"
#include "game/data/master/string_param.h"
#include "game/data/user/people/friend.h"
#include "game/menu/message_scenes.h"
#include "game/menu/scene_wrappers.h"
#include "game/social/friend/friend_limit.h"
#include "game/ui/dialog/common_dialog.h"

namespace {

// The entry for kFriendOwnListFull has to stay: OfferSlots fetches it with at(), which throws when
// the key is missing.
const std::map<int, const char*> kErrorNames = {
    {kFriendOwnListFull, "gEtcMenu_Friend_Accept_Over"},
    {3, "gEtcMenu_Friend_AlreadyRealFriend"},
    {4, "gEtcMenu_Friend_AlreadyFriend"},
    {kFriendNoFriend, "gEtcMenu_Friend_NotFriend"},
    {6, "gEtcMenu_Friend_AlreadySend"},
    {7, "gEtcMenu_Friend_AlreadySend"},
    {8, "gEtcMenu_Friend_NoRequest2"},
    {9, "gEtcMenu_Friend_Lock"},
    {10, "gEtcMenu_Friend_Accept_OverPartner"},
    {11, "gEtcMenu_Friend_OverPartnerRecive"},
    {14, "gEtcMenu_Friend_AnyWhere"},
    {15, "gEtcMenu_Friend_OverFlow"},
};

class CFriendAccept : public CMenuDialogBaseNode {
public:
    bool Initialize(Ref* param) {
        InitializeEmptyLayout();
        AnimeMode(nAnimeMode::None);
        const int code = tFriend::Instance().friendResult;
        // This case has to come first, because a full list is no success either and would get the
        // plain error text. On a success the caller's text is shown, or an empty one if none was
        // given.
        if (code == kFriendOwnListFull && tFriend::Instance().IsExtension())
            OfferSlots();
        else if (!IsFriendSuccess(code))
            Tell(FriendErrorText(code));
        else
            Tell(CDialogText::Of(param) ? *CDialogText::Of(param) : tFriendDialogText());
        return true;
    }
    // From the shop.
    void ReInitialize(Ref*) { PopScene(); }

private:
    // A name in the message is no markup.
    void Tell(const tFriendDialogText& text) {
        auto* dialog = CCommonDialog::Message(text.message, text.buttonText, CCommonDialog::kAnimeIn);
        dialog->CloseOnTap(1, Se::Decide, [this] { PopScene(); });
        addChild(dialog);
    }
    void OfferSlots() {
        auto leave = [this] { PopScene(); };
        OnBackKey(leave);
        // Declining leaves at once. Accepting leaves here only if no offer could be opened;
        // otherwise ReInitialize closes the scene on the way back.
        addChild(nsFriendLimit::CreateDialog(kErrorNames.at(kFriendOwnListFull), leave, [this, leave] {
            if (!nsFriendLimit::OfferSlots(this)) leave();
        }));
    }
};

const CSceneFactoryMethod kScene("menu_friendaccept", SceneOf<CFriendAccept>);

std::string refusalText(Ref*) {
    const int code = tFriend::Instance().friendResult;
    return IsFriendSuccess(code) ? gEtcMenu_Friend_Refuse_Success : FriendErrorText(code).message;
}

const CMessageScenes kMessages{
    {"menu_friendrefusal", refusalText, gCommonText_Return,
     [](CMenuDialog& dialog) { dialog.PopScene(false); }},
};

}  // namespace

tFriendDialogText FriendErrorText(int code) {
    auto known = kErrorNames.find(code);
    // An unlisted code is appended to the general error text, so 12 ends it with "12". The
    // successes aren't listed either, so callers test IsFriendSuccess first.
    if (known == kErrorNames.end())
        return {gEtcMenu_Friend_Accept_Error + std::to_string(code), gCommonText_Return};
    return {tStringParam::ValueConvertByBR(known->second), tStringParam::Value("Return")};
}
