// A panel that shows a part of a larger inner container and lets the finger move it.
//
// A drag may begin on any descendant: when the finger has travelled further than the child-focus distance,
// the view takes the touch over and the pressed child gets "cancelled". Percents: vertical 0 is the top,
// horizontal 0 the left.
#pragma once

#include "engine/ui/widgets.h"

class ScrollView : public Layout {
public:
    enum class Direction { None = 0, Vertical = 1, Horizontal = 2, Both = 3 };
    enum class Event {
        Scrolling = 4,
        BounceTop = 5,
        BounceBottom = 6,
        BounceLeft = 7,
        BounceRight = 8,
        AutoScrollEnded = 9
    };

    static ScrollView* create();
    ScrollView();
    ~ScrollView() override;
    bool init() override;

    void setDirection(Direction direction) { direction_ = direction; }
    Direction getDirection() const { return direction_; }

    // The container is never smaller than the view.
    void setInnerSize(Size size);
    Size getInnerSize() const { return inner_->getContentSize(); }
    Layout* getInnerContainer() const { return inner_.get(); }
    // By code: raises no event.
    void setInnerPosition(Vec2 position);
    Vec2 getInnerPosition() const { return inner_->getPosition(); }

    void jumpToTop();
    void jumpToPercentVertical(float percent);
    void jumpToPercentHorizontal(float percent);
    void scrollToPercentVertical(float percent, float seconds, bool attenuated);
    void scrollToPercentHorizontal(float percent, float seconds, bool attenuated);
    // Also to a place beyond the edges.
    void scrollToPosition(Vec2 innerPosition, float seconds, bool attenuated);
    float getPercentVertical() const;
    // The container's position as a share of the view's size. Set by code: raises no event.
    Vec2 getPositionShare() const;
    void setPositionShare(Vec2 share);

    void setBounceEnabled(bool enabled) { bounces_ = enabled; }
    bool isBounceEnabled() const { return bounces_; }
    // The speed that a finger leaves behind, and how it dies away.
    void setAutoScrollMaxSpeed(float pointsPerSecond) { maxSpeed_ = pointsPerSecond; }
    void setAutoScrollDeceleration(float pointsPerSecond2) { deceleration_ = pointsPerSecond2; }
    void setChildFocusDistance(float points) { childFocusDistance_ = points; }
    float getChildFocusDistance() const { return childFocusDistance_; }
    bool isAutoScrolling() const;
    void stopAutoScroll();
    void stopBouncing();
    // Seconds since the finger took hold; 0 without a finger.
    float getDragTime() const { return dragTime_; }
    // Kept for who asks; the view itself doesn't use it.
    void setPlayArea(Size size) { playArea_ = size; }
    Size getPlayArea() const { return playArea_; }

    void setScrollFunction(Callback<void(ScrollView*, Event)> function) { onScroll_ = std::move(function); }

    // Children live in the inner container.
    void addChild(Node* child, int zOrder) override;
    using Node::addChild;
    void removeChild(Node* child, bool cleanup = true) override;
    void removeAllChildren(bool cleanup = true) override;
    const Children& getChildren() const override;
    void moveAmongEquals(Node* child, bool first) override;
    void setCascadeColorEnabled(bool enabled) override;
    void setCascadeOpacityEnabled(bool enabled) override;

    void setContentSize(Size size) override;
    // A very long time ends any scroll at once.
    void update(float time) override;

protected:
    Widget* createCloneInstance() override;
    void copySpecialProperties(Widget* model) override;

    // The finger on the view itself or on a descendant, until it lifts. It moves the view once it has
    // travelled far enough.
    virtual void fingerPressed(Touch* touch);
    virtual void fingerMoved(Touch* touch);
    virtual void fingerReleased(Touch* touch);

    bool touchBegan(Touch* touch) override;
    void touchMoved(Touch* touch) override;
    void touchEnded(Touch* touch) override;
    void touchCancelled(Touch* touch) override;
    void childPressed(Widget* child, Touch* touch) override;
    void send(Event event);

private:
    struct Motion;

    void press(Touch* touch, Widget* child);
    void letGo(Touch* touch);
    void fitInner(Size size, float lift);
    // The container's places reach from here to (0, 0).
    Vec2 getFarEnd() const;
    Vec2 withinEdges(Vec2 place) const;
    Vec2 placeOfPercent(float percent, Direction direction) const;
    void moveInner(Vec2 place);
    float goOn(float time);
    void bounce(Vec2 speed);

    RefPtr<Layout> inner_;
    Callback<void(ScrollView*, Event)> onScroll_;
    Direction direction_ = Direction::Vertical;
    float maxSpeed_ = 2000, deceleration_ = -1000, childFocusDistance_ = 20;
    bool bounces_ = false;
    Size playArea_;

    RefPtr<Touch> finger_;
    RefPtr<Widget> pressedChild_;  // until the view takes the touch over
    float dragTime_ = 0;
    Vec2 dragged_, fingerSpeed_;  // since the last frame; points a second
    std::unique_ptr<Motion> motion_;
};

class PageView : public ScrollView {
public:
    static PageView* create();

protected:
    Widget* createCloneInstance() override;
};
