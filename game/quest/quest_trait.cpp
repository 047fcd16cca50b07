/*
 * Keeps the record of seen worlds under a single identifier, handing the work to CMenuTrait with a
 * number made from the world's id. For stamina, UpdateCost puts the price into the quest's data,
 * and TryExecute compares a price it is given with what the player has, going on to OfferStamina
 * when a refill could help.
 */
#include "game/quest/quest_trait.h"

#include "game/data/master/goods/item_ids.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/string_param.h"
#include "game/data/user/quest/quest.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/menu_trait.h"
#include "game/menu/routes/recovery_openers.h"
#include "game/menu/routes/scene_change.h"

namespace CQuestTrait {

int ToUniqueNumber(const tWorldParam* world) { return tWorldParam::IdToTag(world->id); }

bool IsNewItem(const tWorldParam* world) { return CMenuTrait::IsNewItem(mIdentifier, world, ToUniqueNumber); }

bool HasNewItem(Time now) { return CMenuTrait::IsNewItem(mIdentifier, SelectRecords(now), ToUniqueNumber); }

void Memorize(const tWorldParam* world) { CMenuTrait::Memorize(mIdentifier, world, ToUniqueNumber); }

void Memorize(const std::vector<const tWorldParam*>& worlds) {
    CMenuTrait::Memorize(mIdentifier, worlds, ToUniqueNumber);
}

void Save() { CMenuTrait::Save(mIdentifier); }

// A stage goes before a challenge. When neither is found, the cost already in the data stays and
// is returned.
int UpdateCost() {
    tQuestGameData& quest = tQuestGameData::Instance();
    if (auto* stage = quest.FindStage()) {
        quest.cost = GetCost(CGameTool::NowTime(), *stage);
    } else if (auto* step = tChallengeEventParam::Find(quest.challengeId.c_str())) {
        quest.cost = step->cost;
    }
    return quest.cost;
}

// For a cost of 20: with 20 the action runs; with 5 of at most 30 a refill is offered for the
// missing 15; with 5 of at most 15 only the message appears. Nothing is subtracted here, so paying
// is left to the action.
bool TryExecute(int cost, int current, int maximum, CMenuDialogBaseNode* screen,
                const std::function<void()>& action) {
    if (current >= cost) {
        callIfSet(action);
        return true;
    }
    if (maximum < cost) {
        std::string text = tStringParam::ValueConvertByBR("gQuestDialog_APShortage");
        auto* param = TMenuDialog<std::string>::CInitParam::Create(screen, text);
        nsGameTool::nsScene::Push(screen, "messagebox", param, /*animated=*/false);
    } else {
        OfferStamina(screen, cost - current);
    }
    return false;
}

void OfferStamina(CMenuDialogBaseNode* screen, int missing) {
    if (auto* refill = tUseItemParam::Find(nsUseItemId::kStamina))
        BranchForRecovery(screen, "menu_shopstaminaconfirm", refill, missing);
}

}  // namespace CQuestTrait
