// What the screens of events, raids and the colosseum take over from those of quests.
#include "game/app/scene/scene_manager.h"
#include "game/chara/deck/deck_design.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/rules/chara/original_status.h"
#include "game/data/user/chara/chara.h"
#include "game/menu/routes/params/quest/event_stages.h"
#include "game/quest/move_loading_bar.h"
#include "game/quest/quest_trait.h"
#include "tests/support/game_test.h"

namespace {

// The member place is initialised before the constructor's body runs, although it is declared
// below it, so the body can already register and position it.
struct DeckView : GameTest {
    DeckView() {
        reply(R"({"status": {"dpc": 3}})");
        CSceneManager::AddToStable(place.get());
        place->setPosition(50, 300);
    }
    RefPtr<Layout> place = Layout::create();
};

TEST_F(DeckView, OfOneDeckShowsItsPowerAndWhoHasABonus) {
    CDeckSelectDesignOnly decks;
    decks.Init(place.get(), place.get(), {.deck = 1, .design = CDeckSelectDesign::kPower}, "fef_tailwind",
               "wrd020001");
    frames(2);
    EXPECT_EQ(text("txt_deck"), "Party 2");
    EXPECT_EQ(decks.GetNowDeckCharaIDs(), (std::vector<std::string>{"cha0003", "cha0154", "cha0091"}));
    // The three labels are joined, so the test pins the two bonuses and their order; the remaining
    // label has to be empty.
    EXPECT_EQ(text("img_damage1") + text("img_damage2") + text("img_damage3"), "50.0x30.0x");
    EXPECT_FALSE(sees("button_scroll2") || sees("checkbox") || sees("txt_condition_up"));

    int power = 0;
    // The expected power is worked out from the same rules and not typed in: strength plus hit
    // points of the three members, read after the DNA has been counted in.
    for (int slot : {5, 6, 4}) {
        CCharaOriginalStatus status(*tUserChara::Instance().GetUserCharaBySlotId(slot));
        status.CalcDNAParamForMenu();
        power += status.Strength_Final() + status.HitPoint_Final();
    }
    EXPECT_EQ(text("txt_totalpower_num"), std::to_string(power));
    picture("one");
    // The swipe covers 400 to the left, yet the index stays 1, because this variant shows one deck
    // and does not turn to its neighbours.
    drag({500, 600}, {100, 600});
    wait(0.5f);
    EXPECT_EQ(decks.GetCurrentIndex(), 1);
}

TEST_F(DeckView, MoreThanThreeFieldEffectsTakeTurns) {
    CDeckSelectDesign decks;
    // Four of the five names give lines to the second member. Three fit at a time, so the display
    // goes from 3 to 1 after three seconds and back to 3 after three more.
    decks.Init(place.get(), place.get(), {}, "fef_tailwind|fef_tailwind|nothing|fef_tailwind|fef_insects");
    auto linesOf = [this](const std::string& slot) { return count(slot + "/img_frm"); };
    frames(2);
    picture("three");
    EXPECT_EQ(linesOf("scroll_status_2"), 3u);
    wait(3);
    EXPECT_EQ(linesOf("scroll_status_1"), 3u) << "no insect";
    EXPECT_EQ(linesOf("scroll_status_2"), 1u);
    EXPECT_EQ(text("scroll_status_2/txt_condition_up"), "Attack up");
    wait(3);
    EXPECT_EQ(linesOf("scroll_status_2"), 3u);
}

TEST_F(GameTest, StaminaIsOfferedOnlyWhereItWouldHelp) {
    open("test_blank");
    int runs = 0;
    // The numbers act as cost, stamina at hand and maximum. 5 of 5 runs at once, even above a
    // maximum of 4. With 4 of 5, a refill to 5 would help and is offered; with a maximum of 4 it
    // would not, so a message comes instead.
    EXPECT_TRUE(CQuestTrait::TryExecute(5, 5, 4, nullptr, [&] { ++runs; }));
    EXPECT_FALSE(CQuestTrait::TryExecute(5, 4, 5, nullptr, [&] { ++runs; }));
    waitForScene("menu_shopstaminaconfirm");
    EXPECT_FALSE(CQuestTrait::TryExecute(5, 4, 4, nullptr, [&] { ++runs; }));
    waitForScene("messagebox");
    EXPECT_EQ(runs, 1);
}

TEST(MovingBar, NeverPassesItsTotal) {
    ReleasePool pool;
    CMoveLoadingBar* bar = CMoveLoadingBar::create(800, 100, 2, nullptr);
    // The calls are alike, but the bar moves on with each one, so the order of the expected values
    // matters. The fourth call shows that it stays at 800.
    for (float expected : {0, 700, 800, 800})
        EXPECT_FLOAT_EQ(bar->CalcBar(1, nullptr, CMoveLoadingBar::kSilent), expected);
    EXPECT_EQ(CMoveLoadingBar::create(800, 0, 0, nullptr)->CalcBar(1, nullptr, CMoveLoadingBar::kSilent),
              800);
}

TEST(EventStages, TheKindOfTheWorldChoosesTheScreenBeforeItsRanking) {
    const std::tuple<int, const char*, const char*> kCases[] = {
        {1, nullptr, "menu_simpleevent_stageselect"},
        {1, "rnk", "menu_rankingevent_stageselect"},
        {6, "rnk", "menu_challengeevent_stageselect"},
        {10, "rnk", "menu_towerchallenge_invoker"},
    };
    for (auto [kind, ranking, scene] : kCases) {
        tWorldParam world{};
        world.eventType = kind;
        // The ranking decides only for kind 1; kinds 6 and 10 have their own screens even with a
        // ranking id. With no world at all, the simple event's screen is the fallback.
        world.rankingId = ranking;
        EXPECT_STREQ(tEventStages{&world}.GetSceneName(), scene);
    }
    EXPECT_STREQ(tEventStages{}.GetSceneName(), "menu_simpleevent_stageselect");
}

}  // namespace
