// What a whole reply does to the player's state and to what the device knows.
#include "game/net/network_analyzer.h"

#include "game/app/base/time/device_clock.h"
#include "game/app/platform/time_utils.h"
#include "game/data/device/system_data.h"
#include "game/data/rules/game_watch.h"
#include "game/data/user/goods/login_bonus.h"
#include "game/data/user/quest/raid.h"
#include "game/data/user/status.h"
#include "tests/data/user_state.h"

namespace {

// Sends whole replies through CNetworkAnalyzer and checks what reaches the player's data, the
// account stored on the device and the game's clock. analyze() puts the given sections behind the
// header of a successful reply, so a test writes only what it is about. The tests of the clock put
// NetworkBegin() before and NetworkEnd() after the time of a request, since the game's time comes
// from the difference between server and phone.
struct WholeReplies : UserState {
    static void analyze(std::string sections) {
        std::string text = R"({"statusHeader": {"serverts": "5", "dataStatus": "ok"}, )" + sections + "}";
        CNetworkAnalyzer::Analyze(text.data(), text.size());
    }
    // analyze() is static and doesn't pass this on: the analyzer finds the stored account by
    // itself once the object exists.
    CSystemData system;
};

// Sections come in the order of their names, whatever the text says, and strangers disturb nobody.
TEST_F(WholeReplies, OfTwoSectionsWithOneFieldTheLaterNameCounts) {
    analyze(R"("ut": {"id": "7", "sc": "key"}, "status": {"id": "8", "na": "Ann"}, "unknown": {}, "item": [1],
               "lgi": {"tgld": "5"}, "lgb": {"ttlct": 1, "ttl": [{"sd": 1}], "tgld": "3"},
               "rdpp": {"common": {"rdb": "late"}}, "rdev": {"pop": {"common": {"rdb": "early"}}})");
    // "status" sorts before "ut", so the 7 overwrites the 8 although it stands first in the text.
    // The name has no rival and stays.
    EXPECT_EQ(tUserStatus::Instance().userId, "7");
    EXPECT_EQ(tUserStatus::Instance().name, "Ann");
    EXPECT_EQ(tUserLoginBonus::Instance().items.size(), 0u);
    // The same rule: "lgi" comes after "lgb", so its 5 replaces the 3.
    EXPECT_EQ(tUserLoginBonus::Instance().totalGold, "5");
    ASSERT_EQ(tRaidData::Instance().myStages.size(), 1u);
    // "rdpp" comes after "rdev". Both name the player's own stage, and the later one replaces the
    // earlier instead of adding a second.
    EXPECT_EQ(tRaidData::Instance().myStages[0]->boss.bossId, "late");
}

TEST_F(WholeReplies, AccountAndClockStayOnTheDevice) {
    analyze(R"("ut": {"id": "7", "sc": "key"}, "uri": {"id": "18446744073709551615"}, "orul10ntime": {},
               "orul10ntjcs": {})");
    EXPECT_EQ(system.Data().UserId(), 7u);
    EXPECT_EQ(system.Data().NetworkId(), "key");
    // The largest 64-bit number, which a detour through a signed or floating type would spoil.
    EXPECT_EQ(system.Data().RealId(), UINT64_MAX);
    EXPECT_EQ(orul10n::TimeUtils::Instance(), nullptr) << "nothing was said about the time";

    device_clock::stopAt(1000);
    CGameWatchST watch;
    watch.NetworkBegin();
    // The phone says 1000 and the server 1768478400, so from here on the game adds 1768477400 to
    // the phone's time.
    watch.NetworkEnd(1768478400);
    analyze(R"("ut": {"id": "0", "sc": "other"}, "orul10ntime": {"date": "2026-01-15 12:00:00"},
               "orul10ntjcs": {"data": [{"start": "1", "end": "2", "path": "banner"}]})");
    EXPECT_EQ(tUserStatus::Instance().userId, "0");
    // Id 0 is no account: it reaches the player's status but must not replace the one stored on
    // the device.
    EXPECT_EQ(system.Data().UserId(), 7u);
    // Takes over the instance that the reply has created, so that it is deleted at the end of the
    // test.
    std::unique_ptr<orul10n::TimeUtils> clock(orul10n::TimeUtils::Instance());
    EXPECT_EQ(clock->getTime(), 1768478400);
    EXPECT_EQ(CGameTool::NowTime(), 1768478400) << "the phone's error was corrected twice";
    EXPECT_EQ(clock->getTapjoyCurrencySale().at(0).path, "banner");
}

TEST_F(WholeReplies, OneWithoutATimeLeavesTheClockAlone) {
    CGameWatchST watch;
    // The first reply sets the clock 4000 ahead, as 5000 - 1000. The second names no time. If the
    // old 5000 were used again at 2000, the clock would fall back to 5000 instead of going on to
    // 6000.
    const std::pair<Time, std::string> replies[] = {{1000, R"({"serverts": "5000", "dataStatus": "ok"})"},
                                                    {2000, R"({"dataStatus": "ok"})"}};
    for (auto& [now, header] : replies) {
        device_clock::stopAt(now);
        watch.NetworkBegin();
        std::string text = R"({"statusHeader": )" + header + "}";
        CNetworkAnalyzer::Analyze(text.data(), text.size());
        watch.NetworkEnd(tUserStatus::Instance().serverTime);
        EXPECT_EQ(CGameTool::NowTime(), now + 4000);
    }
}

}  // namespace
