/*
 * Passes the player's data to Tapjoy and sends each placement to one of two nodes, one for videos
 * and one for the rest. TapjoyPlacementSetup makes them; as long as a node is missing, its
 * placements are not ready and showing them answers false.
 */
#include "game/app/offers.h"

#include "game/app/labels.h"
#include "game/app/root.h"
#include "game/data/user/friend.h"
#include "game/data/user/status.h"

namespace CGameTool {
namespace {

using Nodes = CTapjoyPlacementNodeEx;
constexpr int kAboveAll = 30000;

CTapjoyPlacementNode* nodeOf(nTapjoyPlacementID id) {
    if (CTapjoyPlacementNode::IsVideo(id)) return Nodes::mpVideoNode.get();
    return Nodes::mpNode.get();
}

}  // namespace

void TapjoyPlacementSetup() {
    const tUserStatus& player = tUserStatus::Instance();
    int friends = tFriend::Instance().GetTakenPlaces();
    Sorvel::CTapjoy::setUserData(player.userId, player.level, friends, TitleVersion());
    CTapjoyPlacementNode::ResetFlags();
    // User data and flags are renewed on each call, but the nodes are made and added only once.
    if (Nodes::mpNode) return;
    Nodes::mpNode = CTapjoyPlacementNode::create();
    Nodes::mpVideoNode = CTapjoyPlacementVideoNode::create();
    CStable::Instance()->addChild(Nodes::mpNode.get(), kAboveAll);
    CStable::Instance()->addChild(Nodes::mpVideoNode.get(), kAboveAll);
}

bool IsTapjoyPlacementReady(nTapjoyPlacementID id) {
    auto* node = nodeOf(id);
    return node && node->IsReady(id);
}

bool IsNeededConfirm(nTapjoyPlacementID id) { return CTapjoyPlacementNode::IsVideo(id); }

bool TapjoyPlacement(nTapjoyPlacementID id, std::function<void()> closed, std::function<void()> second) {
    auto* node = nodeOf(id);
    if (!node) return false;
    if (CTapjoyPlacementNode::IsVideo(id)) {
        // A video reports its end and its completion separately, so the callbacks stay apart.
        Nodes::setClosedCallback(closed);
        Nodes::mpVideoNode->setCompleteCallback(std::move(second));
    } else {
        // Here there is only the closing: both run then, closed before second, and either may be
        // empty.
        Nodes::setClosedCallback([closed = std::move(closed), second = std::move(second)] {
            if (closed) closed();
            if (second) second();
        });
    }
    return node->Show(id);
}

}  // namespace CGameTool
