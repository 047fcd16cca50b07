/*
 * Maps the short keys of an ancestor to its members and resets the values for the next tree
 * request.
 */
#include "game/data/user/chara/tree.h"

const Fields<tTreeData> tTreeData::kFields = {
    {"rs", &tTreeData::rsValue},       {"ui", &tTreeData::userId},     {"un", &tTreeData::name},
    {"lv", &tTreeData::level},         {"co", &tTreeData::comment},    {"sx", &tTreeData::sex},
    {"ci", &tTreeData::charaId},       {"cl", &tTreeData::charaLevel}, {"d1", &tTreeData::dnaIds},
    {"ict", &tTreeData::profileImage}, {"tid", &tTreeData::twitterId}, {"fid", &tTreeData::facebookId},
    {"sm", &tTreeData::smValue},
};

// Leaves state and the loaded trees alone, so it can be called while a tree is still in use.
void tUserTree::ClearSendParam() {
    sendUserId.clear();
    sendUqId.clear();
    sendSlotId = 0;
}
