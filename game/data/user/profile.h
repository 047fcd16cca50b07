#pragma once

#include <cstdint>
#include <string>
#include <vector>

using eSex = uint32_t;
using eProfileImage = uint32_t;

// What everybody may see of a player. The player's own status begins with it, and so does every record of
// another player.
struct tProfileData {
    std::string name = "----";
    std::string comment;
    std::string spaceshipId;
    uint32_t level = 0;
    eSex sex = 0;
    uint32_t stsValue = 0;
    eProfileImage profileImage = 0;
    std::string twitterId;
    std::string facebookId;
    std::string emblemId;
    std::string backgroundId;
    std::vector<std::string> emblems;  // all that are owned; known of the player at this device only
    uint32_t commentTime = 0;          // known of other players only

    tProfileData() = default;
    tProfileData(eSex sex, eProfileImage image) : sex(sex), profileImage(image) {}

    bool IsValid_Twitter() const { return !twitterId.empty(); }
    bool IsValid_Facebook() const { return !facebookId.empty(); }
    uint64_t TwitterIdToS64() const;
    uint64_t FacebookIdToS64() const;
    bool HasEmblem(const std::string& id) const;
};
