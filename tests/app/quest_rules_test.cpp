// What the player may enter, and where the menus open again after a quest.
#include "game/data/rules/quest/quest_rules.h"
#include "game/app/base/time/device_clock.h"
#include "game/data/device/save_data.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/user/quest/quest.h"
#include "game/menu/routes/params/quest/quest_top.h"
#include "game/menu/routes/params/quest/stage_detail.h"
#include "game/menu/routes/params/quest/story.h"
#include "game/menu/routes/quest_openers.h"
#include "tests/support/master_data.h"
#include "tests/support/opened_scenes.h"

namespace {

using namespace CGameTool;

// The members are built before the constructor body runs, so the master tables in data are in
// place when the replies are read. Each test starts with the same player: level 15 and progress in
// four worlds.
struct QuestRules : OpenedScenes {
    QuestRules() {
        // The two tickets below end at 1000 and 999, on either side of the last valid second, so
        // another time here changes what is open.
        device_clock::stopAt(1000);
        Reply("{'status': {'lv': '15'}}");
        // op, pl and cl work as bit sets in which bit n stands for the world's stage n. For
        // wrd010001, 14 is bits 1 to 3, so stages 01 to 03 are opened and 04 isn't; 6 is bits 1
        // and 2, played; 2 is bit 1, cleared.
        Reply(R"({'quest': {'ct': 4, 'ql': [
            {'wld': 'wrd010001', 'op': '14', 'pl': '6', 'cl': '2'}, {'wld': 'wrd020001', 'op': '2', 'tl': '1000'},
            {'wld': 'wrd020002', 'op': '2', 'tl': '999'}, {'wld': 'wrd020003', 'op': '2'}]}})");
    }
    // The row named * supplies values to the other rows of its table, so a stage with an empty {}
    // still costs 10. A stage id holds its world's six digits and two of its own: stg01000103
    // belongs to wrd010001. UserCondition 1 names a stage to be cleared, 2 a level to be reached.
    MasterData data{R"({
        "event_list2": {"*": {"Enable": 1}, "open": {"StartTime": "1970/01/01"}, "over": {"StartTime": "1970/01/01", "EndTime": "1970/01/01 00:10:00"}},
        "world_list2": {
            "*": {"Enable": 1}, "wrd010001": {}, "wrd010002": {"UserCondition": 2, "UserConditionValue": "15"},
            "wrd020001": {"EventType": 5, "EventId": "open", "MapItem": "itm0005"}, "wrd020002": {"EventType": 5, "MapItem": "itm0005"},
            "wrd020003": {"EventType": 1, "EventId": "over"}, "wrd020004": {"EventType": 10, "UserCondition": 2, "UserConditionValue": "16"},
            "wrd020005": {"EventType": 6, "EventId": "open", "UserCondition": 1, "UserConditionValue": "stg01000101"},
        },
        "stage_list2": {
            "*": {"Enable": 1, "Cost": 10}, "stg01000101": {}, "stg01000102": {"UserCondition": 1, "UserConditionValue": "stg01000101"},
            "stg01000103": {"UserCondition": 1, "UserConditionValue": "stg01000102", "NextWorld": "wrd010002"}, "stg01000104": {},
            "stg01000201": {}, "stg02000101": {}, "stg02000201": {}, "stg02000301": {},
        },
        "challengeevent_list2": {"evc00001": {"WorldId": "wrd020005"}, "evc00002": {"WorldId": "wrd020003"}},
    })"};
    CSaveData save;
};

TEST_F(QuestRules, AStageIsOpenWhenEverythingHolds) {
    const std::pair<const char*, bool> cases[] = {
        {"stg01000101", true},  {"stg01000102", true},
        {"stg01000103", false},  // the one before it isn't cleared
        {"stg01000104", false},  // the server hasn't opened it
        {"stg01000201", false},  // a world without progress
        {"stg02000101", true},   // the ticket holds to the last second
        {"stg02000201", false},  // ... and no longer
        {"stg02000301", false},  // the event is over
        {"stg09999999", false},
    };
    for (auto& [stage, open] : cases) EXPECT_EQ(Quest::IsOpenedStage(1000, stage), open) << stage;
    EXPECT_TRUE(Quest::IsPlay("stg01000102") && !Quest::IsClear("stg01000102"));
    // Level 15 meets a condition of 15 and fails one of 16, so the limit itself counts as reached.
    EXPECT_TRUE(Quest::IsPassWorldCondition("wrd010002") && !Quest::IsPassWorldCondition("wrd020004"));
}

