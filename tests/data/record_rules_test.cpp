// Small rules that records know about themselves.
#include "game/data/master/chara/ability_param.h"
#include "game/data/master/chara/chara_param_union.h"
#include "game/data/master/chara/special_breed_param.h"
#include "game/data/master/event/colosseum_trait.h"
#include "game/data/master/event/event_param.h"
#include "game/data/master/goods/gacha_param.h"
#include "game/data/master/goods/mission_param.h"
#include "game/data/master/goods/profile_background_trait.h"
#include "game/data/master/goods/shop_param.h"
#include "game/data/master/goods/spaceship_param.h"
#include "game/data/master/quest/field_effect_param.h"
#include "tests/support/master_data.h"

namespace {

// Abilities are the same when they would replace each other. "up" and "down" differ in Kind but
// share TargetParam 3, while "up" and "other" share Kind 1 and differ in the target. For "aid" and
// "cure", both of Kind 6, the targets 0 and 24 make no difference.
TEST(AbilityParam, KnowsWhatItReplacesAndWhatItAdds) {
    MasterData data(R"({
        "ability_list": {
            "up": {"Kind": 1, "TargetParam": 3, "PlusAbility": "aid|gone|other", "PlusBuff": "b"}, "down": {"Kind": 2, "TargetParam": 3},
            "other": {"Kind": 1, "TargetParam": 4}, "aid": {"Kind": 6, "TargetParam": 0}, "cure": {"Kind": 6, "TargetParam": 24}, "buff": {"Kind": 10},
        },
        "buff_list": {"b": {"AbilityId": "up"}},
    })");
    auto same = [](const char* a, const char* b) {
        return tAbilityParam::Find(a)->IsSame(tAbilityParam::Find(b));
    };
    EXPECT_TRUE(same("up", "down") && same("aid", "cure"));
    EXPECT_FALSE(same("up", "other") || same("aid", "buff") || same("up", "aid") || same("aid", "up") ||
                 same("up", "gone"));

    auto* up = tAbilityParam::Find("up");
    std::vector<const tAbilityParam*> more;
    // The list form leaves out ids without a record, so "aid|gone|other" gives two abilities. The
    // form with an index counts places in the text instead, so "other" stays at 2.
    up->AnalyzePlusAbility(&more);
    EXPECT_THAT(more, testing::ElementsAre(tAbilityParam::Find("aid"), tAbilityParam::Find("other")));
    EXPECT_EQ(up->AnalyzePlusAbility(1), nullptr) << "the record of that place doesn't exist";
    EXPECT_EQ(up->AnalyzePlusAbility(2), tAbilityParam::Find("other"));
    // A place behind the last id gives null, as a missing record does.
    EXPECT_EQ(up->AnalyzePlusBuff(5), nullptr);
    EXPECT_EQ(up->AnalyzePlusBuff(0)->FindAbility(), up);
}

// A condition that a record doesn't mention lets everyone pass, as "all" shows, but one written
// with Type 0 lets nobody pass. When there are several, all must hold: cha2 has a Rare but fails
// "great" through its Assign, and ene1 has the default Assign but no Rare.
TEST(FieldEffectParam, ReachesThoseWhoMeetEveryCondition) {
    MasterData data(R"({
        "fieldeffect_list": {
            "all": {}, "insects": {"Element": {"Type": 2, "Compare": 4}}, "great": {"Rare": {"Type": 3, "Compare": 0}, "Assign": {"Type": 1, "Compare": 5}},
            "named": {"Character": "cha2|ene1"}, "nobody": {"AttackRange": {"Type": 0}},
        },
        "charabase_list": {"bug": {"Element": 2}},
        "chara_list2": {"cha1": {"SourceChara": "bug", "Rare": 3}, "cha2": {"Rare": 5, "Assign": 1}},
        "enemy_list2": {"ene1": {"SourceChara": "bug"}},
    })");
    // Each expected text lists the ids reached in the order of the loop below, each followed by a
    // space. cha1 and ene1 get Element 2 from their SourceChara "bug".
    const std::pair<const char*, const char*> targets[] = {{"all", "cha1 cha2 ene1 "},
                                                           {"insects", "cha1 ene1 "},
                                                           {"great", "cha1 "},
                                                           {"named", "cha2 ene1 "},
                                                           {"nobody", ""}};
    for (auto [effect, expected] : targets) {
        std::string reached;
        for (std::string id : {"cha1", "cha2", "ene1"}) {
            CCharaParamUnion chara;
            // One call takes ids of characters and of enemies alike, which lets "named" mix both
            // kinds.
            chara.SetParam(id.c_str());
            if (tFieldEffectParam::Find(effect)->IsTarget(chara)) reached += id + " ";
        }
        EXPECT_EQ(reached, expected) << effect;
    }
}

