// What the player touches: the common part of panels, buttons, pictures and texts. The kinds are in
// engine/ui/widgets.h, the scroll view in engine/ui/scroll_view.h.
#pragma once

#include <string>

#include "engine/input/events.h"
#include "engine/scene/node.h"

class Widget : public Node {
public:
    enum class TouchEvent { Began, Moved, Ended, Cancelled };
    using TouchFunction = Callback<void(Widget*, TouchEvent)>;
    using ClickFunction = Callback<void(Widget*)>;

    Widget();
    bool init() override;

    // --- State ---
    // Disabled: takes no touch, nor do the widgets below it.
    virtual void setEnabled(bool enabled) { enabled_ = enabled; }
    bool isEnabled() const { return enabled_; }
    // Not bright: shows the disabled picture, but may still take touches.
    void setBright(bool bright);
    bool isBright() const { return bright_; }
    // Bright and focused shows the pressed picture.
    void setFocused(bool focused);
    bool isFocused() const { return focused_; }
    // While a finger is on it; set by code it shows the pressed picture until it changes.
    void setHighlighted(bool highlighted);
    bool isHighlighted() const { return highlighted_; }

    // --- Touches ---
    // Off: touches pass through. On, also an empty panel swallows them, unless the swallow flag is off.
    void setTouchEnabled(bool enabled);
    bool isTouchEnabled() const { return touchEnabled_; }
    void setSwallowTouches(bool swallow);
    bool isSwallowTouches() const { return swallowTouches_; }
    // One each; setting replaces, an empty function removes. The click comes after the touch function's
    // "ended".
    void setTouchFunction(TouchFunction function) { onTouch_ = std::move(function); }
    void setClickFunction(ClickFunction function) { onClick_ = std::move(function); }
    const ClickFunction& getClickFunction() const { return onClick_; }
    // During and after the event.
    Vec2 getTouchBeganPosition() const { return touchBegan_; }
    Vec2 getTouchMovePosition() const { return touchMoved_; }
    Vec2 getTouchEndPosition() const { return touchEnded_; }
    // Whether a world point lies on the widget; edges count as inside.
    virtual bool hitTest(Vec2 worldPoint) const;

    // --- Looks ---
    // Mirrors the widget with everything in it.
    virtual void setFlippedX(bool flipped);
    virtual void setFlippedY(bool flipped);
    bool isFlippedX() const { return flippedX_; }
    bool isFlippedY() const { return flippedY_; }
    float getScaleX() const override { return flippedX_ ? -Node::getScaleX() : Node::getScaleX(); }
    float getScaleY() const override { return flippedY_ ? -Node::getScaleY() : Node::getScaleY(); }
    void setScale(float x, float y) override;
    using Node::setScale;
    // The node that carries the picture (Sprite, NineSliceSprite or Label); null for a panel without one.
    virtual Node* getRenderer() const { return nullptr; }

    // --- Copies ---
    // With its child widgets, their looks and flags and touch and click functions, whose sender is the copy.
    // Without user object, actions, schedules and what has no copies: other nodes, and kinds that answer
    // null.
    Widget* clone();

protected:
    virtual Widget* createCloneInstance() = 0;  // an empty one of its kind, or null
    virtual void copySpecialProperties(Widget* model) {}
    virtual void copyClonedWidgetChildren(Widget* model);

    // Looks follow bright, focused and highlighted here.
    enum class Look { Normal, Pressed, Disabled };
    virtual void showLook(Look look) {}
    void updateLook();

    // The touch as it arrives; the scroll view watches the touches of its descendants.
    virtual bool touchBegan(Touch* touch);
    virtual void touchMoved(Touch* touch);
    virtual void touchEnded(Touch* touch);
    virtual void touchCancelled(Touch* touch);
    // Tells the functions of the widget; the node is held meanwhile.
    virtual void sendTouch(TouchEvent event);
    virtual void sendClick();
    // A descendant has claimed this touch; its own functions hear of it next. A scroll view follows the touch
    // and takes it over with `child->cancelPress()`.
    virtual void childPressed(Widget* child, Touch* touch) {}
    // Ends a press at once: the widget gets "cancelled" and nothing more of this touch.
    void cancelPress();

private:
    friend class ScrollView;
    bool isEnabledInTree() const;
    bool isClippedAway(Vec2 worldPoint) const;
    // Cancels the press when the widget was disabled meanwhile.
    bool isStillPressed();
    void tellAncestors(Touch* touch);
    void copyProperties(Widget* model);

    RefPtr<TouchListener> listener_;
    TouchFunction onTouch_;
    ClickFunction onClick_;
    Vec2 touchBegan_, touchMoved_, touchEnded_;
    bool enabled_ = true, bright_ = true, focused_ = false, highlighted_ = false;
    bool touchEnabled_ = false, swallowTouches_ = true, pressed_ = false;
    bool flippedX_ = false, flippedY_ = false;
};
