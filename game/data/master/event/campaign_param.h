#pragma once

#include "game/data/master/master_record.h"

struct tCampaignParam : tMasterRecord<tCampaignParam> {
    const char* id;
    uint8_t enable;
    RecordText eventId;  // a campaign without one never counts
    RecordText message;
    RecordText detail;
    int type;        // 0: stages cost less
    unsigned value;  // for type 0 the cost, in ten-thousandths
    unsigned target;
    RecordText targetArea;  // worlds, stages or areas, separated by "|"
    int restriction;        // 1: only for players of a certain level
    int restrictionValue;
    int restrictionCompare;

    using tMasterRecord::Find;
    // Those in force whose type has its bit in the mask.
    static void Find(Time now, std::vector<const tCampaignParam*>* list, unsigned types);
    void AreaList(std::vector<std::string>* list) const;
    bool IsTargetArea(const char* id) const;

    static bool IsEnableData(const tCampaignParam* record, Time now);
};
