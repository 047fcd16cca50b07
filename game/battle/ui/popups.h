// Numbers that jump out of a hit, and balloons over heads. Take one, add it to a layer, place it and start
// it; it leaves by itself. `create` answers null without its pool.
#pragma once

#include "game/battle/ui/pool.h"

class CAppXae;
class ImageView;
class Layout;
class TextBMFont;
class UINumberWidget;

namespace nsBattle::nsUI {

// A balloon with a text in a frame that fits it. Without its layout the three widget pointers stay
// null, and `SetString` then does nothing.
class CBalloon : public Node {
public:
    // The size of the pool. A seventeenth balloon taken while sixteen are out pulls the oldest off
    // its layer, even if it is still playing.
    static constexpr size_t kPooled = 16;
    enum tType { kDna, kFieldEffect };

    static CBalloon* create(const std::string& text);
    bool init() override;
    const char* GetClassName() const { return "CBalloon"; }

    // The frame fits itself to it.
    void SetString(const std::string& text);
    void Start(int type);
    void update(float time) override;

private:
    Layout* root_ = nullptr;
    ImageView* frame_ = nullptr;
    TextBMFont* text_ = nullptr;
    // Unlike the widgets it doesn't depend on the layout, so it also times a balloon that has
    // none.
    CAppXae* motion_ = nullptr;
    // Set by the end callback and read in `update`, so the node isn't removed from within its own
    // effect.
    bool finished_ = false;
};

class CXaeNullTracer;

// The base of the numbers. A kind differs by the three names below, which are read once in `init`;
// changing what they return later has no effect on objects already in the pool.
class CNumber : public Node {
public:
    // The kinds below inherit this, but each has a pool of its own, so ten criticals don't push
    // out a single recovery.
    static constexpr size_t kPooled = 10;

    bool init() override;
    virtual const char* GetClassName() const { return "CNumber"; }

    // Five digits at most.
    void Value(unsigned value);
    // Read back from the widget; no copy is kept here.
    unsigned Value() const;
    virtual void Start();
    void update(float time) override;

protected:
    virtual const char* NumberTexture() const { return "num_btl09.png"; }
    virtual const char* TrackingName() const { return "hit_normal"; }
    virtual const char* TrackingLayer() const { return "null_normal"; }

private:
    UINumberWidget* digits_ = nullptr;
    CXaeNullTracer* tracer_ = nullptr;
    bool finished_ = false;
};

// With a spark.
class CNumberDamage : public CNumber {
public:
    static CNumberDamage* create() { return TPool<CNumberDamage>::TakeIfThere(); }
    bool init() override;
    const char* GetClassName() const override { return "CNumberDamage"; }
    void Start() override;

private:
    CAppXae* spark_ = nullptr;
};

class CNumberCritical : public CNumberDamage {
public:
    // Hides the `create` of the base, which would take from the pool of `CNumberDamage` and so
    // give the wrong texture and tracking.
    static CNumberCritical* create() { return TPool<CNumberCritical>::TakeIfThere(); }
    const char* GetClassName() const override { return "CNumberCritical"; }

protected:
    const char* NumberTexture() const override { return "num_crt09.png"; }
    const char* TrackingName() const override { return "hit_critical"; }
    const char* TrackingLayer() const override { return "null_critical"; }
};

// Derives from `CNumber` directly and therefore has no spark.
class CNumberRecovery : public CNumber {
public:
    static CNumberRecovery* create() { return TPool<CNumberRecovery>::TakeIfThere(); }
    const char* GetClassName() const override { return "CNumberRecovery"; }

protected:
    const char* TrackingName() const override { return "hit_recovery"; }
    const char* TrackingLayer() const override { return "null_recovery"; }
};

}  // namespace nsBattle::nsUI
