/*
 * Show keeps visibility, position and updates in step, and does nothing when the state already
 * matches.
 */
#include "game/app/scene/scene_base.h"

bool CSceneBase::initEx(const std::string& name) {
    setName(name);
    if (!init()) return false;
    // New scenes start hidden; the manager shows them before Initialize.
    Show(false);
    return true;
}

void CSceneBase::SetTouchEnable(bool enabled) { setPosition(enabled ? Vec2{} : Vec2{100000, 100000}); }

void CSceneBase::Show(bool show) {
    if (show == IsShow()) return;
    setVisible(show);
    SetTouchEnable(show);
    if (show)
        scheduleUpdate();
    else
        unscheduleUpdate();
}
