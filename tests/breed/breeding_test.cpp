/*
 * Plays the breeding screens as a player does, with taps, shakes and waits, and checks what the
 * screens say, what the game's data hold and what the test server has stored. A test first bends
 * the starting state, through change() on the server or directly in the game's data, and then
 * enters the main breeding screen. From there an egg comes either from a chosen partner, for a fee
 * in gold, or from the easy way, a search set off by a shake or a button. Both ways meet in
 * acceptEgg(). Attempts that fail are checked with expectNothingLost().
 */
#include "engine/input/shake.h"
#include "game/app/platform/java_accessor.h"
#include "game/app/scene/scene_factory.h"
#include "game/data/rules/player_points.h"
#include "game/data/rules/tutorial_util.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/people/friend.h"
#include "game/ui/widget/rounded_bar.h"
#include "tests/support/online_test.h"

namespace {

using CGameTool::MenuData::NowBreedCount;

constexpr const char *kGold = "itm0003", *kMain = "menu_breed_main", *kMira = "100000011";

// The settled player has one free machine, energy for one breeding, and Pubulon in front.
class Breeding : public OnlineTest {
protected:
    Breeding() { patience = 15; }

    void enter() {
        enterHome();
        tap("button_friend");
        waitForScene(kMain);
    }

    // Works from the main screen outside the easy mode, where button_3 opens the list of partners.
    // The egg button shows that the choice has been taken over.
    void choose(const std::string& name) {
        tap("button_3");
        tap("panel_1=" + name);
        waitFor("button_egg");
    }

    // The easy mode asks for the location first, so the tap alone does not prove that it has
    // opened.
    void switchToEasy() {
        tap("button_easy");
        waitFor("txt_egg_1");
    }

    // The server lets its people take turns: Mira, then Olaf; the fourth search finds nobody.
    void searchedBefore(int times) {
        // Must come before the search that it is to steer: after 1 the next to come is Olaf, after
        // 3 nobody.
        change(R"({"notes": {"breeding": {"searches": )" + std::to_string(times) + "}}}");
    }

    void acceptEgg() {
        waitForScene("menu_breed_result");
        wait(1.3f);
        picture("egg");
        tap("panel_touch");
    }

    // Compares only a part of the text, then waits until the message has gone and the main screen
    // is back; a tap made earlier could still hit the message.
    void closeMessage(const std::string& words) {
        waitFor("txt_main");
        EXPECT_NE(text("txt_main").find(words), std::string::npos) << text("txt_main");
        tap("button_1");
        waitUntil("the message has gone", [&] { return !sees("txt_main") && scene() == kMain; });
    }

    // A point in world coordinates for tapUntil(), which takes a place and not a name. A widget of
    // 200 by 100 gives its local point (100, 50), converted.
    Vec2 middleOf(const std::string& widget) {
        Node* node = find(widget);
        return node ? node->toWorld(Vec2(node->getContentSize().width, node->getContentSize().height) * 0.5f)
                    : Vec2();
    }

    // Machine 3 is the one that is free at the start; -1 stands for no parent.
    static int parentInFreeMachine() { return tUserBreedMachine::Instance().Find(3)->parentSlotId; }

    void expectNothingLost() {
        EXPECT_EQ(scene(), kMain);
        EXPECT_EQ(owned(kGold), gold);
        EXPECT_EQ(parentInFreeMachine(), -1);
    }

