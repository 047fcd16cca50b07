/*
 * Shows decks as pages of a horizontal pager and keeps the page in view up to date. Both Init
 * methods store the field effects first and then let InitCommon load the layout, build the pages
 * and draw them. Frames are filled on all pages, but figures, bonus marks and field effects only
 * on the current one, which CallBackMoveStart redraws when the deck changes. Deck numbers and page
 * indexes differ by first_: page 0 shows deck first_.
 */
#include "game/chara/deck/deck_design.h"

#include "game/app/base/text/texts.h"
#include "game/app/sound/sound.h"
#include "game/app/stage/action_util.h"
#include "game/app/stage/screen.h"
#include "game/chara/helper.h"
#include "game/data/master/event/colosseum_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/chara/deck_power.h"
#include "game/data/rules/chara/original_status.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/status.h"
#include "game/menu/routes/detail_openers.h"
#include "game/ui/chara/chara_spine.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/tap.h"
#include "game/ui/layout/text.h"
#include "game/ui/list/index_view.h"
#include "game/ui/touch/long_tap.h"

using namespace CAppUIUtil;

namespace {

constexpr int kSlots = CCharaDeckUtil::kSlots;

// Slots count from 0 but the widgets from 1, so slot 0 with "img_damage%d" is "img_damage1".
Widget* partOf(Widget* page, const char* format, int slot) {
    return GetWidget(page, FormatText(format, slot + 1));
}

// A member without a master record leaves the frame as it is.
void fillFrame(Widget* frame, const tUserCharaOne& chara) {
    const tCharaParam* record = chara.FindParam();
    if (!record) return;
    CImageTrait::LoadData(frame, "img_icn_str", record->GetRareImagePath());
    if (auto* creature = record->FindBaseParam())
        nsCharaHelper::SetElementIcon(frame, "img_icn_zok", creature->element);
    nsCharaHelper::SetCharaLevelTxt(&chara, GetText(frame, "txt_lv_num"));
    nsCharaHelper::SetLuckTxt(GetText(frame, "txt_recy_num"), &chara);
    Show(FindWidget(frame, "img_luck"), true);
}

}  // namespace

CDeckSelectDesign::CDeckSelectDesign() : decks_(&tUserChara::Instance(), &tUserDeck::Instance()) {}

CDeckSelectDesign::~CDeckSelectDesign() = default;

// Effects and bonuses have to be set before InitCommon, since that already draws the first page
// with them.
void CDeckSelectDesign::Init(Widget* layout, Node* node, tInitArgument argument,
                             const std::string& fieldEffectIds, const std::string& bonusWorldId) {
    fieldEffects_.SetIDs(fieldEffectIds);
    bonuses_ = CEventTrait::GetBonusChara<float>(CGameTool::NowTime(), bonusWorldId);
    InitCommon(layout, node, std::move(argument));
}

void CDeckSelectDesign::Init(Widget* layout, Node* node, tInitArgument argument,
                             const tColosseumParam* season) {
    if (season) {
        fieldEffects_.SetIDs(season->fieldEffectIds);
        fieldEffects_.GetParamToAccompanyBonusCharas(season->GetWorldParam());
    }
    InitCommon(layout, node, std::move(argument));
}

// At least one page is made even if the limit is 0, which also keeps the clamp in InitCommon
// valid. This version ignores the deck asked for; a subclass may start from it.
std::pair<int, int> CDeckSelectDesign::ChooseDecks(int) const {
    return {0, std::clamp(tUserDeck::Instance().deckLimit, 1, CCharaDeckUtil::kDecks)};
}

void CDeckSelectDesign::InitCommon(Widget* layout, Node* node, tInitArgument argument) {
    // Stored first because the steps below read the deck, the design bits and the callback from
    // it.
    argument_ = std::move(argument);
    root_ = node ? CAppTool::AddLayout(node, "UI/event_colosseum_party_3.json") : layout;
    auto [first, count] = ChooseDecks(argument_.deck);
    first_ = first;
    // With first 0 and 5 pages, a request for deck 7 opens deck 4.
    current_ = std::clamp(argument_.deck, first, first + count - 1);

    // This must come before the first UpdateViewDeckData, because the status areas stay hidden as
    // long as there is no model panel to clone.
    fieldEffects_.RegistOriginalPanel(root_.get());
    CreateScrollView(count);
    // The steps below count and index pages_, so they need a pager that was really built.
    if (!pager_) return;
    InitCheckBox();
    InitDeckChangeButton();
    UpdateAllDeckParams();
    UpdateViewDeckData();
    // Called directly, so that the arrows, the dots and the screen's callback are right for the
    // first page without a swipe sound.
    MoveStart_Common();
}

