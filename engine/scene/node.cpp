/*
 * Holds the tree of nodes and what each node carries through it: place, colour, timers, actions
 * and listeners. Changes only mark things as stale; matrices and the list of visible children are
 * rebuilt when they are next needed, while displayed colours are pushed down the tree at once. A
 * node is known to the scheduler only between enter() and leave(), though its actions and timers
 * stay with it outside that time until cleanup() drops them. Hooks and callbacks may change the
 * tree at nearly any point, so the code holds references, walks over copies and checks again after
 * calling out.
 */
#include "engine/scene/node.h"

#include <algorithm>

#include "engine/action/action.h"
#include "engine/base/pattern.h"
#include "engine/input/events.h"
#include "engine/render/program.h"
#include "engine/scene/engine.h"

namespace {

// A slot in a node's list of actions. An ended action leaves its slot behind, empty, so that
// indices stay valid while stepActions() walks the list.
struct RunningAction {
    RefPtr<Action> action;  // null once it has ended
    uint64_t nextFrame;     // in which it may be stepped
    bool stepped = false;
};

Scheduler& scheduler() { return Engine::get().getScheduler(); }

Color3 multiplied(Color3 a, Color3 b) {
    // Rounds down: 200 times 128 gives 100. With 255 on one side the other stays as it is.
    auto part = [](int x, int y) { return static_cast<uint8_t>(x * y / 255); };
    return {part(a.r, b.r), part(a.g, b.g), part(a.b, b.b)};
}

// Also true for the node itself. To add one to what lies in it would make a ring.
bool liesIn(const Node* node, const Node* other) {
    while (node && node != other) node = node->getParent();
    return node != nullptr;
}

}  // namespace

// What few nodes need, made at first use to keep plain nodes small. Readers must expect rare_ to
// be null.
struct Node::Rare {
    RefPtr<Ref> userObject;
    Children inner;
    std::vector<RefPtr<EventListener>> listeners;
    bool listenersPaused = false;
    std::vector<RunningAction> actions;
    uint64_t actionOrder = 0;  // place among the acting nodes; 0 when the node is not there
    Callback<void()> onEnter, onEntered;
    RefPtr<ProgramState> programState;
    std::unique_ptr<Quaternion> rotation;
    std::unique_ptr<Mat4> additional;
    bool ownTransform = false;
};

Node* Node::create() { return makeRef<Node>(); }

Node::Node() = default;

Node::~Node() {
    if (running_) {
        // A node can die while it still runs, and the scheduler must not keep a pointer to it.
        scheduler().detach(*this);
        if (rare_ && rare_->actionOrder) scheduler().acting_.erase(rare_->actionOrder);
    }
    removeAllListeners();
    if (rare_) {
        for (auto& entry : rare_->actions) {
            // Others may hold the action longer than the node lives, so it must lose its target
            // here.
            if (entry.action) entry.action->target_ = nullptr;
        }
    }
    // Dying children may run callbacks, which must not find this list half empty.
    Children children = std::move(children_), inner;
    children_.clear();
    if (rare_) inner = std::move(rare_->inner);
    for (auto* list : {&children, &inner}) {
        for (auto& child : *list) {
            child->inner_ = false;
            // The child loses its parent before it leaves, so its exit hooks can't reach this
            // dying node. A child that others hold lives on as a root.
            child->setParent(nullptr);
            child->leave();
        }
    }
}

Node::Rare& Node::rare() {
    if (!rare_) rare_ = std::make_unique<Rare>();
    return *rare_;
}

void Node::setUserObject(Ref* object) {
    // Clearing an object that was never set makes no Rare.
    if (object || rare_) rare().userObject = object;
}

Ref* Node::getUserObject() const { return rare_ ? rare_->userObject.get() : nullptr; }

// --- The tree ---

void Node::addChild(Node* child) {
    if (child) addChild(child, child->getLocalZOrder());
}

void Node::addChild(Node* child, int zOrder, const std::string& name) {
    if (!child) return;
    child->setName(name);
    addChild(child, zOrder);
}

