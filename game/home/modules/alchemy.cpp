/*
 * Runs the piggy bank on the home. UpdateView asks in every frame whether the gold can be
 * collected, and from that sets the machine's effect and moves the bubble through its states:
 * None, Offered, Collected, Leaving and back to None. A touch either collects the gold or opens
 * the passbook, depending on that same answer. The total passes to the result scene through the
 * player's souvenir record.
 */
#include "game/home/modules/alchemy.h"

#include "game/app/base/text/text_format.h"
#include "game/app/stage/screen.h"
#include "game/data/rules/home_income.h"
#include "game/data/rules/menu_data.h"
#include "game/data/user/chara/souvenir.h"
#include "game/data/user/status.h"
#include "game/home/rising_reward.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/layout/text.h"
#include "game/ui/widget/item_panel.h"
#include "game/ui/xae/xae_trait.h"

using CAppUIUtil::FindWidget;
using TouchEvent = Widget::TouchEvent;
namespace MenuData = CGameTool::MenuData;

namespace {

constexpr const char* kMachine = "Moneybox";
// Indexed by level. Entry 0 only fills the place, since UpdateView scales for levels above 0.
constexpr float kScaleOfLevel[] = {0, 0.35f, 0.5f, 0.65f};

// A full house isn't too many: 100 of 100 passes, 101 doesn't.
bool hasTooManyAliens() { return tUserStatus::Instance().charaMax < tUserStatus::Instance().charaNum; }

class CHomeAlchemyResult : public CRisingReward {
public:
    CHomeAlchemyResult() : CRisingReward(nullptr) {}
    void FillPanel(Widget* panel) override {
        // Shows the sum that OnRecoveryEvent has stored before it opened this scene.
        CGameTool::ItemPanel::SetCount(panel, "txt_alchemy_reward", tUserSouvenir::Instance().sendTotal);
    }
};
const CSceneFactoryMethod kScene("menu_homealchemyresult", SceneOf<CHomeAlchemyResult>);

}  // namespace

void CHomeAlchemy::BuildView(Layout* root, Time) {
    passbook_ = FindWidget(root, "panel_passbook_node");
    reward_ = FindWidget(root, "panel_alchemy_reward");
    machine_ = FindWidget(root, "panel_alchemy_node");
    region_ = FindWidget(machine_, "panel_alchemy_region");
    bubble_ = FindWidget(root, "panel_alchemy_pop");
    frame_ = FindWidget(bubble_, "img_alchemy_frame");
    scaler_ = FindWidget(frame_, "panel_alchemy_scaler");
    item_ = scaler_ ? FindWidget(frame_, "img_alchemy_item") : nullptr;
    for (Widget* widget : {passbook_, reward_, bubble_})
        if (widget) widget->setVisible(false);
    // Read once from the layout. UpdateView multiplies this value, as scaling the current one
    // would compound in every frame.
    if (scaler_) baseScale_ = scaler_->getScale();
    CAppTool::AddLayout(passbook_, "UI/home_money_detail_2.json");

    auto onTouch = [this](Widget* sender, TouchEvent event) {
        // An open passbook keeps its touches even if the gold becomes collectable meanwhile;
        // otherwise lifting the finger would collect instead of closing it.
        if (isCollectable_ && !(passbook_ && passbook_->isVisible())) {
            if (event == TouchEvent::Ended) OnRecoveryEvent();
        } else if (sender == region_) {
            OnDetailEvent(event);
        }
    };
    for (Widget* widget : {region_, frame_})
        if (widget) widget->setTouchFunction(onTouch);
}

void CHomeAlchemy::RebuildView(Layout*, Time) {
    if (region_ && bubble_)
        bubble_->setPosition(machine_->getPosition() + Vec2{0, region_->getContentSize().height});
    EnableTouch(true);
}

void CHomeAlchemy::UpdateView(Layout*, Time now) {
    isCollectable_ = MenuData::IsCollectablePiggyBank(now);
    if (item_) ForwardBubble();
    // A ratio of 0.4 gives level 1 and scale 0.35, 0.5 gives level 2, and 1 gives level 3 with
    // 0.65, each times the base scale.
    const int level = isCollectable_ ? ConvertRatioToLevel(MenuData::PiggyBankLoadingRatio(now)) : 0;
    BuildMachine(level);
    if (scaler_ && level > 0) scaler_->setScale(baseScale_ * kScaleOfLevel[level]);
}

