// The rewards of a ranking, filled in by a script of the downloaded resources.
#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/base/ref.h"

class CRewardParam : public Ref {
public:
    enum eKind { kUnknown = -1, kItem, kSpaceship, kCharacter, kProfileBackground };
    struct tItemOne {
        int kind = kUnknown;
        std::string id;
        unsigned count = 0;
    };
    struct tRankOne {
        unsigned number = 0;  // Find(n) looks for n + 1
        unsigned first = 0, last = 0;
        tItemOne rewards[3];
        std::string emblem;
    };

    // Null for a null name.
    static CRewardParam* create(const char* script);
    bool init(const char* script);
    const char* GetClassName() const { return "CRewardParam"; }

    const tRankOne* Find(unsigned n) const;
    const tRankOne* Find(const std::string& name) const;
    size_t Size() const { return ranks_.size(); }
    static int CheckItemId(const char* id);

    // Runs a script, "lua/reward/NAME.lua", on the object: whoever offers the game's objects to scripts sets
    // it.
    static inline std::function<void(const std::string& path, CRewardParam* reward)> RunScript;

    // Called by the script. Ranks are known by name; a null name is ignored.
    void SetReward(const char* rank, unsigned number, unsigned first, unsigned last);
    void SetReward(const char* rank, unsigned index, const char* itemId, unsigned count);
    void SetEmblem(const char* rank, const char* emblemId);

private:
    std::string script_;
    std::map<std::string, tRankOne> ranks_;
};
