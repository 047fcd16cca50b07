// The strip at the top of a battle, with what has been picked up and the menu's button, and the switch for
// the speed of the game.
#pragma once

#include <optional>

#include "engine/ui/widgets.h"

namespace nsBattle::nsUI {

class CHeader : public Node {
public:
    enum tMode { kWithMenu, kWithoutMenu };

    static CHeader* create() { return makeRef<CHeader>(); }
    bool init() override;
    const char* GetClassName() const { return "CHeader"; }
    // Takes the places that its parent marks with "panel_animation_node" and "panel_fade_node".
    void onEnter() override;

    void Show(int mode);
    void Hide();
    void Progress(float time);

    // Animated, a counter moves by one in each step.
    void Gold(int value, bool animated) { gold_.Set(value, animated); }
    void Egg(int value, bool animated) { egg_.Set(value, animated); }
    void Item(int value, bool animated) { item_.Set(value, animated); }
    int Gold() const { return gold_.target; }
    int Egg() const { return egg_.target; }
    int Item() const { return item_.target; }
    // All of them are there at once.
    void Fix();

    void SetMenuClickedListener(std::function<void()> listener) { menuClicked_ = std::move(listener); }
    const std::function<void()>& GetMenuClickedListener() const { return menuClicked_; }
    // The picture of which element beats which.
    void SetElementRelationEnabled(bool enabled);

private:
    struct tCounter {
        TextBMFont* text = nullptr;
        int target = 0, shown = 0;
        std::optional<int> written;  // what the text says

        void Set(int value, bool animated);
        void Step();
    };
    void Slide(float to, float period, float speed);

    Layout *root_ = nullptr, *strip_ = nullptr, *fading_ = nullptr;
    Button* menu_ = nullptr;
    tCounter gold_, egg_, item_;
    std::function<void()> menuClicked_;
    Vec2 home_;
    bool placed_ = false;
    struct {
        float now = 0, from = 0, to = 0, progress = 0, period = 1, speed = 0;
    } slide_;
};

// A button for each level, of which one is seen; a tap leads to the next one.
class CGameSpeed : public Node {
public:
    static CGameSpeed* create() { return makeRef<CGameSpeed>(); }
    bool init() override;
    const char* GetClassName() const { return "CGameSpeed"; }

    void Show();
    void Hide();
    // How many steps more than one the battle takes in a frame.
    void Level(unsigned level);
    unsigned Level() const { return level_; }
    void SetChangedListener(Callback<void(unsigned)> listener) { changed_ = std::move(listener); }

private:
    Layout* root_ = nullptr;
    std::vector<Button*> buttons_;
    Callback<void(unsigned)> changed_;
    unsigned level_ = 0;
};

}  // namespace nsBattle::nsUI
