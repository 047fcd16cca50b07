/*
 * Turns raw touches into presses and keeps the looks, flips and copying that widgets share. A
 * press runs from touchBegan to touchEnded or cancelPress, with pressed_ as its mark: once that is
 * cleared, later moves of the same touch only update positions. Bright, focused and highlighted
 * meet in updateLook, which picks one look for the subclass to show. A clone starts as an empty
 * widget, then gets the properties and last the children.
 */
#include "engine/ui/widget.h"

Widget::Widget() { Node::setAnchorPoint({0.5f, 0.5f}); }

bool Widget::init() { return true; }

// --- State ---

void Widget::setBright(bool bright) {
    bright_ = bright;
    updateLook();
}

void Widget::setFocused(bool focused) {
    focused_ = focused;
    updateLook();
}

void Widget::setHighlighted(bool highlighted) {
    highlighted_ = highlighted;
    updateLook();
}

void Widget::updateLook() {
    // Not bright wins over the rest, so such a widget shows no press.
    showLook(!bright_ ? Look::Disabled : focused_ || highlighted_ ? Look::Pressed : Look::Normal);
}

// --- Looks ---

void Widget::setFlippedX(bool flipped) {
    // Read before the flag changes, since getScaleX takes the flip out again. At scale 2 the other
    // order would read -2, and setScale would turn that back into 2: no mirroring.
    float scale = getScaleX();
    flippedX_ = flipped;
    Widget::setScale(scale, getScaleY());  // it stays as large, whatever others make of a new scale
}

void Widget::setFlippedY(bool flipped) {
    float scale = getScaleY();
    flippedY_ = flipped;
    Widget::setScale(getScaleX(), scale);
}

void Widget::setScale(float x, float y) { Node::setScale(flippedX_ ? -x : x, flippedY_ ? -y : y); }

// --- Touches ---

void Widget::setTouchEnabled(bool enabled) {
    touchEnabled_ = enabled;
    // The listener is made once; later calls only switch it on or off.
    if (listener_) return listener_->setEnabled(enabled);
    if (!enabled) return;
    listener_ = TouchListener::create();
    listener_->setSwallowTouches(swallowTouches_);
    listener_->onBegan = [this](Touch* touch, Event*) { return touchBegan(touch); };
    listener_->onMoved = [this](Touch* touch, Event*) { touchMoved(touch); };
    listener_->onEnded = [this](Touch* touch, Event*) { touchEnded(touch); };
    listener_->onCancelled = [this](Touch* touch, Event*) { touchCancelled(touch); };
    addListener(listener_.get());
}

void Widget::setSwallowTouches(bool swallow) {
    swallowTouches_ = swallow;
    if (listener_) listener_->setSwallowTouches(swallow);
}

bool Widget::hitTest(Vec2 worldPoint) const {
    Mat4 world = getWorldTransform();
    if (world.m[0] * world.m[5] == world.m[1] * world.m[4]) return false;  // scaled down to nothing
    return Rect({}, getContentSize()).contains(world.inverted().apply(worldPoint));
}

bool Widget::isEnabledInTree() const {
    for (const Node* node = this; node; node = node->getParent()) {
        auto* widget = dynamic_cast<const Widget*>(node);
        if (widget && !widget->enabled_) return false;
    }
    return true;
}

bool Widget::isClippedAway(Vec2 worldPoint) const {
    // Starts at the parent: a widget's own clipping doesn't count against it.
    for (const Node* node = getParent(); node; node = node->getParent()) {
        if (node->clipsAway(worldPoint)) return true;
    }
    return false;
}

bool Widget::touchBegan(Touch* touch) {
    Vec2 place = touch->getLocation();
    if (!hitTest(place) || !isEnabledInTree() || isClippedAway(place)) return false;
    // The functions called below may drop the last other reference to this widget.
    RefPtr<Widget> held(this);
    touchBegan_ = touchMoved_ = touchEnded_ = place;
    pressed_ = true;
    tellAncestors(touch);
    // An ancestor may have cancelled the press or disabled the widget. Then no "began" is sent,
    // but the touch stays claimed.
    if (!isStillPressed()) return true;
    setHighlighted(true);
    sendTouch(TouchEvent::Began);
    return true;
}

