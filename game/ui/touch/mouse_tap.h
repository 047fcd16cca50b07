// A light under each finger, over everything else. It keeps no touch from what lies beneath, and remembers
// where somebody tapped last.
#pragma once

#include <array>

#include "engine/input/layer.h"
#include "engine/render/sprite.h"
#include "game/app/base/singleton.h"
#include "game/app/stage/particle.h"

class CMouseTapView {
public:
    void Initialize(Node* parent, const std::string& image);

    void ActionTap(int touch, Vec2 place);
    void ActionMove(int touch, Vec2 place);
    void ActionEnd(int touch);
    // Without it nothing is shown.
    void Enable(bool enabled);
    bool IsEnable() const { return enabled_; }
    // Hides the lights for a while.
    void OverShow(bool shown);

private:
    struct COne {
        RefPtr<CAppParticle> trail;
        RefPtr<Sprite> marker;
        bool active = false;
        int sequence = 0;  // when it was last used
        int touch = -1;    // which finger it follows

        void Initialize(Node* parent, const std::string& image);
        void Begin(int finger, Vec2 place, int number);
        void Stop(bool all);
    };
    COne* Find(int touch);

    std::array<COne, 10> slots_;
    int taps_ = 0;
    bool enabled_ = true;
};

class CMouseTap : public Layer {
public:
    // Over all other children of the parent.
    void Initialize(Node* parent);

    bool Tapped() const { return tapped_; }
    void ResetTapped() { tapped_ = false; }
    Vec2 LastTapped() const { return lastTapped_; }
    void Show(bool shown) { view_.Enable(shown); }

private:
    CMouseTapView view_;
    Vec2 lastTapped_;
    bool tapped_ = false;
};

class CMouseTapST : public TSingleton<CMouseTapST>, public CMouseTap {};
