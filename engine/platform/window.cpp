/*
 * Opens an SDL window or off-screen surface with a GLES 2 context and turns SDL's events into
 * calls on the engine. open() starts the video driver, sets the wishes for the context, then makes
 * window and context; the destructor takes them down in reverse. pollEvents() drains SDL's queue
 * through takeEvent(), which posts touches, keys and text to the engine as functions that carry
 * copies, since the event is gone when they run. Changes between background and foreground go to
 * the application directly.
 */
#include "engine/platform/window.h"

#include <SDL.h>
#include <dlfcn.h>

#include <cstdio>
#include <cstdlib>

#include "engine/input/event_dispatcher.h"
#include "engine/input/shake.h"
#include "engine/platform/application.h"
#include "engine/render/gl.h"
#include "engine/scene/engine.h"
#include "engine/ui/edit_box.h"

namespace {

constexpr Size kPhone{640, 1136};

// When its display is gone, Xlib ends the program, whose destructors would ask that display again and wait
// for ever. Nothing is left to be done then: what must last is in its files already.
void endWithTheDisplay() {
    using Handler = int (*)(void* display);
    // Looked up at run time, so that the program need not link against Xlib.
    auto setHandler = reinterpret_cast<Handler (*)(Handler)>(dlsym(RTLD_DEFAULT, "XSetIOErrorHandler"));
    if (!setHandler) return;  // another kind of display
    setHandler([](void*) -> int {
        std::fputs("The display is gone.\n", stderr);
        std::_Exit(1);
    });
}

// One driver at a time: the display's, or the one that draws into memory.
bool startVideo(bool visible) {
    static bool startedVisible = false;
    if (SDL_WasInit(SDL_INIT_VIDEO)) {
        if (startedVisible == visible) return true;
        // Switching drivers takes down the old one, so its windows have to be gone by then.
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
    startedVisible = visible;
    // Otherwise SDL would make mouse events of touches and touches of mouse events, and one tap
    // could count twice.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    // Has to be set before the start; the override priority beats the environment variable for the
    // driver.
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, visible ? "" : "offscreen", SDL_HINT_OVERRIDE);
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
    if (visible) endWithTheDisplay();
    // Held for good: drivers leak when they are unloaded and loaded again.
    SDL_GL_LoadLibrary(nullptr);
    return true;
}

// What fits on the display with some room for the system's bars.
Size fitToDisplay() {
    SDL_Rect usable;
    if (SDL_GetDisplayUsableBounds(0, &usable) != 0) return kPhone;
    // With 1000 usable units of height the scale is 0.92 * 1000 / 1136 = 0.81, a window of about
    // 518 by 920; it does not grow beyond kPhone.
    return kPhone * std::min(1.0f, 0.92f * usable.h / kPhone.height);
}

void post(TouchPhase phase, int id, Vec2 place) {
    Engine::get().post([=] { EventDispatcher::get().touchInView(phase, id, place); });
}

Key keyFrom(SDL_Keycode code) {
    switch (code) {
        case SDLK_ESCAPE:
        case SDLK_AC_BACK:
            return Key::Back;
        case SDLK_F1:
            return Key::D55;
        case SDLK_F2:
            return Key::D58;
        case SDLK_F3:
            return Key::D8;
        case SDLK_F4:
            return Key::D59;
        default:
            return Key::Other;
    }
}

// While the player types, keys belong to the text alone.
void releaseKey(SDL_Keycode symbol) {
    EditBox* box = EditBox::getOpen();
    // Space shakes the device only when no box is open; otherwise it is text and arrives as
    // SDL_TEXTINPUT. With a box open, Enter and Back close it and other releases are dropped.
    if (!box && symbol == SDLK_SPACE) return shakeDevice();
    if (!box) return EventDispatcher::get().keyReleased(keyFrom(symbol));
    if (symbol == SDLK_RETURN || symbol == SDLK_KP_ENTER || keyFrom(symbol) == Key::Back) box->close();
}

}  // namespace

// Asking has an effect: it starts the visible driver, and takes down the off-screen one if that
// was running.
bool Window::hasDisplay() {
    // Where no display answers, some versions of the library draw into memory unasked.
    return startVideo(true) && std::string(SDL_GetCurrentVideoDriver()) != "offscreen";
}

std::unique_ptr<Window> Window::open(const std::string& title, Size pixels,
                                     const ContextAttributes& attributes, bool visible) {
    if (!startVideo(visible)) return nullptr;
    const std::pair<SDL_GLattr, int> wishes[] = {
        {SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES},
        {SDL_GL_CONTEXT_MAJOR_VERSION, 2},
        {SDL_GL_CONTEXT_MINOR_VERSION, 0},
        {SDL_GL_RED_SIZE, attributes.red},
        {SDL_GL_GREEN_SIZE, attributes.green},
        {SDL_GL_BLUE_SIZE, attributes.blue},
        {SDL_GL_ALPHA_SIZE, attributes.alpha},
        {SDL_GL_DEPTH_SIZE, attributes.depth},
        {SDL_GL_STENCIL_SIZE, attributes.stencil},
    };
    // SDL reads these when it creates the window and the context, so they come first.
    for (auto [attribute, value] : wishes) SDL_GL_SetAttribute(attribute, value);

    if (pixels == Size()) pixels = visible ? fitToDisplay() : kPhone;
    std::unique_ptr<Window> window(new Window);
    window->window_ = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                       static_cast<int>(pixels.width), static_cast<int>(pixels.height),
                                       SDL_WINDOW_OPENGL | SDL_WINDOW_ALLOW_HIGHDPI);
    if (window->window_ && window->makeContext()) return window;
    std::fprintf(stderr, "There is no window: %s\n", SDL_GetError());
    return nullptr;
}

