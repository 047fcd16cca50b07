/*
 * Opens and closes windows by running timed actions on their nodes. Whatever slides ends in
 * slide(), with a delay taken from the node's height on the screen or its index in a list; the
 * scale animations act on the window's frame. Both first call stop() and then start an Opening
 * under one shared tag. It carries the place and scale the node has at rest, so that one animation
 * can interrupt another. The effects at the end stand apart and run plain actions.
 */
#include "game/ui/dialog/anime.h"

#include <algorithm>
#include <typeinfo>

#include "engine/action/actions.h"
#include "engine/scene/engine.h"
#include "engine/ui/scroll_view.h"
#include "game/ui/layout/find.h"

namespace CAppUIUtil {

namespace {

constexpr float kSlideWay = 640, kSlideTime = 0.2f, kScaleTime = 0.1f;

enum class Way { In, Out };

bool isExactly(const Node* node, const std::type_info& type) { return node && typeid(*node) == type; }

bool isSliding(const IsSliding& slides, Node* node) {
    return slides ? slides(node) : isExactly(node, typeid(Layout));
}

// Direct children only, in their own order. A null parent gives an empty result, so callers may
// pass the list of a window that has none.
std::vector<Node*> getSliding(Widget* parent, const IsSliding& slides) {
    std::vector<Node*> result;
    if (!parent) return result;
    for (auto& child : parent->getChildren()) {
        if (isSliding(slides, child.get())) result.push_back(child.get());
    }
    return result;
}

Widget* getFrame(Widget* window) {
    for (const char* name : {"img_window_1", "img_window"}) {
        if (Widget* frame = getWidgetByName(window, name)) return frame;
    }
    return window;
}

float getWorldY(const Node* node) {
    return node->getParent() ? node->getParent()->toWorld(node->getPosition()).y : node->getPositionY();
}

// Leaving starts at the bottom of the screen, coming at the top.
float getDelay(float duration, const Node* node, Way way) {
    float height = Engine::get().getWindowSize().height;
    // With a height of 1000, a duration of 0.4 and a node at 250, leaving waits 0.1 s and coming
    // 0.3 s. The clamp keeps nodes beyond the screen's edges, such as items scrolled away, between
    // 0 and the duration.
    float share = std::clamp(getWorldY(node) / height, 0.0f, 1.0f);
    return duration * (way == Way::Out ? share : 1 - share);
}

// How a part of a window stands when it isn't opening or closing.
struct Rest {
    Vec2 place;
    float scale;
};

// The action itself holds the rest, so this is known for as long as the node stands somewhere in
// between. Slides and scalings share the tag.
struct Opening : Sequence {
    static constexpr int kTag = 640;
    Rest rest;
};

// An animation may interrupt another one, which then knows better than the node.
Rest stop(Node* node) {
    auto* running = dynamic_cast<Opening*>(node->getActionByTag(Opening::kTag));
    // Copied before stopAllActions, which may free the running action. Without an Opening the node
    // counts as resting where it is. run() hands the rest on, so a chain of interruptions keeps
    // the first one.
    Rest rest = running ? running->rest : Rest{node->getPosition(), node->getScale()};
    node->stopAllActions();
    return rest;
}

void run(Node* node, const Rest& rest, const Sequence::Steps& steps) {
    auto* opening = makeRef<Opening>(steps);
    opening->rest = rest;
    opening->setTag(Opening::kTag);
    node->runAction(opening);
}

// Moves one node out to, or in from, `distance` beside its home: home x 100 and -640 give -540,
// off to the left. Without `last` each call gives its node `done`, so a caller with several nodes
// must name one.
void slide(Way way, float distance, float delay, Node* node, Done done, const Node* last) {
    if (!node) return;
    Rest rest = stop(node);
    Vec2 home = rest.place, away = home + Vec2{distance, 0};
    Wait* wait = delay > 0.001f ? Wait::create(delay) : nullptr;
    Call* end = done && (!last || last == node) ? Call::create(std::move(done)) : nullptr;
    if (way == Way::Out) {
        // Hidden first and then put back home, so the node isn't seen jumping and a later slide in
        // finds the right place.
        run(node, rest, {wait, MoveTo::create(kSlideTime, away), Hide::create(), Place::create(home), end});
    } else {
        node->setVisible(false);
        node->setPosition(away);
        run(node, rest, {wait, ::Show::create(), MoveTo::create(kSlideTime, home), end});
    }
}

int slideChildren(Way way, float distance, float duration, Widget* parent, const Done& done, const Node* last,
                  const IsSliding& slides) {
    std::vector<Node*> nodes = getSliding(parent, slides);
    // The nodes are gathered beforehand, so what slide() changes, such as visibility, can't alter
    // what a filter chooses.
    for (Node* node : nodes) slide(way, distance, getDelay(duration, node, way), node, done, last);
    return static_cast<int>(nodes.size());
}

float slideOne(Way way, float distance, float duration, Widget* parent, std::string_view name, Done done) {
    Widget* child = getWidgetByName(parent, name);
    // A missing child answers 0 and drops `done`; 0 is also the delay of a child that starts at
    // once.
    if (!child) return 0;
    float delay = getDelay(duration, child, way);
    slide(way, distance, delay, child, std::move(done), nullptr);
    return delay;
}

std::vector<ScrollView*> getLists(Widget* window) {
    std::vector<ScrollView*> lists;
    for (auto& child : window->getChildren()) {
        if (isExactly(child.get(), typeid(ScrollView)))
            lists.push_back(static_cast<ScrollView*>(child.get()));
    }
    return lists;
}

ScrollView* getList(Widget* window) {
    if (auto* named = GetOrNull<ScrollView>(window, "scroll")) return named;
    std::vector<ScrollView*> lists = getLists(window);
    return lists.empty() ? nullptr : lists[0];
}

// The child that ends last: the one that lies highest when they leave, lowest when they come.
Node* getExtreme(Way way, Widget* widget, float* y, const IsSliding& slides) {
    Node* result = nullptr;
    // These bounds also land in `*y` when nothing slides, so callers must look at the node first.
    float best = way == Way::Out ? -9999.0f : 999999.0f;
    for (Node* node : getSliding(widget, slides)) {
        float place = getWorldY(node);
        // Delays grow with height on leaving and shrink with it on coming, so the child found
        // waits longest: of 100, 300 and 200, leaving picks 300 and coming 100. Equal heights keep
        // the first child.
        if (way == Way::Out ? place <= best : place >= best) continue;
        best = place;
        result = node;
    }
    if (y) *y = best;
    return result;
}

void slideAll(Way way, float duration, Widget* window, const Done& done, const IsSliding& slides) {
    if (!window) return;
    ScrollView* list = getList(window);
    float ownY, itemY;
    Node* last = getExtreme(way, window, &ownY, slides);
    Node* item = getExtreme(way, list, &itemY, slides);
    // Own panels and list items are weighed together so that `done` falls to one node: leaving
    // with a panel at 500 and an item at 700, the item ends last. Equal heights leave it to the
    // panel.
    if (item && (!last || (way == Way::Out ? itemY > ownY : itemY < ownY))) last = item;
    slideChildren(way, -kSlideWay, duration, window, done, last, slides);
    slideChildren(way, kSlideWay, duration, list, done, last, slides);
}

void slideByIndex(Way way, float duration, float step, Widget* window, const std::vector<ScrollView*>& lists,
                  const Done& done, const IsSliding& slides) {
    std::vector<Node*> items;
    for (ScrollView* list : lists) {
        std::vector<Node*> more = getSliding(list, slides);
        items.insert(items.end(), more.begin(), more.end());
    }
    const Node* last = nullptr;
    if (!items.empty()) {
        // Only the first item takes its delay from its height; the rest follow by index, through
        // all lists in order. Coming, each starts a step later, so the last one ends last.
        // Leaving, each starts a step earlier: 0.3, 0.2, 0.1 and so on, so the first one does.
        // Below zero slide() just doesn't wait.
        last = way == Way::Out ? items.front() : items.back();
        float delay = getDelay(duration, items[0], way);
        for (Node* item : items) {
            slide(way, kSlideWay, delay, item, done, last);
            delay += way == Way::Out ? -step : step;
        }
    } else {
        // Without items `done` goes to the window's own panel that ends last; with them it follows
        // the items alone.
        last = getExtreme(way, window, nullptr, slides);
    }
    slideChildren(way, -kSlideWay, duration, window, done, last, slides);
}

// Runs on the frame after, when the action that ends is off the node.
Call* callAfter(Node* node, Done done) {
    if (!done) return nullptr;
    return Call::create(
        [node, done = std::move(done)] { node->scheduleOnce("PostScaleAction", [done](float) { done(); }); });
}

}  // namespace

bool gIsAutoListLayoutImage(Node* node) {
    return isExactly(node, typeid(Layout)) || isExactly(node, typeid(ImageView));
}

// Looks at visibility when the slide is set up. A node that has slid out is hidden, so this filter
// doesn't choose it for coming in until someone shows it.
bool gIsAutoListLayoutImageVisibleCheck(Node* node) {
    return node && node->isVisible() && gIsAutoListLayoutImage(node);
}

// --- Opening and closing ---

void AnimeIn(float duration, Widget* window, Done done) {
    if (IsListAnime(window))
        ListAnimeIn(duration, window, std::move(done));
    else
        ScaleAnimeIn(kScaleTime, window, std::move(done));
}

void AnimeOut(float duration, Widget* window, Done done) {
    if (IsListAnime(window))
        ListAnimeOut(duration, window, std::move(done));
    else
        ScaleAnimeOut(kScaleTime, window, std::move(done));
}

bool IsListAnime(Widget* window, const IsSliding& slides) { return !getSliding(window, slides).empty(); }

void ScaleAnimeIn(float duration, Widget* window, Done done) {
    if (!window) return;
    Widget* frame = getFrame(window);
    Rest rest = stop(frame);
    // A frame that has closed stands at 0 with no Opening left to know better, so 1 is taken, or
    // it would grow to nothing. When closing is interrupted, the rest still holds the true scale,
    // say 0.8.
    if (rest.scale <= 0.01f) rest.scale = 1;
    frame->setScale(0);
    run(frame, rest, {ScaleTo::create(duration, rest.scale), callAfter(frame, std::move(done))});
}

void ScaleAnimeOut(float duration, Widget* window, Done done) {
    if (!window) return;
    Widget* frame = getFrame(window);
    Rest rest = stop(frame);
    run(frame, rest, {ScaleTo::create(duration, 0), callAfter(frame, std::move(done))});
}

// True for a slide of the frame too, since the tag is shared. MoveToAnime doesn't count, as its
// action has no such tag.
bool IsScaling(Widget* window) { return window && getFrame(window)->getActionByTag(Opening::kTag); }

void MoveToAnime(float duration, Vec2 position, Widget* window, eEaseType ease, Done done) {
    if (!window) return;
    Widget* frame = getFrame(window);
    frame->stopAllActions();
    IntervalAction* move = MoveTo::create(duration, position);
    if (ease == eEaseType::In) move = EaseIn::create(3, move);
    if (ease == eEaseType::Out) move = EaseOut::create(3, move);
    if (ease == eEaseType::InOut) move = EaseInOut::create(3, move);
    frame->runAction(Sequence::create({move, done ? Call::create(std::move(done)) : nullptr}));
}

// --- Sliding ---

void ListAnimeIn(float duration, Widget* window, Done done, const IsSliding& slides) {
    slideAll(Way::In, duration, window, done, slides);
}

void ListAnimeOut(float duration, Widget* window, Done done, const IsSliding& slides) {
    slideAll(Way::Out, duration, window, done, slides);
}

void ListAnimeIn2(float duration, float step, Widget* window, Done done, const IsSliding& slides) {
    // getList reads the window, so null must be caught here. A window without a list hands on one
    // null list, which yields no items.
    if (window) slideByIndex(Way::In, duration, step, window, {getList(window)}, done, slides);
}

void ListAnimeIn2s(float duration, float step, Widget* window, Done done, const IsSliding& slides) {
    if (window) slideByIndex(Way::In, duration, step, window, getLists(window), done, slides);
}

void ListAnimeOut2(float duration, float step, Widget* window, Done done, const IsSliding& slides) {
    if (window) slideByIndex(Way::Out, duration, step, window, {getList(window)}, done, slides);
}

void ListAnimeOut2s(float duration, float step, Widget* window, Done done, const IsSliding& slides) {
    if (window) slideByIndex(Way::Out, duration, step, window, getLists(window), done, slides);
}

// Borrows the leaving order, in which the highest child is the last.
Node* HighLayoutY(Widget* widget, float* y, const IsSliding& slides) {
    return getExtreme(Way::Out, widget, y, slides);
}

Node* LowLayoutY(Widget* widget, float* y, const IsSliding& slides) {
    return getExtreme(Way::In, widget, y, slides);
}

void MoveToLeft(float delay, Node* node, Done done, const Node* last) {
    slide(Way::Out, -kSlideWay, delay, node, std::move(done), last);
}

void MoveToRight(float delay, Node* node, Done done, const Node* last) {
    slide(Way::Out, kSlideWay, delay, node, std::move(done), last);
}

void MoveForLeft(float delay, Node* node, Done done, const Node* last) {
    slide(Way::In, -kSlideWay, delay, node, std::move(done), last);
}

void MoveForRight(float delay, Node* node, Done done, const Node* last) {
    slide(Way::In, kSlideWay, delay, node, std::move(done), last);
}

int MoveToLeftChildLayout(float duration, Widget* parent, const Done& done, const Node* last,
                          const IsSliding& slides) {
    return slideChildren(Way::Out, -kSlideWay, duration, parent, done, last, slides);
}

int MoveToRightChildLayout(float duration, Widget* parent, const Done& done, const Node* last,
                           const IsSliding& slides) {
    return slideChildren(Way::Out, kSlideWay, duration, parent, done, last, slides);
}

int MoveForLeftChildLayout(float duration, Widget* parent, const Done& done, const Node* last,
                           const IsSliding& slides) {
    return slideChildren(Way::In, -kSlideWay, duration, parent, done, last, slides);
}

int MoveForRightChildLayout(float duration, Widget* parent, const Done& done, const Node* last,
                            const IsSliding& slides) {
    return slideChildren(Way::In, kSlideWay, duration, parent, done, last, slides);
}

float OneListAnimeLeftOut(float duration, Widget* parent, std::string_view child, Done done) {
    return slideOne(Way::Out, -kSlideWay, duration, parent, child, std::move(done));
}

float OneListAnimeRightOut(float duration, Widget* parent, std::string_view child, Done done) {
    return slideOne(Way::Out, kSlideWay, duration, parent, child, std::move(done));
}

float OneListAnimeLeftIn(float duration, Widget* parent, std::string_view child, Done done) {
    return slideOne(Way::In, -kSlideWay, duration, parent, child, std::move(done));
}

float OneListAnimeRightIn(float duration, Widget* parent, std::string_view child, Done done) {
    return slideOne(Way::In, kSlideWay, duration, parent, child, std::move(done));
}

// --- Effects ---

void BlinkAnime(Widget* widget, float period, uint8_t opacityA, uint8_t opacityB) {
    if (!widget) return;
    widget->stopAllActions();
    // Each fade takes half the period, and the curve lies over the whole cycle, not over each
    // fade. The first cycle starts from the opacity the widget has.
    auto* cycle =
        Sequence::create({FadeTo::create(period / 2, opacityA), FadeTo::create(period / 2, opacityB)});
    widget->runAction(RepeatForever::create(Ease::create(kSineInOut, cycle)));
}

void BoundAnime(Widget* widget, float duration, float count, float amount) {
    if (!widget) return;
    widget->stopAllActions();
    // 2.5 gives 2 and 2.6 gives 3; 0.5 or less gives none, and the call then only stops what was
    // running.
    int times = static_cast<int>(std::ceil(count - 0.5f));  // halves round down
    if (times <= 0) return;
    // One bounce takes four durations: one to go wide, two to go tall, one back. It ends at scale
    // 1 whatever the widget had before, and the easing spans all repeats.
    auto* bounce = Sequence::create({ScaleTo::create(duration, {1 + amount, 1 - amount}),
                                     ScaleTo::create(duration * 2, {1 - amount, 1 + amount}),
                                     ScaleTo::create(duration, 1)});
    widget->runAction(EaseInOut::create(2, Repeat::create(bounce, times)));
}

void PlanetRotationAnime(Widget* widget, float period) {
    if (widget && period > 0) widget->runAction(RepeatForever::create(RotateBy::create(period, 360)));
}

Widget* AfterImageAnime(float duration, Widget* widget, float scale, bool additive, bool loop) {
    if (!widget || !widget->getParent() || duration <= 0) return nullptr;
    Widget* image = widget->clone();
    image->setTouchEnabled(false);
    auto* view = dynamic_cast<ImageView*>(image);
    if (additive && view && view->getSprite()) view->getSprite()->setBlendFunc(BlendFunc::kAdditive);
    widget->getParent()->addChild(image);

    if (loop) {
        // The two loops stay in step because both last `duration` plus 0.5 s. The steps of 0
        // seconds jump back to the start, for which the scale is read here, before any action has
        // changed it. The copy stays until someone removes it.
        image->runAction(RepeatForever::create(
            Sequence::create({FadeOut::create(duration), Wait::create(0.5f), FadeIn::create(0)})));
        image->runAction(RepeatForever::create(
            Sequence::create({ScaleTo::create(duration, scale), Wait::create(0.5f),
                              ScaleTo::create(0, {image->getScaleX(), image->getScaleY()})})));
    } else {
        image->runAction(ScaleTo::create(duration, scale));
        // Here the copy removes itself once faded, so the pointer answered is good only until then
        // unless the caller holds a reference.
        image->runAction(
            Sequence::create({FadeOut::create(duration), Call::create([image] { image->setEnabled(false); }),
                              RemoveSelf::create()}));
    }
    return image;
}

}  // namespace CAppUIUtil