void Widget::touchMoved(Touch* touch) {
    RefPtr<Widget> held(this);
    touchMoved_ = touchEnded_ = touch->getLocation();
    if (!isStillPressed()) return;
    // Sliding off only takes the highlight away; the press goes on, and the highlight returns with
    // the finger.
    setHighlighted(hitTest(touch->getLocation()));
    sendTouch(TouchEvent::Moved);
}

void Widget::touchEnded(Touch* touch) {
    RefPtr<Widget> held(this);
    touchEnded_ = touch->getLocation();
    if (!isStillPressed()) return;
    if (!hitTest(touch->getLocation())) return cancelPress();
    // Cleared before the functions run, so a cancelPress from inside them finds no press and sends
    // nothing.
    pressed_ = false;
    setHighlighted(false);
    sendTouch(TouchEvent::Ended);
    sendClick();
}

void Widget::touchCancelled(Touch* touch) {
    RefPtr<Widget> held(this);
    touchEnded_ = touch->getLocation();
    cancelPress();
}

bool Widget::isStillPressed() {
    if (pressed_ && !isEnabledInTree()) cancelPress();
    return pressed_;
}

void Widget::cancelPress() {
    if (!pressed_) return;
    pressed_ = false;
    setHighlighted(false);
    sendTouch(TouchEvent::Cancelled);
}

void Widget::tellAncestors(Touch* touch) {
    // From the nearest parent up. Each node is held while its childPressed runs, because its own
    // parent is read afterwards.
    for (RefPtr<Node> node = getParent(); node; node = node->getParent()) {
        if (auto* widget = dynamic_cast<Widget*>(node.get())) widget->childPressed(this, touch);
    }
}

void Widget::sendTouch(TouchEvent event) {
    // Needed although the touch handlers hold the widget too: cancelPress holds nothing itself and
    // may be called from elsewhere.
    RefPtr<Widget> held(this);
    onTouch_(this, event);
}

void Widget::sendClick() {
    RefPtr<Widget> held(this);
    onClick_(this);
}

// --- Copies ---

Widget* Widget::clone() {
    Widget* copy = createCloneInstance();
    if (!copy) return nullptr;
    copy->copyProperties(this);
    copy->copyClonedWidgetChildren(this);
    return copy;
}

void Widget::copyProperties(Widget* model) {
    copySpecialProperties(model);  // first: a new picture may change the size

    setName(model->getName());
    setTag(model->getTag());
    setLocalZOrder(model->getLocalZOrder());
    setGlobalZOrder(model->getGlobalZOrder());
    setVisible(model->isVisible());
    setAnchorPoint(model->getAnchorPoint());
    // Unasked, a widget that follows the size of its picture or text would stop doing so.
    if (getContentSize() != model->getContentSize()) setContentSize(model->getContentSize());
    setPosition(model->getPosition());
    setRotation(model->getRotation());
    setFlippedX(model->flippedX_);
    setFlippedY(model->flippedY_);
    // getScaleX leaves the flip out and setScale puts it in by the flags just copied: a model
    // whose node has -2 reports 2, and the copy's node ends at -2.
    setScale(model->getScaleX(), model->getScaleY());
    setColor(model->getColor());
    setOpacity(model->getOpacity());
    setCascadeColorEnabled(model->isCascadeColorEnabled());
    setCascadeOpacityEnabled(model->isCascadeOpacityEnabled());

    setEnabled(model->enabled_);
    setSwallowTouches(model->swallowTouches_);
    setTouchEnabled(model->touchEnabled_);
    bright_ = model->bright_;
    focused_ = model->focused_;
    // A highlight during a press isn't copied: the copy has no press whose end would clear it.
    highlighted_ = model->highlighted_ && !model->pressed_;
    updateLook();
    onTouch_ = model->onTouch_;
    onClick_ = model->onClick_;
}

void Widget::copyClonedWidgetChildren(Widget* model) {
    // A child that is no widget, or whose clone is null, is left out with everything below it.
    for (auto& child : model->getChildren()) {
        auto* widget = dynamic_cast<Widget*>(child.get());
        if (Widget* copy = widget ? widget->clone() : nullptr) addChild(copy);
    }
}
