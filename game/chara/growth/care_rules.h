// Raising an alien: what its next meal and its next levels cost, and how a change is noted.
//
// A change is made in the player's state at once and added to the pending request of tUserChara; the detail
// screen sends that when it is left. Gold and items stay as the server has told them: what is pending is
// taken off where they are shown.
#pragma once

#include <string>
#include <vector>

class CCharaOriginalStatus;
struct tCharaParam;
struct tFeedingParam;
struct tUserCharaOne;

namespace nsCCharaFeeds {

// From 0 to 100; 100 when there is no limit to reach.
unsigned GetPercent(unsigned part, unsigned whole);
// Which of the three sets of food the meal of this number wants.
unsigned GetFeedStep(unsigned meal, const unsigned (&thresholds)[3]);
std::string GetFeedingID(const std::string& base, unsigned element);
const tFeedingParam* FindFeeding(const tCharaParam* record);

struct tMeal {
    std::vector<std::string> items;  // to choose from
    int needed = 0;                  // of the chosen one
    unsigned eaten = 0, left = 0;    // meals
};
// One food for each of size, motivation and movement.
tMeal NextPersonalityMeal(const CCharaOriginalStatus& status);
// The food that gives a level beyond the limit.
tMeal NextLevelMeal(const CCharaOriginalStatus& status);

void FeedPersonality(int slotId, const tMeal& meal, unsigned kind);
void FeedLevel(int slotId, const tMeal& meal, unsigned = 0);

}  // namespace nsCCharaFeeds

// Levels are bought with gold, a coin for each point of experience.
struct CLevelUpStatus {
    struct tStep {
        unsigned level;
        int goldLeft;
    };

    const tCharaParam* record = nullptr;
    int slotId = -1;
    unsigned level = 0, levelLimit = 0;
    int exp = 0, nextExp = 0;
    int gold = 0;  // without what pending levels have cost

    CLevelUpStatus() = default;
    explicit CLevelUpStatus(const tUserCharaOne& chara);

    bool IsAtLimit() const { return level >= levelLimit; }
    int Remaining() const { return std::max(0, nextExp - exp); }
    bool IsGoldShortage() const { return gold < Remaining(); }

    tStep NextLevel() const { return {level + 1, std::max(0, gold - Remaining())}; }
    // The next level, and each further one that leaves some gold.
    tStep CalcLvUpParams() const;
    void Take(tStep step) const;
};

namespace nsChara::DNA {

inline const std::string kReleaseItem = "itm0006";

// Slots 1 to 4 hold what was inherited; only those can be released.
bool IsReleasePending(unsigned slot);
void ReserveRelease(int slotId, unsigned slot);
// The alien as it will be when the server has heard of it.
tUserCharaOne WithoutPendingReleases(tUserCharaOne chara);

}  // namespace nsChara::DNA

namespace nsChara {

void ToggleLock(int slotId);

// The same alien, or a wild one of its rarity and element.
bool IsAwakeMaterial(const tUserCharaOne& material, const tCharaParam& target);
unsigned AwakeMax(const tCharaParam* record);
unsigned AwakeCountAfter(const tUserCharaOne& target, const tUserCharaOne& material);

}  // namespace nsChara
