// The pictures with which the results show a quest's reward.
#pragma once

#include <memory>
#include <string>

struct tRewardData;
struct tUserCharaOne;

struct tRewardLook {
    std::string icon, image;  // small and large; of an alien the large one is its egg
    bool isCounted = false;
    // Of an alien that the player has now.
    std::shared_ptr<tUserCharaOne> chara;
    std::string egg;
};
tRewardLook LookOf(const tRewardData& reward);
