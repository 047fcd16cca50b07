// What each kind of request says about a given state of the player.
#include "game/net/actions.h"

#include "game/data/user/chara/breed.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/chara/souvenir.h"
#include "game/data/user/goods/shop.h"
#include "game/data/user/people/friend.h"
#include "game/data/user/quest/quest.h"
#include "game/data/user/quest/raid.h"
#include "tests/data/user_state.h"

namespace {

using Actions = UserState;

// Sets up one state of the player and compares what many kinds of request write about it,
// character by character. FindAction() turns a number into a path and a table of rows, and
// WriteRows() fills these rows from the global user data, so the state has to be complete before
// the loop starts. The expected texts have no closing brace because WriteRows() leaves the object
// open. At the end a character that is no longer in the list shows what is sent in its place.
TEST_F(Actions, SayWhatTheStateHolds) {
    // Numbers come bare or in quotes, such as slot 7 and level '12'; on the way out both are
    // written in quotes. The second deck has one member only, so action 18 sends -1 for its two
    // empty places.
    Reply(R"({'chara': {'ct': 1, 'cl': [{'so': 7, 'lv': '12', 'd1': 'dna1', 'd2': 'dna2', 'd3': 'dna3'}]},
              'item': {'ct': '2', 'li': [{'id': 'itm0001', 'nu': 30}, {'id': 'itm0002', 'nu': 4}]},
              'dck': {'dl': [{'s1': 7, 's2': 8, 's3': -1}, {'s1': 9}]},
              'dckext': {'li': [{'did': 0, 'sid': 3}, {'did': 0, 'sid': 5}]},
              'brdmcn': {'ct': 1, 'bml': [{'mid': '4'}]}})");
    auto& status = tUserStatus::Instance();
    // The line break is dropped and the quote escaped: the name goes out as An\"n.
    status.name = "An\n\"n";
    status.deckNo = 2;
    status.colosseumId = "col1";
    auto& quest = tQuestGameData::Instance();
    quest.worldId = "wrd1";
    quest.stageId = "stg1";
    quest.challengeId = "clg1";
    quest.cost = 9;
    quest.skillCount = 3;
    quest.foundList = {"cha1", "cha2"};
    auto& chara = tUserChara::Instance();
    chara.sendSlotId = 7;
    chara.sendGold = 50;
    // The count goes first, then the entries in their order: "fdc":"2", then f0 = 2 and f1 = 0.
    chara.sendFeedList = {2, 0};
    // The flag at index 1 stands for the character's third value, so dn1 becomes "dna3"; an unset
    // flag is sent as "0".
    chara.sendDnaFlags = {0, 1, 0, 0};
    // Given as itu2 and itu1, but sent in the order of their ids with itu1 first.
    chara.sendUseItems = {{"itu2", 1}, {"itu1", 3}};
    auto& breed = tUserBreed::Instance();
    // Sent with six decimals, rounded to 35.681235. The longitude isn't set and becomes 0.000000.
    breed.sendLatitude = 35.6812345;
    // Goes out as an unsigned 32-bit number, so -1 becomes 4294967295.
    breed.sendSlotId = -1;
    tFriend::Instance().sendUserId = "99";
    tFriend::Instance().twitterLookupIds = {1, 2, 3};
    // Each pair is written with a bar before it, the first included: |5,1|6,2.
    tRaidData::Instance().sendAcceptList = {{"5", 1}, {"6", 2}};
    tRaidData::Instance().sendBossHp = 400;
    tShop::Instance().sendItemId = "itm0001";
    tUserSouvenir::Instance().sellChecks = {{"gft1", 2}};

