/*
 * Turns lists of ids or rows of bits into background records. Bits become ids in FromBits, ids
 * become records in Transform, and ValidRecords takes out the nulls left by unknown ids.
 */
#include "game/data/master/goods/profile_background_trait.h"

#include "game/app/base/bits.h"
#include "game/app/base/text/text_format.h"

const tProfileBackgroundParam* CProfileBackgroundTrait::Transform(const std::string& id) {
    return tProfileBackgroundParam::Find(id.c_str());
}

// Unknown ids leave a null in their place, so the result lines up with ids; use ValidRecords
// before reading the records.
CProfileBackgroundTrait::Records CProfileBackgroundTrait::Transform(const std::vector<std::string>& ids) {
    Records records;
    for (auto& id : ids) records.push_back(Transform(id));
    return records;
}

// Starts at 1 because bit 0 has no background. Two words cover the bits 1 to 63, and bit 12 gives
// "pbg00012"; no words give no ids.
std::vector<std::string> CProfileBackgroundTrait::FromBits(const std::vector<uint32_t>& words) {
    std::vector<std::string> ids;
    for (unsigned i = 1; i < 32 * words.size(); ++i)
        if (CAppTool::IsBit(words.data(), i)) ids.push_back(FormatText("pbg%05u", i));
    return ids;
}

CProfileBackgroundTrait::Records CProfileBackgroundTrait::ValidRecords(Records records) {
    std::erase(records, nullptr);
    return records;
}

// An imagePath that is itself in the form of a background id is looked for in the profile folder,
// any other in the battle folder. The record must not be null.
std::string CProfileBackgroundTrait::GetImagePath(const tProfileBackgroundParam* record) {
    if (!record->imagePath) return "";
    return tProfileBackgroundParam::IsValid(record->imagePath) ? record->GetExtensionImagePath()
                                                               : record->GetStandardImagePath();
}
