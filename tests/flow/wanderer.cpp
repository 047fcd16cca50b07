/*
 * Plays the game at random, yet repeatably from a seed. A step first deals with what blocks the
 * way, then reads the touchable places off the node tree, picks one by weight and touches it for a
 * few frames. What a touch was worth is learnt at the next choice, from the places that can be
 * seen then, so choosing and trying out have to alternate. Touches, keys and shakes all pass
 * through one note, whose count limits the way home and whose last entries are printed when a test
 * fails.
 */
#include "tests/flow/wanderer.h"

#include "engine/input/event_dispatcher.h"
#include "engine/input/shake.h"
#include "engine/platform/application.h"
#include "engine/scene/engine.h"
#include "engine/scene/scene.h"
#include "engine/ui/edit_box.h"
#include "game/app/base/dice.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/stage/screen.h"
#include "game/battle/mode/scene.h"

namespace {

constexpr size_t kDeedsKept = 40;

// A node that hears touches. A widget hears those on itself; of any other it can't be told.
struct Hearer {
    Node* node;
    // Null for a node that isn't a widget. Such a node is never a target itself, but it can end
    // the search for targets.
    Widget* widget;
    const CSceneBase* scene;
    bool swallows;
};

// In drawing order.
void collect(Node* node, const CSceneBase* scene, std::vector<Hearer>& hearers) {
    // An invisible node or a disabled widget takes all its children out of the search with it.
    if (!node->isVisible()) return;
    auto* widget = dynamic_cast<Widget*>(node);
    if (widget && !widget->isEnabled()) return;
    // Scenes can be nested: a target is named after the nearest scene above it. The parameter is a
    // copy, so the siblings of this node keep the outer one.
    if (auto* own = widget ? nullptr : dynamic_cast<CSceneBase*>(node)) scene = own;
    auto child = node->getChildren().begin(), end = node->getChildren().end();
    // Children with a negative order are drawn behind their parent, so they come before its own
    // listeners. This relies on the children being sorted by that order.
    for (; child != end && (*child)->getLocalZOrder() < 0; ++child) collect(child->get(), scene, hearers);
    for (auto& listener : node->getListeners()) {
        auto* touches = dynamic_cast<TouchListener*>(listener.get());
        if (touches && touches->isEnabled() && !node->areListenersPaused())
            hearers.push_back({node, widget, scene, touches->isSwallowTouches()});
    }
    for (; child != end; ++child) collect(child->get(), scene, hearers);
}

}  // namespace

Wanderer::Wanderer(int seed, const std::string& player) : OnlineTest(player, seed), random_(seed) {
    // The game's own dice are seeded as well; with the walk's numbers alone, the same touches
    // could meet different events.
    CAppTool::InitRand(seed);
    srand48(seed);
    patience = 30;
    server.refuse(kDeleteAccount);
    player == "new" ? open("menu_title") : enterHome();
}

void Wanderer::TearDown() {
    // The base goes first, so that a failure it reports itself also gets the list of last deeds.
    OnlineTest::TearDown();
    if (!HasFailure()) return;
    std::cout << "after " << touches << " touches; the last were:\n";
    for (const std::string& deed : lastDeeds_) std::cout << "    " << deed << "\n";
}

// The middles of the widgets that no other one covers, down to the first node that may keep all touches.
std::vector<Wanderer::Target> Wanderer::targets() {
    std::vector<Hearer> hearers;
    collect(Engine::get().getScene(), nullptr, hearers);
    // From here on the foremost comes first. The sort has to be stable, because nodes with the
    // same global order must keep the order of drawing, now reversed.
    std::ranges::reverse(hearers);
    std::ranges::stable_sort(hearers, std::greater(),
                             [](auto& each) { return each.node->getGlobalZOrder(); });

    std::vector<Target> targets;
    std::vector<Rect> covered;
    std::map<std::string, int> namesakes;
    for (auto& [node, widget, scene, swallows] : hearers) {
        // A node that keeps all touches hides what lies behind it. While nothing has been found in
        // front of it, the search goes on, or there might be no target at all.
        if (!widget && swallows && !targets.empty()) break;
        const Rect box = node->getWorldBox();
        const Vec2 place = box.center();
        // Only the middle counts. A button from 0 to 100 that is covered from 60 onwards is still
        // free, as its middle is at 50.
        bool isFree = std::ranges::none_of(covered, [&](const Rect& other) { return other.contains(place); });
        if (isFree && box.width > 0 && Rect({}, CAppTool::WinSize()).contains(place)) {
            const std::string name = (scene ? scene->GetSceneName() : "") + "/" + node->getName();
            // Rows are counted from the front, separately for each name: the foremost is 0, the
            // next namesake 1.
            targets.push_back({name, namesakes[name]++, place});
        }
        // Done for covered widgets too, since they hide others all the same, and only after the
        // widget's own test, so that it doesn't cover itself.
        if (widget && swallows) covered.push_back(box);
    }
    return targets;
}

