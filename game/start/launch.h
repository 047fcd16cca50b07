// The program as the system starts it, sends it away and brings it back.
#pragma once

#include "engine/platform/application.h"

class CAppLauncher : public Application {
public:
    void initContextAttributes() override;
    // Makes the window, unless there is a view already, and shows the first screen.
    bool applicationDidFinishLaunching() override;

    // Both come in pairs, whatever the system reports. A locked screen counts as being away.
    void applicationDidEnterBackground() override;
    void applicationWillEnterForeground() override;

private:
    bool away_ = false;
};
