/*
 * Makes the badges and ships of a map from copies of one layout. A badge or ship clones the seed's
 * layout, the base takes it in and at once calls the piece's own `HideWidget`, and only then is
 * the rest filled from stage, campaign or player data. A badge tells of a campaign, a reward or a
 * cleared stage; a ship stands for one player, with further friends as frames behind.
 */
#include "game/quest/map/pieces.h"

#include "engine/action/actions.h"
#include "game/app/stage/screen.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/event/campaign_trait.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/goods/spaceship_param.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/master/string_param.h"
#include "game/data/user/people/friend.h"
#include "game/data/user/status.h"
#include "game/ui/dialog/anime.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"

using namespace CAppUIUtil;

bool CMapPieceBase::init(Widget* root) {
    if (!root || !Layout::init()) return false;
    root_ = root;
    root->setPosition(0, 0);
    addChild(root);
    HideWidget();
    return true;
}

// `groups` is a mask, so one call can take several: a badge passes kShip | kMarks = 0x50000 and
// hides the ship's panel, `pos_check` and both anchors, while the campaign's frame, 0x20000, is
// left as it is.
void CMapPieceBase::SetEnabel_UIBit(bool show, unsigned groups) {
    static constexpr std::pair<const char*, unsigned> kWidgets[] = {
        {"panel_spaceship", kShip},     {"img_frm", kCampaign},         {"pos_check", kMarks},
        {"panel_ef_anchor_01", kMarks}, {"panel_ef_anchor_02", kMarks}, {"img_reward", kReward},
        {"img_map_ef_01", kEffects},    {"img_map_ef_02", kEffects},
    };
    for (auto [name, group] : kWidgets)
        if (group & groups) CAppUIUtil::Show(FindWidget(root_, name), show);
}

CMapPieceSeed* CMapPieceSeed::create() {
    return makeRef<CMapPieceSeed>(CAppTool::pWidgetLayout("UI/worldmap/wo_avatar_2.json", 1));
}

Widget* CMapPieceSeed::CloneHideFriend() const {
    ImageView* face = GetImage(GetRoot(), "img_map_face_01");
    return face ? face->clone() : nullptr;
}

// --- The badge of a stage ---

CMapPieceStageOne* CMapPieceStageOne::CreateWithSeed(const CMapPieceSeed* seed) {
    return seed ? makeRef<CMapPieceStageOne>(seed->CloneJson()) : nullptr;
}

// Campaign and reward are settled for every stage, the label only for a cleared one. The content
// size must be set before, because the label is placed by its height.
void CMapPieceStageOne::SetState(const tStageParam* stage, bool cleared, bool complete,
                                 const tCampaignParam* campaign) {
    if (!stage) return;
    bool isPlain = stage->info == 0;
    SetCampaign(campaign, *stage);
    SetReward(*stage, cleared);
    if (!cleared) return;

    if (!clearLabel_) GetRoot()->addChild(clearLabel_ = ImageView::create());
    bool isGreat = stage->info == 1 || stage->info == 2;
    SetImageAuto(clearLabel_, stage->IsStory() ? "map_txt_clear_01.png"
                              : complete       ? "map_txt_com_01.png"
                              : isGreat        ? "map_txt_clear_03.png"
                                               : "map_txt_clear_02.png");
    // For a stage with info 1, cleared but not complete and with a campaign, this is 10 + 10 - 15
    // = 5; in a badge 100 high the label stands at -45.
    float lift = (isPlain ? 0 : 10) + (complete ? 0 : 10) + (!campaign ? 0 : isPlain ? -5 : -15);
    clearLabel_->setPosition(0, lift - getContentSize().height / 2);
    BlinkAnime(clearLabel_, 2, 0, 255);
}

void CMapPieceStageOne::SetCampaign(const tCampaignParam* campaign, const tStageParam& stage) {
    SetEnabel_UIBit(campaign != nullptr, kCampaign);
    if (!campaign) return;
    SetText(GetText(GetRoot(), "txt_bonus"),
            CCampaignTrait::GetMessage(campaign, &stage, CCampaignTrait::kSingleLine).first);
    ImageView* frame = GetImage(GetRoot(), "img_frm");
    // Added to where the frame stands, so this counts on a fresh copy that hasn't been moved yet.
    if (frame && stage.info == 0) frame->setPositionY(frame->getPositionY() + 20);
}

