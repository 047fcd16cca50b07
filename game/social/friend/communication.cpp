/*
 * Carries out one request to another player as a scene on top of the current one. `PushScene`
 * packs kind, id and name; `Initialize` picks the row of `kOperations` for the kind and then asks,
 * tells that the list is full, or sends. The other player's id travels in `sendUserId` of the
 * shared `tFriend`, and the outcome is read from its `friendResult` when the scene is on top
 * again, which then closes itself. The battle functions stand apart: they look for a running world
 * and open the choice of a deck.
 */
#include "game/social/friend/communication.h"

#include "game/app/base/text/text_format.h"
#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/quest/event_terms.h"
#include "game/data/user/people/friend.h"
#include "game/menu/routes/params/chara/deck_select.h"
#include "game/menu/routes/profile_openers.h"
#include "game/net/net_param.h"
#include "game/social/friend/friend_limit.h"
#include "game/social/friend/result_dialog.h"
#include "game/ui/dialog/common_dialog.h"

namespace nsFriendCommunication {
namespace {

// What differs between the kinds; the scene's code is shared by them. `confirmKey` and `okKey` are
// read by `Ask` alone, so only the `kConfirm` rows fill them.
struct tOperation {
    enum Way {
        kDecision,   // if there is room for a friend
        kImmediate,  // its message names the other player
        kConfirm,    // the player is asked
    } way;
    const char *requestScene, *successKey;
    const char *confirmKey = nullptr, *okKey = nullptr;
};

// In the order of Kind.
constexpr tOperation kOperations[] = {
    {tOperation::kDecision, "friendrequest_t", "FriendRequestSuccess"},
    {tOperation::kDecision, "p_friendrequest_t", "FriendRequestSuccess"},
    {tOperation::kImmediate, "menu_friend_accept_t", "FriendAcceptSuccess"},
    {tOperation::kImmediate, "menu_realfriend_accept_t", "RealFriendAcceptSuccess"},
    {tOperation::kImmediate, "menu_p_friend_accept_t", "FriendAcceptSuccess"},
    {tOperation::kImmediate, "menu_p_realfriend_accept_t", "RealFriendAcceptSuccess"},
    {tOperation::kConfirm, "menu_friend_refusal_t", "FriendRefuseSuccess", "FriendRefuseConfirm",
     "FriendRefuse"},
    {tOperation::kConfirm, "menu_friend_refusal_t", "RealFriendRefuseSuccess", "RealFriendRefuseConfirm",
     "FriendRefuse"},
    {tOperation::kConfirm, "friendrelease_t", "FriemdReleaseSuccess", "FriendReleaseConfirm", "FriendCansel"},
    {tOperation::kConfirm, "friendrelease_t", "RealFriendReleaseSuccess", "RealFriendReleaseConfirm",
     "FriendCansel"},
};

struct tCommunication {
    Kind kind = Kind::Request;
    std::string userId, name;
};
using CInitParam = TSceneParam<tCommunication>;

class CFriendCommunicationScene : public CSceneBase {
public:
    bool Initialize(Ref* param) override {
        auto* given = CInitParam::Of(param);
        if (!given) return false;
        userId_ = given->userId;
        // The kind is the index, so a new Kind needs its row at the same place in the table.
        operation_ = &kOperations[static_cast<int>(given->kind)];
        message_ = tStringParam::ValueConvertByBR(operation_->successKey);
        // Only the texts of this way are formatted with the name; those of the other ways are used
        // as they stand.
        if (operation_->way == tOperation::kImmediate) message_ = FormatText(message_.c_str(), given->name);

        if (operation_->way == tOperation::kConfirm)
            Ask();
        else if (operation_->way == tOperation::kDecision && nsFriendLimit::IsFull())
            TellOfLimit();
        else
            SendCommunication();
        return true;
    }

