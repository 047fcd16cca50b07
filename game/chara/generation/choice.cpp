// "menu_charachangegeneration": the child between its parents, with what is new in its DNA. The player keeps
// the child or his own parent; there is no other way out.
#include "engine/action/actions.h"
#include "game/app/base/text/texts.h"
#include "game/app/platform/sdk_utils.h"
#include "game/app/scene/fade.h"
#include "game/chara/egg/egg_rules.h"
#include "game/chara/generation/generation.h"
#include "game/chara/growth/ancestor_card.h"
#include "game/chara/hatch/hatch_directions.h"
#include "game/chara/helper.h"
#include "game/chara/model.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/chara/dna_param.h"
#include "game/data/master/goods/item_ids.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/chara/original_status.h"
#include "game/data/user/chara/souvenir.h"
#include "game/data/user/chara/tree.h"
#include "game/data/user/status.h"
#include "game/menu/bars/background.h"
#include "game/menu/item_view.h"
#include "game/menu/routes/detail_openers.h"
#include "game/menu/routes/params/chara/generation_change.h"
#include "game/menu/routes/scene_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/menu/tutorial/tutorial_steps.h"
#include "game/net/net_param.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/layout/text.h"

using namespace nsCharaChangeGeneration;

namespace {

// The first request counts as a try, so the tree is asked for three times at most.
constexpr int kTreeTries = 3;

// Who stays. The values are indices into kChoiceLooks and checkModels_, so all three must keep the
// same order.
enum eStays { kChild, kParent };

// The question and the label are names of strings, the frame is an image.
struct tChoiceLook {
    const char *question, *label, *frame;
};
constexpr tChoiceLook kChoiceLooks[] = {
    {"gGeneration_Check_Child", "Child", "bar_bar01.png"},
    {"gGeneration_Check_Parent", "Parent", "bar_bar06.png"},
};

// The effect becomes a child of the place and is owned by it. Returns null if there is no place,
// which lets callers pass on a lookup that found nothing.
CAppXae* playLooped(Widget* place, const char* name) {
    if (!place) return nullptr;
    CAppXae* effect = CAppXae::create(name);
    effect->setName(name);
    effect->setPosition(0, 0);
    place->addChild(effect);
    effect->Play();
    effect->SetLabelLoop("loop", "loop_out");
    return effect;
}

// With its feet on the middle of the panel's lower edge.
CCharaMenu* addModel(Widget* panel, const std::string& charaId) {
    CCharaMenu* model = nsCharaHelper::AddModel(panel, charaId);
    if (model) model->setPosition(panel->getContentSize().width / 2, 0);
    return model;
}

// For a character whose full data is at hand, which SetOption then applies to the model. The
// partner is known only from a tree entry and gets the overload above.
CCharaMenu* addModel(Widget* panel, const tUserCharaOne& chara) {
    CCharaMenu* model = addModel(panel, chara.charaId);
    if (model) model->SetOption(chara);
    return model;
}

std::string nameOf(const tUserCharaOne& chara) {
    const tCharaParam* record = chara.FindParam();
    // A character without a master record gets an empty name, so that the texts around it can
    // still be built.
    return record ? record->GetName() : "";
}

// Works in two stages. Initialize loads the hidden layout and requests the family tree; when the
// screen comes back on top, ReInitialize has FindTree ask again or fill and show the screen. From
// then on a choice opens check_, its Yes sends the choice, the reply opens a result dialog, and
// the button of that leads to the detail of the one who stayed.
class CCharaChangeGeneration : public CMenuDialogBaseNode {
public:
    bool Initialize(Ref* param);
    void ReInitialize(Ref*) {
        // check_ also marks the screen as filled. Coming back later, for example from the
        // generation detail, must not add the models and dialogs a second time.
        if (!check_) FindTree();
    }

private:
    void RequestTree();
    void FindTree();
    void InitChara();
    void InitAncestor(Widget* panel, const std::optional<tTreeData>& ancestor);
    void InitDna(Widget* panel);
    void InitializeDialog();
    void InitTitleXae();
    void SetTutorial();