// Moves the child here from wherever it is. It leaves its old parent without cleanup, so its
// actions and timers go on under the new one. The held reference carries it over the moment when
// no list owns it.
void Node::addChild(Node* child, int zOrder) {
    if (!child || liesIn(this, child)) return;
    RefPtr<Node> self(this), held(child);
    child->removeFromParent(false);
    // What runs while the child leaves may find another place for it, or put this node into it.
    if (child->parent_ || liesIn(this, child)) return;
    child->zOrder_ = zOrder;
    adopt(child, children_);
}

// Puts the child behind those of equal z order: with 0, 0, 1 in the list, a new 0 goes third. The
// parent is set before the colours, which are worked out from it, and entering comes last, so that
// hooks see the child in its final place.
void Node::adopt(Node* child, Children& list) {
    shownChanged_ = true;
    auto behind =
        std::upper_bound(list.begin(), list.end(), child->zOrder_,
                         [](int zOrder, const RefPtr<Node>& other) { return zOrder < other->zOrder_; });
    list.insert(behind, child);
    child->setParent(this);
    child->moved_ = true;
    child->updateDisplayedColor();
    child->updateDisplayedOpacity();
    if (running_) child->enter();
}

void Node::removeChild(Node* child, bool cleanup) {
    if (child && child->parent_ == this) dismiss(child, child->inner_ ? rare().inner : children_, cleanup);
}

// The child leaves and is cleaned up while it still hangs on this node, so its hooks can reach the
// parent. Only then is it taken out of the list, and its colours stop following this node's.
void Node::dismiss(Node* child, Children& list, bool cleanup) {
    RefPtr<Node> self(this), held(child);  // the child's hooks may remove this one too
    child->leave();
    if (cleanup) child->cleanup();
    auto place = std::find(list.begin(), list.end(), child);
    if (place == list.end()) return;  // its own hooks have taken it out
    list.erase(place);
    // shown_ holds bare pointers, and one left behind would dangle if the child dies now.
    std::erase(shown_, child);
    child->inner_ = false;
    child->setParent(nullptr);
    child->updateDisplayedColor();
    child->updateDisplayedOpacity();
}

void Node::removeAllChildren(bool cleanup) {
    RefPtr<Node> self(this);
    // Walks over a copy, since each removal changes children_ and hooks may change it further.
    // Inner parts stay.
    Children leaving = children_;
    for (auto& child : leaving) removeChild(child.get(), cleanup);
}

void Node::removeFromParent(bool cleanup) {
    if (parent_) parent_->removeChild(this, cleanup);
}

const Node::Children& Node::getChildren() const { return children_; }

void Node::addInner(Node* part) {
    if (!part) return;
    RefPtr<Node> held(part);
    part->removeFromParent(false);
    // Set before adopt(), where the colours depend on it: an inner part follows its owner even
    // without cascading.
    part->inner_ = true;
    adopt(part, rare().inner);
}

void Node::removeInner(Node* part, bool cleanup) { removeChild(part, cleanup); }

const Node::Children& Node::getInner() const {
    // Lets callers loop over the parts of a node without Rare, and makes none for it.
    static const Children none;
    return rare_ ? rare_->inner : none;
}

void Node::setLocalZOrder(int zOrder) {
    if (zOrder == zOrder_) return;
    zOrder_ = zOrder;
    if (parent_) parent_->placeInOrder(this);
}

// Takes the child out and puts it back behind its equals, so even an unchanged z order moves it to
// the end of its group.
void Node::placeInOrder(Node* child) {
    shownChanged_ = true;
    Children& list = child->inner_ ? rare().inner : children_;
    auto place = std::find(list.begin(), list.end(), child);
    if (place == list.end()) return;
    // The list may own the only reference, which would go with the erase.
    RefPtr<Node> held = *place;
    list.erase(place);
    auto behind =
        std::upper_bound(list.begin(), list.end(), child->zOrder_,
                         [](int zOrder, const RefPtr<Node>& other) { return zOrder < other->zOrder_; });
    list.insert(behind, held);
}

