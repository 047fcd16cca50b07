// The page on which gold buys levels. While its button is held a ring fills, and each full ring is a level;
// a double tap offers all the levels that the gold reaches.
#include "engine/action/actions.h"
#include "engine/render/progress_timer.h"
#include "engine/render/sprite_frame.h"
#include "game/app/base/dice.h"
#include "game/app/base/numbers.h"
#include "game/app/base/text/text.h"
#include "game/app/base/text/texts.h"
#include "game/app/sound/sound.h"
#include "game/app/stage/modal_window.h"
#include "game/chara/detail/part.h"
#include "game/chara/dialog_slot.h"
#include "game/chara/growth/care_rules.h"
#include "game/chara/helper.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/string_param.h"
#include "game/menu/dialog_figures.h"
#include "game/menu/item_view.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/text.h"

using namespace CAppUIUtil;

namespace nsCharaParts {
namespace {

// An empty ring is full after a third of a second.
constexpr float kPercentASecond = 300;
constexpr float kDoubleTapSeconds = 0.3f;
constexpr float kTrembleSeconds = 0.1f;
constexpr float kCheerSeconds = 1.5f;  // of the light around an alien with new levels

// A small state machine driven by update(): Push fills the ring, Release lets it sink back,
// Tremble shakes it where the gold ended, and Idle leaves it alone. The falling gold figure during
// a charge is a preview; status_ changes only in Take, when a ring is full or the dialog is
// confirmed.
class CPartsStrength : public CCharaDetailPartsUI {
public:
    void Init() override;
    void ReInit(eUpdateType) override;
    bool KeyBack() override { return dialog_.KeyBack(); }
    void update(float time) override;

private:
    enum class eState { Idle, Push, Release, Tremble };

    void Press();
    void Release();
    void Charge(float time);
    void Drain(float time);
    void Tremble(float time);
    void AskForAllLevels();
    void TellOfLevels();
    void Take(CLevelUpStatus::tStep step);
    void RunOutOfGold();

    // What the experience that the alien has is worth.
    float RestingPercent() const;
    // Of what the ring shows beyond that.
    int Cost() const;
    void ShowResting();
    void ShowCharge();
    void ShowFigures(float percent, int gold, int remaining);

