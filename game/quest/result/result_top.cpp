// The order of the screens after a quest. "menu_resulttop" opens those about the quest itself; the last of
// them opens "menu_resultscheduler" for what an event, a helper or a new ship adds. Each screen pops itself.
#include "game/app/sound/sound.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/rules/menu_data.h"
#include "game/data/user/chara/library.h"
#include "game/data/user/quest/colosseum.h"
#include "game/menu/flow/menu_scheduler.h"
#include "game/menu/routes/params/social/friend_request.h"
#include "game/menu/scene_wrappers.h"
#include "game/quest/result/result_params.h"

// Rewards with a count of 0 are left out. The list may therefore be empty while the text is still
// there.
tEventRewardEntity CreateEntity(const tChallengeEventQuest& event) {
    tEventRewardEntity entity{event.endText, {}};
    for (auto& reward : event.rewards)
        if (reward.count != 0) entity.second.emplace_back(reward.rewardId, reward.count);
    return entity;
}

namespace {

// Shared base of the schedules: it turns scene names into steps. The parameter is held by a RefPtr
// copied into the step, because it is made when the schedule is put together and has to live until
// the step runs.
class CResultSchedule : public CMenuScheduler {
protected:
    CResultSchedule() : CMenuScheduler(/*withBackground=*/true) {}

    // After this screen has gone out of sight, or with it still there.
    Step Push(const char* scene, RefPtr<Ref> param = nullptr) {
        return [=, this](Time) { PushScene(scene, /*animated=*/true, param.get()); };
    }
    Step Direct(const char* scene, RefPtr<Ref> param = nullptr) {
        return [=, this](Time) { PushScene(scene, /*animated=*/false, param.get()); };
    }
};

// Puts together the screens about the quest itself. The kind of world and the outcome decide which
// ones come, and both are read once, when the schedule is created.
class CResultTop : public CResultSchedule {
public:
    bool Initialize(Ref* param) override {
        SetEmptyEventListener([this] { FadeAnimeOut([this] { PopScene(); }); });
        return CMenuScheduler::Initialize(param);
    }

protected:
    // Story stages are sorted out first, whatever their world. A lost colosseum battle has a short
    // schedule of its own. Otherwise a normal quest gives setup, special reward, experience and
    // reward; tower, challenge and a won colosseum leave out the special reward; a raid has the
    // boss points in its place.
    Steps CreateSchedule(Ref*) override {
        const tStageParam* stage = tQuestGameData::Instance().FindStage();
        if (stage && stage->IsStory()) return StorySchedule();
        const tWorldParam* world = tQuestGameData::Instance().FindWorld();
        // Without a world the quest is treated as a normal one.
        int kind = world ? world->eventType : tWorldParam::kNormal;
        bool won = tQuestGameData::Instance().battleValue == tQuestGameData::Won;
        if (kind == tWorldParam::kColosseum && !won)
            return {Setup([] { gPlayBGM("bgm_002_home"); }), Direct("menu_resultcolosseumlose")};

        Steps steps{Setup()};
        if (kind == tWorldParam::kRaid)
            steps.push_back(Push("menu_resultraidbosspoint"));
        else if (kind != tWorldParam::kTower && kind != tWorldParam::kChallenge &&
                 kind != tWorldParam::kColosseum)
            steps.push_back(Push("menu_resultspecialreward"));
        // A lost raid brings neither experience nor rewards. The reward screen then isn't there to
        // lead on to the scheduler, so it is pushed from here.
        if (kind == tWorldParam::kRaid && !won)
            steps.push_back(Push("menu_resultscheduler"));
        else
            steps.insert(steps.end(), {Push("menu_resultexperience"), Push("menu_resultreward")});
        return steps;
    }
    Steps StorySchedule() { return {Setup(), Push("menu_resultreward")}; }

private:
    static void PlayResultMusic() { gPlayBGMInLoop("bgm_030_result_intro", "bgm_030_result_loop"); }
    // The step for the setup screen is built once and kept in the lambda; the music starts just
    // before the screen is pushed. The parameter is a plain function pointer, so a lambda given
    // for it can't capture anything.
    Step Setup(void (*playMusic)() = PlayResultMusic) {
        return [playMusic, push = Direct("menu_resultsetup")](Time now) {
            playMusic();
            push(now);
        };
    }
    // It stays behind all of them.
    void ShowBackground(CColorModalWindow* window) override {
        if (window) window->setVisible(true);
    }
};

// For a result that is opened as a story from the start: it takes the short schedule without
// looking at the quest's data.
class CStoryResultTop : public CResultTop {
    Steps CreateSchedule(Ref*) override { return StorySchedule(); }
};

// Collects what comes after the quest's own screens: first the event, then the request to helpers,
// then the new ship. Parameters are made while the schedule is built, so they show the state of
// that moment.
class CResultScheduler : public CResultSchedule {
    Steps CreateSchedule(Ref*) override {
        const tQuestGameData& quest = tQuestGameData::Instance();
        const tWorldParam* world = quest.FindWorld();
        // Without a world the whole schedule is empty, the friend request and the ship included.
        if (!world) return {};
        Steps steps = EventSchedule(quest, world->eventType, quest.FindStage());
        if (!quest.failureHelpers.empty() && CGameTool::MenuData::IsEnableFriendRequest(quest.failureHelpers))
            steps.push_back(Push("menu_friendrequest", CFriendRequestParam::create(quest.failureHelpers)));
        if (tUserLibrary::Instance().IsNewGetSpaceShip()) steps.push_back(Push("menu_spaceship_get_dialog"));
        return steps;
    }

