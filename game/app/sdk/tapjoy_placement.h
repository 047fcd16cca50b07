// The offers that the game shows at fixed moments. Two nodes fetch all of them when the game begins; each can
// be shown once, if it has arrived by then.
#pragma once

#include <functional>
#include <map>
#include <string>

#include "game/app/platform/tapjoy.h"

namespace CGameTool {

enum nTapjoyPlacementID {
    kOfferHome = 0,
    kOfferQuest,
    kOfferQuestWin,
    kOfferQuestLose,
    kOfferBreed,
    kOfferGacha,
    kOfferGacha1,
    kOfferGacha10,
    kOfferGachaStepUp,
    kOfferShop,
    kOfferGem,
    kOfferGold,
    kOfferSpaceship,
    kOfferVideoQuestLose,
    kOfferCount,
};

}  // namespace CGameTool

class CTapjoyPlacementNode : public Node, public tapjoy::TJPlacementListener {
public:
    static CTapjoyPlacementNode* create();
    bool init() override;
    ~CTapjoyPlacementNode() override;

    // Null for an id that stands for nothing.
    static const char* PlacementName(int id);
    // The video asks first.
    static bool IsVideo(int id) { return id == CGameTool::kOfferVideoQuestLose; }
    // Where an item of an offer leads (game/menu/routes/offers.cpp).
    static bool RegistMove(const std::string& item, std::function<void()> move);
    // Forgets what was dismissed, in both nodes.
    static void ResetFlags();

    bool IsReady(int id) const;
    // False when its content has not arrived.
    bool Show(int id);
    // Runs once, when an offer was closed without leading anywhere.
    void setClosedCallback(std::function<void()> closed) { closed_ = std::move(closed); }
    void EraseHndl(const std::string& name);
    void StateCancel(const std::string& name) { EraseHndl(name); }

    void update(float time) override;

    void onRequestFailure(tapjoy::TJPlacement*, const std::string& name) override { EraseHndl(name); }
    void onContentReady(tapjoy::TJPlacement*, const std::string& name) override;
    void onContentDismiss(tapjoy::TJPlacement*, const std::string& name) override;
    void onRewardRequest(tapjoy::TJPlacement*, const std::string& name, const std::string& item) override;
    void onPurchaseRequest(tapjoy::TJPlacement* placement, const std::string& name,
                           const std::string& item) override {
        onRewardRequest(placement, name, item);
    }

protected:
    using ActionHandler = std::function<bool(const std::string& item)>;
    void CreatePlacement(int id);
    void SetActionHandler(ActionHandler handler) { onAction_ = std::move(handler); }

private:
    enum class State { Requested, Ready, Showing, Finished };
    struct tOne {
        tapjoy::TJPlacement* placement = nullptr;
        State state = State::Requested;
    };

    std::map<std::string, tOne> placements_;
    float age_ = 0;
    ActionHandler onAction_;
    std::function<void()> closed_;
};

class CTapjoyPlacementVideoNode : public CTapjoyPlacementNode, public tapjoy::TJVideoListener {
public:
    static CTapjoyPlacementVideoNode* create();
    bool init() override;
    ~CTapjoyPlacementVideoNode() override;

    void setCompleteCallback(std::function<void()> complete) { complete_ = std::move(complete); }

    void onVideoComplete() override;
    void onVideoError() override;
    void onVideoClose() override;

private:
    std::function<void()> complete_;
};

// The pair of nodes; null until the game has made them.
struct CTapjoyPlacementNodeEx {
    static inline RefPtr<CTapjoyPlacementNode> mpNode;
    static inline RefPtr<CTapjoyPlacementVideoNode> mpVideoNode;
    static void setClosedCallback(const std::function<void()>& closed);
};
