// Eggs from the home to the family tree. The settled player has one in machine 1 that needs an hour and a
// half (its parent is in slot 3), a ripe one in machine 2 (slot 4), and an empty third machine.
#include "game/chara/generation/generation.h"
#include "game/data/master/chara/dna_param.h"
#include "game/data/rules/menu_data.h"
#include "game/data/rules/tutorial_util.h"
#include "game/data/user/chara/tree.h"
#include "game/data/user/status.h"
#include "game/menu/tutorial/tutorial_widget.h"
#include "tests/chara/chara_test.h"

namespace {

const std::string kEgg = "menu_eggdetail", kChoice = "menu_charachangegeneration";
// Slots in the player's collection: the parent of the ripe egg, and the place its child gets when
// it hatches.
constexpr int kParent = 4, kChild = 2001;

// The helpers follow an egg's way: openEgg shows it, hatch confirms and waits for the choice
// through watchHatching, and keep decides between child and parent. Tests that expect a failure, a
// guide or another title in between take the single steps themselves.
class Eggs : public CharaTest {
protected:
    // Returns a copy, so a value read before an action can be compared with the machine
    // afterwards. The machine must exist, as the result of Find isn't checked.
    static tUserBreedMachineData machine(int id) { return *tUserBreedMachine::Instance().Find(id); }

    void openEgg(int id) {
        enterMenu();
        CGameTool::Scene::PushEggDetail(id);
        waitForScene(kEgg);
        wait(0.4f);
    }

    // Taps beside everything until the condition holds.
    void tapOn(const std::string& what, const std::function<bool()>& isThere) {
        tapUntil(what, {20, 560}, isThere);
    }

    void watchHatching(const std::string& title = "ff001_001") {
        tapOn("the choice", [&] { return sees("panel_hatching/" + title); });
        wait(0.6f);
    }

    void hatch() {
        tap("=Hatch");
        tap("img_window_1/button_1");
        watchHatching();
    }

    // Anything but "child" keeps the parent.
    void keep(const std::string& who) {
        tap(who == "child" ? "button_1" : "button_2");
        wait(0.4f);
        picture("check");
        tap("img_window/button_1");
        // The result appears in the same scene as the choice, so the scene's name alone doesn't
        // tell them apart; the child's text must have gone too.
        waitUntil("the result", [this] { return !sees("txt_child") && scene() == kChoice; });
        wait(0.4f);
        picture("result");
    }

