/*
 * Owns the storage behind the player's state: one tuple that holds the sections by value and is
 * created with `CUserData`. A section's `Instance()` goes to the `CUserData` singleton, which
 * picks the section out of the tuple by its type. These templates are defined here and
 * instantiated at the end for each section, so other files get by with the declarations. A new
 * section therefore needs a place both in the tuple and in the list of instantiations.
 */
#include "game/data/user/user_data.h"

#include <tuple>

#include "game/data/user/chara/breed.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/chara/library.h"
#include "game/data/user/chara/room.h"
#include "game/data/user/chara/souvenir.h"
#include "game/data/user/chara/tree.h"
#include "game/data/user/emergency.h"
#include "game/data/user/goods/buy_count.h"
#include "game/data/user/goods/gacha.h"
#include "game/data/user/goods/item.h"
#include "game/data/user/goods/login_bonus.h"
#include "game/data/user/goods/mission.h"
#include "game/data/user/goods/present.h"
#include "game/data/user/goods/shop.h"
#include "game/data/user/people/chat.h"
#include "game/data/user/people/contact.h"
#include "game/data/user/people/friend.h"
#include "game/data/user/quest/colosseum.h"
#include "game/data/user/quest/quest.h"
#include "game/data/user/quest/raid.h"
#include "game/data/user/quest/ranking.h"
#include "game/data/user/quest/tower.h"
#include "game/data/user/quest/world.h"
#include "game/data/user/response.h"
#include "game/data/user/status.h"
#include "game/data/user/telop.h"

struct CUserData::tUserDataImp {
    // A type may stand here only once, since `std::get` by type doesn't compile otherwise.
    std::tuple<tUserStatus, tResponseData, tWorldListData, tQuestGameData, tUserChara, tUserDeck, tUserGacha,
               tUserBreed, tUserBreedMachine, tUserTree, tUserRoom, tUserMission, tPresentBox, tFriend,
               tItemList, tTelopList, tUserLibrary, tUserSouvenir, tBuyCount, tEmergency, tShop, tUserContact,
               tUserLoginBonus, tRankingData, tColosseumData, tChatData, tRaidData, tTowerData>
        all;
};

CUserData::CUserData() : sections_(std::make_unique<tUserDataImp>()) {}
// Defaulted here, where `tUserDataImp` is complete: `std::unique_ptr` can't delete an incomplete
// type, so this can't move to the header.
CUserData::~CUserData() = default;

// In its place: whoever holds a reference to a section keeps a good one.
void CUserData::Initialize() {
    // Both calls work on the same storage, which is why the addresses of the sections stay. What
    // the sections contain is built anew: a reference to an element of a section's vector doesn't
    // survive this.
    std::destroy_at(sections_.get());
    std::construct_at(sections_.get());
}

template <class Section>
Section& CUserData::Get() const {
    return std::get<Section>(sections_->all);
}

template <class Section>
Section& UserSection<Section>::Instance() {
    // The singleton has to exist before a section is first asked for.
    return CUserData::mpInstance->Get<Section>();
}

// Emits the code of both templates for one section. A section left out here compiles elsewhere but
// fails to link.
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
