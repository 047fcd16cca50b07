/*
 * Builds the scrolling map of one world and moves the ships on it. The stages are collected first,
 * for the later steps look them up; then come icons, badges and cursor, the player's ship, and
 * last the friends, whose places depend on where the player stands. A missing layout, seed or ship
 * leaves a map with less on it instead of a failure. Swipes and taps leave through `onFlick` and
 * `onStageClick`, which the owner sets after the building.
 */
#include "game/quest/map/world_map.h"

#include "engine/action/actions.h"
#include "game/app/base/text/text_format.h"
#include "game/app/stage/nodes.h"
#include "game/app/stage/screen.h"
#include "game/data/device/save_data.h"
#include "game/data/rules/quest/quest_campaigns.h"
#include "game/data/user/quest/quest.h"
#include "game/quest/map/map_base.h"
#include "game/ui/dialog/anime.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/tap.h"
#include "game/ui/list/scroll_list.h"

using namespace CAppUIUtil;

namespace {

constexpr int kFriendShipZ = 100, kOwnShipZ = 200;
constexpr float kSwipe = 150;
constexpr float kFlightSeconds = 1;
constexpr Vec2 kAside{60, 0};  // where friends wait while the player is on their stage
constexpr Color3 kClosed{124, 128, 150};

// The pictures come in pairs, uncleared then cleared: 1 and 2 for story, 5 and 6 for info 1, 7 and
// 8 for info 2, else 3 and 4. A cleared stage with info 1 that is no story gets map_ico_06.png.
std::string iconOf(const tStageParam& stage, bool cleared) {
    int first = stage.IsStory() ? 1 : stage.info == 1 ? 5 : stage.info == 2 ? 7 : 3;
    return FormatText("map_ico_%02d.png", first + cleared);
}

}  // namespace

bool CWorldMap::init(const tWorldData& progress, const Records<tFriendData>& friends) {
    setName(progress.worldId);
    auto* world = tWorldParam::Find(progress.worldId.c_str());
    if (world) SetupLayout(*world);
    if (!icons_) return true;
    SetupStageList();
    SetupProgressToUI(progress);
    SetupMyProgress();
    SetupFriends(friends);
    ScrollToCurrentStage();
    return true;
}

void CWorldMap::SetupLayout(const tWorldParam& world) {
    root_ = CAppTool::pWidgetLayout("UI/worldmap/" + getName() + ".json", 1);
    if (root_) addChild(root_);
    scroll_ = GetScrollView(root_, "scroll_1");
    if (!scroll_) return;
    icons_ = GetLayout(root_, "panel_icon");
    lines_ = GetLayout(root_, "panel_line");
    seed_ = CMapPieceSeed::create();
    if (CMapBase* ground = CMapGenerator::CreateMap(&world)) {
        scroll_->addChild(ground, -1);
        // On a ground that stands on its head the panels lose the turn and place their layout gave
        // them.
        for (Layout* panel : {icons_, lines_}) {
            if (!panel || !ground->IsUIFlipped()) continue;
            panel->setRotation(0);
            panel->setPosition(0, 0);
        }
    }
    scroll_->setTouchEnabled(true);
    scroll_->setPlayArea({scroll_->getPlayArea().width, scroll_->getContentSize().height});
    ScrollForcus(scroll_, true, 20);
    scroll_->setTouchFunction(
        [this](Widget* view, Widget::TouchEvent event) { PanelTouchEvent(view, event); });
}

// Counts up from 1 and ends at the first number without an icon or a record, so a gap cuts off all
// behind it: icons 1, 2 and 4 give two stages.
void CWorldMap::SetupStageList() {
    for (unsigned number = 1;; ++number) {
        auto* icon = GetOrNull<ImageView>(icons_, FormatText("img_map_ico_1_%d", number));
        auto* stage = tStageParam::Find(getName().c_str(), number);
        if (!icon || !stage) return;
        icon->setTag(number);
        // `onStageClick` is read at the tap, so it may be set after `init`, as the screen does.
        OnTap(icon, Se::None, [this, number] { onStageClick(number); });
        stages_.emplace(stage->id, tStage{stage, icon});
    }
}

