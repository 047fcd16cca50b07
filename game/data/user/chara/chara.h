#pragma once

#include <array>
#include <map>
#include <span>
#include <string>

#include "game/data/user/fields.h"
#include "game/data/user/section.h"

struct tCharaParam;

// One character of a player, or one egg.
struct tUserCharaOne {
    int slotId = -1;  // the handle by which decks, requests and lists know it
    std::string charaId;
    uint32_t lockValue = 0;
    uint32_t stateValue = 1;
    uint32_t level = 0;
    uint32_t exp = 0;
    uint32_t puValue = 0;
    std::array<std::string, 5> dnaIds;
    uint32_t smValue = 0;
    std::string eiValue;
    uint32_t hhValue = 0;
    std::string uqValue;
    std::string ceValue;  // set while it is an egg
    int csValue = 0;
    uint32_t chValue = 0;
    int siValue = 0;  // personality food eaten: size, motivation, movement
    int moValue = 0;
    int mvValue = 0;
    int bonusLevel = 0;    // levels won by food
    uint32_t gtValue = 0;  // when it was obtained

    static const Fields<tUserCharaOne> kFields;

    uint32_t Luck() const { return puValue; }
    uint32_t TimesAwakened() const { return smValue; }
    // Of this one alien, whoever owns it: family trees know it by that.
    const std::string& UniqueId() const { return uqValue; }
    uint32_t NowLevel() const { return level + bonusLevel; }
    bool IsEgg() const { return !ceValue.empty(); }
    const tCharaParam* FindParam() const;
    unsigned GetSellValue() const;
};

// The player's characters, and what the next request about one of them will say.
struct tUserChara : UserSection<tUserChara> {
    Records<tUserCharaOne> charas;
    uint32_t idml = 0;  // highest level of inherited DNA

    uint32_t sendSlotId = 0;
    uint32_t sendSubSlotId = 0;
    uint32_t sendGold = 0;
    uint32_t sendTicket1 = 0;
    uint32_t sendTicket2 = 0;
    uint32_t sendTicket3 = 0;
    std::string sendItemId;
    uint32_t sendItemCount = 0;
    uint32_t sendGrowType = 0;
    uint32_t sendSubSlot2 = 0;
    int sendLock = 1;
    std::array<int, 5> sendValues{};          // personality food of four kinds, then levels
    std::array<uint8_t, 4> sendDnaFlags{};    // inherited DNA to release
    std::map<std::string, int> sendUseItems;  // items that the pending changes will use up
    std::vector<int> sendFeedList;            // kinds of food in the order of feeding
    bool isSendPending = false;               // there are changes that the server doesn't know yet

    std::shared_ptr<tUserCharaOne> GetUserCharaBySlotId(int slotId) const;
    // One for each id; null for an empty slot.
    Records<tUserCharaOne> GetUserCharas(std::span<const int> slotIds) const;
    void Reset();
    void ClearSendingParam();
    void SetSendParam_UseItem(const std::string& itemId, int count);
    // How many are left to use beside the pending changes.
    int CalcUseItemValue(const std::string& itemId) const;

    // Whether the character was awakened as often as it can be, and whether it then becomes another one.
    static bool CheckAwakeMax(const tUserCharaOne& chara);
    static bool CheckMiracleMutation(const tUserCharaOne& chara);
};