Window::~Window() {
    // context_ is null when none could be made, and then there is nothing to end.
    if (context_) {
        gl::endContext();
        SDL_GL_DeleteContext(context_);
    }
    if (window_) SDL_DestroyWindow(window_);
}

bool Window::makeContext() {
    context_ = SDL_GL_CreateContext(window_);
    if (!context_) return false;
    gl::beginContext();
    SDL_GL_SetSwapInterval(1);
    return true;
}

bool Window::renewContext() {
    gl::endContext();
    SDL_GL_DeleteContext(context_);
    return makeContext();
}

Size Window::getPixels() const {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(window_, &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

void Window::swapBuffers() { SDL_GL_SwapWindow(window_); }

void Window::setTitle(const std::string& title) { SDL_SetWindowTitle(window_, title.c_str()); }

bool Window::pollEvents() {
    SDL_Event event;
    while (SDL_PollEvent(&event)) takeEvent(event);
    return !closed_;
}

void Window::takeEvent(const SDL_Event& event) {
    // Window units and pixels differ on dense displays: in a window 640 wide with 1280 pixels, a
    // mouse at 100 is at pixel 200. Fingers come as fractions from 0 to 1, so they are multiplied
    // by the pixels alone. The 1s keep the divisions from zero if SDL sets nothing.
    int width = 1, height = 1;
    SDL_GetWindowSize(window_, &width, &height);
    Size pixels = getPixels();
    auto fromMouse = [&](int x, int y) { return Vec2{x * pixels.width / width, y * pixels.height / height}; };
    auto fromFinger = [&] { return Vec2{event.tfinger.x * pixels.width, event.tfinger.y * pixels.height}; };
    Application* application = Application::get();

    switch (event.type) {
        case SDL_QUIT:
            closed_ = true;
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button != SDL_BUTTON_LEFT) break;
            post(event.type == SDL_MOUSEBUTTONDOWN ? TouchPhase::Began : TouchPhase::Ended, 0,
                 fromMouse(event.button.x, event.button.y));
            break;
        case SDL_MOUSEMOTION:
            if (event.motion.state & SDL_BUTTON_LMASK)
                post(TouchPhase::Moved, 0, fromMouse(event.motion.x, event.motion.y));
            break;
        case SDL_FINGERDOWN:
            post(TouchPhase::Began, numberOf(event.tfinger.fingerId), fromFinger());
            break;
        case SDL_FINGERMOTION:
            post(TouchPhase::Moved, numberOf(event.tfinger.fingerId), fromFinger());
            break;
        case SDL_FINGERUP: {
            // Read before the place is freed. The place is marked -1, not erased, or the fingers
            // after it would change their numbers in mid-touch.
            int number = numberOf(event.tfinger.fingerId);
            post(TouchPhase::Ended, number, fromFinger());
            fingers_[number - 1] = -1;
            break;
        }
        case SDL_TEXTINPUT:
            Engine::get().post([text = std::string(event.text.text)] {
                if (EditBox* box = EditBox::getOpen()) box->type(text);
            });
            break;
        case SDL_KEYDOWN:
            // Deleting goes by presses, which SDL repeats while the key is held; other keys count
            // on release.
            if (event.key.keysym.sym != SDLK_BACKSPACE) break;
            Engine::get().post([] {
                if (EditBox* box = EditBox::getOpen()) box->deleteBackward();
            });
            break;
        case SDL_KEYUP:
            Engine::get().post([symbol = event.key.keysym.sym] { releaseKey(symbol); });
            break;
        case SDL_WINDOWEVENT:
            if (!application) break;
            if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) application->applicationDidEnterBackground();
            if (event.window.event == SDL_WINDOWEVENT_RESTORED) application->applicationWillEnterForeground();
            break;
        default:
            break;
    }
}

int Window::numberOf(int64_t finger) {
    // A known finger keeps its number; a new one takes the first free place, or one added at the
    // end. Fingers A and B get 1 and 2; when A lifts, C gets 1 and B stays 2.
    auto place = std::find(fingers_.begin(), fingers_.end(), finger);
    if (place == fingers_.end()) {
        place = std::find(fingers_.begin(), fingers_.end(), -1);
        if (place == fingers_.end()) place = fingers_.insert(place, finger);
        *place = finger;
    }
    return static_cast<int>(place - fingers_.begin()) + 1;
}