void Node::moveAmongEquals(Node* child, bool first) {
    if (!child || child->parent_ != this || child->inner_) return;
    // Brings the child to the end of its equals, which is already the answer unless it should be
    // first.
    placeInOrder(child);
    if (!first) return;
    auto place = std::find(children_.begin(), children_.end(), child);
    auto front =
        std::lower_bound(children_.begin(), place, child->zOrder_,
                         [](const RefPtr<Node>& other, int zOrder) { return other->zOrder_ < zOrder; });
    // With A, B, C of equal order and B to be first, placeInOrder() has left A, C, B; the turn
    // makes it B, A, C.
    std::rotate(front, place, place + 1);
}

Node* Node::getChildByName(std::string_view name) const {
    for (auto& child : getChildren()) {
        if (child->name_ == name) return child.get();
    }
    return nullptr;
}

Node* Node::getChildByTag(int tag) const {
    for (auto& child : getChildren()) {
        if (child->tag_ == tag) return child.get();
    }
    return nullptr;
}

// Looks through the whole subtree, a child before what lies in it, and returns the first match.
// Inner parts are not searched.
Node* Node::findByTag(int tag) const {
    for (auto& child : getChildren()) {
        if (child->tag_ == tag) return child.get();
        if (Node* found = child->findByTag(tag)) return found;
    }
    return nullptr;
}

// Compares the pattern with the names of direct children, or of the whole subtree if it starts
// with "//". The search ends as soon as found returns true.
void Node::search(std::string_view pattern, const std::function<bool(Node*)>& found) const {
    bool deep = pattern.starts_with("//");
    if (deep) pattern.remove_prefix(2);
    Pattern names(pattern);
    auto visitChildren = [&](auto& self, const Node& node) -> bool {
        // A copy, because found may add or remove nodes. It also keeps the children alive until
        // their turn.
        Children children = node.getChildren();
        for (auto& child : children) {
            if (names.matches(child->name_) && found(child.get())) return true;
            if (deep && self(self, *child)) return true;
        }
        return false;
    };
    visitChildren(visitChildren, *this);
}

std::vector<Node*> Node::search(std::string_view pattern) const {
    std::vector<Node*> result;
    search(pattern, [&](Node* node) {
        result.push_back(node);
        return false;
    });
    return result;
}

// --- Place and shape ---

void Node::transformChanged() {
    // Also ends the rule of a matrix given to setTransform(): after the next change of position,
    // scale or the like, the matrix is built from those parts again.
    transformDirty_ = moved_ = true;
    if (rare_) rare_->ownTransform = false;
}

void Node::setPosition(Vec2 position) {
    position_ = position;
    transformChanged();
}

void Node::setScale(float x, float y) {
    scaleX_ = x;
    scaleY_ = y;
    transformChanged();
}

void Node::setRotation(float degrees) {
    rotation_ = degrees;
    // A plain angle replaces a rotation in space; otherwise getTransform() would go on using the
    // quaternion.
    if (rare_) rare_->rotation = nullptr;
    transformChanged();
}

void Node::setRotation(const Quaternion& rotation) {
    rare().rotation = std::make_unique<Quaternion>(rotation);
    // Keeps the turn about z readable as an angle. The sign flips because degrees here count
    // clockwise: w and z of 0.7071 are a quarter turn counterclockwise and give -90.
    rotation_ = -toDegrees(std::atan2(2 * (rotation.w * rotation.z + rotation.x * rotation.y),
                                      1 - 2 * (rotation.y * rotation.y + rotation.z * rotation.z)));
    transformChanged();
}

void Node::setAnchorPoint(Vec2 anchor) {
    anchor_ = anchor;
    transformChanged();
}

void Node::setContentSize(Size size) {
    size_ = size;
    transformChanged();
}

void Node::setVisible(bool visible) {
    // The parent draws from a list of its visible children, which has to be rebuilt.
    if (visible != visible_ && parent_) parent_->shownChanged_ = true;
    visible_ = visible;
}

bool Node::isVisibleInTree() const {
    for (const Node* node = this; node; node = node->parent_) {
        if (!node->isVisible()) return false;
    }
    return true;
}

