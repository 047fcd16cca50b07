// "menu_eggdetail": the egg of a breed machine with its parent and the time that it still needs. Here it is
// hatched, hurried or thrown away.
#include "game/menu/routes/params/chara/egg_detail.h"

#include "game/app/base/text/texts.h"
#include "game/app/scene/fade.h"
#include "game/chara/egg/egg_rules.h"
#include "game/chara/egg/egg_tutorial.h"
#include "game/chara/egg/hatch_now.h"
#include "game/chara/egg/shortcut_dialog.h"
#include "game/chara/generation/generation.h"
#include "game/chara/growth/tree_button.h"
#include "game/chara/helper.h"
#include "game/chara/model.h"
#include "game/data/master/chara/egg_param.h"
#include "game/data/master/goods/item_ids.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/chara/diridi.h"
#include "game/data/rules/labels.h"
#include "game/data/rules/menu_data.h"
#include "game/data/user/status.h"
#include "game/menu/bars/background.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/routes/params/chara/chara_detail.h"
#include "game/menu/routes/params/chara/generation_change.h"
#include "game/menu/routes/params/chara/list_update.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/net_param.h"
#include "game/shop/dialogs/shortage.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/layout/text.h"
#include "game/ui/widget/time_count.h"

using CAppUIUtil::SetImageAuto;
using eChangeAnime = CGlobalMenuManager::eChangeAnime;

namespace {

// The screen works on its own copy of the machine. Comparing the copy's hatch time with the clock
// decides what the main button does: hatch the egg, or offer to shorten the wait. Requests are
// pushed as scenes with functions for the reply, and each success marks screen_ as changed, for
// whatever screen receives it next. The tutorial drives the same methods as the player's taps.
class CEggDetailLayout : public CMenuDialogBaseNode {
public:
    bool Initialize(Ref* param);
    void ReInitialize(Ref*);
    // Checked on every update, so the button changes by itself when the time comes.
    void update(float) override { SetHatchButtonTxt(); }

private:
    void InitializeDialog();
    void InitEggUI(const tEggParam& egg);
    void InitParentCharaSpaine();
    void ShowComment();
    void SetHatchButtonTxt();
    void ReSetHatchTimeTxt(Time goal);
    void SetTutorial();
    bool CheckHatch() const { return CGameTool::NowTime() >= machine_.hatchTime; }

    void TogetherPushHatchButton(std::function<void(bool canHatch)> opened);
    void Hatch();
    void ThrowAway();
    void PushCommunicateShortCut(Time newHatchTime);
    void UpdateGemEnoghDialog(Time now);
    void EggVisbleDisable() { ShowWidget("img_egg", false); }
    // After a request has failed.
    void ReCreateEggDetail();

    void BackKey();
    void BackScene();
    void ReplaceCharaDetail();

