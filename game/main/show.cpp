/*
 * Plays the game from the words of the command line. A table describes each option, and both the
 * help and the loop in show read it. The first step that isn't a mere setting starts a server and
 * the game; the steps after it act on the same Show in the order they are given. A failure sets a
 * flag that ends the loop, and a run without a picture of its own gets one at the end.
 */
#include "game/main/show.h"

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <iostream>

#include "engine/platform/files.h"
#include "game/app/scene/scene_factory.h"
#include "game/menu/bars/background.h"
#include "tools/visitor/server_process.h"
#include "tools/visitor/visitor.h"

namespace {

// Writes into a folder that goes with it, so that every visit finds the same device.
class Device {
public:
    Device() {
        path_ = std::filesystem::temp_directory_path() / "vexa.XXXXXX";
        // mkdtemp replaces the X's within path_ itself, so the variable and the destructor get the
        // real name.
        if (mkdtemp(path_.data())) setenv("VEXA_HOME", path_.c_str(), 1);
    }
    ~Device() { std::filesystem::remove_all(path_); }

private:
    std::string path_;
};

// Menus lie on their background and between their bars; those after a quest have no bars.
std::vector<const char*> scenesBelow(const std::string& scene) {
    // Listed from the bottom up, as openScene opens them.
    if (!scene.starts_with("menu") || scene.starts_with("menu_title")) return {};
    if (scene.starts_with("menu_result")) return {"glbg"};
    return {"glbg", "glmenu"};
}

class Show : public Visitor {
public:
    Options options;
    std::string param;
    bool saved = false, failed = false;

