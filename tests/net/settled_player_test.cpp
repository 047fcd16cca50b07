// The player whom everybody plays with owns nothing that the sample world doesn't know.
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/chara/dna_param.h"
#include "game/data/master/chara/egg_param.h"
#include "game/data/master/goods/emblem_param.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/goods/profile_background_param.h"
#include "game/data/master/goods/shop_param.h"
#include "game/data/master/goods/spaceship_param.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/goods/item.h"
#include "game/data/user/goods/present.h"
#include "game/data/user/goods/shop.h"
#include "game/data/user/people/friend.h"
#include "game/data/user/quest/world.h"
#include "game/data/user/status.h"
#include "tests/net/device.h"

namespace {

// Starts the sample player on the server and looks up the ids in the player's data among the
// master data, so that the two sets of sample data can't drift apart. The template looks up one id
// in the table of its parameter type, and the overload for a character uses it for the character
// and its DNA. The test walks through status, characters, decks, machines, items, worlds, shop and
// friends. Failed lookups are reported with the id and don't end the run, so one run names them
// all.
template <class Param>
void expectKnown(const std::string& id) {
    EXPECT_TRUE(Param::Find(id.c_str())) << id;
}

void expectKnown(const tUserCharaOne& chara) {
    expectKnown<tCharaParam>(chara.charaId);
    // An empty id is a DNA place without anything in it and is passed over.
    for (auto& dna : chara.dnaIds)
        if (!dna.empty()) expectKnown<tDNAParam>(dna);
}

struct SamplePlayer : Device {
    SamplePlayer() { masterData.Initialize(); }
    CResourceData masterData;
};

TEST_F(SamplePlayer, LivesInTheSampleWorld) {
    // This request fills the singletons that are read below; without it there would be nothing to
    // compare, so the test ends here on failure.
    ASSERT_EQ(send(0), 0);
    tUserStatus& status = tUserStatus::Instance();
    EXPECT_EQ(status.charaNum, int(tUserChara::Instance().charas.size()));
    expectKnown<tSpaceshipParam>(status.spaceshipId);
    expectKnown<tSpaceshipClassParam>(status.spaceshipClassId);
    expectKnown<tProfileBackgroundParam>(status.backgroundId);
    for (auto& emblem : status.emblems) expectKnown<tEmblemParam>(emblem);

    auto own = [](int slot) { return tUserChara::Instance().GetUserCharaBySlotId(slot); };
    for (auto& chara : tUserChara::Instance().charas) expectKnown(*chara);
    // A slot of -1 is an empty place in the deck; any other number must lead to a character that
    // the player owns.
    for (auto& deck : tUserDeck::Instance().decks)
        for (int slot : deck.slotIds) EXPECT_TRUE(slot == -1 || own(slot)) << slot;
    for (auto& machine : tUserBreedMachine::Instance().machines) {
        // With status 0 neither parent nor egg is looked up.
        if (machine->status == 0) continue;
        EXPECT_TRUE(own(machine->parentSlotId));
        expectKnown<tEggParam>(machine->childEggId);
    }

    for (auto& [id, item] : tItemList::Instance().items) expectKnown<tItemParam>(id);
    for (auto& world : tWorldListData::Instance().worlds) expectKnown<tWorldParam>(world->worldId);
    for (auto& lineup : tShop::Instance().lineups) {
        expectKnown<tShopLineupParam>(lineup.lineupId);
        // May be null when the lineup is unknown. That has been reported by the line above, so the
        // path is merely built without a name.
        auto* record = tShopLineupParam::Find(lineup.lineupId.c_str());
        std::string path = "json/shop/variety/" + (record ? record->variety.str() : "") + ".json";
        // Works on a copy and strikes out what the variety file defines; what is left is unknown.
        // With goods a and b and a file that lists a and c, b remains.
        std::set<std::string> unknown = lineup.goodsIds;
        for (auto& goods : CResourceData::mpInstance->Parse<tShopVarietyParam>(path).first)
            unknown.erase(goods.id);
        EXPECT_TRUE(unknown.empty()) << path;
    }
    for (auto* list : {&tFriend::Instance().friends, &tFriend::Instance().realFriends,
                       &tFriend::Instance().requestsReceived, &tFriend::Instance().visitors}) {
        // An empty list would make the loop below pass without having checked anything.
        EXPECT_FALSE(list->empty());
        for (auto& player : *list) {
            expectKnown<tStageParam>(player->pgValue);
            for (auto& shown : player->charas) expectKnown(*shown.chara);
        }
    }
}

}  // namespace