void CDeckSelectDesign::CreateScrollView(int pages) {
    // Pages are noted in the order in which the pager fills them, and pages_[i] is taken as deck
    // first_ + i from then on. The long tap keeps only the slot, since the deck is looked up
    // through current_ when it happens.
    auto fill = [this](Layout* page, int) {
        pages_.push_back(page);
        for (int slot = 0; slot < kSlots; ++slot) {
            Widget* mark = partOf(page, "img_damage%d", slot);
            Show(mark, false);
            CAppActionUtil::BalloonScaling(mark, 1, 1.05f);
            Widget* frame = partOf(page, "img_frm_char%d", slot);
            if (frame) LongTapEvent2(0.5f, frame, nullptr, [this, slot] { CallBackChara(slot); });
        }
    };
    pager_ = CGameTool::IndexView::CreateByPanel(GetLayout(root_.get(), "panel_1"), pages, fill,
                                                 /*loop=*/false, ScrollView::Direction::Horizontal);
    if (!pager_) return;
    pager_->setBounceEnabled(pages > 1);
    pager_->SetInitialIndex(current_ - first_);
    // Moving without firing, and before the listener is added, keeps the opening position from
    // counting as a turn of the page.
    pager_->MoveToIndex(current_ - first_, /*animated=*/false, /*fire=*/false);
    pager_->addEventListenerIndexMoveStart([this](UIIndexView*) { CallBackMoveStart(); });
}

void CDeckSelectDesign::InitCheckBox() {
    // Without the design bit the dots are built for zero pages.
    dots_.Build(GetCheckBox(root_.get(), "checkbox"), IsEnableDesignType(kCheckBoxes) ? pages_.size() : 0);
}

void CDeckSelectDesign::InitDeckChangeButton() {
    for (int step : {-1, 1}) {
        // current_ is read when the button is tapped, not when it is set up. A step past either
        // end is dropped by MoveIndex.
        auto turn = [this, step] { MoveIndex(current_ + step, /*animated=*/true); };
        CAppActionUtil::CursorLRMove(
            OnTap(root_.get(), step < 0 ? "button_scroll1" : "button_scroll2", Se::None, turn), step < 0);
    }
}

// The deck data is refreshed before anything is drawn from it. Redrawing alone doesn't run
// onMoveStart, so a caller that depends on it has to follow up itself.
void CDeckSelectDesign::ReInitialize(int deck) {
    if (!pager_) return;
    decks_.Refresh(&tUserChara::Instance(), &tUserDeck::Instance());
    UpdateAllDeckParams();
    UpdateViewDeckData();
    if (deck != -1) MoveIndex(deck, /*animated=*/true);
}

// --- Turning pages ---

void CDeckSelectDesign::MoveIndex(int deck, bool animated) {
    if (pager_ && deck >= first_ && deck - first_ < std::ssize(pages_))
        pager_->MoveToIndex(deck - first_, animated, /*fire=*/true);
}

void CDeckSelectDesign::CallBackMoveStart() {
    int deck = first_ + std::clamp<int>(pager_->GetCurrentIndex(), 0, pages_.size() - 1);
    // The exchange stores the new deck and compares it with the old one in one go, so a move that
    // ends on the same deck neither plays the sound nor rebuilds the figures.
    if (std::exchange(current_, deck) != deck) {
        gPlaySE("se_004_swipe");
        UpdateViewDeckData();
    }
    MoveStart_Common();
}

// The screen's callback comes last, when current_, the arrows and the dots already agree.
void CDeckSelectDesign::MoveStart_Common() {
    size_t page = current_ - first_;
    bool hasButtons = IsEnableDesignType(kMoveButtons);
    SetVisible(root_.get(), "button_scroll1", hasButtons && page > 0);
    SetVisible(root_.get(), "button_scroll2", hasButtons && page + 1 < pages_.size());
    dots_.Select(page);
    callIfSet(argument_.onMoveStart);
}

// --- What is on them. Only the page in view has figures. ---

