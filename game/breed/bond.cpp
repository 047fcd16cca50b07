// After friends have met on the spot: a row for each, whose bond fills up. A bond that is full for the day
// brings a present.
#include "game/app/stage/screen.h"
#include "game/breed/params.h"
#include "game/breed/trigger.h"
#include "game/data/master/chara/feeding_param.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/string_param.h"
#include "game/menu/scene_wrappers.h"
#include "game/social/friend/friend_limit.h"
#include "game/social/player_panel.h"
#include "game/social/rewards_dialog.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"
#include "game/ui/widget/rounded_bar.h"
#include "game/ui/xae/xae.h"

namespace nsMenu::nsBreed {
namespace {

// The time for every gauge, however far it has to go, so they all end together unless a tap cuts
// them short.
constexpr float kFillSeconds = 1.5f;

// The first gain noted for that friend, or 0. Zero is read further on as nothing added in this
// meeting.
uint32_t GetBondPoint(const std::string& userId) {
    for (const tAddBondData& gain : tFriend::Instance().bondGains)
        if (gain.userId == userId) return gain.bondPoint;
    return 0;
}

// One friend's row. `added` is what this meeting brought and is already contained in the player's
// `bondPoint`.
struct tResultData {
    std::shared_ptr<tFriendData> player;
    uint32_t added = 0;
    Widget* row = nullptr;  // null where the window has no room
    UIRoundedLoadingBar* gauge = nullptr;

    // The present of the day: now, or earlier.
    bool IsReceive() const { return added != 0 && player->IsKizunaMax(); }
    bool IsReceived() const { return added == 0 && player->IsKizunaMax(); }
    // A bond that is full for the day counts as full whatever its points, also those of before.
    float FilledBefore() const {
        // Limited to the points there are, since the unsigned difference would otherwise wrap to a
        // huge number.
        const uint32_t before = player->bondPoint - std::min(added, player->bondPoint);
        if (!IsReceive() || player->bondWidth == 0) return player->GetGaguePercent(before);
        // Worked out by hand for a bond that has just become full. With a width of 100, 200 points
        // now and 30 added, there were 170 before, so the gauge starts at 0.7. A width of 0 never
        // gets here, where it would divide by zero.
        return static_cast<float>(before % player->bondWidth) / player->bondWidth;
    }
    // A bond that is full already counts as the next level, so one is taken off: at level 4 and
    // full, the present is that of level 3. May be null when the table has no such level.
    const tBondBonusParam* Bonus() const {
        return tBondBonusParam::Find(player->GetBondLevel() - player->IsKizunaMax());
    }
};

// The scene goes through `Filling`, then `Bonus` if there are presents, or straight to `Finished`.
// Gauges count down `filling_`, and effects count down `celebrating_`. Only when both have run out
// do the presents follow, one dialog each, and `ReInitialize` opens the next one or leaves the
// scene when a dialog has closed.
class CBreedBond : public CMenuDialogBaseNode {
public:
    // The rows come first: they read the gains that are cleared after them, and their number
    // decides the layout.
    bool Initialize(Ref* param) {
        CMenuDialogBase::Initialize(this, "UI/friend_05_list_panel_2.json", 0, nBackMask::Dark);
        if (auto* given = CBreedBondParam::Of(param))
            for (auto& player : given->friends)
                if (player) rows_.push_back({player, GetBondPoint(player->userId)});
        tFriend::Instance().bondGains.clear();  // the results of a raid would tell them again
        FriendDataSetup(BackGroundSetUp());
        AnimeMode(nAnimeMode::None);
        AnimeIn([this] { TouchPanelSetUp(); });
        return true;
    }

    // From the dialog of a present.
    void ReInitialize(Ref*) { presents_.empty() ? PopScene(false) : DialogStartUp(); }

private:
    // What a tap does depends on this: it ends the gauges in `Filling`, is ignored in `Bonus` and
    // leaves the scene in `Finished`.
    enum class eState { Filling, Bonus, Finished };

    Layout* BackGroundSetUp() {
        Layout* window = CAppTool::pWidgetLayout(
            rows_.size() == 1 ? "UI/friend_05_kizuna_single.json" : "UI/friend_05_kizuna_apply.json", 1);
        if (!window) return nullptr;
        addChild(window, -1);
        // The whole screen takes the tap instead.
        CAppUIUtil::SetVisible(window, "button_1", false);
        CAppUIUtil::SetText(window, "txt_friendfrm_num", nsFriendLimit::CountText());
        return window;
    }

    void FriendDataSetup(Layout* window) {
        // Held by a reference, because it is taken out of the layout and only then copied. Its
        // position is cleared so that each copy sits at the origin of its place.
        const RefPtr<Layout> model = GetLayout("panel_1");
        if (!model) return;
        model->setPosition(0, 0);
        model->removeFromParent();
        for (size_t i = 0; i < rows_.size(); ++i) {
            Widget* place = CAppUIUtil::FindWidget(window, FormatText("panel_charalist_%u", i + 1));
            // More friends than places: the row and gauge stay null, and the later steps pass over
            // this friend.
            if (!place) continue;
            place->addChild(rows_[i].row = model->clone());
            FillRow(rows_[i]);
        }
    }

