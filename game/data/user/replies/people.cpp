// Other players: friends, helpers, opponents, visitors; and the ticker and the messages.
#include "game/data/user/people/chat.h"
#include "game/data/user/people/friend.h"
#include "game/data/user/quest/colosseum.h"
#include "game/data/user/quest/quest.h"
#include "game/data/user/replies/replies.h"
#include "game/data/user/status.h"
#include "game/data/user/telop.h"

namespace {

// Makes a reader that replaces one list of players in a section's single instance. The section's
// type follows from the member pointer, so a table entry needs to name only the list. The pointer
// is captured by value because the reader outlives this call.
template <class Section>
std::function<void(Json)> Players(Records<tFriendData> Section::*list) {
    return [list](Json section) { Section::Instance().*list = ReadFriends(section); };
}

// Players cannot serve here, because the same section also carries a time that belongs to the
// status.
void ReadVisitors(Json section) {
    tFriend::Instance().visitors = ReadFriends(section);
    tUserStatus::Instance().visitorTime = section["ts"].U32();
}

// Profiles are handed over one by one to UpdateOne, instead of replacing a whole list as the other
// sections of players do.
void ReadProfiles(Json section) {
    for (auto& player : ReadFriends(section)) tFriend::Instance().UpdateOne(*player);
}

// Here the section itself is the rival, so a list of one is built. The rvls section fills the same
// list from several entries.
void ReadRival(Json section) { tQuestGameData::Instance().rivals = {ReadRecord<tRivalData>(section)}; }

}  // namespace

// The lists of qhu and crl lie in the quest and the colosseum data, yet the same Players template
// serves them.
const ReplySections kPeopleSections = {
    {"fri", Players(&tFriend::friends)},
    {"rfri", Players(&tFriend::realFriends)},
    {"frrq", Players(&tFriend::requestsReceived)},
    {"rfrrq", Players(&tFriend::realRequestsReceived)},
    {"frsd", Players(&tFriend::requestsSent)},
    {"rfrsd", Players(&tFriend::realRequestsSent)},
    {"frsh", Players(&tFriend::searchResults)},
    {"frtw", Players(&tFriend::followers)},
    {"frit", Players(&tFriend::telopPlayers)},
    {"qhu", Players(&tQuestGameData::helpers)},
    {"crl", Players(&tColosseumData::rivals)},
    {"vis", ReadVisitors},
    {"frpr", ReadProfiles},
    {"frlt", Into<tFriend>({{"st", &tFriend::friendResult}})},
    {"frbp", Into<tFriend>({{"li", &tFriend::bondGains, "ct"}})},
    {"fbrw", Into<tFriend>({{"rl", &tFriend::followBonusRewards, "ct"}})},
    {"rvl", ReadRival},
    {"rvls", Into<tQuestGameData>({{"li", &tQuestGameData::rivals}})},
    {"tlp", Into<tTelopList>({{"fli", &tTelopList::friendTelops, "fct"}, {"li", &tTelopList::telops, "ct"}})},
    {"stp", Into<tTelopList>({{"li", &tTelopList::systemTelops, "ct"}})},
    {"stl", Into<tTelopList>({{"tlp", &tTelopList::shareItemTelop}})},
    {"uml", Into<tChatData>({{"li", &tChatData::messages, "ct"}})},
};
