#pragma once

#include "game/data/master/master_record.h"

// Two characters that have a special child together during an event.
struct tSpecialbreedlotParam : tMasterRecord<tSpecialbreedlotParam> {
    const char* id;
    RecordText eventId;
    RecordText charaId1;
    RecordText charaId2;

    using tMasterRecord::Find;
    static void Find(std::vector<const tSpecialbreedlotParam*>* list, Time now) { Find(now, list); }
    // Whether these are the two, in either order.
    bool IsCheckCharaId(const char* a, const char* b) const;

    static bool IsEnableData(const tSpecialbreedlotParam* record, Time now);
};
