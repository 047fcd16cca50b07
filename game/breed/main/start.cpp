// The two ways in which the main screen starts a breeding: the egg button with its fee, and the search by
// location. And what the player is told when that can't be done.
#include "game/app/base/numbers.h"
#include "game/app/base/text/texts.h"
#include "game/app/stage/screen.h"
#include "game/breed/badges.h"
#include "game/breed/main/breed_main.h"
#include "game/breed/matching.h"
#include "game/breed/rules.h"
#include "game/breed/trigger.h"
#include "game/data/master/goods/item_ids.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/menu_data.h"
#include "game/data/rules/player_points.h"
#include "game/data/user/chara/breed.h"
#include "game/menu/dialog_figures.h"
#include "game/menu/item_view.h"
#include "game/menu/named_parts.h"
#include "game/menu/routes/scene_openers.h"
#include "game/menu/routes/typed_scenes.h"
#include "game/ui/dialog/common_dialog.h"
#include "game/ui/layout/text.h"

namespace nsMenu::nsBreed {
namespace {

using namespace CGameTool::MenuData;

constexpr int kFeeZ = 2;
constexpr float kVibrationSeconds = 0.5f;

// Unknown means that no payment was found, Offered leads on to the recovery screen, and NeedsGems
// leads to the dialog about missing gems first.
enum class Refill { Unknown, Offered, NeedsGems };

// With its price.
std::pair<Refill, unsigned> refillOfEnergy() {
    const tUseItemParam* refill = tUseItemParam::Find(nsUseItemId::kBreedEnergy);
    if (!refill) return {};
    std::pair<Refill, unsigned> way;
    // The first payment that the player can afford wins. If there is none, the last one listed
    // decides: with 0 held of an item priced 1, followed by gems priced 5 of which 3 are held, the
    // answer is NeedsGems and 5. Entries without an item are passed over.
    for (auto [itemId, price] : refill->GetPaymentList()) {
        if (!itemId) continue;
        if (NumMergedItem(itemId) >= static_cast<int>(price)) return {Refill::Offered, price};
        way = {tItemParam::IsGem(itemId) ? Refill::NeedsGems : Refill::Offered, price};
    }
    return way;
}

std::string gemShortageText(unsigned price) {
    const tItemParam* gem = tItemParam::Find(nsItemId::kFreeGem);
    return WhenBreedingComesBack() +
           tStringParam::ValueWithFormat("gShopMenu_Dialog_RecoveryUpper", gem ? gem->GetName() : "", price,
                                         tStringParam::Value("gShopMenu_ProductBreed"));
}

}  // namespace

// Each time anew: other screens look at machines meanwhile, and every reply about breeding clears the flag.
void CBreedMain::PrepareRequest() {
    tUserBreedMachine& all = tUserBreedMachine::Instance();
    auto isEmpty = [](auto& machine) { return machine->status == 0; };
    auto empty = std::ranges::find_if(all.machines, isEmpty);
    // The one that the player came from goes first.
    const bool isChosen = all.sendIndex < all.machines.size() && isEmpty(all.machines[all.sendIndex]);
    // A chosen machine that is empty keeps its place; otherwise the first empty one is taken. If
    // none is empty, sendIndex stays as it is, which is why callers ask TellIfBlocked beforehand.
    if (!isChosen && empty != all.machines.end())
        all.sendIndex = tUserBreedMachine::ToMachine((*empty)->machineId);
    // The lesson also runs with a given partner, but isn't sent as a recommendation.
    tUserBreed::Instance().sendRecommend = mode_ == eMode::Recommend && !isTutorial_;
}

bool CBreedMain::IsHaveEgg() const {
    // Without an alien on the player's side the answer is false.
    const auto alien = own_->GetNowCharacterData();
    return alien && tUserBreedMachine::Instance().IsParent(alien->slotId);
}

bool CBreedMain::TellIfBlocked() {
    // Full machines are named first, so a player to whom both reasons apply sees one dialog, not
    // two.
    const char* reason = tUserBreedMachine::Instance().IsFull() ? "BreedSlotFullDialog"
                         : IsHaveEgg()                          ? "HaveEggDialog"
                                                                : nullptr;
    if (reason) PushDialog(tStringParam::ValueConvertByBR(reason));
    return reason != nullptr;
}

// --- With a chosen partner ---

void CBreedMain::ReCalcBreedFee() {
    // A partner picked in one mode stays in partner_ while the other mode is shown; his fee must
    // not appear there.
    if (partner_.player.userId.empty() || partner_.mode != mode_) return;
    partner_.fee = tBreedBitParam::CalcFee(partner_.player);
    Setup_EggCreateButton();
}

void CBreedMain::Setup_EggCreateButton() {
    if (partner_.fee == 0) return;
    // Made at the first fee and kept from then on, so later calls just refill it.
    if (!fee_) {
        fee_ = CAppTool::pWidgetLayout("UI/breed_matching_second_2.json", 1);
        if (!fee_) return;
        addChild(fee_, kFeeZ);
        CAppUIUtil::OnTap(fee_, "button_egg", Se::None, [this] { OnTouch_Egg(); });
    }
    ShowFee(true);
    CAppUIUtil::SetText(fee_, "txt_room_num", CAppTool::StringConvertByComma(partner_.fee));
    const auto own = own_->GetNowCharacterData(), other = partner_.player.Chara_Combat();
    // Evolution depends on both aliens, so with either one missing the badges are set for 0.
    ShowBadges(fee_, own && other ? tBreedBitParam::GetEvolution(CGameTool::NowTime(), *own, *other) : 0);
}

void CBreedMain::ShowFee(bool visible) { CAppUIUtil::Show(fee_, visible); }

void CBreedMain::OnTouch_Egg() {
    if (TellIfBlocked()) return;
    gPlaySE(Se::Decide);
    // Worked out in signed 64 bits so that a surplus turns negative instead of wrapping round. A
    // fee of 1000 with 400 gold leaves 600 to buy; with 1500 gold it gives -500 and the breeding
    // goes on.
    const int64_t missing = int64_t(partner_.fee) - NumGold();
    if (missing <= 0) return Egg_Generation_Dialog();
    return_ = eReturn::Idle;
    CGameTool::Scene::PushShortage<nsScreen::CShopGold>(this, missing);
}

void CBreedMain::Egg_Generation_Dialog() {
    // The gold has been checked by now, and energy comes second. Without any, the way to refill it
    // decides between the recovery screen and the gem dialog.
    if (NowBreedCount() > 0) {
        ClearDiridiComment();
        PrepareRequest();
        PushScene(
            "breed_select_dialog", false,
            CInitParam2::create(tBreedChoice::kPartner, partner_.player, partner_.friendType, partner_.fee));
        return ShowFee(false);
    }
    const auto [refill, price] = refillOfEnergy();
    if (refill == Refill::Offered) OnTouch_BreedEnergyRecover();
    if (refill == Refill::NeedsGems) SetupGemShortageDialog(price);
}

// --- With whoever is near ---

void CBreedMain::OnTriggerDetected() {
    tUserBreed& breed = tUserBreed::Instance();
    // Off before anything else, so that further shaking can't start a second search. If a dialog
    // stops this one, PushDialog turns the detector on again in Easy mode once it is closed.
    EnableDetector(false);
    // The last search was broken off, and the server may have made an egg that the game knows nothing of.
    if (breed.sendFinish == 0) return CGameTool::Scene::ToTitle();
    if (TellIfBlocked()) return;

    gPlaySE(Se::Tap);
    ActionButtonsOff();
    for (const char* tab : {"button_easy", "button_friend"}) ShowWidget(tab, false);
    // Comes after the test of sendFinish above, which needs the value that the last search left
    // behind.
    breed.clear();
    NowBreedCount() > 0 ? StartMatching() : OnTouch_BreedEnergyRecover();
}

void CBreedMain::StartMatching() {
    PrepareRequest();
    addChild(CVibrator::create(kVibrationSeconds));
    ClearDiridiComment();
    EnableKeyback(false);
    return_ = eReturn::Matching;
    // The search scene calls this function with its search before hosting it. The handler for
    // "chr" takes itself off after its first run, so the partner is brought on once even if the
    // marker comes again.
    PushScene("menu_breed_matching_network", false, CMatchingNetParam::create([this](CBaseImpl& search) {
                  search.RegisterMarkerCallback("chr", [this, &search](auto&&...) {
                      OnMarkerReceived_Partner_On();
                      search.UnregisterMarkerCallback("chr");
                      return true;
                  });
              }));
}

void CBreedMain::Initialize_Matching() {
    tUserBreed& breed = tUserBreed::Instance();
    if (breed.stateValue != BreedSuccess) {
        // These two states mean that nobody was found and share one text; other failures get the
        // text that belongs to their state. Either way the screen is set up afresh after the
        // dialog is closed.
        const bool cameNobody = breed.stateValue == NotFoundCache || breed.stateValue == NotYetBreed;
        return PushDialog(tStringParam::ValueConvertByBR(cameNobody ? "gBreedText_Unmatched"
                                                                    : ResponseKey(breed.stateValue)),
                          [this] { Initialize_SceneStart(); });
    }
    // A match can come before the last check, which leaves sendFinish at 0. OnTriggerDetected
    // takes 0 for a search broken off and goes to the title, so the finished search is marked
    // here.
    breed.sendFinish = 1;
    breed.matchState = kByLocation;
    ToResult(isTutorial_);
}

// --- Dialogs ---

void CBreedMain::OnTouch_BreedEnergyRecover() {
    return_ = eReturn::Idle;
    CGameTool::Scene::PushRecovery<nsScreen::CShopBreedConfirm>(this);
}

void CBreedMain::SetupGemShortageDialog(unsigned price) {
    auto* dialog =
        CCommonDialog::create("UI/dialog_common_lack.json", CCommonDialog::kOnce | CCommonDialog::kAttach);
    Layout* root = dialog->GetRoot();
    CAppUIUtil::SetText(root, "txt_1", gemShortageText(price), true);
    CItemView(root).Gems().Change(tStringParam::Value("gShopMenu_ProductBreed"), NowBreedCount(),
                                  MaxBreedCount());
    AskAbout(root, "shop_breed.png");
    CAppUIUtil::SetButtonText(CAppUIUtil::GetButton(root, 1), gCommonText_Yes);
    CAppUIUtil::SetButtonText(CAppUIUtil::GetButton(root, 2), gCommonText_No);
    for (bool yes : {true, false}) {
        // The dialog can outlive the screen, hence the weak pointer. Both answers give the back
        // key back, which is off while the dialog is open; Yes goes on to the recovery screen.
        dialog->CloseOnTap(yes ? 1 : 2, yes ? Se::Decide : Se::Cancel, [screen = WeakPtr(this), yes] {
            if (!screen) return;
            screen->EnableKeyback(true);
            if (yes) screen->OnTouch_BreedEnergyRecover();
        });
    }
    EnableKeyback(false);
}

void CBreedMain::PushDialog(const std::string& text, Done then) {
    gPlaySE(Se::Decide);
    EnableKeyback(false);
    CCommonDialogEx::create(text, [screen = WeakPtr(this), then] {
        if (!screen) return;
        screen->EnableKeyback(true);
        // Shaking counts in Easy mode alone. `then` runs last, so whatever it sets up isn't
        // overwritten by the two lines before it.
        screen->EnableDetector(screen->mode_ == eMode::Easy);
        if (then) then();
    });
}

}  // namespace nsMenu::nsBreed