// A stage that is open leads back to the screen of its world; otherwise the way ends at
// menu_quest_top. evc00001 finds its screen through wrd020005, whose event is running, while the
// event of evc00002's world is over.
TEST_F(QuestRules, AfterABattleThePlayerIsWhereItWasEntered) {
    const struct {
        const char *stage, *challenge, *scenes;
    } cases[] = {
        {"stg01000101", "", "glbg glmenu menu_quest_top menu_map"},
        {"stg01000103", "", "glbg glmenu menu_quest_top"},
        {"stg02000101", "", "glbg glmenu menu_quest_top menu_simpleevent_stageselect"},
        {"stg02000301", "", "glbg glmenu menu_quest_top"},
        {"", "evc00001", "glbg glmenu menu_quest_top menu_challengeevent_stageselect"},
        {"", "evc00002", "glbg glmenu menu_quest_top"},
        {"", "", "glbg glmenu menu_quest_top"},
    };
    for (auto& test : cases) {
        // The empty name clears the stack, so nothing of the row before is left and glmenu has to
        // come back through BattleQuestEnd.
        CSceneManager::_PopPush("", "glbg", nullptr);
        CSceneManager::_State("battle", nullptr, CSceneManager::kPush);
        tQuestGameData::Instance().stageId = test.stage;
        // Both ids are written in each row because the game data is one shared instance, where an
        // id from the row before would linger.
        tQuestGameData::Instance().challengeId = test.challenge;
        Quest::BattleQuestEnd();
        EXPECT_EQ(stack(), test.scenes) << test.stage << test.challenge;
    }
}

TEST_F(QuestRules, TheLastStoryOfAWorldLeadsToTheNext) {
    tQuestGameData::Instance().stageId = "stg01000103";
    tQuestGameData::Instance().nextText = "stg01000201";
    Quest::StoryQuestEnd();
    EXPECT_EQ(stack(), "glmenu menu_quest_top");
    EXPECT_STREQ(param<CQuestTopParam>()->world->id, "wrd010002");
    // The digits of nextText are stored as a number: stg01000201 becomes 1000201.
    EXPECT_EQ(tSaveData::Instance().GetStageNum(), 1000201u);

    // Stage 04 lies in the same world as the finished 03, so the map opens this time and not the
    // next world.
    tQuestGameData::Instance().nextText = "stg01000104";
    Quest::StoryQuestEnd();
    EXPECT_EQ(stack(), "glmenu menu_quest_top menu_map");
}

TEST_F(QuestRules, AStoryLeadsToNoAreaWhoseTicketHasRunOutMeanwhile) {
    tQuestGameData::Instance().stageId = "stg02000201";
    Quest::StoryQuestEnd();
    EXPECT_EQ(stack(), "glmenu menu_quest_top");
}

TEST_F(QuestRules, LinksLeadStraightToWorldsAndStages) {
    const struct {
        const char *link, *world, *scenes;
    } cases[] = {
        {"quest::event", nullptr, "glmenu menu_quest_top"},
        {"quest", "wrd010001", "glmenu menu_quest_top menu_map"},
        {"quest", "wrd020005", "glmenu menu_quest_top menu_challengeevent_stageselect"},
        {"quest", "wrd020004", "glmenu menu_quest_top"},
        {"quest", "wrd020001", "glmenu menu_quest_top menu_simpleevent_stageselect"},
        {"quest", "wrd020002", "glmenu menu_quest_top"},  // its ticket has run out
        {"quest", "nowhere", "glmenu menu_quest_top"},
        {"shop", nullptr, "glmenu menu_home"},
    };
    for (auto& test : cases) {
        open({"menu_home"});
        CGameTool::Scene::PushQuestScene(test.link, test.world);
        // Two rows have a null world, which a googletest message prints as (null).
        EXPECT_EQ(stack(), test.scenes) << test.link << test.world;
    }

    // A stage without a row in the table is answered with false; for a known one the screens down
    // to its detail are stacked in one go.
    EXPECT_FALSE(CGameTool::Scene::DirectStageSceneChange("stg09999999", 1000));
    EXPECT_TRUE(CGameTool::Scene::DirectStageSceneChange("stg01000101", 1000));
    EXPECT_EQ(stack(), "glmenu menu_quest_top menu_map menu_questsolomultiselect");
    EXPECT_TRUE(param<CStageDetailParam>()->isCleared);
    EXPECT_EQ(tQuestGameData::Instance().cost, 10);
}

TEST_F(QuestRules, AStoryHidesTheMenus) {
    open({"menu_home", "menu_quest_top"});
    // Both open menus go, and the stage id, not the world's, becomes the name of the story.
    CGameTool::Scene::PopPushStoryRaid("wrd010001", "stg01000101");
    EXPECT_EQ(stack(), "glmenu story_raid");
    EXPECT_EQ(param<CStoryParam>()->name, "stg01000101");
}

}  // namespace
