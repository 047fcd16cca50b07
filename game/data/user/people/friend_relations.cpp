// Who the others are to the player.
#include "game/data/device/save_data.h"
#include "game/data/master/goods/item_ids.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/string_param.h"
#include "game/data/user/people/friend.h"
#include "game/data/user/quest/colosseum.h"
#include "game/data/user/quest/raid.h"
#include "game/data/user/quest/ranking.h"
#include "game/data/user/status.h"

// Gives the first match in list order, or null. The records are shared, so changes to the result
// show in the list too.
std::shared_ptr<tFriendData> tFriend::Find(const Records<tFriendData>& players, const std::string& userId) {
    for (auto& player : players)
        if (player->userId == userId) return player;
    return nullptr;
}

// Of somebody in both lists this says Normal, and breeding's `gFriendTypeByIdType` Real.
std::pair<std::shared_ptr<tFriendData>, tFriend::eFriendType> tFriend::Find(const std::string& userId) const {
    // The order matters: a user in both lists is reported as Normal because `friends` is searched
    // first.
    if (auto found = Find(friends, userId)) return {found, Normal};
    if (auto found = Find(realFriends, userId)) return {found, Real};
    return {nullptr, Guest};
}

bool tFriend::IsFriend(const std::string& userId) const { return Find(userId).first != nullptr; }

bool tFriend::IsEnableRequest(const std::string& userId) const {
    // Received requests aren't looked at, so a user who has already asked the player can still be
    // asked.
    return !IsFriend(userId) && !Find(requestsSent, userId) && !Find(realRequestsSent, userId);
}

tFriend::eFriendType tFriend::GetFriendType(const std::string& userId) const {
    // The player's own id has to be tested here, since Find never answers Me.
    return userId == tUserStatus::Instance().userId ? Me : Find(userId).second;
}

std::string tFriend::GetFriendTypeString(eFriendType type) {
    switch (type) {
        case Real:
            return tStringParam::Value("gCommonText_FriendType_Real");
        case Guest:
            return tStringParam::Value("gCommonText_FriendType_Guest");
        case Me:
            return tStringParam::Value("gCommonText_FriendType_Me");
        // Takes Normal and any value outside the enum.
        default:
            return tStringParam::Value("gCommonText_FriendType_Normal");
    }
}

bool tFriend::CheckNewComer() const {
    // Ids are compared as numbers, the form in which UpdateSaveFriendId hands them to the save
    // data.
    auto isNew = [](auto& player) { return !tSaveData::Instance().IsExsitFriendId(player->IdToNum()); };
    return std::any_of(friends.begin(), friends.end(), isNew) ||
           std::any_of(realFriends.begin(), realFriends.end(), isNew);
}

void tFriend::UpdateSaveFriendId() const {
    std::vector<uint64_t> ids;
    // Both lists go in, because CheckNewComer tests both; friends left out here could go on
    // counting as new.
    for (auto list : {&friends, &realFriends})
        for (auto& player : *list) ids.push_back(player->IdToNum());
    tSaveData::Instance().SetFriendIds(ids);
}

// Whether more places fit under the limit. `tUserStatus::IsFriendBuyLimit` asks whether it is reached, and
// the shop (`CShopTop::Expand`) counts as this does.
bool tFriend::IsExtension() const {
    auto* places = tUseItemParam::Find(nsUseItemId::kFriendPlaces);
    // If one purchase adds 5 places and the limit is 50, then 45 bought places still allow one
    // more (50 <= 50), but 46 don't. The sum is made in 64 bits so that it can't overflow. Without
    // the item's entry no purchase is possible.
    return places && int64_t{tUserStatus::Instance().friendBuyMax} + places->value <=
                         static_cast<int>(tConstParam::Value("friendFramePurchaseMax", 1));
}

