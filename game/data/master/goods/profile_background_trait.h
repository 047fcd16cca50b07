#pragma once

#include "game/data/master/goods/profile_background_param.h"

// Lists of profile backgrounds, also as the server sends them: bit i of a row of words stands for "pbg0000i".
class CProfileBackgroundTrait {
public:
    using Records = std::vector<const tProfileBackgroundParam*>;

    static Records SelectRecords(Time now) { return tProfileBackgroundParam::Select(now); }
    // Null for an unknown id.
    static const tProfileBackgroundParam* Transform(const std::string& id);
    static Records Transform(const std::vector<std::string>& ids);
    static Records Transform(const std::vector<uint32_t>& words) { return Transform(FromBits(words)); }
    // Bit 0 of the first word stands for nothing.
    static std::vector<std::string> FromBits(const std::vector<uint32_t>& words);
    // Without the unknown ones.
    static Records ValidRecords(Records records);
    static Records ValidRecords(const std::vector<uint32_t>& words) { return ValidRecords(Transform(words)); }

    static std::string GetImagePath(const tProfileBackgroundParam* record);
};
