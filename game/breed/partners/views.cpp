/*
 * CBreedOpponentView fills what the rows of both views share and then calls BuildRow for the rest.
 * Its CollectRecords has to supply the candidates before rows are built, and PresetProductPanel
 * has to see the model first, because the badges are placed at positions read from it. Widgets are
 * looked up by name through FindPart, which remembers them for each panel, so filling a row again
 * needs no new search. Each way of choosing ends in ChoosePartner.
 */
#include "game/breed/partners/views.h"

#include "game/app/stage/screen.h"
#include "game/breed/params.h"
#include "game/breed/rules.h"
#include "game/chara/helper.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/rules/labels.h"
#include "game/menu/dialog_node.h"
#include "game/menu/routes/detail_openers.h"
#include "game/menu/routes/profile_openers.h"
#include "game/social/player_panel.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/string_trait.h"

namespace nsMenu::nsBreed {
namespace {

using tCandidate = CFriendSort::tSortData;

// The third badge stands for either of two bits. The order here also decides which badge gets the
// first place.
constexpr std::pair<const char*, unsigned> kBadges[] = {
    {"img_brd1", tBreedBitParam::kCross},
    {"img_brd2", tBreedBitParam::kEvolution},
    {"img_brd3", tBreedBitParam::kSpecial | tBreedBitParam::kMiracleMutation},
};

}  // namespace

void ChoosePartner(CMenuDialogBaseNode* screen, const tCandidate& candidate) {
    gPlaySE(Se::Decide);
    // The fee comes from the option value that the row was written from, so the next screen gets
    // the same amount as the player saw.
    const unsigned fee = gValueToDetail(candidate.OptionValue()).fee;
    screen->PopScene(true, CBreedChoiceParam::create(tBreedChoice::kPartner, *candidate.GetData(),
                                                     candidate.GetFriendType(), fee));
}

// --- What both have ---

unsigned CBreedOpponentView::CollectRecords(tCandidates records) {
    records_ = std::move(records);
    return records_.size();
}

void CBreedOpponentView::PresetProductPanel(Layout* model) {
    // A badge that the model lacks adds no position, so the places are numbered by the badges
    // found.
    for (auto [name, bits] : kBadges)
        if (Widget* badge = CAppUIUtil::FindWidget(model, name)) badgePlaces_.push_back(badge->getPosition());
}

void CBreedOpponentView::BuildProductPanel(Layout* panel, unsigned index) {
    // A panel beyond the end of the list is left as it is.
    if (index >= records_.size()) return;
    const tCandidate& candidate = records_[index];
    const tFriendData& player = *candidate.GetData();
    const tOptionDetail detail = gValueToDetail(candidate.OptionValue());
    // The closures copy the candidate, because CollectRecords replaces records_ and a reference
    // into it would dangle.
    auto choose = [this, candidate] { ChoosePartner(parent_, candidate); };

    CAppUIUtil::OnTap(panel, Se::None, choose);
    if (auto* picture = Part<ImageView>(panel, "img_icon_2")) {
        CImageTrait::SetData(picture, picture->getName(), player);
        CFriendWidget::FriendTypeSetUp(picture, candidate.GetFriendType());
        // A short tap on the picture chooses like the rest of the row; a long one opens the
        // player's profile.
        SetTapEvent(picture, choose, WithSound(Se::Tap, [this, candidate] {
                        nsProfileDetail::PushScene(parent_, nsProfileDetail::kBreedOpponent,
                                                   *candidate.GetData());
                    }));
    }
    Write(panel, "txt_name", player.name);
    Write(panel, "txt_money_num", CStringTrait::ConvertWithComma(detail.fee));
    nsCharaHelper::SetCharaLevelTxt(player.Chara_Combat().get(), Part<TextBMFont>(panel, "txt_lv"));
    PlaceBadges(panel, detail.progress);
    BuildRow(panel, candidate);
}

// Without gaps.
void CBreedOpponentView::PlaceBadges(Layout* panel, unsigned progress) {
    // Counts only the badges shown. With kEvolution and kSpecial but not kCross, img_brd1 is
    // hidden, img_brd2 moves to place 0 and img_brd3 to place 1. A panel mustn't have a badge that
    // the model lacks, or the count could pass the end of badgePlaces_.
    size_t place = 0;
    for (auto [name, bits] : kBadges) {
        Widget* badge = FindPart(panel, name);
        if (!badge) continue;
        badge->setVisible(progress & bits);
        if (progress & bits) badge->setPosition(badgePlaces_[place++]);
    }
}

Widget* CBreedOpponentView::FindPart(Layout* panel, std::string_view name) {
    // A failed search is remembered as null and not repeated, so a widget added to the panel after
    // its first lookup under that name stays unknown.
    auto [entry, isNew] = parts_[panel].try_emplace(name);
    if (isNew) entry->second = CAppUIUtil::FindWidget(panel, name);
    return entry->second;
}

void CBreedOpponentView::Write(Layout* panel, std::string_view name, const std::string& text) {
    // A widget that is missing or of another class is passed over.
    if (auto* widget = Part<TextBMFont>(panel, name)) widget->setString(text);
}

// Both closures own a copy of the candidate, so they stay valid when the list is replaced.
void CBreedOpponentView::BindAlien(Widget* picture, const tCandidate& candidate) {
    SetTapEvent(
        picture, [this, candidate] { ChoosePartner(parent_, candidate); }, WithSound(Se::Tap, [candidate] {
            CGameTool::Scene::PushCharaDetail_Other(candidate.GetData(), false);
        }));
}

// --- As players ---

void CBreedOpponentUserView::BuildRow(Layout* panel, const tCandidate& candidate) {
    const tFriendData& player = *candidate.GetData();
    if (auto* icon = Part<ImageView>(panel, "img_icon_1")) {
        // The creature is used without a check, relying on nsBreed::CollectRecords having dropped
        // friends without a known one.
        CImageTrait::SetData(icon, icon->getName(), *player.Chara_Combat());
        BindAlien(icon, candidate);
    }
    CImageTrait::LoadData(Part<ImageView>(panel, "img_icon_man"), CGameTool::GetSexIconPath(player.sex));
    Write(panel, "txt_rank_num", std::to_string(player.level));
    Write(panel, "txt_comment_1", player.comment);
}

// --- By their traits ---

void CBreedOpponentDnaView::PresetProductPanel(Layout* model) {
    // The base must still be called, as it gathers the badge positions that PlaceBadges needs.
    CBreedOpponentView::PresetProductPanel(model);
    CAppTool::AddLayout(CAppUIUtil::FindWidget(model, "panel_dna"), "UI/chara_personal_3.json");
}

void CBreedOpponentDnaView::BuildRow(Layout* panel, const tCandidate& candidate) {
    const auto alien = candidate.GetData()->Chara_Combat();
    const tCharaParam* record = alien->FindParam();
    // Leaves the row with just the shared parts. FindBaseParam below has no such check and relies
    // on the filter in nsBreed::CollectRecords.
    if (!record) return;
    if (auto* picture = Part<ImageView>(panel, "img_chara")) {
        CImageTrait::SetData(picture, picture->getName(), record->GetDexIconPath(),
                             "chara/chr_loading_dex.png");
        BindAlien(picture, candidate);
    }
    CImageTrait::LoadData(Part<ImageView>(panel, "img_icn_star"), record->GetRareImagePath());
    nsCharaHelper::SetElementIcon(Part<ImageView>(panel, "img_icn_zok"), record->FindBaseParam()->element);
    if (auto* place = Part<Layout>(panel, "panel_dna"))
        boards_[panel].Initialize(place, candidate.GetData()->userId, *alien, false);
}

}  // namespace nsMenu::nsBreed
