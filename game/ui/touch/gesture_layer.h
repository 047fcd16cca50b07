// A layer that tells what a finger does: taps, double taps, long taps, swipes and flicks. Derive from it, say
// what follows, and switch it on with `setTouchEnabled(true)`.
#pragma once

#include "engine/input/layer.h"

class XTLayer : public Layer {
public:
    enum class XTTouchDirection { Right, Left, Down, Up };

    static XTLayer* create() { return makeRef<XTLayer>(); }
    bool init() override;
    void onExit() override { setTouchEnabled(false); }
    void update(float time) override;

    // Touches that begin outside don't count. In the layer's own space; at first the whole window.
    void setViewArea(const Rect& area) { area_ = area; }

protected:
    // One quick touch can be both a flick and a swipe. Speeds are points a millisecond.
    virtual void xtFlickGesture(Vec2 start, Vec2 end, float speed) {}
    virtual void xtSwipeGesture(XTTouchDirection direction, float distance, float speed) {}
    virtual void xtLongTapGesture(Vec2 point) {}
    // These come a quarter of a second late, when it is certain which of them it was.
    virtual void xtTapGesture(Vec2 point) {}
    virtual void xtDoubleTapGesture(Vec2 point) {}

    // The first finger, whatever it does.
    virtual void xtTouchesBegan(Vec2 point) {}
    virtual void xtTouchesMoved(Vec2 point) {}
    virtual void xtTouchesEnded(Vec2 point) {}
    // With touches that come one by one: whether the layer claims this one.
    virtual bool xtTouchBegan(Touch* touch, Event* event) { return true; }

private:
    bool onTouchBegan(Touch* touch, Event* event) override;
    void onTouchMoved(Touch* touch, Event* event) override { onTouchesMoved({touch}, event); }
    void onTouchEnded(Touch* touch, Event* event) override { onTouchesEnded({touch}, event); }
    void onTouchCancelled(Touch* touch, Event* event) override { pressed_ = false; }
    void onTouchesBegan(const std::vector<Touch*>& touches, Event* event) override;
    void onTouchesMoved(const std::vector<Touch*>& touches, Event* event) override;
    void onTouchesEnded(const std::vector<Touch*>& touches, Event* event) override;
    void onTouchesCancelled(const std::vector<Touch*>& touches, Event* event) override { pressed_ = false; }

    void Judge(Vec2 end);
    void CountTap(Vec2 point);
    void TellTaps();

    Rect area_;
    Vec2 start_, tap_;
    float milliseconds_ = 0;  // since the touch began
    int taps_ = 0;
    bool pressed_ = false, moved_ = false;
};
