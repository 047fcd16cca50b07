/*
 * Shows the cards of the login events one at a time. CLoginBonusSpecial takes events and rewards
 * out of the player's state, pushes a card scene for one event and takes the next when control
 * comes back. In the card, BuildLayout draws what was reached before, CreateSchedule queues
 * animations, dialogs and taps, and the queue starts once the card has opened. A step must pass on
 * through steps_, or the card stops there. A preview draws the end state at once and waits for a
 * single tap.
 */
#include "game/gacha/login_bonus/special.h"

#include <optional>

#include "engine/base/callback.h"
#include "game/app/base/flow/step_queue.h"
#include "game/app/base/text/text_format.h"
#include "game/app/scene/fade.h"
#include "game/gacha/login_bonus/board_card.h"
#include "game/gacha/login_bonus/reward_dialogs.h"
#include "game/menu/menu_trait.h"
#include "game/menu/scene_wrappers.h"
#include "game/menu/tutorial/tutorial_trait.h"
#include "game/shop/rules.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/xae/xae.h"

namespace {

constexpr int kCardZ = 9760;

// Which events the player has seen.
namespace CLoginBonusTrait {

constexpr const char* mIdentifier = "loginbonus";

int ToUniqueNumber(const tLoginEventData* event) {
    return CShopTrait::ToUniqueNumber(event->eventId.c_str());
}
bool IsNewItem(const tLoginEventData& event) {
    return CMenuTrait::IsNewItem(mIdentifier, &event, ToUniqueNumber);
}
void Memorize(const tLoginEventData& event) {
    CMenuTrait::Memorize(mIdentifier, &event, ToUniqueNumber);
    CMenuTrait::Save(mIdentifier);
}

}  // namespace CLoginBonusTrait

// Holds copies, so a card does not depend on the lists it was taken from.
struct tLoginCard {
    tLoginEventData event;
    std::optional<tLoginEventRewardData> reward;  // today's
    bool isPreview = false, isNew = false;
};
using CLoginCardParam = TSceneParam<tLoginCard>;

// Shows the cards one after the other, the last event first. The player's state has them no longer.
class CLoginBonusSpecial : public CMenuDialogBaseNode {
public:
    bool Initialize(Ref* param) {
        if (auto* given = CLoginBonusSpecialParam::Of(param)) given_ = *given;
        // With the list emptied, the scheduler skips the cards next time, unless it has been
        // filled again.
        events_ = std::exchange(tUserLoginBonus::Instance().events, {});
        rewards_ = std::exchange(tUserLoginBonus::Instance().eventRewards, {});
        AnimeMode(nAnimeMode::None);
        InitializeEmptyLayout();
        ResumeEvent();
        return true;
    }
    void ReInitialize(Ref*) { ResumeEvent(); }

private:
    void ResumeEvent() {
        // Reached at once when there are no events, otherwise when the last card has returned.
        if (events_.empty()) {
            PopScene();
            return callOnce(given_.onFinished);
        }
        tLoginCard card{.event = events_.back(), .isPreview = given_.isPreview};
        events_.pop_back();
        // Asked before Memorize below, which would make the event count as seen.
        card.isNew = CLoginBonusTrait::IsNewItem(card.event);
        // An event may have no reward for today; its card then comes without the stamp and the
        // dialog that confirms it.
        auto reward = std::ranges::find(rewards_, card.event.eventId, &tLoginEventRewardData::eventId);
        if (reward != rewards_.end()) card.reward = *reward;
        PushScene("menu_loginbonusspecialunit", false, CLoginCardParam::create(card));
        if (!card.isPreview) CLoginBonusTrait::Memorize(card.event);  // a preview explains nothing
    }

