// Plays the game by code, without a display: opens a screen by its name, touches what the player would touch,
// waits for what the player would see, and saves pictures. Tests use it through tests/support/game_test.h,
// `./run --show` from the command line.
//
//     visitor.open("menu_shop");
//     visitor.tap("button_2");
//     visitor.waitForScene("menu_shopgold");
//     visitor.save("gold.png");
//
// Where a step takes a widget, that is a name or a path such as "panel_row=Alice/button_1" (widget_path.h).
//
// The clock stands at a fixed time and moves with the frames, and the frames wait for transfers and loads, so
// that two visits see the same on any machine. A step that can't be done within some seconds of the game
// fails and says what is there instead.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "engine/input/events.h"
#include "game/app/base/time/time.h"

class CAppLauncher;
class Node;
class ScrollView;

class Visitor {
public:
    static constexpr Time kBegin = 1768478400;  // 2026-01-15 12:00, when the sample world begins

    struct Options {
        // Whose game it is: a folder of server/players.
        std::string player = "settled";
        // Without graphics everything works but pictures, and much faster.
        bool graphics = true;
        Size window{640, 1136};
    };

    Visitor();
    virtual ~Visitor();
    // Start-up has made the services, and no screen is open.
    void start(const Options& options);

    // The server tells more about the player, as in {"status": {"lv": "7", "stu": "$now-60"}}.
    void reply(const std::string& sections);

    // These scenes are blank from now on, and go at a touch or the back key:
    // for where a visit only starts or ends. "test_blank" is always there.
    static void standIn(std::initializer_list<const char*> scenes);

    // --- With a server ---
    void logIn();
    // Sends an action of game/net/actions.cpp without any screen, and answers its result code.
    int request(int action);

    // --- Going somewhere ---
    // On top of what is open. The parameter is what the screen expects from the one who opens it.
    void open(const std::string& scene, Ref* param = nullptr);
    // A touch in the middle of the widget, as soon as it can be touched. Lists are scrolled to it.
    void tap(const std::string& widget);
    void hold(const std::string& widget, float seconds = 1.5f);
    void doubleTap(const std::string& widget);
    void tapAt(Vec2 place);
    void doubleTapAt(Vec2 place);
    // From place to place in so many seconds.
    void drag(Vec2 from, Vec2 to, float seconds = 0.2f);
    void back();
    // Into the edit box whose keyboard is open.
    void type(const std::string& text);

    // --- Waiting, in seconds of the game ---
    void frames(int count);
    void wait(float seconds);
    // The clock jumps ahead, without frames.
    void skip(Time seconds);
    void waitFor(const std::string& widget);
    void waitForScene(const std::string& scene);
    void waitUntil(const std::string& what, const std::function<bool()>& condition);

    // --- Looking ---
    std::string scene() const;
    // The front-most visible one; null without one.
    Node* find(const std::string& widget) const;
    bool sees(const std::string& widget) const { return find(widget) != nullptr; }
    // How many there are.
    size_t count(const std::string& widget) const;
    // What is written on the widget or on something in it.
    std::string text(const std::string& widget) const;
    // All visible names with their kind, place and text, a line each.
    static std::string names();
    // The screen as a PNG.
    void save(const std::string& path);

    // Reports what the game has asked for and not found (engine/base/missing.h), but for what the visit
    // expects: lines such as "text: NoSuchKey" or "letter: *".
    void checkMissing();
    void mayMiss(const std::string& pattern) { mayMiss_.push_back(pattern); }

    // How long a step may take, in seconds of the game.
    float patience = 5;
    // Off, to see the game while it waits for a server. Those frames don't count against the patience.
    bool framesWait = true;

protected:
    // Tells what couldn't be done, and what is there instead. The steps after it do nothing.
    virtual void report(const std::string& failure) = 0;

private:
    // False when the widget could not be touched. The finger stays down.
    bool press(const std::string& widget);
    void release();
    void touch(TouchPhase phase, Vec2 place);
    void scroll(ScrollView* list, Node* node);
    void fail(const std::string& what);

    std::unique_ptr<CAppLauncher> launcher_;
    double passed_ = 0;  // seconds since the beginning
    Vec2 finger_;
    std::vector<std::string> mayMiss_;
    Time skipped_ = 0;
    bool failed_ = false;
};
