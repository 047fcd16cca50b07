// What all rules of the stand-in server can rely on.
#include "game/data/device/save_data.h"
#include "game/data/rules/quest/event_terms.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/goods/item.h"
#include "game/data/user/goods/mission.h"
#include "game/data/user/goods/present.h"
#include "game/data/user/quest/quest.h"
#include "game/data/user/quest/ranking.h"
#include "game/data/user/status.h"
#include "game/data/user/telop.h"
#include "game/net/network_manager.h"
#include "tests/support/online_test.h"

namespace {

// Action numbers for request(), which answers 0 when the server has granted the action and
// otherwise the error code: kDeveloperGems, a path without an answer, gives 1018.
enum { kStartUp = 0, kLogin = 1, kStatusUpdate = 3, kDeckUpdate = 18, kTowerWon = 117, kDeveloperGems = 121 };

using Server = OnlineTest;

TEST_F(Server, AChangeOutlivesBothPrograms) {
    // The name changes in the game's memory only. The status update has to carry it to the server,
    // because what is read after restart() must come from what was saved.
    tUserStatus::Instance().name = "Ishmael";
    EXPECT_EQ(request(kStatusUpdate), 0);
    setItem("itm0003", 7);
    restart();
    EXPECT_EQ(tUserStatus::Instance().name, "Ishmael");
    EXPECT_EQ(owned("itm0003"), 7);
    EXPECT_EQ(owned("itm0002"), 85);
}

TEST_F(Server, ARefusalLeavesThePlayerAsHeWas) {
    auto& decks = tUserDeck::Instance().decks;
    // Both decks are altered in the game's memory before the scene sends them. Exactly one refusal
    // is expected, and the first deck on the server must still begin with 1, not 9: a refused
    // request may not be kept in part.
    decks[0].slotIds[0] = 9;
    decks[2].slotIds[1] = 99;
    open("update_deck_t");
    waitFor("txt_main");
    EXPECT_THAT(server.refusals(), testing::ElementsAre(testing::HasSubstr("1019")));
    EXPECT_EQ(onServer()["dck"]["dl"][size_t(0)]["s1"].Int(), 1);
}

TEST_F(Server, ARequestWhoseReplyWasLostIsPaidOnce) {
    constexpr int kRent = 79;
    EXPECT_EQ(request(kRent), 0);
    // The first pass asks the running server again, the second one a server that has been
    // restarted, so what is remembered of the paid request has to be saved and not just held in
    // memory.
    for (bool hasDied : {false, true}) {
        if (hasDied) server.restart();
        // Without this the count left by the first request would satisfy the check below, even if
        // the repeated reply brought nothing.
        tItemList::Instance().Find("itm0003")->num = 0;  // until the reply says otherwise
        CNetworkManager::mpInstance->SetActionAuto(kRent, nullptr, true);
        waitUntil("the reply", [] { return !CNetworkManager::mpInstance->IsBusy(); });
        EXPECT_THAT(server.refusals(), testing::IsEmpty());
        // 48210 is what the player began with and 400 the rent. Paid a second time it would come
        // to 49010.
        EXPECT_EQ(owned("itm0003"), 48210 + 400);
    }
    EXPECT_NE(request(kRent), 0) << "a new request finds nothing";
}

TEST_F(Server, APathThatNobodyAnswersIsRefused) { EXPECT_EQ(request(kDeveloperGems), 1018); }

TEST_F(Server, BothClocksMoveOnTogether) {
    auto days = [] { return tUserMission::Instance().GetMissionData(0, 9)->progress; };
    request(kLogin);
    EXPECT_EQ(days(), 6);
    // The skipped day has to reach server and game alike. The server's share shows in the
    // mission's progress and in lastLoginTime, the game's in NowTime(), which may not lag behind
    // the log-in.
    skip(kDay);
    request(kLogin);
    EXPECT_EQ(days(), 7);
    EXPECT_GE(tUserStatus::Instance().lastLoginTime, kBegin + kDay);
    EXPECT_GE(CGameTool::NowTime(), tUserStatus::Instance().lastLoginTime);
}

TEST_F(Server, ADamagedGameIsSetAside) {
    std::string aside = std::string(StandInServer::kSavedGame) + ".damaged";
    // The first text breaks off inside a string and can't be parsed. The second is well-formed,
    // but 1e999 is beyond the range of a double (about 1.8e308), so a check of the brackets alone
    // wouldn't catch it.
    for (const char* game : {R"({"player": {"sta)", R"({"player": {"status": {"lv": 1e999}}})"}) {
        serverFiles.write(StandInServer::kSavedGame, game);
        restart();
        // The damaged text is kept byte for byte, while the player starts over from the sample,
        // with its 48210.
        EXPECT_EQ(serverFiles.read(aside), game);
        EXPECT_EQ(owned("itm0003"), 48210);
        // The second damaged game goes to ".damaged+", so that it doesn't replace the one set
        // aside before.
        aside += "+";
    }
}

TEST_F(Server, AnEmblemIsToldAmongTheRewardsUnlessThePlayerHasIt) {
    // Each pass puts the wins back to 6 and the same battle under way, so the two victories are
    // alike. What differs is the emblem, which the player owns after the first one.
    for (auto* told : {"itm0001 emb0003 ", "itm0001 "}) {
        change(R"({"notes": {"tower": {"wins": 6, "at": "$now"},
                             "battle": {"kind": "tower", "world": "wrd020010", "party": [1]}}})");
        EXPECT_EQ(request(kTowerWon), 0);
        std::string rewards;
        for (auto& reward : tQuestGameData::Instance().challengeEvent.rewards)
            rewards += reward.rewardId + " ";
        EXPECT_EQ(rewards, told);
    }
}

