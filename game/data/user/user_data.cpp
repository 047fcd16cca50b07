#include "game/data/user/user_data.h"

#include <tuple>

#include "game/data/user/breed.h"
#include "game/data/user/buy_count.h"
#include "game/data/user/chara.h"
#include "game/data/user/chat.h"
#include "game/data/user/colosseum.h"
#include "game/data/user/contact.h"
#include "game/data/user/deck.h"
#include "game/data/user/emergency.h"
#include "game/data/user/friend.h"
#include "game/data/user/gacha.h"
#include "game/data/user/item.h"
#include "game/data/user/library.h"
#include "game/data/user/login_bonus.h"
#include "game/data/user/mission.h"
#include "game/data/user/present.h"
#include "game/data/user/quest.h"
#include "game/data/user/raid.h"
#include "game/data/user/ranking.h"
#include "game/data/user/response.h"
#include "game/data/user/room.h"
#include "game/data/user/shop.h"
#include "game/data/user/souvenir.h"
#include "game/data/user/status.h"
#include "game/data/user/telop.h"
#include "game/data/user/tower.h"
#include "game/data/user/tree.h"
#include "game/data/user/world.h"

struct CUserData::tUserDataImp {
    std::tuple<tUserStatus, tResponseData, tWorldListData, tQuestGameData, tUserChara, tUserDeck, tUserGacha,
               tUserBreed, tUserBreedMachine, tUserTree, tUserRoom, tUserMission, tPresentBox, tFriend,
               tItemList, tTelopList, tUserLibrary, tUserSouvenir, tBuyCount, tEmergency, tShop, tUserContact,
               tUserLoginBonus, tRankingData, tColosseumData, tChatData, tRaidData, tTowerData>
        all;
};

CUserData::CUserData() : sections_(std::make_unique<tUserDataImp>()) {}
CUserData::~CUserData() = default;

// In its place: whoever holds a reference to a section keeps a good one.
void CUserData::Initialize() {
    std::destroy_at(sections_.get());
    std::construct_at(sections_.get());
}

template <class Section>
Section& CUserData::Get() const {
    return std::get<Section>(sections_->all);
}

template <class Section>
Section& UserSection<Section>::Instance() {
    return CUserData::mpInstance->Get<Section>();
}

#define SECTION(Type)                            \
    template Type& CUserData::Get<Type>() const; \
    template Type& UserSection<Type>::Instance();
SECTION(tUserStatus)
SECTION(tResponseData)
SECTION(tWorldListData)
SECTION(tQuestGameData)
SECTION(tUserChara)
SECTION(tUserDeck)
SECTION(tUserGacha)
SECTION(tUserBreed)
SECTION(tUserBreedMachine)
SECTION(tUserTree)
SECTION(tUserRoom)
SECTION(tUserMission)
SECTION(tPresentBox)
SECTION(tFriend)
SECTION(tItemList)
SECTION(tTelopList)
SECTION(tUserLibrary)
SECTION(tUserSouvenir)
SECTION(tBuyCount)
SECTION(tEmergency)
SECTION(tShop)
SECTION(tUserContact)
SECTION(tUserLoginBonus)
SECTION(tRankingData)
SECTION(tColosseumData)
SECTION(tChatData)
SECTION(tRaidData)
SECTION(tTowerData)
#undef SECTION