Wanderer::Experience& Wanderer::experienceOf(const Target& target) {
    constexpr int kRowsToldApart = 8;
    // Row 9 shares its record with row 1, so a long list isn't new at every row. Callers may keep
    // the address: the elements of a std::map stay where they are when others are added.
    return experience_[{target.name, target.row % kRowsToldApart}];
}

// What is new tempts most, then what has led to something new, however many touches later. Mostly, that is.
const Wanderer::Target& Wanderer::choose(const std::vector<Target>& targets) {
    constexpr double kFadingATouch = 0.85, kLearning = 0.4;
    // One time in five the zeal is 0 and the power makes all lures equal. Otherwise a place never
    // tried, with lure 1, weighs eight times as much as one tried once without promise, with lure
    // 0.5.
    const double zeal = below(5) ? 3 : 0, reluctance = lingers ? 300 : 8;
    std::vector<double> weights;
    double best = 0;
    for (const Target& target : targets) {
        const Experience& known = experienceOf(target);
        const bool leaves = target.name.starts_with("glmenu/") || target.name.ends_with("/button_back");
        weights.push_back(std::pow(known.lure(), zeal) / (leaves ? reluctance : 1) / (1 + target.row));
        // The best in sight is the greatest single novelty or promise, not their sum. Ways out and
        // the place just tried don't count, or going back and forth would seem worthwhile.
        if (!leaves && &known != lastTried_)
            best = std::max({best, known.promise, known.lure() - known.promise});
    }
    // If something untried has come into sight, best is 1, and a promise of 0 becomes 0.4 * 0.85 =
    // 0.34. At the next visit the place before this one learns from that 0.34, so promise travels
    // back one touch at a time.
    if (lastTried_) lastTried_->promise = std::lerp(lastTried_->promise, kFadingATouch * best, kLearning);
    // There must be at least one target; both callers check that. The reference points into their
    // list.
    return targets[std::discrete_distribution<size_t>(weights.begin(), weights.end())(random_)];
}

void Wanderer::tryOut(const Target& target) {
    note(target.name);
    // One in 25 is a long press, made as a drag that stays in place, and one a double tap.
    const int way = below(25);
    if (way == 0)
        drag(target.place, target.place, 1.2f);
    else if (way == 1)
        doubleTapAt(target.place);
    else
        tapAt(target.place);
    // Mostly until a window has opened or closed; sometimes the next touch falls right into that.
    watch(below(4) ? 16 : below(10));
    // Remembered after the touch, so that the next choose() credits this place with what it finds.
    lastTried_ = &experienceOf(target);
    ++lastTried_->tries;
}

void Wanderer::touchAnywhere() {
    auto somewhere = [&] { return Vec2{below(640) * 1.0f, below(1136) * 1.0f}; };
    // Two times in three both ends are the same point, which makes it a tap.
    const Vec2 from = somewhere(), to = below(3) ? from : somewhere();
    note(from == to ? "a tap" : "a drag");
    drag(from, to, from == to ? 0 : 0.1f);
    watch(below(20));
}

void Wanderer::lookElsewhere() {
    Application::get()->applicationDidEnterBackground();
    Application::get()->applicationWillEnterForeground();
    frames(3);
}

bool Wanderer::attend() {
    // Comes first and doesn't count as having attended: after a blow, or a wait between waves, the
    // walk still goes on to its touch.
    decideBattle();
    if (EditBox* box = EditBox::getOpen()) {
        const char* const words[] = {
            "", "Mira", "100000011", "%s%n${x}<br>", "\"\\\u3042", "999999999999999999"};
        note("the keyboard");
        box->type(anyOf(words));
        // Asks anew instead of using box, because the typing may have closed it already.
        if (EditBox::getOpen()) EditBox::getOpen()->close();
    } else if (scene() == "applicationcloseconfirm") {
        note("the back key");
        back();
    } else {
        return false;
    }
    watch(10);
    return true;
}

