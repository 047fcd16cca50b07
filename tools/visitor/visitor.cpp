/*
 * Plays the game by program: launches it, hands it replies, touches and keys, and looks at the
 * nodes that result. The game's time passes in frames(), which sets the device clock and advances
 * the engine; waiting, dragging and scrolling are built on it. waitUntil() repeats a condition
 * with a frame in between until it holds or patience runs out. The first failure sets failed_,
 * after which both do nothing, so the rest of a visit runs through quickly. start() has to come
 * before the other steps, since it launches the game.
 */
#include "tools/visitor/visitor.h"

#include <cxxabi.h>
#include <fnmatch.h>

#include <cstdlib>
#include <typeinfo>

#include "engine/base/missing.h"
#include "engine/base/side_work.h"
#include "engine/input/event_dispatcher.h"
#include "engine/platform/android.h"
#include "engine/platform/capture.h"
#include "engine/render/renderer.h"
#include "engine/scene/engine.h"
#include "engine/scene/scene.h"
#include "engine/ui/edit_box.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/widgets.h"
#include "game/app/base/text/text.h"
#include "game/app/base/time/device_clock.h"
#include "game/app/platform/java_accessor.h"
#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/stage/nodes.h"
#include "game/data/user/response.h"
#include "game/net/network_analyzer.h"
#include "game/net/network_manager.h"
#include "game/start/launch.h"
#include "server/sample/players.h"
#include "tools/visitor/blank_scene.h"
#include "tools/visitor/widget_path.h"

namespace {

constexpr float kLongestTransfer = 200;  // real seconds; only a program that hangs takes them

void take(server::Value reply) {
    reply["statusHeader"]["dataStatus"] = "ok";
    const std::string text = reply.json();
    CNetworkAnalyzer::Analyze(text.data(), text.size());
}

std::string kindOf(const Node& node) {
    int status = 0;
    // The demangled name is allocated with malloc and so needs free(), which accepts the null of a
    // failure.
    char* name = abi::__cxa_demangle(typeid(node).name(), nullptr, nullptr, &status);
    std::string kind = name ? name : typeid(node).name();
    std::free(name);
    return kind;
}

Vec2 middleOf(const Node* node) { return node->getWorldBox().center(); }

// The finger is on the node, on something in it or on what it lies in.
bool isPressed(Node* node) {
    auto pressed = [](Node* each) {
        auto* widget = dynamic_cast<Widget*>(each);
        return widget && widget->isHighlighted();
    };
    for (Node* parent = node; parent; parent = parent->getParent())
        if (pressed(parent)) return true;
    // A caption may lie on its button without being its child.
    auto isUnder = [&](Node* each) { return pressed(each) && each->getWorldBox().contains(middleOf(node)); };
    if (!textOf(node).empty() && CAppTool::findChild(node->getParent(), isUnder)) return true;
    return CAppTool::find(node, pressed) != nullptr;
}

// The list that the node has been scrolled out of, or null.
ScrollView* listHiding(Node* node) {
    // Goes from the inside out, so with lists in lists the innermost that hides the node comes
    // first, and press() gets to the others on later tries.
    Vec2 place = middleOf(node);
    for (Node* parent = node->getParent(); parent; parent = parent->getParent()) {
        auto* list = dynamic_cast<ScrollView*>(parent);
        if (list && !list->hitTest(place)) return list;
    }
    return nullptr;
}

// In the game, or else on the web page that lies over it.
std::vector<Node*> findAll(const std::string& widget) {
    // The first child of the scene with a match gives all the results; matches under several
    // children are never mixed.
    for (auto& root : Engine::get().getScene()->getChildren())
        if (std::vector<Node*> found = findByPath(root.get(), widget); !found.empty()) return found;
    return {};
}

}  // namespace

Visitor::Visitor() = default;

Visitor::~Visitor() {
    Engine::get().runScene(nullptr);
    View::destroy();
    device_clock::run();
}

void Visitor::start(const Options& options) {
    // Stopped before the launch, so that the game sees the same time in each visit.
    device_clock::stopAt(kBegin);
    standIn({"test_blank"});
    setenv("VEXA_SERVER", "http://127.0.0.1:9/", false);  // nobody's, unless the visitor has one
    setenv("SDL_AUDIODRIVER", "dummy", true);             // sounds pass with the frames
    android::callNative(CJavaAccessor::mDefClassName, "initCricket", {});
    // The options are captured by value because launcher_ keeps living after start() has returned.
    launcher_ = std::make_unique<CAppLauncher>([options](const std::string& name) {
        return (options.graphics ? View::createOffscreen : View::createWithoutContext)(name, options.window);
    });
    if (!launcher_->launch()) return fail("the game doesn't start");
    Engine::get().getRenderer()->skipUnwatchedFrames();
    frames(2);  // the logo, the services
    CSceneManager::_PopRepeatStable("", nullptr, false);
    if (options.player.empty()) return;
    const server::Value player = server::samplePlayer(options.player, kBegin);
    if (!player) return fail("there is no player " + options.player);
    take(player);
}

