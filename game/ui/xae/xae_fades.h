// Fade an effect animation from one opacity or colour to another, whatever it had before. On any other node
// they do nothing.
#pragma once

#include "engine/action/action.h"
#include "engine/base/color.h"

class CAppXaeColorFadeTo : public IntervalAction {
public:
    static CAppXaeColorFadeTo* create(float seconds, const Color4F& from, const Color4F& to) {
        return makeRef<CAppXaeColorFadeTo>(seconds, from, to);
    }
    bool init(float seconds, const Color4F& from, const Color4F& to);
    void update(float t) override;
    CAppXaeColorFadeTo* clone() const override { return create(getDuration(), from_, to_); }
    CAppXaeColorFadeTo* reverse() const override { return clone(); }

private:
    Color4F from_, to_;
};

// Opacities from 0 to 1.
class CAppXaeFadeTo : public IntervalAction {
public:
    static CAppXaeFadeTo* create(float seconds, float from, float to) {
        return makeRef<CAppXaeFadeTo>(seconds, from, to);
    }
    bool init(float seconds, float from, float to);
    void update(float t) override;
    CAppXaeFadeTo* clone() const override { return create(getDuration(), from_, to_); }
    CAppXaeFadeTo* reverse() const override { return clone(); }

private:
    float from_ = 0, to_ = 0;
};
