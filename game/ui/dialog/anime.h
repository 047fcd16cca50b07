// How windows open and close, and a few effects that go on for ever.
//
// A window whose root holds panels slides them in from the sides, one after the other by their height; any
// other window grows out of nothing. `done` runs once at the end.
#pragma once

#include <functional>
#include <string_view>

#include "engine/ui/widgets.h"

namespace CAppUIUtil {

using Done = std::function<void()>;

// Which children slide. An empty one means plain panels only: no scroll views or other kinds of panels.
using IsSliding = std::function<bool(Node*)>;
bool gIsAutoListLayoutImage(Node* node);              // panels and images
bool gIsAutoListLayoutImageVisibleCheck(Node* node);  // visible ones

// --- Opening and closing ---
// The duration counts for sliding windows; the others always take a tenth of a second.
void AnimeIn(float duration, Widget* window, Done done = nullptr);
void AnimeOut(float duration, Widget* window, Done done = nullptr);
bool IsListAnime(Widget* window, const IsSliding& slides = nullptr);
inline bool IsScaleAnime(Widget* window) { return true; }

// These act on the window's frame: its child "img_window_1" or "img_window", else the window itself.
// `done` runs on the frame after the last step, so it may take the window away.
void ScaleAnimeIn(float duration, Widget* window, Done done = nullptr);
void ScaleAnimeOut(float duration, Widget* window, Done done = nullptr);
bool IsScaling(Widget* window);
enum class eEaseType { None, In, Out, InOut };
void MoveToAnime(float duration, Vec2 position, Widget* window, eEaseType ease, Done done = nullptr);

// --- Sliding ---
// The window's own children from and to the left, the items of its list from and to the right. The duration
// is the delay of the last one. Without any child that slides `done` never runs.
void ListAnimeIn(float duration, Widget* window, Done done = nullptr, const IsSliding& slides = nullptr);
void ListAnimeOut(float duration, Widget* window, Done done = nullptr, const IsSliding& slides = nullptr);
// The items follow each other by `step` seconds instead; the "s" forms take all lists of the window.
void ListAnimeIn2(float duration, float step, Widget* window, Done done, const IsSliding& slides = nullptr);
void ListAnimeIn2s(float duration, float step, Widget* window, Done done, const IsSliding& slides = nullptr);
void ListAnimeOut2(float duration, float step, Widget* window, Done done, const IsSliding& slides = nullptr);
void ListAnimeOut2s(float duration, float step, Widget* window, Done done, const IsSliding& slides = nullptr);

// The child that lies highest or lowest on the screen; null when none slides.
Node* HighLayoutY(Widget* widget, float* y = nullptr, const IsSliding& slides = nullptr);
Node* LowLayoutY(Widget* widget, float* y = nullptr, const IsSliding& slides = nullptr);

// One node. Out ("To"): afterwards it is hidden at its old place, ready to come in again ("For"). When `last`
// is given, `done` runs only if that is the node.
void MoveToLeft(float delay, Node* node, Done done = nullptr, const Node* last = nullptr);
void MoveToRight(float delay, Node* node, Done done = nullptr, const Node* last = nullptr);
void MoveForLeft(float delay, Node* node, Done done = nullptr, const Node* last = nullptr);
void MoveForRight(float delay, Node* node, Done done = nullptr, const Node* last = nullptr);
// All children that slide, each with a delay by its height. Answers how many.
int MoveToLeftChildLayout(float duration, Widget* parent, const Done& done, const Node* last,
                          const IsSliding& slides = nullptr);
int MoveToRightChildLayout(float duration, Widget* parent, const Done& done, const Node* last,
                           const IsSliding& slides = nullptr);
int MoveForLeftChildLayout(float duration, Widget* parent, const Done& done, const Node* last,
                           const IsSliding& slides = nullptr);
int MoveForRightChildLayout(float duration, Widget* parent, const Done& done, const Node* last,
                            const IsSliding& slides = nullptr);
// One direct child by its name. Answers its delay.
float OneListAnimeLeftOut(float duration, Widget* parent, std::string_view child, Done done = nullptr);
float OneListAnimeRightOut(float duration, Widget* parent, std::string_view child, Done done = nullptr);
float OneListAnimeLeftIn(float duration, Widget* parent, std::string_view child, Done done = nullptr);
float OneListAnimeRightIn(float duration, Widget* parent, std::string_view child, Done done = nullptr);

// --- Effects ---
// Fades to and fro for ever; a period in seconds.
void BlinkAnime(Widget* widget, float period, uint8_t opacityA, uint8_t opacityB);
void BoundAnime(Widget* widget, float duration, float count, float amount);
// One turn a period, for ever.
void PlanetRotationAnime(Widget* widget, float period);
// A copy that grows and fades away over the widget. Answers the copy.
Widget* AfterImageAnime(float duration, Widget* widget, float scale, bool additive, bool loop);

}  // namespace CAppUIUtil