    tLoginBonusSpecial given_;
    std::vector<tLoginEventData> events_;
    std::vector<tLoginEventRewardData> rewards_;
};

class CLoginBonusSpecialUnit : public CMenuDialogBaseNode {
public:
    bool Initialize(Ref* param);
    // Initialize sets the mode to None once the card is open, so the scaling has to be chosen
    // again for closing.
    void AnimeOut(Done done = nullptr) override {
        AnimeMode(nAnimeMode::Scale);
        CMenuDialogBase::AnimeOut(std::move(done));
    }

private:
    void BuildLayout();
    void CreateSchedule();
    void ShowTutorial();
    void AwaitTap(Done then);
    // Slots count from 1 on these cards, and from 0 on the login boards.
    void RewardReceive(int slot) {
        CAppUIUtil::Show(GetLayout("panel_light_on"), FormatText("img_line%1d", slot), true);
    }
    // Unless it is skipped, the next step follows its end.
    CAppXae* Play(const char* effect, const std::string& panel, size_t animation, bool skip);
    void StartupDayAnimation(bool skip);
    void StartupToNextAnimation(bool skip);

    // A negative value counts as 0, so that no slot name is built from it.
    int Received() const { return std::max(card_.event.ccValue, 0); }
    bool HasNext() const { return card_.event.ndValue != 0; }

