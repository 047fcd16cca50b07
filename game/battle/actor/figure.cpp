/*
 * Gives an actor its extent on the field and decides what it does next. Fix works out the reach
 * for an unscaled body that faces right; the shape methods apply scale and side whenever they are
 * asked. Thinking picks a doing while no command is queued, and the Do methods answer with timed
 * commands, so a new decision waits until these have run out or been cleared.
 */
#include "game/battle/actor/figure.h"

#include "engine/ui/widgets.h"
#include "game/app/base/dice.h"
#include "game/battle/rules/geometry.h"
#include "game/battle/script/settings.h"

namespace nsBattle::nsCharacter {

using namespace nsUtility;
using nsScript::CSettings;

// --- Its picture ---

void CFigure::SetPicture(Node* picture, ::Size body) {
    picture_ = picture;
    body_ = body;
    addChild(picture, -2);
    // The picture gets its scale at the end of CalcCommonStatus, so a new one calls for another
    // calculation.
    CalcCommonStatusLater();
}

void CFigure::Attach(Layout* touchPanel) {
    if (picture_ && touchPanel) picture_->addChild(touchPanel);
}

void CFigure::setColor(Color3 color) {
    if (picture_) picture_->setColor(color);
}

void CFigure::CalcCommonStatus() {
    // Element and base block are filled in before the common calculation, and the size follows it.
    // A scale of 1.2 with an adjustment of 0.5 gives 1.8.
    Status().element = static_cast<int>(Param().Element());
    gCalcStatus(&Status().blocks[tStatus::kBase], OriginalStatus());
    CTargetable::CalcCommonStatus();
    if (picture_) ScalePicture(Param().Scale() * (1 + SizeAdjustment()));
}

// Its reach begins at its front, half way up.
void CFigure::Fix() {
    CTargetable::Fix();
    Rect range = CSettings::AttackRange(Param().AttackRange()), more = Param().AttackRangeAdjustment();
    float height = range.height + more.height;
    // For a body of 100 by 80 and a range of 60 by 40 at 0, it begins at x 50 and y 20. Half of
    // the full height is taken off, so extra height spreads equally up and down.
    attackRect_ = {range.x + body_.width / 2 + more.x, range.y + body_.height / 2 + more.y - height / 2,
                   range.width + more.width, height};
}

// --- Its shape ---

Vec2 CFigure::PictureScale() const {
    // Without a picture the scale is 0, which leaves size and reach empty. The absolute values
    // keep a mirrored picture from giving negative sizes.
    if (!picture_) return {};
    return {std::abs(getScaleX() * picture_->getScaleX()), std::abs(getScaleY() * picture_->getScaleY())};
}

Size CFigure::Size() const {
    Vec2 scale = PictureScale();
    return {body_.width * scale.x, body_.height * scale.y};
}

Rect CFigure::AttackRect() const {
    Vec2 scale = PictureScale();
    Rect rect{attackRect_.x * scale.x, attackRect_.y * scale.y, attackRect_.width * scale.x,
              attackRect_.height * scale.y};
    // An actor that has no side to show is treated as facing left.
    return IsTurnRight() ? rect : gFlippedX(rect);
}

float CFigure::SearchRadius() const {
    // The factor of 1 keeps the radius of an actor without a picture from shrinking to 0.
    return CTargetable::SearchRadius() * (picture_ ? PictureScale().x : 1);
}

Vec2 CFigure::KnockbackDirection(const nsDamage::tData& data) const {
    Vec2 away = gAbsoluteCenter(this) - data.location;
    // A blow at its very center has no direction to normalize, so it pushes the actor backward: to
    // the left when it faces right.
    return away != Vec2{} ? away.normalized() : Vec2{IsTurnRight() ? -1.0f : 1.0f, 0};
}

void CFigure::LookAt(const CTargetable* other) {
    if (other) gAbsoluteLocation(other).x > gAbsoluteLocation(this).x ? TurnRight() : TurnLeft();
}

// --- Its mind ---

unsigned CFigure::Thinking() {
    if (!command_.Empty()) return kNothing;
    CTargetable* target = Target();
    if (!target) return Nearest() ? kTargeting : SemiTarget() ? kMoving : kWandering;
    AimAt(target);
    // Before the test of the reach, which lies on the side it is turned to.
    LookAt(target);
    if (!gMoved(ReachRect(), gAbsoluteLocation(this)).intersects(gAbsoluteBoundingBox(target)))
        return kMoving;
    return IsEnabledSpecialAttack() ? kSpecialAttacking : kAttacking;
}

// Toward a place from which it reaches some point of the other; it thinks again on the way.
void CFigure::DoMoving() {
    CTargetable* other = TrackingTarget();
    if (!other) return;
    AimAt(other);
    Vec2 here = gAbsoluteLocation(this), aim = gRandomLocation(gAbsoluteBoundingBox(other));
    // The way is what its reach lacks, not the distance of the bodies: with a reach from 50 to 110
    // and a point at 300 on the same height, it walks 190.
    Vec2 way = aim - gNearestLocation(gMoved(ReachRect(), here), aim);
    // At a speed of 100 those 190 take 1.9 seconds, cut to the tracking time if that is shorter.
    // Without speed it stands for StuckSeconds, and nothing is divided by 0.
    float seconds =
        MoveSpeed() > 0 ? std::min(way.length() / MoveSpeed(), CSettings::TrackingTime()) : StuckSeconds();
    PushMoveCommand(seconds, here + way);
}

float CFigure::StuckSeconds() const { return CSettings::TrackingTime(); }

void CFigure::DoWandering() {
    Vec2 destination = gRandomLocation(CSettings::Field());
    PushMoveCommand(CAppTool::RandArea(WanderingTime().first, WanderingTime().second), destination);
    // A second's pause before the next decision.
    command_.Push({.condition = CCommand::Until(1)});
}

void CFigure::PushMoveCommand(float seconds, Vec2 destination) {
    auto run = [this](float, float) { Run(); };
    auto walk = [this, destination](float time, float) {
        // Movement straight up or down leaves the side as it is; with a target, it faces that even
        // while walking away.
        float sideways = StepToward(destination, time).x;
        if (Target())
            LookAt(Target());
        else if (sideways != 0)
            sideways > 0 ? TurnRight() : TurnLeft();
    };
    auto stop = [this](float, float) { StopRunning(); };
    // Running is asked for again on `resume`, since the interrupting command may have changed the
    // pose.
    command_.Push(
        {.condition = CCommand::Until(seconds), .begin = run, .update = walk, .end = stop, .resume = run});
}

void CFigure::Falter(CCommand::tHandler show) {
    // Clearing comes first, as it would drop the flinch as well. Nothing is left to go on with
    // afterwards, so the actor thinks anew.
    command_.Clear();
    command_.Interrupt({.condition = CCommand::Until(1), .begin = std::move(show)});
}

}  // namespace nsBattle::nsCharacter
