#pragma once

#include "game/data/master/master_record.h"

// A banner at home and in the lists of banners.
struct tBannerParam : tMasterRecord<tBannerParam> {
    const char* id;
    RecordText eventId;
    int8_t enable;
    int16_t priority;
    int flags;              // 1: a mark badge, 2: a badge with the time left
    RecordText resource;    // a picture, perhaps others for certain events (CBannerTrait)
    unsigned displayRange;  // the places that show it, a bit each
    RecordText jump;        // where a tap leads
    RecordText jumpParam;
    unsigned noticeType;  // it shows: 1 before the event, 2 after it, else during it

    bool IsEnabled(int anyOfFlags) const { return (flags & anyOfFlags) != 0; }
    std::string GetImagePath() const;
    static std::string MakeImagePath(const std::string& name);

    static bool IsEnableData(const tBannerParam* record, Time now);
};
