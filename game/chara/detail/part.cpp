/*
 * Builds the parts that the select type asks for and keeps them in step with one copy of the
 * alien. A table pairs bits with a maker; the list walks it once, hides the widgets of parts left
 * out, and makes, attaches and initializes the others. Parts read the layout, the alien, its
 * status and the actions through their list, so a refresh first replaces the copy and then runs
 * through the parts in table order. A tap on one of the two panels is put to both, and the result
 * is saved.
 */
#include "game/chara/detail/part.h"

#include "game/chara/growth/care_rules.h"
#include "game/data/device/save_data.h"

namespace nsCharaParts {
namespace {

struct tPartType {
    unsigned bits;  // of the select type: any of them
    Maker* make;
    std::vector<const char*> widgets;  // hidden when the part is left out
    CPartsUIList::ePanel panel = CPartsUIList::kNoPanel;
};

using enum tCharaDetail::eSelectBit;

// In the order in which they are shown anew and asked for the back key.
const tPartType kPartTypes[] = {
    {kLockPart, MakePartsLockButton, {"button_lok"}},
    {kTitlesPart, MakePartsTitles},
    {kModelPart, MakePartsSpine},
    {kPersonalityPart, MakePartsOtherStatus},
    {kMainStatusPart, MakePartsMainStatus},
    {kBreedPart, MakePartsBreed, {"button_breed"}},
    {kSpeechPart, MakePartsFlaver, {"panel_speech"}},
    {kInfoPart, MakePartsInfo, {"panel_flaver"}},
    {kSkillPart, MakePartsSpAtk, {"button_spatk", "panel_skill"}, CPartsUIList::kSkillPanel},
    {kEggPart, MakePartsEggIcon, {"img_egg", "img_txtfrm2"}},
    {kFamilyTreePart, MakePartsFamilyTreeButton, {"button_kkz"}},
    {kFeedingPart, MakePartsFeed, {"panel_grow_food"}},
    {kFeedingPart, MakePartsSpFeed, {"panel_grow_special"}},
    {kTrainingPart, MakePartsStrength, {"panel_grow_training"}},
    {kOwnerPart, MakePartsProfile, {"panel_face"}},
    {kLuckPart, MakePartsLuck, {"txt_luck"}},
    {kEvolutionPart, MakePartsEvolPossibility, {"img_evol", "img_evol_miracle"}},
    {kAwakeningPart, MakePartsAwake, {"img_icon_3"}},
    {kEditableDnaPart | kDnaPart, MakePartsDNA, {"button_personal", "panel_dna"}, CPartsUIList::kDnaPanel},
};

}  // namespace

// These four go through list_, which is set after the part has been made. They work from Init on,
// but not in a constructor or in the node's init.
Widget* CCharaDetailPartsUI::Root() const { return list_->root_.get(); }
const tCharaDetail& CCharaDetailPartsUI::Detail() const { return list_->detail_; }
const tActions& CCharaDetailPartsUI::Actions() const { return list_->actions_; }
const CCharaOriginalStatus& CCharaDetailPartsUI::Status() const { return list_->status_; }

bool CPartsUIList::init(Widget* root, const tCharaDetail& detail, tActions actions) {
    if (!detail.chara) return false;
    root_ = root;
    detail_ = detail;
    actions_ = std::move(actions);
    // Must precede the loop, since the parts read the alien and its status in Init.
    Take(*detail.chara);

    for (const tPartType& type : kPartTypes) {
        // One bit of several is enough: the DNA part is made for the editable kind as well as for
        // the other.
        if (!detail.Has(type.bits)) {
            for (const char* name : type.widgets) CAppUIUtil::Show(CAppUIUtil::FindWidget(root, name), false);
            continue;
        }
        CCharaDetailPartsUI* part = type.make();
        // The link comes before Init, which needs it. The list owns the part as a child; parts_
        // and panels_ only point to it.
        part->list_ = this;
        addChild(part);
        parts_.push_back(part);
        if (type.panel != kNoPanel) panels_[type.panel] = part;
        part->Init();
    }
    // A saved number beyond the panels is cut down to kNoPanel, so 7 becomes 2 and both stay
    // closed. The panels start closed, so this tap opens the saved one, and it has to wait until
    // their Init has found the widgets.
    TapPanel(ePanel(std::min<int>(tSaveData::Instance().GetOpenGroupInfo(), kNoPanel)));
    return true;
}

void CPartsUIList::Take(const tUserCharaOne& chara) {
    // A copy of its own, so the parts see one steady state until the next refresh. References got
    // from Chara() should not be kept across it, as the old copy may be freed here.
    detail_.chara = std::make_shared<tUserCharaOne>(chara);
    status_.SetData(nsChara::DNA::WithoutPendingReleases(*detail_.chara));
    status_.CalcDNAParamForMenu();
}

void CPartsUIList::ReInit(eUpdateType type, const tUserCharaOne& chara) {
    Take(chara);
    for (auto* part : parts_) part->ReInit(type);
}

bool CPartsUIList::KeyBack() {
    // Stops at the first part that takes the key, so the order of the table decides.
    return std::ranges::any_of(parts_, [](auto* part) { return part->KeyBack(); });
}

void CPartsUIList::TapPanel(ePanel tapped) {
    ePanel open = kNoPanel;
    // Both are asked, without stopping at the first, since the one not tapped has to close. With
    // the skill panel open, a tap on DNA closes the first and opens the second; another tap on DNA
    // leaves both closed and saves kNoPanel.
    for (ePanel panel : {kSkillPanel, kDnaPanel})
        if (panels_[panel] && panels_[panel]->TapGroupUniq(panel == tapped)) open = panel;
    tSaveData::Instance().SetOpenGroupInfo(open);
}

}  // namespace nsCharaParts
