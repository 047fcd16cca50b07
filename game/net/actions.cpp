/*
 * Maps request numbers to a path, the parameters that only this request sends, and what the player
 * loses by it. The parameter sets are made of rows: a key with a pointer to a member of a data
 * section, a key with a fixed value, a function that writes to the body, or another set. Rows
 * point at members and hold no values, so whoever sends a request must fill those fields before
 * its body is written. FindAction searches the table by number, and TakenBy reads the loss from
 * the entry it finds.
 */
#include "game/net/actions.h"

#include "game/app/platform/locale_utils.h"
#include "game/data/master/goods/item_ids.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/chara/room.h"
#include "game/data/user/chara/souvenir.h"
#include "game/data/user/chara/tree.h"
#include "game/data/user/goods/gacha.h"
#include "game/data/user/goods/item.h"
#include "game/data/user/goods/mission.h"
#include "game/data/user/goods/present.h"
#include "game/data/user/goods/shop.h"
#include "game/data/user/people/chat.h"
#include "game/data/user/people/friend.h"
#include "game/data/user/quest/colosseum.h"
#include "game/data/user/quest/quest.h"
#include "game/data/user/quest/raid.h"
#include "game/data/user/quest/ranking.h"
#include "game/net/request_rows.h"

namespace {

// Makes the keys of lists that go out one entry at a time, counted from 0: "gi" and 0 give "gi0".
std::string Numbered(const char* name, size_t i) { return name + std::to_string(i); }

// How many the player has of what is paid with, and of the other kind of gem.
template <class Section, std::string Section::*item>
void WriteOwned(std::string* body) {
    // The id is read when the body is written, so the section's field must be set by then. Paying
    // with free gems sends their number as "tc" and that of bought gems as "tc2". Any other id,
    // bought gems included, sends free gems as "tc2", even where the price is an ordinary item and
    // no gem is involved.
    const std::string& id = Section::Instance().*item;
    AddParam(body, "tc", tItemList::Instance().NumItem(id));
    AddParam(
        body, "tc2",
        tItemList::Instance().NumItem(id == nsItemId::kFreeGem ? nsItemId::kBoughtGem : nsItemId::kFreeGem));
}

// A function, as the id comes from a getter and not from a member that a row could point at.
// SetParamMissionTake uses the same key "mid" for a mission.
void WriteMachine(std::string* body) { AddParam(body, "mid", tUserBreedMachine::Instance().getMachineId()); }

const RequestRows SetParamEmpty;
const RequestRows SetParamGDPR = {[](std::string* body) {
    // Without the flag the key is left out altogether, not sent with an empty value.
    if (LocaleUtils::getInstance()->getEuropeanUnionFlg())
        AddParam(body, "ccd", LocaleUtils::getInstance()->getCountryCode());
}};

// --- The player ---
const RequestRows SetParamUserBuild = {{"na", &tUserStatus::name}, {"sx", &tUserStatus::sex}};
// Keys have a meaning only within their request: "co" is the comment here, a cost in
// SetParamQuestStart and a transfer code in SetParamTransferCheck. Look at the member behind a
// key, not at the key, before copying a row from one set to another.
const RequestRows SetParamUpdateUserStatus = {
    {"na", &tUserStatus::name},         {"co", &tUserStatus::comment},       {"sx", &tUserStatus::sex},
    {"shp", &tUserStatus::spaceshipId}, {"ict", &tUserStatus::profileImage}, {"emb", &tUserStatus::emblemId},
    {"bg", &tUserStatus::backgroundId},
};
const RequestRows SetParamSNSLogin = {
    {"lis", &tUserStatus::snsLoginKind}, {"tid", &tUserStatus::twitterId}, {"fid", &tUserStatus::facebookId}};
// Reads the same field that SetParamSNSLogin sends as "lis", so snsLoginKind has to be right for
// whichever of the two goes out.
const RequestRows SetParamSNSLogout = {{"los", &tUserStatus::snsLoginKind}};
// Requests 76 and 77 both send this pair, and only 77 is marked as costing a possession. If one
// follows the other, the fields must still hold what was entered.
const RequestRows SetParamTransferCheck = {{"eid", &tUserStatus::transferCheckId},
                                           {"co", &tUserStatus::transferCheckCode}};
const RequestRows SetParamEntrySerial = {{"ki", &tUserStatus::entrySerialKind},
                                         {"cd", &tUserStatus::entrySerialCode}};
const RequestRows SetParamStarLight = {{"gs", &tUserStatus::starlightSendCount, As::Unsigned}};

// --- Quests ---
const RequestRows SetParamQuestStart = {{"dec", &tUserStatus::deckNo},
                                        {"stg", &tQuestGameData::stageId},
                                        {"co", &tQuestGameData::cost, As::Unsigned}};
const RequestRows SetParamQuestFailure = {
    [](std::string* body) {
        const auto& helpers = tQuestGameData::Instance().failureHelpers;
        // This leaves the function only; the "fnd" row below is written all the same. Without
        // helpers both keys are missing, while a helper without a combat character still sends its
        // user, with an empty "hl". Helpers after the first are not sent.
        if (helpers.empty()) return;
        auto chara = helpers[0]->Chara_Combat();
        AddParam(body, "hp", helpers[0]->userId);
        AddParam(body, "hl", chara ? chara->charaId : "");
    },
    {"fnd", &tQuestGameData::foundList},
};
// The results of a quest come on top of the failure rows, so a row added to SetParamQuestFailure
// goes out with requests 8 and 9 alike. The raid versions further down don't build on either set
// and need such a row of their own.
const RequestRows SetParamQuestEnd = {
    SetParamQuestFailure,
    {"aa", &tQuestGameData::autoFlag},
    {"sk", &tQuestGameData::skillCount, As::Unsigned},
    {"sp", &tQuestGameData::spCount, As::Unsigned},
    {"mv", &tQuestGameData::moveValue, As::Unsigned},
};
const RequestRows SetParamChallengeStart = {{"clg", &tQuestGameData::challengeId},
                                            {"co", &tQuestGameData::cost, As::Unsigned},
                                            {"dec", &tUserStatus::deckNo}};
const RequestRows SetParamChallengeEnd = {{"mv", &tQuestGameData::moveValue, As::Unsigned},
                                          {"fnd", &tQuestGameData::foundList}};
const RequestRows SetParamChallengeFailure = {{"fnd", &tQuestGameData::foundList}};
const RequestRows SetParamStory = {{"stg", &tQuestGameData::stageId}};
const RequestRows SetParamOpenMap = {{"wld", &tQuestGameData::mapWorldId}, {"itm", &tItemList::sendItem}};

// --- Items and the shop ---
const RequestRows SetParamUseItem = {{"act", &tItemList::sendAct},
                                     {"itm", &tItemList::sendItem},
                                     {"itc", &tItemList::sendItemNum, As::Unsigned},
                                     WriteOwned<tItemList, &tItemList::sendItem>};
const RequestRows SetParamSellItem = {{"itm", &tItemList::sendItem},
                                      {"itc", &tItemList::sendItemNum, As::Unsigned},
                                      {"tsp", &tItemList::sendSellGold, As::Unsigned}};
const RequestRows SetParamVisitor = {{"itm", &tItemList::sendItem},
                                     {"itc", &tItemList::sendItemNum, As::Unsigned}};
// The item here belongs to tUserGacha, not to tItemList, and WriteOwned is given the same member
// as the "itm" row. If the two differed, the counts would be those of another item than the one
// named.
const RequestRows SetParamGachaLot = {{"gdid", &tUserGacha::sendGachaDetailId},
                                      {"itm", &tUserGacha::sendItemId},
                                      {"citm", &tUserGacha::sendItemCount, As::Unsigned},
                                      WriteOwned<tUserGacha, &tUserGacha::sendItemId>};
const RequestRows SetParamShopGold = {{"sid", &tShop::sendShopId},
                                      {"itm", &tShop::sendItemId},
                                      {"citm", &tShop::sendItemCount},
                                      WriteOwned<tShop, &tShop::sendItemId>};
// Shares the item fields of tShop with SetParamShopGold; only the first row differs, "gi" against
// "sid". After a purchase in one shop the item and its count must be set again for the other.
const RequestRows SetParamShopVariety = {{"gi", &tShop::sendGoodsId},
                                         {"itm", &tShop::sendItemId},
                                         {"citm", &tShop::sendItemCount},
                                         WriteOwned<tShop, &tShop::sendItemId>};
const RequestRows SetParamTakeShareItem = {{"fi", &tShop::sendShareId},
                                           {"rt", &tShop::sendShareRt, As::Unsigned}};
const RequestRows SetParamMissionTake = {{"mid", &tUserMission::sendMissionId}};
const RequestRows SetParamPresentReciveAll = {{"upt", &tPresentBox::boxTime}};
// Taking one present sends its id and then what taking all of them sends, so the box time goes
// along in both cases.
const RequestRows SetParamPresentRecive = {{"pid", &tPresentBox::sendPresentId}, SetParamPresentReciveAll};

// --- Characters ---
const RequestRows SetParamCharaLock = {{"sid", &tUserChara::sendSlotId}, {"lc", &tUserChara::sendLock}};
const RequestRows SetParamUpdateUserChara = {
    [](std::string* body) {
        // Each slot has a key of its own, deck first: slot 1 of deck 2 goes as "d2_1". All decks
        // are sent, whether changed or not, and each needs at least three entries in slotIds.
        const auto& decks = tUserDeck::Instance().decks;
        for (size_t i = 0; i < decks.size(); ++i)
            for (size_t j = 0; j < 3; ++j)
                AddParam(body, Numbered("d", i) + Numbered("_", j), decks[i].slotIds[j]);
    },
    {"mdi", &tUserStatus::deckNo},
};
const RequestRows SetParamCharaAccept = {{"sids", &tUserSouvenir::sendSlotIds},
                                         {"tgp", &tUserSouvenir::sendTotal, As::Unsigned}};
// Shares sendSlotIds and sendTotal with SetParamCharaAccept, where the total goes as "tgp" and
// here as "tsp". Both fields must be filled for the very request that is about to go.
const RequestRows SetParamSellUserChara = {
    {"sids", &tUserSouvenir::sendSlotIds},
    {"tsp", &tUserSouvenir::sendTotal, As::Unsigned},
    {"scc", &tUserSouvenir::sendCount, As::Unsigned},
    [](std::string* body) {
        size_t i = 0;
        // Two gifts give "gi0", "gn0", "gi1" and "gn1". The number moves on in the second key
        // only, which keeps item and count of a gift under one number; the ++ must stay in
        // whichever line comes last. An empty list adds no keys.
        for (const auto& gift : tUserSouvenir::Instance().sellChecks) {
            AddParam(body, Numbered("gi", i), gift.itemId);
            AddParam(body, Numbered("gn", i++), uint32_t(gift.count));
        }
    },
};
const RequestRows SetParamCharaGrow = {{"sid", &tUserChara::sendSlotId}, {"go", &tUserChara::sendGold}};
// Serves both "evolve" (22) and "care/foodreset" (26). The slot is all that either sends, so the
// path alone tells them apart.
const RequestRows SetParamCharaEvolve = {{"sid", &tUserChara::sendSlotId}};
const RequestRows SetParamCharaFeed = {{"sid", &tUserChara::sendSlotId},
                                       {"gty", &tUserChara::sendGrowType},
                                       {"it", &tUserChara::sendItemId},
                                       {"ct", &tUserChara::sendItemCount}};
// Request 24 has the same path as 63, "useitem/apply", and sends the two slots ahead of the same
// item rows. SetParamUseItem also serves 14 and 100, so a change to it reaches four requests.
const RequestRows SetParamCharaDNALift = {
    {"p1", &tUserChara::sendSlotId}, {"p2", &tUserChara::sendSubSlot2}, SetParamUseItem};
const RequestRows SetParamCharaSameMix = {{"ssid", &tUserChara::sendSlotId},
                                          {"msid", &tUserChara::sendSubSlotId}};

// All that was done to a character while its screen was open.
void WriteCare(std::string* body) {
    // The slot is not written here: SetParamCharaCare puts SetParamCharaGrow in front of this
    // function, and that sends "sid" and the gold.
    const tUserChara& section = tUserChara::Instance();
    // It may have left the list in the meantime; the server will say so.
    auto found = section.GetUserCharaBySlotId(section.sendSlotId);
    // A default character takes the place of a missing one, so the code below needs no null check
    // and the request still goes out.
    const tUserCharaOne chara = found ? *found : tUserCharaOne();
    AddParam(body, "lv", chara.level);
    AddParam(body, "lo", section.sendLock);
    // The count goes ahead of the entries: three feedings give "fdc" as 3, then "f0" to "f2". With
    // none, the count is still sent as 0.
    AddParam(body, "fdc", section.sendFeedList.size());
    for (size_t i = 0; i < section.sendFeedList.size(); ++i)
        AddParam(body, Numbered("f", i), section.sendFeedList[i]);
    AddParam(body, "lb", uint32_t(section.sendValues[4]));
    bool released = false;  // the flags count the inherited traits, which follow its own
    // Entry 0 of dnaIds is the character's own trait, hence the i + 1. Flags {false, true} send
    // "dn0" as "0" and "dn1" as dnaIds[2]. An unset flag is sent as "0" and not left out, so the
    // number in the key is always the index of the flag.
    for (size_t i = 0; i < section.sendDnaFlags.size(); ++i) {
        AddParam(body, Numbered("dn", i), section.sendDnaFlags[i] ? chara.dnaIds[i + 1] : "0");
        // One set flag is enough for "irn"; the |= keeps it true through unset flags that follow.
        released |= section.sendDnaFlags[i];
    }
    AddParam(body, "irn", released);
    AddParam(body, "usc", section.sendUseItems.size());
    size_t i = 0;
    // Item and count share a number, as the gifts do in SetParamSellUserChara: the first pair is
    // "usi0" and "usn0". "usc" has already said how many pairs follow.
    for (const auto& [item, count] : section.sendUseItems) {
        AddParam(body, Numbered("usi", i), item);
        AddParam(body, Numbered("usn", i++), count);
    }
}
const RequestRows SetParamCharaCare = {SetParamCharaGrow, WriteCare};

// --- Breeding ---
const RequestRows SetParamRoomCreate = {{"sid", &tUserRoom::sendSlotId}, {"brd", &tUserRoom::sendBreedText}};
// Requests 29, 30 and 32 to 34 send nothing but the room; what is to happen to it lies in their
// paths.
const RequestRows SetParamRoomUpdate = {{"rid", &tUserRoom::roomId}};
const RequestRows SetParamRoomJoin = {SetParamRoomUpdate, {"sid", &tUserRoom::sendSlotId}};
// Two sections have to be filled for this: tFriend for the other player's side and tUserBreed for
// the player's own. "tsid" is therefore the other slot, and "sid" the player's.
const RequestRows SetParamBreed = {{"tuid", &tFriend::sendUserId},
                                   {"tsid", &tFriend::sendSlotId, As::Unsigned},
                                   {"uqid", &tFriend::sendUqId},
                                   {"sid", &tUserBreed::sendSlotId, As::Unsigned},
                                   {"prc", &tUserBreed::sendPrice, As::Unsigned},
                                   WriteMachine,
                                   {"rmd", &tUserBreed::sendRecommend}};
const RequestRows SetParamBreedCouple = {{"lat", &tUserBreed::sendLatitude},
                                         {"lon", &tUserBreed::sendLongitude},
                                         {"sid", &tUserBreed::sendSlotId, As::Unsigned},
                                         {"sx", &tUserBreed::sendSex},
                                         WriteMachine};
const RequestRows SetParamBreedCheckCouple = {{"fin", &tUserBreed::sendFinish}};
const RequestRows SetParamTreeOnlyParent = {{"sid", &tUserTree::sendSlotId, As::Unsigned},
                                            {"uqid", &tUserTree::sendUqId}};
// Puts the user in front of the rows that request 56 sends alone, so the two requests share the
// slot and "uqid" fields of tUserTree.
const RequestRows SetParamTree = {{"tuid", &tUserTree::sendUserId}, SetParamTreeOnlyParent};
// Requests 59, 60 and 62 name only the machine. Of the three, only 62, "chara/trash", is marked as
// giving something up.
const RequestRows SetParamEggTouch = {WriteMachine};
// sendGold goes out as "stc" here and as "go" in SetParamCharaGrow. A value left over from one
// would be sent with the other, so it has to be set each time.
const RequestRows SetParamHatchRightNow = {
    {"sid", &tUserChara::sendSlotId}, {"stc", &tUserChara::sendGold}, WriteMachine};
const RequestRows SetParamHatchShortcut = {{"sid", &tUserChara::sendSlotId},
                                           {"t1c", &tUserChara::sendTicket1},
                                           {"t2c", &tUserChara::sendTicket2},
                                           {"t3c", &tUserChara::sendTicket3},
                                           WriteMachine};
const RequestRows SetParamGeneration = {{"sid", &tUserChara::sendSlotId}, WriteMachine};

// --- Other players ---
const RequestRows SetParamFriendRequest = {{"pw", 1}, {"tuid", &tFriend::sendUserId}};
// Four paths are used with both values of "pw": "friend/request", "friend/accept",
// "friend/real_request" and "friend/real_accept". There the number of the action decides which
// value is sent, as with 39 and 48, and the server has nothing else in these rows to tell them
// apart.
const RequestRows SetParamPFriendRequest = {{"pw", 2}, {"tuid", &tFriend::sendUserId}};
// "dec" comes from tFriend here, and the player's own deck number goes as "mde". In the quest and
// colosseum sets "dec" is the player's own deck.
const RequestRows SetParamnFriendBattle = {{"tuid", &tFriend::sendUserId},
                                           {"dec", &tFriend::sendDeckValue, As::Unsigned},
                                           {"mde", &tUserStatus::deckNo}};
// Ids are printed as signed numbers. Up to 2^63 - 1 this changes nothing; an id of 2^63 would go
// out as -9223372036854775808.
const RequestRows SetParamTwitterFriendList = {[](std::string* body) {
    std::vector<std::string> ids;
    for (uint64_t id : tFriend::Instance().twitterLookupIds)
        ids.push_back(std::to_string(static_cast<int64_t>(id)));
    AddParam(body, "list", ids);
}};
const RequestRows SetParamFollowBonus = {
    {"fri", &tFriend::followMutualIds}, {"foe", &tFriend::followedByIds}, {"fol", &tFriend::followingIds}};
const RequestRows SetParamSendMessage = {
    {"tid", &tChatData::sendUserId}, {"tye", &tChatData::sendType}, {"msg", &tChatData::sendMessage}};

// --- Events ---
const RequestRows SetParamBossEventTop = {{"wid", &tRankingData::sendWorldId}};
const RequestRows SetParamBossRanking = {
    SetParamBossEventTop, {"ty", &tRankingData::sendType}, {"ki", &tRankingData::sendKind}};

// Sent alone by 88, 90 to 92 and 97, and nested in the sets for start, end, log and ranking, so a
// row added here reaches all of these.
const RequestRows SetParamColosseumTop = {{"cid", &tUserStatus::colosseumId}};
// The party is set with colosseumDeckNo, but SetParamColosseumStart sends deckNo. The two fields
// are separate, and setting one doesn't change what the other request says.
const RequestRows SetParamColosseumSetParty = {{"dec", &tUserStatus::colosseumDeckNo}};
const RequestRows SetParamColosseumStart = {
    SetParamColosseumTop, {"dec", &tUserStatus::deckNo}, {"tuid", &tColosseumData::targetUserId}};
// "cid" is taken from tColosseumData here and in the cancel set below, while SetParamColosseumTop
// takes it from tUserStatus. The two ids are stored apart, so the one in tColosseumData must be
// filled for requests 94 and 95.
const RequestRows SetParamColosseumHotoke = {{"cid", &tColosseumData::colosseumId},
                                             {"dec", &tUserStatus::deckNo}};
const RequestRows SetParamColosseumHotokeCancel = {{"cid", &tColosseumData::colosseumId}};
const RequestRows SetParamColosseumEnd = {SetParamColosseumTop,
                                          {"mv", &tQuestGameData::moveValue, As::Unsigned},
                                          {"live", &tQuestGameData::liveCount, As::Unsigned},
                                          {"play", &tQuestGameData::playCount, As::Unsigned},
                                          {"fnd", &tQuestGameData::foundList}};
const RequestRows SetParamColosseumLog = {SetParamColosseumTop,
                                          {"pg", &tColosseumData::logPage, As::Unsigned}};
// "ki" reads the same sendKind as SetParamBossRanking, so a kind chosen for one ranking stays in
// place for the other until it is set again.
const RequestRows SetParamColosseumRanking = {SetParamColosseumTop, {"ki", &tRankingData::sendKind}};

const RequestRows SetParamRaidTop = {{"wid", &tQuestGameData::worldId}};
const RequestRows SetParamRaidAcceptRescue = {[](std::string* body) {
    // Each entry begins with the bar, the first one too: {"12", 3} and {"40", 1} give
    // "|12,3|40,1". An empty list is still sent, as an empty value.
    std::string list;
    for (const auto& [id, number] : tRaidData::Instance().sendAcceptList)
        list += "|" + id + "," + std::to_string(number);
    AddParam(body, "OwnPopList", list);
}};
// Goes to the same path as request 7; "raid" with 1 is what marks it as a raid. Rows added to the
// ordinary quest start come along by themselves.
const RequestRows SetParamRaidQuestStart = {SetParamQuestStart, {"raid", 1}};
// Sends neither the helper nor the "fnd" list of an ordinary failure. SetParamRaidQuestEnd nests
// this set, so "raid" and the boss's "rd_hp" go out after a success too.
const RequestRows SetParamRaidQuestFailure = {{"raid", 1}, {"rd_hp", &tRaidData::sendBossHp}};
const RequestRows SetParamRaidQuestEnd = {{"aa", &tQuestGameData::autoFlag},
                                          {"sk", &tQuestGameData::skillCount, As::Unsigned},
                                          {"sp", &tQuestGameData::spCount, As::Unsigned},
                                          {"mv", &tQuestGameData::moveValue, As::Unsigned},
                                          {"fnd", &tQuestGameData::foundList},
                                          SetParamRaidQuestFailure};

const RequestRows SetParamTowerChallengeTop = {{"wid", &tQuestGameData::worldId}};
const RequestRows SetParamTowerChallengeDeck = {[](std::string* body) {
    // Each slot begins with a comma, the first one too: slots 5, 8 and 0 give ",5,8,0". Only the
    // first entry of deckExt is used, and it must exist.
    std::string list;
    for (int slot : tUserDeck::Instance().deckExt[0].slotIds) list += "," + std::to_string(slot);
    AddParam(body, "dec", list);
}};
// "evc" reads challengeId, which SetParamChallengeStart sends as "clg". Ordinary and tower
// challenges thus share one field, and one overwrites the other's choice.
const RequestRows SetParamTowerChallengeStart = {{"wid", &tQuestGameData::worldId},
                                                 {"evc", &tQuestGameData::challengeId},
                                                 {"co", &tQuestGameData::cost, As::Unsigned}};
const RequestRows SetParamTowerChallengeFailure = {{"wid", &tQuestGameData::worldId},
                                                   {"evc", &tQuestGameData::challengeId},
                                                   {"fnd", &tQuestGameData::foundList}};
// Builds on the failure rows, as SetParamQuestEnd does, so world, challenge and "fnd" are the same
// for 117 and 118.
const RequestRows SetParamTowerChallengeEnd = {SetParamTowerChallengeFailure,
                                               {"mv", &tQuestGameData::moveValue, As::Unsigned}};

// An entry that gives neither of these counts as Takes::Nothing by the default in ApiAction. In
// the table, starting a quest or challenge for a cost is a payment, and the failure requests are
// possessions, since the battle is given up.
constexpr Takes kPayment = Takes::Payment, kPossession = Takes::Possession;

// 125 to 144 are web pages, but for 142 and 143; 119 to 124 are pages for developers. The numbers left out
// are reserved: a new request takes the one after the last.
const ApiAction kActions[] = {
    {0, "startup", SetParamGDPR},
    {1, "login", SetParamEmpty},
    {2, "buildup", SetParamUserBuild, kPossession},
    {3, "status/update", SetParamUpdateUserStatus},
    {4, "status/sns_login", SetParamSNSLogin},
    {5, "status/sns_logout", SetParamSNSLogout, kPossession},
    {6, "status/remove", SetParamEmpty, kPossession},
    {7, "queststart/start", SetParamQuestStart, kPayment},
    {8, "questend/success", SetParamQuestEnd},
    {9, "questend/failure", SetParamQuestFailure, kPossession},
    {10, "queststart/helper", SetParamEmpty},
    {11, "challengestart/start", SetParamChallengeStart, kPayment},
    {12, "challengeend/success", SetParamChallengeEnd},
    {13, "challengeend/failure", SetParamChallengeFailure, kPossession},
    {14, "questcontinue", SetParamUseItem, kPayment},
    {15, "openmap", SetParamOpenMap, kPayment},
    {16, "story", SetParamStory},
    {17, "chara/lock", SetParamCharaLock},
    {18, "chara/update", SetParamUpdateUserChara},
    {19, "chara/accept", SetParamCharaAccept},
    {20, "chara/sell", SetParamSellUserChara, kPossession},
    {21, "grow", SetParamCharaGrow, kPayment},
    {22, "evolve", SetParamCharaEvolve},
    {23, "feed", SetParamCharaFeed, kPayment},
    {24, "useitem/apply", SetParamCharaDNALift, kPayment},
    {25, "care", SetParamCharaCare, kPayment},
    {26, "care/foodreset", SetParamCharaEvolve, kPossession},
    {27, "samemix", SetParamCharaSameMix, kPossession},
    {28, "breed/publish", SetParamRoomCreate},
    {29, "breed/update", SetParamRoomUpdate},
    {30, "breed/collect", SetParamRoomUpdate},
    {31, "breed/join", SetParamRoomJoin},
    {32, "breed/escape", SetParamRoomUpdate},
    {33, "breed/permit", SetParamRoomUpdate},
    {34, "breed/forbid", SetParamRoomUpdate},
    {35, "userpresent/one", SetParamPresentRecive},
    {36, "userpresent/all", SetParamPresentReciveAll},
    {37, "userpresent/history", SetParamFriendRequest},
    {38, "friend/get_list", SetParamFriendRequest},
    {39, "friend/request", SetParamFriendRequest},
    {40, "friend/accept", SetParamFriendRequest},
    {41, "friend/refusal", SetParamFriendRequest, kPossession},
    {42, "friend/cancel", SetParamFriendRequest, kPossession},
    {43, "friend/search", SetParamFriendRequest},
    {44, "challengestart/friend", SetParamnFriendBattle},
    {45, "friend/real_request", SetParamFriendRequest},
    {46, "friend/real_accept", SetParamFriendRequest},
    {47, "friend/get_twitter_list", SetParamTwitterFriendList},
    {48, "friend/request", SetParamPFriendRequest},
    {49, "friend/accept", SetParamPFriendRequest},
    {50, "friend/real_request", SetParamPFriendRequest},
    {51, "friend/real_accept", SetParamPFriendRequest},
    {52, "breedsearch/breeding", SetParamBreed, kPayment},
    {53, "breedcouple/couple", SetParamBreedCouple},
    {54, "breedcouple/check_couple", SetParamBreedCheckCouple, kPayment},
    {55, "family/tree", SetParamTree},
    {56, "family/parent", SetParamTreeOnlyParent},
    {57, "hatch/right_now", SetParamHatchRightNow, kPayment},
    {58, "hatch/shortcut", SetParamHatchShortcut, kPayment},
    {59, "hatch/touch", SetParamEggTouch},
    {60, "chara/hatch", SetParamEggTouch},
    {61, "chara/generation", SetParamGeneration, kPossession},
    {62, "chara/trash", SetParamEggTouch, kPossession},
    {63, "useitem/apply", SetParamUseItem, kPayment},
    {64, "useitem/sell", SetParamSellItem, kPossession},
    {65, "gacha/lot", SetParamGachaLot, kPayment},
    {66, "mission", SetParamMissionTake},
    {67, "mission/clear", SetParamMissionTake},
    {68, "mission/tweet", SetParamEmpty},
    {69, "shop", SetParamShopGold, kPayment},
    {70, "shop/ship", SetParamShopGold, kPayment},
    {73, "takeshareitem", SetParamTakeShareItem},
    {74, "transview", SetParamEmpty},
    {75, "trans", SetParamEmpty},
    {76, "transcheck", SetParamTransferCheck},
    {77, "transbuild", SetParamTransferCheck, kPossession},
    {78, "serial", SetParamEntrySerial},
    {79, "breedrent", SetParamEmpty},
    {80, "starlight", SetParamStarLight},
    {81, "breedtutorial/recommend", SetParamEmpty},
    {82, "breedtutorial/couple", SetParamEmpty},
    {83, "status/tutorial", SetParamEmpty},
    {84, "bossevent", SetParamBossEventTop},
    {85, "bossevent/ranking", SetParamBossRanking},
    {86, "visitors", SetParamVisitor, kPayment},
    {87, "visitors/free", SetParamEmpty},
    {88, "coliseumtop", SetParamColosseumTop},
    {89, "coliseumtop/set_party", SetParamColosseumSetParty},
    {90, "coliseummatch", SetParamColosseumTop, kPayment},
    {91, "coliseummatch/cancel", SetParamColosseumTop, kPossession},
    {92, "coliseummatch", SetParamColosseumTop, kPayment},
    {93, "coliseumstart", SetParamColosseumStart, kPossession},
    {94, "coliseumstart", SetParamColosseumHotoke, kPossession},
    {95, "coliseumend/cancel", SetParamColosseumHotokeCancel, kPossession},
    {96, "coliseumend/success", SetParamColosseumEnd},
    {97, "coliseumend/failure", SetParamColosseumTop, kPossession},
    {98, "coliseumlogs", SetParamColosseumLog},
    {99, "coliseumranking", SetParamColosseumRanking},
    {100, "coliseumretry", SetParamUseItem, kPayment},
    {101, "logininfo", SetParamEmpty},
    {102, "sendmsg", SetParamSendMessage},
    {103, "status/friend_profile", SetParamFriendRequest},
    {104, "raidevent/top", SetParamRaidTop},
    {105, "raidevent/sendrescue", SetParamEmpty},
    {106, "raidevent/rescueapproval", SetParamRaidAcceptRescue, kPayment},
    {107, "queststart/start", SetParamRaidQuestStart, kPayment},
    {108, "questend/success", SetParamRaidQuestEnd},
    {109, "questend/failure", SetParamRaidQuestFailure, kPossession},
    {110, "shopvariety", SetParamEmpty},
    {111, "shopvariety/exchange", SetParamShopVariety, kPayment},
    {112, "followbonus", SetParamFollowBonus},
    {113, "towerchallenge/top", SetParamTowerChallengeTop},
    {114, "towerchallenge/change", SetParamTowerChallengeTop},
    {115, "towerchallenge/deck", SetParamTowerChallengeDeck},
    {116, "towerchallenge/start", SetParamTowerChallengeStart, kPayment},
    {117, "towerchallengeend/success", SetParamTowerChallengeEnd},
    {118, "towerchallengeend/failure", SetParamTowerChallengeFailure, kPossession},
    {119, "debug/statuspage/usertoken_get", SetParamEmpty},
    {120, "debug/statuspage/custom", SetParamEmpty},
    {121, "debug/itempage/add_gem", SetParamEmpty},
    {122, "debug/statuspage/stamina_recovery", SetParamEmpty},
    {124, "debug/develop/testresource", SetParamEmpty},
    {125, "sorvel/twitteroauth_ios/index", SetParamEmpty},
    {126, "sorvel/twitteroauth_and/index", SetParamEmpty},
    {127, "sorvel/facebookauth/ios", SetParamEmpty},
    {128, "sorvel/facebookauth/android", SetParamEmpty},
    {129, "help", SetParamEmpty},
    {130, "gacharate", SetParamEmpty},
    {131, "gacharate/stepup", SetParamEmpty},
    {132, "gacharate/tutorial", SetParamEmpty},
    {133, "gacharate/special", SetParamEmpty},
    {134, "news", SetParamEmpty},
    {135, "news/event", SetParamEmpty},
    {136, "information/top", SetParamEmpty},
    {137, "information/ask", SetParamEmpty},
    {138, "invite/qr", SetParamEmpty},
    {139, "invite", SetParamEmpty},
    {140, "invite", SetParamEmpty},
    {141, "invite", SetParamEmpty},
    {142, "orul10n/time", SetParamEmpty},
    {143, "userpresent/orul10n_get_all", SetParamEmpty},
    {144, "information/gdpr", SetParamEmpty},
};

}  // namespace

// The binary search relies on kActions being in ascending order of number; an entry out of place
// might not be found, or might hide others. The result points into the static table, so it stays
// valid and must not be freed.
const ApiAction* FindAction(int number) {
    auto end = std::end(kActions);
    auto action = std::lower_bound(std::begin(kActions), end, number,
                                   [](const ApiAction& a, int number) { return a.number < number; });
    // lower_bound gives the first entry that is not smaller, which need not be the one asked for:
    // 71 lands on 73 and gives null. Past 144 it gives the end, which must be ruled out before the
    // number is read.
    return action != end && action->number == number ? action : nullptr;
}

// An unknown number gives Takes::Nothing, just like a known request that costs nothing. To learn
// whether a number exists, ask FindAction.
Takes TakenBy(int number) {
    const ApiAction* action = FindAction(number);
    return action ? action->takes : Takes::Nothing;
}
