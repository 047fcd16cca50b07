// Finding a player by their id. Who is found has their profile opened.
#include "game/app/base/text/texts.h"
#include "game/data/user/people/friend.h"
#include "game/data/user/status.h"
#include "game/menu/abstract_top.h"
#include "game/menu/routes/profile_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/net_param.h"
#include "game/ui/dialog/common_dialog.h"
#include "game/ui/widget/edit_box.h"

namespace {

// Search checks the id on the device, leaves it in tFriend and pushes the request's scene;
// ShowResult then reads the answer from tFriend as well.
class CFriendSearch : public CAbstractTop {
public:
    bool init() override {
        CMenuDialogBase::Initialize(this, "UI/friend_02_search_2.json", 0, nBackMask::Dark);
        SetText("txt_myid", tUserStatus::Instance().userId);
        field_ = CAppUIUtil::CreateEditBox(GetRoot(), "textfield");
        // Search uses field_ without a check, so its button is wired only after the field is known
        // to exist.
        if (!field_) return true;
        field_->setInputMode(EditBox::InputMode::Digits);
        // The button itself is silent because Search picks the sound: an error for an id it turns
        // down, otherwise a decision.
        OnTap(1, Se::None, [this] { Search(); });
        OnTap(2, Se::Cancel, [this] { PopScene(); });
        OnBackKey([this] { PopScene(); });
        AnimeIn();
        return true;
    }

private:
    void Search() {
        const std::string id = field_->getText();
        // An empty id and the player's own are refused without asking the server.
        if (id.empty() || nsProfileDetail::IsUserOwner(id)) {
            gPlaySE(Se::Error);
            return DialogShow(id.empty() ? gEtcMenu_Friend_NotTyping_ID : gEtcMenu_Friend_TypingMyID);
        }
        gPlaySE(Se::Decide);
        tFriend::Instance().sendUserId = id;
        PushScene("friendsearch_t", false, CNetParam::create(nullptr, [this] { ShowResult(); }));
    }

    void ShowResult() {
        auto found = tFriend::Instance().SearchResult().first;
        if (!found) return DialogShow(gEtcMenu_Friend_NotFound_Recommend);
        nsProfileDetail::PushScene(this, nsProfileDetail::kFriendSearch, *found);
    }

    void DialogShow(const char* text) {
        // The back key would otherwise close the search from under the dialog. The dialog's button
        // gives it back.
        EnableKeyback(false);
        auto* dialog = CCommonDialog::Message(text, gCommonText_Return, CCommonDialog::kOnce);
        dialog->CloseOnTap(1, Se::Tap, [this] { EnableKeyback(true); });
        addChild(dialog);
    }

    EditBox* field_ = nullptr;  // in the layout
};

const CSceneFactoryMethod kScene("friendsearch", ISceneFactoryMethod<TMenuDialogBaseScene<CFriendSearch>>);

}  // namespace
