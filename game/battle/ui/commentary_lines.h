// What the guide can say in a battle, told by "lua/battle_commentary.lua" in its `init`.
#pragma once

#include <functional>
#include <map>
#include <string>

class CCommentaryLines {
public:
    struct tLine {
        std::string text;
        unsigned situations = 0;  // a bit for each in which it fits
        int chance = 0;           // percent
        int priority = 0;
    };

    // Battles of different kinds are different occasions, each with its own lines.
    void Load(int occasion);
    // For the script. A line for other occasions is dropped.
    void luaSet(const char* text, int event, int situations, int chance, int priority, int occasions);

    // The first line for the event and the situation that wins its draw, in the order of the script; null
    // when none does.
    const tLine* Find(int event, int situation, const std::function<bool(int percent)>& draw) const;

private:
    std::multimap<int, tLine> lines_;
    int occasion_ = 0;
};
