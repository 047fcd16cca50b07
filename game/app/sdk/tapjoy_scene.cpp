/*
 * Requests the offer wall, shows it once its content is ready and, after it is dismissed, waits
 * until the network is free to fetch the presents, then tells the caller and removes itself.
 */
#include "game/app/sdk/tapjoy_scene.h"

#include "game/app/platform/tapjoy.h"
#include "game/net/network_manager.h"

namespace Orul10n {

using Sorvel::CTapjoy::CPlacementBase;

TapjoyScene* TapjoyScene::create() { return makeRef<TapjoyScene>(); }

bool TapjoyScene::init() {
    if (!Layer::init()) return false;
    // Takes every touch from the screen below.
    setTouchMode(TouchMode::OneByOne);
    setTouchEnabled(true);
    placement_ = CPlacementBase::createHandleSt("OpenOfferWall", this);
    return placement_ != nullptr;
}

TapjoyScene::~TapjoyScene() { CPlacementBase::releaseHandleSt(placement_); }

void TapjoyScene::onContentReady(tapjoy::TJPlacement* placement, const std::string&) {
    CPlacementBase::showSt(placement);
}

void TapjoyScene::onContentDismiss(tapjoy::TJPlacement*, const std::string&) {
    schedule("presents", [this](float) { FetchPresents(); });
}

void TapjoyScene::FetchPresents() {
    // A request of the screen below would get this one's answer.
    auto* client = CNetworkManager::Instance();
    // Without a client there is nothing to wait for: the layer goes and closed_ is not called.
    if (!client) return removeFromParent();
    if (client->IsBusy()) return;
    // Ends the repeated tries before asking, so the request goes out once.
    unschedule("presents");
    constexpr int kAllPresents = 143;
    client->SetActionAuto(
        kAllPresents,
        [self = RefPtr<TapjoyScene>(this)] {
            // Called from a copy, as closed_ may be replaced meanwhile; the captured pointer keeps
            // the layer alive until it is removed.
            if (auto closed = self->closed_) closed();
            self->removeFromParent();
        },
        false);
}

}  // namespace Orul10n