    // Reads what the guide says, and taps where its finger points.
    void followGuide() {
        tapOn("a finger", [this] { return sees("img_finger"); });
        picture("guide" + std::to_string(++guided_));
        // Looks for the finger again, since it may have gone while the picture was taken. The
        // finger is a child of the widget it points at, so the tap goes to the middle of its
        // parent.
        if (Node* finger = find("img_finger")) {
            Node* target = finger->getParent();
            tapAt(target->toWorld({target->getContentSize().width / 2, target->getContentSize().height / 2}));
        }
        wait(0.3f);
    }

private:
    // Numbers the pictures of the guide; each test has its own fixture object and so starts again
    // at 1.
    int guided_ = 0;
};

// The parent has level 2 of the first kind. Levels 1 and 2 are known, as a lower one adds nothing,
// level 3 is stronger, and the other kind is new.
TEST_F(Eggs, ATraitIsNewOrStrongerOrKnown) {
    using enum nsCharaChangeGeneration::eDnaType;
    tUserCharaOne parent;
    parent.dnaIds = {"", "dna_jp_000102"};
    for (auto [id, type] : {std::pair{"dna_jp_000101", Known},
                            {"dna_jp_000102", Known},
                            {"dna_jp_000103", LevelUp},
                            {"dna_jp_000201", New}})
        EXPECT_EQ(nsCharaChangeGeneration::CheckDnaType(parent, *tDNAParam::Find(id)), type) << id;
}

TEST_F(Eggs, AShakingEggIsTouchedOnceAnHour) {
    enterHome();
    wait(1);
    picture("home");
    const Time before = machine(1).hatchTime;
    tap("panel_touch_1");
    waitForScene("menu_homebreedresult");
    wait(0.6f);
    picture("touched");
    waitForScene("menu_home");
    EXPECT_LT(machine(1).hatchTime, before);

    // The second tap comes within the hour, so it opens the egg's screen and sends nothing. That
    // is why the server has been asked only twice at the end.
    tap("panel_touch_1");
    waitForScene(kEgg);
    wait(0.4f);
    picture("detail");
    back();
    waitForScene("menu_home");
    skip(kHour);
    tap("panel_touch_1");
    waitForScene("menu_homebreedresult");
    EXPECT_EQ(server.timesAsked("hatch/touch"), 2u);
}

// With three machines owned, only the fourth is on offer; the fifth has no plus yet.
TEST_F(Eggs, ThePlusOffersTheNextMachine) {
    enterHome();
    EXPECT_FALSE(sees("img_plus_5"));
    tap("img_plus_4");
    waitForScene("menu_shopslotconfirm");
}

TEST_F(Eggs, TheChildTakesItsParentsPlaceAndRemembersBothParents) {
    // Makes the parent the leader, so that the end of the test can see the child take over that
    // role too.
    change(R"({"status": {"ls": "4"}})");
    enterHome();
    tap("panel_touch_2");
    hatch();
    picture("choice");
    // The second trait is marked as stronger and the third as new, while the first has no mark.
    EXPECT_TRUE(sees("panel_txt_lvup_2/ff001_011"));
    EXPECT_TRUE(sees("panel_txt_new_3/ff001_010"));
    EXPECT_FALSE(sees("panel_dna_1/ff001_010"));
    back();  // leads nowhere
    tap("panel_partner/panel_tap");
    wait(0.4f);
    EXPECT_EQ(text("txt_name_1"), "Bo");
    tapAt({20, 100});

    tap("button_info");
    waitForScene("chara_generation_detail");
    tap("panel_child/button_personal");
    wait(0.4f);
    picture("comparison");
    EXPECT_EQ(text("panel_parent/txt_lv"), "Lv.12/40");
    EXPECT_EQ(text("panel_child/txt_lv"), "Lv.1/40");
    back();
    waitForScene(kChoice);

    keep("child");
    tap("img_window_1/button_1");
    tap("button_kkz");
    waitForScene("menu_familytree");
    EXPECT_EQ(text("txt_username_5"), "Lulu");
    EXPECT_EQ(text("txt_username_6"), "Boltina");
    // The tree keeps the level the parent had when it left, the same 12 that the comparison
    // showed.
    EXPECT_EQ(tUserTree::Instance().trees.at(0).charaLevel, 12u);

    restart();
    // A slot that no longer exists reads as a default alien, whose slotId is -1.
    EXPECT_EQ(mine(kParent).slotId, -1);
    EXPECT_EQ(tUserStatus::Instance().leaderSlotId, kChild) << "who stands on the profile";
    EXPECT_EQ(mine(kChild).dnaIds[2], "dna_jp_000301");
    EXPECT_EQ(machine(2).status, 0u);
    EXPECT_EQ(request(61), 1018);  // there is nothing more to choose
}

TEST_F(Eggs, FromBreedingToTheFamilyTree) {
    // This way passes through many scenes, so each wait gets more time.
    patience = 15;
    enterHome();
    tap("panel_touch_3");
    waitForScene("menu_breed_main");
    tap("panel_chara_1");
    tap("chara_7");  // Dozy, alone in the third party
    tap("button_3");
    tap("panel_1=Bo");
    tap("button_egg");
    tap("=OK");
    waitForScene("menu_breed_result");
    wait(1.3f);
    tap("panel_touch");
    waitForScene(kEgg);
    tap("button_kkz");
    waitForScene("menu_familytree");
    EXPECT_EQ(text("txt_username_6"), "Boltina");
    wait(0.4f);
    // Back from the tree leads to the egg it was opened from, and only the egg's own button leads
    // home.
    back();
    waitForScene(kEgg);
    tap("button_back");
    waitFor("img_egg_3");

    // Skips exactly what is left; the board at home must then change without the screen being
    // opened again.
    skip(machine(3).hatchTime - CGameTool::NowTime());
    waitUntil("it is ripe", [this] { return text("txt_board_3") == "Ready!"; });
    // Read while the egg is still in its machine, since the choice empties the machine.
    const int child = machine(3).childSlotId;
    tap("panel_touch_3");
    hatch();
    EXPECT_TRUE(sees("panel_txt_new_2/ff001_010"));
    keep("child");
    tap("img_window_1/button_1");
    tap("button_kkz");
    waitForScene("menu_familytree");
    EXPECT_EQ(text("txt_username_5"), "Dozy");
    EXPECT_EQ(text("txt_username_6"), "Boltina");
    EXPECT_EQ(mine(child).dnaIds[0], "dna_jp_000101");
    EXPECT_EQ(mine(child).dnaIds[1], "dna_jp_000301");
    // Index 2 is the third party, where Dozy stood alone; the child has taken that place on the
    // server as well.
    EXPECT_EQ(onServer()["dck"]["dl"][2]["s1"].Int(), child);
}

// A child that isn't of its parent's kind, and how it is announced.
struct OtherChild : Eggs, testing::WithParamInterface<std::pair<const char*, const char*>> {};
INSTANTIATE_TEST_SUITE_P(OfElement, OtherChild,
                         testing::Values(std::pair("cha0046", "ff001_002"),
                                         std::pair("cha0070", "ff001_001")));

// The parent gets one awakening and the egg a child of another kind. Keeping the parent loses
// nothing and shows no caution; keeping the child does. Leaving the first dialog with back must
// allow the other choice.
TEST_P(OtherChild, WarnsOfLostAwakeningsWhenItIsKept) {
    auto [child, title] = GetParam();
    change(R"({"chara": {"cl": {"4": {"sm": "1"}}}, "notes": {"eggs": {"2": {"child": {"id": ")" +
           std::string(child) + R"("}}}}})");
    openEgg(2);
    tap("=Hatch");
    tap("img_window_1/button_1");
    watchHatching(title);
    picture("choice");
    tap("button_2");
    wait(0.4f);
    EXPECT_EQ(text("txt_caution"), "");
    back();
    wait(0.4f);
    tap("button_1");
    wait(0.5f);
    EXPECT_EQ(text("txt_caution"), "Its awakenings will be lost!");
}