void Visitor::reply(const std::string& sections) {
    // A text that can't be parsed fails the visit before the game gets any of it.
    std::string error;
    auto reply = server::Value::parse(sections, &error);
    if (!reply) return fail(error);
    server::fillIn(*reply, kBegin + skipped_);
    take(*reply);
}

void Visitor::logIn() {
    constexpr int kStartUp = 0;
    if (int code = request(kStartUp)) fail("the log-in ends with " + std::to_string(code));
}

// The first wait keeps this request apart from one still under way, the second runs frames until
// the answer is in. After a failure nothing is sent, and the code is whatever was there last.
int Visitor::request(int action) {
    auto isIdle = [] { return !CNetworkManager::mpInstance->IsBusy(); };
    waitUntil("the request before", isIdle);
    if (!failed_) CNetworkManager::mpInstance->SetActionAuto(action, nullptr, false);
    waitUntil("the server", isIdle);
    return tResponseData::Instance().code;
}

// Moves the device clock but not passed_, so a skipped hour uses up no patience. The frame lets
// the game notice the new time.
void Visitor::skip(Time seconds) {
    skipped_ += seconds;
    frames(1);
}

void Visitor::standIn(std::initializer_list<const char*> scenes) {
    for (const char* name : scenes) CSceneFactory::Replace(name, ISceneFactoryMethod<BlankScene>);
}

// --- Going somewhere ---

void Visitor::open(const std::string& scene, Ref* param) {
    if (failed_) return;
    if (!CSceneFactory::IsExist(scene)) return fail("there is no screen " + scene);
    CSceneManager::SafePush(scene, param);
    frames(1);
}

// On success the finger stays down, and the caller has to release() it. The condition does more
// than look: each try may scroll or touch, and the widget is searched anew, since it may have
// moved or been replaced.
bool Visitor::press(const std::string& widget) {
    waitUntil("a touch on " + widget, [&] {
        // Holds on to the node, because scrolling runs frames and a touch may remove it from the
        // scene.
        RefPtr<Node> node = find(widget);
        if (!node) return false;
        if (ScrollView* list = listHiding(node.get())) {
            scroll(list, node.get());
            return false;
        }
        touch(TouchPhase::Began, middleOf(node.get()));
        // A node that no longer runs was taken away by the touch itself, which counts as a hit.
        if (isPressed(node.get()) || !node->isRunning()) return true;
        // Still covered, moving in or switched off: the finger takes itself back.
        touch(TouchPhase::Cancelled, finger_);
        return false;
    });
    return !failed_;
}

void Visitor::release() {
    // Lifts the finger where it went down, even if the widget has moved since.
    touch(TouchPhase::Ended, finger_);
    frames(1);
}

void Visitor::tap(const std::string& widget) {
    if (!press(widget)) return;
    frames(2);
    release();
}

void Visitor::hold(const std::string& widget, float seconds) {
    if (!press(widget)) return;
    wait(seconds);
    release();
}

void Visitor::doubleTap(const std::string& widget) {
    tap(widget);
    tapAt(finger_);  // whatever lies there by now
}

// With both ends equal, drag() makes one step of one frame and sends no move.
void Visitor::tapAt(Vec2 place) { drag(place, place, 0); }

void Visitor::doubleTapAt(Vec2 place) {
    tapAt(place);
    tapAt(place);
}

void Visitor::drag(Vec2 from, Vec2 to, float seconds) {
    if (failed_) return;
    touch(TouchPhase::Began, from);
    // At 60 frames a second, 0.3 seconds make 18 steps. There is at least one, so a frame lies
    // between touching and lifting.
    int steps = std::max(1, static_cast<int>(seconds * 60));
    for (int i = 1; i <= steps; ++i) {
        frames(1);
        // The share reaches 1 in the last step, so the finger is at its goal before it lifts.
        if (from != to) touch(TouchPhase::Moved, from + (to - from) * (static_cast<float>(i) / steps));
    }
    touch(TouchPhase::Ended, to);
    frames(1);
}

void Visitor::scroll(ScrollView* list, Node* node) {
    Rect box = list->getWorldBox();
    Vec2 way = box.center() - middleOf(node), limit{box.width * 0.4f, box.height * 0.4f};
    // Both ends of the drag stay inside the list, whose edge is at half its size. In a list 500
    // high, a node 300 from the centre gives a way of 200; the finger travels twice that, 400,
    // which brings the node to 100 beyond the centre and so into view. A node farther off takes
    // several tries of press().
    way = {std::clamp(way.x, -limit.x, limit.x), std::clamp(way.y, -limit.y, limit.y)};
    drag(box.center() - way, box.center() + way, 0.3f);
    wait(0.2f);
}

