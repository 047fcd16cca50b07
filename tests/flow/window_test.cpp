// The program itself, started as ./run starts it, in a window on a display of its own, played with a mouse
// and a keyboard. Patience is counted in its frames, so that a busy machine makes no difference.
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <optional>
#include <sstream>
#include <thread>

#include "engine/base/math.h"
#include "tests/support/own_process.h"
#include "tests/support/test_folder.h"

namespace {

using Words = std::vector<std::string>;

// Owns one child process: the constructor forks and starts it, runs() notices its end, the
// destructor terminates and reaps it. It is built in place, since a copy would end the same child
// a second time.
class Process {
public:
    // What it prints goes into the file.
    Process(Words words, const std::string& output) : output_(output) {
        std::vector<char*> arguments;
        for (std::string& word : words) arguments.push_back(word.data());
        arguments.push_back(nullptr);
        // Empties the file before the fork, so that printed() can't read what an earlier process
        // left under the same name, as the repeated xdotool calls would otherwise.
        std::ofstream{output};
        // The child inherits a copy of the unwritten buffer, and its freopen would write that text
        // out a second time.
        std::fflush(stdout);
        id_ = fork();
        if (id_ != 0) return;
        // If the test dies without running destructors, the kernel ends the child too. The setting
        // survives execvp.
        prctl(PR_SET_PDEATHSIG, SIGTERM);
        if (std::freopen(output.c_str(), "w", stdout)) execvp(arguments[0], arguments.data());
        std::perror(arguments[0]);
        // Reached when the start failed. _exit skips the exit handlers copied from the test
        // process, and 127 is what a shell gives for a missing command.
        _exit(127);
    }
    ~Process() {
        if (!runs()) return;
        kill(id_, SIGTERM);
        waitpid(id_, nullptr, 0);
    }

    bool runs() {
        // WNOHANG makes waitpid answer 0 while the child lives. The first other answer is kept,
        // because a reaped child can't be waited for again and its id may go to another process.
        if (int status; !status_ && waitpid(id_, &status, WNOHANG) != 0) status_ = status;
        return !status_;
    }
    // As `waitpid` tells it: 0 after a good end.
    int status() const { return status_.value_or(-1); }
    std::string printed() const { return (std::stringstream() << std::ifstream(output_).rdbuf()).str(); }

private:
    std::string output_;
    pid_t id_;
    std::optional<int> status_;
};

void rest() { std::this_thread::sleep_for(std::chrono::milliseconds(15)); }

// What the program has told last.
struct Screen {
    long frame = 0;
    // names keeps the newline that follows the scene, so that placeOf also finds the widget on the
    // first line.
    std::string scene, names;

    // In design units; of equal names the one that is drawn last.
    std::optional<Vec2> placeOf(const std::string& widget) const {
        // The newline before and the space after keep "button_1" from matching inside "button_10"
        // or "my_button_1".
        size_t line = names.rfind("\n" + widget + " ");
        if (line == std::string::npos) return {};
        Vec2 place;
        std::sscanf(names.c_str() + names.find(" at ", line), " at %f,%f", &place.x, &place.y);
        return place;
    }
};

class RealWindow : public testing::Test {
protected:
    static constexpr long kPatience = 1800, kFramesForAnAnswer = 120;
    static constexpr float kDesignHeight = 1136;

    void SetUp() override {
        testsNeedOwnProcess = true;
        // A small display: every pixel of it is drawn by the processor.
        display_.emplace(Words{"Xvfb", "-displayfd", "1", "-screen", "0", "320x400x24", "-noreset"},
                         device_.path() + "display");
        while (display_->runs() && !display_->printed().ends_with("\n")) rest();
        ASSERT_TRUE(display_->runs()) << "Xvfb doesn't start";
        // With -displayfd Xvfb picks a free display and prints its number and a newline once it is
        // ready, so "5\n" becomes ":5". This has to precede the game and xdotool, which inherit
        // the environment.
        setenv("DISPLAY", (":" + std::to_string(std::stoi(display_->printed()))).c_str(), 1);
        unsetenv("WAYLAND_DISPLAY");
        unsetenv("VEXA_SERVER");  // it starts its own

        game.emplace(Words{program_, "--tell", device_.path() + "screen"}, device_.path() + "printed");
        waitUntil("the first frames", [&] { return screen.frame > 0; });
        std::string window =
            xdotool({"search", "--name", "^vexa$", "windowfocus", "%1", "getwindowgeometry"});
        // The fields with a star are skipped and not counted, which leaves three: the corner and
        // the height. click() scales by the height alone.
        ASSERT_EQ(std::sscanf(window.c_str(), "Window %*d Position: %f,%f (screen: %*d) Geometry: %*fx%f",
                              &corner_.x, &corner_.y, &height_),
                  3)
            << "there is no window: " << window;
    }

