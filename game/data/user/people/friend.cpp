/*
 * Turns reply sections into records of other players and answers questions about a single record.
 * Reading runs from ReadFriends through the field table to ReadValue, which gives each character
 * an object of its own. The bond level and gauge rest on bondPoint and bondWidth, and the width
 * comes from the section, not from the player's entry. MyDataConv fills the same kind of record
 * from the player's own status.
 */
#include "game/data/user/people/friend.h"

#include <algorithm>
#include <cstdlib>

#include "game/data/rules/login_day.h"
#include "game/data/user/status.h"

namespace {

// Characters of other players travel under keys of their own.
const Fields<tUserCharaOne> kCharaFields = {
    {"cs", &tUserCharaOne::slotId},     {"ch", &tUserCharaOne::charaId}, {"cl", &tUserCharaOne::level},
    {"d1", &tUserCharaOne::dnaIds},     {"pu", &tUserCharaOne::puValue}, {"uq", &tUserCharaOne::uqValue},
    {"sz", &tUserCharaOne::siValue},    {"mt", &tUserCharaOne::moValue}, {"mv", &tUserCharaOne::mvValue},
    {"bl", &tUserCharaOne::bonusLevel}, {"sm", &tUserCharaOne::smValue},
};

}  // namespace

// The character's fields lie in the same object as its type, so `entry` is read twice.
void ReadValue(Json entry, tFriendCharaData& out) {
    out.type = entry["ty"].Int();
    out.chara = std::make_shared<tUserCharaOne>();
    ReadFields(entry, kCharaFields, *out.chara);
}

// bondWidth has no key here; ReadFriends copies it from the section into each record.
const Fields<tFriendData> tFriendData::kFields = {
    {"id", &tFriendData::userId},
    {"na", &tFriendData::name},
    {"sx", &tFriendData::sex},
    {"sts", &tFriendData::stsValue},
    {"cm", &tFriendData::comment},
    {"cmt", &tFriendData::commentTime},
    {"lv", &tFriendData::level},
    {"shp", &tFriendData::spaceshipId},
    {"ict", &tFriendData::profileImage},
    {"tid", &tFriendData::twitterId},
    {"fid", &tFriendData::facebookId},
    {"emb", &tFriendData::emblemId},
    {"bgid", &tFriendData::backgroundId},
    {"qcc", &tFriendData::qccValue},
    {"qsc", &tFriendData::qscValue},
    {"hc", &tFriendData::hcValue},
    {"lt", &tFriendData::ltValue},
    {"sp", &tFriendData::spValue},
    {"pg", &tFriendData::pgValue},
    {"ll", &tFriendData::lastLoginTime},
    {"bp", &tFriendData::bondPoint},
    {"bpd", &tFriendData::bondDayTime},
    {"lh", &tFriendData::lhValue},
    {"su", &tFriendData::suTime},
    {"bu", &tFriendData::buTime},
    {"lb", &tFriendData::lbValue},
    {"rs", &tFriendData::rsValue},
    {"rr", &tFriendData::rrValue},
    {"clp", &tFriendData::clpValue},
    {"cldp", &tFriendData::cldpValue},
    {"clvm", &tFriendData::clvmValue},
    {"cli", &tFriendData::charas, "clict"},
};

Records<tFriendData> ReadFriends(Json section) {
    Records<tFriendData> players;
    // A section that counts no players gives an empty list without a look at `li`.
    if (section["ct"].Count() == 0) return players;
    for (Json entry : section["li"]) {
        auto player = std::make_shared<tFriendData>(ReadRecord<tFriendData>(entry));
        player->bondWidth = section["bmx"].U32();
        if (!player->charas.empty()) players.push_back(player);
    }
    return players;
}

const Fields<tAddBondData> tAddBondData::kFields = {{"id", &tAddBondData::userId},
                                                    {"bp", &tAddBondData::bondPoint}};

// With a width of 100, going from 250 to 280 points gives (50 + 30) / 100 = 0.8. Going from 250 to
// 320 would give 1.2 and is capped at 1. A loss of points adds nothing.
float tAddBondData::GetNextLevelRate(uint32_t points, uint32_t newPoints, uint32_t width) {
    if (width == 0) return 0;
    float added = newPoints > points ? newPoints - points : 0;
    return std::min((points % width + added) / width, 1.0f);
}

uint32_t tFriendData::GetBondLevel() const { return tAddBondData::GetLevel(bondPoint, bondWidth); }

bool tFriendData::IsKizunaMax() const { return CGameTool::IsLoginSameDay(bondDayTime); }

// The level comes from bondPoint, not from `points`. With a width of 100 and 250 points in both,
// the level is 3 and the gauge (250 - 200) / 100 = 0.5. On the day of a gain the gauge is full
// whatever the points.
float tFriendData::GetGaguePercent(uint32_t points) const {
    if (IsKizunaMax()) return 1;
    if (bondWidth == 0) return 0;
    return (static_cast<float>(points) - static_cast<float>(bondWidth) * (GetBondLevel() - 1)) / bondWidth;
}

Time tFriendData::GetLastPlayTime() const {
    // The 0 is the result when no time is set, and it also wins over a time too large for int,
    // which the cast makes negative.
    return std::max({0, static_cast<int>(lastLoginTime), static_cast<int>(suTime), static_cast<int>(buTime)});
}

void tFriendData::MyDataConv() {
    const tUserStatus& status = tUserStatus::Instance();
    // Copies the whole profile part at once; the fields after it belong to tFriendData and need
    // their own lines.
    static_cast<tProfileData&>(*this) = status;
    userId = status.userId;
    qccValue = status.questClearCount;
    qscValue = status.qscValue;
    hcValue = status.hcValue;
    ltValue = status.ltValue;
    spValue = status.sltValue;
    lastLoginTime = status.lastLoginTime;
    // Type 0 makes the leader the one that Chara_Combat returns. Without a leader the characters
    // stay as they were.
    if (auto leader = tUserChara::Instance().GetUserCharaBySlotId(status.leaderSlotId))
        AddCharaOne(0, *leader);
}

// Gives 0 for an id that doesn't start with a number.
uint64_t tFriendData::IdToNum() const { return std::strtoull(userId.c_str(), nullptr, 10); }

std::shared_ptr<tUserCharaOne> tFriendData::Chara_FindByType(tFriendCharaData::eDataType type) const {
    for (auto& entry : charas)
        if (entry.type == type) return entry.chara;
    return nullptr;
}

std::shared_ptr<tUserCharaOne> tFriendData::Chara_Colosseum(unsigned position) const {
    // Positions 0, 1 and 2 give types 1, 2 and 3, and higher ones stay at 3. The first test
    // catches -1 passed as unsigned, for which position + 1 would wrap to 0, the type of the quest
    // helper.
    return Chara_FindByType(position > 2147483646 ? 1 : std::min(position + 1, 3u));
}

void tFriendData::AddCharaOne(tFriendCharaData::eDataType type, const tUserCharaOne& chara) {
    // Stores a copy, so later changes to `chara` don't reach this record.
    tFriendCharaData added{type, std::make_shared<tUserCharaOne>(chara)};
    auto old = std::find_if(charas.begin(), charas.end(), [&](auto& entry) { return entry.type == type; });
    if (old == charas.end())
        charas.push_back(added);
    else
        *old = added;
}