    tLoginCard card_;
    CStepQueue steps_;
};

bool CLoginBonusSpecialUnit::Initialize(Ref* param) {
    auto* given = CLoginCardParam::Of(param);
    if (!given) return false;
    card_ = *given;
    CLayerTrait::SetCallback(this, kCardZ);
    CImageTrait::LoadPList("UI/pack_login.plist");
    // An event id such as lev5 leads to UI/title_loginbonus_sp_5.json.
    std::string layout = CStringTrait::Replace(card_.event.eventId, "lev", "title_loginbonus_sp_");
    CMenuDialogBase::Initialize(this, "UI/" + layout + ".json");
    // An event that is newer than the resources. Its reward is in the present box all the same.
    if (!GetImage("img_window")) return false;
    BuildLayout();
    CreateSchedule();
    ScaleAnimeSpeed(0.2f);
    AnimeMode(nAnimeMode::Scale);
    // The queue must be filled by now, as the end of this animation runs its first step.
    AnimeIn([this] {
        steps_.Next();
        AnimeMode(nAnimeMode::None);
        gFadeInNext(nullptr);
    });
    return true;
}

void CLoginBonusSpecialUnit::BuildLayout() {
    // Leaves out today's slot when its stamp is still to be animated: 3 received with a reward
    // today give 2, without one or in a preview they give 3.
    int stamped = Received() - (!card_.isPreview && card_.reward);
    for (int slot = 1; slot <= stamped; ++slot) {
        Widget* mask = CAppUIUtil::FindWidget(GetRoot(), FormatText("panel_mask_0%1d", slot));
        if (!mask) break;  // the card has no more slots
        mask->setVisible(true);
        RewardReceive(slot);
    }
    if (!card_.isPreview) {
        // The frame goes on the slot that was left out above, the one that gets its stamp later.
        if (card_.reward)
            nsLoginBonus::MarkToday(GetRoot(), GetLayout(FormatText("panel_get_0%1d", Received())));
        return;
    }
    // Skipped animations do not move the queue on, which matters here because CreateSchedule has
    // not filled it yet.
    StartupDayAnimation(/*skip=*/true);
    if (HasNext()) StartupToNextAnimation(/*skip=*/true);
}

// In normal play the order is the tutorial, the count of days and a tap; with a reward, its stamp
// and dialog; then the days to the next one, if any, and the closing tap. A preview has only that
// last tap.
void CLoginBonusSpecialUnit::CreateSchedule() {
    if (!card_.isPreview) {
        steps_.Add([this] { ShowTutorial(); });
        steps_.Add([this] { StartupDayAnimation(/*skip=*/false); });
        steps_.Add([this] { AwaitTap(steps_.Continuation()); });
    }
    if (!card_.isPreview && card_.reward) {
        steps_.Add(
            [this] { Play("lf002_002", FormatText("panel_get_0%1d", Received()), 0, /*skip=*/false); });
        steps_.Add([this] {
            // The line appears only when the stamp has ended. The continuation goes along to the
            // dialog, so that closing it moves the queue on.
            RewardReceive(Received());
            PushScene("menu_loginbonusspecialconfirm", false,
                      CLoginEventRewardParam::Create(this, {*card_.reward, steps_.Continuation()}));
        });
    }
    if (!card_.isPreview && HasNext()) steps_.Add([this] { StartupToNextAnimation(/*skip=*/false); });
    steps_.Add([this] {
        AwaitTap([this] {
            gFadeOut();
            AnimeOut([] { CSceneManager::SafePop(); });
        });
    });
}

void CLoginBonusSpecialUnit::ShowTutorial() {
    Widget* place = CAppUIUtil::FindWidget(GetRoot(), "panel_tutorial_locator");
    // An event already seen, or a card without a place for the tutorial, goes straight on.
    if (!card_.isNew || !place) return steps_.Next();
    CTutorialTrait::Try<CLoginBonusSpecialTutorial>(
        place, CLoginBonusSpecialTutorial::CInitParam::create(card_.event),
        [this](CLoginBonusSpecialTutorial*) { steps_.Next(); });
}

void CLoginBonusSpecialUnit::AwaitTap(Done then) {
    Widget* panel = GetWidget("panel_touch");
    // Without this panel there is nothing to tap, so the card goes on at once and does not get
    // stuck.
    if (!panel) return then();
    panel->setVisible(true);
    CAppUIUtil::OnTap(panel, Se::None, [panel, then] {
        // Hidden before then(), which may lead to the next wait and show the same panel again.
        panel->setVisible(false);
        then();
    });
}

CAppXae* CLoginBonusSpecialUnit::Play(const char* file, const std::string& panel, size_t animation,
                                      bool skip) {
    CAppXae* effect = CAppXae::create(file);
    Node* place = GetLayout(panel);
    // When the place is missing the effect still plays, unseen and on the card itself, because its
    // end has to move the queue on.
    effect->setVisible(place != nullptr);
    (place ? place : this)->addChild(effect);
    // Set before Play, so that the end cannot be missed.
    if (!skip) effect->EndDelegate(steps_.Continuation());
    effect->Play(animation);
    return effect;
}

void CLoginBonusSpecialUnit::StartupDayAnimation(bool skip) {
    // The order matters: these values are passed to Play as the numbers of the animations in
    // lf002_003.
    enum { kOneDigit, kTwoDigits, kTwoDigitsAtOnce, kOneDigitAtOnce };
    constexpr float kHalfDigit = 30;
    auto digit = [](int value) { return FormatText("log_total_%02d.png", value); };
    int days = card_.event.dcValue;
    if (days <= 9) {
        Play("lf002_003", "panel_total", skip ? kOneDigitAtOnce : kOneDigit, skip)
            ->ChangeTexture("log_total_1", digit(days));
        return;
    }
    CAppXae* effect = Play("lf002_003", "panel_total", skip ? kTwoDigitsAtOnce : kTwoDigits, skip);
    // For 23 days the ones become log_total_03.png and the tens log_total_02.png.
    effect->ChangeTexture("log_total_01", digit(days % 10));
    effect->ChangeTexture("log_total_10", digit(days / 10));
    effect->setPositionX(-kHalfDigit);
}

void CLoginBonusSpecialUnit::StartupToNextAnimation(bool skip) {
    // With ndValue 7 and dcValue 5 there are 2 days left, which picks sp_log_txt_2.png.
    int64_t daysLeft = int64_t{card_.event.ndValue} - card_.event.dcValue;
    // After 3 received slots this goes to panel_count_04, the place of the next one. The first
    // skip serves as the number of the animation: 0 when it is played through, 1 when it is
    // skipped.
    Play("lf002_004", FormatText("panel_count_0%1d", int64_t{Received()} + 1), skip, skip)
        ->ChangeTexture("sp_log_1", FormatText("sp_log_txt_%1d.png", daysLeft));
}

const CSceneFactoryMethod kScenes[] = {
    {"menu_loginbonusspecial", SceneOf<CLoginBonusSpecial>},
    {"menu_loginbonusspecialunit", SceneOf<CLoginBonusSpecialUnit>},
};

}  // namespace