// The restart falls between hatching and choosing. The server knows that the choice is open, so
// the way from the title leads through a reminder back to it.
TEST_F(Eggs, AGameStoppedAfterHatchingComesBackToTheChoice) {
    openEgg(2);
    hatch();
    restart();
    patience = 10;
    open("menu_title");
    waitFor("button_tittle");
    wait(0.3f);
    tap("img_tittle");
    tap("=Agree");
    waitForScene("webview_notice_w");
    wait(0.5f);
    tap("button_back");
    waitForScene("menu_check_charachangegeneration_dialog");
    wait(0.5f);
    picture("reminder");
    tap("button_1");
    waitFor("panel_hatching/ff001_001");
    wait(0.5f);

    // Read before the choice, because the gold paid for giving up the child is checked as a
    // difference of 80.
    const int gold = owned(kGold);
    keep("parent");
    EXPECT_EQ(text("txt_gld_num"), "80");
    EXPECT_EQ(owned(kGold), gold + 80);
    tap("button_3");
    waitForScene(kDetail);
    EXPECT_EQ(mine(kChild).slotId, -1);
    tap("button_back");
    waitForScene("menu_home");
}

TEST_F(Eggs, TheChoiceIsMadeWithoutAPartnerThatNeverComes) {
    server.reply("family/parent", R"({"tree": {"st": "0"}})");
    openEgg(2);
    hatch();
    tap("img_window_1/button_1");
    // After three answers without a tree the game stops asking and lets the player choose without
    // the partner.
    EXPECT_EQ(server.timesAsked("family/parent"), 3u);
    wait(0.4f);
    keep("child");
    EXPECT_EQ(mine(kParent).slotId, -1);
}