    // Several numbers share a path and differ only in their rows: 39 and 48 send another "pw", and
    // 108 adds the raid fields to what 8 sends, in another order.
    const struct {
        int number;
        const char *path, *body;
    } cases[] = {
        {0, "startup", ""},
        {2, "buildup", R"({"na":"An\"n","sx":"0")"},
        {7, "queststart/start", R"({"dec":"2","stg":"stg1","co":"9")"},
        {8, "questend/success", R"({"fnd":"cha1,cha2","aa":"0","sk":"3","sp":"0","mv":"1")"},
        {18, "chara/update",
         R"({"d0_0":"7","d0_1":"8","d0_2":"-1","d1_0":"9","d1_1":"-1","d1_2":"-1","mdi":"2")"},
        {20, "chara/sell", R"({"sids":"","tsp":"0","scc":"0","gi0":"gft1","gn0":"2")"},
        {25, "care",
         R"({"sid":"7","go":"50","lv":"12","lo":"1","fdc":"2","f0":"2","f1":"0","lb":"0",)"
         R"("dn0":"0","dn1":"dna3","dn2":"0","dn3":"0","irn":"1",)"
         R"("usc":"2","usi0":"itu1","usn0":"3","usi1":"itu2","usn1":"1")"},
        {39, "friend/request", R"({"pw":"1","tuid":"99")"},
        {48, "friend/request", R"({"pw":"2","tuid":"99")"},
        {47, "friend/get_twitter_list", R"({"list":"1,2,3")"},
        {53, "breedcouple/couple",
         R"({"lat":"35.681235","lon":"0.000000","sid":"4294967295","sx":"0","mid":"4")"},
        {69, "shop", R"({"sid":"","itm":"itm0001","citm":"0","tc":"30","tc2":"4")"},
        {65, "gacha/lot", R"({"gdid":"","itm":"","citm":"0","tc":"0","tc2":"30")"},
        {96, "coliseumend/success", R"({"cid":"col1","mv":"1","live":"0","play":"0","fnd":"cha1,cha2")"},
        {106, "raidevent/rescueapproval", R"({"OwnPopList":"|5,1|6,2")"},
        {108, "questend/success",
         R"({"aa":"0","sk":"3","sp":"0","mv":"1","fnd":"cha1,cha2","raid":"1","rd_hp":"400")"},
        {115, "towerchallenge/deck", R"({"dec":",3,5")"},
        {117, "towerchallengeend/success", R"({"wid":"wrd1","evc":"clg1","fnd":"cha1,cha2","mv":"1")"},
        {144, "information/gdpr", ""},
    };
    for (auto& expected : cases) {
        SCOPED_TRACE(expected.number);
        const ApiAction* action = FindAction(expected.number);
        ASSERT_TRUE(action);
        EXPECT_STREQ(action->path, expected.path);
        std::string body;
        WriteRows(action->rows, &body);
        // An exact comparison, so the order of the fields counts as well.
        EXPECT_EQ(body, expected.body);
    }
    // Numbers outside the table and those reserved within it both give null, so a caller has to
    // check before it uses the rows.
    for (int reserved : {-1, 71, 72, 123}) EXPECT_FALSE(FindAction(reserved));

    // A character that has left the list in the meantime.
    chara.sendSlotId = 8;
    std::string body;
    WriteRows(FindAction(25)->rows, &body);
    // Slot 8 isn't in the list, which holds slot 7 alone. The level falls back to "0" instead of
    // keeping the 12 of the other character.
    EXPECT_NE(body.find(R"("lv":"0")"), body.npos);
    // The flag is still set but there is no character to take the value from, so the field is
    // empty and not the "0" of an unset flag.
    EXPECT_NE(body.find(R"("dn1":"")"), body.npos);
}

// The helper's id goes into "hp". Nothing was found in this quest, yet "fnd" is still sent, as an
// empty text.
TEST_F(Actions, ALostQuestNamesItsHelper) {
    auto helper = std::make_shared<tFriendData>();
    helper->userId = "12";
    tQuestGameData::Instance().failureHelpers = {helper};
    std::string body;
    WriteRows(FindAction(9)->rows, &body);
    EXPECT_EQ(body, R"({"hp":"12","hl":"","fnd":"")");
}

}  // namespace
