// Which sound effects belong to the effects of a battle.
#pragma once

#include <map>
#include <string>

struct CSESetData {
    struct tOne {
        int id;
        int group;
        const char* const* names;
        int count;
    };
    static const std::map<std::string, tOne> kSetMap;

    // Null for an unknown set.
    static const tOne* GetData(const char* set);
};
