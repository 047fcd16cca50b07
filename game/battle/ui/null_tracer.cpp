/*
 * Copies the motion of an effect's layer onto the tracer's parent, frame by frame. The player is
 * either made here as a child or handed in, and is held by a counted reference both ways. With a
 * listener set, the end of the effect raises finished_, and a later update removes the tracer if
 * it is to leave; Start lowers the flag again.
 */
#include "game/battle/ui/null_tracer.h"

#include "game/ui/xae/xae.h"

namespace nsBattle::nsUI {

void gFollowLayer(Node* node, const CAppXae& effect, const std::string& layer, Vec2 scale) {
    const CAppXae::CUnit* unit = effect.pUnit();
    int index = unit ? unit->LayerIndex(layer) : -1;
    if (!node || index < 0) return;
    // The matrix holds its x and y axes from 0 and 4 and the shift from 12. The length of an axis
    // is its scale even when the layer is turned: (0, 2) gives 2.
    const float* posture = unit->LayerPosture(index).m;
    node->setPosition(posture[12], posture[13]);
    node->setScale(Vec2{posture[0], posture[1]}.length() * scale.x,
                   Vec2{posture[4], posture[5]}.length() * scale.y);
    // Clamped first, as an alpha beyond 1 would not fit a byte; 0.5 gives 127.
    node->setOpacity(static_cast<uint8_t>(std::clamp(unit->LayerColor(index).a, 0.0f, 1.0f) * 255));
}

CXaeNullTracer::CXaeNullTracer() = default;
CXaeNullTracer::~CXaeNullTracer() = default;

CXaeNullTracer* CXaeNullTracer::create(const std::string& effect, const std::string& layer) {
    CXaeNullTracer* tracer = create();
    tracer->initWithName(effect, layer);
    return tracer;
}

CXaeNullTracer* CXaeNullTracer::create(CAppXae* player, const std::string& layer) {
    CXaeNullTracer* tracer = create();
    tracer->initWithPlayer(player, layer);
    return tracer;
}

void CXaeNullTracer::initWithName(const std::string& effect, const std::string& layer) {
    CAppXae* player = CAppXae::create(CAppXae::FixName(effect));
    player->Play();
    addChild(player);
    initWithPlayer(player, layer);
}

void CXaeNullTracer::initWithPlayer(CAppXae* player, const std::string& layer) {
    player_ = player;
    // An empty name keeps the layer that was set before.
    if (!layer.empty()) layer_ = layer;
}

void CXaeNullTracer::Start() {
    if (player_ && player_->pUnit()) player_->pUnit()->Play();
    finished_ = false;
}

void CXaeNullTracer::SetFinishedListener(std::function<void()> listener) {
    if (!player_ || !listener) return;
    // Held weakly, because a player from elsewhere may outlive the tracer; the listener is called
    // even then.
    player_->EndDelegate([self = WeakPtr(this), listener = std::move(listener)] {
        if (self) self->finished_ = true;
        listener();
    });
}

void CXaeNullTracer::update(float) {
    if (finished_ && leaves_) return removeFromParent();
    if (player_) gFollowLayer(getParent(), *player_, layer_, {getScaleX(), getScaleY()});
}

}  // namespace nsBattle::nsUI
