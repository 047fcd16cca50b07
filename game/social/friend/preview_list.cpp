// All the player's friends, sorted by rank, bond or last login. A tap opens a friend's profile; so does
// opening the list with the friend's id.
#include "game/app/base/text/texts.h"
#include "game/data/device/save_data.h"
#include "game/menu/routes/params/social/friend_top.h"
#include "game/menu/routes/profile_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/social/friend/friend_limit.h"
#include "game/social/friend/friend_list.h"
#include "game/social/player_panel.h"
#include "game/ui/dialog/common_dialog.h"
#include "game/ui/layout/text.h"

namespace {

// A CFriendSort::eSortType is twice the number of its key, and one more for the descending order.
constexpr const char* kSortKeys[] = {gEtcMenu_Friend_SortType_Rank, gEtcMenu_Friend_SortType_Bond,
                                     gEtcMenu_Friend_SortType_Time};
// Three keys give the sort types 0 to 5; `sortType_ / 2` is the key and the last bit the
// direction.
constexpr int kKeys = std::size(kSortKeys);

class CFriendPreviewList : public CFriendList {
public:
    bool Initialize(Ref* param) override {
        if (auto* given = CFriendTopParam::Of(param)) focusUserId_ = given->userId;
        const tSaveData& save = tSaveData::Instance();
        // The saved number is clamped because `ShowSort` uses half of it as an index: a stored 9
        // becomes 5, the last key in descending order.
        sortType_ = std::clamp(static_cast<int>(save.GetFriendSortType()), 0, 2 * kKeys - 1);
        isDescending_ = static_cast<int>(save.GetFriendSortOrderType()) > 0;
        return true;
    }

private:
    const char* GetJsonPath(tJson kind) const override {
        return kind == kList ? "UI/friend_01_list_2.json" : "UI/friend_01_list_panel_3.json";
    }

    unsigned CollectRecords(Time) override {
        records_.clear();
        CFriendSort::CopyListAllFriends(records_);
        CFriendSort::Sort(records_, sortType_);
        CollectNewComer();
        return records_.size();
    }

    // Who is listed once is not new the next time.
    void CollectNewComer() {
        newComers_.clear();
        for (auto& record : records_) {
            const tFriendData& player = *record.GetData();
            if (!tSaveData::Instance().IsExsitFriendId(player.IdToNum())) newComers_.insert(player.userId);
        }
        // Has to follow the loop. Once the saved ids are brought up to date, the friends just
        // found would no longer count as new.
        tFriend::Instance().UpdateSaveFriendId();
    }

    // Without a rounded bar, `BondRelationSetUp` would leave a panel's bond unset.
    void PresetProductPanel(Layout* model) override { ReplaceLoadingBar(model); }

    void BuildProductPanel(Layout* panel, unsigned index) override {
        const tFriendData& player = *records_[index].GetData();
        FillPlayerPanel(panel, player);
        CFriendWidget::FriendTypeSetUp(panel, records_[index].GetFriendType());
        BondRelationSetUp(panel, player);
        BadgeSetUp(panel, newComers_.contains(player.userId));
        // Holds the index and not the player: the record is looked up at the tap, so after a new
        // sorting it is the one now at that place.
        CAppUIUtil::OnTap(panel, Se::Tap, [this, index] { ClickProductPanel(index); });
        AlienLongTapFuncSetUp(panel, true, nullptr);
    }

    void ClickProductPanel(unsigned index) {
        nsProfileDetail::PushScene(this, nsProfileDetail::kFriendPreviewList, *records_[index].GetData());
    }

    void BuildOtherLayout(Layout* layout) override {
        OnTap("button_sort_1", Se::Tap, [this] { ShowDialog(); });
        OnTap("button_sort_2", Se::Tap, [this] { ChangeOrder(); });
        // Made once, though this method can run again on a rebuild, and made before `ShowSort`,
        // which uses `dialog_` without a test.
        if (!dialog_) SortDialogSetUp();
        ShowSort();
        SetText("txt_top_2", nsFriendLimit::CountText());
        ShowWidget("img_txtfrm", records_.empty());
        // The exchange empties the id, so the profile opens by itself only the first time.
        // Otherwise a rebuild on the return from it would open it again.
        if (auto index = IndexOf(records_, std::exchange(focusUserId_, ""))) {
            FocusProductPanel(*index);
            ClickProductPanel(*index);
        }
    }

    // --- Sorting ---

    void SortDialogSetUp() {
        dialog_ = CCommonDialog::create("UI/dialog_common_sort_three.json", CCommonDialog::kHidden);
        addChild(dialog_);
        for (int key = 0; key < kKeys; ++key) {
            dialog_->Name("txt_button_" + std::to_string(key + 1), kSortKeys[key]);
            dialog_->OnTap(key + 1, Se::Tap, [this, key] {
                // Keeps the direction and changes the key: key 1 while descending gives 2 * 1 + 1
                // = 3.
                SetSortType(2 * key + isDescending_);
                CloseDialog([this] { ListUpdate(); });
            });
        }
        // The button after the three keys closes the dialog without a change.
        dialog_->OnTap(kKeys + 1, Se::Cancel, [this] { CloseDialog(); });
    }

    void ShowDialog() {
        // The back key is off while the dialog moves in; afterwards it closes the dialog and not
        // the list.
        EnableKeyback(false);
        dialog_->AnimeIn([this] { OnBackKey([this] { CloseDialog(); }); });
    }

    void CloseDialog(Done then = nullptr) {
        EnableKeyback(false);
        dialog_->AnimeOut([this, then] {
            // `then` runs first; after it the return button is built again, since `ShowDialog` had
            // bound the back key to the dialog.
            if (then) then();
            BuildReturnButton(GetRoot());
        });
    }

    void ChangeOrder() {
        isDescending_ = !isDescending_;
        tSaveData::Instance().SetFriendSortOrderType(isDescending_);
        // Halving and doubling drops the old direction: from type 4, descending gives 4 + 1 = 5,
        // and from 5, ascending gives 4 again.
        SetSortType(sortType_ / 2 * 2 + isDescending_);
        ListUpdate();
    }

    // Saves and shows the type but sorts nothing; `ListUpdate` has to follow.
    void SetSortType(int type) {
        sortType_ = type;
        tSaveData::Instance().SetFriendSortType(type);
        ShowSort();
    }

    void ShowSort() {
        CAppUIUtil::SetButtonText(GetButton("button_sort_1"), kSortKeys[sortType_ / 2]);
        SetText("txt_sort_2", isDescending_ ? gCommonText_Des : gCommonText_Asc);
        for (int key = 0; key < kKeys; ++key)
            if (Button* button = CAppUIUtil::GetButton(dialog_->GetRoot(), key + 1))
                button->setBright(key != sortType_ / 2);
    }

    void ListUpdate() {
        // Sorts the records in hand. Collecting them again would find nobody new and lose the
        // badges.
        CFriendSort::Sort(records_, sortType_);
        RefreshProductPanel();
    }

    std::string focusUserId_;
    std::set<std::string> newComers_;
    int sortType_ = 0;
    bool isDescending_ = false;
    CCommonDialog* dialog_ = nullptr;  // a child
};

const CSceneFactoryMethod kScene("friendpreviewlist", SceneOf<CFriendPreviewList>);

}  // namespace
