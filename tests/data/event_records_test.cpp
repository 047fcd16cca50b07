// Records that are in force only while their event is on.
#include "game/data/master/chara/special_breed_param.h"
#include "game/data/master/event/banner_param.h"
#include "game/data/master/event/banner_trait.h"
#include "game/data/master/event/campaign_param.h"
#include "game/data/master/event/colosseum_param.h"
#include "game/data/master/event/event_param.h"
#include "game/data/master/goods/gacha_param.h"
#include "game/data/master/goods/mission_param.h"
#include "game/data/master/goods/shop_param.h"
#include "game/data/master/goods/spaceship_param.h"
#include "game/data/master/notice_param.h"
#include "game/data/user/user_data.h"
#include "tests/support/master_data.h"

namespace {

// At this moment "on" and "newer" are running, "soon" starts in 17 hours, "over" ended 7 hours ago
// and "later" is a month away. The records give their dates as text, so the expected results hold
// only if that text is read in the same time zone as this number.
constexpr Time kNow = 1768478400;  // 2026-01-15 12:00

// Entry "*" of a table supplies values its other entries leave out, so each event here has a day
// of notice before its start and a day after its end. At kNow that puts "soon" in its notice and
// "over" in its day after, while "later" is in neither.
struct EventRecords : testing::Test {
    CUserData player;
    MasterData data{R"({
        "event_list2": {
            "*": {"Enable": 1, "BeforeTime": 86400, "AfterTime": 86400},
            "on": {"StartTime": "2026/01/10 05:00:00", "EndTime": "2026/01/20 05:00:00"},
            "newer": {"StartTime": "2026/01/12 05:00:00", "EndTime": "2026/01/20 05:00:00"},
            "soon": {"StartTime": "2026/01/16 05:00:00", "EndTime": "2026/01/20 05:00:00"},
            "over": {"StartTime": "2026/01/10 05:00:00", "EndTime": "2026/01/15 05:00:00"},
            "later": {"StartTime": "2026/02/16 05:00:00", "EndTime": "2026/02/20 05:00:00"},
        },
        "shopgem_list4": {"none": {"Enable": 1}, "on": {"Enable": 1, "EventId": "on"}, "off": {"EventId": "on"}, "soon": {"Enable": 1, "EventId": "soon"}, "minus": {"Enable": -1}},
        "shopship_list2": {"none": {"Enable": 1}, "on": {"Enable": 1, "EventId": "on"}, "over": {"Enable": 1, "EventId": "over"}},
        "gacha_list2": {"on": {"Enable": 1, "EventId": "on"}, "over": {"Enable": 1, "EventId": "over"}},
        "mission_list2": {"none": {"Enable": 1}, "over": {"Enable": 1, "EventId": "over"}, "off": {}},
        "campaign_list2": {"none": {"Enable": 1}, "on": {"Enable": 255, "EventId": "on", "Type": 6}, "type40": {"Enable": 1, "EventId": "on", "Type": 40}},
        "specialbreedlot_list": {"on": {"EventId": "on", "CharaId1": "a", "CharaId2": "b"}, "soon": {"EventId": "soon"}},
        "spaceship_list2": {"on": {"Enable": 1, "EventId": "on"}, "over": {"Enable": 1, "EventId": "over"}},
        "banner_list4": {
            "*": {"Enable": 1},
            "after": {"EventId": "over", "NoticeType": 2}, "after2": {"EventId": "on", "NoticeType": 2},
            "before": {"EventId": "soon", "NoticeType": 1}, "before2": {"EventId": "on", "NoticeType": 1},
            "during": {"EventId": "on", "NoticeType": 3}, "during2": {"EventId": "soon"},
        },
        "tweettext_list": {"on": {"Enable": 1, "EventId": "on"}, "off": {"EventId": "on"}, "over": {"Enable": 1, "EventId": "over"}},
        "world_list2": {"*": {"Enable": 1}, "w_on": {"EventId": "on"}, "w_soon": {"EventId": "soon"}, "w_over": {"EventId": "over"}, "w_later": {"EventId": "later"}},
        "colosseum_list3": {
            "*": {"Enable": 1},
            "on": {"WorldId": "w_on", "ChallengeId": "r1|r2"}, "soon": {"WorldId": "w_soon", "ChallengeId": "r12"},
            "over": {"WorldId": "w_over"}, "later": {"WorldId": "w_later", "ChallengeId": "r1"}, "lost": {"WorldId": "gone"},
        },
        "string_list": {"Coloseum_Open_Before": "Opens %d/%d at %d", "Coloseum_Open": "Open", "Coloseum_Open_After": "Over"},
    })"};
};

