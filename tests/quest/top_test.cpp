// The list of planets and events, a stage's details, and the choice of the deck.
#include <gmock/gmock.h>

#include "engine/ui/widgets.h"
#include "game/data/device/save_data.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/quest/quest.h"
#include "game/menu/routes/params/quest/quest_top.h"
#include "game/menu/tutorial/tutorial_widget.h"
#include "game/quest/quest_trait.h"
#include "tests/quest/quest_test.h"

namespace {

using QuestTop = QuestTest;

TEST_F(QuestTop, EachKindOfEventLeadsToItsOwnScreenAndAnAnnouncedOneNowhere) {
    setItem("itm0031", 2);
    show("menu_quest_top");
    EXPECT_EQ(text("panel_1[0]/txt_planet"), "Chirpia");
    EXPECT_EQ(text("txt_pop"), "Half AP on Mossmoon!");
    picture("planets");
    tap("button_sort_2");
    EXPECT_FALSE(sees("txt_pop"));
    EXPECT_EQ(text("panel_1[0]/txt_ato"), "8 days left");
    // The chosen tab is stored counting from zero, so the second button gives 1.
    EXPECT_EQ(tSaveData::Instance().GetQuestTab(), 1u);
    picture("events");
    tap("panel_1[2]/img_banner");
    tap("menu_rankingevent_stageselect/button_back");  // its places arrive while it is still growing
    waitForScene("menu_quest_top");
    wait(0.5f);
    for (int i = 0; i < 2; ++i) drag({320, 250}, {320, 750});
    wait(1);
    picture("closed");
    EXPECT_EQ(text("txt_ticket_num"), "2");
    // Only the beginning of the date is compared; the label's whole text is printed if it differs.
    EXPECT_TRUE(text("txt_lock").starts_with("Begins 01/1")) << text("txt_lock");
    // The announced event is touched at its place on the screen, and the scene has to be the same
    // after a moment.
    tapAt(find("txt_lock")->getWorldBox().center());
    wait(0.3f);
    EXPECT_EQ(scene(), "menu_quest_top");
    tap("panel_1=Tickets/img_banner");
    tap("menu_event_unlockdialog/button_2");
    waitForScene("menu_quest_top");
    EXPECT_TRUE(sees("txt_lock"));
    // The list stays open while the clock jumps. It has to notice by itself, within a few frames,
    // that an event has begun, and later that none is left.
    skip(2 * kDay);
    frames(3);
    EXPECT_FALSE(sees("txt_lock")) << "it has begun";
    EXPECT_FALSE(sees("txt_empty"));
    skip(30 * kDay);
    frames(3);
    EXPECT_TRUE(sees("txt_empty"));
}

TEST_F(QuestTop, AWorldThatBelongsToNoEventIsAlwaysOpen) {
    // The master record is changed in memory before the screen opens. Without an event there is
    // neither a beginning nor an end to show, so the banner has no lock and no days left, but it
    // can still have a badge.
    const_cast<tWorldParam*>(tWorldParam::Find("wrd020001"))->eventId = nullptr;
    show("menu_quest_top");
    tap("button_sort_2");
    wait(0.3f);
    picture("events");
    const std::string banner = "panel_1[3]/";
    EXPECT_TRUE(sees(banner + "img_bdg"));
    EXPECT_FALSE(sees(banner + "txt_lock") || sees(banner + "txt_ato"));
    tap(banner + "img_banner");
    waitFor("panel_1=Bun storm/button_quest");
    EXPECT_FALSE(sees("txt_ato"));
}

TEST_F(QuestTop, TheBadgeGoesWhenEveryRunningEventWasSeen) {
    show("menu_quest_top");
    EXPECT_TRUE(sees("button_sort_2/img_bdg"));
    // The worlds are marked as seen while the list is open. The detour over a map opens the list
    // anew, and the badge is judged again.
    for (auto* id : {"wrd020001", "wrd020002", "wrd020006", "wrd020010"})
        CQuestTrait::Memorize(tWorldParam::Find(id));
    tap("panel_1=Chirpia/panel_touch");
    tap("menu_map/button_back");
    waitForScene("menu_quest_top");
    // The button is checked first, so that a missing badge can't simply mean a missing button.
    EXPECT_TRUE(sees("button_sort_2"));
    EXPECT_FALSE(sees("button_sort_2/img_bdg"));
}

TEST_F(QuestTop, OneCampaignIsToldThereAndTheOthersOnTheirMaps) {
    // At level 10 the campaign for ranks up to 20 applies and takes the one place on this screen.
    // The campaign that was told here in the first test moves to the map of its planet.
    change(R"({"status": {"lv": "10"}})");
    show("menu_quest_top");
    EXPECT_EQ(text("txt_pop"), "Double EXP up to rank 20!");
    toMap("Mossmoon");
    EXPECT_EQ(text("panel_campaign/txt_bonus"), "Half AP on Mossmoon!");
}

TEST_F(QuestTop, TheShortcutOpensTheShopsBestOffer) {
    // The offer ends an hour after the present time, so it is still running when the button is
    // tapped and its question opens directly.
    reply(R"({"lig": {"ct": 1, "li": [{"id": "gem0100", "lt": "$now+3600"}]}})");
    show("menu_quest_top");
    tap("panel_shop_node/button_shop");
    waitForScene("menu_shopgemconfirm");
}

TEST_F(QuestTop, ANewPlanetIsToldBeforeTheBackKeyWorks) {
    show("test_blank");
    open("menu_quest_top", CQuestTopParam::create(tQuestTop::kNormal, tWorldParam::Find("wrd010002")));
    wait(0.5f);
    EXPECT_EQ(text("txt_main"), "The new planet\nChirpia\nhas been unlocked.");
    // While the message is open, the back key must not leave the screen. It works again once
    // button_1 has closed the message.
    back();
    wait(0.5f);
    EXPECT_EQ(scene(), "menu_quest_top");
    tap("button_1");
    wait(0.5f);
    back();
    waitUntil("the way home", [this] { return scene() != "menu_quest_top"; });
}

struct StageDetail : QuestTest {
    void showStage(const std::string& id) { show("menu_questsolomultiselect", id); }
};

TEST_F(StageDetail, ShowsStarsDropsAndTheLoweredCost) {
    toMap("Mossmoon");
    tapStage(6);
    waitForScene("menu_questsolomultiselect");
    wait(0.5f);
    EXPECT_EQ(text("txt_stage"), "The hill has a lord");
    EXPECT_EQ(text("txt_stm_num"), "2") << "half of 3, rounded up";
    EXPECT_EQ(text("txt_clear3"), "Win within 2 mins");
    EXPECT_EQ(pictureOf("img_icn_str1"), "icn_acv01.png");
    EXPECT_EQ(pictureOf("img_icn_str2"), "icn_acv02.png");
    EXPECT_TRUE(sees("img_pop_start"));
    picture("boss");

    // Holding a drop, not tapping it, opens its details. The return to the stage must not add the
    // drops to the row again.
    hold("panel_2", 0.7f);
    waitForScene("itemdetail");
    tap("itemdetail/button_1");
    waitForScene("menu_questsolomultiselect");
    EXPECT_EQ(count("img_itm"), 2u) << "not twice as many";
}

TEST_F(StageDetail, ALongRowOfDropsIsMovedToItsEnd) {
    showStage("stg01000304");
    EXPECT_FALSE(sees("button_scroll1"));
    // Nine drops with five in view leave four steps. The last one has index 8, and its middle ends
    // up 44 inside the right edge, give or take 2.
    for (int i = 0; i < 4; ++i) {  // seven of its own and two of the raid, five in view
        tap("button_scroll2");
        wait(0.5f);
    }
    picture("drops");
    EXPECT_FALSE(sees("button_scroll2"));
    EXPECT_NEAR(find("img_itm[8]")->getWorldBox().midX(), find("scrollview_1")->getWorldBox().maxX() - 44, 2);
}

TEST_F(StageDetail, AChallengeShowsItsStepAndStartsItsOwnBattle) {
    // The challenge has to be chosen before the scene opens, since the scene is given the id of
    // the world and not that of a stage.
    tQuestGameData::Instance().challengeId = "evc00002";
    showStage("wrd020006");
    picture("challenge");
    EXPECT_EQ(text("txt_stage"), "Third pebble");
    EXPECT_EQ(tSaveData::Instance().GetBeforeChallengeWins(), 3u);
    server.reply("challengestart/start", "{}");
    tap("button_1");
    // Moves on to the second deck. The request counts decks from zero and therefore has to carry
    // 1; the pattern accepts it with or without a quotation mark.
    tap("menu_deckselect/button_scroll2");
    wait(0.5f);
    tap("button");
    waitForScene("battle_challenge");
    EXPECT_EQ(CSceneManager::CollectSceneNames().size(), 3u);
    EXPECT_THAT(server.requests().back(), testing::ContainsRegex("evc00002.*\"dec\":\"?1"));
}

TEST_F(StageDetail, ARaidAddsItsMarkAndItsDrops) {
    // The raid is running for both stages, but the mark belongs only to the planet where it takes
    // place. The second stage shows the mark, and its help opens from there.
    change(R"({"rdhm": {"eve": "evt_raid"}})");
    showStage("stg01000101");
    EXPECT_EQ(text("txt_boss"), "Aliens");
    EXPECT_FALSE(sees("img_raidboss")) << "not on this planet";
    back();
    waitForScene("glmenu");
    showStage("stg01000203");
    EXPECT_EQ(count("img_itm"), 4u);
    picture("raid");
    tap("img_raidboss");
    waitUntil("the raid's help", [] { return CTutorialWidget::sInstanceCounter == 1; });
}

TEST_F(StageDetail, TooLittleStaminaLeadsToItsOfferAndBack) {
    // Stamina is set to 3 as of now, so that no recovered points are added before the start is
    // refused.
    change(R"({"status": {"st": 3, "stu": "$now"}})");
    showStage("stg01000203");
    tap("button_2");
    waitForScene("menu_shopstaminaconfirm");
    wait(0.4f);
    back();
    waitForScene("menu_questsolomultiselect");
    wait(0.5f);
    auto colorOfCost = [this] {
        return static_cast<TextBMFont*>(find("txt_stm_num"))->getLabel()->getLetter(0)->getColor();
    };
    EXPECT_NE(colorOfCost(), Color3::kWhite);
    skip(kHour);
    // A little over a second passes for the display to catch up. The scene isn't opened again, so
    // the colour has to follow the recovered stamina by itself.
    wait(1.1f);
    EXPECT_EQ(colorOfCost(), Color3::kWhite) << "AP have come back meanwhile";
    back();
    waitForScene("glmenu");
}

TEST_F(StageDetail, ACostAboveAllStaminaIsOnlyExplained) {
    showStage("stg01000203");
    // The cost is raised after the stage has been shown. The start has to judge the present value,
    // and as no refill reaches 500, it explains and offers nothing.
    const_cast<tStageParam*>(tStageParam::Find("stg01000203"))->cost = 500;
    tap("button_2");
    wait(0.3f);
    EXPECT_TRUE(text("txt_main").starts_with("You cannot start this quest"));
    back();
    tap("button_1");
    wait(0.3f);
    EXPECT_EQ(scene(), "menu_questsolomultiselect");
    back();
    waitForScene("glmenu");
}

TEST_F(StageDetail, ABoxThatOverflowsComesFirst) {
    // The box is too full and the stamina is gone as well, so the scene that opens shows which of
    // the two is checked first.
    change(R"({"status": {"ms": 11, "bms": 0, "st": 0, "stu": "$now"}})");
    showStage("stg01000203");
    tap("button_2");
    waitForScene("menu_excesschara");
    wait(0.4f);
    back();
    waitForScene("menu_questsolomultiselect");
    wait(0.5f);
    tap("button_back");
    waitForScene("glmenu");
}

TEST_F(StageDetail, ChangedDecksAreSentBeforeOneIsChosen) {
    // The third deck is changed in memory and flagged by hand, as if it had been edited. On the
    // server its second member, s2, has to be 9 by the time the choice opens, and the flag has to
    // be down.
    tUserDeck::Instance().decks[2].slotIds = {8, 9, -1};
    tUserDeck::Instance().isDeckChanged = true;
    showStage("stg01000203");
    tap("button_2");
    waitForScene("menu_deckselect");
    EXPECT_EQ(onServer()["dck"]["dl"][2]["s2"].Int(), 9);
    EXPECT_FALSE(tUserDeck::Instance().isDeckChanged);
}

TEST_F(StageDetail, ADeckThatIsNotAllowedShowsWhyAndCannotStart) {
    showStage("stg01000303");
    tap("button_2");
    waitForScene("menu_deckselect");
    wait(0.3f);
    EXPECT_FALSE(sees("img_notopen"));
    tap("button_scroll2");
    wait(0.6f);
    EXPECT_EQ(text("txt_deck"), "Party 2");
    EXPECT_EQ(text("txt_open"), "At most 6 stars each");
    // The button's place is touched while the deck is refused, and the choice has to stay open.
    tapAt(find("button")->getWorldBox().center());
    wait(0.3f);
    EXPECT_EQ(scene(), "menu_deckselect");
    picture("refused");
    // Start and end are the same point, so this is a hold and not a swipe. The refusal has to be
    // there again when the member's details are closed.
    drag({150, 650}, {150, 650}, 0.7f);  // held on the first member
    waitForScene("menu_charadetail_custom");
    wait(0.6f);
    back();
    waitForScene("menu_deckselect");
    wait(0.6f);
    EXPECT_TRUE(sees("img_notopen"));

    drag({500, 650}, {120, 650});
    wait(0.6f);
    EXPECT_EQ(text("txt_deck"), "Party 3");
    EXPECT_FALSE(sees("img_notopen"));
    back();
    tap("button_2");
    waitForScene("menu_deckselect");
    wait(0.5f);
    // The choice was left and opened anew, so the deck in view is remembered outside the scene,
    // even though no battle was started with it.
    EXPECT_EQ(text("txt_deck"), "Party 3") << "the one that was looked at last";
}

}  // namespace