    // Read before the body of the test runs, so it is the amount at the start. A test that sets
    // the gold itself must change this too, or expectNothingLost() compares with the old amount.
    int gold = owned(kGold);
};

TEST_F(Breeding, AFriendsAlienGivesAnEggForTheFee) {
    change(R"({"status": {"de": "2"}})");  // a party of one: the others can be chosen all the same
    enter();
    picture("open");
    tap("panel_chara_1");
    tap("chara_8");
    choose("Bo");
    EXPECT_EQ(text("txt_room_num"), "240");
    EXPECT_TRUE(sees("img_brd1") && !sees("img_brd2"));
    wait(1);
    picture("chosen");
    tap("panel_dna_open_1");
    tap("panel_dna_open_2");
    picture("traits");
    tap("button_egg");
    // Turned down once and asked for again: the refusal must leave the choice as it was.
    tap("=Cancel");
    tap("button_egg");
    waitForScene("breed_select_dialog");
    picture("fee");
    tap("=OK");
    acceptEgg();
    waitForScene("menu_eggdetail");

    // The game loads everything afresh, so the checks below hold for what the server has kept and
    // not just for what the screen remembered.
    restart();
    EXPECT_EQ(owned(kGold), gold - 240);
    // The energy sufficed for one breeding, and that is spent.
    EXPECT_EQ(NowBreedCount(), 0);
    EXPECT_EQ(parentInFreeMachine(), 8);
    EXPECT_EQ(onServer()["notes"]["eggs"]["3"]["child"]["d2"].Text(), "dna_jp_000301")
        << "the trait of Bo's alien";
}

TEST_F(Breeding, AnEggThatWasLookedAtMeanwhileKeepsItsMachine) {
    enter();
    tap("panel_chara_1");
    // Holding opens the alien's details, where a tap would choose it.
    hold("chara_3", 0.7f);
    waitForScene("menu_charadetail_custom");
    tap("img_egg");
    tap("=Hurry up");
    tap("=Close");
    waitForScene("menu_eggdetail");
    tap("menu_eggdetail/button_back");
    waitForScene("menu_charalist_breedselect");
    tap("chara_8");
    choose("Bo");
    tap("button_egg");
    tap("=OK");
    acceptEgg();
    // The new egg went into the free machine although the egg of another alien was opened in
    // between.
    EXPECT_EQ(parentInFreeMachine(), 8);
}

TEST_F(Breeding, WhatHasEndedMeanwhileHasLeft) {
    enter();
    EXPECT_TRUE(sees("img_bonus"));
    tap("panel_chara_1");
    waitFor("chara_8");
    wait(0.5f);
    // The alien in front disappears from the data while the list is open, and 30 days pass. On its
    // return the main screen has to move on to slot 2.
    std::erase_if(tUserChara::Instance().charas, [](auto& one) { return one->slotId == 1; });
    skip(30 * kDay);
    back();
    waitForScene(kMain);
    EXPECT_EQ(tUserBreed::Instance().sendSlotId, 2);
    EXPECT_FALSE(sees("img_bonus")) << "the campaign is over";
}

TEST_F(Breeding, ARecommendedPartnerNeedsNoChoosing) {
    // With a player's id as parameter the screen opens with that partner fixed, which is why the
    // buttons for the mode and the list are missing.
    open(kMain, CSceneFactory::MakeParam(kMain, kMira));
    // Steps on to the player's next alien: slot 2 becomes the parent below.
    tap("button_yazi_2");
    EXPECT_FALSE(sees("button_easy") || sees("button_3"));
    tap("button_egg");
    tap("=OK");
    acceptEgg();
    waitForScene("menu_eggdetail");
    EXPECT_EQ(owned(kGold), gold - 300);
    EXPECT_EQ(parentInFreeMachine(), 2);
}

TEST_F(Breeding, ShakingFindsAFriendAndTheBondGrows) {
    enter();
    switchToEasy();
    picture("easy");
    shakeDevice();
    waitFor("panel_window2");
    wait(0.9f);
    picture("found");
    EXPECT_EQ(text("txt_name_2"), "Mira");
    acceptEgg();
    waitForScene("breedbond");
    wait(0.4f);
    picture("bond");
    tap("button_ok");
    waitForScene("menu_eggdetail");
    EXPECT_EQ(tFriend::Instance().Find(kMira).first->GetBondLevel(), 4);
    // The easy way costs no gold, whereas a chosen Mira costs 300.
    EXPECT_EQ(owned(kGold), gold);
    EXPECT_EQ(parentInFreeMachine(), 1);
    EXPECT_EQ(onServer()["notes"]["eggs"]["3"]["child"]["d1"].Text(), "dna_jp_000103")
        << "the stronger level of Mira's alien, in place of its own";
}

TEST_F(Breeding, OnlyABondThatHasJustGrownBringsAPresent) {
    tFriend& known = tFriend::Instance();
    // The second friend is used by index further down.
    ASSERT_GE(known.friends.size(), 2u);
    known.friends.resize(2);
    for (auto& one : known.friends) one->bondDayTime = CGameTool::NowTime();
    enter();
    // No bond has grown yet, so one touch has to close the screen without a present to confirm.
    open("breedbond", CSceneFactory::MakeParam("breedbond", ""));
    tap("panel_touch");
    wait(0.2f);
    EXPECT_EQ(scene(), kMain) << "there was nothing to wait for";

    // Now the second friend has gained 10, so the second bar moves, and the present has to be
    // confirmed with OK after the touch.
    known.bondGains = {{known.friends[1]->userId, 10}};
    open("breedbond", CSceneFactory::MakeParam("breedbond", ""));
    EXPECT_LT(dynamic_cast<UIRoundedLoadingBar*>(find("bar_kizuna[1]"))->getPercent(), 100) << "it fills up";
    tap("panel_touch");
    tap("button_ok");
    waitForScene(kMain);
    EXPECT_TRUE(known.bondGains.empty()) << "the next results would tell them again";
}

TEST_F(Breeding, AStrangerBringsAPresentAndAFriendRequest) {
    searchedBefore(1);
    enter();
    tFriendData olaf;
    olaf.userId = "100000016";
    tFriend::Instance().requestsSent = {std::make_shared<tFriendData>(olaf)};  // but not to be a best friend
    switchToEasy();
    tap("button_1");
    acceptEgg();
    waitForScene("breed_first_meet");
    picture("met");
    EXPECT_TRUE(text("txt_1").starts_with("You met Olaf"));
    tap("button_1");
    waitForScene("breed_friend_relation");
    picture("request");
    // The request to become best friends goes into a list of its own; the plain request from above
    // must not have stopped the question.
    tap("panel_buttons/button_1");
    waitUntil("Olaf is asked", [] { return tFriend::Instance().realRequestsSent.size() == 1; });
}

TEST_F(Breeding, AStrangerWhoHasBeenAskedIsNotAskedAgain) {
    searchedBefore(1);
    enter();
    tFriendData olaf;
    olaf.userId = "100000016";
    // The same meeting with Olaf, but this time the other list holds him, so the egg follows
    // without the question.
    tFriend::Instance().realRequestsSent = {std::make_shared<tFriendData>(olaf)};
    switchToEasy();
    tap("button_1");
    acceptEgg();
    waitForScene("breed_first_meet");
    tap("button_1");
    waitForScene("menu_eggdetail");
}

TEST_F(Breeding, WhenNobodyComesTheSearchEndsAndCanBeTriedAgain) {
    searchedBefore(3);
    enter();
    switchToEasy();
    // Changes whom the search looks for. The last check of this test shows that the wish outlasts
    // a search without result.
    tap("button_2");
    EXPECT_EQ(text("button_txt_1"), "Boys");
    tap("button_1");
    closeMessage("Nobody came");
    // The game asks three times before it gives up, and the energy stays.
    EXPECT_EQ(server.timesAsked("breedcouple/check_couple"), 3);
    EXPECT_EQ(NowBreedCount(), 1);
    expectNothingLost();
    tap("button_1");
    waitFor("panel_window2");
    EXPECT_EQ(tUserBreed::Instance().targets.at(0).sex, 0);
}

TEST_F(Breeding, ASearchThatWasBrokenOffLeadsToTheTitleOnce) {
    searchedBefore(3);
    enter();
    switchToEasy();
    server.breakDown("breedcouple/check_couple");
    tap("button_1");
    waitFor("=Game Title");
    tap("=Game Title");
    waitForScene("menu_title");

    // The whole way again: were anything of the broken search left over, it would lead to the
    // title a second time.
    server.mend("breedcouple/check_couple");
    enter();
    switchToEasy();
    tap("button_1");
    waitForScene("menu_breed_result");
}

TEST_F(Breeding, ASearchThatFailsSaysWhy) {
    enter();
    switchToEasy();
    server.refuse("breedcouple/couple");
    tap("button_1");
    closeMessage("That did not work.");
    // Leaves time for a second message, which must not come.
    wait(0.5f);
    EXPECT_FALSE(sees("txt_main")) << "and nothing else";
    for (auto [status, words] : {std::pair{"1", "Nobody is there."}, {"4", "suspiciously"}}) {
        // Both requests get the same answer, so it does not matter which of them the game hears it
        // from first.
        for (const char* action : {"breedcouple/couple", "breedcouple/check_couple"})
            server.reply(action, std::string(R"({"breed": {"st": ")") + status + "\"}}");
        tap("button_1");
        closeMessage(words);
    }
    expectNothingLost();
}

TEST_F(Breeding, WithoutLocationItStaysWithFriends) {
    using namespace CJavaAccessor;
    enter();
    RequestGpsCommunication.answerWith([] { return false; });
    tap("button_easy");
    closeMessage("location is unknown");

    // The answer is read through a reference, so the test can change it while the game is waiting:
    // no message as long as the question is open, and one as soon as it turns to 0.
    int answer = kLocationAsking;
    IsGpsPermissionEnable.answerWith([] { return false; });
    SetPermissionDialog.answerWith([] {});
    LocationState.answerWith([&] { return answer; });
    tap("button_easy");
    wait(0.2f);
    EXPECT_FALSE(sees("txt_main"));
    answer = 0;
    closeMessage("location permissions");
    // The button for the list of friends is still there, so the mode has not changed.
    EXPECT_TRUE(sees("button_3"));

    // It begins for the screen, and fails for the scene that waits for it.
    int asked = 0;
    RequestGpsCommunication.answerWith([&] { return ++asked == 1; });
    answer = kLocationGranted;
    tap("button_easy");
    closeMessage("location is unknown");
    EXPECT_TRUE(sees("button_3"));

    // With a position at last the same tap succeeds, and the position is kept for the search.
    RequestGpsCommunication.answerWith([] { return true; });
    GetLatitude.answerWith([] { return 51.5; });
    GetLongitude.answerWith([] { return -0.1; });
    switchToEasy();
    EXPECT_EQ(tUserBreed::Instance().sendLatitude, 51.5);
    expectNothingLost();
}

TEST_F(Breeding, AShakeWithoutEnergyOffersMoreAndCanBeRepeated) {
    change(R"({"status": {"en": 0}})");
    enter();
    switchToEasy();
    // The second round shows that an offer turned down does not block the next shake.
    for (int shakes = 0; shakes < 2; ++shakes) {
        shakeDevice();
        waitForScene("menu_shopbreedconfirm");
        tap("button_2");
        waitFor("txt_egg_1");
        wait(1);
    }
    EXPECT_TRUE(sees("button_easy"));
    expectNothingLost();
}

TEST_F(Breeding, WhatIsLackingIsSaidAndNothingIsLost) {
    // Less than Mira's fee of 300. Each step below supplies what the last one lacked, so that the
    // next lack comes to light: gold, energy, gems, an alien without an egg, a free machine.
    setItem(kGold, gold = 100);
    enter();
    choose("Mira");
    tap("button_egg");
    waitForScene("menu_shopgoldshortage");
    tap("button_2");

    setItem(kGold, gold = 1000);
    change(R"({"status": {"en": 0}})");
    tap("button_egg");
    waitForScene("menu_shopbreedconfirm");
    tap("button_2");

    // Without gems the offer of energy gives way to another message, the one with the number of
    // gems.
    for (const char* gem : {"itm0001", "itm0002"}) setItem(gem, 0);
    tap("button_egg");
    waitFor("txt_stone_num");
    wait(0.4f);
    picture("gems");
    tap("=No");

    tap("button_yazi_1");
    EXPECT_TRUE(sees("img_txtfrm_2"));
    tap("button_egg");
    closeMessage("has an egg already");
    expectNothingLost();

    // Only the game's own data change here; the server still has the machine free.
    tUserBreedMachine::Instance().Find(3)->status = 1;
    switchToEasy();
    picture("blocked");
    shakeDevice();
    closeMessage("machines are in use");
    // All of this was noticed before anything was sent.
    EXPECT_EQ(server.timesAsked("breedcouple/couple") + server.timesAsked("breedsearch/breeding"), 0);
}

TEST_F(Breeding, APartnerWhoHasChangedAliensCostsNothing) {
    // The game now believes in an alien that the server does not know, so the server turns the
    // breeding down. Two tries show that the first one leaves the screen usable.
    tFriend::Instance().Find(kMira).first->Chara_Combat()->slotId = 99;
    open(kMain, CSceneFactory::MakeParam(kMain, kMira));
    for (int tries = 0; tries < 2; ++tries) {
        tap("button_egg");
        tap("=OK");
        closeMessage("Nobody is there.");
    }
    server.refuse("breedsearch/breeding");
    tap("button_egg");
    tap("=OK");
    closeMessage("That did not work.");
    // Refused or not, each try has to carry this mark.
    for (auto& request : server.requests("breedsearch/breeding"))
        EXPECT_NE(request.find(R"("rmd":"1")"), std::string::npos) << request;
    EXPECT_TRUE(sees("button_egg"));
    expectNothingLost();
}

TEST_F(Breeding, TheListOfPartnersRemembersHowItWasLeft) {
    enter();
    tap("button_3");
    waitFor("txt_name");
    wait(0.4f);
    picture("players");
    EXPECT_EQ(text("panel_1[0]/txt_name"), "Bo");
    // The two icons of a row lead to different screens when held, and going back from either
    // returns to the list.
    for (auto [icon, screen] :
         {std::pair{"img_icon_1", "menu_charadetail_custom"}, {"img_icon_2", "profile_detail"}}) {
        hold(std::string("panel_1[0]/") + icon);
        waitForScene(screen);
        wait(0.5f);
        back();
        waitForScene("menu_breed_opponent_selection");
    }
    tap("button_order");
    tap("button_sort");
    wait(0.4f);
    picture("sort");
    tap("button_element");
    tap("button_refine");
    tap("button_machine");
    picture("refine");
    tap("button_ok");
    tap("img_bar_frame");
    tap("button_back");

    // Opened again, the list still has the new order and filter: Ada is first and Bo is left out.
    tap("button_3");
    waitFor("img_chara");
    wait(0.4f);
    picture("traits");
    EXPECT_EQ(text("panel_1[0]/txt_name"), "Ada");
    EXPECT_FALSE(sees("=Bo"));
    tap("button_refine");
    // Once reset and confirmed, the filter lets no player through.
    tap("button_reset");
    tap("button_ok");
    waitFor("txt_nobody");
}

TEST_F(Breeding, TheLessonWithAGivenPartnerIsFree) {
    change(R"({"status": {"tui": "3"}, "dck": {"dl": [{"s1": 1, "s2": 2, "s3": 9}]}})");
    open(kMain, CSceneFactory::MakeParam(kMain, kMira));
    // Taps the place until the egg comes, as the lesson has steps of its own to get through.
    tapUntil("the egg comes", middleOf("button_egg"), [&] { return scene() == "menu_breed_result"; });
    acceptEgg();
    waitForScene("menu_eggdetail");
    EXPECT_EQ(CTutorialUtil::CurrentProgress(), CTutorialUtil::kHatching);
    // The third alien of the party, slot 9, becomes the parent, and the 300 that Mira costs
    // otherwise are not taken.
    EXPECT_EQ(parentInFreeMachine(), 9);
    EXPECT_EQ(owned(kGold), gold);
}

TEST_F(Breeding, TheLessonOfShakingEndsWithAShake) {
    // Gives the lesson what it needs: the two aliens in slots 3 and 9, and an empty first machine.
    change(R"({"status": {"tui": "511"}, "chara": {"cl": {"3": {"id": "cha0001"}, "9": {"id": "cha0046"}}},
               "brdmcn": {"bml": {"1": {"st": "0", "psid": -1, "csid": -1, "ceid": ""}}}})");
    tUserBreedMachine::Instance().sendIndex = 2;  // the machine of his last egg; the lesson takes the first
    open(kMain);
    tapUntil("Easy is shown", middleOf("button_easy"), [&] { return sees("txt_egg_1"); });
    tapUntil("the list opens", middleOf("panel_chara_1"), [&] { return scene() != kMain; });
    wait(1);
    tapUntil("Boltina is chosen", middleOf("chara_9"), [&] { return scene() == kMain; });
    // Zero means that the text begins with the word; it may not merely contain it.
    tapUntil("the last step", {320, 1000}, [&] { return text("txt_message").find("Shake") == 0; });
    picture("shake");
    shakeDevice();
    acceptEgg();
    waitForScene("menu_eggdetail");
    EXPECT_EQ(CTutorialUtil::CurrentProgress(), CTutorialUtil::kComplete);
    EXPECT_EQ(tUserBreedMachine::Instance().Find(1)->parentSlotId, 9);
    EXPECT_TRUE(sees("panel_egg"));
}

