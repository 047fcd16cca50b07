// The lottery for new characters: what there is to draw from, the ways to draw, and their pictures.
#pragma once

#include "game/data/master/master_record.h"

struct tGachaParam : tMasterRecord<tGachaParam> {
    const char* id;
    RecordText eventId;
    int8_t enable;
    int8_t kind;
    RecordText name;
    RecordText resource;
    RecordText buttonTexture;
    int8_t detailVisible;
    int priority;

    static bool IsEnableData(const tGachaParam* record, Time now);
};

struct tGachaDetailParam : tMasterRecord<tGachaDetailParam> {
    const char* id;
    RecordText gachaId;
    int8_t enable;
    RecordText category;
    RecordText name;
    RecordText useItem;  // the price
    int useCount;
    int lotCount;  // draws
    int limitCount;
    int nextCount;
    int s4Count;
    int s5Count;
    RecordText bonusId[2];
    int bonusCount[2];
    RecordText deals;
    RecordText decision[2];
    RecordText bannerId;
    RecordText direction;  // which show accompanies it

    using tMasterRecord::Find;
    static void Find(Time now, const char* gachaId, std::vector<const tGachaDetailParam*>* list);
    std::vector<const char*> GetDecisionList() const;
    bool HasDecision() const { return decision[0] || decision[1]; }
};

struct tGachaBannerParam : tMasterRecord<tGachaBannerParam> {
    const char* id;
    int8_t enable;
    int version;
    RecordText picture[5];
    RecordText charaId[5];

    // Pictures with their characters, where either is given.
    std::vector<std::pair<const char*, const char*>> GetResourceList() const;
    static std::string MakeImagePath(const std::string& name);
};
