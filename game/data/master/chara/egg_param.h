#pragma once

#include <array>
#include <map>

#include "game/data/master/master_record.h"

// There is one egg for each element and rarity.
struct tEggParam : tMasterRecord<tEggParam> {
    const char* id;
    int element;
    int rare;  // 0 to 8
    RecordText picture;
    RecordText name;

    using tMasterRecord::Find;
    static const tEggParam* Find(int element, int rare);

    int GetElement() const { return element; }
    static int GetElement(const char* id);
    // Pictures; a stand-in for one that is missing. The variant is the one that glows.
    std::string GetImagePath(bool variant) const;
    std::string GetUiImagePath(bool variant) const;
    std::string GetIconPath() const;
    static std::string GetImagePath(const char* id, bool variant);
    static std::string GetUiImagePath(const char* id, bool variant);
    static std::string GetIconPath(const char* id);
};

namespace nsEggParam {

// The eggs of each element by rarity; null where there is none.
using Dictionary = std::map<int, std::array<const tEggParam*, 9>>;
Dictionary CreateReverseDictionary();
std::string MakePath(const char* format, const char* name, bool variant);

}  // namespace nsEggParam
