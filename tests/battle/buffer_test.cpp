// How long buffers last, when they act, and who may have them.
#include "game/battle/script/buffer.h"

#include "game/app/base/text/text_format.h"
#include "game/battle/rules/attributes.h"
#include "tests/battle/arena.h"

namespace {

struct Buffers : Arena {
    Buffers() {
        // The row "*" gives the others 3 seconds and no ticks. "up" and "down" change the same
        // parameter and so are of one kind, while "fast" changes another.
        load(
            {.enemies = R"("ene_odd": {"Hp": 1234})",
             .abilities =
                 R"("up": {"Kind": 1, "TargetParam": 1, "Amount": 500}, "down": {"Kind": 1, "TargetParam": 1, "Amount": -70},
                              "fast": {"Kind": 1, "TargetParam": 3, "Amount": 50})",
             .buffers = R"("*": {"Time": 3000, "Interval": -1},
                            "up": {"AbilityId": "up", "Script": "red"}, "down": {"AbilityId": "down"},
                            "fast": {"AbilityId": "fast", "Interval": 0, "Script": "broken"},
                            "ticking": {"Interval": 500, "Script": "counting"})"});
        files.write("lua/buffer/red.lua", "function begin() luaSetColor(gInstance, 255, 0, 0) end");
        // The begin call lacks its colour and fails. The exec would leave a nearly black tint,
        // which would betray a tick that should not happen.
        files.write("lua/buffer/broken.lua",
                    "function begin() luaSetColor(gInstance) end function exec() luaSetColor(gInstance, 1, "
                    "1, 1) end");
        // The number of ticks becomes the red part of the tint, where a test can read it.
        files.write("lua/buffer/counting.lua",
                    "n = 0 function exec() n = n + 1 luaSetColor(gInstance, n, 0, 0) end");
    }
    // Nobody is named as the giver.
    static bool add(Box* box, const char* id) { return box->RequestAddBuffer(tBuffParam::Find(id), nullptr); }
    static Color3 tint(Box* box) { return box->getChildren().front()->getColor(); }
};

TEST_F(Buffers, ActAtOnceAndEndOnTheMillisecond) {
    Box* box = ally();
    add(box, "up");
    EXPECT_EQ(box->AttackPoint(), 10500);
    // The first step after adding does not age a buffer, however long it is; other tests spend a
    // step(0) on this.
    step(9);  // it is not in the list yet
    // Half a millisecond short of the 3000; the next step brings the sum to 3001.
    step(2.9995f);
    EXPECT_EQ(box->AttackPoint(), 10500);
    EXPECT_EQ(tint(box), Color3::kRed);
    step(0.0015f);
    EXPECT_EQ(box->AttackPoint(), 10000);
    EXPECT_EQ(tint(box), Color3::kWhite);
    EXPECT_TRUE(box->BufferList().empty());
}

TEST_F(Buffers, ReplaceThoseOfTheirKind) {
    Box* box = ally();
    add(box, "up");
    add(box, "fast");
    step(0);
    step(2);
    add(box, "up");
    add(box, "down");
    // 10000 - 70: "down" has pushed out both the old and the new "up", and no 500 is left.
    EXPECT_EQ(box->AttackPoint(), 9930);
    step(0);
    EXPECT_EQ(box->BufferList().size(), 2u);
    EXPECT_EQ(box->MoveSpeed(), 150) << "in spite of its faulty script";
    EXPECT_EQ(tint(box), Color3::kWhite) << "an interval of 0 never ticks";
    // "fast" is now 4 seconds old and over, while "down" has had 2 of its 3. Replacing "up" did
    // not renew its neighbour.
    step(2);
    EXPECT_EQ(box->AttackPoint(), 9930);
    EXPECT_EQ(box->MoveSpeed(), 100);
    step(1);
    EXPECT_EQ(box->AttackPoint(), 10000);
}

TEST_F(Buffers, CatchUpOnTheirTicksAndCarryTheRestOver) {
    Box* box = ally();
    add(box, "ticking");
    step(0);
    // 1.25 seconds hold two ticks of 0.5 and leave 0.25 over. The next 0.125 makes 0.375, still
    // too little, and the last fills the third tick.
    for (auto [time, ticks] : {std::pair{1.25f, 2}, {0.125f, 2}, {0.125f, 3}}) {
        step(time);
        step(0);
        EXPECT_EQ(tint(box).r, ticks);
    }
}

TEST_F(Buffers, PoisonTakesAFiftiethAtOnceAndEverySecond) {
    Box* box = ally("ene_odd");
    box->RequestAbnormalRegist(kPoison, foe("ene_water"));
    // 1234 / 50 is 24.68, cut to 24.
    EXPECT_EQ(box->HitPoint(), 1234 - 24);
    step(0.5f, 10);
    // One bite at once and three at 1, 2 and 3 seconds; the last falls together with the end of
    // the poison and still counts.
    EXPECT_EQ(box->HitPoint(), 1234 - 4 * 24);
    EXPECT_FALSE(box->IsAbnormal());
}

TEST_F(Buffers, BothSidesChangeHowLongAStunLasts) {
    const struct {
        tParamOne::tPair given, taken;
        int milliseconds;
    } kCases[] = {{{0, 0}, {-500, 5000}, 2250},
                  {{1000, 5000}, {-500, 0}, 4000},
                  {{-9000, 0}, {100, 0}, 100},
                  {{0, 0}, {0, -20000}, 0}};
    for (auto& one : kCases) {
        Box *giver = foe(), *box = ally();
        giver->bonus().extras[tParamOne::kStunTimeGiven] = one.given;
        box->bonus().extras[tParamOne::kStunTimeTaken] = one.taken;
        // Both need it, since each side's bonus has a part in the result.
        for (Box* each : {giver, box}) each->CalcCommonStatus();
        box->RequestAbnormalRegist(kStun, giver);
        EXPECT_EQ(box->BufferList().at(0)->ExecTime(), one.milliseconds);
    }
}

TEST_F(Buffers, TheirConditionsCountOthersButNoHelpers) {
    // This load replaces the tables of the fixture, so its buffers are gone here; the conditions
    // use records built by hand.
    load({.enemies = R"("ene_raid": {"Type": 5})"});
    Box* owner = ally("ene_fire");
    ally("ene_fire");
    // It shares the element of its neighbours, so it would raise the counts if helpers were
    // included.
    ally("ene_fire")->type = kHelper;
    ally("ene_wood")->RequestAbnormalRegist(kStun, nullptr);
    foe("ene_fire");
    foe("ene_raid");
    constexpr struct {
        int range, row, count;
    } kCases[] = {{0, 1, 1}, {0, 2, 0}, {1, 1, 0}, {2, 1, 0},  {3, 1, 1},   {5, 9, 1},  {4, 8, 0},
                  {6, 1, 2}, {9, 1, 3}, {9, 0, 0}, {8, 21, 0}, {10, 16, 4}, {10, 5, 3}, {11, 1, 0}};
    for (auto [range, row, count] : kCases) {
        // The two bindings are copied in by name, as not every compiler lets a lambda capture them
        // directly.
        auto holds = [&, range = range, row = row](int comparison, int threshold) {
            // Starts from zeros, so that only the fields set below decide.
            tBuffParam record{};
            record.condition = 1;
            record.conditionRange = range;
            record.conditionRow = row;
            record.comparison = comparison;
            record.conditionThreshold = threshold;
            return nsCondition::gCheck(&record, owner);
        };
        SCOPED_TRACE(FormatText("range %d, row %d", range, row));
        // The threshold is the expected count itself: comparisons 0 and 1 accept equality, 2, 3
        // and 4 refuse it.
        EXPECT_TRUE(holds(0, count) && holds(1, count));
        EXPECT_FALSE(holds(2, count) || holds(3, count) || holds(4, count));
    }
}

}  // namespace
