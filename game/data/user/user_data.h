// The player's state, as the server last reported it. Replies write it, screens read it, and screens leave in
// it what their next request will say. Each part of it is a section; `tUserStatus::Instance()` is the short
// way to one. section.h says how to keep something of it.
#pragma once

#include <memory>

#include "game/app/base/singleton.h"

struct tUserStatus;
struct tResponseData;
struct tWorldListData;
struct tQuestGameData;
struct tUserChara;
struct tUserDeck;
struct tUserGacha;
struct tUserBreed;
struct tUserBreedMachine;
struct tUserTree;
struct tUserRoom;
struct tUserMission;
struct tPresentBox;
struct tFriend;
struct tItemList;
struct tTelopList;
struct tUserLibrary;
struct tUserSouvenir;
struct tBuyCount;
struct tEmergency;
struct tShop;
struct tUserContact;
struct tUserLoginBonus;
struct tRankingData;
struct tColosseumData;
struct tChatData;
struct tRaidData;
struct tTowerData;

class CUserData : public TSingleton<CUserData> {
public:
    CUserData();
    ~CUserData();

    // Every section back at its defaults.
    void Initialize();
    void Clear() { Initialize(); }

    template <class Section>
    Section& Get() const;

    tUserStatus& Status() const { return Get<tUserStatus>(); }
    tResponseData& Response() const { return Get<tResponseData>(); }
    tWorldListData& WorldList() const { return Get<tWorldListData>(); }
    tQuestGameData& QuestGame() const { return Get<tQuestGameData>(); }
    tUserChara& Chara() const { return Get<tUserChara>(); }
    tUserDeck& Deck() const { return Get<tUserDeck>(); }
    tUserGacha& Gacha() const { return Get<tUserGacha>(); }
    tUserBreed& Breed() const { return Get<tUserBreed>(); }
    tUserBreedMachine& BreedMachine() const { return Get<tUserBreedMachine>(); }
    tUserTree& Tree() const { return Get<tUserTree>(); }
    tUserRoom& Room() const { return Get<tUserRoom>(); }
    tUserMission& Mission() const { return Get<tUserMission>(); }
    tPresentBox& Present() const { return Get<tPresentBox>(); }
    tFriend& Friend() const { return Get<tFriend>(); }
    tItemList& Item() const { return Get<tItemList>(); }
    tTelopList& Telop() const { return Get<tTelopList>(); }
    tUserLibrary& Library() const { return Get<tUserLibrary>(); }
    tUserSouvenir& Souvenir() const { return Get<tUserSouvenir>(); }
    tBuyCount& BuyCount() const { return Get<tBuyCount>(); }
    tEmergency& Emergency() const { return Get<tEmergency>(); }
    tShop& Shop() const { return Get<tShop>(); }
    tUserContact& Contact() const { return Get<tUserContact>(); }
    tUserLoginBonus& LoginBonus() const { return Get<tUserLoginBonus>(); }
    tRankingData& Ranking() const { return Get<tRankingData>(); }
    tColosseumData& Colosseum() const { return Get<tColosseumData>(); }
    tChatData& Chat() const { return Get<tChatData>(); }
    tRaidData& Raid() const { return Get<tRaidData>(); }
    tTowerData& Tower() const { return Get<tTowerData>(); }

private:
    struct tUserDataImp;
    std::unique_ptr<tUserDataImp> sections_;
};
