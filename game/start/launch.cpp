/*
 * Sets up the view, starts the first scene, and halts and revives the program around its time in
 * the background. The two background calls alternate through away_: a repeated report, or a return
 * without a leaving, does nothing.
 */
#include "game/start/launch.h"

#include "engine/input/event_dispatcher.h"
#include "game/app/platform/device_info.h"
#include "game/app/sound/sound.h"
#include "game/app/stage/screen.h"
#include "game/net/time_request.h"
#include "game/start/startup.h"

void CAppLauncher::initContextAttributes() { View::setContextAttributes({8, 8, 8, 8, 24, 8}); }

bool CAppLauncher::applicationDidFinishLaunching() {
    if (!View::get() && !makeView_("vexa")) return false;
    Size design = CAppTool::DesignWinSizeBase(), window = View::get()->getFrameSize();
    // A window of 1920 by 1080 has the shape of a 1280 by 720 design and takes ShowAll; one of
    // 1024 by 768 does not and takes FixedHeight.
    bool sameShape = design.width / design.height == window.width / window.height;
    auto policy = sameShape ? ResolutionPolicy::ShowAll : ResolutionPolicy::FixedHeight;
    CAppTool::WidgetResolutionMode(policy, design.width, design.height);
    View::get()->setDesignResolution(design.width, design.height, policy);
    setStatisticsShown(false);
    setFrameInterval(1.0 / 60);
    Sorvel::CDeviceInfo::setBackgroundAudio();
    CStartup::create();
    return true;
}

void CAppLauncher::applicationDidEnterBackground() {
    if (away_) return;
    stopAnimation();
    CStartup::applicationDidEnterBackground();
    pause();
    if (CCricketSound::mpInstance) CCricketSound::mpInstance->Suspend();
    EventDispatcher::get().setEnabled(false);
    away_ = true;
}

void CAppLauncher::applicationWillEnterForeground() {
    // Behind a locked screen away_ stays true, so a later call can still bring the game back.
    if (!away_ || Sorvel::CDeviceInfo::IsScreenLock()) return;
    away_ = false;
    resume();
    if (CCricketSound::mpInstance) CCricketSound::mpInstance->Resume();
    CStartup::applicationWillEnterForeground();
    startAnimation();
    EventDispatcher::get().setEnabled(true);
    orul10n::updateTime();
}