void CHomeAlchemy::ForwardBubble() {
    // Offered lasts until a collection succeeds, and Leaving until the bubble is gone, so no
    // second bubble pops up over the first.
    if (state_ == Bubble::None && isCollectable_) {
        state_ = Bubble::Offered;
        // A finger that holds the passbook open must still be heard when it lifts.
        if (!passbook_ || !passbook_->isVisible()) EnableTouch(false);
        nsHomeReward::PopUp(bubble_, [this] { EnableTouch(true); });
        nsHomeReward::Pulse(item_);
    } else if (state_ == Bubble::Collected) {
        state_ = Bubble::Leaving;
        nsHomeReward::PopAway(bubble_, [this] {
            EnableTouch(true);
            state_ = Bubble::None;
        });
    }
}

void CHomeAlchemy::EnableTouch(bool on) {
    for (Widget* widget : {region_, frame_})
        if (widget) widget->setTouchEnabled(on);
}

// The tag of the effect is the level that it shows.
void CHomeAlchemy::BuildMachine(int level) {
    if (!machine_) return;
    const Node* shown = machine_->getChildByName(kMachine);
    // This runs in every frame; without the comparison the effect would start over each time.
    if (!shown || shown->getTag() != level)
        PlayEffect(machine_, "effect/hf002_002.xae", kMachine, level, true);
}

void CHomeAlchemy::DestroyMachine() {
    if (!machine_) return;
    CAppXae* emptying = PlayEffect(machine_, "effect/hf002_010.xae", kMachine, 0, false);
    // While it empties, the tag 0 equals the level of a bank that can't be collected, so
    // BuildMachine lets the effect finish. Then -1 matches no level, and the next frame puts the
    // usual effect back.
    emptying->EndDelegate([emptying] { emptying->setTag(-1); });
}

void CHomeAlchemy::BuildPassbook() {
    using CAppUIUtil::SetText;
    SetText(passbook_, "txt_spaceship_num", std::to_string(MenuData::GetSpaceShipNum()));
    SetText(passbook_, "txt_alien_num", std::to_string(tUserStatus::Instance().charaNum));
    CAppUIUtil::ShowText(passbook_, "txt_alien_max", hasTooManyAliens());
    SetText(passbook_, "txt_gold_amount", CStringTrait::ConvertWithComma(MenuData::PiggyBankLimit()));
    SetText(passbook_, "txt_gold_ratio", FormatText("%.2f", MenuData::PiggyBankSavingsPace_CalcRate()));
}

void CHomeAlchemy::OnDetailEvent(TouchEvent event) {
    // Began opens the passbook with fresh figures. Moved changes nothing, and any other event
    // closes it.
    if (!passbook_ || event == TouchEvent::Moved) return;
    const bool opens = event == TouchEvent::Began;
    if (opens) BuildPassbook();
    gPlaySE(opens ? Se::Tap : Se::Cancel);
    passbook_->setVisible(opens);
}

void CHomeAlchemy::OnRecoveryEvent() {
    // With too many aliens the player is sent to deal with them first, and the gold stays where it
    // is.
    if (hasTooManyAliens()) {
        gPlaySE(Se::Tap);
        return GetParent()->PushScene("menu_excesschara");
    }
    if (!item_ || !reward_) return;
    // Keeps a second tap from collecting again while the first is under way.
    EnableTouch(false);
    nsHomeReward::MoveOnto(reward_, item_);
    // Must be stored before Collect, as the result scene reads it from there.
    tUserSouvenir::Instance().sendTotal = MenuData::PiggyBankTotal(CGameTool::NowTime());
    nsHomeReward::Collect(GetParent(), "homealchemy_t", {reward_}, [this] {
        DestroyMachine();
        // The next UpdateView sees this state and sends the bubble away.
        state_ = Bubble::Collected;
    });
}