    tAlienScreen screen_;
    tUserBreedMachineData machine_;  // a copy: replies rewrite the machines
    CCommonDialog *hatchQuestion_ = nullptr, *dumpQuestion_ = nullptr, *dumpResult_ = nullptr;
    CShortHatchItemDialog* shortcut_ = nullptr;
    CTimeCount* countdown_ = nullptr;
    CEgg_Tutorial tutorial_{};
    // Empty until the first check, so that one sets the button whatever the answer.
    std::optional<bool> shownCanHatch_;
    bool isLeaving_ = false;
};

bool CEggDetailLayout::Initialize(Ref* param) {
    auto* given = CEggDetailParam::Of(param);
    // The machine may be missing, for instance when the id given to eggOfMachine has none.
    if (!given || !given->machine) return false;
    screen_ = given->screen;
    machine_ = *given->machine;

    CMenuDialogBase::Initialize(this, "UI/chara_detail_eggriddle_2.json");
    AnimeMode(nAnimeMode::None);
    Show(true);
    SetImageAuto(GetRoot(), "img_bg", CGlobalBgManager::GetCurrentPlanetBgPath(0));
    OnTap("button_back", Se::None, [this] { BackScene(); });
    OnBackKey([this] { BackKey(); }, Se::None);
    CGlobalMenuManager::ChangeAnime(eChangeAnime::HideAll);
    gFadeInNext(nullptr);

    const tEggParam* egg = tEggParam::Find(machine_.childEggId.c_str());
    ShowWidget("panel_egg", egg != nullptr);
    // Without a known egg the screen stays open with only its way back. The dialogs are then never
    // made, so shortcut_ stays null; BackKey and ReInitialize test for that.
    if (!egg) return true;
    // The dialogs have to come first: SetTutorial reads their pointers, and the buttons set up in
    // InitEggUI open them.
    InitializeDialog();
    InitEggUI(*egg);
    InitParentCharaSpaine();
    SetTutorial();
    scheduleUpdate();
    return true;
}

void CEggDetailLayout::ReInitialize(Ref*) {
    auto machine = tUserBreedMachine::Instance().Find(machine_.machineId);
    // The machine is looked up by its id, but it may hold another egg by now. A different child
    // slot shows that, and the old copy stays.
    if (!shortcut_ || !machine || machine->childSlotId != machine_.childSlotId) return;  // thrown away
    // Overwritten in place, because the shortcut dialog was given the address of this copy.
    machine_ = *machine;
    ReSetHatchTimeTxt(machine_.hatchTime);
    CGlobalMenuManager::ChangeAnime(eChangeAnime::HideAll);
    shortcut_->ReInitialize();
}

// --- What is shown ---

void CEggDetailLayout::InitializeDialog() {
    const char *yes = CGameTool::Caption("gCommonText_Yes", gCommonText_Yes),
               *no = CGameTool::Caption("gCommonText_No", gCommonText_No);
    addChild(dumpResult_ = CCommonDialog::Message(gEggDetail_LeaveResult, yes, CCommonDialog::kHidden));
    // This tap closes the message and then leaves the screen. The Yes buttons below use OnTap
    // instead, and the methods they call close the question themselves.
    dumpResult_->CloseOnTap(1, Se::Decide, [this] { BackScene(); });
    addChild(dumpQuestion_ = CCommonDialog::Question(gEggDetail_Leave, gCommonText_Yes, gCommonText_No,
                                                     CCommonDialog::kHidden));
    dumpQuestion_->OnTap(1, Se::Decide, [this] { ThrowAway(); });
    addChild(hatchQuestion_ = CCommonDialog::Question(tStringParam::ValueConvertByBR("gEggDetail_HatchAsk"),
                                                      yes, no, CCommonDialog::kHidden));
    // No sound here, since Hatch plays it. The tutorial calls Hatch without this button and so
    // gets the sound too.
    hatchQuestion_->OnTap(1, Se::None, [this] { Hatch(); });
    for (CCommonDialog* question : {dumpQuestion_, hatchQuestion_}) question->CloseOnTap(2, Se::Cancel);

    shortcut_ = CShortHatchItemDialog::create(
        &machine_, {.useItems = [this](Time newHatchTime) { PushCommunicateShortCut(newHatchTime); },
                    .hatchNow = [this](Time now) { UpdateGemEnoghDialog(now); },
                    .afterClose = [this] { ShowComment(); }});
    addChild(shortcut_);
}

void CEggDetailLayout::InitEggUI(const tEggParam& egg) {
    nsCharaHelper::SetElementIcon(GetRoot(), "img_element", egg.element);
    SetText("txt_name", egg.name.str());
    SetText("txt_lib", "No.???");
    SetImageAuto(GetRoot(), "img_egg", egg.GetImagePath(machine_.ashValue == 1));
    SetImageAuto(GetRoot(), "img_chara_zmr", CGameTool::Diridi::GetImagePath());
    ShowComment();
    nsCharaHelper::InitTreeButton_Egg(machine_, GetButton("button_kkz"));
    SetHatchButtonTxt();
    countdown_ = CTimeHH02MM02SS::create(CAppUIUtil::GetText(GetRoot(), "txt_timer_num"), machine_.hatchTime);
    // No sound here for the same reason: TogetherPushHatchButton plays it for the tutorial as
    // well.
    OnTap("button_1", Se::None, [this] { TogetherPushHatchButton(nullptr); });
    OnTap("button_2", Se::Decide, [this] { dumpQuestion_->AnimeIn(); });
}

void CEggDetailLayout::InitParentCharaSpaine() {
    auto parent = tUserChara::Instance().GetUserCharaBySlotId(machine_.parentSlotId);
    Layout* panel = GetLayout("panel_chara");
    // A parent that is no longer in its slot leaves the panel empty and without a tap.
    if (!parent || !panel) return;
    CCharaMenu* model = nsCharaHelper::AddModel(panel, parent->charaId);
    model->SetOption(*parent);
    model->setPosition(panel->getContentSize().width / 2, 0);
    // The function runs only after the fade, so it holds a reference that keeps the screen alive
    // until then.
    CAppUIUtil::OnTap(panel, Se::Decide,
                      [this] { gFadeOut([held = RefPtr(this)] { held->ReplaceCharaDetail(); }); });
}

void CEggDetailLayout::ShowComment() {
    const std::string comment = CGameTool::Diridi::GetEggComment(machine_.machineId);
    // The text is set with markup turned on, so the comment is escaped to have its characters
    // shown as they are.
    CAppUIUtil::SetText(GetRoot(), "txt_zmr_serif", CStringTrait::Escape(comment), true);
}

void CEggDetailLayout::SetHatchButtonTxt() {
    const bool canHatch = CheckHatch();
    // This runs on every update, but text and picture are touched only when the answer differs
    // from the last one.
    if (std::exchange(shownCanHatch_, canHatch) == canHatch) return;
    SetText("txt_1", canHatch ? gEggDetail_HatchOnly : tStringParam::Value("Egg_ShortCut"));
    CAppUIUtil::SetButtonImageAuto(GetButton("button_1"), canHatch ? "btn04.png" : "btn02.png");
}

void CEggDetailLayout::ReSetHatchTimeTxt(Time goal) {
    if (countdown_) countdown_->ReStart(goal);
}

void CEggDetailLayout::SetTutorial() {
    // The tutorial gets pointers to the dialogs and functions that act as the player would. It is
    // filled anew after a failed request too, which starts it over.
    tutorial_ = {
        .layout = GetRoot(),
        .shortcutDialog = shortcut_,
        .hatchQuestion = hatchQuestion_->GetRoot(),
        .pushHatchButton = [this](auto opened) { TogetherPushHatchButton(opened); },
        .askToHatch = [this](Done opened) { hatchQuestion_->AnimeIn(opened); },
        .hatch = [this] { Hatch(); },
        .back = [this] { BackScene(); },
        .endCountdown = [this] { ReSetHatchTimeTxt(CGameTool::NowTime()); },
    };
    // The back key is off if Init answers true. In the other case this line also turns it on again
    // after Hatch has turned it off.
    EnableKeyback(!tutorial_.Init());
}

// --- What can be done with the egg ---

void CEggDetailLayout::TogetherPushHatchButton(std::function<void(bool)> opened) {
    gPlaySE(Se::Decide);
    // Asked once and kept, so that the branch taken and the answer given to `opened` agree even if
    // the time comes in between.
    const bool canHatch = CheckHatch();
    Done tell = [opened, canHatch] {
        if (opened) opened(canHatch);
    };
    if (!canHatch) return shortcut_->Open(tell);
    // An egg that is due gets the question, unless its machine has the generation status; then
    // another scene takes over and `opened` isn't called.
    if (machine_.status != nsEgg::kGenerationStatus) return hatchQuestion_->AnimeIn(tell);
    PushScene("menu_charachangegeneration", true, CGenerationChangeParam::create(machine_.machineId));
}

void CEggDetailLayout::Hatch() {
    // The back key stays off while the request runs. On failure ReCreateEggDetail sets it again
    // through SetTutorial.
    EnableKeyback(false);
    gPlaySE(Se::Decide);
    // The request itself carries no machine, so the machine is selected before the scene is
    // pushed.
    nsEgg::SelectMachine(machine_);
    auto hatched = [this] {
        screen_.isChanged = true;
        hatchQuestion_->AnimeOut();
        EggVisbleDisable();
        // This still passes the copy made before the request, with the egg's data in it, as the
        // reply may have changed the machine itself.
        nsCharaChangeGeneration::FromHatchDirectToGeneration(this, machine_);
    };
    PushScene("hatch_t", false, CNetParam::create(nullptr, hatched, [this] { ReCreateEggDetail(); }));
}

void CEggDetailLayout::ThrowAway() {
    nsEgg::SelectMachine(machine_);
    // Runs on success only. The egg disappears and the result is shown; the tap on that message
    // leaves the screen.
    auto gone = [this] {
        screen_.isChanged = true;
        EggVisbleDisable();
        dumpResult_->AnimeIn();
    };
    PushScene("dump_egg_t", false, CNetParam::create(nullptr, gone));
    dumpQuestion_->AnimeOut();
}

void CEggDetailLayout::PushCommunicateShortCut(Time newHatchTime) {
    // The countdown jumps to the new time before the reply. The copy keeps the old time, from
    // which ReCreateEggDetail restores the countdown on failure. After a success ReInitialize
    // takes over the machine's new time.
    ReSetHatchTimeTxt(newHatchTime);
    // What was stored for sending must not stay for a later request, so it is cleared after
    // success, after failure and in the last function given to the request.
    auto forget = [] { tUserChara::Instance().ClearSendingParam(); };
    auto used = [this, forget] {
        forget();
        screen_.isChanged = true;
    };
    PushScene("hatch_shortcut_t", false,
              CNetParam::create(
                  nullptr, used, [this] { ReCreateEggDetail(); }, forget));
}

void CEggDetailLayout::UpdateGemEnoghDialog(Time now) {
    // The price depends on the time left at `now`. It becomes an int first, so that the difference
    // can go below zero. A price of 5 with 3 in hand leaves 2 missing and leads to the shortage
    // dialog; with 5 or more in hand the confirmation opens.
    const int missing =
        int(nsCharaHelper::CalcUseGem(machine_.hatchTime - now)) - CGameTool::MenuData::NumGem();
    if (missing > 0) return PushItemShortage(this, nsItemId::kFreeGem, missing);
    auto hatched = [this] {
        EggVisbleDisable();
        screen_.isChanged = true;
        shortcut_->AnimeOut();
    };
    PushScene("menu_hatchrightnowconfirm", false, CHatchNowParam::create(machine_.machineId, hatched));
}

// Puts the screen back as it was before the request: countdown from the copy, both dialogs gone
// without a movement, then the tutorial and the back key set afresh.
void CEggDetailLayout::ReCreateEggDetail() {
    tUserChara::Instance().ClearSendingParam();
    ReSetHatchTimeTxt(machine_.hatchTime);
    shortcut_->Terminate();
    hatchQuestion_->Show(false);
    SetTutorial();
}

// --- Leaving ---

void CEggDetailLayout::BackKey() {
    // No dialogs were made for an unknown egg, so there is nothing to close first.
    if (!shortcut_) return BackScene();
    // The first visible dialog takes the key. The result message isn't in the list: while it
    // shows, the key leaves the screen, just as its button does.
    for (CCommonDialog* dialog : {static_cast<CCommonDialog*>(shortcut_), dumpQuestion_, hatchQuestion_}) {
        if (!dialog->isVisible()) continue;
        // Its buttons are off while it opens or closes.
        Button* first = CAppUIUtil::GetButton(dialog->GetRoot(), 1);
        // The key is swallowed while the dialog moves, so that it neither closes twice nor leaves
        // the screen.
        if (first && !first->isEnabled()) return;
        gPlaySE(dialog == shortcut_ ? Se::Decide : Se::Cancel);
        // The shortcut dialog is closed through its own button handling, the questions by their
        // closing movement alone.
        return dialog == shortcut_ ? shortcut_->SimplePushCloseButton() : dialog->AnimeOut();
    }
    BackScene();
}

void CEggDetailLayout::BackScene() {
    // Only the first call leaves. A second one during the change of scene would pop the scene
    // below as well.
    if (std::exchange(isLeaving_, true)) return;
    gPlaySE(Se::Cancel);
    if (screen_.back == tAlienScreen::kToHome) {
        PopPushScene("glmenu", "menu_home", false);
    } else {
        // The list is told to update only if that is where this screen returns to; otherwise the
        // scene below gets no param.
        PopScene(false,
                 screen_.back == tAlienScreen::kToChangedList ? CUpdateListParam::create(true) : nullptr);
    }
    if (screen_.movesMenuBars) CGlobalMenuManager::ChangeAnime(eChangeAnime::ShowAll);
}

void CEggDetailLayout::ReplaceCharaDetail() {
    // Looked up again, as the parent may have left its slot since the panel was filled.
    if (auto parent = tUserChara::Instance().GetUserCharaBySlotId(machine_.parentSlotId)) {
        auto* detail = CCharaDetailParam::create();
        detail->Initialize(*parent, tCharaDetail::kOwn);
        // The way back and the mark for changes travel along, so the next screen can return to
        // where this one would have.
        detail->screen = screen_;
        detail->ownerId = tUserStatus::Instance().userId;
        ReplaceScene("menu_charadetail_custom", false, detail);
    }
    // Needed in both cases, because the tap has already faded the picture out. Without a parent it
    // brings this same screen back.
    gFadeIn();
}

Ref* eggOfMachine(const std::string& id) {
    // Initialize hides the menu bars, and movesMenuBars makes BackScene bring them back on
    // leaving.
    return CEggDetailParam::create(tAlienScreen{.movesMenuBars = true},
                                   tUserBreedMachine::Instance().Find(CStringTrait::Convert<int>(id)));
}

const CSceneFactoryMethod kScene("menu_eggdetail", SceneOf<CEggDetailLayout>, eggOfMachine);

}  // namespace
