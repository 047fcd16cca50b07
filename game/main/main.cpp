// The program: ./run starts it.
#include <iostream>

#include "engine/base/missing.h"
#include "engine/platform/android.h"
#include "engine/platform/window.h"
#include "game/app/launch.h"
#include "game/app/platform/java_accessor.h"
#include "game/app/scene_factory.h"
#include "game/main/show.h"

namespace {

const char kHelp[] = R"(./run                   plays the game
./run --show SCENE      plays by itself, without a display, and saves a picture
./run --placeholders    lists the screens that are not built yet
./run --missing ...     lists at the end what was asked for by name and not found

What --show understands, one step after the other:
)";

int run(const std::vector<std::string>& words) {
    if (words.empty()) {
        if (!Window::hasDisplay())
            std::cerr << "There is no display. ./run --show menu_home saves a picture.\n";
        // On a phone the activity does this while it comes up.
        android::callNative(CJavaAccessor::mDefClassName, "initCricket", {});
        return CAppLauncher().run();
    }
    if (words[0] == "--help") {
        std::cout << kHelp << helpForShow();
        return 0;
    }
    if (words[0] == "--placeholders") {
        for (auto* name : CSceneFactory::Placeholders()) std::cout << name << "\n";
        return 0;
    }
    return show(words);
}

}  // namespace

int main(int count, char** arguments) {
    std::vector<std::string> words(arguments + 1, arguments + count);
    bool listMissing = std::erase(words, "--missing") > 0;
    int result = run(words);
    if (listMissing)
        for (auto& line : missing::list()) std::cout << line << "\n";
    return result;
}
