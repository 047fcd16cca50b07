// The screens after a quest: their order, their counts, and what taps do to them.
#include <gmock/gmock.h>

#include <random>

#include "engine/input/event_dispatcher.h"
#include "engine/platform/view.h"
#include "game/app/base/flow/call.h"
#include "game/app/scene/scene_manager.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/chara/library.h"
#include "game/data/user/menu_temp.h"
#include "game/data/user/quest/colosseum.h"
#include "game/quest/result/level_count.h"
#include "tests/support/game_test.h"

namespace {

using Names = std::vector<std::string>;

TEST(LevelCount, EndsAlikeWhetherItIsWatchedOrSkipped) {
    struct Case {
        unsigned exp, gain, perLevel, level, rest;
    };
    // From level 1 of 5; level n needs n times `perLevel`.
    const Case cases[] = {{10, 20, 100, 1, 30}, {90, 10, 100, 2, 0},   {90, 260, 100, 3, 50},
                          {0, 2, 1, 2, 1},      {0, ~0u, 100, 5, 500}, {0, 7, 0, 5, 0}};
    // For the third case 90 + 260 = 350: level 1 takes 100, level 2 takes 200, and 50 remain at
    // level 3. The second fills level 1 exactly and so ends at level 2 with 0. The largest gain
    // stops at the top level with its 500 full, and levels that need nothing must still come to an
    // end there.
    for (const Case& each : cases) {
        for (bool skipped : {false, true}) {
            CLevelCount count(1, each.exp, each.gain, 5,
                              [&](unsigned level) { return level * each.perLevel; });
            // A skipped count gets four steps before it is finished, so it is cut off on its way.
            // A watched one has at most 999 steps, which keeps a count that never ends from
            // hanging the test.
            int frames = 0;
            while (!count.IsOver() && ++frames < (skipped ? 5 : 1000)) count.Advance(1 / 60.0f);
            if (skipped) count.Finish();
            EXPECT_TRUE(count.IsOver());
            EXPECT_EQ(count.Level(), each.level) << each.gain;
            // Watching may leave a fraction in the count, while Finish() has to hit the number
            // exactly.
            EXPECT_NEAR(count.Exp(), each.rest, skipped ? 0 : 1) << each.gain;
        }
    }
}

struct Results : GameTest {
    // A rank more, the last two stars, luck, and among thirteen rewards a new alien and a known one.
    Results() {
        patience = 20;
        // The old status has to be remembered before the reply overwrites it, since the rank
        // screen shows both: 24 before and 25 after.
        CMenuTemp::Instance().MemoryMyUserStatus();
        CMenuTemp::Instance().SetQuestCharaData(0);
        std::string buns;
        // Ten of these and the three rewards written out below make the thirteen that "ct"
        // announces.
        for (int i = 0; i < 10; ++i) buns += R"(, {"ty": "0", "id": "itm0201", "nu": "2"})";
        reply(
            R"({"status": {"lv": "25", "exp": "188", "st": 76, "stm": 44, "stu": "$now", "ms": 30, "bms": 10, "fm": 32},
            "qurlt": {"gol": "12345", "ex": "500", "ex1": "4000", "ex2": "30", "ex3": "0", "s1": 2, "s2": 1, "s3": 1, "cid": "itm0002", "cnu": 1},
            "qlr": {"ct": 1, "li": [{"na": "Captain", "ca": "cha0002", "lu": 12, "irw": 1, "rwd": {"ct": 1, "rl": [{"ty": "0", "id": "itm0211", "nu": "3"}]}}]},
            "qrwd": {"ct": "13", "rl": [{"ty": "0", "id": "itm0002", "nu": "1", "rt": 2}, {"ty": "1", "id": "cha0005", "sl": 7, "ne": 1},
                                        {"ty": "1", "id": "cha0019", "sl": 9, "rt": 1})" +
            buns + "]}}");
        open("glbg");
    }

    void begin(const std::string& worldId, const std::string& stageId, tQuestGameData::tResult result) {
        // The chain's first screen is opened last, when the quest already says where and how it
        // ended.
        quest.worldId = worldId;
        quest.stageId = stageId;
        quest.battleValue = result;
        open("menu_resulttop");
    }
    // The screens that come up until the results are over, without "menu_result". `play` runs on every frame.
    Names watch(const std::function<void()>& play) {
        Names seen;
        size_t depth = 0;
        auto onlooker = CAppCall::RegistUpdate([&] {
            // A screen counts only when the stack has grown since the last frame, so one that
            // merely comes to light again under a closed one is not noted twice. A screen that
            // takes another's place at the same depth is not noted either.
            size_t before = std::exchange(depth, CSceneManager::CollectSceneNames().size());
            if (depth > before && scene() != "menu_resulttop" && scene() != "menu_resultsetup")
                seen.push_back(scene().substr(11));
        });
        waitUntil("the end of the results", [&] {
            play();
            return scene() == "glbg";
        });
        // The onlooker refers to local variables of this function, so it must be gone before they
        // are.
        CAppCall::UnRegistUpdate(onlooker);
        return seen;
    }

    tQuestGameData& quest = tQuestGameData::Instance();
};

TEST_F(Results, TellEverythingToWhoWaits) {
    begin("wrd010002", "stg01000203", tQuestGameData::Won);
    waitFor("img_reward_stamp");
    waitFor("txt_item_num=x3");
    wait(0.6f);
    picture("stars");
    EXPECT_EQ(text("txt_mtittle_2"), "Insects only");
    EXPECT_EQ(text("txt_caption_3"), "Win within 2 mins");
    EXPECT_TRUE(sees("img_star_2") && sees("img_star_3"));
    tapAt({320, 568});

    waitFor("txt_exp_2");
    // The count starts from the old state. 7500 and the 500 won make 8000; rank 24 takes 7812 of
    // them, and the 188 left are what the rank screen shows next.
    EXPECT_EQ(text("txt_exp_2"), "7500/7812");
    waitForScene("menu_resultrankup");
    wait(0.3f);
    picture("rank");
    EXPECT_EQ(text("txt_exp_2").substr(0, 4), "188/");
    // Stamina may stand above its maximum, and must be shown so rather than cut to 44.
    EXPECT_EQ(text("txt_stamina_2"), "76/44");
    EXPECT_EQ(text("panel_window_1/txt_lv_num"), "24");
    // Two numbers joined, 31 before and 32 after.
    EXPECT_EQ(text("img_txtbg_2/txt_before_num") + text("img_txtbg_2/txt_after_num"), "3132");
    tap("button_1");
    waitForScene("menu_resultexperience");
    wait(0.2f);
    picture("experience");
    tapAt({320, 568});

    waitForScene("menu_resultappear");
    EXPECT_EQ(text("txt_gold_num"), "12,345");
    // Each round taps first and then looks, so the alien's scene is left by however many taps it
    // takes.
    waitUntil("the alien's end", [this] { return tapAt({320, 568}), scene() != "menu_resultappear"; });
    waitUntil("all rewards", [this] { return count("panel_anim_node") == 13; });
    wait(1);
    picture("rewards");
    tap("panel_touch_area");
    waitForScene("glbg");
}

TEST_F(Results, WildTapsLoseNoScreenAndShowNoneTwice) {
    // The fixed seed gives the same row of numbers on every run.
    std::mt19937 random(7);
    begin("wrd010002", "stg01000203", tQuestGameData::Won);
    bool isDown = false;
    Vec2 place;
    Names seen = watch([&] {
        // About half of the frames pass without a touch, so presses and releases last for varying
        // times and may begin on one screen and end on the next.
        if (random() % 2) return;
        // The place is drawn only for a press, and the release keeps it, so each pair is a tap and
        // not a drag.
        if (!isDown) place = Vec2(200 + random() % 240, 160 + random() % 220);
        isDown = !isDown;
        EventDispatcher::get().touchInView(isDown ? TouchPhase::Began : TouchPhase::Ended, 0,
                                           View::get()->toView(place));
    });
    // Equality checks both promises at once: a lost screen would be missing, and one opened twice
    // would stand here twice.
    EXPECT_EQ(seen, (Names{"specialreward", "experience", "rankup", "reward", "appear", "scheduler"}));
}

TEST_F(Results, ALargePartyHasAPlaceForEach) {
    CMenuTemp::Instance().SetQuestCharaData(tDeckData{{5, 6, 7, 8}});
    quest.worldId = "wrd020010";
    open("menu_resultexperience");
    wait(0.5f);
    EXPECT_EQ(count("txt_alien_name"), 4u);
    // The tap must really cut the counts short, for waiting them out would exceed this limit.
    patience = 2;  // less than the counts take by themselves
    waitUntil("the rank", [this] { return tapAt({320, 1100}), scene() == "menu_resultrankup"; });
    tap("button_1");
    wait(0.3f);
}

TEST_F(Results, AStrangerWhoHelpedAndANewShipComeLast) {
    quest.worldId = "wrd010002";
    quest.failureHelpers = tFriend::Instance().visitors;
    // One entry is enough to call for the ship's dialog, which has to wait until the friend
    // request is closed.
    tUserLibrary::Instance().classUps.resize(1);
    open("menu_resultscheduler");
    waitForScene("menu_friendrequest");
    for (size_t row = 0; row < count("menu_friendrequest/button_2"); ++row)
        tap("menu_friendrequest/button_2[" + std::to_string(row) + "]");  // no
    tap("menu_friendrequest/button_back");
    waitForScene("spaceship_classup_dialog");
    tap("spaceship_classup_dialog/button_1");
    waitForScene("glbg");
}

// The screens are written as watch() gives them, without "menu_result". The stage may be empty
// where the world alone decides.
struct Kind {
    const char *world, *stage;
    tQuestGameData::tResult result;
    Names screens;
};
struct ResultOrder : Results, testing::WithParamInterface<Kind> {};
// The same world can lead to quite different chains: a defeat in wrd020007 shows one screen, a
// victory four. The boss reward comes twice because the test below gives the event two reward ids.
INSTANTIATE_TEST_SUITE_P(
    Kinds, ResultOrder,
    testing::Values(
        Kind{"wrd020002",
             "stg02000201",
             tQuestGameData::Won,
             {"specialreward", "experience", "reward", "scheduler", "bosspoint", "bossreward", "bossreward"}},
        Kind{"wrd020006",
             "",
             tQuestGameData::Won,
             {"experience", "reward", "scheduler", "challengepoint", "challengereward"}},
        Kind{"wrd020007", "", tQuestGameData::Lost, {"colosseumlose"}},
        Kind{"wrd020007", "", tQuestGameData::Won, {"experience", "reward", "scheduler", "colosseumwin"}},
        Kind{"wrd020009", "stg02000901", tQuestGameData::Lost, {"raidbosspoint", "scheduler"}},
        Kind{"wrd020010",
             "",
             tQuestGameData::Won,
             {"experience", "reward", "scheduler", "towerchallengewin", "towerchallengereward"}}));

TEST_P(ResultOrder, DependsOnTheKindOfWorld) {
    // Only their order counts here.
    standIn({"menu_resultspecialreward", "menu_resultexperience", "menu_resultbosspoint",
             "menu_resultbossreward", "menu_resultchallengepoint", "menu_resultchallengereward",
             "menu_resultcolosseumlose", "menu_resultcolosseumwin", "menu_resultraidbosspoint",
             "menu_resulttowerchallengewin", "menu_resulttowerchallengereward"});
    // Without rewards no alien can appear, so that screen is missing from the expected names. The
    // data of every kind of event is filled in each time, which leaves the choice of screens to
    // the world, the stage and the outcome.
    quest.rewards.clear();
    quest.bossEvent = {.isEnd = true, .rewardIds = {"a", "b"}};
    quest.challengeEvent.isEnd = true;
    tColosseumData::Instance().total = 5;
    begin(GetParam().world, GetParam().stage, GetParam().result);
    Names seen = watch([this] {
        const std::set<std::string> kReal = {"glbg", "menu_resulttop", "menu_resultsetup",
                                             "menu_resultscheduler"};
        if (scene() == "menu_resultreward")
            tapAt({320, 200});
        else if (!kReal.contains(scene()))
            CSceneManager::_PopStable(nullptr, /*showBelow=*/true);
    });
    EXPECT_EQ(seen, GetParam().screens);
}

}  // namespace