TEST_F(EventRecords, CountWhileTheirEventIsOn) {
    // Three of the five entries drop out: "off" has no Enable, "minus" has a negative one, and the
    // event of "soon" is announced but not yet running.
    EXPECT_EQ(idsOf(tShopGemParam::Select(kNow)), "none on");
    EXPECT_EQ(idsOf(tShopShipParam::Select(kNow)), "none on");
    EXPECT_EQ(idsOf(tGachaParam::Select(kNow)), "on");
    EXPECT_EQ(idsOf(tMissionParam::Select(kNow)), "none");
    // Time 0 lifts the condition on the event but not the one on Enable, so "over" comes back and
    // "off" still doesn't.
    EXPECT_EQ(idsOf(tMissionParam::Select(0)), "none over") << "without a time events don't matter";
    EXPECT_EQ(idsOf(tCampaignParam::Select(kNow)), "on type40") << "one without an event never counts";
    // The entries of this table have no Enable, and the event alone decides.
    EXPECT_EQ(idsOf(tSpecialbreedlotParam::Select(kNow)), "on");
    // NoticeType picks the phase in which a banner shows: 1 the notice before the event, 2 the
    // time after it, 3 the event itself. So "after" shows because "over" has just ended, while
    // "after2" hangs on a running event and stays away.
    EXPECT_EQ(idsOf(tBannerParam::Select(kNow)), "after before during");
    EXPECT_STREQ(tTweetTextParam::Find(kNow)->id, "on");
    // Thirty days earlier is 2025-12-16, ahead of every event, and the answer is null rather than
    // some default text.
    EXPECT_EQ(tTweetTextParam::Find(kNow - 30 * 86400), nullptr);

    std::vector<const tSpaceshipParam*> ships;
    tSpaceshipParam::Find(kNow, &ships, true);
    EXPECT_EQ(idsOf(ships), "on");
    // Find adds to the list without clearing it. The first "on" is left from the call above; this
    // call, which doesn't ask for a running event, adds "on" and "over".
    tSpaceshipParam::Find(kNow, &ships, false);
    EXPECT_EQ(idsOf(ships), "on on over");

    std::vector<const tCampaignParam*> campaigns;
    // Bit n of the mask asks for type n. Type 40 falls on bit 31, while "on" with type 6 would
    // need bit 6 and is left out.
    tCampaignParam::Find(kNow, &campaigns, 1u << 31);
    EXPECT_EQ(idsOf(campaigns), "type40") << "types beyond the mask share its last bit";
    // From the 15th at 12:00 to the 20th at 05:00 it is 4 days and 17 hours. An event that has
    // ended gives 0 and not a negative time.
    EXPECT_EQ(tEventParam::Find("on")->CalcLimit(kNow), 4 * 86400 + 17 * 3600);
    EXPECT_EQ(tEventParam::Find("over")->CalcLimit(kNow), 0);
}

TEST_F(EventRecords, SeasonsOfTheColosseumComeAndGo) {
    // The number is 0 while the world's event is on, 1 during the notice, 2 in the time after it
    // and 3 otherwise, which includes a world that has no record. The text for 1 is filled with
    // month, day and hour of the start, here the 16th of January at 5.
    const std::tuple<const char*, int, const char*> seasons[] = {{"on", 0, "Open"},
                                                                 {"soon", 1, "Opens 1/16 at 5"},
                                                                 {"over", 2, "Over"},
                                                                 {"later", 3, "error"},
                                                                 {"lost", 3, "error"}};
    for (auto [id, open, text] : seasons) {
        EXPECT_EQ(tColosseumParam::Find(id)->IsOpenType(kNow), open) << id;
        EXPECT_EQ(tColosseumParam::Find(id)->GetStatusText(kNow), text) << id;
    }
    // States 0 to 2 are selected and 3 is not. The ids come out in alphabetical order here,
    // although the table has "soon" ahead of "over".
    EXPECT_EQ(idsOf(tColosseumParam::Select(kNow)), "on over soon");
    // ChallengeId is a list divided by bars, and a whole entry has to match: "r1" is found in
    // "r1|r2" but not in the "r12" of "soon", which would otherwise be selected at this time.
    EXPECT_EQ(idsOf(tColosseumParam::Select(kNow, "r1")), "on");
    EXPECT_EQ(idsOf(tColosseumParam::Select("r1")), "later on") << "whenever they are";
}

TEST_F(EventRecords, TheOpenEventThatBeganLastChoosesThePicture) {
    // The name before the semicolon is the default, and the JSON behind it ties other names to
    // events. The last entry has a number for a key and no value, and must not spoil the ones
    // before it.
    const char* text =
        R"(a;{"events": [{"key": "newer", "value": "b"}, {"key": "on", "value": "c"}, {"key": "soon", "value": "d"}, {"key": 5}]})";
    // The trait chooses the name and leaves the path to its template argument, so a suffix is
    // enough to show which name was chosen.
    struct Banner {
        static std::string MakeImagePath(const std::string& name) { return name + ".png"; }
    };
    EXPECT_EQ(CBannerTrait::MakeImagePath<Banner>(kNow, text), "b.png");
    // On the 11th at noon "newer" is only announced, as it starts on the 12th, so the choice falls
    // back to "on". Being announced isn't enough for "soon" above either.
    EXPECT_EQ(CBannerTrait::MakeImagePath<Banner>(kNow - 4 * 86400, text), "c.png");
    EXPECT_EQ(CBannerTrait::MakeImagePath<Banner>(0, text), "a.png");
    EXPECT_EQ(CBannerTrait::MakeImagePath<Banner>(kNow, "a;{broken"), "a.png");
    // Without any text the name is empty, and just the suffix remains.
    EXPECT_EQ(CBannerTrait::MakeImagePath<Banner>(kNow, nullptr), ".png");
}

}  // namespace