TEST_F(Breeding, TheLessonOfShakingWaitsForWhatItNeeds) {
    // The changes add up on the server, so the order counts: each entry also gives back what the
    // one before took. The second frees machine 3 again and takes the energy, the third returns
    // the energy and swaps the alien.
    const std::pair<const char*, const char*> kLacks[] = {
        {"a free machine", R"({"brdmcn": {"bml": {"3": {"st": "1"}}}})"},
        {"energy", R"({"brdmcn": {"bml": {"3": {"st": "0"}}}, "status": {"en": 0}})"},
        {"an alien without an egg", R"({"status": {"en": 100}, "chara": {"cl": {"3": {"id": "cha0046"}}}})"},
        {"a first alien without an egg, where Boltina has gone",
         R"({"chara": {"cl": {"3": {"id": "cha0001"}, "1": {"so": 77}}}, "brdmcn": {"bml": {"1": {"psid": 77}}},
             "dck": {"dl": [{"s1": 2, "s2": 5, "s3": 9}]}})"},
    };
    change(R"({"status": {"tui": "511"}, "chara": {"cl": {"3": {"id": "cha0001"}}}})");
    for (auto [need, lack] : kLacks) {
        SCOPED_TRACE(need);
        change(lack);
        enter();
        wait(1);
        // No message means that the lesson has not begun.
        EXPECT_FALSE(sees("txt_message"));
        tap("button_back");
        waitForScene("menu_home");
        // Loads the game afresh before the next lack is set up.
        restart();
    }
}