std::pair<std::shared_ptr<tFriendData>, tFriend::eSearchType> tFriend::SearchResult() const {
    if (searchResults.empty()) return {nullptr, NoResult};
    // The first match decides, so the order is a ranking: friendship comes before requests, and
    // received requests before sent ones. A user found in both requestsReceived and requestsSent
    // gives HasRequested. The pairs hold references, so no list is copied.
    const std::pair<const Records<tFriendData>&, eSearchType> relations[] = {
        {friends, IsNormalFriend},           {realFriends, IsRealFriend},
        {requestsReceived, HasRequested},    {realRequestsReceived, HasRequestedReal},
        {realRequestsSent, IsRequestedReal}, {requestsSent, IsRequested}};
    for (auto& [players, relation] : relations)
        if (Find(players, searchResults.front()->userId)) return {searchResults.front(), relation};
    // Here as above, the record returned is the search result itself, not the one from the
    // matching list.
    return {searchResults.front(), Stranger};
}

// Replaces only the characters of types 4 to 6 and leaves the others. A record with types 0, 1, 4
// and 5 that meets a profile with 4 and 6 ends with 0, 1, 4 and 6. A profile without such
// characters removes them from the records.
void tFriend::UpdateOne(const tFriendData& player) {
    auto isShown = [](const tFriendCharaData& entry) { return entry.type >= 4 && entry.type <= 6; };
    // Copied before any record changes, since `player` may itself be in one of the lists, and
    // erasing its characters would then empty the source.
    std::vector<tFriendCharaData> shown;
    std::copy_if(player.charas.begin(), player.charas.end(), std::back_inserter(shown), isShown);
    auto update = [&, userId = player.userId](tFriendData& record) {
        if (record.userId != userId) return;
        std::erase_if(record.charas, isShown);
        // The entries are copied but their pointers are not deep copies, so all updated records
        // share the same character objects.
        record.charas.insert(record.charas.end(), shown.begin(), shown.end());
    };

    // Pointers to the lists, so the rankings and raid stages can be added below. No list may grow
    // or shrink until the loops are done.
    std::vector<const Records<tFriendData>*> lists = {&friends,
                                                      &realFriends,
                                                      &requestsReceived,
                                                      &realRequestsReceived,
                                                      &requestsSent,
                                                      &realRequestsSent,
                                                      &searchResults,
                                                      &visitors,
                                                      &telopPlayers,
                                                      &followers,
                                                      &tColosseumData::Instance().rivals};
    for (auto& kind : tRankingData::Instance().lists)
        for (auto& type : kind)
            for (auto& ranking : type) lists.push_back(&ranking->players);
    for (auto& stage : tRaidData::Instance().myStages) lists.push_back(&stage->helpers);

    for (auto list : lists)
        for (auto& record : *list) update(*record);
    // These stages have a single finder instead of a list, so they are updated apart; each must
    // have its finder set.
    for (auto& stage : tRaidData::Instance().otherStages) update(*stage->finder);
}

std::shared_ptr<tFriend::tTwitterProfile> tFriend::GetTwitterProfile(uint64_t twitterId) const {
    // Searches Players before Others, in the order of the enum.
    for (auto& profiles : twitterProfiles)
        if (auto found = profiles.find(twitterId); found != profiles.end()) return found->second;
    return nullptr;
}

std::shared_ptr<tFriendData> tFriend::GetExFollowerUserId(uint64_t twitterId) const {
    // Compares the Twitter id, written in decimal, with the followers' userId, not with their
    // twitterId.
    return Find(followers, std::to_string(twitterId));
}

// The ids and rewards of the follow bonus are kept.
void tFriend::ClearTwitterData() {
    twitterLookupIds.clear();
    followers.clear();
    for (auto& profiles : twitterProfiles) profiles.clear();
}

// Empties the lists but keeps friendResult, the send fields and the follow bonus data. The
// followers aren't named here because ClearTwitterData empties them.
void tFriend::clear() {
    for (auto list : {&friends, &realFriends, &requestsReceived, &realRequestsReceived, &requestsSent,
                      &realRequestsSent, &searchResults, &visitors, &telopPlayers})
        list->clear();
    bondGains.clear();
    ClearTwitterData();
}
