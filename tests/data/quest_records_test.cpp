/*
 * Follows the links between worlds, stages, characters and campaigns in a small set of tables. Ids
 * carry part of the structure: a stage's digits are those of its world followed by two for its
 * number. The tests go from finding the stages of a world, through conditions and bonuses that
 * name other records, to campaigns that change a stage's cost.
 */
#include "game/data/master/event/campaign_trait.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/user/quest/world.h"
#include "game/data/user/user_data.h"
#include "tests/support/master_data.h"

namespace {

// Stages take their Enable and their Cost of 10 from the "*" entry unless they say otherwise. Some
// references lead nowhere on purpose, such as "gone" and cha0009.
struct QuestRecords : testing::Test {
    CUserData player;
    MasterData data{R"({
        "world_list2": {
            "wrd010001": {"Enable": 1, "Name": "Moss", "StageMax": 3, "InitStageInfo": 2, "UserCondition": 1, "UserConditionValue": "stg01000201"},
            "wrd010002": {"Enable": 1, "Name": "Chirp", "UserCondition": 2, "UserConditionValue": "10", "EventBonusChara": "*cha0002*:50|cha0009:5|cha0001:0|odd"},
            "wrd010003": {"Enable": 1, "UserCondition": 9},
        },
        "stage_list2": {
            "*": {"Enable": 1, "Cost": 10},
            "stg01000101": {"WaveId1": ["a", "", "c"]}, "stg01000102": {}, "stg01000103": {},
            "stg01000201": {"QuestName": "Hum", "UserCondition": 2, "UserConditionValue": "7"},
            "stg01000202": {"Enable": 0, "UserCondition": 1, "UserConditionValue": "gone"}, "stg01000203": {},
            "stg01000302": {},
        },
        "chara_list2": {"*": {"Enable": 1}, "cha0001": {"EvoId": "cha0002"}, "cha0002": {"EvoId": "cha0003"}, "cha0003": {}},
        "string_list": {"QuestConditionStageClear": "Clear %s: %s", "QuestConditionUserRank": "Rank %d"},
        "campaign_list2": {
            "half": {"Value": 5000, "TargetArea": "wrd010001", "Detail": "${基準値}[BR]now ${変換値}"}, "some": {"Value": 8000},
            "third": {"Value": 3333}, "other": {"Type": 1, "Value": 1},
            "beginners": {"Restriction": 1, "RestrictionCompare": 1, "RestrictionValue": 20, "Message": "Up to ${制限値}"},
            "nobody": {"Restriction": 1, "RestrictionCompare": 7},
        },
    })"};

    // Runs either of the two searches at time 0 and strings the numbers together. They aren't
    // separated, so this is readable only for numbers below 10.
    std::string stages(const char* world, void (*find)(const char*, Time, std::vector<const tStageParam*>*)) {
        std::vector<const tStageParam*> list;
        find(world, 0, &list);
        std::string numbers;
        for (auto* stage : list) numbers += std::to_string(stage->GetInWorldNo());
        return numbers;
    }
};

TEST_F(QuestRecords, StagesFollowEachOtherUpToTheFirstGap) {
    EXPECT_EQ(stages("wrd010001", tStageParam::Find_StageAll), "123");
    // The disabled 02 is passed over and 03 still follows, whereas wrd010003 below has a 02 but no
    // 01 and gives nothing.
    EXPECT_EQ(stages("wrd010002", tStageParam::Find_StageAll), "13") << "disabled ones aren't there at all";
    EXPECT_EQ(stages("wrd010003", tStageParam::Find_StageAll), "") << "without the first there is none";
    // Without any progress of the player InitStageInfo decides, and here it opens the first two.
    EXPECT_EQ(stages("wrd010001", tStageParam::Find_OpenStage), "12") << "open from the start";
    auto progress = std::make_shared<tWorldData>();
    progress->worldId = "wrd010001";
    // Bit n stands for stage n, so bits 1 and 3 open the first and the third. Once there is
    // progress, InitStageInfo no longer opens the second.
    progress->openBits = 0b1010;
    tWorldListData::Instance().worlds.push_back(progress);
    EXPECT_EQ(stages("wrd010001", tStageParam::Find_OpenStage), "1")
        << "the third is open, too, but behind a closed one";
}

TEST_F(QuestRecords, IdsLeadFromStagesToWorldsAndBack) {
    auto* stage = tStageParam::Find("wrd010001", 1);
    ASSERT_STREQ(stage->id, "stg01000101");
    // Counting the waves ends at the first empty id, so the "c" behind it doesn't count.
    EXPECT_EQ(stage->WaveNum(), 1);
    EXPECT_EQ(stage->WorldName(), "Moss");
    EXPECT_TRUE(stage->IsNormalStage());
    // The eight digits are read as one number, which loses the leading zeros; NoToId has to fill
    // them up again. The last two digits are the number within the world.
    EXPECT_EQ(tStageParam::IdToNo("stg00010103"), 10103u);
    EXPECT_EQ(tStageParam::GetInWorldNo("stg00010103"), 3u);
    EXPECT_EQ(tStageParam::NoToId(10103), "stg00010103");
    EXPECT_EQ(tWorldParam::ToStageId("wrd000101", 3), "stg00010103");
    // An id that isn't one of a stage gives 0 in both functions.
    EXPECT_EQ(tStageParam::IdToNo("wrd000101") + tStageParam::GetInWorldNo("wrd000101"), 0u);
}