void Node::setTransform(const Mat4& transform) {
    // Comes first, because it clears ownTransform and marks the matrix as dirty; the lines below
    // set both the other way.
    transformChanged();
    rare().ownTransform = true;
    transform_ = rare_->additional ? transform * *rare_->additional : transform;
    // The given matrix may turn or tilt in space, so the short multiplication for flat ones is
    // ruled out.
    transformDirty_ = transformFlat_ = false;
}

void Node::setAdditionalTransform(const Mat4* transform) {
    if (!transform && !rare_) return;
    // A matrix from setTransform() has the old addition multiplied into it and can't be rebuilt
    // from parts, so the addition is taken out by its inverse before the new one goes in.
    if (rare().ownTransform && rare_->additional) transform_ = transform_ * rare_->additional->inverted();
    rare_->additional = transform ? std::make_unique<Mat4>(*transform) : nullptr;
    if (rare_->ownTransform && transform) transform_ = transform_ * *transform;
    if (!rare_->ownTransform) transformDirty_ = true;
    moved_ = true;
}

// Builds the matrix at the first question after a change and keeps it. transformFlat_ is settled
// here too, so callers read it only after this call.
const Mat4& Node::getTransform() const {
    if (!transformDirty_) return transform_;
    transformDirty_ = false;
    transformFlat_ = !rare_ || (!rare_->rotation && !rare_->additional);
    Vec2 anchor = getAnchorPointInPoints();
    if (rare_ && rare_->rotation) {
        transform_ = Mat4::translation(position_.x, position_.y) * Mat4::rotation(*rare_->rotation) *
                     Mat4::scaling(scaleX_, scaleY_) * Mat4::translation(-anchor.x, -anchor.y);
    } else {
        float cosine = 1, sine = 0;
        if (rotation_ != 0) {
            cosine = std::cos(toRadians(rotation_));
            sine = std::sin(toRadians(rotation_));
        }
        // The node's x and y axes as its parent sees them. At 90 degrees and scale 1, right is (0,
        // -1) and up is (1, 0).
        Vec2 right{cosine * scaleX_, -sine * scaleX_}, up{sine * scaleY_, cosine * scaleY_};
        // Makes the anchor land on the position: at (100, 50) with scale 2, no rotation and an
        // anchor 10 and 5 points in, the origin is (80, 40).
        Vec2 origin = position_ - right * anchor.x - up * anchor.y;
        // Whole columns at once: they are read so in a moment.
        transform_ = {{right.x, right.y, 0, 0, up.x, up.y, 0, 0, 0, 0, 1, 0, origin.x, origin.y, 0, 1}};
    }
    if (rare_ && rare_->additional) transform_ = transform_ * *rare_->additional;
    return transform_;
}

// Multiplies up through the parents at each call, so it is right even before the node is drawn,
// when worldTransform_ may be old.
Mat4 Node::getWorldTransform() const {
    const Mat4& own = getTransform();
    if (!parent_) return own;
    const Mat4 parent = parent_->getWorldTransform();
    return transformFlat_ ? parent.timesFlat(own) : parent * own;
}

Rect Node::getBoundingBox() const { return getTransform().apply(Rect({}, getContentSize())); }

Rect Node::getWorldBox() const { return getWorldTransform().apply(Rect({}, getContentSize())); }

// --- Colour ---

void Node::setColor(Color3 color) {
    color_ = color;
    updateDisplayedColor();
}

void Node::setOpacity(uint8_t opacity) {
    opacity_ = opacity;
    updateDisplayedOpacity();
}

void Node::setCascadeColorEnabled(bool enabled) {
    cascadeColor_ = enabled;
    updateDisplayedColor();
    // When cascading was just turned off, the update above stops short of the children, which
    // still show the parent's colour. This brings them back to their own.
    for (auto& child : children_) child->updateDisplayedColor();
}

void Node::setCascadeOpacityEnabled(bool enabled) {
    cascadeOpacity_ = enabled;
    updateDisplayedOpacity();
    for (auto& child : children_) child->updateDisplayedOpacity();
}

