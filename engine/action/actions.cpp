/*
 * Changes a node over time and combines such changes. Movements, looks and rotation read their
 * beginning from the node in start and work out each state from that and t. Sequence, Spawn and
 * Ease do not step their parts but pass progress down through update, while RepeatForever steps
 * its action with real seconds. What they run may stop the whole, so Sequence, Spawn and
 * RepeatForever compare getRun before they go on.
 */
#include "engine/action/actions.h"

#include <algorithm>
#include <cmath>
#include <optional>

// --- Place ---

void Movement::start(Node* target) {
    IntervalAction::start(target);
    if (target) from_ = last_ = target->getPosition();
    byOthers_ = {};
}

// Whatever the node moved since last_ is the work of others and stays on top of this action's own
// path. Going from x 0 to 10, with 5 added by another movement when t is 0.5, byOthers_ becomes 5
// and the node goes to 5 + 5 = 10.
void Movement::update(float t) {
    Node* node = getTarget();
    if (!node) return;
    byOthers_ += node->getPosition() - last_;
    last_ = placeAt(t, from_) + byOthers_;
    node->setPosition(last_);
}

MoveTo* MoveTo::create(float seconds, Vec2 to) { return makeRef<MoveTo>(seconds, to); }

bool MoveTo::init(float seconds, Vec2 to) {
    to_ = to;
    return IntervalAction::init(seconds);
}

Vec2 MoveTo::placeAt(float t, Vec2 from) const { return t == 1 ? to_ : from + (to_ - from) * t; }

MoveBy* MoveBy::create(float seconds, Vec2 way, float height, int hops) {
    return makeRef<MoveBy>(seconds, way, height, hops);
}

bool MoveBy::init(float seconds, Vec2 way, float height, int hops) {
    way_ = way;
    height_ = height;
    hops_ = hops;
    return IntervalAction::init(seconds);
}

// The height follows a parabola that is 0 at both ends of a hop and full in its middle. With 2
// hops and t = 0.25, hop is 0.5, the highest point; with 0 hops it stays 0 and the way is
// straight.
Vec2 MoveBy::placeAt(float t, Vec2 from) const {
    float hop = t * hops_ - std::floor(t * hops_);
    return from + way_ * t + Vec2{0, height_ * 4 * hop * (1 - hop)};
}

BezierTo* BezierTo::create(float seconds, Vec2 control1, Vec2 control2, Vec2 to) {
    return makeRef<BezierTo>(seconds, control1, control2, to);
}

bool BezierTo::init(float seconds, Vec2 control1, Vec2 control2, Vec2 to) {
    control1_ = control1;
    control2_ = control2;
    to_ = to;
    return IntervalAction::init(seconds);
}

Vec2 BezierTo::placeAt(float t, Vec2 from) const {
    float rest = 1 - t;
    return from * (rest * rest * rest) + control1_ * (3 * rest * rest * t) + control2_ * (3 * rest * t * t) +
           to_ * (t * t * t);
}

// --- Looks ---

namespace {

float mix(float from, float to, float t) { return from + (to - from) * t; }

// A curve may push t outside 0 to 1, and a float beyond the range of uint8_t must not be cast.
// Fractions are cut off: halfway from 0 to 255 is 127.
uint8_t mix(uint8_t from, uint8_t to, float t) {
    return static_cast<uint8_t>(std::clamp(mix(float(from), float(to), t), 0.0f, 255.0f));
}

}  // namespace

namespace property {

Scale::Value Scale::between(Value from, Value to, float t) {
    return {mix(from.x, to.x, t), mix(from.y, to.y, t)};
}

// The remainder lies between -180 and 180. From 350 to 10 the difference of -340 becomes 20, so
// the node turns on through 360; ChangeTo sets the plain 10 at the end.
float Rotation::between(float from, float to, float t) {
    return from + std::remainder(to - from, 360.0f) * t;
}

uint8_t Opacity::between(uint8_t from, uint8_t to, float t) { return mix(from, to, t); }

Color3 Color::between(Color3 from, Color3 to, float t) {
    return {mix(from.r, to.r, t), mix(from.g, to.g, t), mix(from.b, to.b, t)};
}

}  // namespace property

RotateBy* RotateBy::create(float seconds, float degrees) { return makeRef<RotateBy>(seconds, degrees); }

bool RotateBy::init(float seconds, float degrees) {
    degrees_ = degrees;
    return IntervalAction::init(seconds);
}

void RotateBy::start(Node* target) {
    IntervalAction::start(target);
    if (target) from_ = target->getRotation();
}

