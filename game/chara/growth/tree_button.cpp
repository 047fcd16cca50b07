/*
 * Opens the family tree of an alien or an egg and keeps its button grey while no new tree may be
 * fetched. Either source is reduced to a tTreeSceneParam, which is compared with the request
 * stored in tUserTree. A match opens the tree scene directly; otherwise the request is stored and
 * the scene is reached through the network scene "tree_t". SetTreeTimer makes the same comparison
 * for the look of the button, so the two have to stay in step.
 */
#include "game/chara/growth/tree_button.h"

#include "game/app/scene/scene_manager.h"
#include "game/data/rules/menu_data.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/chara/tree.h"
#include "game/data/user/menu_temp.h"
#include "game/data/user/status.h"
#include "game/menu/routes/params/chara/family_tree.h"
#include "game/net/net_param.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/tap.h"
#include "game/ui/widget/time_count.h"

namespace nsCharaHelper {

tTreeSceneParam tTreeSceneParam::Of(const tUserCharaOne& chara, const std::string& userId) {
    return {userId, chara.slotId, chara.charaId, chara.UniqueId(), true};
}

// If the egg's parent slot holds no alien of the player, only the user id is filled in: slotId
// stays 0 and the other ids are empty.
tTreeSceneParam tTreeSceneParam::Of(const tUserBreedMachineData& egg) {
    const std::string& userId = tUserStatus::Instance().userId;
    if (!tUserChara::Instance().GetUserCharaBySlotId(egg.parentSlotId)) return {userId};
    return {userId, egg.childSlotId, egg.childEggId, egg.uqValue, false};
}

// charaId is not compared; user, slot and unique id identify the request.
bool CompMatch(const tTreeSceneParam& param, const tUserTree& tree) {
    return param.userId == tree.sendUserId && param.slotId == tree.sendSlotId &&
           param.uniqueId == tree.sendUqId;
}

void PushTreeScene(const tTreeSceneParam& param) {
    gPlaySE(Se::Decide);
    auto* shown =
        CFamilyTreeParam::create(param.charaId, param.isChara ? tFamilyTree::kChara : tFamilyTree::kEgg);
    tUserTree& tree = tUserTree::Instance();
    if (CompMatch(param, tree)) return CSceneManager::SafePush("menu_familytree", shown);
    // A refusal leaves the stored request untouched, so the tree fetched last can still be opened.
    if (!CGameTool::MenuData::UpdateGetTreeTime(CGameTool::NowTime())) return;

    // From here on CompMatch says yes for this param, although no tree has arrived. That is why
    // `forget` goes along with the request: it clears the fields, and the next tap asks again.
    tree.sendUserId = param.userId;
    tree.sendSlotId = param.slotId;
    tree.sendUqId = param.uniqueId;
    auto forget = [] { tUserTree::Instance().ClearSendParam(); };
    CSceneManager::SafePush("tree_t", CNetParam::create(shown, nullptr, forget, forget));
}

void PushTreeScene(const tUserCharaOne& chara, const std::string& userId) {
    PushTreeScene(tTreeSceneParam::Of(chara, userId));
}

// May be called again for the same button, for instance with another alien.
void SetTreeTimer(const tTreeSceneParam& param, Button* button) {
    TextBMFont* text = CAppUIUtil::GetText(button, "txt_kkz_num");
    if (!text) return;
    auto allow = [button, text](bool isAllowed) {
        CAppUIUtil::SetButtonStateGray(button, isAllowed);
        text->setVisible(!isAllowed);
    };
    constexpr const char* kTimer = "tree_timer";
    // An earlier count belongs to the earlier param, and would otherwise run on and release the
    // button on its own.
    if (Node* earlier = text->getChildByName(kTimer)) earlier->removeFromParent();

    Time now = CGameTool::NowTime();
    const CMenuTemp& menus = CMenuTemp::Instance();
    if (CompMatch(param, tUserTree::Instance()) || menus.IsGetFamilyTree(now)) return allow(true);
    allow(false);
    // With 30 seconds to go the count ends at now + 31. The timer is a child of the text, so it
    // goes when the text does.
    CTimeSS::create(text, now + menus.GetFamilyTreeLimitTime(now) + 1, [allow] {
        allow(true);
    })->setName(kTimer);
}

void InitTreeButton(const tTreeSceneParam& param, Button* button, std::function<void()> onTap) {
    if (!button) return;
    // Silent, because PushTreeScene plays the sound itself.
    CAppUIUtil::OnTap(button, Se::None, std::move(onTap));
    SetTreeTimer(param, button);
}

void InitTreeButton_Chara(const tUserCharaOne& chara, const std::string& userId, Button* button,
                          std::function<void()> onTap) {
    InitTreeButton(tTreeSceneParam::Of(chara, userId), button, std::move(onTap));
}

void InitTreeButton_Egg(const tUserBreedMachineData& egg, Button* button) {
    auto param = tTreeSceneParam::Of(egg);
    // The param is captured by value, so the tap doesn't depend on the egg's data still being
    // there.
    InitTreeButton(param, button, [param] { PushTreeScene(param); });
}

}  // namespace nsCharaHelper
