// The lists of aliens: sorting, picking, selling, and the parties.
#include "game/app/scene/scene_manager.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/status.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/routes/params/chara/chara_select.h"
#include "game/menu/scene_wrappers.h"
#include "tests/chara/chara_test.h"

namespace {

// Adds a way to read the order of a list from the screen.
class Lists : public CharaTest {
protected:
    // The slots of the first panels, as one reads.
    std::vector<int> first(size_t many) {
        // Gives the list time to settle after a change. Panels that are not found are skipped, so
        // asking for more than there are also tells how many are shown.
        wait(0.6f);
        std::vector<int> slots;
        for (size_t i = 0; i < many; ++i)
            if (Node* touch = find("panel_touch[" + std::to_string(i) + "]"))
                slots.push_back(touch->getParent()->getTag());
        return slots;
    }
};

// Sorting, filter and direction are set one after the other, and the list must look the same after
// a restart. The newest come first at the start, and the level order is then turned round.
TEST_F(Lists, SortFilterAndOrderAreRemembered) {
    enterMenu();
    wait(0.3f);
    picture("top");
    tap("button_2");
    EXPECT_EQ(first(3), (std::vector{12, 11, 10}));
    EXPECT_EQ(text("txt_top_2"), "12/40");
    EXPECT_TRUE(sees("chara_12/img_new"));
    picture("list");
    tap("button_sort2");
    wait(0.3f);
    picture("sort");
    tap("button_lv");
    EXPECT_EQ(first(3), (std::vector{5, 1, 6}));

    tap("button_sort1");
    tap("button_animal");
    tap("button_ari1");
    picture("refine");
    back();
    tap("button_sort3");
    const std::vector<int> narrowed = first(12);
    EXPECT_EQ(narrowed, (std::vector{10, 11, 12, 9, 2}));
    tap("button_back");
    waitForScene("menu_charatop");

    restart();
    enterMenu("menu_charalist");
    EXPECT_EQ(first(12), narrowed);
    EXPECT_EQ(text("txt_sort_1") + text("txt_sort_2") + text("txt_sort_3"), "FilteredLevelAsc");
    // The mark for new aliens was there on the first visit and must be gone once the list has been
    // seen.
    EXPECT_FALSE(sees("img_new"));
    tap("button_sort1");
    tap("button_animal");
    tap("button_ari1");
    tap("button_1");
    // Joins two checks in one: unless all 12 aliens are back the text is empty, and with the
    // filter off the label is "Filter" again.
    EXPECT_EQ(first(12).size() == 12 ? text("txt_sort_1") : "", "Filter") << "all are lit again";
    tap("button_sort1");
    tap("button_alloff");
    tap("button_1");
    waitFor("txt_empty");
}

TEST_F(Lists, ThreeAreSoldButNoLockedOneAndNoMemberOfAParty) {
    change(R"({"chara": {"cl": {"8": {"lc": "1"}}}})");
    enterMenu();
    tap("button_3");
    for (const char* slot : {"chara_9", "chara_10"}) tap(slot);
    EXPECT_EQ(text("txt_buy_num"), "2/12");
    tap("button_1");
    waitForScene("menu_sellcheck");
    // The first two raise no warning in the question. Adding alien 11 later makes txt_3 appear.
    EXPECT_FALSE(sees("txt_3"));
    tap("button_2");

    // Declining the question kept both picks, so this one becomes number 3.
    tap("chara_11");
    picture("rows");
    tap("img_bar_frame");
    // Slot 8 is locked and slot 2 is in a party. Neither may change the numbering or the sum of
    // 10,180.
    for (const char* refused : {"chara_8", "chara_2"}) tap(refused);
    EXPECT_EQ(pictureOf("chara_11/img_num"), "num_03.png");
    EXPECT_EQ(text("txt_gld_num"), "10,180");
    wait(0.3f);
    picture("icons");
    tap("button_1");
    waitFor("txt_3");
    wait(0.3f);
    picture("question");
    // Read before the sale, because selling also yields two of this item besides the gold.
    int seeds = owned("itm0102");
    tap("button_1");
    waitForScene("menu_charasell_result");
    wait(0.3f);
    picture("result");
    tap("button_1");
    waitForScene("menu_charalist_sell");
    EXPECT_EQ(first(20).size(), 9u);
    EXPECT_EQ(text("txt_buy_num") + " " + text("txt_gld_num"), "0/12 0");
    EXPECT_EQ(owned(kGold), 48210 + 10180);
    EXPECT_EQ(owned("itm0102"), seeds + 2);

    tap("img_bar_frame");
    tap("button_sort3");
    EXPECT_EQ(first(1), std::vector{12}) << "those that can be sold lead in either order";
}

TEST_F(Lists, OneThatIsLockedInItsDetailLeavesTheSale) {
    enterMenu();
    tap("button_3");
    tap("chara_10");
    tap("chara_9");
    // A long press opens the detail without dropping the picks. Locking alien 10 there takes it
    // out of the sale, so 9 moves from second to first and only its 160 gold remain.
    hold("chara_10", 0.7f);
    tap("button_lok");
    tap("button_back");
    waitForScene("menu_charalist_sell");
    wait(0.6f);
    EXPECT_EQ(text("txt_gld_num"), "160");
    EXPECT_EQ(pictureOf("chara_9/img_num"), "num_01.png");
}

// Outlives the scene that fills it, so the test can read the picks after the selection has closed.
std::vector<int> gPicked;
// Stands in for a scene that asks for aliens. When the selection closes, its result arrives in
// ReInitialize; a parameter of another kind is ignored.
struct Asker : CSceneBase {
    void ReInitialize(Ref* param) override {
        if (auto* result = nsChara::Select::CResultParam::Of(param)) gPicked = result->slotIds;
    }
};
// Registers the scene by name as the program starts, which is what lets enterMenu find it.
const CSceneFactoryMethod kAsker("test_chara_asker", ISceneFactoryMethod<Asker>);

TEST_F(Lists, PicksComeBackInTheirOrder) {
    enterMenu("test_chara_asker");
    CGlobalMenuManager::ChangeAnime(CGlobalMenuManager::eChangeAnime::ShowTop);  // as the tower does
    // Slot 3 falls out of the given picks, so 1, 2 and 4 fill the three places. Then 1 is given
    // up, 11 is refused and 6 goes to the end: 2, 4, 6.
    nsChara::Select::Push(nsChara::Select::kGeneric, nullptr, {{1, 2, 3, 4}, 3});
    tap("chara_5");
    EXPECT_TRUE(sees("chara_5/img_black_1")) << "no place is free";
    picture("full");
    for (const char* slot : {"chara_1", "chara_11", "chara_6"}) tap(slot);
    tap("button_1");
    waitForScene("test_chara_asker");
    EXPECT_EQ(gPicked, (std::vector{2, 4, 6}));
}

// The tap on 3 does nothing. The one on 8 is taken at once, without a confirming button, and
// closes the selection.
TEST_F(Lists, NoParentIsPickedToBreed) {
    enterMenu("test_blank");
    open("menu_charalist_breedselect");
    tap("chara_3");
    tap("chara_8");
    waitForScene("test_blank");
    EXPECT_EQ(tUserBreed::Instance().sendSlotId, 8);
}

TEST_F(Lists, ADetailSeenWhileBreedingBringsNoBarsBack) {
    enterMenu("test_blank");
    CGlobalMenuManager::ChangeAnime(CGlobalMenuManager::eChangeAnime::HideAll);
    open("menu_charalist_breedselect");
    hold("chara_8", 0.7f);
    waitForScene(kDetail);
    tap("button_back");
    waitForScene("menu_charalist_breedselect");
    // Long enough for the bars to slide in, so that bars coming back by mistake would be seen.
    wait(0.6f);
    EXPECT_LT(middleOf("button_gacha").y, 0) << "below the screen";
}

TEST_F(Lists, AFullBoxLeadsToTheSale) {
    enterMenu("test_blank");
    open("menu_excessextendlimit");
    waitFor("button_1");
    EXPECT_FALSE(sees("button_2"));
    tap("button_3");
    waitForScene("test_blank");
    open("menu_excesschara");
    wait(0.3f);
    EXPECT_EQ(text("txt_num_2") + text("txt_num_1"), "12/ 40");
    picture("full");
    tap("button_1");
    tap("chara_9");
    tap("button_back");
    tap("=My Aliens");
    waitForScene("menu_charalist");
}

// Two parties are changed in one visit, and a single request on leaving must carry both.
TEST_F(Lists, AnEditedPartyIsSentOnLeaving) {
    enterMenu();
    tap("button_1");
    tap("panel_character_10");
    tap("chara_3");  // changes places with the leader
    waitForScene("menu_spaceship_deck");
    wait(0.4f);
    picture("party");
    tap("button_yazi_2");
    wait(0.6f);
    tap("button_yazi_2");
    wait(0.6f);
    EXPECT_EQ(text("txt_deck"), "Party 3");
    // The third party is the last, so the arrow leading further is gone.
    EXPECT_FALSE(sees("button_yazi_2"));
    tap("panel_character_22");
    tap("chara_11");  // is only for sale
    picture("pick");
    tap("chara_6");
    waitForScene("menu_spaceship_deck");
    wait(0.4f);
    picture("third");
    tap("button_back");
    waitForScene("menu_charatop");
    EXPECT_EQ(server.timesAsked("chara/update"), 1u);

    restart();
    EXPECT_EQ(tUserDeck::Instance().DeckData(0).slotIds, (std::array{3, 2, 1}));
    // The added alien takes the second place, and -1 marks the empty third one.
    EXPECT_EQ(tUserDeck::Instance().DeckData(2).slotIds, (std::array{7, 6, -1}));
    // Party numbers count from 0, so party 3 is 2. The party shown last decides the leader, here
    // its first member, 7.
    EXPECT_EQ(std::pair(tUserStatus::Instance().deckNo, tUserStatus::Instance().leaderSlotId),
              std::pair(2u, 7u));
}

// Leaves through the bar instead of the back button. Only the restart proves that the change was
// sent and not just kept in memory.
TEST_F(Lists, AnEditedPartyIsAlsoSentOnLeavingByTheBar) {
    enterMenu();
    tap("button_1");
    tap("panel_character_10");
    tap("chara_3");
    waitForScene("menu_spaceship_deck");
    tap("button_gacha");
    waitForScene("menu_gacha");
    restart();
    EXPECT_EQ(tUserDeck::Instance().DeckData(0).slotIds, (std::array{3, 2, 1}));
}

TEST_F(Lists, LookingAtAnotherPartySendsNothingUntilADetailOpensFromIt) {
    enterMenu();
    tap("button_1");
    // Goes to the next party and back again. Ending where it began leaves nothing to save.
    for (const char* arrow : {"button_yazi_2", "button_yazi_1"}) {
        tap(arrow);
        wait(0.6f);
    }
    EXPECT_FALSE(tUserDeck::Instance().isDeckChanged);
    // This time another party stays selected. Opening a detail from it and then leaving must make
    // one request in total, not one each.
    tap("button_yazi_2");
    wait(0.6f);
    hold("panel_character_21", 0.7f);
    waitForScene(kDetail);
    EXPECT_EQ(text("txt_name"), "Captain Zogg");
    tap("button_back");
    waitForScene("menu_spaceship_deck");
    tap("button_back");
    waitForScene("menu_charatop");
    EXPECT_EQ(server.timesAsked("chara/update"), 1u);
}

// The player is led through picking slot 12 as the leader and then home, not to the alien menu.
// The progress moves from 127 to 255 on the way.
TEST_F(Lists, ANewPlayerIsLedToMakeHisNewestAlienTheLeader) {
    change(R"({"status": {"tui": "127"}})");
    enterMenu();
    follow("button_1", "menu_spaceship_deck");
    follow("panel_character_10", "menu_charalist_deckselect");
    follow("chara_12", "menu_spaceship_deck");
    follow("button_back", "menu_home");
    EXPECT_EQ(tUserDeck::Instance().DeckData(0).slotIds[0], 12);
    EXPECT_EQ(tUserStatus::Instance().tutorialProgress, 255u);
}

TEST_F(Lists, TheFirstBreedingPointsAtTheAlienToTake) {
    // Makes alien 5 the parent in the machine, which leaves 3 free to be taken.
    change(R"({"status": {"tui": "511"}, "brdmcn": {"bml": {"1": {"psid": 5}}}})");
    enterMenu("test_blank");
    open("menu_charalist_breedselect");
    follow("chara_3", "test_blank");
    EXPECT_EQ(tUserBreed::Instance().sendSlotId, 3);

    // Boltina may have made room for her child.
    std::erase_if(tUserChara::Instance().charas,
                  [](auto& one) { return one->slotId == 1 || one->slotId == 3; });
    open("menu_charalist_breedselect");
    follow("chara_2", "test_blank");
    EXPECT_EQ(tUserBreed::Instance().sendSlotId, 2);
}

}  // namespace
