/*
 * Checks how a gacha picks from weighted names, how gachas are ordered, which ways to draw one
 * offers and which show its eggs bring. Two plain tests call the functions directly, while those
 * on Offers share its builders for details and eggs. offered() replaces the global buy counts
 * before it asks for the selection, so calls within one test do not add up.
 */
#include "game/data/master/chara/egg_param.h"
#include "game/data/user/goods/buy_count.h"
#include "game/data/user/goods/gacha.h"
#include "game/gacha/lottery/products.h"
#include "game/gacha/lottery/show.h"
#include "tests/support/game_test.h"
#include "tests/support/master_data.h"

using namespace CGachaTrait;

namespace {

TEST(Lots, TheFirstNameHasOneChanceMore) {
    // Blanks around a key are dropped, a part without its colon or equals sign is passed over, and
    // the second R5 does not replace the first.
    auto dictionary = CreateWeightDict(" R5 ={A:5/B:10/bad/C:85};R6;R5={Z:1}");
    ASSERT_EQ(dictionary.size(), 1u);
    // A name wins while the lot is not above the running sum of the weights 5, 15 and 100. So A
    // holds the six lots 0 to 5, B holds 6 to 15 and C the rest up to 99.
    for (auto [lot, name] : {std::pair{0, "A"}, {5, "A"}, {6, "B"}, {15, "B"}, {16, "C"}, {99, "C"}})
        EXPECT_EQ(DrawLots(dictionary["R5"], lot), name) << lot;
    EXPECT_EQ(DrawLots({}), "");
    EXPECT_EQ(DrawLots({{"A", 0}, {"B", 0}}), "A");
}

TEST(GachaOrder, PriorityComesFirstThenTheThirdLetterAndTheNumber) {
    MasterData tables(R"({"gacha_list2": {"*": {"Enable": 1, "Priority": 10},
        "gaA001": {}, "gaB001": {}, "gaA002": {}, "gaA000": {"Priority": 20}, "gaZ999": {"Priority": -1}}})");
    Gachas gachas;
    for (const char* id : {"gaZ999", "gaA001", "gaB001", "gaA002", "gaA000"})
        gachas.push_back(tGachaParam::Find(id));
    // Letters and numbers run downwards: B comes before A, and 002 before 001.
    EXPECT_EQ(idsOf(SortRecords(gachas)), "gaA000 gaB001 gaA002 gaA001 gaZ999");
}

struct Offers : GameTest {
    // The ids of what a gacha of this kind offers; "-" for one that is used up.
    static std::string offered(int8_t kind, std::vector<tGachaDetailParam> records,
                               std::map<std::string, int> bought) {
        tBuyCount::Instance().counts = std::move(bought);
        Details details;
        for (auto& record : records) details.push_back(&record);
        tGachaParam gacha{};
        gacha.kind = kind;
        std::string ids;
        for (auto* detail : CGachaPurchase::SelectRecords(gacha, details))
            ids += (detail ? detail->id : "-") + std::string(" ");
        return ids;
    }
    // Id and category are equal, so a key in bought fits whichever of them is looked up.
    static tGachaDetailParam way(const char* category, int limit, int next = 0) {
        tGachaDetailParam detail{};
        detail.id = category;
        detail.category = category;
        detail.limitCount = limit;
        detail.nextCount = next;
        return detail;
    }
    static Eggs eggsOf(size_t count, int best) {
        Eggs eggs(count, tEggParam::Find(1, 0));
        eggs.back() = tEggParam::Find(2, best);
        return eggs;
    }
    static std::set<std::string> directions(const Eggs& eggs, const char* own = nullptr) {
        std::set<std::string> drawn;
        // A letter with a share of one in twenty would be missed by all 150 draws about once in
        // 2,200 runs.
        for (int i = 0; i < 150; ++i) drawn.insert(nsGachaShow::SelectDirection(eggs, own));
        return drawn;
    }
};

