// What the game says of its own accord: tips while it loads, running notices, ready-made tweets, the guide
// character with its comments, and recommendations at home.
#pragma once

#include "game/data/master/master_record.h"

struct tTipsParam : tMasterRecord<tTipsParam> {
    const char* id;  // "tips0001"
    int8_t enable;
    RecordText picture;
    RecordText text;

    using tMasterRecord::Find;
    static const tTipsParam* Find(unsigned number);
    // Every enabled tip.
    static void Find(std::vector<const tTipsParam*>* list);
    std::string GetImagePath() const;

    static bool IsEnableData(const tTipsParam* record, Time now) { return record->enable != 0; }
};

struct tTelopParam : tMasterRecord<tTelopParam> {
    const char* id;  // "tlp0001"
    int8_t enable;
    RecordText eventId;  // it runs while this event is open; null: always
    RecordText scenes;   // where it may run, separated by "|"
    RecordText text;
    unsigned priority;  // higher ones first

    using tMasterRecord::Find;
    static const tTelopParam* Find(unsigned number);
    static void FindEnableList(std::vector<const tTelopParam*>* list);

    static bool IsEnableData(const tTelopParam* record, Time now) { return record->enable > 0; }
};

struct tTweetTextParam : tMasterRecord<tTweetTextParam> {
    const char* id;
    int8_t enable;
    RecordText eventId;
    RecordText text;
    RecordText picture;

    using tMasterRecord::Find;
    // One of those that are enabled and whose event is open, by chance; null without any.
    static const tTweetTextParam* Find(Time now);
    std::string GetText() const;
    std::string GetImagePath() const;
};

// The guide character's picture once a stage is cleared, or while an event is open.
struct tDiridiParam : tMasterRecord<tDiridiParam> {
    const char* id;
    RecordText unused;
    RecordText eventId;
    RecordText stageId;
    RecordText picture;

    using tMasterRecord::Find;
    static const tDiridiParam* Find(unsigned position);
};

// What the guide character may say of an egg in a breeding machine. Every condition that isn't 0 must hold.
struct tDiridiCommentParam : tMasterRecord<tDiridiCommentParam> {
    const char* id;  // "cmm0001"
    int8_t enable;
    int element;             // of the egg
    unsigned minutesBefore;  // the egg hatches later than in so many minutes
    unsigned minutesWithin;  // the egg hatches within so many minutes
    int rare;                // the egg's rarity exceeds 3, or the machine's "ash" is 0
    int ash;                 // the machine's "ash": 1 for 0, 2 for 1
    int parentFullyGrown;    // the parent has reached the level limit of its rarity
    int weight;              // of the choice among all that fit
    RecordText text;         // with $PARENT_NAME

    using tMasterRecord::Find;
    static const tDiridiCommentParam* Find(unsigned number);
    static void FindEnableList(std::vector<const tDiridiCommentParam*>* list);

    static bool IsEnableData(const tDiridiCommentParam* record, Time now) { return record->enable > 0; }
};

struct tRecommendParam : tMasterRecord<tRecommendParam> {
    const char* id;
    int8_t enable;
    uint8_t priority;
    uint8_t weight;  // of the choice among those of one priority
    RecordText message;
};
