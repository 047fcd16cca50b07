/*
 * Checks small rules shared by the alien screens: gem prices and remaining times, guards that
 * limit how often a function runs, rarity stars, and the request that saves the parties. The first
 * two need no game; the others work on the user data and widgets of GameTest.
 */
#include "game/chara/helper.h"

#include "game/data/device/save_data.h"
#include "game/data/rules/chara/original_status.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/status.h"
#include "game/menu/routes/params/chara/chara_detail.h"
#include "game/net/net_param.h"
#include "tests/support/game_test.h"

using namespace nsCharaHelper;

namespace {

using CharaHelper = GameTest;

const tUserCharaOne& mine(int slotId) { return *tUserChara::Instance().GetUserCharaBySlotId(slotId); }

TEST(CharaRules, HatchingCostsAGemForEveryStartedSpanAndTimesTurnToMinutesAfterSixtySeconds) {
    // One gem per started 3,000 seconds: 3,000 costs 1 and 3,001 costs 2. Zero or negative time is
    // free.
    for (auto [seconds, gems] : {std::pair{-5, 0u}, {0, 0u}, {1, 1u}, {3000, 1u}, {3001, 2u}})
        EXPECT_EQ(CalcUseGem(seconds), gems) << seconds;
    EXPECT_EQ(GetRemainTime(60), "60");
    EXPECT_EQ(GetRemainTime(61), "00:01");
}

TEST(CharaRules, CopiesOfAGuardCountTogether) {
    int once = 0, later = 0;
    std::vector guards{JustOnceFunc([&] { ++once; }), SecondTimeFunc([&] { ++later; })};
    for (int round = 0; round < 3; ++round)
        for (Function copy : guards) copy();
    EXPECT_EQ(once, 1);
    EXPECT_EQ(later, 2);
}

TEST_F(CharaHelper, StarsThatEvolutionWillBringAreHollow) {
    RefPtr<Layout> panel = Layout::create();
    ImageView* model = ImageView::create();
    panel->addChild(model);
    SetRareImg(model, CCharaOriginalStatus(mine(6)));
    // Drawn again on the same panel: stars left over from the first call would make the text
    // longer than five.
    SetRareImg(model, CCharaOriginalStatus(mine(1)));  // three stars of five

    std::string stars;
    for (auto& star : panel->getChildren())
        if (star->isVisible())
            stars += static_cast<ImageView*>(star.get())->getPictureName() == "UI/icn_rar01.png" ? '*' : 'o';
    EXPECT_EQ(stars, "***oo");
}

TEST_F(CharaHelper, TheLeaderOfTheLastDeckThatExistsIsLentOnceTheDecksAreSent) {
    tUserDeck& decks = tUserDeck::Instance();
    decks.decks = {{{1, 2, 3}}, {{7, 8, 9}}};
    decks.isDeckChanged = true;
    // Party 12 does not exist, so the last of the two is used and its first member, 7, becomes the
    // leader.
    tSaveData::Instance().SetLastDeckSlot(12);
    CreateNetParamUpdateDeck(nullptr, nullptr)->CallbackOnce(CNetParam::kSuccess);
    EXPECT_EQ(tUserStatus::Instance().leaderSlotId, 7u);
    EXPECT_FALSE(decks.isDeckChanged);
}

}  // namespace
