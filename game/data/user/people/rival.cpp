/*
 * Ties the short keys of a game-played opponent and its characters to their fields.
 */
#include "game/data/user/people/rival.h"

// Not interchangeable with the character keys in friend.cpp: the level is "lv" here and "cl"
// there.
const Fields<tRivalCharaData> tRivalCharaData::kFields = {
    {"id", &tRivalCharaData::charaId},    {"lv", &tRivalCharaData::level},
    {"d1", &tRivalCharaData::dnaIds},     {"si", &tRivalCharaData::siValue},
    {"mo", &tRivalCharaData::moValue},    {"mv", &tRivalCharaData::mvValue},
    {"bl", &tRivalCharaData::bonusLevel}, {"sm", &tRivalCharaData::smValue},
};

// The profile's level and comment have no key here and keep their defaults.
const Fields<tRivalData> tRivalData::kFields = {
    {"na", &tRivalData::name},         {"shp", &tRivalData::spaceshipId},
    {"sx", &tRivalData::sex},          {"ict", &tRivalData::profileImage},
    {"tid", &tRivalData::twitterId},   {"fid", &tRivalData::facebookId},
    {"emb", &tRivalData::emblemId},    {"bgid", &tRivalData::backgroundId},
    {"li", &tRivalData::charas, "ct"},
};