    // How a second start of the same game ends.
    int startAgain() {
        Process second({program_}, device_.path() + "second");
        waitUntil("its end", [&] { return !second.runs(); });
        // The exit code is packed into the wait status: an exit with 1 arrives as 256.
        return WEXITSTATUS(second.status());
    }

    // Each is tried again while nothing comes of it: the screen may still have been moving in.
    void click(const std::string& widget, const std::string& scene, const std::function<bool()>& done) {
        insist("a click on " + widget, scene, done, [&] {
            std::optional<Vec2> place = screen.placeOf(widget);
            // Ten frames lie between two readings of the place. If the widget is absent or has
            // moved, this attempt doesn't count and insist() makes another at its next look.
            waitFrames(10);
            if (!place || screen.placeOf(widget) != place) return false;
            // Design units count from the bottom, pixels from the top. In a window 400 pixels
            // high, {142, 284} lies 50 to the right of the corner and (1136 - 284) * 400 / 1136 =
            // 300 below it.
            Vec2 pixel = corner_ + Vec2{place->x, kDesignHeight - place->y} * (height_ / kDesignHeight);
            xdotool({"mousemove", std::to_string(int(pixel.x)), std::to_string(int(pixel.y)), "click", "1"});
            return true;
        });
    }
    void backKey(const std::string& scene, const std::function<bool()>& done) {
        insist("the back key", scene, done, [&] {
            waitFrames(30);
            xdotool({"key", "Escape"});
            return true;
        });
    }
    std::function<bool()> leaves(const std::string& scene) {
        return [this, scene] { return screen.scene != scene; };
    }

    void waitUntil(const std::string& what, const std::function<bool()>& condition) {
        long end = screen.frame + kPatience;
        while (!HasFailure() && !condition()) {
            // The failure recorded here also ends the loop, and later waits return at once instead
            // of using up their patience again.
            if (!game->runs() || screen.frame > end)
                ADD_FAILURE() << "waited in vain for " << what << " on " << screen.scene << screen.names;
            look();
        }
    }

    Screen screen;

private:
    void insist(const std::string& what, const std::string& scene, const std::function<bool()>& done,
                const std::function<bool()>& attempt) {
        waitUntil(scene, [&] { return screen.scene == scene; });
        long next = 0;
        waitUntil("an answer to " + what, [&] {
            if (done()) return true;
            // An attempt that did nothing leaves next as it was and is repeated at the next look.
            // After a real one, 120 frames pass before another, so a slow answer isn't hit by a
            // second click.
            if (screen.frame < next || !attempt()) return false;
            look();
            next = screen.frame + kFramesForAnAnswer;
            return done();
        });
    }
    void waitFrames(long count) {
        for (long end = screen.frame + count; screen.frame < end && game->runs();) look();
    }
    void look() {
        rest();
        std::ifstream file(device_.path() + "screen");
        // Reads up to a null character, which text doesn't contain, and so takes the rest of the
        // file with its line breaks.
        if (file >> screen.frame >> screen.scene) std::getline(file, screen.names, '\0');
    }
    std::string xdotool(Words words) {
        words.insert(words.begin(), "xdotool");
        Process tool(words, device_.path() + "xdotool");
        while (tool.runs()) rest();
        return tool.printed();
    }

    const std::string program_ = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "vexa";
    // Declared before the processes that write into it, so it is destroyed after them.
    TestFolder device_;
    std::optional<Process> display_;
    Vec2 corner_;
    float height_ = 0;

protected:
    std::optional<Process> game;  // ends before its display does
};

TEST_F(RealWindow, ThePlayerGetsHomeReadsTheNewsAndQuits) {
    const std::string news = "webview_notice_w";
    auto homeIsFree = [&] { return screen.scene == "menu_home" && !screen.placeOf("button_back"); };

    click("img_tittle", "menu_title", leaves("menu_title"));
    click("button_1", "termsofservice", leaves("termsofservice"));
    click("button_back", news, leaves(news));
    waitUntil("the home, with nothing over it", homeIsFree);

    EXPECT_EQ(startAgain(), 1) << "it is open already";

    click("button_notice", "menu_home", leaves("menu_home"));
    backKey(news, leaves(news));
    waitUntil("the home again", homeIsFree);

    backKey("menu_home", leaves("menu_home"));
    // The end of the program is the answer here. waitUntil asks the condition before it checks
    // that the game runs, so this end isn't taken for a failure.
    click("button_1", "applicationcloseconfirm", [&] { return !game->runs(); });
    EXPECT_EQ(game->status(), 0);
}

}  // namespace
