// The two sides of the main screen: the player with the alien that is to breed, and the partner.
#include "engine/action/actions.h"
#include "game/app/base/text/text_format.h"
#include "game/app/sound/sound.h"
#include "game/app/stage/nodes.h"
#include "game/app/stage/screen.h"
#include "game/breed/main/breed_main.h"
#include "game/breed/main/dna_panel.h"
#include "game/breed/rules.h"
#include "game/data/rules/labels.h"
#include "game/data/rules/menu_data.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/status.h"
#include "game/social/player_panel.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"

namespace nsMenu::nsBreed {
namespace {

// As the names of their widgets end.
constexpr int kOwnSide = 1, kPartnerSide = 2;
constexpr int kOpenerZ = 3, kDnaZ = 12;
constexpr float kSlideSeconds = 1;
constexpr int kSlideEase = 23;

// By mode.
constexpr CBreedCharaSwipe::eListType kListTypes[] = {CBreedCharaSwipe::kStranger, CBreedCharaSwipe::kFriend,
                                                      CBreedCharaSwipe::kGiven};

// Widget names are put together from a stem and the side, so side 2 fills "txt_name_2" inside
// "panel_window2". Only "img_icon_man" has no number and is told apart by the window it is looked
// up in.
Widget* fillWindow(Widget* root, int side, const tProfileData& player) {
    auto named = [side](const char* name) { return name + std::to_string(side); };
    Widget* window = CAppUIUtil::GetWidget(root, named("panel_window"));
    CAppUIUtil::SetText(window, named("txt_name_"), player.name);
    CAppUIUtil::SetText(window, named("txt_comment_"), player.comment);
    CAppUIUtil::SetText(window, named("txt_rank_num_"), std::to_string(player.level));
    CAppUIUtil::SetImageAuto(window, "img_icon_man", CGameTool::GetSexIconPath(player.sex));
    CImageTrait::SetData(window, named("img_icon"), player);
    return window;
}

std::shared_ptr<tUserCharaOne> ownAlien(int slotId) {
    return tUserChara::Instance().GetUserCharaBySlotId(slotId);
}

// Gives a search result the same type as a friend, so that SetOpponentData can treat both alike.
// Of the alien only the id, level and siValue are filled in.
tFriendData asPlayer(const tBreedTargetResult& found) {
    tFriendData player;
    static_cast<tProfileData&>(player) = found;
    player.userId = found.userId;
    player.AddCharaOne(0, {.charaId = found.charaId, .level = found.charaLevel, .siValue = found.siValue});
    return player;
}

}  // namespace

// The panel becomes a child of its opener, so hiding "panel_dna_open_1" or "panel_dna_open_2"
// hides it too. When creation fails the caller keeps null and tries again with the next alien it
// shows.
CBreedDNA* CBreedMain::AddDnaPanel(int side) {
    Layout* opener = GetLayout(FormatText("panel_dna_open_%d", side));
    CBreedDNA* panel =
        CBreedDNA::create(opener, GetLayout(FormatText("panel_dna_%d", side)),
                          side == kOwnSide ? CBreedDNA::eSide::Own : CBreedDNA::eSide::Partner);
    if (!panel) return nullptr;
    opener->addChild(panel, kDnaZ);
    opener->setLocalZOrder(kOpenerZ);
    return panel;
}

// --- The player's side ---

void CBreedMain::Setup_UserData() {
    fillWindow(GetRoot(), kOwnSide, tUserStatus::Instance());
    SetGender(0);
}

// SetList adds each model hidden, so ChangeSpine(0) is needed before anything can be seen. Only
// then do ChooseShownAlien and SetUserDnaData run, as both ask the chooser for its current alien.
void CBreedMain::Setup_UserChara() {
    HidePartner();
    addChild(own_ = CBreedCharaSwipe::create(GetLayout("panel_chara_1"), false));
    for (int slotId : tUserDeck::Instance().DeckData(CGameTool::MenuData::UseCharaDeck()).slotIds)
        own_->SetList({CBreedCharaSwipe::kDeck, ownAlien(slotId)});
    own_->ChangeSpine(0);
    ChooseShownAlien();
    SetUserDnaData();
}

// Keeps sendSlotId in step with the alien on show, or sets it to kNoAlien when the chooser has
// none to give.
void CBreedMain::ChooseShownAlien() {
    const auto shown = own_->GetNowCharacterData();
    tUserBreed::Instance().sendSlotId = shown ? shown->slotId : kNoAlien;
}

void CBreedMain::SetUserDnaData() {
    const auto alien = own_->GetNowCharacterData();
    ShowWidget("panel_dna_open_1", alien != nullptr);
    // The panel is built for the first alien and reused for later ones; without an alien its
    // opener is just hidden.
    if (alien && !ownDna_) ownDna_ = AddDnaPanel(kOwnSide);
    if (alien && ownDna_) ownDna_->SetDnaData(tUserStatus::Instance().userId, *alien);
}

void CBreedMain::OnTouch_CharaSelectButton(CAppTool::eFlick flick) {
    // Has to come first: it moves the chooser and writes sendSlotId, and SetUserDnaData below
    // reads the alien that is current afterwards.
    own_->CallbackTouchFinish(flick);
    ReCalcBreedFee();
    BreedImpossibleState();
    SetUserDnaData();
}

// A finger that leaves the panel has flicked.
void CBreedMain::OnTouchCharacter(Widget::TouchEvent event) {
    if (isTutorial_) return;
    // With kFlickNone the chooser works out the direction from the points where the touch began
    // and ended, while the arrow buttons hand over a direction of their own.
    if (event == Widget::TouchEvent::Cancelled) return OnTouch_CharaSelectButton(CAppTool::kFlickNone);
    if (event != Widget::TouchEvent::Ended || waiting_) return;
    ShowFee(false);
    // Must be set before the scene is pushed, since ReInitialize uses it to find its way to
    // SetAfterCharaSelectScene.
    return_ = eReturn::ChoosingAlien;
    gPlaySE(Se::Tap);
    AllButtonDisable();
    PushScene("menu_charalist_breedselect");
}

// From the list an alien may also have been used up.
void CBreedMain::ShowChosenAlien() {
    // Used-up aliens go first, so that the chooser's current place is valid again. SetList returns
    // false both for an alien already in the row, to which it has then switched by itself, and for
    // one that no longer exists, so ShowLast is only for a newly added one.
    own_->RemoveMissing();
    if (own_->SetList({CBreedCharaSwipe::kChosen, ownAlien(tUserBreed::Instance().sendSlotId)}))
        own_->ShowLast();
    // Written back from the chooser, because sendSlotId may still name an alien that has been used
    // up.
    ChooseShownAlien();
    SetUserDnaData();
}

void CBreedMain::SetAfterCharaSelectScene() {
    ShowChosenAlien();
    if (fee_) ReCalcBreedFee();
    BreedImpossibleState();
    Setup_Campaign();
}

// --- The partner's side ---

void CBreedMain::OnClicked_Button_Friend() {
    gPlaySE(Se::Tap);
    return_ = eReturn::ChoosingFriend;
    ShowFee(false);
    AllButtonDisable();
    PushScene("menu_breed_opponent_selection", true, COpponentSelectionParam::create(partner_.player.userId));
}

void CBreedMain::SetAfterFriendSelectScene(const tBreedChoice* choice) {
    // Without a choice the former partner stays, and the fee is worked out again only if its panel
    // already exists.
    if (choice) SetOpponentData(choice->partner, eMode::Friend);
    if (choice || fee_) ReCalcBreedFee();
    BreedImpossibleState();
    Setup_Campaign();
}

void CBreedMain::OnMarkerReceived_Partner_On() {
    // Only the first hit is used. An empty result leaves the partner's side as it is.
    const auto& found = tUserBreed::Instance().targets;
    if (found.empty()) return;
    SetOpponentData(asPlayer(found.front()), eMode::Easy);
    ShowWidget("panel_dna_open_2", false);  // the search doesn't tell the traits
}

// Makes a player the partner: adds the alien to the chooser, stores partner_, slides the window in
// and fills the DNA panel. A player without an alien still becomes the partner, but SetList then
// adds nothing and the DNA opener is hidden.
void CBreedMain::SetOpponentData(const tFriendData& player, eMode mode) {
    if (!partners_) addChild(partners_ = CBreedCharaSwipe::create(GetLayout("panel_chara_2"), true));
    const auto alien = player.Chara_Combat();
    // The mode's number is the index into kListTypes, so eMode::Friend, which is 1, gives kFriend.
    // The order of the table and that of the enum must change together.
    if (partners_->SetList({kListTypes[static_cast<int>(mode)], alien, player})) partners_->ShowLast();
    partner_ = {player, gFriendTypeByIdType(player.userId), tBreedBitParam::CalcFee(player), mode};
    SetOpponentWindow(player);

    ShowWidget("panel_dna_open_2", alien != nullptr);
    if (alien && !partnerDna_) partnerDna_ = AddDnaPanel(kPartnerSide);
    if (alien && partnerDna_) partnerDna_->SetDnaData(player.userId, *alien);
}

void CBreedMain::SetOpponentWindow(const tFriendData& player) {
    Widget* window = fillWindow(GetRoot(), kPartnerSide, player);
    if (!window) return;
    CFriendWidget::FriendTypeSetUp(window, player.userId);
    CAppUIUtil::SetText(window, "txt_ym_2", gFriendTypeById(player.userId));

    // The window starts one screen width to the right of its home and moves back by the same
    // amount: at a width of 640 it goes from home + 640 to home.
    const Vec2 way{CAppTool::WinSize().width, 0};
    ShowWidget("panel_window2", true);
    // MoveBy is relative, so a slide still running from an earlier partner would add to the new
    // one and carry the window past its home.
    window->stopAllActions();
    window->setPosition(partnerWindowHome_ + way);
    window->runAction(CAppTool::CreateEaseAction(kSlideEase, MoveBy::create(kSlideSeconds, -way)));
    gPlaySE("se_004_swipe");
}

std::optional<size_t> CBreedMain::ExistingId(eMode mode) const {
    return partners_ ? partners_->ExistingId(kListTypes[static_cast<int>(mode)]) : std::nullopt;
}

bool CBreedMain::ShowPartnerAgain() {
    const auto index = ExistingId(mode_);
    // The copy is needed: for a friend SetList removes the earlier entry, and a reference to that
    // entry's owner would dangle while SetOpponentData is still using it.
    if (index) SetOpponentData(tFriendData(partners_->GetCharaListData()[*index].owner), mode_);
    return index.has_value();
}

// Hides the models but keeps the entries in the chooser, from which ShowPartnerAgain can bring the
// partner back.
void CBreedMain::HidePartner() {
    for (const char* name : {"panel_window2", "panel_dna_open_2"}) ShowWidget(name, false);
    if (partnerDna_) partnerDna_->Reset();
    if (partners_) partners_->SetVisible(false);
    ShowFee(false);
}

}  // namespace nsMenu::nsBreed
