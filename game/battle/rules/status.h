// Which stage is being fought, how far it has come, and what a menu has decided. It lives as a child of the
// battle; without a battle the setters do nothing and the getters answer null, "", 0 or false.
#pragma once

#include <string>
#include <utility>

#include "engine/scene/node.h"
#include "game/app/base/singleton.h"

struct tStageParam;
struct tWorldParam;

namespace nsBattle {

struct tStatus {
    enum tResult { kNone, kRetired, kRevived, kGaveup, kRetried };

    const tWorldParam* world = nullptr;
    const tStageParam* stage = nullptr;
    int currentWave = 0, lastWave = 0;  // both count from 0
    tResult result = kNone;
};

class CStatus : private tStatus, public Node, public TSingleton<CStatus> {
public:
    using tStatus::tResult;
    using enum tStatus::tResult;

    // An unknown id leaves its record null.
    static CStatus* create(const char* worldId, const char* stageId);
    const char* GetClassName() const { return "CStatus"; }

    static void Wave(int current, int last);
    static std::pair<int, int> Wave() { return {Now().currentWave, Now().lastWave}; }

    // --- What a menu leaves for the battle, which reads it when it is shown again ---
    static void Retire() { Result(kRetired); }
    static void Revive() { Result(kRevived); }
    static void Giveup() { Result(kGaveup); }
    static void Retry() { Result(kRetried); }
    static void ResetResult() { Result(kNone); }
    static tResult Result() { return Now().result; }
    static bool Retired() { return Result() == kRetired; }
    static bool Revived() { return Result() == kRevived; }
    static bool Gaveup() { return Result() == kGaveup; }
    static bool Retried() { return Result() == kRetried; }
    // Whether the player can pay for another try.
    static bool Retryable();

    // A record that is set must live as long as the battle.
    struct CWorld {
        static void Set(const tWorldParam* world);
        static const tWorldParam* Param() { return Now().world; }
        static std::string Id();
        static std::string Name();
    };
    struct CStage {
        static void Set(const tStageParam* stage);
        static const tStageParam* Param() { return Now().stage; }
        static std::string Id();
        static std::string Name();  // with its line breaks
        static bool IsShadow();
    };

private:
    static const tStatus& Now();
    static void Result(tResult result);
};

}  // namespace nsBattle