TEST_F(Server, AStageThatHasComeBehindAClearedOneIsOpen) {
    // Read as bits, 126 is bits 1 to 6 and 254 is bits 1 to 7: after the log-in one stage more is
    // open than has been cleared.
    change(R"({"quest": {"ql": [{"wld": "wrd010001", "op": "126", "cl": "126"}]}})");
    EXPECT_EQ(request(kLogin), 0);
    EXPECT_EQ(onServer()["quest"]["ql"][size_t(0)]["op"].Text(), "254");
}

TEST_F(Server, AnOlderGameCatchesUpWithTheRelease) {
    // The saved player is bent into an older shape: rdhm is a bare number where the checks below
    // look for an object, and the second party has -1 in its three slots.
    change(
        R"({"rdhm": 0, "dck": {"dlt": 2, "dl": [{"s1": 1, "s2": 2, "s3": 3}, {"s1": -1, "s2": -1, "s3": -1}]},
               "mis": {"li": [{"li": 0, "ti": 7, "cl": 2, "pr": 11, "st": 0, "lm": "0"}]},
               "chara": {"idml": "0"}})");
    EXPECT_EQ(request(kStartUp), 0);
    EXPECT_EQ(tUserChara::Instance().idml, 5u) << "or each inherited trait says MAX";
    EXPECT_EQ(onServer()["rdhm"]["spm"].Int(), 5) << "without SP no giant can be fought";
    // DeckData() is asked for parties 1 and 2, while the list itself is indexed from 0. The first
    // party was filled already and must keep its 1; the second has to be given one.
    for (int party : {1, 2})
        EXPECT_EQ(tUserDeck::Instance().DeckData(party).slotIds[0], 1)
            << "nobody sets out with an empty party";
    EXPECT_TRUE(tUserMission::Instance().GetMissionData(0, 7)->IsCleared()) << "11 of 12, when 11 are enough";
}

TEST_F(Server, EachDayFriendsHelpAgainAndAStrangerAsksForFriendship) {
    // lh starts 60 seconds ahead of ll, so the comparison below can't hold unless the log-in has
    // changed them.
    change(R"({"fri": {"li": {"100000012": {"ll": "$now", "lh": "$now+60"}}}, "frrq": {"ct": 0, "li": []}})");
    skip(kDay);
    EXPECT_EQ(request(kLogin), 0);
    const Json player = onServer();
    const Json helper = player["fri"]["li"][size_t(0)];
    EXPECT_GT(helper["ll"].U64(), helper["lh"].U64());
    EXPECT_EQ(player["frrq"]["li"].size(), 1u);
}

TEST_F(Server, TheNewsTellWhatIsOn) {
    auto isTold = [](const char* event) {
        return std::ranges::any_of(tTelopList::Instance().telops,
                                   [&](auto& news) { return news.text.find(event) != std::string::npos; });
    };
    EXPECT_EQ(request(kStartUp), 0);
    EXPECT_TRUE(isTold("Winter Sale"));
    EXPECT_FALSE(isTold("Lantern Week"));
    // There is no second start-up after the two days, so the log-in has to bring fresh news as
    // well.
    skip(2 * kDay);
    EXPECT_EQ(request(kLogin), 0);
    EXPECT_TRUE(isTold("Lantern Week"));
}