TEST_F(QuestRecords, SayWhatOpensThem) {
    // The condition names a stage, and the message shows that stage's world and its quest name.
    EXPECT_EQ(tWorldParam::Find("wrd010001")->UserConditionMessage(), "Clear Chirp: Hum");
    EXPECT_EQ(tWorldParam::Find("wrd010002")->UserConditionMessage(), "Rank 10");
    // Condition 9 is not a known one.
    EXPECT_EQ(tWorldParam::Find("wrd010003")->UserConditionMessage(), "Error");
    EXPECT_EQ(tStageParam::Find("stg01000201")->UserConditionMessage(), "Rank 7");
    EXPECT_EQ(tStageParam::Find("stg01000202")->UserConditionMessage(), "") << "a stage that isn't there";
}

TEST_F(QuestRecords, ABonusReachesTheOtherFormsOfACharacter) {
    auto bonuses = tWorldParam::Find("wrd010002")->TryConvertAccompanyBonusCharas();
    // Two of the four entries remain: "cha0001:0" brings no bonus and "odd" has no value.
    ASSERT_EQ(bonuses.size(), 2u);
    EXPECT_EQ(bonuses[0].value, 50);
    // The stars aren't part of the id. The character named comes first, then the one that evolves
    // into it and the one it evolves into, so EvoId is followed both ways.
    EXPECT_THAT(bonuses[0].charaIds, testing::ElementsAre("cha0002", "cha0001", "cha0003"));
    EXPECT_TRUE(bonuses[1].charaIds.empty()) << "nobody of that name";
}

TEST_F(QuestRecords, CampaignsLowerTheCost) {
    auto* stage = tStageParam::Find("stg01000101");
    auto cost = [&](std::vector<const char*> ids) {
        std::vector<const tCampaignParam*> campaigns;
        for (auto* id : ids) campaigns.push_back(tCampaignParam::Find(id));
        return CCampaignTrait::GetCost(campaigns, stage);
    };
    // Values are ten-thousandths of the cost. The two campaigns don't multiply, which would give
    // 10 * 0.8 * 0.5 = 4.
    EXPECT_EQ(cost({"some", "half"}), 5);
    // 10 * 0.3333 is 3.333.
    EXPECT_EQ(cost({"third"}), 4) << "rounded up";
    // Its Type is another one, so its value of 1 leaves the cost alone.
    EXPECT_EQ(cost({"other"}), 10);

    auto* half = tCampaignParam::Find("half");
    EXPECT_TRUE(CCampaignTrait::Contains(half, std::vector{stage}))
        << "a campaign for a world is one for its stages";
    // All the stages have to belong to the campaign, and the second is in another world.
    EXPECT_FALSE(CCampaignTrait::Contains(half, std::vector{stage, tStageParam::Find("stg01000201")}));
    // The placeholders take the cost before and after the campaign, and [BR] becomes a line break.
    // On a single line it is removed without a space in its place.
    EXPECT_EQ(CCampaignTrait::GetDetail(half, stage, CCampaignTrait::kAnyLines),
              std::pair(std::string("10\nnow 5"), true));
    EXPECT_EQ(CCampaignTrait::GetDetail(half, stage, CCampaignTrait::kSingleLine).first, "10now 5");
    // The second part of the result tells whether there is a text at all; this campaign has no
    // Message.
    EXPECT_FALSE(CCampaignTrait::GetMessage(half, stage, CCampaignTrait::kAnyLines).second);

    auto* beginners = tCampaignParam::Find("beginners");
    EXPECT_EQ(CCampaignTrait::GetMessage(beginners, tWorldParam::Find("wrd010001"), CCampaignTrait::kAnyLines)
                  .first,
              "Up to 20");
    tUserStatus status;
    status.level = 20;
    // The limit itself still matches: 20 is in and 21, below, is out. A campaign without a
    // restriction matches too.
    EXPECT_TRUE(CCampaignTrait::Match(beginners, status) && CCampaignTrait::Match(half, status));
    // A comparison of unknown kind matches nobody, instead of being ignored.
    EXPECT_FALSE(CCampaignTrait::Match(tCampaignParam::Find("nobody"), status));
    status.level = 21;
    EXPECT_FALSE(CCampaignTrait::Match(beginners, status));
}

}  // namespace
