#pragma once

#include "game/data/master/master_record.h"

struct tWorldParam;

// One battle, or one episode of the story, on a planet.
struct tStageParam : tMasterRecord<tStageParam> {
    const char* id;  // "stg00010103": the world's six digits and the number within the world, from 01
    int8_t enable;
    RecordText eventId;
    RecordText questName;
    int difficulty;
    int type;  // 0 battle, 1 story
    int info;
    int bgNo;       // 0: shown as a shadow
    unsigned cost;  // in stamina
    RecordText nextStage;
    RecordText nextWorld;
    int userCondition;  // what opens it: 1 clearing a stage, 2 the player's rank
    RecordText userConditionValue;
    int deckCondition;
    RecordText deckConditionValue;
    uint8_t attribute;  // bit 0: the player may continue; bit 1: no helpers
    int waveProbability[3];
    RecordText waveId1[5];
    RecordText waveId2[5];
    RecordText waveId3[5];
    int speedTime;
    int specialNum;
    RecordText compRewardId;
    int compRewardNum;
    int dropGold;
    RecordText dropId[12];
    int dropProbability[12];
    int gold;
    int exp;
    int charaExp;
    int heelBreed;
    RecordText clearId[3];
    int clearProbability[3];
    RecordText oneTimeRewardId[3];
    int oneTimeRewardNum[3];
    RecordText luckId[2];
    int luckProbability;
    RecordText stageAbility;
    RecordText fieldEffectIds;

    using tMasterRecord::Find;
    static const tStageParam* Find(const char* worldId, unsigned stage);
    // Every stage of a world, or those that the player may enter, up to the first gap.
    static void Find_StageAll(const char* worldId, Time now, std::vector<const tStageParam*>* list);
    static void Find_OpenStage(const char* worldId, Time now, std::vector<const tStageParam*>* list);
    static bool IsInWorld(const char* worldId, const tStageParam* stage, Time now);
    static bool IsInWorldAndOpen(const char* worldId, const tStageParam* stage, Time now);

    static bool IsValid(const char* id);
    static unsigned IdToNo(const char* id);
    static std::string NoToId(unsigned number);
    static unsigned GetInWorldNo(const char* id);
    unsigned GetInWorldNo() const { return GetInWorldNo(id); }
    // The number behind the prefix: the whole stage number.
    static unsigned GetWorldId(const char* id);
    // "wrd010001" of "stg01000105".
    static std::string WorldIdOf(const char* id);
    std::string GetWorldId() const { return WorldIdOf(id); }
    const tWorldParam* FindWorld() const;

    int WaveNum() const;
    const char* EnemyWaveId(unsigned wave) const { return wave < 5 ? waveId1[wave].OrNull() : nullptr; }
    bool IsBattle() const { return type == 0; }
    bool IsStory() const { return type == 1; }
    bool IsShadow() const { return bgNo == 0; }
    bool Continuable() const { return attribute & 1; }
    bool IsPermittedHelper() const { return !(attribute & 2); }
    int UserCondition() const { return userCondition; }
    int DeckCondition() const { return deckCondition; }
    std::string DeckConditionValue() const { return deckConditionValue; }
    bool IsNormalStage() const;
    std::string WorldName() const;
    // What the player must do to open it; "" when there is nothing to say.
    std::string UserConditionMessage() const;

    static bool IsEnableData(const tStageParam* record, Time now) { return !record || record->enable > 0; }
};