TEST_F(Offers, EachKindChoosesItsWaysToDraw) {
    constexpr int kNormal = 0, kSteps = 1, kTutorial = 2, kCampaign = 11, kUnknown = 50;
    std::vector normal{way("2", 0), way("F1", 1), way("1", 0), way("F3", 1)};
    // F1 takes the place of 1 until it is used up, and F3 appears in neither list.
    EXPECT_EQ(offered(kNormal, normal, {}), "F1 2 ");
    EXPECT_EQ(offered(kNormal, normal, {{"F1", 1}}), "1 2 ");
    EXPECT_EQ(offered(kNormal, {way("1", 3), way("2", 5)}, {{"1", 3}}), "2 ");
    // A campaign keeps the place of a used-up way as a null, where the normal kind drops it.
    EXPECT_EQ(offered(kCampaign, {way("1", 3), way("2", 5)}, {{"1", 3}}), "- 2 ");
    EXPECT_EQ(offered(kCampaign, {way("1", 3), way("F1", 1)}, {{"F1", 1}}), "- ");
    EXPECT_EQ(offered(kCampaign, {way("F1", 1)}, {}), "F1 ");
    std::vector steps{way("S1", 0, 1), way("S2", 0, 1), way("S10", 0, 2)};
    // S10 has had one of the two draws in its nextCount, so it stays on offer although S2 has no
    // count at all.
    EXPECT_EQ(offered(kSteps, steps, {{"S1", 1}, {"S10", 1}}), "S10 ");
    EXPECT_EQ(offered(kSteps, steps, {{"S1", 1}, {"S2", 1}, {"S10", 2}}), "");
    EXPECT_EQ(offered(kTutorial, {way("1", 1), way("2", 1)}, {{"1", 1}}), "- ");
    EXPECT_EQ(offered(kUnknown, normal, {}), "2 F1 1 F3 ");
}

TEST_F(Offers, TheServersTextsFillTheBalloonsThatAreFree) {
    using Texts = std::array<std::string, 3>;
    tUserGacha::Instance().extends = {{"1", {"a", "b"}}};
    tGachaDetailParam detail = way("1", 0);
    detail.decision[0] = "one[BR]two";
    EXPECT_EQ(CGachaPurchase::MakePopTexts(detail), (Texts{"two", "$c{YELLOW}a", "$c{YELLOW}b"}));
    detail.decision[1] = "three";
    // With two balloons taken, the server's second text finds no place and is left out.
    EXPECT_EQ(CGachaPurchase::MakePopTexts(detail), (Texts{"two", "three", "$c{YELLOW}a"}));
}

TEST_F(Offers, TheShowFollowsTheBestEgg) {
    using Letters = std::set<std::string>;
    EXPECT_EQ(directions(eggsOf(10, 3)), Letters{"X"});
    EXPECT_EQ(directions(eggsOf(1, 3)), (Letters{"A", "B"}));
    EXPECT_EQ(directions(eggsOf(1, 5)), (Letters{"C", "D", "E", "F"}));
    EXPECT_EQ(directions(eggsOf(7, 4)), Letters{"X"});
    EXPECT_EQ(directions(eggsOf(7, 4), "R5={Q:1}"), Letters{"Q"});
    EXPECT_EQ(directions(eggsOf(10, 2)), Letters{""});

    // With ten eggs the best one is lowered from 6 to 2 under "E", while five eggs stay as they
    // are.
    EXPECT_EQ(nsGachaShow::RestrictRecords(eggsOf(10, 6), "E"), eggsOf(10, 2));
    EXPECT_EQ(nsGachaShow::RestrictRecords(eggsOf(5, 6), "E"), eggsOf(5, 6));
    EXPECT_TRUE(nsGachaShow::CreateDirectionDict("F", 1).goldAtArrival);
    EXPECT_EQ(nsGachaShow::CreateDirectionDict("F", 10), nsGachaShow::tStaging{});
    EXPECT_EQ(nsGachaShow::CreateDirectionDict("", 10), nsGachaShow::tStaging{});
}

}  // namespace
