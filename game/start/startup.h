// What the program is made of, and in which order.
//
// Frame 1 draws the logo, frame 2 makes the services while it is seen, frame 3 opens the title.
#pragma once

class CSceneBase;

namespace CStartup {

// The root, the scenes, the files; answers the first scene.
CSceneBase* create();
// Every other service (game/start/services.cpp).
void createCore();

void applicationDidEnterBackground();
void applicationWillEnterForeground();

}  // namespace CStartup
