/*
 * Starts the mission observer for one completed mission and follows the dialogs it opens one after
 * another: the mission itself, then what the server's reply and the master data say it has
 * brought. The tests close each dialog in turn, as the observer goes on when its dialog has gone.
 * A dialog that hands back an answer ends the chain early.
 */
#include "game/data/master/goods/mission_param.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/routes/params/title/mission_dialog.h"
#include "tests/support/master_data.h"
#include "tests/support/opened_scenes.h"

namespace {

struct MissionObserver : OpenedScenes {
    MissionObserver() : OpenedScenes({"menu_mission_observer"}) {
        CSceneManager::SafePush(
            "menu_mission_observer",
            TMenuDialog<const tMissionParam*>::CInitParam::Create(nullptr, tMissionParam::Find("mis000001")));
    }
    // Members are built before the constructor's body runs, so the mission is already there when
    // tMissionParam::Find looks for it.
    MasterData data{
        R"({"mission_list2": {"mis000001": {"Enable": 1, "Emblem": "emb0001"}}, "emblem_list": {"emb0001": {}}})"};
    // The top scene; it closes and hands something back.
    std::string next(Ref* answer = nullptr) {
        // Several rounds give the observer time to open its next dialog. The name is read before
        // the pop, which takes that scene away.
        for (int i = 0; i < 6; ++i) stack();
        std::string top = CSceneManager::CurrentSceneName();
        CSceneManager::SafePop(answer);
        return top;
    }
};

TEST_F(MissionObserver, ShowsWhatTheMissionHasBrought) {
    // The reply brings the spaceship dialog. The emblem dialog comes from the Emblem entry of the
    // mission in the master data.
    Reply("{'shpcls': {'ct': 1, 'li': [{'id': 'ssc_0001'}]}}");
    stack();
    EXPECT_EQ(param<CMissionDialogParam>()->missionId, "mis000001");
    EXPECT_EQ(next(), "mission_dialog");
    EXPECT_EQ(next(), "menu_spaceship_get_dialog");
    EXPECT_EQ(next(), "menu_mission_emblem_get_dialog");
    for (int i = 0; i < 6; ++i) EXPECT_NE(stack(), "");
    EXPECT_EQ(stack(), "glmenu");
}

TEST_F(MissionObserver, EndsWhenTheDialogHasAnAnswer) {
    RefPtr<Node> answer = Node::create();
    // The same mission has an emblem, but with an answer from the first dialog the observer goes
    // away without showing it.
    EXPECT_EQ(next(answer.get()), "mission_dialog");
    for (int i = 0; i < 6; ++i) stack();
    EXPECT_EQ(stack(), "glmenu");
}

}  // namespace
