/*
 * Checks the editing of a player's decks and the conditions that quests put on them. A reply fills
 * the player's characters and decks, the deck helper works on them, and the tests compare what it
 * answers with what arrives in the player's state. Both sides matter, since a new reply can change
 * that state while the helper is in use.
 */
#include "game/data/lists/deck_condition.h"
#include "game/data/lists/deck_util.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/status.h"
#include "tests/data/user_state.h"
#include "tests/support/master_data.h"

namespace {

class Decks : public UserState {
protected:
    // Three decks: characters 1 and 2 with an empty slot, one that has nobody, and a stranger.
    void SetUp() override {
        Reply(
            R"({'chara': {'ct': 3, 'cl': [{'so': 1, 'id': 'cha0001'}, {'so': 2, 'id': 'cha0002'}, {'so': 3}]},
                  'dck': {'dlt': 3, 'dl': [{'s1': 1, 's2': -1, 's3': 2}, {}, {'s1': 77}]}})");
    }

    // Reads the player's state directly and not through the helper, so it shows whether an edit
    // got there. An empty slot is -1.
    static std::array<int, 3> SlotIds(int deck) { return tUserDeck::Instance().decks[deck].slotIds; }

    MasterData data_{R"({
        "string_list": {"*": {"Enable": 1}, "QuestConditionRarity": "up to %s", "QuestConditionSeparator": " or ",
                        "QuestConditionWith": "with %s", "QuestConditionWithChara": "with any of %s",
                        "QuestConditionOnly": "only %s", "Assign_03": "Scout"},
        "rare_list2": {"*": {"Enable": 1}, "r0": {"Star": 4}, "r1": {"Numeric": 1, "Star": 5}},
        "chara_list2": {"*": {"Enable": 1, "Assign": 3}, "cha0001": {"Name": "Pubu"},
                        "cha0002": {"Name": "Gogo", "Rare": 1}}
    })"};
};

TEST_F(Decks, EditsReachThePlayersState) {
    CCharaDeckUtil util(&tUserChara::Instance(), &tUserDeck::Instance());
    EXPECT_EQ(util.GetDeckCharaData(0, 2)->charaId, "cha0002");
    // Reading holds deck -1 to 0 and slot 5 to 2.
    EXPECT_EQ(util.GetDeckCharaData(-1, 5)->charaId, "cha0002") << "numbers are held to the ends";
    EXPECT_EQ(util.GetDeckCharaData(2, 0), nullptr) << "a character that the player doesn't have";

    util.SwapeDeckSlot(0, 1, 2);
    EXPECT_EQ(SlotIds(0), (std::array{1, 2, -1}));
    EXPECT_EQ(util.GetDeckCharaData(0, 2), nullptr);
    util.SetCharaInDeckSlot(1, 0, 3);
    EXPECT_EQ(SlotIds(1), (std::array{3, -1, -1}));

    auto before = tUserDeck::Instance().decks;
    // Writing is stricter than reading: numbers outside the range are ignored and not held to the
    // ends, as an edit would otherwise hit a deck nobody chose.
    util.SwapeDeckSlot(3, 0, 1);
    util.SwapeDeckSlot(0, 0, 3);
    util.SetCharaInDeckSlot(9, 0, 1);
    util.SetCharaInDeckSlot(0, -1, 1);
    util.SetCharaInDeckSlot(0, 0, 99);
    for (int deck : {0, 1, 2})
        EXPECT_EQ(SlotIds(deck), before[deck].slotIds) << "no such deck, slot or character";

    util.SetCurrentDeckNo(12);
    // The deck number is held to 9 even though the reply has three decks.
    EXPECT_EQ(tUserStatus::Instance().deckNo, 9u);
    util.Terminate();
    // After Terminate the helper has no decks to give and answers 0, not the 9 still stored in the
    // player's status.
    EXPECT_EQ(util.GetDeckData(0), nullptr);
    EXPECT_EQ(util.GetCurrentDeckNo(), 0);
}

TEST_F(Decks, AReplyWhileADeckIsEditedDoesNoHarm) {
    CCharaDeckUtil util(&tUserChara::Instance(), &tUserDeck::Instance());
    // The reply leaves one deck and no characters, yet the helper must go on answering from what
    // it had before.
    Reply("{'dck': {'dlt': 1, 'dl': [{'s1': 3}]}, 'chara': {'ct': 0}}");
    EXPECT_EQ(util.GetDeckCharaData(0, 0)->charaId, "cha0001");
    // Deck 2 is gone from the player's state, so this edit must not write behind the end of the
    // list.
    util.SwapeDeckSlot(2, 0, 1);
    util.SwapeDeckSlot(0, 0, 1);
    // The helper had 1, -1, 2 and the reply brought 3, -1, -1. The swap writes its two slots, -1
    // and 1, and the third keeps the reply's -1.
    EXPECT_EQ(SlotIds(0), (std::array{-1, 1, -1}));
}

TEST_F(Decks, SortTypesGoRound) {
    CCharaDeckUtil util(&tUserChara::Instance(), &tUserDeck::Instance());
    util.SetSortPriority(40);
    // Too high a type is held to 27, but stepping goes round earlier: 0 follows 15.
    EXPECT_EQ(util.SortType(), 27);
    util.SetSortPriority(15);
    util.SetNextSortPriority();
    EXPECT_EQ(util.SortType(), 0);
}

TEST_F(Decks, QuestsMayRestrictThem) {
    CCharaDeckUtil util(&tUserChara::Instance(), &tUserDeck::Instance());
    // Holds cha0001 with four stars, an empty slot and cha0002 with five. The empty slot must not
    // make a condition fail.
    auto& deck = *util.GetDeckData(0);
    struct {
        int kind;
        const char* value;
        bool isPass;
        const char* message;
    } cases[] = {
        {0, "", true, "None"},
        {1, "4", false, "up to 4"},
        {1, "5", true, "up to 5"},
        {2, "cha0009|cha0002", true, "with Gogo"},
        {2, "cha0001|cha0002", true, "with any of Pubu or Gogo"},
        {2, "", false, "with "},
        {3, "3", true, "with Scout"},
        {3, "2", false, "with "},
        {4, "3", true, "only Scout"},
        {4, "2", false, "only "},
        {5, "", false, ""},
    };
    // Kind 1 compares stars and not the rarity's number, so "4" fails because of cha0002. In kind
    // 2 one listed character is enough. The unknown cha0009 is left out of the message, which then
    // has a single name and uses the shorter text. An unknown kind lets no deck pass.
    for (auto& [kind, value, isPass, message] : cases) {
        EXPECT_EQ(nsDeckCondition::IsPass(kind, value, deck), isPass) << kind << value;
        EXPECT_EQ(nsDeckCondition::Message(kind, value), message) << kind << value;
    }
}

}  // namespace
