/*
 * Keeps one character alive on a place of the home's stage. Attach hangs the walker on the panel,
 * and Show puts a character there and starts a loop: Manage waits, then picks a walk or a gesture,
 * and when that is done Rest idles and calls Manage again. A walk moves the panel, not the
 * character, towards a point reserved in the grid. Follow then fits depth, scale and touch area to
 * where the panel has got to.
 */
#include "game/home/modules/walker.h"

#include "engine/action/actions.h"
#include "game/app/base/dice.h"
#include "game/data/user/chara/chara.h"
#include "game/home/gridder.h"
#include "game/ui/layout/find.h"

using eAnime = CCharaSpine::eAnime;

namespace {

constexpr const char *kName = "@Params", *kNextDeed = "@Animation";
constexpr unsigned kMovement = 2;  // of the personality

bool percentChance(int percent) { return CAppTool::RandAreaI(1, 100, 0) <= percent; }
int fewTimes() { return CAppTool::RandAreaI(1, 3, 0); }

}  // namespace

// Notes where the stage lies now, because SelectLocation and Follow reckon from there; the place
// must already have a parent.
CHomeWalker* CHomeWalker::Attach(Layout* place, std::shared_ptr<CHomeGridder> gridder,
                                 const std::string& region) {
    auto* walker = makeRef<CHomeWalker>();
    walker->setName(kName);
    walker->place_ = place;
    walker->touch_ = CAppUIUtil::GetOrNull<Layout>(place, "panel_chara_touch");
    walker->gridder_ = std::move(gridder);
    walker->region_ = region;
    walker->stageOrigin_ = place->getParent()->toWorld({});
    place->addChild(walker);
    place->setName("@InvalidCharaId");
    place->setPosition(walker->SelectLocation());
    return walker;
}

CHomeWalker* CHomeWalker::Of(Layout* place) {
    return place ? dynamic_cast<CHomeWalker*>(place->getChildByName(kName)) : nullptr;
}

void CHomeWalker::Show(const tUserCharaOne& chara) {
    // Its key alone doesn't tell: an alien that has evolved keeps it.
    const std::string identity = chara.UniqueId() + " " + chara.charaId + " " + std::to_string(chara.slotId);
    // Only a changed identity or an emptied place gets a new spine. Otherwise the status alone is
    // refreshed, and a walk goes on.
    if (!chara_ || identity != identity_) {
        Clear();
        identity_ = identity;
        chara_ = CCharaMenu::create();
        chara_->Load(chara.charaId.c_str());
        chara_->setName("@Spine");
        chara_->setFlippedX(percentChance(50));
        chara_->ShadowEnable(true);
        chara_->RequestAction(CCharaBase::eAction::Idle);
        if (!chara.UniqueId().empty()) place_->setName(chara.UniqueId());
        place_->addChild(chara_);
        place_->setVisible(true);
        place_->setPosition(SelectLocation());
        Manage();
    }
    status_.SetData(chara);
    chara_->SetOption(status_);
    chara_->setScale(1);
    Follow();
}

// The timer and the walk have to end first, since both lead to functions that use chara_ without a
// check.
void CHomeWalker::Clear() {
    Interrupt();
    place_->setVisible(false);
    if (chara_) std::exchange(chara_, nullptr)->removeFromParent();
}

void CHomeWalker::Follow() {
    // Whoever stands lower is drawn in front: y 120 gives -120, which lies over the -300 of y 300.
    place_->setLocalZOrder(-static_cast<int>(place_->getPositionY()));
    place_->setScale(gridder_->ConvertToZScale(stageOrigin_ + place_->getTransform().apply(Vec2{})));
    if (!chara_ || !touch_) return;
    const Rect box = chara_->CalcBoundingBox();
    if (box.width <= 0 || box.height <= 0) return;
    touch_->setContentSize(box.size());
    // Lays the panel's anchor on the character's origin: a box from x -40 that is 100 wide gives
    // 0.4.
    touch_->setAnchorPoint({-box.x / box.width, -box.y / box.height});
    touch_->setFlippedX(chara_->isFlippedX());
}

Vec2 CHomeWalker::PointAt(float height) const {
    return place_->getTransform().apply(
        chara_->getTransform().apply(Vec2{0, chara_->hitSize.height * height}));
}

// --- What it does ---

Vec2 CHomeWalker::StageShift() const { return place_->getParent()->toWorld({}) - stageOrigin_; }

// Gives the old point back before it takes another, so a walker holds one at a time. The shift
// turns the grid's coordinates into those of the stage as it lies now.
Vec2 CHomeWalker::SelectLocation() {
    gridder_->Cancel(gridKey_);
    gridKey_ = gridder_->Reserve(region_);
    return place_->getParent()->toLocal(gridder_->Query(gridKey_) + StageShift());
}

void CHomeWalker::Interrupt() {
    unschedule(kNextDeed);
    place_->stopAllActions();
}

void CHomeWalker::Rest() {
    chara_->PlayAnime(eAnime::Idle, CCharaMenu::kForever);
    Manage();
}

// After 3 to 10 seconds it walks in 70 of 100 cases, attacks in 9 (30% of the other 30) and cheers
// in 21. An older timer is dropped, so that one deed at most is pending.
void CHomeWalker::Manage() {
    auto choose = [this](float) {
        if (percentChance(70)) return Move();
        Act(percentChance(30) ? eAnime::SpAttack : eAnime::Win, fewTimes());
    };
    unschedule(kNextDeed);
    scheduleOnce(kNextDeed, choose, CAppTool::RandArea(3.0f, 10.0f, 0));
}

void CHomeWalker::React() { Act(eAnime::Win, fewTimes()); }
void CHomeWalker::Cheer() { Act(eAnime::Win, 3); }

void CHomeWalker::Act(eAnime anime, int times) {
    if (!chara_) return;
    Interrupt();
    chara_->PlayAnime(anime, times, [this] { Rest(); });
}

// An adjustment of 20 turns a speed of 50 into 60, so 300 points take 5 seconds. At -100 or below
// there is no speed to divide by, and it waits for another deed.
void CHomeWalker::Move() {
    const float speed =
        WalkingSpeed(chara_->Param().MoveSpeed(), status_.Personality().CalcPersonalityAdjustment(kMovement));
    if (speed <= 0) return Manage();
    const Vec2 goal = SelectLocation(), way = goal - place_->getPosition();
    Interrupt();
    chara_->PlayAnime(eAnime::Run, CCharaMenu::kForever);
    chara_->setFlippedX(way.x >= 0);
    place_->runAction(Sequence::create({Ease::create(kSineInOut, MoveTo::create(way.length() / speed, goal)),
                                        Call::create([this] { Rest(); })}));
}