void Visitor::touch(TouchPhase phase, Vec2 place) {
    // Remembered for release(), for taking a touch back in press() and for the second tap of
    // doubleTap().
    finger_ = place;
    EventDispatcher::get().touchInView(phase, 0, View::get()->toView(place));
}

void Visitor::back() {
    waitUntil("the server, which keeps the back key busy",
              [] { return !CNetworkManager::mpInstance->IsBusy(); });
    if (failed_) return;
    EventDispatcher::get().keyReleased(Key::Back);
    frames(1);
}

void Visitor::type(const std::string& text) {
    waitUntil("an open keyboard", [] { return EditBox::getOpen() != nullptr; });
    // After a wait in vain no edit box is open, hence the check.
    if (!failed_) EditBox::getOpen()->type(text);
    frames(1);
}

// --- Waiting ---

void Visitor::frames(int count) {
    for (int i = 0; i < count && !failed_; ++i) {
        // With framesWait, work on the side is finished before each frame, so the frame in which a
        // result arrives doesn't depend on the speed of the machine.
        if (framesWait && !side_work::waitUntilDone(kLongestTransfer)) return fail("a transfer doesn't end");
        passed_ += Engine::kFrame;
        device_clock::stopAt(kBegin + skipped_ + static_cast<Time>(passed_));
        Engine::get().advance();
    }
}

// Fractions of a frame are dropped: 0.99 seconds are 59 frames.
void Visitor::wait(float seconds) { frames(static_cast<int>(seconds * 60)); }

void Visitor::waitFor(const std::string& widget) {
    waitUntil(widget, [&] { return sees(widget); });
}

void Visitor::waitForScene(const std::string& name) {
    waitUntil("the screen " + name, [&] { return scene() == name; });
}

// Asks before the first frame, so a condition that holds already costs no time. Patience is
// counted in the game's time, not in real time.
void Visitor::waitUntil(const std::string& what, const std::function<bool()>& condition) {
    double end = passed_ + patience;
    while (!failed_ && !condition()) {
        if (passed_ >= end) return fail("waited in vain for " + what);
        // Without framesWait, this gives work on the side up to a frame of real time. If it still
        // isn't done, the end moves on by the frame that passes, so a slow transfer uses up no
        // patience.
        if (!framesWait && !side_work::waitUntilDone(Engine::kFrame)) end += Engine::kFrame;
        frames(1);
    }
}

// --- Looking ---

std::string Visitor::scene() const { return CSceneManager::CurrentSceneName(); }

Node* Visitor::find(const std::string& widget) const {
    std::vector<Node*> found = findAll(widget);
    return found.empty() ? nullptr : found.front();
}

size_t Visitor::count(const std::string& widget) const { return findAll(widget).size(); }

std::string Visitor::text(const std::string& widget) const {
    Node* node = find(widget);
    // The path may name a button whose caption is a node within it: the first node with a text is
    // taken.
    return textOf(CAppTool::find(node, [](Node* each) { return !textOf(each).empty(); }));
}

std::string Visitor::names() {
    std::string lines;
    CAppTool::foreach(Engine::get().getScene(), [&](Node* node, int) {
        // Leaves out what a path can't name or nobody could see.
        if (node->getName().empty() || !node->isVisibleInTree()) return;
        Vec2 place = middleOf(node);
        std::string text = textOf(node);
        lines += CAppTool::FStr("%-24s %-12s at %.0f,%.0f", node->getName(), kindOf(*node), place.x, place.y);
        lines += (text.empty() ? "" : "  \"" + text + "\"") + "\n";
    });
    return lines;
}

void Visitor::save(const std::string& path) {
    if (failed_) return;
    // The last frame once more, and this time painted.
    Renderer& renderer = *Engine::get().getRenderer();
    // Has to be set before the drawing, because start() lets the renderer skip frames that nobody
    // watches.
    renderer.afterFrame([&] {
        if (!readScreen().savePng(path)) fail("can't save " + path);
    });
    renderer.drawFrame(*Engine::get().getScene());
}

void Visitor::checkMissing() {
    std::string lines;
    for (const std::string& line : missing::list()) {
        auto fits = [&](const std::string& pattern) {
            return fnmatch(pattern.c_str(), line.c_str(), 0) == 0;
        };
        if (std::ranges::none_of(mayMiss_, fits)) lines += line + "\n";
    }
    if (lines.empty()) return;
    // Reports all lines at once and leaves failed_ alone, so the visit can go on.
    report("asked for and not found (see mayMiss):\n" + lines);
}

void Visitor::fail(const std::string& what) {
    failed_ = true;
    // Adds the open screens and the visible named nodes as they are at this moment, to show what
    // was there instead.
    report(what + "\nOpen are\n" + CSceneManager::PrintS() + "with\n" + names());
}