// The record "*" gives the others their defaults: the first three steps belong to world "w"
// without saying so, and evc00004 overrides it with "hard".
TEST(ChallengeEventParam, WinsLeadToTheNextStep) {
    MasterData data(R"({"challengeevent_list2": {
        "*": {"WorldId": "w"},
        "evc00001": {"Win": 0}, "evc00002": {"Win": 3, "Name": "third"}, "evc00003": {"Win": 10, "RewardId": ["a", null, "c"], "RewardNum": [0, 5, 6]},
        "evc00004": {"WorldId": "hard", "Win": 5},
    }})");
    // The step found is the one with the highest Win that the wins have reached: 5 wins pass 3 but
    // not 10, so they lead to evc00002, number 2. Wins beyond the last step stay on it.
    for (auto [wins, step] : {std::pair{0, 1u}, {2, 1u}, {5, 2u}, {10, 3u}, {99, 3u}})
        EXPECT_EQ(tChallengeEventParam::IdToNo(tChallengeEventParam::Find("w", wins)->id), step) << wins;
    EXPECT_STREQ(tChallengeEventParam::Find("hard", 0)->id, "evc00004")
        << "the first one, even if it needs more wins";
    EXPECT_EQ(tChallengeEventParam::Find("none", 0), nullptr);
    // An unknown world adds an empty name, so the sum is just the name of evc00002.
    EXPECT_EQ(tChallengeEventParam::GetName("w", 4) + tChallengeEventParam::GetName("none", 4), "third");
    EXPECT_EQ(tChallengeEventParam::MaxWins("w"), 10);
    // A reward needs both an id and a number: "a" has the number 0 and the second place has no id,
    // which leaves "c" with 6.
    EXPECT_THAT(tChallengeEventParam::Find("w", 10)->CollectRewards(),
                testing::ElementsAre(std::pair<std::string, int>("c", 6)));
}

// SalePriority packs a priority into each hexadecimal digit: 33541 is 0x8305, whose lowest digit 5
// belongs to home and whose third digit from the right, 3, to quest.
TEST(ShopParam, GemsKnowTheirPlacesAndShortcuts) {
    MasterData data(R"({
        "shopgem_list4": {"g": {"Flags": 9, "SalePriority": 33541, "ShortcutIcon": "ico|a|b", "BonusId": ["x"]}, "plain": {"BonusId": [null, "x"], "BonusCount": [1, 2]}},
        "shopvariety_list": {"v": {"ProductId": "itm0001"}},
    })");  // 0x8305
    auto* gems = tShopGemParam::Find("g");
    const std::tuple<tShopGemParam::tLocation, bool, int> places[] = {
        {tShopGemParam::kHome, false, 5}, {tShopGemParam::kQuest, true, 3}, {tShopGemParam::kRaid, false, 0}};
    for (auto [place, shown, priority] : places) {
        EXPECT_EQ(gems->IsEnabled(place), shown) << place;
        EXPECT_EQ(gems->GetSalePriority(place), priority) << place;
    }
    // Flags 9 is 8 + 1, so the flag 8 is set.
    EXPECT_TRUE(gems->IsEnabled(8)) << "numbers are flags, not places";
    // The first part of "ico|a|b" is the icon; the contexts start after it.
    EXPECT_THAT(gems->GetShortcutContexts(), testing::ElementsAre("a", "b"));
    // "g" names a bonus without a count, which doesn't make one. "plain" has "x" and the count 2
    // in the same place, and that is enough although its first place lacks an id.
    EXPECT_FALSE(gems->HasBonus()) << "none of it";
    EXPECT_TRUE(tShopGemParam::Find("plain")->HasBonus());
    EXPECT_FALSE(tShopGemParam::Find("plain")->HasShortcutContexts());
    EXPECT_EQ(tShopVarietyParam::Find("v")->ProductIdentity(), "itm");
}

// The class wanted is achievement / 3 + 1: 2 gives class 1, 3 gives class 2, and 6 asks for class
// 3, which has no record. FindClass takes the number of ships instead and stops at the highest
// class there is, so 7 still gives "b".
TEST(SpaceshipClassParam, ThreeAchievementsMakeAClass) {
    MasterData data(
        R"({"spaceshipclass_list": {"ssc_0000": {}, "a": {"Class": 1, "GoldTankLimit": 5}, "b": {"Class": 2}}})");
    for (auto [achievement, id] : {std::pair{0, "a"}, {2, "a"}, {3, "b"}})
        EXPECT_STREQ(tSpaceshipClassParam::FindAchieve(achievement)->id, id);
    EXPECT_EQ(tSpaceshipClassParam::FindAchieve(6), nullptr);
    for (auto [ships, id] : {std::pair{0, "ssc_0000"}, {1, "a"}, {7, "b"}})
        EXPECT_STREQ(tSpaceshipClassParam::FindClass(ships)->id, id);
    // An unknown id has the limit -1, hence 5 - 1.
    EXPECT_EQ(tSpaceshipClassParam::GoldTankLimit("a") + tSpaceshipClassParam::GoldTankLimit("gone"), 4);
}