    // From the result, from a request that was given up, or from the shop.
    void ReInitialize(Ref*) override {
        // `kFriendNoFriend` is reported as a change just like a success, and
        // `CFriendList::ShouldRebuild` goes by this result when the list below comes back.
        const int code = tFriend::Instance().friendResult;
        CSceneManager::SafePop(
            nsProfileDetail::ResultParam::create(IsFriendSuccess(code) || code == kFriendNoFriend));
    }

    // While a dialog with a second button waits for its answer.
    bool IsEnableKeyback() const override { return backButton_ && backButton_->isEnabled(); }
    void KeyBackClicked() override {
        if (!IsEnableKeyback()) return;
        gPlaySE(Se::Cancel);
        // `Leave` runs when the dialog has closed, and pops without a result.
        dialog_->AnimeOut(Leave);
    }

private:
    static void Leave() { CSceneManager::SafePop(); }

    void Ask() {
        Open(CCommonDialog::Question(tStringParam::ValueConvertByBR(operation_->confirmKey),
                                     tStringParam::Value(operation_->okKey),
                                     tStringParam::Value("NotRelease"), CCommonDialog::kShown));
        dialog_->CloseOnTap(1, Se::Decide, [this] { SendCommunication(); });
        dialog_->CloseOnTap(2, Se::Cancel, Leave);
    }

    void TellOfLimit() {
        std::function<void()> buy = [] {
            // When the shop opens, this scene stays beneath it and closes in `ReInitialize`. When
            // nothing is on sale it has to close here, or it would remain with its dialog gone.
            if (!nsFriendLimit::OfferSlots(nullptr)) Leave();
        };
        Open(nsFriendLimit::CreateDialog("gEtcMenu_Friend_OverFriend", Leave,
                                         nsFriendLimit::CanBuySlots() ? buy : nullptr));
    }

    void Open(CCommonDialog* dialog) {
        dialog_ = dialog;
        // The second button is kept because its enabled state decides whether the back key works.
        backButton_ = CAppUIUtil::FindWidget(dialog->GetRoot(), "button_2");
        addChild(dialog);
    }

    void SendCommunication() {
        // The request scene is given just the text, so the id has to stand here before the push.
        tFriend::Instance().sendUserId = userId_;
        auto* text = CDialogText::create(message_, tStringParam::Value("Return"));
        CSceneManager::SafePush(operation_->requestScene, CNetParam::create(text));
    }

    const tOperation* operation_ = nullptr;
    std::string userId_, message_;
    RefPtr<CCommonDialog> dialog_;
    RefPtr<Widget> backButton_;
};

const CSceneFactoryMethod kScene("friend_communication", ISceneFactoryMethod<CFriendCommunicationScene>);

void pushBattle(const std::string& userId, tDeckSelect::tUserType type) {
    const char* world = FindBattleWorld(CGameTool::NowTime());
    // With no battle world open, the call has no effect.
    if (!world) return;
    auto* param = CDeckSelectParam::create();
    param->worldId = world;
    param->opponentId = userId;
    param->userType = type;
    CSceneManager::SafePush("menu_deckselect", param);
}

}  // namespace

void PushScene(Kind kind, const std::string& userId, const std::string& name) {
    CSceneManager::SafePush("friend_communication", CInitParam::create(kind, userId, name));
}

const char* FindBattleWorld(Time now) {
    const char* last = nullptr;
    // There is no break, so of several open worlds the last in the order of `Select` wins. The
    // event is tested as well, since a selected world of the right type may belong to one that is
    // not on.
    for (const tWorldParam* world : tWorldParam::Select(now))
        if (world->eventType == tWorldParam::kFriendBattle &&
            CGameTool::MenuData::IsEnableEvent(world->eventId, now))
            last = world->id;
    return last;
}

void PushSceneFriendBattle(const std::string& userId) { pushBattle(userId, tDeckSelect::kFriend); }

void PushSceneRecommendBattle(const std::string& userId) { pushBattle(userId, tDeckSelect::kRecommended); }

}  // namespace nsFriendCommunication
