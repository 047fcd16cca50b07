// The system's side of the view: a window or an off-screen surface with its graphics context and its events.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/platform/view.h"

struct SDL_Window;
union SDL_Event;

class Window {
public:
    // Whether one answers.
    static bool hasDisplay();
    // An empty size is that of a phone held upright, as large as the display allows. Null when no context can
    // be had.
    static std::unique_ptr<Window> open(const std::string& title, Size pixels,
                                        const ContextAttributes& attributes, bool visible);
    ~Window();

    Size getPixels() const;
    // False when the player has closed it.
    bool pollEvents();
    void swapBuffers();
    bool renewContext();
    void setTitle(const std::string& title);

private:
    Window() = default;
    bool makeContext();
    void takeEvent(const SDL_Event& event);
    // Small numbers for the fingers that are down, from 1; 0 is the mouse.
    int numberOf(int64_t finger);

    SDL_Window* window_ = nullptr;
    void* context_ = nullptr;
    std::vector<int64_t> fingers_;
    bool closed_ = false;
};