// Works from the parent's displayed colour, so parents must be up to date before their children.
// Inner parts are passed the change in any case, children only while the colour cascades.
void Node::updateDisplayedColor() {
    bool follows = parent_ && (inner_ || parent_->cascadeColor_);
    displayedColor_ = follows ? multiplied(color_, parent_->displayedColor_) : color_;
    displayedColorChanged();
    for (auto& part : getInner()) part->updateDisplayedColor();
    if (!cascadeColor_) return;
    for (auto& child : children_) child->updateDisplayedColor();
}

void Node::updateDisplayedOpacity() {
    bool follows = parent_ && (inner_ || parent_->cascadeOpacity_);
    // Opacity 128 under a displayed 128 shows as 64.
    displayedOpacity_ =
        follows ? static_cast<uint8_t>(opacity_ * parent_->displayedOpacity_ / 255) : opacity_;
    displayedColorChanged();
    for (auto& part : getInner()) part->updateDisplayedOpacity();
    if (!cascadeOpacity_) return;
    for (auto& child : children_) child->updateDisplayedOpacity();
}

// --- Drawing ---

void Node::visit(Renderer* renderer, const Mat4& parent, uint32_t parentFlags) {
    if (!isVisible()) return;
    uint64_t frame = Engine::get().getFrameNumber();
    // A node that wasn't visited in the last frame may have missed the moves of its ancestors,
    // whose flags are gone by now. Last visited in frame 10 and now in 12, it counts as moved and
    // works out its world matrix again.
    bool passedOver = visitedFrame_ + 1 < frame;
    visitedFrame_ = frame;
    uint32_t flags = parentFlags | (moved_ || passedOver ? kMoved : 0);
    moved_ = false;
    if (flags & kMoved) {
        const Mat4& own = getTransform();
        worldTransform_ = transformFlat_ ? parent.timesFlat(own) : parent * own;
    }

    // The mark is cleared before anything is drawn, so a change made during drawing is kept for
    // the next visit.
    if (std::exchange(shownChanged_, false)) {
        shown_.clear();
        for (auto& child : children_) {
            if (child->visible_) shown_.push_back(child.get());
        }
    }
    // Children with negative z order are drawn first, then the node itself, its inner parts and
    // the other children. Both loops share the index, which relies on shown_ being in z order.
    size_t i = 0;
    for (; i < shown_.size() && shown_[i]->zOrder_ < 0; ++i)
        shown_[i]->visit(renderer, worldTransform_, flags);
    draw(renderer, worldTransform_, flags);
    if (rare_) {
        for (auto& part : rare_->inner) {
            // Inner parts belong to the node's own picture and so take its global order, whatever
            // they had.
            part->globalZ_ = globalZ_;
            part->visit(renderer, worldTransform_, flags);
        }
    }
    for (; i < shown_.size(); ++i) shown_[i]->visit(renderer, worldTransform_, flags);
}

void Node::setProgramState(ProgramState* state) { rare().programState = state; }

ProgramState* Node::getProgramState() const { return rare_ ? rare_->programState.get() : nullptr; }

// --- Time ---

void Node::scheduleUpdate(int priority) {
    if (!schedule_) schedule_ = std::make_unique<Scheduler::Schedule>();
    if (schedule_->updates) {
        // Asking again with the same priority keeps the place in the order; another priority gives
        // the node a new one.
        if (schedule_->priority == priority) return;
        unscheduleUpdate();
    }
    schedule_->updates = true;
    schedule_->priority = priority;
    schedule_->order = scheduler().nextOrder();
    // Outside a running scene the wish is only noted; enter() hands the node to the scheduler.
    if (running_) scheduler().attachUpdate(*this);
}

void Node::unscheduleUpdate() {
    if (!isUpdateScheduled()) return;
    if (running_) scheduler().detachUpdate(*this);
    schedule_->updates = false;
}

void Node::schedule(const std::string& key, std::function<void(float)> function, float interval,
                    unsigned times, float delay) {
    // A key has one timer at most, so the old one goes first. It goes even if the call then ends
    // because there is no function or times is 0.
    unschedule(key);
    if (!function || times == 0) return;
    if (!schedule_) schedule_ = std::make_unique<Scheduler::Schedule>();
    auto timer = std::make_shared<Scheduler::Timer>(Scheduler::Timer{
        this, key, std::move(function), interval, times, delay, scheduler().nextOrder(), 0, 0, delay > 0});
    schedule_->timers.push_back(timer);
    if (running_) scheduler().attachTimer(timer);
}

