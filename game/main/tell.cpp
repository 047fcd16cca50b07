/*
 * Once the game has launched, writes the frame number, the scene's name and the visible names into
 * a file, again and again.
 */
#include "game/main/tell.h"

#include "engine/platform/files.h"
#include "engine/scene/engine.h"
#include "game/app/scene/scene_manager.h"
#include "tools/visitor/visitor.h"

bool CTellingLauncher::applicationDidFinishLaunching() {
    if (!CAppLauncher::applicationDidFinishLaunching()) return false;
    Tell();
    return true;
}

void CTellingLauncher::Tell() const {
    constexpr int kEveryFrames = 5;
    uint64_t frame = Engine::get().getFrameNumber();
    // Written at frames 10, 15 and so on, though Tell posts itself again after every call.
    if (frame % kEveryFrames == 0) {
        std::string text =
            std::to_string(frame) + "\n" + CSceneManager::CurrentSceneName() + "\n" + Visitor::names();
        files::writeAtomically(file_, text.data(), text.size());
    }
    Engine::get().post([this] { Tell(); });
}
