// A bar that lies over every menu screen and slides in from an edge of the screen.
#pragma once

#include "engine/scene/node.h"
#include "game/app/base/class_name.h"

class Layout;

class CGlobalMenuBase : public Node {
public:
    enum class State { Shown, SlidingIn, Hidden };

    virtual const char* GetClassName() const { return ClassNameOf(typeid(*this)); }
    virtual void RefreshAll(bool force) {}
    virtual Node* GetButton(unsigned index) const { return nullptr; }

    void AnimeIn(float seconds, std::function<void()> done = nullptr);
    // Gone at once.
    void AnimeOut(std::function<void()> done = nullptr);
    // Nothing when it is so already.
    void SetShown(bool show, bool animate);
    bool IsResting() const { return state_ == State::Shown; }
    // A lesson begins at home, which knows whether the player has what it needs: until then the bars lead
    // only there. At home the guide covers them.
    static bool IsLessonDue();

protected:
    explicit CGlobalMenuBase(bool hidesBelow) : hidesBelow_(hidesBelow) {}
    // Loads the bar's layout; it slides by the height of this panel.
    Layout* Load(const std::string& layoutPath, const std::string& panel);
    virtual void AnimeInEnd() {}
    virtual void AnimeOutEnd() {}

private:
    Vec2 Outside() const { return {0, hidesBelow_ ? -height_ : height_}; }
    void Finish(State state);

    const bool hidesBelow_;
    float height_ = 0;
    State state_ = State::Shown;
    std::function<void()> done_;
};
