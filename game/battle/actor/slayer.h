// The bonus of an event: it multiplies the damage that its bearer deals, and sparkles around it. The mode
// owns it; actors only know of it.
#pragma once

#include "engine/base/ref.h"

class CCharaSpine;

namespace nsBattle::nsAttachment {

class CSlayer {
public:
    explicit CSlayer(float value = 1) : value_(value) {}
    float Value() const { return value_; }

    void Attach(CCharaSpine* model);
    // The sparkling, from its beginning.
    void Start();
    void Stop();

private:
    float value_;
    WeakPtr<CCharaSpine> model_;
};

}  // namespace nsBattle::nsAttachment