void RotateBy::update(float t) {
    if (getTarget()) getTarget()->setRotation(from_ + degrees_ * t);
}

// --- At once ---

Call* Call::create(std::function<void()> function) {
    return makeRef<Call>([function = std::move(function)](Node*) {
        if (function) function();
    });
}

Call* Call::createForNode(std::function<void(Node&)> function) {
    return makeRef<Call>([function = std::move(function)](Node* node) {
        if (node) function(*node);
    });
}

bool Call::init(std::function<void(Node*)> function) {
    function_ = std::move(function);
    return true;
}

void Call::update(float) { function_(getTarget()); }

Call* Place::create(Vec2 position) {
    return Call::createForNode([=](Node& node) { node.setPosition(position); });
}

Call* Show::create() {
    return Call::createForNode([](Node& node) { node.setVisible(true); });
}

Call* Hide::create() {
    return Call::createForNode([](Node& node) { node.setVisible(false); });
}

Call* RemoveSelf::create() {
    return Call::createForNode([](Node& node) { node.removeFromParent(); });
}

// --- Control ---

namespace {

using Actions = std::vector<RefPtr<FiniteTimeAction>>;

Actions withoutNulls(const Sequence::Steps& actions) {
    Actions result(actions.begin(), actions.end());
    std::erase(result, nullptr);
    return result;
}

// The copies, or the reverses, of all; nothing when one has none.
template <class Copy>
std::optional<Sequence::Steps> copyAll(const Actions& actions, Copy copy) {
    Sequence::Steps copies;
    for (auto& action : actions) copies.push_back(((*action).*copy)());
    if (std::find(copies.begin(), copies.end(), nullptr) != copies.end()) return std::nullopt;
    return copies;
}

// Whether a part that ends so late is over. Under a curve that overshoots, time runs past the end and comes
// back: the end of the whole is where t is 1.
bool isOver(double end, float t, double total) {
    // A part that ends together with the whole waits for t = 1. With a total of 2, a part ending
    // at 1 is over at t = 0.5; one ending at 2 is not over at t = 1.1 and follows the overshoot.
    constexpr double kHair = IntervalAction::kHair;
    return t == 1 || (t * total + kHair >= end && end + kHair < total);
}

}  // namespace

bool Sequence::init(const Steps& steps, unsigned rounds) {
    steps_ = withoutNulls(steps);
    rounds_ = rounds;
    float duration = 0;
    for (auto& step : steps_) duration += step->getDuration();
    return IntervalAction::init(duration * static_cast<float>(rounds));
}

void Sequence::start(Node* target) {
    IntervalAction::start(target);
    current_ = 0;
    currentBegin_ = 0;
    currentStarted_ = false;
}

// Goes through as many steps as the time covers. Steps of 1 and 3 seconds at t = 0.5 are at second
// 2: the first gets its 1 and is stopped, the second starts at once, from what the first left, and
// gets (2 - 1) / 3. An ended step is not taken up again when t goes back.
void Sequence::update(float t) {
    unsigned run = getRun();
    while (current_ < steps_.size() * rounds_) {
        RefPtr<FiniteTimeAction> step = steps_[current_ % steps_.size()];
        if (!currentStarted_) {
            // Set before the call: if starting the step stops the sequence, stop still finds a
            // step to stop.
            currentStarted_ = true;
            step->start(getTarget());
            if (run != getRun()) return;
        }
        double end = currentBegin_ + step->getDuration();
        if (!isOver(end, t, getDuration())) {
            double sinceBegin = t * getDuration() - currentBegin_;
            return step->update(static_cast<float>(sinceBegin / step->getDuration()));
        }
        step->update(1);
        if (run != getRun()) return;
        step->stop();
        currentStarted_ = false;
        // The planned end, not the present time, so that left-over time counts for the next step.
        currentBegin_ = end;
        ++current_;
    }
}

void Sequence::stop() {
    // Cleared before the call, so that the step is not stopped twice. After a full run no step is
    // started, and current_ is past the last one.
    if (std::exchange(currentStarted_, false)) steps_[current_ % steps_.size()]->stop();
    IntervalAction::stop();
}

Sequence* Sequence::clone() const {
    auto steps = copyAll(steps_, &FiniteTimeAction::clone);
    return steps ? makeRef<Sequence>(*steps, rounds_) : nullptr;
}

Sequence* Sequence::reverse() const {
    auto steps = copyAll(steps_, &FiniteTimeAction::reverse);
    if (!steps) return nullptr;
    std::reverse(steps->begin(), steps->end());
    return makeRef<Sequence>(*steps, rounds_);
}

