/*
 * Shows offers through two nodes, one for videos and one for all others, and maps the names of
 * offered destinations to menu changes. TapjoyPlacementSetup has to run first, because it creates
 * the nodes; until then nodeOf gives null, and both the readiness test and the showing answer
 * false. The destinations are registered earlier, while static objects are being built.
 */
#include "game/menu/routes/offers.h"

#include "game/app/scene/root.h"
#include "game/app/scene/scene_manager.h"
#include "game/data/rules/labels.h"
#include "game/data/user/people/friend.h"
#include "game/data/user/status.h"
#include "game/menu/routes/params/quest/quest_top.h"
#include "game/menu/routes/params/shop/shop_place.h"
#include "game/menu/routes/typed_scenes.h"

namespace CGameTool {
namespace {

using Nodes = CTapjoyPlacementNodeEx;
constexpr int kAboveAll = 30000;

CTapjoyPlacementNode* nodeOf(nTapjoyPlacementID id) {
    if (CTapjoyPlacementNode::IsVideo(id)) return Nodes::mpVideoNode.get();
    return Nodes::mpNode.get();
}

void toMenu(const char* scene, Ref* param = nullptr) {
    CSceneManager::SafePopPush("glmenu", scene, param, true);
}

template <eShopKind kind>
void toShop() {
    Scene::PopPush<nsScreen::CShopTop>(nullptr, CShopTopParam::create(kind));
}

// The value is of no interest; initialising it is what runs the registration, once at program
// start. A new destination needs only a line in the table.
const bool kMoves = [] {
    const std::pair<const char*, void (*)()> moves[] = {
        {"quest_normal", [] { toMenu("menu_quest_top", CQuestTopParam::create(CQuestTopParam::kNormal)); }},
        {"quest_event", [] { toMenu("menu_quest_top", CQuestTopParam::create(CQuestTopParam::kEvent)); }},
        {"kohai_top", [] { toMenu("menu_breed_main"); }},
        {"gacha_top", [] { toMenu("menu_gacha"); }},
        {"shop_top", toShop<kShopTop>},
        {"shop_gem", toShop<kShopGem>},
        {"shop_gold", toShop<kShopGold>},
        {"shop_variety", toShop<kShopVariety>},
    };
    for (auto& [item, move] : moves) CTapjoyPlacementNode::RegistMove(item, move);
    return true;
}();

}  // namespace

void TapjoyPlacementSetup() {
    const tUserStatus& player = tUserStatus::Instance();
    int friends = tFriend::Instance().GetTakenPlaces();
    Sorvel::CTapjoy::setUserData(player.userId, player.level, friends, TitleVersion());
    CTapjoyPlacementNode::ResetFlags();
    // The player's data and the flags are renewed on each call, but the nodes are made once.
    // Without this test a second call would hang another pair on CStable.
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
        // Set on the class and not on one node, so both kinds of offer go through the same closed
        // callback. The completion callback belongs to the video node alone, which keeps `second`
        // apart from mere closing.
        Nodes::setClosedCallback(closed);
        Nodes::mpVideoNode->setCompleteCallback(std::move(second));
    } else {
        // With no video to complete, both are joined into one callback in the promised order. Each
        // is tested because calling an empty std::function throws.
        Nodes::setClosedCallback([closed = std::move(closed), second = std::move(second)] {
            if (closed) closed();
            if (second) second();
        });
    }
    return node->Show(id);
}

}  // namespace CGameTool
