/*
 * Fills the user's data with a fixed starting state, so that play can begin without a reply from
 * the server. Set writes aliens, decks, status and the current stage straight into the shared
 * instances; OverWrite then adds to that state what the tutorial at home needs, and expects the
 * aliens and decks to be there.
 */
#include "game/data/rules/tutorial_fixture.h"

#include <string_view>

#include "game/data/lists/deck_util.h"
#include "game/data/master/string_param.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/people/friend.h"
#include "game/data/user/quest/quest.h"
#include "game/data/user/status.h"

namespace {

constexpr const char* kCharas[] = {"cha0019", "cha0046", "cha0091"};
constexpr int kDecks = 5;

}  // namespace

void CTestData::Set(const char* name) {
    // Null is not "none": it fills the state like other names do.
    if (name && std::string_view(name) == "none") return;

    auto& charas = tUserChara::Instance().charas;
    charas.clear();
    for (const char* id : kCharas) {
        auto chara = std::make_shared<tUserCharaOne>();
        // Slots are given by position, 0 to 2, which works only because the list was cleared
        // first. The decks below refer to these numbers.
        chara->slotId = static_cast<int>(charas.size());
        chara->charaId = id;
        chara->level = 1;
        charas.push_back(chara);
    }
    tUserDeck& deck = tUserDeck::Instance();
    deck.clear();
    deck.deckLimit = kDecks;
    // All five decks hold the same three aliens; a change to their number must be made here too.
    deck.decks.assign(kDecks, tUserDeckData{{0, 1, 2}});

    tUserStatus::Instance().name.clear();
    tUserStatus::Instance().sex = 0;
    tQuestGameData::Instance().worldId = "wrd010001";
    tQuestGameData::Instance().stageId = "stg01000101";
}

void CTestData::OverWrite(const char* name) {
    // Unlike in Set, null or an unknown name changes nothing.
    if (!name || std::string_view(name) != "tutorial_recommend") return;

    CCharaDeckUtil(&tUserChara::Instance(), &tUserDeck::Instance()).SwapeDeckSlot(0, 0, 2);

    auto visitor = std::make_shared<tFriendData>();
    visitor->userId = "15002";
    visitor->name = tStringParam::Value("Tutorial_HomeRecommend_UserName");
    visitor->comment = tStringParam::Value("Tutorial_HomeRecommend_Comment");
    visitor->level = 1;
    visitor->sex = 1;
    visitor->profileImage = 1;
    tUserCharaOne chara;
    chara.charaId = "cha0154";
    chara.level = 10;
    visitor->AddCharaOne(0, chara);
    tFriend::Instance().clear();
    tFriend::Instance().visitors.push_back(visitor);
}