    void ChangeGenerationCallback(eStays stays);
    void CloseCheck();
    void LeaveCharaCallback(eStays stays);
    void GenerationSuccess(eStays stays);
    void PopPushCharaDetial(int slotId);

    // Copies: the reply takes one of the two away and empties the machine.
    tUserBreedMachineData machine_;
    tUserCharaOne parent_, child_;
    CDirectionHatchedChara::eAnimeType birth_ = CDirectionHatchedChara::kHatched;
    // Either stays empty if no reply held such an entry. An empty partner is what makes FindTree
    // ask again.
    std::optional<tTreeData> ownEntry_, partnerEntry_;
    int treeTries_ = 0;

    CCharaDNABoard_Custom board_;
    CFamilyTreeDetail* card_ = nullptr;
    CCommonDialog* check_ = nullptr;  // null until the screen is filled
    // Indexed by eStays; null where a model could not be added.
    std::array<CCharaMenu*, 2> checkModels_{};
    // True from the end of the opening animation until the player confirms or cancels. CloseCheck
    // and the tutorial's last step go by it.
    bool isCheckOpen_ = false;
    CDialogSlot error_;
};

bool CCharaChangeGeneration::Initialize(Ref* param) {
    nsMenu::nsGlobal::gShowHomePlanet();
    auto* given = CGenerationChangeParam::Of(param);
    auto machine = given ? tUserBreedMachine::Instance().Find(given->machineId) : nullptr;
    // Gives up before a layout is loaded or a request is made.
    if (!machine) return false;
    machine_ = *machine;
    birth_ = nsDirectHatchedChara::DirectType(machine_);
    if (auto parent = tUserChara::Instance().GetUserCharaBySlotId(machine_.parentSlotId)) parent_ = *parent;
    if (auto child = tUserChara::Instance().GetUserCharaBySlotId(machine_.childSlotId)) child_ = *child;

    CMenuDialogBase::Initialize(this, "UI/chara_choose_generations.json");
    AnimeMode(nAnimeMode::None);
    // Stays hidden until FindTree has filled it, or the bare layout would show during the
    // requests.
    Show(false);
    // These two are silent because ChangeGenerationCallback plays the sound itself, also when the
    // tutorial calls it.
    OnTap("button_1", Se::None, [this] { ChangeGenerationCallback(kChild); });
    OnTap("button_2", Se::None, [this] { ChangeGenerationCallback(kParent); });
    OnTap("button_info", Se::Tap,
          [this] { PushScene("chara_generation_detail", true, CGenerationDetailParam::create(machine_)); });
    // Closes the confirmation but never the screen. It is registered without a sound since
    // CloseCheck plays one, and only if there was something to close.
    OnBackKey([this] { CloseCheck(); }, Se::None);
    RequestTree();  // always: the tree that is there may be anybody's
    return true;
}

void CCharaChangeGeneration::RequestTree() {
    ++treeTries_;
    tUserTree& tree = tUserTree::Instance();
    // Emptied before each try, so that FindTree can't mistake entries of an earlier request for
    // this egg's parents.
    tree.Clear();
    tree.ClearSendParam();
    tree.sendSlotId = machine_.childSlotId;
    tree.sendUqId = machine_.uqValue;
    // No callbacks are given: success and failure both come back through ReInitialize, and
    // FindTree tells them apart by whether the partner is there.
    PushScene("treeonlyparent_t", false, CNetParam::create());
}

void CCharaChangeGeneration::FindTree() {
    tUserTree& tree = tUserTree::Instance();
    // An entry with the player's own user id is his parent's, any other the partner's. If a side
    // has several, the last one wins. What an earlier try found is kept when a later reply lacks
    // it.
    for (const tTreeData& entry : tree.trees)
        (entry.userId == tUserStatus::Instance().userId ? ownEntry_ : partnerEntry_) = entry;
    // After the first and second try a missing partner leads to another request; after the third
    // the screen opens without one.
    if (!partnerEntry_ && treeTries_ < kTreeTries) return RequestTree();
    tree.ClearSendParam();

    InitChara();
    InitializeDialog();
    Show(true);
    // The callback holds a reference, so the screen outlives the wait for the fade. The title
    // effect and the tutorial start there and are not played behind the fade.
    gFadeInNext([held = RefPtr(this)] {
        held->InitTitleXae();
        held->SetTutorial();
        CGameTool::Scene::PushGetSpaceShipDialog();
    });
    // The choice can be made without the partner.
    if (!partnerEntry_) error_.Tell(tStringParam::ValueConvertByBR("FamilyTree_AcquisitionError"));
}

// --- What is shown ---

void CCharaChangeGeneration::InitChara() {
    // One card serves both ancestors; a tap opens it with the entry of that side.
    addChild(card_ = CFamilyTreeDetail::create());
    Layout *parent = GetLayout("panel_parent"), *child = GetLayout("panel_child"),
           *partner = GetLayout("panel_partner");
    if (!parent || !child || !partner) return;
    auto stage = [](Widget* panel) { return CAppUIUtil::GetWidget(panel, "panel_chara"); };

    addModel(stage(parent), parent_);
    InitAncestor(parent, ownEntry_);
    // Without an entry the partner's panel is left without a model, and InitAncestor gives it no
    // tap.
    if (partnerEntry_) addModel(stage(partner), partnerEntry_->charaId);
    InitAncestor(partner, partnerEntry_);

    addModel(stage(child), child_);
    CAppUIUtil::SetText(child, "txt_name", nameOf(child_));
    InitDna(child);
    nsCharaHelper::SetLuck(child, &child_);
    CCharaOriginalStatus status;
    status.SetData(child_);
    nsCharaHelper::SetRareImg(child, "img_rare", status);
}

void CCharaChangeGeneration::InitAncestor(Widget* panel, const std::optional<tTreeData>& ancestor) {
    // The lambda keeps its own copy of the entry, so clearing tUserTree later does not affect the
    // card.
    if (ancestor)
        CAppUIUtil::OnTap(panel, "panel_tap", Se::Tap, [this, ancestor] { card_->Open(*ancestor); });
}

// Sets up the DNA board and marks what the child has beyond the player's own parent. The partner's
// DNA plays no part in the comparison.
void CCharaChangeGeneration::InitDna(Widget* panel) {
    board_.Initialize(panel, tUserStatus::Instance().userId, child_, /*releaseAllowed=*/false);
    std::vector<CAppXae*> marks;
    for (size_t i = 0; i < child_.dnaIds.size(); ++i) {
        // An empty slot, or an id without a master record, counts as known and gets no mark.
        const tDNAParam* dna = child_.dnaIds[i].empty() ? nullptr : tDNAParam::Find(child_.dnaIds[i].c_str());
        const eDnaType type = dna ? CheckDnaType(parent_, *dna) : eDnaType::Known;
        if (type == eDnaType::Known) continue;
        const bool isNew = type == eDnaType::New;
        // The widgets are numbered from 1: new DNA at index 0 is marked in panel_txt_new_1, and
        // DNA at index 2 that is neither known nor new in panel_txt_lvup_3.
        Widget* place =
            CAppUIUtil::GetWidget(panel, FormatText(isNew ? "panel_txt_new_%d" : "panel_txt_lvup_%d", i + 1));
        if (CAppXae* mark = playLooped(place, isNew ? "ff001_010" : "ff001_011")) marks.push_back(mark);
    }
    // The list is copied into the function because the local one ends with this method. The
    // effects themselves belong to the panel's widgets. They are hidden as long as the board shows
    // its detail.
    board_.onView = [marks](bool isDetail) {
        for (CAppXae* mark : marks) mark->setVisible(!isDetail);
    };
}

// Builds the one confirmation that serves both choices. Only No is wired here; Yes depends on the
// choice and is wired when the dialog opens.
void CCharaChangeGeneration::InitializeDialog() {
    check_ = CCommonDialog::create("UI/chara_choose_generations_dialog_2.json", CCommonDialog::kHidden);
    addChild(check_);
    check_->Name("txt_1", gCommonText_Yes);
    check_->Name("txt_2", gCommonText_No);
    check_->OnTap(2, Se::None, [this] { CloseCheck(); });
    Widget* stage = CAppUIUtil::GetWidget(check_->GetRoot(), "panel_chara");
    // Both models stand in the same place, and ChangeGenerationCallback shows one of them. The
    // order has to be that of eStays.
    checkModels_ = {addModel(stage, child_), addModel(stage, parent_)};
}

void CCharaChangeGeneration::InitTitleXae() {
    // Every birth that is neither mutated nor evolved gets the last effect.
    playLooped(GetWidget("panel_hatching"), birth_ == CDirectionHatchedChara::kMutated   ? "ff001_002"
                                            : birth_ == CDirectionHatchedChara::kEvolved ? "ff001_003"
                                                                                         : "ff001_001");
}

void CCharaChangeGeneration::SetTutorial() {
    if (!CTutorialUtil::IsNeedTutorial(CTutorialUtil::kGeneration)) return;
    // The back key would close the confirmation that the last step points at.
    EnableKeyback(false);
    constexpr int kMessages = 6;
    std::vector<tTutorialStep> steps;
    // Six texts, Tutorial_Generation_00 to Tutorial_Generation_05, come before the two guided
    // taps.
    for (int i = 0; i < kMessages; ++i)
        steps.push_back(
            {.text = tStringParam::ValueConvertByBR(FormatText("Tutorial_Generation_%02d", i).c_str())});
    steps.push_back({.target = [this] { return GetButton("button_1"); },
                     .then = [this] { ChangeGenerationCallback(kChild); }});
    // The confirmation is still sliding in after the tap before, so this step waits for the flag
    // that the end of the animation sets. The button is looked up in the dialog, not in the
    // screen's own layout.
    steps.push_back({.ready = [this] { return isCheckOpen_; },
                     .target = [this] { return CAppUIUtil::GetButton(check_->GetRoot(), 1); },
                     .then = [this] { LeaveCharaCallback(kChild); }});
    CTutorialTrait::Lead(CTutorialUtil::kGeneration, std::move(steps));
}

// --- The choice ---

void CCharaChangeGeneration::ChangeGenerationCallback(eStays stays) {
    // The buttons are wired before the tree has arrived, but the dialog they open exists only
    // after it.
    if (!check_) return;
    gPlaySE(Se::Decide);
    // The dialog still has the look of the last choice, so the model, frame, label and question
    // are all set anew.
    for (eStays who : {kChild, kParent})
        if (checkModels_[who]) checkModels_[who]->setVisible(who == stays);
    const tChoiceLook& look = kChoiceLooks[stays];
    Widget* root = check_->GetRoot();
    CAppUIUtil::SetImageAuto(root, "img_child_frm", look.frame);
    CAppUIUtil::SetText(root, "txt_child", tStringParam::Value(look.label));
    CAppUIUtil::SetText(root, "txt_main", tStringParam::ValueWithFormat(look.question), true);

    // Only a child of the same kind takes them over.
    const bool losesAwakening =
        stays == kChild && parent_.TimesAwakened() != 0 && child_.charaId != parent_.charaId;
    // The empty text is needed too: after looking at the child and cancelling, the warning would
    // otherwise still be there when the parent is chosen.
    const std::string warning =
        losesAwakening ? tStringParam::ValueConvertByBR("Chara_Warning_Reset_Awake") : "";
    if (TextBMFont* caution = CAppUIUtil::SetText(root, "txt_caution", warning, true)) {
        // The endless blinking of an earlier opening is still attached to the label and would run
        // against the new one.
        caution->stopAllActions();
        caution->setOpacity(0);
        // Half a second in and half a second out, so one blink takes a second.
        caution->runAction(
            RepeatForever::create(Sequence::create({FadeIn::create(0.5f), FadeOut::create(0.5f)})));
    }
    // Yes has to carry the choice of this opening, not that of the one before.
    check_->OnTap(1, Se::None, [this, stays] { LeaveCharaCallback(stays); });
    // Set only when the animation has ended, so the back key has no effect while the dialog is
    // still opening.
    check_->AnimeIn([this] { isCheckOpen_ = true; });
}

void CCharaChangeGeneration::CloseCheck() {
    // Tests and clears the flag in one step: a second press during the closing animation finds it
    // false and neither plays the sound nor closes again.
    if (!std::exchange(isCheckOpen_, false)) return;
    gPlaySE(Se::Cancel);
    check_->AnimeOut();
}

void CCharaChangeGeneration::LeaveCharaCallback(eStays stays) {
    gPlaySE(Se::Decide);
    // From here on the back key finds nothing to cancel, though the dialog is still on its way
    // out.
    isCheckOpen_ = false;
    check_->AnimeOut();
    // The slot sent is that of the one who stays.
    tUserChara::Instance().sendSlotId = stays == kParent ? machine_.parentSlotId : machine_.childSlotId;
    nsEgg::SelectMachine(machine_);
    tUserSouvenir::Instance().rewards.clear();  // of an earlier sale
    PushScene("changegeneration_t", false,
              CNetParam::create(nullptr, [this, stays] { GenerationSuccess(stays); }));
}

// Runs after the reply, so names and slots come from the copies made in Initialize and not from
// the user data, which may no longer hold both characters.
void CCharaChangeGeneration::GenerationSuccess(eStays stays) {
    CCommonDialog* result;
    if (stays == kParent) {
        const auto& rewards = tUserSouvenir::Instance().rewards;
        // The first gold entry among the rewards of this reply is shown; if there is none, the
        // amount is 0.
        auto gold = std::ranges::find(rewards, std::string_view(nsItemId::kGold), &tRewardData::rewardId);
        result = CCommonDialog::create("UI/dialog_common_consumption.json", CCommonDialog::kHidden);
        result->Name("txt_1", CStringTrait::Escape(gGeneration_ParentResult));
        CItemView(result->GetRoot()).Gold(gold != rewards.end() ? gold->num : 0);
        result->Name("txt_gld", tStringParam::Value("ObtainGold"));
        // The layout's buttons are hidden first, then the single button_3 is brought back as the
        // only way on.
        result->VisibleButton(false);
        result->Visible("button_3", true);
        result->Name("txt_3", gCommonText_Yes);
        result->OnTap(3, Se::None, [this] { PopPushCharaDetial(machine_.parentSlotId); });
    } else {
        result = CCommonDialog::Message(FormatText(gGeneration_ChildResult, nameOf(child_), nameOf(parent_)),
                                        gCommonText_Yes, CCommonDialog::kHidden);
        result->OnTap(1, Se::None, [this] { PopPushCharaDetial(machine_.childSlotId); });
    }
    addChild(result);
    result->AnimeIn();
}

void CCharaChangeGeneration::PopPushCharaDetial(int slotId) {
    if (CTutorialUtil::IsNeedTutorial(CTutorialUtil::kFirstBattle))
        Orul10n::SDKUtils::trackEventTutorial2(tUserStatus::Instance().userId);
    auto chara = tUserChara::Instance().GetUserCharaBySlotId(slotId);
    // With no character in the slot there is no detail to open, so the result dialog stays up.
    if (!chara) return;
    gPlaySE(Se::Decide);
    // The scene changes when the fade out has ended, so the switch itself is not seen.
    gFadeOut([chara] { CGameTool::Scene::ToCharaDetail_My(*chara); });  // which fades in
}

// Lets the scene be opened with an id given as text: "7" becomes the parameter for machine 7.
Ref* machineOf(const std::string& id) {
    return CGenerationChangeParam::create(uint32_t(CStringTrait::Convert<int>(id)));
}

const CSceneFactoryMethod kScene("menu_charachangegeneration", SceneOf<CCharaChangeGeneration>, machineOf);

}  // namespace
