#pragma once

#include <string>
#include <vector>

#include "game/data/user/goods/reward.h"
#include "game/data/user/people/friend.h"
#include "game/data/user/people/rival.h"

struct tStageParam;
struct tWorldParam;

// Which enemies of a wave drop something.
struct tQuestWaveDropData {
    std::vector<bool> drops;
};
void ReadValue(Json flags, tQuestWaveDropData& out);

struct tQuestLuckBonus {
    std::string name;
    std::string chara;
    int luck = 0;
    int hasReward = 0;
    std::vector<tRewardData> rewards;
};
void ReadValue(Json bonus, tQuestLuckBonus& out);

// A character as it went into the quest.
struct tQuestCharaData {
    uint32_t slotId = 0;
    uint32_t level = 0;
    uint32_t exp = 0;

    tQuestCharaData() = default;
    explicit tQuestCharaData(const tUserCharaOne& chara)
        : slotId(chara.slotId), level(chara.level), exp(chara.exp) {}
};

struct tChallengeEventQuest {
    struct tChallengeReward {
        std::string rewardId;
        uint32_t count = 0;

        static const Fields<tChallengeReward> kFields;
    };

    bool isEnd = false;
    std::string endText;
    std::vector<tChallengeReward> rewards;

    void Reset() { *this = {}; }
};

struct tBossEventQuest {
    struct tBonusChara {
        std::string charaId;
        int rate = 0;

        static const Fields<tBonusChara> kFields;
    };

    bool isEnd = false;
    int added = 0;  // points
    int total = 0;
    std::vector<std::string> rewardIds;
    std::vector<tBonusChara> bonusCharas;

    void Reset() { *this = {}; }
};

// The quest that the player is in, from its choice to its result: screens say where it goes, the battle how
// it ended, and the server what it brought.
struct tQuestGameData : UserSection<tQuestGameData> {
    enum tResult { Lost, Won };

    uint32_t raidPopId = 0;  // the raid boss it fights
    std::string worldId;
    std::string eventText;
    std::string stageId;
    std::string challengeId;  // step of a challenge event or of the tower
    std::string extraText;
    int cost = 0;

    // The answer to its start.
    int roValue = 0;  // selects the waves
    std::vector<int> drops;
    std::vector<tQuestWaveDropData> waveDrops;
    Records<tFriendData> helpers;  // to choose from
    std::vector<tRivalData> rivals;

    // The battle's report.
    int battleValue = Lost;
    int skillCount = 0;
    int spCount = 0;
    bool autoFlag = false;
    int liveCount = 0;
    int playCount = 0;
    int moveValue = 1;  // position of the best player
    std::vector<std::string> foundList;

    std::string mapWorldId;  // whose map is to be opened

    // The server's answer to the report.
    int score1 = 0;
    int score2 = 0;
    int score3 = 0;
    int itemCount = 0;
    std::string resultCharaId;
    int resultCharaNum = 0;
    uint32_t gold = 0;
    uint32_t exp = 0;
    uint32_t breedValue = 0;
    std::string nextText;
    std::vector<tRewardData> rewards;
    std::vector<tQuestLuckBonus> luckBonuses;
    tBossEventQuest bossEvent;
    tChallengeEventQuest challengeEvent;
    uint32_t moveRate = 10000;
    std::vector<uint32_t> extraExp;

    Records<tFriendData> failureHelpers;  // who helped in a lost quest

    const tWorldParam* FindWorld() const;
    const tStageParam* FindStage() const;
    bool IsExistFirstClearReward() const;
    void Clear() { *this = {}; }
};
