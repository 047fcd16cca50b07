// The friends who are on Twitter, with who follows whom and what that brings, and the button that takes the
// week's bonus. Twitter is asked when the screen has opened.
#include "engine/action/actions.h"
#include "engine/action/easing.h"
#include "game/app/base/text/text_format.h"
#include "game/app/base/time/dates.h"
#include "game/app/sdk/friend_invitation.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/products.h"
#include "game/data/user/status.h"
#include "game/menu/list/menu_selection.h"
#include "game/menu/routes/profile_openers.h"
#include "game/menu/routes/twitter_login.h"
#include "game/menu/scene_wrappers.h"
#include "game/social/player_panel.h"
#include "game/social/twitter/follow_bonus_rules.h"
#include "game/social/twitter/lookups.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/layout/text.h"

namespace {

using namespace nsFollowBonus;
using nsTwitter::tFriendship;

std::string textOf(const std::string& key) { return CStringTrait::Escape(tStringParam::Value(key.c_str())); }

// A frame with a text, hidden without one.
void showNote(Widget* root, const char* frame, const std::string& text) {
    // SetVisible hands back the frame, and "txt_1" is looked up inside it, as several frames may
    // hold a text of that name.
    CAppUIUtil::SetText(CAppUIUtil::SetVisible(root, frame, !text.empty()), "txt_1", text);
}

// Initialize gathers the friends and settles whether Twitter needs asking. If so, AnimeIn pushes
// the lookup and ReInitialize passes its answer to UpdateStatus. CollectRecords then decides
// whether the bonus can be taken, and the rows, the notes and the button are drawn from state_ and
// isReceivable_.
class CFriendTwitterFollowBonus : public TMenuSelection<tFriendData> {
public:
    bool Initialize(Ref*) override {
        if (!CGameTool::Twitter::IsExecutable()) return false;  // nobody would answer
        // Taken once, so that activity, the week and the time left are all judged by the same
        // moment.
        now_ = CGameTool::NowTime();
        // Real friends go in first, and the stable sort in UpdateStatus keeps that order among
        // equals.
        for (auto* list : {&tFriend::Instance().realFriends, &tFriend::Instance().friends})
            for (auto& player : *list)
                if (player->IsValid_Twitter())
                    items_.push_back({player, IsActive(player->lastLoginTime, now_)});
        // Both cases leave Waiting, so AnimeIn sends no request. The second one holds when the
        // stored bonus time lies ahead of the current time.
        if (items_.empty())
            state_ = State::Loner;
        else if (now_ < tUserStatus::Instance().followBonusTime)
            state_ = State::Timelag;
        StartAnimator();
        return true;
    }

    void AnimeIn(Done done = nullptr) override {
        TMenuSelection::AnimeIn([this, done] {
            if (done) done();
            // UpdateStatus ends Waiting whether the lookup succeeded or not, so a later AnimeIn
            // does not ask again.
            if (state_ != State::Waiting) return;
            tTwitterIds ids;
            for (const tItem& item : items_) ids.push_back(item.player->TwitterIdToS64());
            PushScene("menu_twitterfriendship_t", false, CFriendshipLookupParam::create(ids));
        });
    }

    void ReInitialize(Ref* param) override {
        // Comes before the base call, so that a rebuild there already sees the new state and
        // order.
        if (auto* answer = CFriendshipLookupParam::Of(param)) UpdateStatus(*answer);
        TMenuSelection::ReInitialize(param);
    }

    // All rewards that can be taken move in step.
    void update(float) override {
        // Needs no check of animator_, because StartAnimator schedules updates only when the
        // widget exists.
        for (auto& image : rotating_) image->setRotation(animator_->getRotation());
        for (auto& image : pulsing_) image->setScale(animator_->getScale());
    }

private:
    enum class State { Waiting, Loner, Disconnected, Timelag, Ready };
    struct tItem {
        std::shared_ptr<tFriendData> player;
        bool isActive;
        tRelation relation = tFriendship::None;

        // An inactive friend brings nothing, whatever the relation.
        unsigned Rewards() const { return isActive ? RewardCount(relation) : 0; }
    };

    void UpdateStatus(const tFriendshipLookup& answer) {
        state_ = answer.ok ? State::Ready : State::Disconnected;
        // A friend missing from the answer keeps the earlier relation, which starts as None.
        for (tItem& item : items_) {
            auto found = std::ranges::find(answer.relations, item.player->TwitterIdToS64(), &tFriendship::id);
            if (found != answer.relations.end()) item.relation = found->relation;
        }
        // Lower StatusOf comes first: an active friend without any relation (3) stands before an
        // inactive mutual one (4).
        std::ranges::stable_sort(items_, {},
                                 [](const tItem& item) { return StatusOf(item.relation, item.isActive); });
    }

