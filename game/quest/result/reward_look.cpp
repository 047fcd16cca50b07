/*
 * Finds the pictures for a reward by trying its id as an item, then as a spaceship, and taking
 * what remains for a character; without a record for that either, the error icon is used.
 */
#include "game/quest/result/reward_look.h"

#include "game/data/master/chara/chara_param.h"
#include "game/data/master/chara/egg_param.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/goods/spaceship_param.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/goods/reward.h"

tRewardLook LookOf(const tRewardData& reward) {
    constexpr unsigned kCharacter = 1;
    const char* id = reward.rewardId.c_str();
    if (auto* item = tItemParam::Find(id)) return {item->GetIconPath(), item->GetImagePath(1), true};
    if (auto* ship = tSpaceshipParam::Find(id)) return {ship->GetIconPath(), ship->GetImagePath()};

    // The slot counts only for the character type. Otherwise chara stays null and the id alone
    // finds the record, so the results show the creature but hatch nothing.
    auto chara =
        reward.type == kCharacter ? tUserChara::Instance().GetUserCharaBySlotId(reward.slot) : nullptr;
    const tCharaParam* record = chara ? chara->FindParam() : tCharaParam::Find(id);
    if (!record) return {tItemParam::tIconErrorPath, tItemParam::tIconErrorPath};
    auto* creature = record->FindBaseParam();
    auto* egg = creature ? tEggParam::Find(creature->element, record->rare) : nullptr;
    // Without an egg the icon takes its place.
    if (!egg) return {record->GetIconPath(), record->GetIconPath(), false, chara, record->GetIconPath()};
    return {record->GetIconPath(), egg->GetUiImagePath(false), false, chara, egg->GetImagePath(false)};
}