void CWorldMap::SetupProgressToUI(const tWorldData& progress) {
    auto campaigns = CQuestTrait::SelectCampaigns(CGameTool::NowTime());
    for (auto& [id, stage] : stages_) {
        unsigned number = stage.icon->getTag();
        bool open = progress.IsOpen(number), cleared = progress.IsClear(number);
        stage.icon->setTouchEnabled(open || cleared);
        stage.icon->setColor(open || cleared ? Color3::kWhite : kClosed);
        SetImageAuto(stage.icon, iconOf(*stage.record, cleared));
        if (open && !cleared) currentId_ = id;
        // The last stage has no line after it: of five stages only 1 to 4 have one.
        if (cleared && number < stages_.size())
            SetImageAuto(lines_, FormatText("img_map_line_1_%d", number), "map_line_02.png");

        auto* badge = CMapPieceStageOne::CreateWithSeed(seed_.get());
        if (!badge) continue;
        Size size = stage.icon->getContentSize();
        badge->setAnchorPoint({0.5f, 0.5f});  // so that its origin is the middle of the icon
        // Before `SetState`, which places the label by this height. For an icon of 80 by 60 the
        // badge's corner comes to (80, 60) - (40, 30) = (40, 30), the icon's middle.
        badge->setContentSize(size);
        badge->setPosition(size.width, size.height);
        stage.icon->addChild(badge);
        const char* stageId = stage.record->id;
        auto campaign =
            std::ranges::find_if(campaigns, [&](auto* each) { return each->IsTargetArea(stageId); });
        badge->SetState(stage.record, cleared, progress.IsCompleteClear(number),
                        campaign == campaigns.end() ? nullptr : *campaign);
    }
    SetCursor(currentId_);
}

// The old cursor goes first, so an unknown stage leaves none.
void CWorldMap::SetCursor(const std::string& stageId) {
    if (Node* old = icons_ ? icons_->getChildByName("cursor") : nullptr) old->removeFromParent();
    auto stage = stages_.find(stageId);
    if (stage == stages_.end() || !seed_) return;
    auto& [record, icon, ship] = stage->second;
    Layout* anchor = GetLayout(seed_->GetRoot(), record->info ? "panel_ef_anchor_02" : "panel_ef_anchor_01");
    if (!anchor) return;

    Layout* cursor = Layout::create();
    icons_->addChild(cursor, icon->getLocalZOrder() - 1, "cursor");
    cursor->setPosition(icon->getPosition() + CAppTool::toWorld(anchor));
    cursor->setScale(anchor->getScaleX(), anchor->getScaleY());
    ImageView* glow = ImageView::create("map_eff_01.png", PictureSource::Frame);
    cursor->addChild(glow);
    BlinkAnime(glow, 1, 102, 255);
    glow->runAction(RepeatForever::create(RotateBy::create(2, 180)));
    if (Sprite* sprite = glow->getSprite()) sprite->setBlendFunc(BlendFunc::kAdditive);
}

// Puts the player's ship on the saved stage. When that belongs to another world, this map gets no
// ship and `currentId_` stays as the progress left it.
void CWorldMap::SetupMyProgress() {
    tSaveData& saved = tSaveData::Instance();
    if (saved.GetStageNum() == 0 && !stages_.empty())
        saved.SetStageNum(tStageParam::IdToNo(stages_.begin()->first.c_str()));
    std::string id = tStageParam::NoToId(saved.GetStageNum());
    ImageView* icon = FindStageWidget(id);
    ship_ = icon ? CMapPieceSpaceship::CreateWithSeed(seed_.get()) : nullptr;
    if (!ship_) return;
    icons_->addChild(ship_, kOwnShipZ, "own_ship");
    ship_->setPosition(icon->getPosition());
    ship_->SetData(tUserStatus::Instance());
    // Comes after the cursor was set: the cursor stays on the open stage, while the friends'
    // places go by the ship's.
    currentId_ = id;
}