TEST_F(Eggs, AHatchingThatFailedCanBeTriedAgainOrLeft) {
    openEgg(2);
    server.refuse("chara/hatch");
    tap("=Hatch");
    tap("img_window_1/button_1");
    giveUp();
    waitForScene(kEgg);
    EXPECT_TRUE(sees("img_egg"));
    tap("=Hatch");
    wait(0.4f);
    back();
    wait(0.4f);
    tap("panel_chara");
    waitForScene(kDetail);
    // The status is 0 for an empty machine, 1 for one with an egg and 2 once the child has hatched
    // but the choice is open. A refused hatching must leave it at 1.
    EXPECT_EQ(machine(2).status, 1u);
}

TEST_F(Eggs, AMachineWhoseChildHasHatchedLeadsToTheChoice) {
    // The index counts from 0, so 1 means machine 2. The request hatches the egg without any
    // screen, and the later tap on Hatch then leads to the choice without asking for confirmation.
    tUserBreedMachine::Instance().sendIndex = 1;
    ASSERT_EQ(request(60), 0);
    openEgg(2);
    tap("=Hatch");
    waitFor("panel_hatching/ff001_001");
    keep("parent");
    EXPECT_EQ(machine(2).status, 0u);
}

TEST_F(Eggs, TheParentsAreAskedForAgainAfterAFailure) {
    server.refuse("family/parent");
    openEgg(2);
    tap("=Hatch");
    tap("img_window_1/button_1");
    tapOn("the request", [this] { return scene() == "treeonlyparent_t"; });
    wait(0.6f);
    picture("failed");
    // The server must answer again before the dialog's button repeats the request.
    server.mend("family/parent");
    tap("img_window_1/button_1");
    waitFor("panel_hatching/ff001_001");
}

TEST_F(Eggs, ItemsAreSentTogetherAndARefusalCostsNothing) {
    // 108000 seconds are 30 hours, enough for a day item and two hour items without the egg
    // getting ripe.
    change(R"({"brdmcn": {"bml": {"1": {"ht": "$now+108000"}}}})");
    const Time before = machine(1).hatchTime;
    openEgg(1);
    server.refuse("hatch/shortcut");
    tap("=Hurry up");
    tap("button_4");
    // Used items are only queued; closing the panel sends them.
    tap("=Close");
    waitForScene("hatch_shortcut_t");
    wait(0.5f);
    tap("img_window_1/button_1");
    waitForScene(kEgg);
    EXPECT_FALSE(sees("button_5"));
    // The refused day item must not have shortened the time, so almost all of the 30 hours are
    // still shown.
    EXPECT_TRUE(text("txt_timer_num").starts_with("29:59"));

    server.mend("hatch/shortcut");
    tap("=Hurry up");
    for (const char* button : {"img_frm2/button_2", "img_frm2/button_2", "button_4"}) tap(button);
    tapAt(middleOf("button_4"));  // there was only one
    picture("queued");
    EXPECT_EQ(text("img_frm2/txt_item_num"), "x4");
    back();
    waitUntil("it has closed", [this] { return !sees("button_5"); });
    // One request was refused and one carried all three items. They take off 2 hours and a day,
    // which leaves 4 of the 30 hours.
    EXPECT_EQ(server.timesAsked("hatch/shortcut"), 2u);
    EXPECT_EQ(machine(1).hatchTime, before - 2 * kHour - kDay);
    EXPECT_EQ(owned("itm0008"), 4);
    EXPECT_EQ(owned("itm0010"), 0);

    tap("=Hurry up");
    tap("img_frm2/button_2");
    // The item is queued but not sent when the last 4 hours pass. Closing the panel then sends no
    // request, and the item stays with the player.
    skip(4 * kHour);
    back();
    waitFor("=Hatch");
    waitUntil("it has closed", [this] { return !sees("button_5"); });
    EXPECT_EQ(server.timesAsked("hatch/shortcut"), 2u) << "the egg has ripened by itself";
    EXPECT_EQ(owned("itm0008"), 4);
}

