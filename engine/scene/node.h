// Everything on the screen, and everything that wants to be called in time, is a node in one tree.
//
// The origin is the lower left corner of the parent's content box, y grows upwards, positive rotation turns
// clockwise, a negative scale mirrors. A hidden node goes on living: only drawing and touches pass it by.
// Schedules and actions of a node outside the running scene wait until it enters.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/callback.h"
#include "engine/base/color.h"
#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "engine/scene/scheduler.h"

class Action;
class EventListener;
class ProgramState;
class Renderer;

class Node : public Ref {
public:
    using Children = std::vector<RefPtr<Node>>;

    static Node* create();

    Node();
    ~Node() override;
    virtual bool init() { return true; }

    // --- Who it is ---
    virtual void setName(const std::string& name) { name_ = name; }
    const std::string& getName() const { return name_; }
    virtual void setTag(int tag) { tag_ = tag; }
    int getTag() const { return tag_; }
    // Held by the node.
    void setUserObject(Ref* object);
    Ref* getUserObject() const;

    // --- The tree ---
    void addChild(Node* child);
    // A child that still has a parent leaves it first, without clean-up.
    virtual void addChild(Node* child, int zOrder);
    void addChild(Node* child, int zOrder, const std::string& name);
    // With clean-up all schedules and actions of the subtree end; without, they freeze until it enters again.
    // Listeners stay in both cases.
    virtual void removeChild(Node* child, bool cleanup = true);
    virtual void removeAllChildren(bool cleanup = true);
    void removeFromParent(bool cleanup = true);
    Node* getParent() const { return parent_; }
    virtual void setParent(Node* parent) { parent_ = parent; }
    // In drawing order. Copy the list to walk it while children come and go.
    virtual const Children& getChildren() const;
    size_t getChildrenCount() const { return getChildren().size(); }

    // Children below 0 are drawn behind their parent. A changed value puts the node last among its equals.
    virtual void setLocalZOrder(int zOrder);
    int getLocalZOrder() const { return zOrder_; }
    // Puts the child before all its equals (or behind them) without changing its value.
    virtual void moveAmongEquals(Node* child, bool first);
    // Drawn, and touched, in this order first; the tree decides among equals.
    virtual void setGlobalZOrder(float globalZ) { globalZ_ = globalZ; }
    float getGlobalZOrder() const { return globalZ_; }

    Node* getChildByName(std::string_view name) const;
    Node* getChildByTag(int tag) const;
    // Depth first through all descendants, without the node itself.
    Node* findByTag(int tag) const;
    // The regular expression must match a child's whole name; "//" in front means all descendants. The
    // function answers true to stop. Results come in tree order.
    void search(std::string_view pattern, const std::function<bool(Node*)>& found) const;
    std::vector<Node*> search(std::string_view pattern) const;

    // --- Place and shape ---
    virtual void setPosition(Vec2 position);
    void setPosition(float x, float y) { setPosition(Vec2{x, y}); }
    void setPositionX(float x) { setPosition(Vec2{x, position_.y}); }
    void setPositionY(float y) { setPosition(Vec2{position_.x, y}); }
    virtual Vec2 getPosition() const { return position_; }
    float getPositionX() const { return getPosition().x; }
    float getPositionY() const { return getPosition().y; }
    void setScale(float scale) { setScale(scale, scale); }
    virtual void setScale(float x, float y);
    virtual void setScaleX(float x) { setScale(x, getScaleY()); }
    virtual void setScaleY(float y) { setScale(getScaleX(), y); }
    // The one factor when both are equal; otherwise x.
    float getScale() const { return getScaleX(); }
    virtual float getScaleX() const { return scaleX_; }
    virtual float getScaleY() const { return scaleY_; }
    virtual void setRotation(float degrees);
    virtual float getRotation() const { return rotation_; }
    void setRotation(const Quaternion& rotation);
    virtual void setAnchorPoint(Vec2 anchor);
    Vec2 getAnchorPoint() const { return anchor_; }
    Vec2 getAnchorPointInPoints() const { return {anchor_.x * size_.width, anchor_.y * size_.height}; }
    virtual void setContentSize(Size size);
    virtual Size getContentSize() const { return size_; }
    virtual void setVisible(bool visible);
    virtual bool isVisible() const { return visible_; }
    // Also false under a hidden ancestor.
    bool isVisibleInTree() const;

    // Used as it is, without the anchor, until position, scale, rotation, anchor or size is set again.
    virtual void setTransform(const Mat4& transform);
    // A point goes through this one first, then through the node's own transform. Null removes it.
    void setAdditionalTransform(const Mat4* transform);
    const Mat4& getTransform() const;  // from this node to its parent
    Mat4 getWorldTransform() const;    // from this node to its topmost ancestor
    Rect getBoundingBox() const;       // in the parent's space
    Vec2 toWorld(Vec2 point) const { return getWorldTransform().apply(point); }
    Vec2 toLocal(Vec2 worldPoint) const { return getWorldTransform().inverted().apply(worldPoint); }
    // The same, counted from the anchor point instead of the origin.
    Vec2 toWorldFromAnchor(Vec2 point) const { return toWorld(point + getAnchorPointInPoints()); }
    // The content box as it lies in the world.
    Rect getWorldBox() const;

