/*
 * Keeps the one present view and works out how a design lies in its frame. The creators drop the
 * old view, open a window if they need one, and end in install(), which sets the renderer before
 * the first fit because setDesignResolution() hands it the viewport. That fit fills design_ and
 * area_, from which the conversions between pixels and design units are reckoned.
 */
#include "engine/platform/view.h"

#include <algorithm>
#include <cmath>

#include "engine/platform/window.h"
#include "engine/render/renderer.h"
#include "engine/scene/engine.h"

namespace {
std::unique_ptr<View> present;
ContextAttributes wanted;

// As apps declare to phones up to which shape they can fill the display.
constexpr float kLongestFrame = 1136.0f / 552;

int barIn(Size window) {
    // A window of 1080 by 2340 may fill 2222.6 of its height, so each bar gets 59 pixels; a
    // shorter one gives a negative number and no bar.
    return std::max(0l, std::lround((window.height - window.width * kLongestFrame) / 2));
}
}  // namespace

// bar_ has to stay declared before pixels_, which is computed from it: members are initialised in
// the order of the class.
View::View(const std::string& name, Size pixels, std::unique_ptr<Window> window)
    : name_(name),
      bar_(barIn(pixels)),
      pixels_(pixels.width, pixels.height - 2 * bar_),
      design_(pixels_),
      window_(std::move(window)) {}

View::~View() = default;

void View::setContextAttributes(const ContextAttributes& attributes) { wanted = attributes; }

View* View::create(const std::string& name) {
    destroy();  // its window first: there is one display
    auto window = Window::open(name, {}, wanted, true);
    if (!window) return nullptr;
    Size pixels = window->getPixels();
    return install(std::unique_ptr<View>(new View(name, pixels, std::move(window))));
}

View* View::createOffscreen(const std::string& name, Size pixels) {
    destroy();
    auto window = Window::open(name, pixels, wanted, false);
    if (!window) return nullptr;
    return install(std::unique_ptr<View>(new View(name, pixels, std::move(window))));
}

View* View::createWithoutContext(const std::string& name, Size pixels) {
    destroy();
    return install(std::unique_ptr<View>(new View(name, pixels, nullptr)));
}

View* View::install(std::unique_ptr<View> view) {
    present = std::move(view);
    Engine::get().setRenderer(std::make_unique<Renderer>(present->window_ != nullptr));
    present->setDesignResolution(present->pixels_.width, present->pixels_.height, ResolutionPolicy::ExactFit);
    return present.get();
}

View* View::get() { return present.get(); }

void View::destroy() {
    if (!present) return;
    Engine::get().setRenderer(nullptr);  // gives back what it holds in the context
    present = nullptr;
}

void View::setDesignResolution(float width, float height, ResolutionPolicy policy) {
    design_ = {width, height};
    // For a frame of 640 by 1136 and a design of 320 by 480 the scales are 2 and 2.37. ShowAll
    // takes 2 and leaves 88 pixels above and below, NoBorder takes 2.37 and cuts the sides,
    // FixedWidth takes 2 and makes the design 568 high. Neither size may be zero.
    float x = pixels_.width / width, y = pixels_.height / height;
    if (policy == ResolutionPolicy::ShowAll) x = y = std::min(x, y);
    if (policy == ResolutionPolicy::NoBorder) x = y = std::max(x, y);
    if (policy == ResolutionPolicy::FixedHeight) {
        x = y;
        design_.width = pixels_.width / x;
    }
    if (policy == ResolutionPolicy::FixedWidth) {
        y = x;
        design_.height = pixels_.height / y;
    }
    Size size{design_.width * x, design_.height * y};
    area_ = {{(pixels_.width - size.width) / 2, (pixels_.height - size.height) / 2}, size};
    Engine::get().setWindowSize(design_);
    // area_ is measured within the frame; adding the lower bar measures it within the window.
    const Rect inWindow{area_.x, area_.y + bar_, area_.width, area_.height};
    Engine::get().getRenderer()->setViewport({design_, inWindow, {pixels_.width, pixels_.height + 2 * bar_}});
}

Rect View::getVisibleRect() const {
    // The frame's lower left and upper right corners; the intersection cuts off the empty borders
    // that ShowAll leaves.
    Vec2 low = toDesign({0, pixels_.height + bar_}), high = toDesign({pixels_.width, 0.0f + bar_});
    return Rect(low, {high.x - low.x, high.y - low.y}).intersection({{}, design_});
}

// Flips y: with a ShowAll scale of 2, 88 pixels of border and no bars, pixel (320, 568) of a 640
// by 1136 frame becomes (160, (1136 - 568 - 88) / 2), which is (160, 240).
Vec2 View::toDesign(Vec2 inView) const {
    return {(inView.x - area_.x) * design_.width / area_.width,
            (pixels_.height + bar_ - inView.y - area_.y) * design_.height / area_.height};
}

Vec2 View::toView(Vec2 inDesign) const {
    return {area_.x + inDesign.x * area_.width / design_.width,
            pixels_.height + bar_ - area_.y - inDesign.y * area_.height / design_.height};
}

bool View::pollEvents() { return !window_ || window_->pollEvents(); }

void View::swapBuffers() {
    if (window_) window_->swapBuffers();
}

bool View::renewContext() { return !window_ || window_->renewContext(); }

void View::setTitle(const std::string& title) {
    if (window_) window_->setTitle(title);
}