TEST_F(Eggs, HatchingNowCostsWhatIsLeftAfterTheItems) {
    // One gem in all: too little for the full hour and a half, but enough once an hour item is
    // queued and half an hour is left.
    setItem("itm0001", 1);
    setItem("itm0002", 0);
    openEgg(1);
    tap("=Hurry up");
    tap("button_5");
    waitForScene("menu_shopgemshortage");
    wait(0.5f);
    back();
    waitForScene(kEgg);

    // The panel for items is still open behind the shortage dialog, so it isn't opened again.
    tap("img_frm2/button_2");
    tap("button_5");
    waitForScene("menu_hatchrightnowconfirm");
    wait(0.4f);
    picture("confirm");
    EXPECT_EQ(text("txt_main"), "Hatch this egg right now\nfor 1 Meteor?");
    tap("img_window_1/button_1");
    watchHatching();
    EXPECT_EQ(CGameTool::MenuData::NumGem(), 0);
    EXPECT_EQ(machine(1).status, 2u);
}

TEST_F(Eggs, AnEggThrownAwayFreesItsMachineAndItsParent) {
    openEgg(1);
    tap("=Throw away");
    tap("img_window_1/button_1");
    // The confirmation and the result both have a button_1, so the text must change before the
    // next tap.
    waitUntil("the result", [this] { return text("txt_main") == "Egg was thrown away."; });
    tap("img_window_1/button_1");
    waitForScene("menu_charatop");
    EXPECT_EQ(machine(1).status, 0u);
    EXPECT_FALSE(CGameTool::MenuData::IsParent(3));
}

TEST_F(Eggs, TheGuideLeadsFromTheFirstEggToItsChild) {
    change(R"({"status": {"tui": "7"}})");
    openEgg(1);
    // These five taps include the confirmation, so the test goes on with watchHatching instead of
    // hatch.
    for (const char* step : {"hurry", "use", "close", "hatch", "yes"}) {
        SCOPED_TRACE(step);
        followGuide();
    }
    watchHatching();
    // The progress moves on at hatching, before the choice is made, and again once the child has
    // been kept.
    EXPECT_EQ(CTutorialUtil::CurrentProgress(), CTutorialUtil::kGeneration);
    EXPECT_EQ(server.timesAsked("hatch/shortcut"), 1u);
    followGuide();
    followGuide();
    // The guide must be gone before the test taps by itself.
    waitUntil("the guide has gone", [] { return CTutorialWidget::sInstanceCounter == 0; });
    wait(0.4f);
    tap("img_window_1/button_1");
    waitForScene(kDetail);
    EXPECT_EQ(CTutorialUtil::CurrentProgress(), CTutorialUtil::kFirstBattle);
    // Slot 3 held the parent of this egg; it is empty because the guide led to keeping the child.
    EXPECT_EQ(mine(3).slotId, -1);
}

// With this later progress a single step of the guide leads straight home, without hurrying or
// hatching the egg.
TEST_F(Eggs, TheGuideLeadsHomeFromTheSecondEgg) {
    change(R"({"status": {"tui": "1023"}})");
    enterMenu();
    CGameTool::Scene::ToEggDetail(1);
    waitForScene(kEgg);
    followGuide();
    waitForScene("menu_home");
}

}  // namespace
