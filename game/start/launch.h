// The program as the system starts it, sends it away and brings it back.
#pragma once

#include <functional>

#include "engine/platform/application.h"

class CAppLauncher : public Application {
public:
    // Tests and tools differ from the program in nothing but the kind of their view.
    using MakeView = std::function<View*(const std::string& name)>;
    explicit CAppLauncher(MakeView makeView = View::create) : makeView_(std::move(makeView)) {}

    void initContextAttributes() override;
    // Makes the view, unless there is one already, and shows the first screen.
    bool applicationDidFinishLaunching() override;

    // Both come in pairs, whatever the system reports. A locked screen counts as being away.
    void applicationDidEnterBackground() override;
    void applicationWillEnterForeground() override;

private:
    MakeView makeView_;
    bool away_ = false;
};
