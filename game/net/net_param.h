// What a screen hands to a request scene: its own parameter for the scene that comes next, and what to run
// when the request has ended. Only one of the three functions ever runs.
#pragma once

#include <array>
#include <functional>
#include <string>

#include "engine/base/ref.h"

class CNetParam : public Ref {
public:
    enum nType {
        kSuccess,
        kFailure,  // back to the screen below
        kExtra,    // off to the title, or a question that only the caller can answer
    };
    using Function = std::function<void()>;

    static CNetParam* create(Ref* owner = nullptr, Function success = nullptr, Function failure = nullptr,
                             Function extra = nullptr, const char* message = nullptr);
    bool init() { return true; }

    bool Has(nType type) const { return bool(functions_[type]); }
    void CallbackOnce(nType type);

    RefPtr<Ref> owner;
    std::string message;  // shown after success, where the request allows it

private:
    std::array<Function, 3> functions_;
};
