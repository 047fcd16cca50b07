#pragma once

#include <map>
#include <string>

#include "game/app/base/time/time.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/goods/reward.h"
#include "game/data/user/profile.h"

// A character that another player shows.
struct tFriendCharaData {
    // 0 helps in quests, 1 to 3 defend in the colosseum, 4 to 6 stand on the profile.
    using eDataType = int;
    eDataType type = 0;
    std::shared_ptr<tUserCharaOne> chara;
};
void ReadValue(Json entry, tFriendCharaData& out);

// Another player.
struct tFriendData : tProfileData {
    std::string userId;
    uint32_t qccValue = 0;
    uint32_t qscValue = 0;  // stages cleared
    uint32_t hcValue = 0;   // eggs hatched
    uint32_t ltValue = 0;   // kinds of aliens
    uint32_t spValue = 0;   // spaceships
    uint32_t lastLoginTime = 0;
    std::string pgValue;     // the stage the player has got to
    uint32_t bondWidth = 0;  // points that make a level
    uint32_t bondPoint = 0;
    uint32_t bondDayTime = 0;  // last gain
    uint32_t lhValue = 0;
    uint32_t suTime = 0;  // further times of play
    uint32_t buTime = 0;
    uint32_t lbValue = 0;
    uint32_t rsValue = 0;  // score and place in the ranking that lists the player
    uint32_t rrValue = 0;
    uint32_t clpValue = 0;  // colosseum medals
    uint32_t cldpValue = 0;
    uint32_t clvmValue = 0;  // medals at stake
    std::vector<tFriendCharaData> charas;

    static const Fields<tFriendData> kFields;

    uint32_t GetBondLevel() const;
    // The bond has grown today and grows no more.
    bool IsKizunaMax() const;
    // The way to the next level, from 0 to 1, for so many points.
    float GetGaguePercent(uint32_t points) const;
    float GetGaguePercent() const { return GetGaguePercent(bondPoint); }
    Time GetLastPlayTime() const;
    uint64_t IdToNum() const;
    // The first character of the type, or null.
    std::shared_ptr<tUserCharaOne> Chara_FindByType(tFriendCharaData::eDataType type) const;
    std::shared_ptr<tUserCharaOne> Chara_Combat() const { return Chara_FindByType(0); }
    std::shared_ptr<tUserCharaOne> Chara_Colosseum(unsigned position) const;
    // Becomes the record by which others know the player at this device.
    void MyDataConv();
    // Takes the place of the character of that type, if there is one.
    void AddCharaOne(tFriendCharaData::eDataType type, const tUserCharaOne& chara);
};

// The players of a reply section. Players without any character are left out.
Records<tFriendData> ReadFriends(Json section);

// Bond points won with a friend.
struct tAddBondData {
    std::string userId;
    uint32_t bondPoint = 0;

    static const Fields<tAddBondData> kFields;

    // The bond level of so many points, and the way to the next one when they grow.
    static uint32_t GetLevel(uint32_t points, uint32_t width) { return width == 0 ? 1 : points / width + 1; }
    static float GetNextLevelRate(uint32_t points, uint32_t newPoints, uint32_t width);
};

// Everybody the player has to do with, and what the next request about one of them will say.
struct tFriend : UserSection<tFriend> {
    Records<tFriendData> realFriends;
    Records<tFriendData> friends;
    Records<tFriendData> realRequestsReceived;
    Records<tFriendData> requestsReceived;
    Records<tFriendData> realRequestsSent;
    Records<tFriendData> requestsSent;
    Records<tFriendData> searchResults;
    std::vector<tAddBondData> bondGains;
    Records<tFriendData> visitors;
    Records<tFriendData> telopPlayers;
    Records<tFriendData> followers;
    int friendResult = 1;  // of the last request, acceptance or refusal

    std::string sendUserId;
    int sendSlotId = 0;
    std::string sendUqId;
    int sendDeckValue = 0;

    // Twitter users that the follow bonus is asked for, by who follows whom.
    std::vector<std::string> followMutualIds;
    std::vector<std::string> followedByIds;
    std::vector<std::string> followingIds;
    std::vector<tRewardData> followBonusRewards;
    std::vector<uint64_t> twitterLookupIds;

    // Twitter users that play the game, and others.
    enum eTwitterProfileCategory { Players, Others };
    struct tTwitterProfile {
        uint64_t twitterId = 0;
        std::string name;
        std::string screenName;
        int value = 0;
    };
    std::map<uint64_t, std::shared_ptr<tTwitterProfile>> twitterProfiles[2];  // by category

    enum eFriendType { Normal, Real, Guest, Me };
    // What the player can do about the first search result.
    enum eSearchType {
        NoResult,
        Stranger,
        IsNormalFriend,
        IsRealFriend,
        HasRequested,
        HasRequestedReal,
        IsRequested,
        IsRequestedReal,
    };

    int GetFriendNum() const { return static_cast<int>(friends.size() + realFriends.size()); }
    // With those who were asked.
    int GetTakenPlaces() const {
        return GetFriendNum() + static_cast<int>(requestsSent.size() + realRequestsSent.size());
    }
    bool IsFriend(const std::string& userId) const;
    // Whether a request to the user is possible: no friend, and not asked yet.
    bool IsRequest(const std::string& userId) const { return IsEnableRequest(userId); }
    bool IsEnableRequest(const std::string& userId) const;
    // The friend with the relation, or null and Guest.
    std::pair<std::shared_ptr<tFriendData>, eFriendType> Find(const std::string& userId) const;
    static std::shared_ptr<tFriendData> Find(const Records<tFriendData>& players, const std::string& userId);
    eFriendType GetFriendType(const std::string& userId) const;
    static std::string GetFriendTypeString(eFriendType type);
    std::string GetFriendTypeString(const std::string& userId) const {
        return GetFriendTypeString(GetFriendType(userId));
    }
    std::pair<std::shared_ptr<tFriendData>, eSearchType> SearchResult() const;
    bool CheckNewRequest() const { return !requestsReceived.empty() || !realRequestsReceived.empty(); }
    // A friend who wasn't there when the friend list was last looked at, which UpdateSaveFriendId remembers.
    bool CheckNewComer() const;
    void UpdateSaveFriendId() const;
    // One more purchase of friend places is possible.
    bool IsExtension() const;
    // Gives everybody's record of this player the characters of their newest profile.
    void UpdateOne(const tFriendData& player);
    bool IsExistTwitterData(eTwitterProfileCategory category) const {
        return !twitterProfiles[category].empty();
    }
    std::shared_ptr<tTwitterProfile> GetTwitterProfile(uint64_t twitterId) const;
    std::shared_ptr<tFriendData> GetExFollowerUserId(uint64_t twitterId) const;
    void ClearTwitterData();
    void clear();
};