    // --- Colour ---
    // Children follow only where the switch is on. Setting a value again pushes it down again.
    virtual void setColor(Color3 color);
    virtual Color3 getColor() const { return color_; }
    virtual void setOpacity(uint8_t opacity);
    virtual uint8_t getOpacity() const { return opacity_; }
    Color3 getDisplayedColor() const { return displayedColor_; }
    uint8_t getDisplayedOpacity() const { return displayedOpacity_; }
    virtual void setCascadeColorEnabled(bool enabled);
    bool isCascadeColorEnabled() const { return cascadeColor_; }
    virtual void setCascadeOpacityEnabled(bool enabled);
    bool isCascadeOpacityEnabled() const { return cascadeOpacity_; }
    virtual void setOpacityModifyRGB(bool modify) {
        opacityModifiesColor_ = modify;
        displayedColorChanged();
    }
    virtual bool isOpacityModifyRGB() const { return opacityModifiesColor_; }

    // --- Drawing ---
    static constexpr uint32_t kMoved = 1;  // flag: the world transform differs from the last frame's
    // Draws this node alone. The tree must not change meanwhile.
    virtual void draw(Renderer* renderer, const Mat4& transform, uint32_t flags) {}
    // Draws this node with its children; `parent` is the parent's world transform.
    virtual void visit(Renderer* renderer, const Mat4& parent, uint32_t parentFlags);
    virtual void setProgramState(ProgramState* state);
    ProgramState* getProgramState() const;

    // --- Time ---
    // Calls `update` every frame, low priorities first. Twice is once.
    void scheduleUpdate(int priority = 0);
    void unscheduleUpdate();
    bool isUpdateScheduled() const { return schedule_ && schedule_->updates; }
    virtual void update(float time) {}
    // Runs the function under a text key, at most once a frame and never in the frame that scheduled it. It
    // gets the time since its last run. A new function under a key replaces the old one.
    void schedule(const std::string& key, std::function<void(float)> function, float interval = 0,
                  unsigned times = Scheduler::kForever, float delay = 0);
    void scheduleOnce(const std::string& key, std::function<void(float)> function, float delay = 0);
    void unschedule(std::string_view key);
    // Keyed functions only: the update and the actions go on.
    void unscheduleAll();
    bool isScheduled(std::string_view key) const;

    // --- Actions ---
    Action* runAction(Action* action);
    void stopAllActions();
    void stopAction(Action* action);
    Action* getActionByTag(int tag) const;
    size_t getNumberOfRunningActions() const;

    // --- Entering and leaving the running scene ---
    bool isRunning() const { return running_; }
    // Runs first on every entering; `setOnEntered` when the whole subtree has entered.
    void setOnEnter(Callback<void()> function);
    void setOnEntered(Callback<void()> function);
    virtual void onEnter() {}
    virtual void onExit() {}
    // Ends the schedules and actions of the whole subtree.
    virtual void cleanup();

    // --- Events (engine/input/events.h) ---
    void addListener(EventListener* listener);
    void removeListener(EventListener* listener);
    void removeAllListeners();
    // Pausing lasts until it is resumed, also across leaving and entering.
    void pauseListeners();
    void resumeListeners();
    bool areListenersPaused() const;
    const std::vector<RefPtr<EventListener>>& getListeners() const;
    // A node that shows its children only inside some area hides what lies outside from touches too.
    virtual bool clipsAway(Vec2 worldPoint) const { return false; }

protected:
    // Parts of the node itself (the picture of a button, the letters of a label): drawn with it and in its
    // space, entering, leaving and cleaned up with it, but no children to anybody else.
    void addInner(Node* part);
    void removeInner(Node* part, bool cleanup = true);
    const Children& getInner() const;

    // The displayed colour or opacity has changed.
    virtual void displayedColorChanged() {}
    void updateDisplayedColor();
    void updateDisplayedOpacity();
    void transformChanged();

private:
    friend class Scheduler;
    friend class Engine;
    friend class EventDispatcher;
    struct Rare;  // what few nodes have

    Rare& rare();
    void enter();
    void leave();
    void adopt(Node* child, Children& list);
    void dismiss(Node* child, Children& list, bool cleanup);
    void placeInOrder(Node* child);
    void stepActions(float time);
    void dropFinishedActions();

    Node* parent_ = nullptr;
    Children children_;
    std::vector<Node*> shown_;  // those that are not hidden: the others cost nothing in a frame
    std::unique_ptr<Rare> rare_;
    std::unique_ptr<Scheduler::Schedule> schedule_;
    std::string name_;

    mutable Mat4 transform_;
    Mat4 worldTransform_;  // of the last drawing
    Vec2 position_, anchor_;
    Size size_;
    float scaleX_ = 1, scaleY_ = 1, rotation_ = 0;
    float globalZ_ = 0;
    int zOrder_ = 0;
    int tag_ = -1;
    Color3 color_, displayedColor_;
    uint8_t opacity_ = 255, displayedOpacity_ = 255;
    bool visible_ = true;
    bool running_ = false;
    bool inner_ = false;
    bool cascadeColor_ = false, cascadeOpacity_ = false, opacityModifiesColor_ = false;
    mutable bool transformDirty_ = true;
    mutable bool transformFlat_ = true;  // leaves z alone, as nearly all do
    bool shownChanged_ = false;
    bool moved_ = true;          // since the last drawing
    uint64_t visitedFrame_ = 0;  // a node that was passed over has to compute its place anew
};