    bool HasRewards() const {
        return std::ranges::any_of(items_, [](const tItem& item) { return item.Rewards() > 0; });
    }

    const char* GetJsonPath(tJson kind) const override {
        return kind == kList ? "UI/friend_followbonus_list.json" : "UI/friend_followbonus_list_panel.json";
    }
    // A return may bring the lookup's answer or follow the taking of the bonus, and either can
    // change the rows and the button.
    bool ShouldRebuild(Ref*) override { return true; }

    unsigned CollectRecords(Time) override {
        const bool isReady = state_ == State::Ready;
        // The bonus can be taken if the last one dates from before the current week began. If the
        // week began on Monday at 5:00, a bonus from Sunday allows a new one, while one from
        // Monday at 5:00 or later does not.
        isReceivable_ =
            isReady && HasRewards() && tUserStatus::Instance().followBonusTime < GetReceiptTime(now_);
        return isReady ? items_.size() : 0;
    }

    // --- A friend ---

    void BuildProductPanel(Layout* panel, unsigned index) override {
        const tItem& item = items_[index];
        FillPlayerPanel(panel, *item.player);
        // Captures the shared pointer instead of the item, whose place in items_ changes when the
        // list is sorted.
        CAppUIUtil::OnTap(panel, "img_window_1", Se::Tap, [this, player = item.player] {
            nsProfileDetail::PushScene(this, nsProfileDetail::kFriendTwitterFollowBonus, *player);
        });
        BuildRelationView(CAppUIUtil::GetLayout(panel, "panel_relation"), item.relation);
        BuildRewardView(CAppUIUtil::GetLayout(panel, "panel_icon"), item);
        showNote(panel, "img_txtfrm_1", item.isActive ? "" : textOf(BonusKey("User.Inactive")));

        Button* follow = CAppUIUtil::GetButton(panel, 1);
        CAppUIUtil::OnTap(follow, Se::Tap,
                          [id = item.player->TwitterIdToS64()] { CFriendinvitation::ShowTimeline(id); });
        // The relation is tested as bits: Both contains Following, so the button stays for friends
        // whom the player does not follow yet.
        CAppUIUtil::Show(follow, !(item.relation & tFriendship::Following));
        CAppUIUtil::SetButtonStateGray(follow, item.isActive);
    }

    // The pictures are chosen by string parameters: the caption's value names one picture, the
    // icons' value names two, parted by a semicolon. With fewer than two names the icons are left
    // as they are.
    static void BuildRelationView(Widget* panel, tRelation relation) {
        const std::string caption = tStringParam::Value(BonusKey("Caption.", relation).c_str());
        CAppUIUtil::SetVisible(panel, "img_txt_follow", !caption.empty());
        if (!caption.empty()) CImageTrait::LoadData(panel, "img_txt_follow", caption);
        auto icons = CStringTrait::Split(tStringParam::Value(BonusKey("Icon.", relation).c_str()), ";");
        if (icons.size() < 2) return;
        CImageTrait::LoadData(panel, "img_icon_follow", icons[0]);
        CImageTrait::LoadData(panel, "img_icon_follower", icons[1]);
    }

    // Shows as many reward icons as the friend brings, in the usual look while they can be taken
    // and in the other colour afterwards. Icons that can be taken are entered in the lists that
    // update() moves.
    void BuildRewardView(Widget* panel, const tItem& item) {
        // Two hidden panels hold the colours.
        Layout* usual = CAppUIUtil::GetLayout(panel, "panel_default_posture");
        Layout* taken = CAppUIUtil::GetLayout(panel, "panel_inactive_color");
        if (!usual || !taken) return;
        unsigned number = 0;
        for (Node* node : panel->search("//panel_icon_.*")) {
            auto* place = static_cast<Widget*>(node);
            RefPtr<ImageView> icon = CAppUIUtil::GetImage(place, "img_icon");
            RefPtr<ImageView> light = CAppUIUtil::GetImage(place, "img_icon_ef");
            // The number rises for hidden places too. With two rewards and three places, 0 and 1
            // are below 2 and shown, and the third is hidden.
            place->setVisible(number++ < item.Rewards());
            if (!place->isVisible() || !icon || !light) continue;
            CImageTrait::SetData(place, "img_icon",
                                 CShopTrait::ProductPicture(tStringParam::Value(BonusKey("Item").c_str())));
            icon->setScale(usual->getScale());
            icon->setColor((isReceivable_ ? usual : taken)->getBackgroundColor());
            light->setVisible(isReceivable_);
            // A panel can be built more than once. Without this removal an icon would be entered
            // twice, or go on moving after the bonus was taken.
            std::erase(pulsing_, icon);
            std::erase(rotating_, light);
            if (!isReceivable_) continue;
            pulsing_.push_back(icon);
            rotating_.push_back(light);
        }
        // Rows exist only in Ready, so a friend with rewards that are not receivable means that
        // this week's bonus has been taken.
        CAppUIUtil::SetVisible(panel, "txt_accept", item.Rewards() > 0 && !isReceivable_);
    }