    static void FillRow(tResultData& one) {
        FillPlayerPanel(one.row, *one.player);
        CAppUIUtil::SetText(one.row, "txt_bar_num", std::to_string(one.player->GetBondLevel()));
        if (one.IsReceived())
            CAppUIUtil::SetText(one.row, "txt_kizuna_pay",
                                tStringParam::ValueWithFormat("gCommonText_AlreadyGetItem_Bond"));
        const tBondBonusParam* bonus = one.Bonus();
        if (const tItemParam* item = bonus ? tItemParam::Find(bonus->itemId.c_str()) : nullptr) {
            // Gold shows the bare amount, other items a count such as "x3".
            CAppUIUtil::SetText(one.row, "txt_kake_nun",
                                FormatText(tItemParam::IsGold(item->id) ? "%u" : "x%u", bonus->count));
            CAppUIUtil::SetImageAuto(one.row, "img_icon_kizuna", item->GetIconPath());
        }
        // Gray while the present is still to be won; `Celebrate` turns it white.
        CAppUIUtil::SetColor(one.row, "img_icon_kizuna", one.IsReceived() ? Color3::kWhite : Color3::kGray);
        if (LoadingBar* bar = CAppUIUtil::GetLoadingBar(one.row, "bar_kizuna")) {
            one.gauge = UIRoundedLoadingBar::create(bar, true);
            nsUIRoundedLoadingBar::TexturePreset_01(one.gauge);
        }
    }

    void TouchPanelSetUp() {
        auto* panel = makeRef<CTouchDetector>();
        panel->setName("panel_touch");
        panel->SetListener([this] { OnTap(); });
        panel->SetEnable(true);
        addChild(panel);

        // Counted before any gauge starts, since each one that ends takes one off. Counting along
        // the way could reach zero too early.
        filling_ = std::ranges::count_if(rows_, [](auto& one) { return one.gauge != nullptr; });
        // With nothing to fill, or with all presents received earlier, the first tap may leave at
        // once.
        if (filling_ == 0 || std::ranges::all_of(rows_, &tResultData::IsReceived)) state_ = eState::Finished;
        for (tResultData& one : rows_) {
            if (!one.gauge) continue;
            // The callback keeps a reference to the row, so `rows_` must not grow or shrink from
            // here on.
            one.gauge->AnimationStartUp(100 * one.FilledBefore(), 100 * one.player->GetGaguePercent(),
                                        kFillSeconds, [this, &one] { OnGaugeEnd(one); });
        }
    }

    void OnTap() {
        if (state_ == eState::Bonus) return;
        gPlaySE(Se::Tap);
        if (state_ == eState::Finished) return PopScene(false);
        // Cuts short only the gauges still running, so that none reports its end twice.
        for (tResultData& one : rows_)
            if (one.gauge && !one.gauge->IsAnimationEnd()) one.gauge->AnimationEnd();
    }

    void OnGaugeEnd(tResultData& one) {
        // Before the count: the last gauge may bring a present itself, and the state below is
        // chosen by whether there are any.
        if (one.IsReceive()) Celebrate(one);
        if (--filling_ > 0) return;
        state_ = presents_.empty() ? eState::Finished : eState::Bonus;
        ShowPresentsWhenCalm();
    }

    void Celebrate(tResultData& one) {
        CAppUIUtil::SetColor(one.row, "img_icon_kizuna", Color3::kWhite);
        CAppXae* effect = CAppXae::create("effect/tf001_006.xae");
        if (Widget* place = CAppUIUtil::FindWidget(one.row, "panel_kizunaup"))
            effect->setPosition(place->getPosition());
        one.row->addChild(effect, 1);
        effect->Play();
        effect->EndDelegate([this] {
            --celebrating_;
            ShowPresentsWhenCalm();
        });
        ++celebrating_;
        // Queued even if null, so it still gets its turn; `DialogStartUp` then opens the dialog
        // without rewards.
        presents_.push_back(one.Bonus());
    }

    // Called both from the last gauge and from each effect that ends, since either may come last.
    // The state keeps an early effect from opening a dialog while gauges still fill.
    void ShowPresentsWhenCalm() {
        if (state_ == eState::Bonus && celebrating_ == 0) DialogStartUp();
    }

    // Needs at least one present waiting, for it reads the front of the queue. Both callers see to
    // that: `Bonus` is entered only with presents, and `ReInitialize` checks.
    void DialogStartUp() {
        tReceivedRewards rewards;
        if (const tBondBonusParam* bonus = presents_.front())
            rewards.emplace_back(bonus->itemId.str(), bonus->count);
        // Removed before the dialog opens, so that `ReInitialize` finds only those still to come.
        presents_.pop_front();
        PushScene("menu_friend_bondreward", false, CReceivedRewardsParam::Create(nullptr, rewards));
    }

    std::vector<tResultData> rows_;
    std::deque<const tBondBonusParam*> presents_;  // still to be shown
    eState state_ = eState::Filling;
    int filling_ = 0, celebrating_ = 0;  // rows
};

// The string is ignored: opened this way, the scene shows all friends, including those who gained
// nothing.
Ref* AllFriends(const std::string&) { return CBreedBondParam::create(tFriend::Instance().friends); }

const CSceneFactoryMethod kScene("breedbond", SceneOf<CBreedBond>, AllFriends);

}  // namespace
}  // namespace nsMenu::nsBreed
