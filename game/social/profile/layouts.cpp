/*
 * Fills the part of a profile screen that depends on whose profile it is. `Create` picks the
 * layout: the own one copies the id and opens the edit dialog, the other shows the bond, the
 * request buttons and the last login. `BuildView` sets up taps and the guide, while `RebuildView`
 * repeats whatever a changed record affects. Both layouts read the caller's player record by
 * reference, so a refresh shows what was last copied into it.
 */
#include "game/social/profile/layouts.h"

#include "engine/action/actions.h"
#include "game/app/base/dice.h"
#include "game/app/platform/services.h"
#include "game/app/scene/scene_manager.h"
#include "game/data/master/chara/feeding_param.h"
#include "game/data/master/string_param.h"
#include "game/home/commentary.h"
#include "game/social/friend/friend_list.h"
#include "game/social/player_panel.h"
#include "game/social/profile/edit.h"
#include "game/social/profile/request_buttons.h"
#include "game/ui/layout/text.h"
#include "game/ui/widget/thing_panels.h"
#include "game/ui/widget/time_count.h"

namespace {

using namespace CAppUIUtil;

// The player's id to copy, and the way to edit the rest.
class CProfileLayoutOwner : public CProfileLayoutBase {
public:
    CProfileLayoutOwner(CMenuDialogBaseNode* owner, const tFriendData& player, std::function<void()> onEdited)
        : CProfileLayoutBase(owner), player_(player), onEdited_(std::move(onEdited)) {}

    const char* GetJsonPath() const override { return "UI/profile_me_4.json"; }

    void BuildView(Layout* root, Time) override {
        Layout* panel = GetLayout(root, "panel_user");
        Widget* copied = GetWidget(panel, "img_pop_frm");
        CAppUIUtil::Show(copied, false);
        SetText(panel, "txt_id_num", player_.userId);
        OnTap(panel, 1, Se::Tap, [this, copied] {
            CAppUIUtil::Show(copied, false);
            // The callback travels in the dialog's parameter, so the profile behind hears of each
            // choice while the dialog is still open.
            CSceneManager::SafePush("menu_profile_edit", CProfileEditParam::create(onEdited_));
        });
        OnTap(panel, 2, Se::Tap, [this, copied] {
            CAppClipboard::SetText(player_.userId);
            if (!copied) return;
            copied->setVisible(true);
            // A second tap while the popup shows would otherwise leave two sequences working on
            // its opacity; stopping the first starts the time afresh.
            copied->stopAllActions();
            // The fade-in of zero length restores the opacity that an earlier fade-out took away.
            // The popup then stays for 2 seconds and fades within half a second.
            copied->runAction(Sequence::create({FadeIn::create(0), Wait::create(2), FadeOut::create(0.5f)}));
        });
    }

    void RebuildView(Layout* root, Time) override {
        // Done here and not in `BuildView`, because "panel_player" is looked up from the whole
        // screen, which only `RebuildView` gets.
        CAppUIUtil::Show(GetWidget(GetLayout(root, "panel_player"), "img_frm_2"), false);
    }

private:
    // Not a copy: the record must outlive this layout and be overwritten in place.
    const tFriendData& player_;
    const std::function<void()> onEdited_;
};

// The guide, who now and then suggests following the player on Twitter.
class CProfileRecommender : public CHomeCommentary {
public:
    using CHomeCommentary::CHomeCommentary;
    void Recommend() { Start(0, tStringParam::ValueConvertByBR("Profile.Recommend.Message")); }

private:
    float ToDelayTime(tPriority) const override {
        // Divided by 60, so a value of 90 becomes 1.5.
        return tConstParam::Value("Profile.Recommend.Delay", 1) / 60.0f;
    }
};

// The bond, the buttons and the last login.
class CProfileLayoutOther : public CProfileLayoutBase {
public:
    CProfileLayoutOther(CMenuDialogBaseNode* owner, const tFriendData& player, tProfileView::tLayoutType type)
        : CProfileLayoutBase(owner), player_(player), type_(type), recommender_(owner) {}

    const char* GetJsonPath() const override { return "UI/profile_friend_3.json"; }

    void BuildView(Layout* root, Time now) override {
        Layout* panel = GetLayout(root, "panel_friend");
        if (!panel) return;
        recommender_.BuildView(panel, now);
        // Drawn once, when the view is built, so a reload of the profile doesn't draw again.
        // Without Twitter there is no draw at all.
        if (player_.IsValid_Twitter() &&
            CAppTool::RandU(100) < tConstParam::Value("Profile.Recommend.Probability", 1))
            panel->scheduleOnce("ProfileRecommender", [this](float) { recommender_.Recommend(); });
    }

    void RebuildView(Layout* root, Time now) override {
        BuildBondView(GetLayout(root, "panel_kizuna_1"));
        CProfileRequestButtonDetail::SetUi(GetLayout(root, "panel_button"), player_, type_);
        CTimeLogin::FriendSetUp(FindWidget(root, "panel_time"), player_, nullptr);
        CFriendWidget::FriendTypeSetUp(GetLayout(root, "panel_player"), player_.userId);
        recommender_.RebuildView(root, now);
    }

    void UpdateView(Layout* root, Time now) override { recommender_.UpdateView(root, now); }

private:
    void BuildBondView(Layout* panel) {
        // Checked on each rebuild, so the panel comes and goes with the friendship.
        CAppUIUtil::Show(panel, tFriend::Instance().IsFriend(player_.userId));
        // Reads back what `Show` has just set, which spares the work below for someone who is no
        // friend.
        if (!panel || !panel->isVisible()) return;
        CFriendList::ReplaceLoadingBar(panel);
        CFriendList::BondRelationSetUp(panel, player_);
        if (auto* bonus = tBondBonusParam::Find(player_.GetBondLevel()))
            CThingPanel::SetReward(panel, bonus->itemId, bonus->count, "txt_kake_nun");
    }

    const tFriendData& player_;
    const tProfileView::tLayoutType type_;
    CProfileRecommender recommender_;
};

}  // namespace

std::unique_ptr<CProfileLayoutBase> CProfileLayoutBase::Create(CMenuDialogBaseNode* owner,
                                                               const tFriendData& player,
                                                               tProfileView::tLayoutType type,
                                                               std::function<void()> onEdited) {
    if (type == tProfileView::kOwn)
        return std::make_unique<CProfileLayoutOwner>(owner, player, std::move(onEdited));
    // Relies on kLandlord being the highest layout type; one added after it would get no layout.
    if (type > tProfileView::kLandlord) return nullptr;
    return std::make_unique<CProfileLayoutOther>(owner, player, type);
}
