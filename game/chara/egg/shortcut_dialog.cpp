/*
 * Lets the player try out time-saving items before they are spent. A tap raises a count in
 * tUserChara, and Refresh derives the numbers, the countdown and the state of the buttons from
 * those counts. Both ways out pass through AfterSending: with nothing queued the follow-up runs at
 * once, otherwise it is kept in waiting_ while the request runs, and ReInitialize picks it up.
 * Open must come first, as it clears old counts.
 */
#include "game/chara/egg/shortcut_dialog.h"

#include "game/chara/egg/egg_rules.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/string_param.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/layout/text.h"
#include "game/ui/widget/item_panel.h"
#include "game/ui/widget/time_count.h"

using namespace CAppUIUtil;
using namespace nsShortHatchDialog;

namespace {

// The numbers of the buttons. An item's panel has that of its button.
constexpr int kCloseButton = 1, kFirstItemButton = 2, kHatchNowButton = 5;

// Index 0 gives img_frm2 and index 2 gives img_frm4.
Widget* itemPanel(Widget* root, size_t index) {
    return GetWidget(root, "img_frm" + std::to_string(kFirstItemButton + index));
}

}  // namespace

bool CShortHatchItemDialog::init(const tUserBreedMachineData* machine, tSteps steps) {
    if (!CCommonDialog::init()) return false;
    machine_ = machine;
    steps_ = std::move(steps);
    Initialize("UI/chara_detail_hatching_dailog_2.json");

    OnTap(kCloseButton, Se::Decide, [this] { SimplePushCloseButton(); });
    // The time is taken at the tap, before a request for queued items can delay the step.
    OnTap(kHatchNowButton, Se::Decide,
          [this] { AfterSending([this, now = CGameTool::NowTime()] { steps_.hatchNow(now); }); });
    for (size_t i = 0; i < kShortcuts.size(); ++i) {
        // Silent here because ButtonCallback plays the sound itself; the tutorial calls it without
        // a tap.
        OnTap(int(kFirstItemButton + i), Se::None, [this, i] { ButtonCallback(i); });
        const tItemParam* item = tItemParam::Find(kShortcuts[i].itemId);
        if (!item) continue;
        SetText(itemPanel(GetRoot(), i), "txt_item_content", CStringTrait::Escape(item->flavor));
        CGameTool::InitItemPanel(itemPanel(GetRoot(), i), item, "img_itm1", "txt_item_num");
    }
    countdown_ = CTimeHH02MMCount::create(GetText(GetRoot(), "txt_hatching_time_num"), HatchTime(), [this] {
        SetText(GetRoot(), "txt_hatching_time_num", tStringParam::Value("gEggDetail_HatchReady"), true);
        GreyButtons();
    });
    Show(false);
    return true;
}

Time CShortHatchItemDialog::HatchTime() const {
    // A moment, not a duration: a hatch time of 10000 with 600 saved gives 9400, to be compared
    // with NowTime.
    return std::max<Time>(machine_->hatchTime - CalcUseItemTime(0), 0);
}

void CShortHatchItemDialog::Open(Done done) {
    // Counts left over from before would be shown as queued and sent with this egg's.
    tUserChara::Instance().ClearSendingParam();
    Refresh();
    AnimeIn([this, done] {
        GreyButtons();  // opening has enabled them all
        if (done) done();
    });
}

void CShortHatchItemDialog::Refresh() {
    for (size_t i = 0; i < kShortcuts.size(); ++i)
        CGameTool::InitItemPanel_NumText(NowItem(kShortcuts[i]),
                                         GetText(itemPanel(GetRoot(), i), "txt_item_num"));
    if (countdown_) countdown_->ReStart(HatchTime());
    GreyButtons();
}

void CShortHatchItemDialog::GreyButtons() {
    // Judged by the shortened time: once the queued items cover the wait, the item buttons and the
    // hatch button change state together, though the egg itself has not ripened yet.
    const bool isWaiting = HatchTime() > CGameTool::NowTime();
    for (size_t i = 0; i < kShortcuts.size(); ++i)
        SetButtonStateGray(GetButton(GetRoot(), int(kFirstItemButton + i)),
                           isWaiting && NowItem(kShortcuts[i]) > 0);
    SetButtonStateGray(GetButton(GetRoot(), kHatchNowButton), isWaiting);
}

void CShortHatchItemDialog::ButtonCallback(size_t index) {
    gPlaySE(Se::Decide);
    tUserChara& pending = tUserChara::Instance();
    pending.sendSlotId = machine_->childSlotId;
    // Queued ones are already taken off, so with 2 owned the third call ends here.
    if (NowItem(kShortcuts[index]) <= 0) return;
    ++(pending.*kShortcuts[index].queued);
    Refresh();
}

void CShortHatchItemDialog::SimplePushCloseButton(Done done) {
    AfterSending([this, done] {
        AnimeOut([this, done] {
            // The caller's function runs before the screen's own, both after the closing
            // animation.
            if (done) done();
            steps_.afterClose();
        });
    });
}

void CShortHatchItemDialog::AfterSending(Done then) {
    nsEgg::SelectMachine(*machine_);
    // An egg that has ripened in the meantime needs none of them.
    if (machine_->hatchTime <= CGameTool::NowTime()) tUserChara::Instance().ClearSendingParam();
    if (!IsAnyQueued()) return then();
    // Has to be stored before the request opens, since ReInitialize takes it from here.
    waiting_ = std::move(then);
    steps_.useItems(HatchTime());
}

void CShortHatchItemDialog::ReInitialize() {
    if (!isVisible()) return;
    // Comes before the follow-up, so that the state after the reply is on show when the dialog
    // starts to close.
    Refresh();
    callOnce(waiting_);
}

void CShortHatchItemDialog::Terminate() {
    // Otherwise a later ReInitialize could run a step that belonged to this opening.
    waiting_ = nullptr;
    Show(false);
}