    CLevelUpStatus status_;
    eState state_ = eState::Idle;
    float percent_ = 0, sincePress_ = 0;
    float trembleFrom_ = 0, trembleTo_ = 0, trembled_ = 0;
    bool ranOutOfGold_ = false;        // during this press
    // Empty until the gold first runs out, and emptied again by Take.
    std::function<void()> offerShop_;  // only to who tries again
    ProgressTimer* ring_ = nullptr;
    TextBMFont *goldText_ = nullptr, *remainingText_ = nullptr;
    CDialogSlot dialog_;
};

void CPartsStrength::Init() {
    Widget* page = GetWidget(Root(), "panel_grow_training");
    goldText_ = GetText(page, "txt_gld_num");
    remainingText_ = GetText(page, "txt_nextlvup_num");
    if (Widget* place = GetWidget(page, "panel_button_training")) {
        ring_ = ProgressTimer::create(Sprite::createWithFrameName("bar_bar08.png"));
        if (ring_) place->addChild(ring_);
    }
    // Any event other than Began and Moved ends the press, so a cancelled touch can't leave the
    // ring charging.
    SetButtonEvent(page, "button_specialtraining", [this](Widget*, TouchEvent event) {
        if (event == TouchEvent::Began) return Press();
        if (event != TouchEvent::Moved) Release();
    });
    ReInit(kRefresh);
    scheduleUpdate();
}

// Reads the alien anew and puts the ring at rest. state_ is left as it is, so a button that is
// still held goes on charging towards the next level.
void CPartsStrength::ReInit(eUpdateType) {
    status_ = CLevelUpStatus(Chara());
    ShowResting();
}

void CPartsStrength::update(float time) {
    // Counts in every state, Idle included, because Press measures the gap between two presses
    // with it.
    sincePress_ += time;
    if (state_ == eState::Push)
        Charge(time);
    else if (state_ == eState::Release)
        Drain(time);
    else if (state_ == eState::Tremble)
        Tremble(time);
}

void CPartsStrength::Press() {
    gPlaySE("se_111_levelup");
    // The exchange reads the gap and restarts the count in one step, so each press is measured
    // from the one before. At the level limit there is nothing to offer, and the press goes to
    // Charge, which ends it.
    bool isDoubleTap = std::exchange(sincePress_, 0) < kDoubleTapSeconds && !status_.IsAtLimit();
    state_ = isDoubleTap ? eState::Idle : eState::Push;
    if (isDoubleTap) status_.IsGoldShortage() ? RunOutOfGold() : AskForAllLevels();
}

// The shop is offered when the finger lifts, not in the middle of the press. The exchange clears
// the flag, so one shortage leads to one call.
void CPartsStrength::Release() {
    state_ = eState::Release;
    if (std::exchange(ranOutOfGold_, false) && offerShop_) offerShop_();
}

// The limit and the empty purse are checked before the ring moves, so in neither case does it fill
// at all.
void CPartsStrength::Charge(float time) {
    if (status_.IsAtLimit()) {
        state_ = eState::Idle;
        return Actions().update(kLevelUp);
    }
    if (status_.gold == 0) {
        state_ = eState::Idle;
        return RunOutOfGold();
    }
    // Capped so that a long frame can't pass the level: half a second would add 150.
    percent_ = std::min(percent_ + time * kPercentASecond, 100.0f);
    // With 200 of 1000 experience and 300 gold the ring starts at 20 and stops at 50, where the
    // cost has reached the 300.
    if (status_.IsGoldShortage() && Cost() >= status_.gold) {
        RunOutOfGold();
        state_ = eState::Tremble;
        // Starts the count at its end, so the first Tremble picks a target at once.
        trembled_ = kTrembleSeconds;
    } else if (percent_ >= 100 && !status_.IsGoldShortage()) {
        // Returns before ShowCharge, whose figures would mix the old ring with the new status_.
        return Take(status_.NextLevel());
    }
    ShowCharge();
}

// Nothing was spent, so the ring sinks at the speed it rose. It ends exactly at the resting value,
// even if the last step went below it.
void CPartsStrength::Drain(float time) {
    percent_ -= time * kPercentASecond;
    if (percent_ > RestingPercent()) return ShowCharge();
    state_ = eState::Idle;
    ShowResting();
}

// The ring shivers where the gold has run out.
void CPartsStrength::Tremble(float time) {
    constexpr float kLowest = 10, kHighest = 97, kReach = 2;
    // Every tenth of a second a new target is drawn around percent_, which itself never changes
    // here, so the shiver can't drift. At 50 it stays within 48 and 52; at 5 it starts from 10 and
    // only goes up; at 99 it starts from 97 and only goes down.
    if ((trembled_ += time) >= kTrembleSeconds) {
        trembled_ = 0;
        trembleFrom_ = std::clamp(percent_, kLowest, kHighest);
        trembleTo_ = trembleFrom_ +
                     CAppTool::RandArea(percent_ <= kLowest ? 0 : -kReach, percent_ >= kHighest ? 0 : kReach);
    }
    // All gold counts as used: with 800 remaining and 300 gold the text shows the 500 that are
    // lacking.
    ShowFigures(std::lerp(trembleFrom_, trembleTo_, trembled_ / kTrembleSeconds), 0,
                status_.Remaining() - status_.gold);
}

void CPartsStrength::AskForAllLevels() {
    // Worked out once and captured by value below, so that Yes takes exactly the levels and the
    // cost that the dialog named. With 5000 gold and 1200 left over, that cost is 3,800. The bonus
    // level is added for display only.
    CLevelUpStatus::tStep step = status_.CalcLvUpParams();
    Layout* root = dialog_.Open("UI/dialog_common_consumption.json")->GetRoot();
    std::string level = FormatText(" $c{YELLOW}Lv.%d$c{WHITE} ", step.level + Chara().bonusLevel);
    std::string cost = CAppTool::StringConvertByComma(status_.gold - step.goldLeft);
    SetText(root, "txt_1", FormatText(gCharaStrength_MaxStrengthCheck, cost, level), true);
    CItemView(root).Gold(status_.gold);
    SetText(root, "txt_gld", tStringParam::Value("gShopMenu_ProductGold"));
    AskAbout(root, tCharaParam::GetIconPath(Chara().charaId.c_str()));
    SetButtonText(GetButton(root, 1), gCommonText_Yes);
    SetButtonText(GetButton(root, 2), gCommonText_No);
    dialog_.Choice(1, Se::Decide, [this, step] {
        Take(step);
        TellOfLevels();
    });
    dialog_.Choice(2, Se::Cancel);
}

// A window would hide the cheer, so it opens later; nothing can be pressed until then.
void CPartsStrength::TellOfLevels() {
    CModalWindow* pause = CModalWindow::create();
    // The actions belong to a child of this page and end with it, so `this` is still there when
    // the window opens.
    pause->runAction(Sequence::create({Wait::create(kCheerSeconds),
                                       Call::create([this] { dialog_.Tell(gCharaStrength_CombineLevelUp); }),
                                       RemoveSelf::create()}));
    addChild(pause);
}

// status_ is moved on before the update is sent. Dropping the offer makes the next shortage count
// as a first one again.
void CPartsStrength::Take(CLevelUpStatus::tStep step) {
    status_.Take(step);
    offerShop_ = nullptr;
    Actions().update(kLevelUp);
}

// The offer is built once and then kept, since a new one would forget that there had been a first
// time. It reads status_ when it is called, so the lacking sum is current.
void CPartsStrength::RunOutOfGold() {
    ranOutOfGold_ = true;
    if (offerShop_) return;
    offerShop_ = nsCharaHelper::SecondTimeFunc(
        [this] { Actions().lackGold(std::max(0, status_.Remaining() - status_.gold)); });
}

// The comparison also covers a nextExp of 0, which would otherwise be divided by. Starting with
// 100.0f keeps the division in floating point: 200 of 1000 gives 20, not 0.
float CPartsStrength::RestingPercent() const {
    return status_.IsAtLimit() || status_.exp >= status_.nextExp ? 100
                                                                 : 100.0f * status_.exp / status_.nextExp;
}

void CPartsStrength::ShowResting() {
    percent_ = RestingPercent();
    ShowFigures(percent_, status_.gold, status_.IsAtLimit() ? 0 : status_.Remaining());
}

// The cast cuts off fractions, so at rest the result may fall just below exp; the maximum keeps
// the cost from going negative.
int CPartsStrength::Cost() const {
    return std::max(0, int(nsCharaHelper::CalcPercentMax(percent_, status_.nextExp)) - status_.exp);
}

void CPartsStrength::ShowCharge() {
    ShowFigures(percent_, status_.gold - Cost(), status_.Remaining() - Cost());
}

void CPartsStrength::ShowFigures(float percent, int gold, int remaining) {
    if (ring_) ring_->setPercentage(percent);
    nsCharaHelper::SetStringByComma(remainingText_, remaining);
    nsCharaHelper::SetStringByComma(goldText_, gold);
    // The colour follows status_, not the figure shown, so the text doesn't turn red merely
    // because the preview runs down.
    if (goldText_) goldText_->setColor(status_.IsGoldShortage() ? Color3{255, 0, 0} : Color3::kWhite);
}

}  // namespace

CCharaDetailPartsUI* MakePartsStrength() { return makeRef<CPartsStrength>(); }

}  // namespace nsCharaParts
