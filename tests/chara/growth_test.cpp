// Raising an alien on its detail screen.
#include "game/app/scene/scene_manager.h"
#include "game/app/stage/screen.h"
#include "game/chara/growth/care_rules.h"
#include "game/chara/growth/dna_board.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/user/chara/tree.h"
#include "game/data/user/people/friend.h"
#include "game/data/user/status.h"
#include "tests/chara/chara_test.h"

namespace {

// Adds the moves the detail screen needs to CharaTest. The care pages follow one another through
// button_right: food first, then training, then the special items, so a test has to turn pages
// before it can reach a widget on a later one.
class Growth : public CharaTest {
protected:
    // Food is given by dragging its icon onto panel_food, and each call is one meal. The page is
    // part of the icon's path because the special page also has icons named img_icon_N.
    void feed(const std::string& icon, const std::string& page = "panel_grow_food") {
        drag(middleOf(page + "/" + icon), middleOf("panel_food"));
    }
    void turnPage() {
        tap("button_right");
        wait(0.8f);
    }
    // Waits for the list as well, so that what leaving sends has been dealt with before a test
    // looks at the user data or the server's count.
    void leave() {
        tap("button_back");
        waitForScene("menu_charalist");
    }
};

// Goes through all three pages before leaving, to show that meals, levels, the special item and
// the lock wait on the client and travel in one care request.
TEST_F(Growth, FoodLevelsAndTheLockAreSentTogetherAndKept) {
    change(R"({"chara": {"cl": {"7": {"ep": "100"}}}})");
    enterDetail(7);
    feed("img_icon_1");
    feed("img_icon_2");
    feed("img_icon_2");
    drag(middleOf("panel_grow_food/img_icon_2"), middleOf("img_board_status"));  // beside the alien
    // Only the two meals dropped on panel_food count. The third drag must cost nothing, or this
    // would read x18.
    EXPECT_EQ(text("panel_grow_food/img_icon_2/txt_icn_num1"), "x19");
    EXPECT_EQ(text("txt_serious_num"), "2");
    picture("food");

    turnPage();
    // A short hold pays in part of a level: gold and missing experience both fall by 199, from
    // 48,210 to 48,011 and from 710 to 511.
    hold("button_specialtraining", 0.1f);
    EXPECT_EQ(text("txt_gld_num") + " " + text("txt_nextlvup_num"), "48,011 511")
        << "of 48,210 and 710: the experience that was there costs nothing";
    wait(0.5f);
    hold("button_specialtraining", 0.4f);
    EXPECT_EQ(text("txt_lv"), "Lv.11/20");
    picture("training");
    // Level 11 costs its full experience less the 100 the alien already had. With 710 missing,
    // that leaves 48,210 - 710 = 47,500 gold.
    int gold = 48210 - (mine(7).FindParam()->GetNextExp(11) - 100);
    wait(0.5f);
    // The double tap asks whether to buy all remaining levels at once, here 12 to 20. The loop
    // below takes the price of each of them off the expected gold.
    doubleTap("button_specialtraining");
    waitFor("img_txtbg_1");
    wait(0.3f);
    picture("all_levels");
    tap("button_1");
    waitFor("=Aliens Leveled Up!");
    tap("button_1");
    for (unsigned level = 12; level <= 20; ++level) gold -= mine(7).FindParam()->GetNextExp(level);

    turnPage();
    // The special item raises level and limit together, from 20/20 to 21/21. It is kept apart as
    // bonusLevel, which is why the stored level is still 20 after the restart.
    feed("img_icon_2", "panel_grow_special");
    EXPECT_EQ(text("txt_lv"), "Lv.21/21");
    tap("button_lok");
    picture("special");
    // Nothing may be sent while the screen is open. Going back twice must still make a single
    // request, so the count below is 1.
    EXPECT_EQ(server.timesAsked("care"), 0u);
    back();
    back();
    waitForScene("menu_charalist");
    EXPECT_EQ(server.timesAsked("care"), 1u);
    wait(0.5f);
    EXPECT_EQ(text("chara_7/txt_lv"), "Lv.21");

    // Restarting drops what the client held, so the values below are those that were really kept.
    restart();
    tUserCharaOne dozy = mine(7);
    EXPECT_EQ(std::tuple(dozy.level, dozy.bonusLevel, dozy.siValue, dozy.moValue, dozy.lockValue),
              std::tuple(20u, 1, 1, 2, 1u));
    EXPECT_EQ(std::tuple(owned(kGold), owned("itm0201"), owned("itm0211"), owned("itm0231")),
              std::tuple(gold, 33, 19, 6));
}

TEST_F(Growth, ARefusedMealAndLevelArePaidOnceWhenTheRetrySucceeds) {
    enterDetail(5);
    // Worked out before the training, since Remaining() shrinks as experience is paid in. It is
    // the gold left after exactly one level.
    const int gold = owned(kGold) - CLevelUpStatus(mine(5)).Remaining();
    feed("img_icon_1");
    turnPage();
    hold("button_specialtraining", 0.2f);  // it lacks only a little experience
    // The refusal has to be set before leaving, because that is when the request goes out. After
    // mend, the retry sends the same meal and level again, and each must be charged once.
    server.refuse("care");
    tap("button_back");
    waitFor("=Retry");
    server.mend("care");
    tap("button_1");
    waitForScene("menu_charalist");
    EXPECT_EQ(std::pair(owned("itm0201"), owned(kGold)), std::pair(33, gold));
    EXPECT_EQ(std::pair(mine(5).siValue, mine(5).level), std::pair(1, 31u));
    // The care request carries the lock too, so sending a meal must not open a lock that nobody
    // touched.
    EXPECT_EQ(mine(5).lockValue, 1u) << "it was locked before";
}

// One way of leaving the detail screen other than the back button: the alien to open, the widget
// to tap and the scene that must follow. The name becomes the name of the test.
struct tWayOut {
    const char* name;
    int slotId;
    const char *widget, *scene;
};
class GrowthWayOut : public Growth, public testing::WithParamInterface<tWayOut> {};

// Each way out has to send the pending meal before the next scene takes over. The cleared flag
// shows that nothing is left to be sent a second time later.
TEST_P(GrowthWayOut, SendsWhatIsPendingOnce) {
    enterDetail(GetParam().slotId);
    feed("img_icon_1");
    tap(GetParam().widget);
    waitForScene(GetParam().scene);
    EXPECT_EQ(server.timesAsked("care"), 1u);
    EXPECT_EQ(owned("itm0201"), 33);
    EXPECT_FALSE(tUserChara::Instance().isSendPending);
}
// The prefix is empty and the lambda supplies the suffix, so every name must be unique and made of
// characters googletest accepts.
INSTANTIATE_TEST_SUITE_P(, GrowthWayOut,
                         testing::Values(tWayOut{"Tree", 7, "button_kkz", "menu_familytree"},
                                         tWayOut{"Egg", 3, "img_egg", "menu_eggdetail"},
                                         tWayOut{"MissingFood", 7, "panel_grow_food/img_icon_3",
                                                 "itemobtain"}),
                         [](auto& info) { return info.param.name; });

TEST_F(Growth, WithoutGoldTheRingTremblesAndTheSecondTryOffersTheShop) {
    // Enough for one level and 20 more. The 20 must stay unspent: the long hold buys level 2 and
    // then stops instead of paying part of level 3.
    setItem(kGold, CLevelUpStatus(mine(10)).Remaining() + 20);
    enterDetail(10);
    turnPage();
    hold("button_specialtraining", 0.9f);
    wait(0.4f);
    EXPECT_EQ(scene(), kDetail);
    EXPECT_EQ(text("txt_gld_num"), "20");
    // The first hold that runs dry stays on the screen, and only the next one leads to the shop.
    // The level already bought is sent on the way, hence one request.
    hold("button_specialtraining", 0.5f);
    waitForScene("menu_shopgoldshortage");
    EXPECT_EQ(std::pair(mine(10).level, owned(kGold)), std::pair(2u, 20)) << "the level that was paid for";
    EXPECT_EQ(server.timesAsked("care"), 1u);
}

// The first level may take the last coin, but a further one may not. With exactly the price of
// levels 2 and 3 the result stays at 2, and one gold more gives 3. The last case has gold to spare
// and ends at level 10.
TEST_F(Growth, AFurtherLevelMustLeaveSomeGold) {
    auto* krik = mine(10).FindParam();
    int two = krik->GetNextExp(2), three = krik->GetNextExp(3);
    for (auto [gold, level] : {std::pair{two, 2u}, {two + three, 2u}, {two + three + 1, 3u}, {999999, 10u}}) {
        CLevelUpStatus status(mine(10));
        status.gold = gold;
        EXPECT_EQ(status.CalcLvUpParams().level, level) << gold;
    }
}

// A meal needs more food as the value rises. From 8, the first meal takes one itm0201; the second
// takes two itm0202, leaving 1 of 3; at 10 the third meal changes nothing and costs nothing.
TEST_F(Growth, TheAppetiteGrowsInStepsAndEnds) {
    change(R"({"chara": {"cl": {"7": {"si": 8}, "8": {"si": 10, "mv": 20}}}})");
    setItem("itm0202", 3);
    enterDetail(7);
    EXPECT_EQ(text("panel_grow_food/txt_use"), "1");
    feed("img_icon_1");
    EXPECT_EQ(text("panel_grow_food/txt_use"), "2");
    feed("img_icon_1");
    EXPECT_EQ(text("panel_grow_food/img_icon_1/txt_icn_num1"), "x1");
    feed("img_icon_1");
    leave();
    EXPECT_EQ(std::tuple(mine(7).siValue, owned("itm0201"), owned("itm0202")), std::tuple(10, 33, 1));

    // An alien already at 10 shows dashes for the amount and no arrow, so the screen does not
    // invite a meal that would have no effect.
    tap("chara_8");
    waitForScene(kDetail);
    EXPECT_EQ(text("panel_grow_food/txt_use"), "--");
    EXPECT_FALSE(sees("panel_grow_food/img_icon_1/img_yaji1"));
}

// The reset asks twice. In the second question button_1 declines and button_2 agrees, so tapping
// the same place twice in haste does not throw the meals away.
TEST_F(Growth, MealsAreUndoneAfterTwoQuestionsWhoseAnswersChangePlaces) {
    enterDetail(7);
    feed("img_icon_2");
    // The first round declines and must leave the value at 1, which the second round checks again
    // before it agrees.
    for (const char* second : {"button_1", "button_2"}) {
        hold("img_frm_rct1", 0.7f);
        tap("button_1");
        wait(0.4f);
        picture("reset");
        EXPECT_EQ(mine(7).moValue, 1);
        tap(second);
    }
    waitUntil("the reset", [] { return mine(7).moValue == 0; });
    waitForScene(kDetail);
    EXPECT_EQ(text("txt_serious_num"), "0");
    // The eaten food is not handed back: one meal ends at 20 here, while two meals in the first
    // test end at 19.
    EXPECT_EQ(owned("itm0211"), 20);
    leave();
    EXPECT_EQ(server.timesAsked("care"), 1u);
}

// The first trait belongs to the alien itself and offers no delete button. The other two are given
// through d2 and d3, and releasing one uses up the single eraser.
TEST_F(Growth, AnInheritedTraitIsReleasedButNoNativeOne) {
    change(R"({"chara": {"cl": {"2": {"d2": "dna_jp_000101", "d3": "dna_jp_000401", "sm": "2"}}}})");
    setItem("itm0006", 1);
    enterDetail(2);
    tap("button_personal");
    picture("traits");
    tapAt(middleOf("panel_dna_1"));
    EXPECT_FALSE(sees("button_delete"));
    tapAt(middleOf("txt_info"));
    tapAt(middleOf("panel_dna_2"));
    picture("trait");
    tapAt(middleOf("button_delete"));
    tap("button_1");
    waitFor("=Thick Fur 2 was deleted.");
    tap("button_1");
    wait(0.3f);
    // The trait from the third place moves up into the gap. Its level follows the awakening: with
    // sm at 2 it reads First Aid 2, while the next test, which sets no sm, sees First Aid 1.
    EXPECT_EQ(text("panel_dna_2/txt_dna_content"), "First Aid 2");

    tapAt(middleOf("panel_dna_2"));
    EXPECT_TRUE(sees("panel_dna_detail/img_awake"));
    tapAt(middleOf("button_delete"));
    waitFor("=You have no Trait Eraser.");
    wait(0.3f);
    // Going back here closes the message only. The detail screen must still be open afterwards.
    back();
    wait(0.3f);
    EXPECT_EQ(scene(), kDetail);
    leave();
    EXPECT_EQ(mine(2).dnaIds, (std::array<std::string, 5>{"dna_jp_000202", "dna_jp_000401"}));
    EXPECT_EQ(owned("itm0006"), 0);
}

// Uses the trait board alone, without the screen that normally holds it. There is no leaving step
// here, so the traits and the eraser count are checked right after the message.
TEST_F(Growth, ABoardOutsideTheDetailReleasesAtOnce) {
    change(R"({"chara": {"cl": {"2": {"d2": "dna_jp_000101", "d3": "dna_jp_000401"}}}})");
    enterMenu("test_blank");
    Layout* layout = CAppTool::pWidgetLayout("UI/chara_personal_3.json", 1);
    layout->setPosition(200, 400);
    // The layout joins the running scene before the board is set up on it, since taps can only
    // reach what is on the screen.
    CSceneManager::SearchScene("test_blank")->addChild(layout);
    CCharaDNABoard_Custom board;
    board.Initialize(layout, tUserStatus::Instance().userId, mine(2), true);
    tapAt(middleOf("panel_dna_3"));
    tapAt(middleOf("button_delete"));
    tap("button_1");
    waitFor("=First Aid 1 was deleted.");
    EXPECT_EQ(mine(2).dnaIds, (std::array<std::string, 5>{"dna_jp_000202", "dna_jp_000101"}));
    EXPECT_EQ(owned("itm0006"), 1);
}

TEST_F(Growth, ANewPlayerIsLedToBreedAndLaterBackHome) {
    change(R"({"status": {"tui": "3"}})");
    enterMenu("test_blank");
    CGameTool::Scene::PushCharaDetail_OtherFromHome(tFriend::Instance().friends.at(0));
    follow("button_breed", "menu_breed_main");

    change(R"({"status": {"tui": "31"}})");
    CGameTool::Scene::ToCharaDetail_My(mine(8));
    waitFor("=Here you can feed and train\nyour new alien. But first, a battle!");
    follow("button_back", "menu_home");
}

// Slots 8 and 9 are turned into copies of one species to serve as material for alien 5. Slot 9 is
// also locked, so it is listed but cannot be taken.
TEST_F(Growth, ACopyAwakensAnAlienAndIsGone) {
    change(R"({"chara": {"cl": {"8": {"id": "cha0003", "sm": "1"}, "9": {"id": "cha0003", "lc": "1"}}}})");
    enterDetail(5);
    std::string strength = text("img_bar_power/txt_1");
    // Fed before the awakening on purpose: the last check wants this meal to survive the trip
    // through the selection and back.
    feed("img_icon_1");
    EXPECT_FALSE(sees("button_left"));
    turnPage();
    turnPage();
    EXPECT_FALSE(sees("button_right"));
    EXPECT_TRUE(sees("button_left"));
    tap("panel_grow_special/img_icon_3");
    waitForScene("menu_charalist_awakeselect");
    wait(0.6f);
    picture("help");
    // Taps through the help for as long as its window is there. The bound keeps a window that
    // never closes from hanging the test.
    for (int page = 0; page < 3 && sees("img_window"); ++page) {
        tapAt({320, 568});
        wait(0.6f);
    }
    EXPECT_EQ(count("panel_touch"), 2u);
    picture("materials");
    // The locked copy does not react, and the tap on chara_8 then opens the question. Its own sm
    // of 1 counts as well, which fits the 2 shown and stored later.
    tap("chara_9");
    tap("chara_8");
    waitForScene("menu_charaawake_check");
    EXPECT_EQ(text("txt_num_2"), "2/4");
    wait(0.3f);
    picture("question");
    tap("button_1");
    waitForScene(kDetail);
    wait(1);
    picture("awakened");
    EXPECT_GT(std::stoi(text("img_bar_power/txt_1")), std::stoi(strength));
    EXPECT_EQ(text("panel_dna_1/txt_dna_content"), "Thick Fur 4");
    leave();
    wait(0.5f);
    EXPECT_FALSE(sees("chara_8"));
    EXPECT_EQ(std::pair(mine(5).smValue, mine(5).siValue), std::pair(2u, 1));
}

// The tree of alien 1 is opened twice but asked for once, so the second visit uses what was
// stored. Another alien's tree shows a countdown, and skip(7) passes it before the button is
// tapped.
TEST_F(Growth, AFamilyTreeIsFetchedOnceAndTheNextOneWaits) {
    enterDetail(1);
    tap("button_kkz");
    waitForScene("menu_familytree");
    EXPECT_EQ(text("txt_username_5"), "Pubulon");
    wait(0.2f);
    picture("tree");
    tap("button_change");
    // The same label switches from the alien's name to its owner's.
    EXPECT_EQ(text("txt_username_5"), "Captain");
    tap("img_icnuser_6");
    wait(0.3f);
    EXPECT_EQ(text("txt_name_1"), tUserTree::Instance().trees.at(1).name);
    picture("ancestor");
    tapAt({320, 100});
    tap("button_back");
    tap("button_kkz");
    waitForScene("menu_familytree");
    EXPECT_EQ(server.timesAsked("family/tree"), 1u);
    back();
    waitForScene(kDetail);
    leave();

    tap("chara_2");
    waitFor("txt_kkz_num");
    skip(7);
    tap("button_kkz");
    waitForScene("menu_familytree");
}

// An empty list brings up an error dialog over the tree. Closing it must leave a usable tree scene
// with dashes for the name, not a dead end.
TEST_F(Growth, ATreeWithoutAncestorsSaysSoAndCanBeLeft) {
    server.reply("family/tree", R"({"tree": {"st": "1", "li": []}})");
    enterDetail(1);
    tap("button_kkz");
    waitForScene("menu_familytree_errordialog");
    wait(0.3f);
    picture("error");
    tap("button_1");
    waitForScene("menu_familytree");
    EXPECT_EQ(text("txt_username_5"), "---");
    tap("button_back");
    waitForScene(kDetail);
}

// Uses the same two widgets that leave the screen in GrowthWayOut. Opened from the colosseum, each
// shows a message and the scene stays the same.
TEST_F(Growth, FromTheColosseumNeitherEggNorMissingFoodLeadsAway) {
    open("test_blank");
    CGameTool::Scene::PushCharaDetail_MyColosseum(mine(3));
    for (const char* way : {"img_egg", "panel_grow_food/img_icon_3"}) {
        tap(way);
        waitFor("txt_main");
        EXPECT_EQ(scene(), kDetail) << way;
        tap("button_1");
        wait(0.4f);
    }
}

// Opens the one detail scene in five ways and compares which parts are visible. The expected text
// must list the parts in the order of the loop below, each followed by a space.
TEST_F(Growth, EachPlaceShowsOnlyItsParts) {
    using namespace CGameTool::Scene;
    auto owner = tFriend::Instance().friends.at(0);
    const std::tuple<const char*, std::function<void()>, std::string> places[] = {
        {"own", [] { PushCharaDetail_Self(mine(3)); },
         "button_lok button_kkz img_egg panel_grow_food txt_luck "},
        {"sell_only", [] { PushCharaDetail_Self(mine(11)); }, "button_lok "},
        {"friend", [&] { PushCharaDetail_Other(owner, true); },
         "button_kkz txt_luck panel_face panel_flaver "},
        {"visitor", [&] { PushCharaDetail_OtherFromHome(owner); },
         "button_kkz txt_luck panel_face button_breed "},
        {"library", [] { PushCharaDetail_Library(*tCharaParam::Find("cha0154")); },
         "panel_flaver panel_speech "},
    };
    enterMenu();
    for (auto& [name, push, expected] : places) {
        push();
        waitForScene(kDetail);
        wait(0.4f);
        std::string shown;
        for (const char* part : {"button_lok", "button_kkz", "img_egg", "panel_grow_food", "txt_luck",
                                 "panel_face", "button_breed", "panel_flaver", "panel_speech"})
            if (sees(part)) shown += part + std::string(" ");
        EXPECT_EQ(shown, expected) << name;
        picture(name);
        back();
        waitForScene("menu_charatop");
    }
}

TEST_F(Growth, TheLargestAlienFitsItsScreen) {
    // So much gold that a refused level can only come from the limit. Level 70 plus 28 bonus
    // levels gives the 98/98 checked below.
    setItem(kGold, 999999999);
    change(
        R"({"chara": {"cl": {"6": {"lv": "70", "bl": 28, "sm": "5", "pu": "99", "si": 10, "mo": 10, "mv": 10,
                                      "d4": "dna_jp_000205", "d5": "dna_jp_000204"}}}})");
    enterDetail(6);
    tap("button_personal");
    turnPage();
    hold("button_specialtraining", 0.4f);
    EXPECT_EQ(text("txt_lv"), "Lv.98/98");
    EXPECT_TRUE(sees("img_bar_power/bar_2"));
    EXPECT_FALSE(tUserChara::Instance().isSendPending) << "no level is bought at the limit";
}

}  // namespace