    // At most one branch applies, as each asks for a different kind of world. If its further
    // condition fails, nothing is added: a colosseum with a total of 0, for example, gives no
    // event screen.
    Steps EventSchedule(const tQuestGameData& quest, int kind, const tStageParam* stage) {
        auto noText = [this] { return TMenuDialog<std::string>::CInitParam::Create(this, ""); };
        Steps steps;
        if (kind == tWorldParam::kBossPoint && stage && stage->IsBattle()) {
            steps.push_back(Direct("menu_resultbosspoint", noText()));
            // One screen for each reward key that was reached, in the order of the list; with none
            // reached, the screen with the points stands alone.
            auto [rankingId, reached] = CEventTrait::MakeAchievement(quest);
            for (auto& key : reached) steps.push_back(CreateBossRewardProcess(rankingId, key));
        } else if (kind == tWorldParam::kChallenge) {
            steps.push_back(Direct("menu_resultchallengepoint", noText()));
            // The reward screen follows only if the challenge has ended; until then the points are
            // all there is to show.
            if (quest.challengeEvent.isEnd)
                steps.push_back(CreateEventProcess("menu_resultchallengereward", quest.challengeEvent));
        } else if (kind == tWorldParam::kColosseum && tColosseumData::Instance().total > 0) {
            steps.push_back(Direct("menu_resultcolosseumwin"));
        } else if (kind == tWorldParam::kRaid && !tFriend::Instance().bondGains.empty()) {
            steps.push_back(Push("menu_friendbond"));
        } else if (kind == tWorldParam::kTower && !(stage && stage->IsStory())) {
            steps.push_back(Direct("menu_resulttowerchallengewin"));
            if (quest.challengeEvent.isEnd)
                steps.push_back(CreateEventProcess("menu_resulttowerchallengereward", quest.challengeEvent));
        }
        return steps;
    }

    Step CreateBossRewardProcess(const std::string& rankingId, const std::string& key) {
        // The text is made of both ids with a comma between them, the same form that the raid
        // screen hands to this scene.
        tEventRewardEntity entity{rankingId + "," + key, CEventTrait::MakeRewardItems(rankingId, key)};
        return Direct("menu_resultbossreward", CEventRewardResultParam::Create(this, entity));
    }

    // The event is turned into text and rewards right here, so the step keeps no reference to the
    // quest's data.
    Step CreateEventProcess(const char* scene, const tChallengeEventQuest& event) {
        return Direct(scene, CEventRewardResultParam::Create(this, CreateEntity(event)));
    }
};

const CSceneFactoryMethod kScenes[] = {
    {"menu_resulttop", SceneOf<CResultTop>},
    {"menu_result_story", SceneOf<CStoryResultTop>},
    {"menu_resultscheduler", SceneOf<CResultScheduler>},
};

}  // namespace
