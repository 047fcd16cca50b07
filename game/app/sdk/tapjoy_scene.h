// The offer wall, over the whole screen. What the player has earned there is fetched when it closes.
#pragma once

#include <functional>

#include "engine/input/layer.h"
#include "engine/platform/tapjoy.h"

namespace Orul10n {

class TapjoyScene : public Layer, public tapjoy::TJPlacementListener {
public:
    // Null without an Android side.
    static TapjoyScene* create();
    bool init() override;
    ~TapjoyScene() override;

    void setCallback(std::function<void()> closed) { closed_ = std::move(closed); }
    const std::function<void()>& getCallback() const { return closed_; }

    void onRequestFailure(tapjoy::TJPlacement*, const std::string&) override { removeFromParent(); }
    void onContentReady(tapjoy::TJPlacement* placement, const std::string&) override;
    void onContentDismiss(tapjoy::TJPlacement*, const std::string&) override;

private:
    void FetchPresents();

    tapjoy::TJPlacement* placement_ = nullptr;
    std::function<void()> closed_;
};

}  // namespace Orul10n