TEST_F(Server, AnEventThatComesAgainBeginsAnew) {
    const std::string before = std::to_string(kBegin - 6 * kDay);  // the sample events began a day later
    change(R"({"status": {"li": ")" + before + R"("}, "notes": {"loginBonus": {"at": ")" + before +
           R"(", "lev001": 7}}, "buc": {"li": [{"id": "gol0004", "ct": 2}, {"id": "shv2002", "ct": 1},
                                               {"id": "gad0011", "ct": 1}, {"id": "gad0000", "ct": 1}]}})");
    EXPECT_EQ(request(kLogin), 0);
    // The stored count was 7. A card that simply went on would say 8, so 1 shows that the earlier
    // run of the event was dropped.
    EXPECT_EQ(onServer()["notes"]["loginBonus"]["lev001"].Int(), 1) << "the card of the log-in event";
    // Four purchases were stored from before the event began anew. Three of them are forgotten and
    // can be made again.
    EXPECT_EQ(onServer()["buc"]["li"].size(), 1u) << "only what belongs to no event was bought out for good";
}

// The server's clock runs on by itself, as under ./run.
struct RunningClock : WithServer, GameTest {
    // WithServer is the first base, so the server is there before the game is set up and, since
    // destruction runs the other way round, outlasts it. begin is the world's time at the start.
    explicit RunningClock(Time begin = kBegin)
        : WithServer({"--clock", "", "--begin", std::to_string(begin)}), GameTest("") {
        logIn();
    }
    // As if the computer's clock had been set by so many seconds. Answers the world's time.
    Time setClock(Time seconds) {
        std::string game = serverFiles.read(StandInServer::kSavedGame);
        const std::string key = "\"clockOffset\":";
        // The offset is changed in the text of the saved game: the number runs from behind the key
        // to the next comma, line end or brace. Calls add up, because the seconds are added to the
        // offset found there: 40 and then 300 more make 340.
        const size_t number = game.find(key) + key.size();
        const Time offset = std::stol(game.substr(number));
        game.replace(number, game.find_first_of(",\n}", number) - number, std::to_string(offset + seconds));
        serverFiles.write(StandInServer::kSavedGame, game);
        // The new offset counts once the server has read its saved game again. The status update
        // after it is needed too, as serverTime would otherwise still be the one from before.
        server.restart();
        EXPECT_EQ(request(kStatusUpdate), 0);
        return tUserStatus::Instance().serverTime;
    }
    static std::vector<std::string> presents() {
        std::vector<std::string> subjects;
        for (auto& present : tPresentBox::Instance().presents) subjects.push_back(present.subject);
        return subjects;
    }
};

TEST_F(RunningClock, AComputersWrongClockNeitherStopsTheWorldNorMovesItOn) {
    constexpr Time kYear = 365 * 24 * 3600;
    const Time now = setClock(-kYear);
    EXPECT_GE(now, kBegin);
    // The world must not stand still until the computer's clock has caught up, which would take a
    // year: one second more is proof enough.
    waitUntil("the next second",
              [&] { return request(kStatusUpdate) == 0 && tUserStatus::Instance().serverTime > now; });
    // Together with the first call this leaves the clock 300 seconds slow, not a year ahead. A
    // server that had let the world run on and then added the whole leap would be far beyond the
    // hour allowed here.
    EXPECT_LT(setClock(kYear - 300), kBegin + 3600) << "set right by hand";
}

TEST_F(RunningClock, AResourceThatAFullDiskHasCutOffIsCopiedAgain) {
    const std::string copy =
        std::string(StandInServer::kSavedGame) + ".resources/20/prices/country_price_android.json";
    const std::string whole = serverFiles.read(copy);
    // The cut-off copy is still there under its name, so a server that only asked whether the file
    // exists would leave it as it is.
    serverFiles.write(copy, "");
    server.restart();
    EXPECT_EQ(serverFiles.read(copy), whole);
}

TEST_F(RunningClock, APlaceIsPaidAsItWasSeen) {
    constexpr int kBossEvent = 84, kCustomStatus = 120;
    constexpr Time kDay = 24 * 3600;
    setClock(8 * kDay);  // the event's last day
    // reply() only lays down what the path will answer. The total of 7300 reaches the player with
    // the request for kCustomStatus.
    server.reply("debug/statuspage/custom",
                 R"({"player": {"notes": {"rankings": {"rnk_boss": {"total": 7300}}}}})");
    EXPECT_EQ(request(kCustomStatus), 0);
    tRankingData::Instance().sendWorldId = "wrd020002";
    EXPECT_EQ(request(kBossEvent), 0);
    // The place is noted while the event still runs. One day later it is over, and the present has
    // to name this very place, not one worked out anew.
    const auto seen = tRankingData::Instance().UserData(tRankingData::Total, "rnk_boss");
    setClock(kDay);
    EXPECT_EQ(request(kStartUp), 0);
    EXPECT_THAT(presents(), testing::Contains("The Big Sneeze: place " + std::to_string(seen->rank)));
}

