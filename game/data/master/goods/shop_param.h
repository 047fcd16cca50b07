// What the shop sells.
#pragma once

#include "game/data/master/goods/item_ids.h"
#include "game/data/master/master_record.h"

using BonusList = std::vector<std::pair<const char*, unsigned>>;  // item ids and counts

// Gems, bought with money.
struct tShopGemParam : tMasterRecord<tShopGemParam> {
    // Where a product has a button of its own.
    enum tLocation { kHome, kQuest, kRaid };

    const char* id;
    RecordText eventId;  // sold while this event is open; null: always
    int8_t enable;
    RecordText name;
    RecordText nameUpper;
    RecordText nameLower;
    RecordText icon;
    RecordText badge;
    RecordText tray;  // frame names separated by ";"
    RecordText banner;
    RecordText shortcutIcon;  // a name, then contexts, each behind a "|"
    RecordText share1Id;
    unsigned share1Count;
    int16_t priority;
    int salePriority;  // a byte for each of three places: bit 7 shows the product there, the rest orders it
    unsigned flags;    // 8 keeps it out of the normal list
    unsigned limitCount;
    unsigned cost;
    unsigned gainCount;
    unsigned gainFreeCount;
    unsigned freeRiseCount;
    unsigned freeRiseMax;
    unsigned regularDays;
    unsigned regularCount;
    RecordText bonusId[2];
    unsigned bonusCount[2];

    bool IsEnabled(unsigned anyOfFlags) const { return (flags & anyOfFlags) != 0; }
    bool IsEnabled(tLocation place) const;
    int GetSalePriority(tLocation place) const;

    static const char* GainItemId() { return nsItemId::kBoughtGem; }
    bool HasBannerPath() const;
    std::string GetBannerPath() const;
    bool HasTrayPath() const { return tray; }
    std::string GetTrayPath() const;
    bool HasIconPath() const;
    std::string GetIconPath() const;
    bool HasBadgePath() const { return badge; }
    std::string GetBadgePath() const;
    BonusList GetBonusList() const;
    bool HasBonus() const;
    bool HasShortcutIconPath() const { return shortcutIcon; }
    std::string GetShortcutIconPath() const;
    bool HasShortcutContexts() const;
    std::vector<std::string> GetShortcutContexts() const;

    static bool IsEnableData(const tShopGemParam* record, Time now);
};

// Gold, bought with gems.
struct tShopGoldParam : tMasterRecord<tShopGoldParam> {
    const char* id;
    RecordText eventId;
    int8_t enable;
    RecordText name;
    RecordText nameUpper;
    RecordText nameLower;
    RecordText icon;
    RecordText badge;
    int16_t priority;
    unsigned flags;
    int limitCount;
    int cost;
    int gainCount;
    RecordText bonusId[2];
    unsigned bonusCount[2];

    static const char* LossItemId() { return nsItemId::kFreeGem; }
    bool HasBannerPath() const { return false; }
    std::string GetBannerPath() const { return ""; }
    bool HasTrayPath() const { return false; }
    std::string GetTrayPath() const { return ""; }
    bool HasIconPath() const;
    std::string GetIconPath() const;
    bool HasBadgePath() const { return badge; }
    std::string GetBadgePath() const;
    BonusList GetBonusList() const;
    bool HasBonus() const;

    static bool IsEnableData(const tShopGoldParam* record, Time now);
};

// Spaceships, bought with gold.
struct tShopShipParam : tMasterRecord<tShopShipParam> {
    struct tBonus {
        RecordText id;
        unsigned count;
    };

    const char* id;
    RecordText eventId;
    int8_t enable;
    RecordText name;
    RecordText nameUpper;
    RecordText unused;
    int unused2;
    int16_t priority;
    RecordText icon;
    RecordText badge;
    int cost;
    RecordText spaceshipId;
    tBonus bonus[2];

    static const char* LossItemId() { return nsItemId::kGold; }
    bool HasBannerPath() const { return false; }
    std::string GetBannerPath() const { return ""; }
    bool HasTrayPath() const { return false; }
    std::string GetTrayPath() const { return ""; }
    bool HasIconPath() const;
    std::string GetIconPath() const;
    bool HasBadgePath() const { return badge; }
    std::string GetBadgePath() const;
    BonusList GetBonusList() const;
    bool HasBonus() const;

    static bool IsEnableData(const tShopShipParam* record, Time now);
};

// All kinds of goods, bought with items.
struct tShopVarietyParam : tMasterRecord<tShopVarietyParam> {
    const char* id;        // "shv..."
    RecordText productId;  // the first three letters tell what it is
    int productCount;
    RecordText expendableId;  // the item to pay with
    int expendableCount;
    RecordText name;
    RecordText catchphrase;
    RecordText badge;
    RecordText banner;
    RecordText eventId;
    int limitType;
    int limitCount;
    int group;
    int8_t enable;
    int8_t onlyStock;
    int priority;  // 0 to 4095, higher ones first

    static std::string Identity() { return "shv"; }
    static bool IsValid(const char* id);
    std::string ProductIdentity() const;
    const char* LossItemId() const { return expendableId; }
    bool HasBannerPath() const { return false; }
    std::string GetBannerPath() const { return ""; }
    bool HasTrayPath() const { return false; }
    std::string GetTrayPath() const { return ""; }
    bool HasBadgePath() const { return badge; }
    std::string GetBadgePath() const;

    static bool IsEnableData(const tShopVarietyParam* record, Time now) { return record->enable > 0; }
};

// A group of such goods.
struct tShopLineupParam : tMasterRecord<tShopLineupParam> {
    const char* id;  // "shl..."
    RecordText eventId;
    RecordText variety;
    RecordText banner;
    int group;
    int8_t enable;
    int priority;  // group 1 lies above groups 2 to 5, and these above all others

    static std::string Identity() { return "shl"; }
    static bool IsValid(const char* id);

    static bool IsEnableData(const tShopLineupParam* record, Time now);
};