void Node::scheduleOnce(const std::string& key, std::function<void(float)> function, float delay) {
    schedule(key, std::move(function), 0, 1, delay);
}

void Node::unschedule(std::string_view key) {
    if (!schedule_) return;
    auto& timers = schedule_->timers;
    auto place = std::find_if(timers.begin(), timers.end(), [&](auto& timer) { return timer->key == key; });
    if (place == timers.end()) return;
    std::shared_ptr<Scheduler::Timer> held = *place;  // the key may be the timer's own, and it may be running
    timers.erase(place);
    if (running_) scheduler().detachTimer(*held);
}

void Node::unscheduleAll() {
    if (!schedule_) return;
    // The list is emptied before the scheduler hears of it, and the local copy keeps the timers
    // alive until they are detached.
    auto timers = std::move(schedule_->timers);
    schedule_->timers.clear();
    if (!running_) return;
    for (auto& timer : timers) scheduler().detachTimer(*timer);
}

bool Node::isScheduled(std::string_view key) const {
    return schedule_ && std::any_of(schedule_->timers.begin(), schedule_->timers.end(),
                                    [&](auto& timer) { return timer->key == key; });
}

// --- Actions ---

Action* Node::runAction(Action* action) {
    if (!action) return nullptr;
    Engine& engine = Engine::get();
    Rare& own = rare();
    // An action started by another action's step must wait: started so in frame 7, it may first be
    // stepped in frame 8. Started earlier in the frame, it takes part in the same one.
    own.actions.push_back({action, engine.getFrameNumber() + (engine.isSteppingActions() ? 1 : 0)});
    if (running_ && own.actionOrder == 0) {
        own.actionOrder = scheduler().nextOrder();
        scheduler().acting_.insert(own.actionOrder, this);
    }
    action->start(this);
    return action;
}

// Walks by index and rereads the slot after each call, because a step may start further actions
// and so move the whole list in memory.
void Node::stepActions(float time) {
    RefPtr<Node> held(this);
    uint64_t frame = Engine::get().getFrameNumber();
    for (size_t i = 0; i < rare_->actions.size(); ++i) {
        RefPtr<Action> action = rare_->actions[i].action;
        if (!action || rare_->actions[i].nextFrame > frame) continue;
        // An action may move its node to another parent, where its turn in this frame would come again.
        rare_->actions[i].nextFrame = frame + 1;
        // The first step gets time 0, so an action begins at its start and not one frame in.
        bool first = !std::exchange(rare_->actions[i].stepped, true);
        action->step(first ? 0 : time);
        // The step may have stopped the action, or taken the node out of the scene.
        if (rare_->actions[i].action == action && action->isDone()) {
            rare_->actions[i].action = nullptr;
            action->stop();
        }
        if (!running_) break;
    }
    // Empty slots may go only now that the walk is over. With the last of them the node leaves the
    // acting ones.
    dropFinishedActions();
}

void Node::dropFinishedActions() {
    std::erase_if(rare_->actions, [](const RunningAction& entry) { return !entry.action; });
    if (rare_->actions.empty() && rare_->actionOrder) {
        scheduler().acting_.erase(rare_->actionOrder);
        rare_->actionOrder = 0;
    }
}

void Node::stopAction(Action* action) {
    if (!rare_ || !action) return;
    for (auto& entry : rare_->actions) {
        if (entry.action != action) continue;
        // The place stays, empty, until the walk over the actions has passed.
        RefPtr<Action> held = std::exchange(entry.action, nullptr);
        held->stop();
        return;
    }
}

void Node::stopAllActions() {
    if (!rare_) return;
    RefPtr<Node> self(this);
    // Counts by index, since stopping an action may start others; those are stopped too. Empty
    // slots pass null, which stopAction() ignores.
    for (size_t i = 0; i < rare_->actions.size(); ++i) stopAction(rare_->actions[i].action.get());
}

Action* Node::getActionByTag(int tag) const {
    if (!rare_) return nullptr;
    for (auto& entry : rare_->actions) {
        if (entry.action && entry.action->getTag() == tag) return entry.action.get();
    }
    return nullptr;
}

