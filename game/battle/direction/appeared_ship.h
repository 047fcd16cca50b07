// A spaceship that flies in and out again: it brings a character to the field (at its marker "chr"), or shows
// whose special attack this is. It takes itself off the screen when it has left.
#pragma once

#include <map>

#include "engine/ui/widget.h"

class CAppXae;

namespace nsDirection {

class CAppearedShip : public Widget {
public:
    // For an arrival. An id that names no ship shows none, and all goes on as if there were one.
    static CAppearedShip* create(const std::string& shipId);
    // Stays so that it is gone after `seconds`.
    static CAppearedShip* create(const std::string& shipId, float seconds, bool framed);
    const char* GetClassName() const { return "CAppearedShip"; }

    // Moves the ship within its frame; the direction on the screen is the same however the node is flipped.
    void SpaceshipOffset(Vec2 offset);
    // A marker that a frame meets exactly is told twice.
    void SetMarkerListener(const std::string& marker, std::function<void()> listener);
    void SetEndedListener(std::function<void()> listener) { onEnded_ = std::move(listener); }

    void onEnter() override;
    void update(float time) override;

protected:
    Widget* createCloneInstance() override { return makeRef<CAppearedShip>(); }

private:
    void initWithParam(const std::string& shipId, bool framed);
    CAppXae* AddEffect(const char* name, bool visible);
    void StayFor(float seconds);
    void Reach(const std::string& marker);
    void End();

    RefPtr<CAppXae> ship_, overlay_;
    std::map<std::string, std::function<void()>> markers_;
    std::function<void()> onEnded_;
    float loopLeft_ = 0;
    bool looping_ = false, ended_ = false;
};

}  // namespace nsDirection
