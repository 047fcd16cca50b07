// What the sections of a reply write into the player's state.
#pragma once

#include "game/data/user/fields.h"

// Takes a section over. False when it says nothing about the player's state.
bool ReadReplySection(const std::string& key, Json section);

using ReplySections = std::map<std::string, std::function<void(Json)>>;
extern const ReplySections kPlayerSections;
extern const ReplySections kPeopleSections;
extern const ReplySections kGoodsSections;
extern const ReplySections kEventSections;

// A section that is nothing but fields.
template <class Section>
std::function<void(Json)> Into(Fields<Section> fields) {
    return [fields = std::move(fields)](Json section) { ReadFields(section, fields, Section::Instance()); };
}