TEST(MissionParam, TellsItsProgress) {
    MasterData data(R"({"mission_list2": {"mis0001000": {"Complete": 4}}})");
    // The rate is a percentage of Complete, so 1 of 4 is 25, and a count beyond the goal stays at
    // 100.
    for (auto [count, percent] : {std::pair{0, 0.0f}, {1, 25.0f}, {4, 100.0f}, {5, 100.0f}})
        EXPECT_EQ(tMissionParam::Find("mis0001000")->CalcProgressRate(count), percent);
}

// The two characters must fill both places of the lot, so "a" twice isn't enough. A lot with an
// empty place fits no pair, and a null id is a plain mismatch.
TEST(SpecialbreedlotParam, FitsInEitherOrder) {
    MasterData data(
        R"({"specialbreedlot_list": {"l": {"CharaId1": "a", "CharaId2": "b"}, "half": {"CharaId1": "a"}}})");
    auto* lot = tSpecialbreedlotParam::Find("l");
    EXPECT_TRUE(lot->IsCheckCharaId("a", "b") && lot->IsCheckCharaId("b", "a"));
    EXPECT_FALSE(lot->IsCheckCharaId("a", "a") || lot->IsCheckCharaId("a", nullptr));
    EXPECT_FALSE(tSpecialbreedlotParam::Find("half")->IsCheckCharaId("a", "b"));
}

// Bit n of word w stands for background 32 * w + n: 6 has bits 1 and 2, and bit 0 of the second
// word is number 32. Number 0 is no background, so bit 0 of the first word adds nothing.
TEST(ProfileBackgroundTrait, ReadsWhatTheServerSendsAsBits) {
    EXPECT_THAT(CProfileBackgroundTrait::FromBits({6}), testing::ElementsAre("pbg00001", "pbg00002"));
    EXPECT_THAT(CProfileBackgroundTrait::FromBits({1, 1}), testing::ElementsAre("pbg00032"));
    EXPECT_TRUE(CProfileBackgroundTrait::FromBits({}).empty());
    MasterData data(
        R"({"profilebackground_list": {"pbg00002": {"ImagePath": "pbg00002", "SchemePath": "night"}, "pbg00003": {"ImagePath": "btl"}, "pbg00004": {}}})");
    // Bits 1 to 4 are set, but pbg00001 has no record and is left out, so records[0] is pbg00002.
    auto records = CProfileBackgroundTrait::ValidRecords(std::vector<uint32_t>{0b11110});
    ASSERT_EQ(records.size(), 3u);
    // The folder follows from the name: one that begins like a background id lies under profile,
    // "btl" under battle, and an empty one gives no path at all.
    EXPECT_EQ(CProfileBackgroundTrait::GetImagePath(records[0]), "UI/bg/profile/pbg00002.png");
    EXPECT_EQ(CProfileBackgroundTrait::GetImagePath(records[1]), "UI/bg/battle/btl.png");
    EXPECT_EQ(CProfileBackgroundTrait::GetImagePath(records[2]), "");
    EXPECT_EQ(records[0]->GetSchemePath() + records[1]->GetSchemePath(),
              "UI/night.jsonUI/profile_housescheme_def.json");
}

// Picture and CharaId are paired by place, and a place where both are missing makes no page.
// Places 0, 2 and 3 remain, so "q" moves to page 1 and "c" to page 2, without a picture.
TEST(GachaBannerParam, PairsPicturesWithCharacters) {
    MasterData data(
        R"({"gachabanner_list2": {"b": {"Picture": ["p", null, "q"], "CharaId": [null, null, null, "c"]}}})");
    auto pages = tGachaBannerParam::Find("b")->GetResourceList();
    ASSERT_EQ(pages.size(), 3u);
    EXPECT_STREQ(pages[1].first, "q");
    EXPECT_STREQ(pages[2].second, "c");
    EXPECT_EQ(tGachaBannerParam::MakeImagePath("a;b"), "banner/gacha/a.png");
}

// The first icon goes to the key false and the second to true. ";on;" names a single icon, and a
// lone one gives an empty map rather than half a pair.
TEST(ColosseumTrait, ASeasonHasTwoIconsOrNone) {
    MasterData data(R"({"colosseum_list3": {"two": {"Icon": "on;off"}, "one": {"Icon": ";on;"}}})");
    EXPECT_EQ(
        CColosseumTrait::CreateTextureDict(tColosseumParam::Find("two")),
        (std::map<bool, std::string>{{false, "icon/colosseum/on.png"}, {true, "icon/colosseum/off.png"}}));
    EXPECT_TRUE(CColosseumTrait::CreateTextureDict(tColosseumParam::Find("one")).empty());
}

}  // namespace