    // Runs before each step that needs the game, but acts once. The player's name is taken out of
    // the options, so start sees none and the login happens here. An empty name gives the server
    // the settled player, yet nobody logs in.
    void startOnce() {
        if (server_) return;
        const std::string player = std::exchange(options.player, "");
        server_.emplace(
            FileUtils().getWritablePath() + "server.log",
            std::vector<std::string>{"--player", player.empty() ? "settled" : player, "--clock", "game"});
        if (server_->address().empty()) return report("the server does not start\n");
        server_->use();
        start(options);
        if (!player.empty()) logIn();
    }
    // Passes on the server's lines that begin with #.
    void tellRefusals() const {
        for (const std::string& line : server_ ? server_->lines() : std::vector<std::string>())
            if (line.starts_with('#')) std::cerr << line << "\n";
    }
    void openScene(const std::string& name) {
        // Only the first scene brings bars and background; later ones open on top of it.
        if (!std::exchange(opened_, true)) {
            CPillerUI::create();  // as the title does, which players come from
            CPillerUI::Show(true);
            for (auto* below : scenesBelow(name)) open(below);
        }
        // The parameter serves one scene and is empty for the next.
        open(name, CSceneFactory::MakeParam(name, std::exchange(param, "")));
        wait(1);  // it moves in
    }
    // Counts as saved even after a failure, but the path is printed only if nothing has failed.
    void picture(const std::string& path) {
        save(path);
        if (!failed) std::cout << path << "\n";
        saved = true;
    }

protected:
    void report(const std::string& failure) override {
        std::cerr << failure;
        failed = true;
    }

private:
    std::optional<ServerProcess> server_;
    bool opened_ = false;
};

// Reading stops at the first character that doesn't fit, so --drag can pass "10,20:30,40" whole
// and get 10,20. Without a colon, find gives npos, which plus 1 is 0: both places are then read
// from the same text.
Vec2 place(const std::string& text) {
    Vec2 result;
    std::sscanf(text.c_str(), "%f,%f", &result.x, &result.y);
    return result;
}

// An empty value means that the option takes no word after it. Steps with beforeStart only fill in
// the options, which are read when the game starts; given later they change nothing in it.
const struct Step {
    const char *option, *value, *help;
    void (*run)(Show&, const std::string& value);
    bool beforeStart = false;
} kSteps[] = {
    {"--player", "NAME", "whose game it is: a folder of server/players, or \"\" for nobody's",
     [](Show& show, auto& name) { show.options.player = name; }, true},
    {"--size", "1080x1920", "of the screen",
     [](Show& show, auto& size) {
         // What can't be read keeps its former value: "540" alone sets only the width.
         std::sscanf(size.c_str(), "%fx%f", &show.options.window.width, &show.options.window.height);
     },
     true},
    {"--reply", "JSON", R"(more about the player, as in '{"status": {"lv": "7"}}')",
     [](Show& show, auto& sections) { show.reply(sections); }},
    {"--param", "TEXT", "for the next screen", [](Show& show, auto& text) { show.param = text; }},
    {"--show", "SCENE", "opens it on top of what is open",
     [](Show& show, auto& name) { show.openScene(name); }},
    {"--tap", "WIDGET", "as soon as it can be touched: name, =Text, name[0], name=Text or parent/name",
     [](Show& show, auto& name) { show.tap(name); }},
    {"--hold", "WIDGET", "a long press", [](Show& show, auto& name) { show.hold(name); }},
    {"--double-tap", "WIDGET", "", [](Show& show, auto& name) { show.doubleTap(name); }},
    {"--tap-at", "X,Y", "in design units, from the lower left",
     [](Show& show, auto& at) { show.tapAt(place(at)); }},
    {"--drag", "X,Y:X,Y", "from place to place",
     [](Show& show, auto& way) { show.drag(place(way), place(way.substr(way.find(':') + 1))); }},
    {"--type", "TEXT", "into the open edit box", [](Show& show, auto& text) { show.type(text); }},
    {"--back", "", "the back key", [](Show& show, auto&) { show.back(); }},
    {"--wait", "SECONDS", "", [](Show& show, auto& seconds) { show.wait(std::atof(seconds.c_str())); }},
    {"--skip", "SECONDS", "the clock jumps ahead",
     [](Show& show, auto& seconds) { show.skip(std::atol(seconds.c_str())); }},
    {"--wait-for", "WIDGET", "until it is seen", [](Show& show, auto& name) { show.waitFor(name); }},
    {"--names", "", "lists what can be seen", [](Show& show, auto&) { std::cout << show.names(); }},
    {"--picture", "FILE", "saves it now; otherwise at the end as SCENE.png",
     [](Show& show, auto& path) { show.picture(path); }},
};

}  // namespace

std::string helpForShow() {
    std::string text;
    for (const Step& step : kSteps) {
        std::string option = std::string("    ") + step.option + " " + step.value;
        // Pads to 28 characters but leaves at least two spaces: 16 become 28, and 27 would become
        // 29.
        option.resize(std::max<size_t>(option.size() + 2, 28), ' ');
        text += option + step.help + "\n";
    }
    return text;
}

int show(const std::vector<std::string>& words) {
    // Declared first and so destroyed last: the folder outlives the Show and its server.
    Device device;
    Show show;
    for (size_t i = 0; i < words.size() && !show.failed; ++i) {
        auto step = std::find_if(std::begin(kSteps), std::end(kSteps),
                                 [&](const Step& each) { return words[i] == each.option; });
        bool takesValue = step != std::end(kSteps) && *step->value;
        // An option that lacks its value at the end is treated like an unknown one.
        if (step == std::end(kSteps) || (takesValue && i + 1 == words.size())) {
            std::cerr << "What is " << words[i] << "?\n" << helpForShow();
            return 1;
        }
        if (!step->beforeStart) show.startOnce();
        // The start may just have failed. The next word is taken as the value whatever it looks
        // like, so "--type --back" types "--back".
        if (!show.failed) step->run(show, takesValue ? words[++i] : "");
    }
    if (!show.saved && !show.failed) {
        show.wait(1);  // the last tap may have opened another screen
        show.picture(show.scene() + ".png");
    }
    show.tellRefusals();
    // The flag becomes the exit code, 1 after a failure.
    return show.failed;
}