// After a few touches one side falls, mostly the enemy.
void Wanderer::decideBattle() {
    using nsBattle::nsScene::CRoster;
    auto* top = dynamic_cast<nsBattle::CBattleScene*>(CSceneManager::SearchScene(scene()));
    if (!top || !top->Battle() || !top->Battle()->Wave()) return;
    // Between fights nobody is struck; the frames let the wave move on.
    if (top->Battle()->Wave()->State() != nsBattle::nsScript::CWave::kFight) return watch(30);
    if (below(3)) return;
    // Reached one time in three, which leaves the fight a few touches. Then the enemy falls five
    // times in six.
    const unsigned side = below(6) ? CRoster::kEnemySide : CRoster::kPlayerSide;
    for (nsBattle::nsCharacter::CTargetable* fighter :
         top->Battle()->ListingCharacters(CRoster::kActive | side)) {
        nsBattle::nsDamage::tData blow;
        // As much as the fighter has left. It goes through Defend(), so the game itself deals with
        // the fall.
        blow.final = fighter->HitPoint();
        fighter->Defend(blow);
    }
}

void Wanderer::wander() {
    if (attend()) return;
    // Out of 100, 0 to 2 are the back key, 3 a shake and 4 to 14 a touch anywhere; the rest try a
    // target. If he lingers, only 0 is the back key and 1 to 3 shake. In menu_breed_gps shakes
    // reach up to 29.
    const int way = below(100);
    if (way < (lingers ? 1 : 3)) {
        note("the back key");
        EventDispatcher::get().keyReleased(Key::Back);
        return watch(below(20));
    }
    if (way < 4 || (way < 30 && scene() == "menu_breed_gps")) {
        note("a shake");
        shakeDevice();
        return watch(20);
    }
    const std::vector<Target> all = way < 15 ? std::vector<Target>() : targets();
    all.empty() ? touchAnywhere() : tryOut(choose(all));
}

void Wanderer::touchTopScene() {
    std::vector<Target> own = targets();
    std::erase_if(own, [&](const Target& target) { return !target.name.starts_with(scene() + "/"); });
    // If attend() has done something, the targets found above may be out of date, so there is no
    // touch this time.
    if (!own.empty() && !attend()) tryOut(choose(own));
}

bool Wanderer::isAtHome() {
    auto* button = scene() == "menu_home" ? dynamic_cast<Widget*>(find("button_quest")) : nullptr;
    if (!button) return false;
    const Vec2 place = button->getWorldBox().center();
    if (!Rect({}, CAppTool::WinSize()).contains(place)) return false;
    // The scene's name isn't enough, as something may still lie over the home. So the button is
    // really pressed, and the touch is cancelled so that it doesn't open the quests.
    EventDispatcher::get().touch(TouchPhase::Began, 0, place);
    const bool isPressed = button->isHighlighted();
    EventDispatcher::get().touch(TouchPhase::Cancelled, 0, place);
    return isPressed;
}

bool Wanderer::findHome(int mostTouches) {
    const int first = touches;
    for (const int last = first + mostTouches; touches < last && !HasFailure();) {
        if (attend()) continue;
        if (isAtHome()) return true;
        const std::vector<Target> all = targets();
        auto home = std::ranges::find(all, "glmenu/button_home", &Target::name);
        // The first three touches take the home button whenever it is free. After that it gets
        // only half the tries, in case it leads nowhere from here.
        if (home != all.end() && (touches < first + 3 || below(2))) {
            tryOut(*home);
        } else if (CSceneManager::IsEnableKeyback() && below(2)) {
            note("the back key");
            back();
            watch(16);
        } else if (below(4) == 0) {
            touchAnywhere();  // some windows close only by a tap beside them
        } else {
            wander();
        }
    }
    return false;
}

void Wanderer::note(const std::string& deed) {
    ++touches;
    lastDeeds_.push_back(scene() + ": " + deed);
    if (lastDeeds_.size() > kDeedsKept) lastDeeds_.pop_front();
    static const bool tells = std::getenv("VEXA_TELL");
    if (tells) std::cout << touches << " " << lastDeeds_.back() << std::endl;
}

void Wanderer::watch(int frameCount) {
    for (int i = 0; i < frameCount; ++i) {
        // Noted before each frame, so that a scene which is on top only briefly during the wait
        // counts as reached.
        reached.insert(scene());
        frames(1);
    }
}
