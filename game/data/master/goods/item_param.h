#pragma once

#include "game/data/master/master_record.h"

struct tItemParam : tMasterRecord<tItemParam> {
    const char* id;  // gems and gold: item_ids.h
    int ver;
    int8_t enable;
    int type;
    int element;
    RecordText name;
    RecordText shortName;
    int sellPrice;
    int limit;
    RecordText resource;
    RecordText flavor;
    RecordText unit;
    int libNo;

    static constexpr const char* tIconErrorPath = "chara/chr_htn_icon.png";

    static bool IsValid(const char* id);
    static bool IsGem(const char* id);
    static bool IsGold(const char* id);
    std::string GetName() const { return name; }
    // Stands between a name and a count.
    static const char* GetUnit() { return "×"; }
    std::string GetIconPath() const;
    // Size 0 is the small one.
    std::string GetImagePath(int size) const;
};

// Something that is paid for with items, such as more room for friends.
struct tUseItemParam : tMasterRecord<tUseItemParam> {
    const char* id;
    int ver;
    int8_t enable;
    int value;  // how much one use gives
    RecordText item[2];
    unsigned count[2];

    std::vector<std::pair<const char*, unsigned>> GetPaymentList() const;
};