    // --- The rest ---

    void StartAnimator() {
        // The widget serves as a common clock whose rotation and scale update() copies. It turns
        // once in eight seconds, and its pulse takes one and a half: half a second to scale 1, one
        // second to 1.1.
        animator_ = GetWidget("panel_animator");
        if (!animator_) return;
        animator_->runAction(RepeatForever::create(RotateBy::create(8, 360)));
        animator_->runAction(
            RepeatForever::create(Sequence::create({Ease::create(kSineIn, ScaleTo::create(0.5f, 1)),
                                                    Ease::create(kSineOut, ScaleTo::create(1, 1.1f))})));
        scheduleUpdate();
    }

    void BuildOtherLayout(Layout* layout) override {
        OnTap("button_receive", Se::Decide, [this] { Receive(); });
        CAppUIUtil::SetButtonStateGray(GetButton("button_receive"), isReceivable_);
        OnTap("button_question", Se::Tap, ShowHelp);
        // At most one of the two notes appears: ErrorText is empty in Ready, and StateText is
        // asked for in no other state.
        showNote(layout, "img_txtfrm_2", ErrorText());
        showNote(layout, "img_txtfrm", state_ == State::Ready ? StateText() : "");
    }

    std::string ErrorText() const {
        if (state_ == State::Loner) return textOf(BonusKey("Error.Loner"));
        if (state_ == State::Disconnected) return textOf(BonusKey("Error.Disconnected"));
        return state_ == State::Timelag ? textOf(BonusKey("Error.Timelag")) : "";
    }

    std::string StateText() const {
        if (isReceivable_) return textOf(BonusKey("Receivable"));
        // With this case and the one above ruled out, the bonus has been taken this week, and what
        // remains to tell is the wait.
        if (!HasRewards()) return textOf(BonusKey("Nothing"));
        // Counted from the start of the week, not from the moment the bonus was taken, so the wait
        // is the same for early and late takers.
        const Time left = GetReceiptTime(now_) + CGameTool::Remain7DaysSecond() - now_;
        return FormatText(textOf(BonusKey("Unavailable")).c_str(),
                          CAppTool::RemainingTimeBySecond(left, CAppTool::kAsLargestUnit));
    }

    // Sorts the active friends' ids into three lists in the shared tFriend, since the scene pushed
    // at the end gets no parameter. Friends with no relation go into none of them.
    void Receive() {
        tFriend& known = tFriend::Instance();
        const std::pair<tRelation, std::vector<std::string>*> lists[] = {
            {tFriendship::Both, &known.followMutualIds},
            {tFriendship::Followed, &known.followedByIds},
            {tFriendship::Following, &known.followingIds}};
        for (auto [relation, ids] : lists) {
            // The lists outlive this screen; ids from an earlier attempt would otherwise be added
            // to.
            ids->clear();
            for (const tItem& item : items_)
                if (item.isActive && item.relation == relation) ids->push_back(item.player->userId);
        }
        PushScene("menu_friendtwitterfollowbonus_t", false);
    }

    std::vector<tItem> items_;
    State state_ = State::Waiting;
    Time now_ = 0;  // when the screen opened
    // Set by CollectRecords and read by the reward icons, the button and the state text.
    bool isReceivable_ = false;
    RefPtr<Widget> animator_;
    std::vector<RefPtr<ImageView>> rotating_, pulsing_;
};

const CSceneFactoryMethod kScene("menu_friendtwitterfollowbonus", SceneOf<CFriendTwitterFollowBonus>);

}  // namespace
