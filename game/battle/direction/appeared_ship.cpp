/*
 * Plays a ship's flight as several effects in one node and passes its markers and its end on to
 * listeners. The timed form also holds the ship in a loop, which update counts down before it lets
 * the tail play. When the ship's effect is over, End tells the listener and sets a flag, and the
 * next update removes the node. The order is fixed: the effects are made first, then the stay is
 * reckoned from their frames, and the countdown starts once the node is on the stage.
 */
#include "game/battle/direction/appeared_ship.h"

#include "game/data/master/goods/spaceship_param.h"
#include "game/ui/xae/xae_manager.h"

namespace nsDirection {
namespace {

constexpr float kFramesPerSecond = 30;

}  // namespace

CAppearedShip* CAppearedShip::create(const std::string& shipId) {
    auto* ship = makeRef<CAppearedShip>();
    if (ship) ship->initWithParam(shipId, /*framed=*/true);
    return ship;
}

CAppearedShip* CAppearedShip::create(const std::string& shipId, float seconds, bool framed) {
    auto* ship = makeRef<CAppearedShip>();
    if (!ship) return nullptr;
    ship->initWithParam(shipId, framed);
    ship->StayFor(seconds);
    return ship;
}

void CAppearedShip::initWithParam(const std::string& shipId, bool framed) {
    const tSpaceshipParam* record = tSpaceshipParam::Find(shipId.c_str());
    AddEffect("me002_011", framed)->Play();
    // The overlay needs both a frame and a known ship, while the effect before it needs only the
    // frame.
    overlay_ = AddEffect("me002_023", framed && record);
    overlay_->Play();

    // An unknown ship is hidden but still played, because the markers and the end come from this
    // effect.
    ship_ = AddEffect("me002_022", record != nullptr);
    if (record) ship_->ChangeTexture("ship_ctrl", record->GetImagePath());
    ship_->Play(record ? record->shipType : 0);
    ship_->SetLayerMarkerReceived([this](Node*, const std::string& marker, const Mat4&) {
        Reach(marker);
        return false;
    });
    ship_->EndDelegate([this] { End(); });
}

CAppXae* CAppearedShip::AddEffect(const char* name, bool visible) {
    CAppXae* effect = CAppXae::create(name);
    effect->setVisible(visible);
    addChild(effect);
    CAppXaeManager::Regist(effect);
    return effect;
}

// The time in the loop is what remains after the tail. If "loop_end" is frame 150 of 210, the tail
// takes 2 seconds, so a stay of 5 loops until 3 have passed. A stay shorter than the tail leaves
// the loop at the first update. Without the labels the effect plays through once.
void CAppearedShip::StayFor(float seconds) {
    ship_->Loop(looping_ = ship_->SetLabelLoop("loop", "loop_end"));
    if (!looping_) return;
    auto tail = static_cast<float>(ship_->pUnit()->NumFrames() - ship_->LabelFrame("loop_end"));
    loopLeft_ = std::max(0.0f, seconds - tail / kFramesPerSecond);
}

void CAppearedShip::SpaceshipOffset(Vec2 offset) {
    // An offset of 10 becomes -10 in a flipped node, and the flip turns it back. The ship and its
    // overlay move together; the first effect stays put.
    Vec2 place{isFlippedX() ? -offset.x : offset.x, isFlippedY() ? -offset.y : offset.y};
    ship_->setPosition(place);
    overlay_->setPosition(place);
}

void CAppearedShip::SetMarkerListener(const std::string& marker, std::function<void()> listener) {
    // One listener for each marker: a new one replaces the old.
    markers_[marker] = std::move(listener);
}

void CAppearedShip::Reach(const std::string& marker) {
    auto found = markers_.find(marker);
    if (found == markers_.end()) return;
    if (auto listener = found->second) listener();  // a copy: it may replace itself
}

void CAppearedShip::End() {
    // Without its effect the ship has passed no marker, and whoever waits for one would stay hidden for good.
    if (!ship_->pUnit() || ship_->pUnit()->NumFrames() == 0) {
        // The map is emptied before the calls, so a listener may register another without
        // disturbing this loop.
        for (auto& [marker, listener] : std::exchange(markers_, {}))
            if (listener) listener();
    }
    // Only a flag, as this runs inside the ship effect's own callback; the node is removed later,
    // from update.
    ended_ = true;
    if (onEnded_) onEnded_();
}

void CAppearedShip::onEnter() {
    Widget::onEnter();
    scheduleUpdate();
}

void CAppearedShip::update(float time) {
    loopLeft_ = std::max(0.0f, loopLeft_ - time);
    // The exchange lets this happen once. The jump goes straight to "loop_end" from wherever the
    // loop stands, so that the tail has the length StayFor counted on.
    if (loopLeft_ == 0 && std::exchange(looping_, false)) {
        ship_->ResetLabelLoop();
        ship_->Loop(false);
        ship_->CurrentFrame(static_cast<float>(ship_->LabelFrame("loop_end")));
    }
    // Comes last, since removal may destroy this object.
    if (ended_) removeFromParent();
}

}  // namespace nsDirection