void CWorldMap::SetupFriends(const Records<tFriendData>& friends) {
    for (auto& player : friends) {
        auto found = stages_.find(player->pgValue);
        if (found == stages_.end()) continue;
        tStage& stage = found->second;
        if (stage.friendShip) {
            stage.friendShip->AddFriend(seed_.get());
        } else if ((stage.friendShip = CMapPieceSpaceship::CreateWithSeed(seed_.get()))) {
            icons_->addChild(stage.friendShip, kFriendShipZ, "friend_ship");
            stage.friendShip->setPosition(stage.icon->getPosition() +
                                          (found->first == currentId_ ? kAside : Vec2()));
            stage.friendShip->SetData(*player);
        }
    }
}

void CWorldMap::SetTouchEnable(bool enabled) {
    if (!root_) return;
    root_->setTouchEnabled(enabled);
    root_->setEnabled(enabled);
}

ImageView* CWorldMap::FindStageWidget(const std::string& stageId) const {
    auto stage = stages_.find(stageId);
    return stage == stages_.end() ? nullptr : stage->second.icon;
}

void CWorldMap::SetScrollPos(const std::string& stageId) {
    if (stages_.empty()) return;
    ImageView* icon = FindStageWidget(stageId);
    if (!icon) icon = stages_.begin()->second.icon;
    // Keeps only the height, so the icon need not be there any more when this runs.
    scheduleOnce("CMenuWorld_once", [this, y = icon->getPositionY()](float) {
        scroll_->jumpToPercentVertical(CalcScrollPercent(scroll_, {0, y}, 0.5f));
    });
}

// At most one flick for each touch. A move of (-160, 20) leads to the next world; (-160, 170) goes
// too far up and does nothing.
void CWorldMap::PanelTouchEvent(Widget* view, Widget::TouchEvent event) {
    if (event == Widget::TouchEvent::Began) flicked_ = false;
    if (event != Widget::TouchEvent::Moved || flicked_) return;
    Vec2 way = view->getTouchMovePosition() - view->getTouchBeganPosition();
    if (std::abs(way.y) > kSwipe || std::abs(way.x) < kSwipe) return;
    flicked_ = true;
    onFlick(way.x < 0);
}

// Moves the player on to the stage named in `nextText` and calls `done` when the flight is over,
// or at once when there is no target, ship or icon. Once a target is found, the saved stage and
// the cursor change even if nothing can fly.
void CWorldMap::StageClear(const std::function<void()>& done) {
    tQuestGameData& quest = tQuestGameData::Instance();
    auto* next = tStageParam::Find(quest.nextText.c_str());
    if (!next || next->GetInWorldNo() == 0) return done();
    // Emptied so that the same way isn't shown again the next time.
    quest.nextText.clear();
    tSaveData::Instance().SetStageNum(tStageParam::IdToNo(next->id));
    std::string left = std::exchange(currentId_, next->id);
    SetCursor(currentId_);
    ScrollToCurrentStage();

    ImageView* goal = FindStageWidget(currentId_);
    if (!ship_ || !goal) return done();
    // Friends on the old stage return to its middle while those on the new one step aside. Both
    // ids must be in the list, as the move looks them up with `at`.
    if (left != currentId_) {
        MoveFriendSpaceShip(left, false);
        MoveFriendSpaceShip(currentId_, true);
    }
    ship_->runAction(
        Sequence::create({MoveTo::create(kFlightSeconds, goal->getPosition()), Call::create(done)}));
}

void CWorldMap::MoveFriendSpaceShip(const std::string& stageId, bool playerArrives) {
    tStage& stage = stages_.at(stageId);
    Vec2 place = stage.icon->getPosition() + (playerArrives ? kAside : Vec2());
    if (stage.friendShip) stage.friendShip->runAction(MoveTo::create(kFlightSeconds, place));
}
