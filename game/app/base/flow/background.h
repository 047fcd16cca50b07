// Who wants to know that the game goes to the background and comes back.
#pragma once

#include <functional>
#include <vector>

#include "engine/base/ref.h"
#include "game/app/base/singleton.h"

// A list of functions under keys. One key may stand there more than once.
class CAppDelegate {
public:
    using Function = std::function<void()>;

    void Regist(unsigned key, Function function);
    // Removes the oldest function under the key.
    bool Release(unsigned key);
    void Callback();

private:
    struct CCallback : Ref {
        unsigned key;
        Function function;
    };
    std::vector<RefPtr<CCallback>> callbacks_;
};

// While the game is away it stands still; it moves on in the first frame after the return, when the listeners
// of that frame have run.
class CAppDelegateST : public TSingleton<CAppDelegateST> {
public:
    using Function = CAppDelegate::Function;
    using Id = unsigned;  // from 1 on, unique among the three kinds

    static Id RegistDidEnterBackground(Function function);
    static Id RegistWillEnterForeground(Function function);
    // In the first frame after the return, before anything else.
    static Id RegistWillEnterForegroundUpdate(Function function);
    static bool ReleaseCallback(Id id);

    void applicationDidEnterBackground();
    void applicationWillEnterForeground();
    void Update();
    // Also true from the return until the first frame after it has run.
    bool IsBackFore() const { return away_ || returning_; }

private:
    static Id Regist(CAppDelegate CAppDelegateST::*listeners, Function function);

    CAppDelegate background_, foreground_, foregroundUpdate_;
    Id lastId_ = 0;
    bool away_ = false, returning_ = false;
};
