// The player whom everybody plays with owns nothing that the sample world doesn't know.
#include "game/data/master/chara_param.h"
#include "game/data/master/dna_param.h"
#include "game/data/master/egg_param.h"
#include "game/data/master/emblem_param.h"
#include "game/data/master/item_param.h"
#include "game/data/master/profile_background_param.h"
#include "game/data/master/shop_param.h"
#include "game/data/master/spaceship_param.h"
#include "game/data/master/stage_param.h"
#include "game/data/master/world_param.h"
#include "game/data/user/breed.h"
#include "game/data/user/chara.h"
#include "game/data/user/deck.h"
#include "game/data/user/friend.h"
#include "game/data/user/item.h"
#include "game/data/user/present.h"
#include "game/data/user/shop.h"
#include "game/data/user/status.h"
#include "game/data/user/world.h"
#include "tests/net/device.h"

namespace {

template <class Param>
void expectKnown(const std::string& id) {
    EXPECT_TRUE(Param::Find(id.c_str())) << id;
}

void expectKnown(const tUserCharaOne& chara) {
    expectKnown<tCharaParam>(chara.charaId);
    for (auto& dna : chara.dnaIds)
        if (!dna.empty()) expectKnown<tDNAParam>(dna);
}

struct SamplePlayer : Device {
    SamplePlayer() { masterData.Initialize(); }
    CResourceData masterData;
};

TEST_F(SamplePlayer, LivesInTheSampleWorld) {
    ASSERT_EQ(send(0), 0);
    tUserStatus& status = tUserStatus::Instance();
    EXPECT_EQ(status.charaNum, int(tUserChara::Instance().charas.size()));
    expectKnown<tSpaceshipParam>(status.spaceshipId);
    expectKnown<tSpaceshipClassParam>(status.spaceshipClassId);
    expectKnown<tProfileBackgroundParam>(status.backgroundId);
    for (auto& emblem : status.emblems) expectKnown<tEmblemParam>(emblem);

    auto own = [](int slot) { return tUserChara::Instance().GetUserCharaBySlotId(slot); };
    for (auto& chara : tUserChara::Instance().charas) expectKnown(*chara);
    for (auto& deck : tUserDeck::Instance().decks)
        for (int slot : deck.slotIds) EXPECT_TRUE(slot == -1 || own(slot)) << slot;
    for (auto& machine : tUserBreedMachine::Instance().machines) {
        if (machine->status == 0) continue;
        EXPECT_TRUE(own(machine->parentSlotId));
        expectKnown<tEggParam>(machine->childEggId);
    }

    for (auto& [id, item] : tItemList::Instance().items) expectKnown<tItemParam>(id);
    for (auto& world : tWorldListData::Instance().worlds) expectKnown<tWorldParam>(world->worldId);
    for (auto& lineup : tShop::Instance().lineups) {
        expectKnown<tShopLineupParam>(lineup.lineupId);
        auto* record = tShopLineupParam::Find(lineup.lineupId.c_str());
        std::string path = "json/shop/variety/" + (record ? record->variety.str() : "") + ".json";
        std::set<std::string> unknown = lineup.goodsIds;
        for (auto& goods : CResourceData::mpInstance->Parse<tShopVarietyParam>(path).first)
            unknown.erase(goods.id);
        EXPECT_TRUE(unknown.empty()) << path;
    }
    for (auto* list : {&tFriend::Instance().friends, &tFriend::Instance().realFriends,
                       &tFriend::Instance().requestsReceived, &tFriend::Instance().visitors}) {
        EXPECT_FALSE(list->empty());
        for (auto& player : *list) {
            expectKnown<tStageParam>(player->pgValue);
            for (auto& shown : player->charas) expectKnown(*shown.chara);
        }
    }
}

}  // namespace
