/*
 * Finds the reader for one section of a reply in four tables, runs it and tells whether there was
 * one.
 */
#include "game/data/user/replies/replies.h"

bool ReadReplySection(const std::string& key, Json section) {
    for (const ReplySections* sections :
         {&kPlayerSections, &kPeopleSections, &kGoodsSections, &kEventSections}) {
        auto found = sections->find(key);
        if (found == sections->end()) continue;
        found->second(section);
        return true;
    }
    return false;
}