bool RepeatForever::init(FiniteTimeAction* action) {
    action_ = action;
    // A null action fails here; clone and reverse come to this when the action has no copy or
    // reverse.
    return action && IntervalAction::init(action->getDuration());
}

void RepeatForever::start(Node* target) {
    IntervalAction::start(target);
    action_->start(target);
}

// The time beyond the end is read before the restart, which sets the clock to 0. An action of 1
// second at 0.9 that gets 0.25 has 0.15 left, and its next round is stepped by that at once.
void RepeatForever::step(float time) {
    unsigned run = getRun();
    for (;;) {
        action_->step(time);
        if (run != getRun() || !action_->isDone()) return;
        auto* timed = dynamic_cast<IntervalAction*>(action_.get());
        float left = timed ? timed->getElapsed() - timed->getDuration() : 0;
        action_->stop();
        action_->start(getTarget());
        bool endedEarly = left < -kHair;
        // An action without length would have the same time left after each round and loop for
        // ever; one that ended before its time waits for the next frame.
        if (endedEarly || action_->getDuration() <= kHair) return;
        time = left;
    }
}

void RepeatForever::stop() {
    action_->stop();
    IntervalAction::stop();
}

RepeatForever* RepeatForever::clone() const { return create(action_->clone()); }

RepeatForever* RepeatForever::reverse() const { return create(action_->reverse()); }

bool Spawn::init(const Sequence::Steps& actions) {
    actions_ = withoutNulls(actions);
    float longest = 0;
    for (auto& action : actions_) longest = std::max(longest, action->getDuration());
    return IntervalAction::init(longest);
}

void Spawn::start(Node* target) {
    IntervalAction::start(target);
    over_.assign(actions_.size(), false);
    for (auto& action : actions_) action->start(target);
}

// Each action gets its own progress out of the common time. With 1 and 2 seconds, t = 0.25 gives
// them 0.5 and 0.25; at t = 0.75 the first gets 1, is stopped and is skipped from then on.
void Spawn::update(float t) {
    unsigned run = getRun();
    over_.resize(actions_.size());
    for (size_t i = 0; i < actions_.size(); ++i) {
        if (over_[i]) continue;
        FiniteTimeAction& action = *actions_[i];
        bool over = isOver(action.getDuration(), t, getDuration());
        action.update(over ? 1 : t * getDuration() / action.getDuration());
        // Spawn's own stop has by now stopped this action too, so it must not be stopped here
        // again.
        if (run != getRun()) return;
        if (over) action.stop();
        over_[i] = over;
    }
}

void Spawn::stop() {
    for (size_t i = 0; i < over_.size(); ++i) {
        if (!over_[i]) actions_[i]->stop();
    }
    IntervalAction::stop();
}

Spawn* Spawn::clone() const {
    auto copies = copyAll(actions_, &FiniteTimeAction::clone);
    return copies ? create(*copies) : nullptr;
}

Spawn* Spawn::reverse() const {
    auto reverses = copyAll(actions_, &FiniteTimeAction::reverse);
    return reverses ? create(*reverses) : nullptr;
}

Ease* Ease::create(int form, IntervalAction* action) {
    return create([form](float t) { return ease(form, t); }, action);
}

bool Ease::init(Curve curve, IntervalAction* action) {
    curve_ = std::move(curve);
    action_ = action;
    return action && IntervalAction::init(action->getDuration());
}

void Ease::start(Node* target) {
    IntervalAction::start(target);
    action_->start(target);
}

// The bent value may lie below 0 or above 1 and is passed on as it is. Exactly 1 is kept for the
// real end, because a Sequence or Spawn inside takes it as the end of all its parts.
void Ease::update(float t) {
    // A curve that has nearly arrived may round up to 1, which would end the action early.
    constexpr float kNearly = 1 - 1e-7f;
    float bent = curve_(t);
    action_->update(t == 1 ? 1 : bent == 1 ? kNearly : bent);
}

void Ease::stop() {
    action_->stop();
    IntervalAction::stop();
}

Ease* Ease::clone() const { return create(curve_, action_->clone()); }

Ease* Ease::reverse() const { return create(curve_, action_->reverse()); }

Ease* EaseIn::create(float rate, IntervalAction* action) {
    return Ease::create([rate](float t) { return easeIn(t, rate); }, action);
}

Ease* EaseOut::create(float rate, IntervalAction* action) {
    return Ease::create([rate](float t) { return easeOut(t, rate); }, action);
}

Ease* EaseInOut::create(float rate, IntervalAction* action) {
    return Ease::create([rate](float t) { return easeInOut(t, rate); }, action);
}