struct SeasonsEnd : RunningClock {
    // The season began 127 hours before kBegin and lasts 336, so it ends 209 hours after kBegin.
    // The fixture starts 3 seconds before that, which the tests then wait out on the running
    // clock.
    static constexpr Time kFortnight = 14 * 24 * 3600, kFirstBegan = kBegin - (5 * 24 + 7) * 3600;
    SeasonsEnd() : RunningClock(kFirstBegan + kFortnight - 3) {}  // the log-in still belongs to the old one
};

TEST_F(SeasonsEnd, AGameLeftOpenIsSentToTheTitleForTheNextSeason) {
    patience = 60;
    tSaveData::Instance().SetResourceVersion(20);
    // The log-in is repeated while the old season lasts and succeeds until then; -4 is the answer
    // that sends the game to the title.
    waitUntil("the new day", [&] { return request(kLogin) == -4; });
    EXPECT_EQ(request(kStartUp), 0);
    EXPECT_EQ(tUserStatus::Instance().ResourceVersion(), 21);
    // Takes the place of the download. The start-up has named version 21, but the device still
    // holds 20, and the log-in is expected to pass once the two agree.
    tSaveData::Instance().SetResourceVersion(21);
    EXPECT_EQ(request(kLogin), 0);
}

TEST_F(SeasonsEnd, PlacesArePaidOnceAlthoughTheLastBattleHasOutlastedTheEvent) {
    constexpr int kRaidWon = 108, kCustomStatus = 120;
    constexpr Time kEnd = kFirstBegan + kFortnight;
    // The score is dated 60 seconds before the end and so belongs to the old season, while the
    // raid battle is still open when that season is over.
    server.reply("debug/statuspage/custom", R"({"player": {"notes": {
        "rankings": {"rnk_raid": {"total": 900, "daily": 200, "at": )" +
                                                std::to_string(kEnd - 60) + R"(}},
        "raid": {"boss": {"rdb": "rbs_dozy", "hp": 5000, "hpm": 20000, "sz": 130}},
        "battle": {"kind": "raid", "stage": "stg02000901", "party": [1]}}}})");
    EXPECT_EQ(request(kCustomStatus), 0);
    waitUntil("the next season",
              [&] { return request(kStatusUpdate) == 0 && tUserStatus::Instance().serverTime >= kEnd; });
    // The victory comes after the end. Neither it nor the start-up that follows may pay the place
    // of the day a second time.
    EXPECT_EQ(request(kRaidWon), 0);
    EXPECT_EQ(request(kStartUp), 0);
    // MatchesRegex has to match the whole text, so this one doesn't take a place "of the day" for
    // a place in the season.
    const auto isPlace = testing::MatchesRegex("Something Enormous: place [0-9]+");
    const auto isPlaceOfDay = testing::MatchesRegex("Something Enormous: place [0-9]+ of the day");
    EXPECT_THAT(presents(), testing::Contains(isPlace));
    EXPECT_THAT(presents(), testing::Contains(isPlaceOfDay).Times(1));
    const JsonText game(serverFiles.read(StandInServer::kSavedGame));
    // Not compared with 0, because the late victory may already count for the new season.
    EXPECT_LT(game.Root()["player"]["notes"]["rankings"]["rnk_raid"]["total"].Int(), 900) << "begins anew";
}

struct WeeksLater : WithServer, GameTest {
    // Unlike RunningClock this doesn't log in: the test itself walks from the title to the
    // download, as a device that holds nothing yet would.
    WeeksLater()
        : WithServer({"--clock", "", "--begin", std::to_string(kBegin + 45 * 24 * 3600)}), GameTest("") {}
};

TEST_F(WeeksLater, TheEventsHaveComeAgain) {
    patience = 10;
    open("menu_title");
    tap("img_tittle");
    waitForScene("termsofservice");
    tap("button_1");
    waitUntil("the download", [] { return tSaveData::Instance().GetResourceVersion() == 21; });
    // The game must have taken over the server's time, 45 days after kBegin. One day of slack is
    // left.
    EXPECT_GT(CGameTool::NowTime(), kBegin + 44 * 24 * 3600);
    waitUntil("the festival",
              [] { return CGameTool::MenuData::IsEnableEvent("evt_comet", CGameTool::NowTime()); });
}

}  // namespace
