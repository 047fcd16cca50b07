// What the screens of quests and events are opened with.
#pragma once

#include <string>

#include "engine/scene/node.h"
#include "game/app/scene/scene_param.h"

struct tWorldParam;

struct tQuestTop {
    enum eTabs { kNormal, kEvent };

    eTabs tab = kNormal;
    const tWorldParam* world = nullptr;  // just unlocked, which the screen tells
    bool isCovered = false;              // another screen opens on top at once
};
using CQuestTopParam = TSceneParam<tQuestTop>;

struct tWorldMap {
    std::string worldId;
};
using CWorldMapParam = TSceneParam<tWorldMap>;

struct tStageDetail {
    bool isCleared = false;
};
using CStageDetailParam = TSceneParam<tStageDetail>;

// The stages of an event. Events of different kinds have different screens.
struct tEventStages {
    const tWorldParam* world = nullptr;

    const char* GetSceneName() const;
};
using CEventStagesParam = TSceneParam<tEventStages>;

struct tEventUnlock {
    const tWorldParam* world = nullptr;
};
using CEventUnlockParam = TSceneParam<tEventUnlock>;

struct tEventReward {
    std::string rewardId;
};
using CEventRewardParam = TSceneParam<tEventReward>;

struct tChallengeReward {
    std::string worldId;
};
using CChallengeRewardParam = TSceneParam<tChallengeReward>;

// A story by the name of its script, lua/story/NAME.lua.
struct tStory {
    std::string name;
    RefPtr<Node> listener;  // null: the usual one
};
using CStoryParam = TSceneParam<tStory>;