TEST_F(Breeding, WhoGetsEnergyBeforeTheLessonBreedsTheAlienThatHeChose) {
    change(R"({"status": {"tui": "511", "en": 0},
               "chara": {"cl": {"3": {"id": "cha0001"}, "9": {"id": "cha0046"}}}})");
    enter();
    switchToEasy();
    shakeDevice();
    waitForScene("menu_shopbreedconfirm");
    // Accepts the offer this time, and the way leads back to the easy mode.
    tap("button_1");
    waitForScene("menu_shopbreedresult");
    tap("button_1");
    waitFor("txt_egg_1");
    tap("panel_chara_1");
    wait(1.5f);
    tap("chara_8");
    waitFor("txt_egg_1");
    wait(1);
    shakeDevice();
    acceptEgg();
    // Slot 8 was chosen by hand; the lesson, possible now that there is energy, must not put
    // another alien in its place.
    EXPECT_EQ(parentInFreeMachine(), 8);
}

TEST_F(Breeding, ScreensThatNothingOpensCanBeOpenedAndLeft) {
    CJavaAccessor::IsGpsEnable.answerWith([] { return false; });
    // Each screen with the button that leads from it back to the main screen.
    const std::pair<const char*, const char*> kWaysOut[] = {
        {"breed_failure_dialog", "button_1"}, {"breed_fee_grant_dialog", "button_1"},
        {"breed_gps_dialog", "button_1"},     {"breed_gps_re_connect", "button_2"},
        {"breed_select_dialog", "button_2"},  {"breed_money_shortage_dialog", "button_2"},
        {"breedbond", "panel_touch"},         {"menu_breed_opponent_select", "panel_1=Ada"},
    };
    enter();
    for (auto [name, button] : kWaysOut) {
        open(name);
        wait(0.4f);
        picture(name);
        tap(button);
        waitForScene(kMain);
    }
    // Not in the table because it goes on to the home screen by itself, without a tap.
    open("breed_success");
    waitForScene("menu_home");
}

}  // namespace
