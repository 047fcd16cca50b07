/*
 * Holds the ancestors of a family tree and, beside them, the values for the next request, each
 * part with its own reset.
 */
#pragma once

#include <array>
#include <string>
#include <vector>

#include "game/data/user/fields.h"
#include "game/data/user/profile.h"
#include "game/data/user/section.h"

// An ancestor in a family tree.
struct tTreeData : tProfileData {
    std::string userId;
    uint32_t rsValue = 0;
    std::string charaId;
    uint32_t charaLevel = 0;
    std::array<std::string, 5> dnaIds;
    uint32_t smValue = 0;

    static const Fields<tTreeData> kFields;
    // Assigning a default object also resets the members inherited from tProfileData.
    void clear() { *this = {}; }
};

struct tUserTree : UserSection<tUserTree> {
    uint32_t state = 0;
    std::vector<tTreeData> trees;

    std::string sendUserId;
    int sendSlotId = 0;
    std::string sendUqId;

    // Drops the ancestors only; state and the send values stay.
    void Clear() { trees.clear(); }
    void ClearSendParam();
};