// The order of the tests matters. Too few gems aren't turned away at once but still go through the
// later tests. For gold that isn't of type 2, 499 gives nothing and 500 the picture.
std::string CMapPieceStageOne::CheckReward(const char* id, int number) {
    constexpr int kFewestGems = 3, kLeastGold = 500, kAwakeningItem = 2;
    auto* item = tItemParam::Find(id);
    if (item && tItemParam::IsGem(id) && number >= kFewestGems) return item->resource + ".png";
    if (tCharaParam::Find(id)) return "itm0002.png";
    if (item && item->type == kAwakeningItem) return item->resource + ".png";
    return item && tItemParam::IsGold(id) && number >= kLeastGold ? "itm0003.png" : "";
}

void CMapPieceStageOne::SetReward(const tStageParam& stage, bool cleared) {
    std::string picture;
    // Ends at the first of the three rewards worth showing; a cleared stage, or one with other
    // info than 0, shows none.
    for (int i = 0; i < 3 && picture.empty() && !cleared && stage.info == 0; ++i)
        picture = CheckReward(stage.oneTimeRewardId[i], stage.oneTimeRewardNum[i]);
    SetEnabel_UIBit(!picture.empty(), kReward | kEffects);
    if (!picture.empty()) SetImageAuto(GetRoot(), "img_reward", "UI/item/" + picture);
}

// --- Ships ---

CMapPieceSpaceship* CMapPieceSpaceship::CreateWithSeed(const CMapPieceSeed* seed) {
    return seed ? makeRef<CMapPieceSpaceship>(seed->CloneJson()) : nullptr;
}

bool CMapPieceSpaceship::init(Widget* root) {
    ship_ = GetImage(root, "img_map_ship_01");
    face_ = GetImage(root, "img_map_face_01");
    if (!ship_ || !face_ || !CMapPieceBase::init(root)) return false;
    faceScale_ = face_->getScale();
    Action_Idle();
    return true;
}

// Moves the picture within the piece, so it doesn't clash with the flights, which move the piece
// itself. Bobbing takes 2 * 1.6 = 3.2 seconds and rocking 4, so a round lasts 4.
void CMapPieceSpaceship::Action_Idle() {
    auto bob = [base = ship_->getPosition()](float y) {
        return Ease::create(kCubicInOut, MoveTo::create(1.6f, base + Vec2{0, y}));
    };
    auto rock = [](EaseForm form, float degrees) { return Ease::create(form, RotateTo::create(1, degrees)); };
    ship_->runAction(RepeatForever::create(Spawn::create(
        {Sequence::create({bob(2), bob(-2)}), Sequence::create({rock(kSineOut, 2.5f), rock(kSineIn, 0),
                                                                rock(kSineOut, -2.5f), rock(kSineIn, 0)})})));
}

void CMapPieceSpaceship::SetPilot(const tProfileData& profile) {
    if (auto* ship = tSpaceshipParam::Find(profile.spaceshipId.c_str()))
        CImageTrait::SetData(ship_, ship_->getName(), ship->GetMapImagePath(), "");
    CImageTrait::SetData(face_, "img_map_face_02", profile);
}

void CMapPieceSpaceship::SetData(const tUserStatus& player) {
    SetPilot(player);
    face_->setScale(faceScale_);
    ship_->setFlippedX(false);
}

void CMapPieceSpaceship::SetData(const tFriendData& player) {
    SetPilot(player);
    SetupFriendFormat(face_);
    ship_->setFlippedX(true);
}

// Scales from the layout's size, not the present one, so a second call shrinks nothing further.
void CMapPieceSpaceship::SetupFriendFormat(Widget* face) const {
    SetColor(face, "img_1", {200, 200, 200});
    face->setScale(faceScale_ * 0.8f);
}

void CMapPieceSpaceship::AddFriend(const CMapPieceSeed* seed) {
    Widget* face = seed ? seed->CloneHideFriend() : nullptr;
    if (!face || extraFriends_ >= tConstParam::Value("stageFriendShipNum", 3)) return;
    int place = ++extraFriends_;
    SetupFriendFormat(face);
    // Each further frame stands 3 more to the right and up, and 10 deeper: the first at (3, 3) and
    // -110, the second at (6, 6) and -120.
    face->setPosition(face_->getPosition() + Vec2{3, 3} * place);
    face_->getParent()->addChild(face, -10 * place - 100);
}