void CDeckSelectDesign::UpdateAllDeckParams() {
    for (size_t page = 0; page < pages_.size(); ++page) {
        for (int slot = 0; slot < kSlots; ++slot) {
            if (auto chara = decks_.GetDeckCharaData(first_ + page, slot))
                fillFrame(partOf(pages_[page], "img_frm_char%d", slot), *chara);
        }
    }
}

void CDeckSelectDesign::UpdateViewDeckData() {
    ResetCharaSpine();
    Widget* page = pages_[current_ - first_];
    for (int slot = 0; slot < kSlots; ++slot) {
        // An empty slot still goes through the mark and the field effects below with null, which
        // hides them there.
        auto chara = decks_.GetDeckCharaData(current_, slot);
        if (chara) InitDeckCharaSpine(page, partOf(page, "img_frm_char%d", slot), slot, *chara);
        InitSpDamageChara(page, slot, chara.get());
        fieldEffects_.InitEnableDeckCharaUI(IsEnableFieldEffects(), partOf(page, "scroll_status_%d", slot),
                                            chara.get());
    }
    SetText(root_.get(), "txt_deck", tStringParam::ValueWithFormat("gDeckEditText_DeckNumber", current_ + 1));
    // A deck number at or beyond dpCount shows a power of 0 instead of being calculated.
    int power = current_ < tUserStatus::Instance().dpCount ? nsColosseum::Helper::CalcDeckPower(current_) : 0;
    SetText(root_.get(), "txt_totalpower_num", IsEnableDesignType(kPower) ? std::to_string(power) : "");
}

void CDeckSelectDesign::ResetCharaSpine() {
    // The list is emptied in the same step, so no pointer to a removed figure is left in figures_.
    for (CCharaSpine* figure : std::exchange(figures_, {})) figure->removeFromParent();
}

// The figure goes into the page's common stage rather than into its frame, with slot 0 drawn in
// front. Its place is therefore converted: a spot at x 300 beside a stage at 100 with scale 2
// becomes 100. This assumes that frame and stage have the same parent.
void CDeckSelectDesign::InitDeckCharaSpine(Widget* page, Widget* frame, int slot,
                                           const tUserCharaOne& chara) {
    Widget* stage = GetWidget(page, "panel_spinemng");
    Widget* place = GetWidget(frame, "panel_1");
    if (!stage || !place || !chara.FindParam()) return;
    CCharaSpine* figure = figures_.emplace_back(CCharaSpine::create());
    stage->addChild(figure, kSlots - slot);
    figure->Load(chara.FindParam());
    figure->SetOption(chara);
    // The constant counts in thousandths, so 500 would be half size.
    figure->setScale(tConstParam::Value("deckCharaScale", 1) / 1000.0f);
    // Not by way of the world: a screen that is just opening has no size there.
    figure->setPosition((frame->getTransform().apply(place->getPosition()) - stage->getPosition()) /
                        stage->getScaleX());
    figure->setFlippedX(true);
    figure->RequestAction(CCharaBase::eAction::Idle);
}

// The mark is hidden before the test for a member, so that an empty slot doesn't keep an old one.
// A bonus of 1.5 is written as "1.5" plus the unit text.
void CDeckSelectDesign::InitSpDamageChara(Widget* page, int slot, const tUserCharaOne* chara) {
    Widget* mark = partOf(page, "img_damage%d", slot);
    Show(mark, false);
    if (!chara) return;
    auto [bonus, hasBonus] = CEventTrait::GetBonusValue(bonuses_, CCharaOriginalStatus(*chara));
    Show(mark, hasBonus);
    SetText(mark, "txt_num", FormatText("%.1f", bonus) + tStringParam::Value("gCommonText_Scale"));
}

void CDeckSelectDesign::CallBackChara(int slot) {
    auto chara = decks_.GetDeckCharaData(current_, slot);
    if (!chara) return;
    if (IsEnableDesignType(kOwnDetail))
        CGameTool::Scene::PushCharaDetail(*chara, IsEnableDesignType(kDetailMovesBars), /*isInList=*/false);
    else
        CGameTool::Scene::PushCharaDetail_MyColosseum(*chara);
}

// Empty slots are skipped, so a position in the result isn't a slot number.
std::vector<std::string> CDeckSelectDesign::GetNowDeckCharaIDs() const {
    std::vector<std::string> ids;
    for (int slot = 0; slot < kSlots; ++slot)
        if (auto chara = decks_.GetDeckCharaData(current_, slot)) ids.push_back(chara->charaId);
    return ids;
}