size_t Node::getNumberOfRunningActions() const {
    if (!rare_) return 0;
    return std::count_if(rare_->actions.begin(), rare_->actions.end(),
                         [](const RunningAction& entry) { return static_cast<bool>(entry.action); });
}

// --- Entering and leaving ---

void Node::setOnEnter(Callback<void()> function) { rare().onEnter = std::move(function); }

void Node::setOnEntered(Callback<void()> function) { rare().onEntered = std::move(function); }

// Tells a node and what lies in it that they now run, parents before children. running_ is set
// first, so timers and actions that the hooks add reach the scheduler at once. The onEntered
// callback comes after the children have entered.
void Node::enter() {
    if (running_) return;
    RefPtr<Node> held(this);
    running_ = moved_ = true;
    scheduler().attach(*this);
    if (rare_ && !rare_->actions.empty()) {
        rare_->actionOrder = scheduler().nextOrder();
        scheduler().acting_.insert(rare_->actionOrder, this);
    }
    if (rare_) rare_->onEnter();
    // The callback before may have taken the node out again, and then the rest of entering must
    // not happen.
    if (running_) onEnter();
    // The lists may change while their members enter; a member added meanwhile has entered in that call.
    Children inner = getInner(), children = children_;
    for (auto* list : {&inner, &children}) {
        for (auto& child : *list) {
            if (running_ && child->parent_ == this) child->enter();
        }
    }
    if (running_ && rare_) rare_->onEntered();
}

// The reverse of entering, but again with the parent first. Actions and timers are only cut off
// from the scheduler, not dropped, so a node that enters again goes on with them.
void Node::leave() {
    if (!running_) return;
    RefPtr<Node> held(this);
    running_ = false;
    scheduler().detach(*this);
    if (rare_ && rare_->actionOrder) {
        scheduler().acting_.erase(rare_->actionOrder);
        rare_->actionOrder = 0;
    }
    onExit();
    Children inner = getInner(), children = children_;
    for (auto* list : {&inner, &children}) {
        for (auto& child : *list) {
            if (child->parent_ == this) child->leave();
        }
    }
}

// Drops the actions, updates and timers of the whole subtree. Listeners and the callbacks for
// entering stay.
void Node::cleanup() {
    RefPtr<Node> self(this);
    stopAllActions();
    unscheduleUpdate();
    unscheduleAll();
    Children inner = getInner(), children = children_;
    for (auto* list : {&inner, &children}) {
        for (auto& child : *list) {
            if (child->parent_ == this) child->cleanup();
        }
    }
}

// --- Events ---

void Node::addListener(EventListener* listener) {
    if (!listener || listener->node_ == this) return;
    RefPtr<EventListener> held(listener);
    // A listener belongs to one node at a time, so it moves here from its old one. The held
    // reference keeps it alive on the way.
    if (listener->node_) listener->node_->removeListener(listener);
    listener->node_ = this;
    rare().listeners.push_back(held);
}

void Node::removeListener(EventListener* listener) {
    if (!rare_) return;
    auto& listeners = rare_->listeners;
    auto place = std::find(listeners.begin(), listeners.end(), listener);
    if (place == listeners.end()) return;
    RefPtr<EventListener> held = *place;
    held->node_ = nullptr;
    listeners.erase(place);
}

void Node::removeAllListeners() {
    if (!rare_) return;
    // The list is taken away first, so the node has no listeners left by the time they are let go.
    auto listeners = std::exchange(rare_->listeners, {});
    for (auto& listener : listeners) listener->node_ = nullptr;
}

void Node::pauseListeners() { rare().listenersPaused = true; }

void Node::resumeListeners() {
    // Without Rare nothing was paused, so there is nothing to undo.
    if (rare_) rare_->listenersPaused = false;
}

bool Node::areListenersPaused() const { return rare_ && rare_->listenersPaused; }

const std::vector<RefPtr<EventListener>>& Node::getListeners() const {
    static const std::vector<RefPtr<EventListener>> none;
    return rare_ ? rare_->listeners : none;
}
