// Moves, scales and fades its parent as a layer of an effect animation does: a number that jumps, a screen
// that shakes. Its own scale multiplies that of the layer.
#pragma once

#include "engine/scene/node.h"

class CAppXae;

namespace nsBattle::nsUI {

class CXaeNullTracer : public Node {
public:
    static CXaeNullTracer* create() { return makeRef<CXaeNullTracer>(); }
    // Plays the effect itself.
    static CXaeNullTracer* create(const std::string& effect, const std::string& layer);
    // Follows one that plays elsewhere.
    static CXaeNullTracer* create(CAppXae* player, const std::string& layer);
    CXaeNullTracer();
    ~CXaeNullTracer() override;
    const char* GetClassName() const { return "CXaeNullTracer"; }
    void initWithName(const std::string& effect, const std::string& layer);
    void initWithPlayer(CAppXae* player, const std::string& layer);

    // From the first frame.
    void Start();
    // It leaves when the effect has ended. Only one with a listener learns of that.
    void AutoRelease() { leaves_ = true; }
    void SetFinishedListener(std::function<void()> listener);

    // After the effects, so that what it follows is that of this frame.
    void onEnter() override { scheduleUpdate(1); }
    void update(float time) override;

private:
    RefPtr<CAppXae> player_;
    std::string layer_ = "null";
    bool leaves_ = false, finished_ = false;
};

// Gives the node the place, scale and opacity that the layer has now; nothing without such a layer.
void gFollowLayer(Node* node, const CAppXae& effect, const std::string& layer, Vec2 scale = {1, 1});

}  // namespace nsBattle::nsUI
