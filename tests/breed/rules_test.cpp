/*
 * Checks breeding from its bare rules up to the widgets that show them: fees, outcome bits,
 * badges, news, energy lights, partner lists, shakes and vibrations. Several tests run a table of
 * cases and name the failing case by its input or its index. CalcFee takes the player's own alien
 * from tUserBreed::Instance().sendSlotId, so that shared slot is set before it is called. Where a
 * screen is involved, a server reply changes the player's data and the test then reads the
 * widgets.
 */
#include "game/breed/rules.h"

#include "engine/ui/layout_file.h"
#include "game/app/platform/java_accessor.h"
#include "game/breed/badges.h"
#include "game/breed/partners/partner_order.h"
#include "game/breed/trigger.h"
#include "game/data/master/event/campaign_param.h"
#include "game/data/master/event/event_param.h"
#include "game/data/user/chara/breed.h"
#include "game/ui/layout/find.h"
#include "tests/support/game_test.h"
#include "tests/support/master_data.h"

using namespace nsMenu::nsBreed;

namespace {

using BreedRules = GameTest;

// The rows vary one input at a time where they can: with the same partner and friend type, cha0001
// pays 200 and cha0003 pays 800, so the own alien alone makes the fee four times as high. A
// partner id that isn't in the data costs 0 instead of failing.
TEST_F(BreedRules, FeeFollowsOwnGrowthPartnersRarityAndFriendship) {
    const struct {
        const char *own, *partner;
        tFriend::eFriendType type;
        unsigned fee;
    } kCases[] = {
        {"cha0001", "cha0001", tFriend::Guest, 200},   {"cha0001", "cha0005", tFriend::Normal, 192},
        {"cha0001", "cha0003", tFriend::Real, 300},    {"cha0003", "cha0001", tFriend::Guest, 800},
        {"cha0003", "cha0021", tFriend::Normal, 2560}, {"cha0001", "nobody", tFriend::Guest, 0},
    };
    for (auto& one : kCases)
        EXPECT_EQ(gCalculateCost({.charaId = one.own}, {.charaId = one.partner}, one.type), one.fee)
            << one.own << one.partner;

    tUserBreed::Instance().sendSlotId = 1;
    EXPECT_EQ(tBreedBitParam::CalcFee(tFriendData()), 200) << "an unknown alien counts as a common one";
    // Without an own alien the fee is 0, even for a friend who has one to offer.
    tUserBreed::Instance().sendSlotId = kNoAlien;
    EXPECT_EQ(tBreedBitParam::CalcFee(*tFriend::Instance().friends[0]), 0);
}

// The outcome is a mask, so one pair can have several results: 10 is 2 + 8. Only the plain level
// counts towards the step at 10: level 9 with 5 bonus levels gives 1, level 10 with the same
// partner gives 4. The roles matter too, as cha0001 with cha0019 gives 2 and the reverse gives 0.
TEST_F(BreedRules, OutcomeFollowsElementsLevelAwakeningAndEvents) {
    const struct {
        tUserCharaOne own;
        const char* partner;
        // Seconds added to kBegin. The last row goes back 400 days, where cha0091 loses the 8 it
        // has at kBegin.
        Time later;
        unsigned bits;
    } kCases[] = {
        {{.charaId = "cha0001", .level = 9, .bonusLevel = 5}, "cha0005", 0, 1},
        {{.charaId = "cha0001", .level = 10}, "cha0005", 0, 4},
        {{.charaId = "cha0001", .level = 10}, "cha0019", 0, 2},
        {{.charaId = "cha0019", .level = 10}, "cha0001", 0, 0},
        {{.charaId = "cha0003", .level = 50}, "cha0001", 0, 1},
        {{.charaId = "cha0003", .smValue = 4}, "cha0001", 0, 16},
        {{.charaId = "cha0001"}, "cha0091", 0, 10},
        {{.charaId = "cha0091"}, "cha0001", 0, 8},
        {{.charaId = "cha0091"}, "cha0001", -400 * 86400, 0},
    };
    for (auto& one : kCases)
        EXPECT_EQ(tBreedBitParam::GetEvolution(kBegin + one.later, one.own, {.charaId = one.partner}),
                  one.bits)
            << &one - kCases;
}

// Bit 1 has no badge. Bits 8 and 16 share picture 3, which stands in the first place for 8 alone,
// but moves to the third as soon as 2 or 4 is set: 10 = 2 + 8 reads "1-3", and 12 = 4 + 8 reads
// "-23".
TEST_F(BreedRules, ARareOutcomeTakesTheFirstPlaceWhileItIsFree) {
    RefPtr<Widget> root = loadLayoutFile("UI/breed_matching_second_2.json");
    // The badges in the three places.
    for (auto [bits, shown] :
         {std::pair{24, "3-3"}, {1, "---"}, {8, "3--"}, {10, "1-3"}, {12, "-23"}, {17, "3--"}}) {
        // The same layout serves all cases, so ShowBadges also has to hide what the case before
        // has shown: 1 comes right after 24 and must leave three empty places.
        ShowBadges(root.get(), bits);
        std::string badges;
        for (const char* place : {"img_brd1", "img_brd2", "img_brd3"}) {
            ImageView* badge = CAppUIUtil::GetImage(root.get(), place);
            // The character after the prefix is the number of the picture; a hidden badge becomes
            // a dash whatever picture it still holds.
            badges += badge->isVisible() ? badge->getPictureName().at(std::strlen("bdg_brd0")) : '-';
        }
        EXPECT_EQ(badges, shown) << bits;
    }
}

TEST_F(BreedRules, OnlyEventsAndCampaignsAboutBreedingAreNewsAndOnlyOnce) {
    EXPECT_EQ(idsOf(CBreedTrait::SelectRecords<tEventParam>(kBegin)), "evt_breed");
    EXPECT_EQ(idsOf(CBreedTrait::SelectRecords<tCampaignParam>(kBegin)), "cmp0301");
    // The order matters: nothing is new 400 days earlier, something is at kBegin, and Memorize
    // then makes the same moment old news.
    EXPECT_FALSE(CBreedTrait::HasNewItem(kBegin - 400 * 86400));
    EXPECT_TRUE(CBreedTrait::HasNewItem(kBegin));
    CBreedTrait::Memorize(kBegin);
    EXPECT_FALSE(CBreedTrait::HasNewItem(kBegin));

    // Changes the loaded record itself, so the next SelectRecords sees the restriction without a
    // new load.
    auto* campaign = const_cast<tCampaignParam*>(tCampaignParam::Find("cmp0301"));
    campaign->restriction = campaign->restrictionCompare = campaign->restrictionValue = 1;  // up to rank 1
    EXPECT_EQ(idsOf(CBreedTrait::SelectRecords<tCampaignParam>(kBegin)), "");
}

// All rows fit one energy per 10 seconds and one light per 100. The status is 600 seconds old,
// which adds 60: 39 becomes 99, 10 seconds short of the first light, and 140 becomes 200, which is
// two lights and 1000 seconds, or 16:40, to the third. Energy above the maximum still reads as
// full.
TEST_F(BreedRules, EnergyShowsAsLightsAndAsTheTimeUntilTheNextOne) {
    const struct {
        int energy, most;
        size_t lights;
        const char* text;
    } kCases[] = {{39, 300, 0, "00:10"},
                  {39, 500, 0, "00:10"},
                  {140, 300, 2, "16:40"},
                  {240, 300, 3, "Full"},
                  {400, 300, 3, "Full"}};
    // The screen is opened once, so each reply must reach widgets that are already there; the
    // single frame gives them time to change.
    open("menu_breed_main");
    for (auto& one : kCases) {
        reply(R"({"status": {"id": "100000001", "tui": "2047", "enu": "$now-600", "en": )" +
              std::to_string(one.energy) + R"(, "enm": )" + std::to_string(one.most) + "}}");
        frames(1);
        EXPECT_EQ(sees("img_light_1") + sees("img_light_2") + sees("img_light_3"), one.lights) << one.energy;
        EXPECT_EQ(text("txt_energy_count"), one.text) << one.energy;
    }
}

// One entry is told with name and gift, several only by their number. The second case repeats the
// same player, so entries are counted without merging equal ones.
TEST_F(BreedRules, AFirstMeetingTellsWhoAndWhat) {
    const std::string olaf = R"({"na": "Olaf", "it": "itm0201", "itc": "3"})";
    for (auto [met, words] : {std::pair{olaf, "You met Olaf for the first time!\nYour gift: Space Bun × 3"},
                              {olaf + ", " + olaf, "You met 2 players\nfor the first time!"}}) {
        reply(R"({"ctt": {"pct": 1, "li": [)" + met + "]}}");
        open("breed_first_meet");
        EXPECT_EQ(text("txt_1"), words);
    }
}

// Turns a list into one string, so a single comparison covers both who is listed and in which
// order.
std::string initials(const tCandidates& list) {
    std::string letters;
    for (auto& one : list) letters += one.GetData()->name[0];
    return letters;
}

// Mira is a real friend with a beast of rarity 4; Bo has a machine of 2, Ada an insect of 5.
TEST_F(BreedRules, PartnersAreSortedAndRefined) {
    tUserBreed::Instance().sendSlotId = 1;
    tCandidates all = CollectRecords(kBegin);
    // A refine value of 0 drops nobody. Bits from different groups narrow the list together: 1 <<
    // 1 alone leaves "BA", and adding 1 << (12 + 5) leaves only "B".
    const struct {
        unsigned sort, order;
        uint32_t refine;
        const char* listed;
    } kCases[] = {
        {kByRarity, kAscending, 0, "BMA"},
        {kByRarity, kDescending, 0, "AMB"},
        {kByElement, 7, 0, "MAB"},
        {kByCost, kAscending, 0, "BMA"},
        {kByProgress, kDescending, 0, "BAM"},
        {9, kDescending, 0, "MBA"},
        {9, 0, 1 << 1, "BA"},
        {9, 0, 1 << 2, "MBA"},
        {9, 0, 1 << (4 + 3), "MA"},
        {9, 0, 1 << (12 + 5) | 1 << 1, "B"},
    };
    for (auto& one : kCases)
        EXPECT_EQ(initials(SortRecords(RefineRecords(all, one.refine), one.sort, one.order)), one.listed)
            << &one - kCases;

    // Without the mutation the descending list had A before M; now the ascending one has too, so
    // the option changes where a candidate ranks by progress.
    all[2].OptionValue(tBreedBitParam::kMiracleMutation);
    EXPECT_EQ(initials(SortRecords(all, kByProgress, kAscending)), "AMB");

    auto& friends = tFriend::Instance().friends;
    // An lbValue equal to the last login takes the partner off the list, while one lower keeps it.
    // Mira goes because she has no alien left.
    friends[0]->lbValue = friends[0]->lastLoginTime;
    friends[1]->lbValue = friends[1]->lastLoginTime - 1;
    tFriend::Instance().realFriends[0]->charas.clear();
    EXPECT_EQ(initials(CollectRecords(kBegin)), "A");
}

// Each letter is four samples along one axis: '+' and '-' swings, 'p' and 'm' weak ones, '.' rest.
std::string countsOf(std::string_view moves, double gap = 17e6) {
    RefPtr detector = CShakeDetector::create();
    std::string counts;
    // Joins the reported counts: "12" is a series of two, "11" two series of one.
    detector->SetListener([&](unsigned count) { counts += std::to_string(count); });
    detector->SetEnable(true);
    const std::map<char, double> kForces = {{'+', 1.8},  {'-', -1.8}, {'p', 0.9},
                                            {'m', -0.9}, {'.', 0},    {'2', 2}};
    // The clock runs on through all letters, so a rest is as long as its samples: "..." is 12
    // samples of 17e6 each.
    double time = 0;
    for (char move : moves)
        for (int i = 0; i < 4; ++i) detector->OnAcceleration({kForces.at(move), 0, 0, time += gap});
    return counts;
}

// Force in one direction or weak swings count nothing. A strong swing and its reverse count once,
// a second pair at once makes 2, and after a rest of three letters the count starts again at 1.
TEST_F(BreedRules, ShakesAreCounted) {
    const std::pair<const char*, const char*> kCases[] = {
        {"++++", ""}, {"pmpmpm", ""}, {"+-..", "1"}, {"+-+-", "12"}, {"+-...+-..", "11"}, {"--22", ""},
    };
    for (auto [moves, counts] : kCases) EXPECT_EQ(countsOf(moves), counts) << moves;
    EXPECT_EQ(countsOf("+-+-", 1e6), "") << "samples that come too fast are dropped";
}

TEST_F(BreedRules, AVibrationKeepsTheLongerTimeAndGoesWithItsScreen) {
    std::vector<int> asked;
    // Stands in for the call to the platform and notes each requested length in milliseconds.
    CJavaAccessor::RequestVibration.answerWith([&](int milliseconds) { asked.push_back(milliseconds); });
    RefPtr screen = Node::create();
    screen->addChild(CVibrator::create(1.25f));
    screen->addChild(CVibrator::create(0.5f));
    EXPECT_EQ(screen->getChildren().size(), 1);
    // Dropping the last reference destroys the screen and its vibrator, so the next one starts
    // afresh with 500. While the first still lived, the shorter request asked for 1250 again.
    screen = nullptr;
    frames(1);
    CVibrator::create(0.5f);
    EXPECT_EQ(asked, (std::vector{1250, 1250, 500}));
}

}  // namespace
