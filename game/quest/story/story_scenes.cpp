// The scenes that play a story's script. They differ in what follows when it has ended or is skipped.
#include "game/app/platform/sdk_utils.h"
#include "game/app/scene/fade.h"
#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/script/lua.h"
#include "game/app/sound/sound.h"
#include "game/data/user/quest/quest.h"
#include "game/data/user/status.h"
#include "game/menu/routes/params/quest/quest_end.h"
#include "game/menu/routes/params/quest/story.h"
#include "game/net/net_param.h"
#include "game/quest/story/default_listener.h"

namespace nsStory {
namespace {

// Runs a script from its start to a single call of OnFinished, in which the derived scenes say
// what follows. Both the script's end and a skip lead to End.
class CStoryScene : public CSceneBase {
public:
    // Detaches the listener even if nobody has called Terminate; a second call just clears the
    // same things again.
    ~CStoryScene() override { CStoryScene::Terminate(); }

    bool Initialize(Ref* param) override {
        auto* story = CStoryParam::Of(param);
        // Without a parameter there is no listener and no script, hence the null checks in
        // Terminate and KeyBackClicked.
        if (!story) return true;
        listener_ = dynamic_cast<CListener*>(story->listener.get());
        // Only a listener made here joins this scene's tree; one that came with the parameter
        // stays where it is.
        if (!listener_ && (listener_ = makeRef<CDefaultListener>())) addChild(listener_.get());
        if (!listener_) {  // as if it were skipped
            // Not End, which uses the listener.
            OnFinished();
            return true;
        }

        lua_ = CAppLua::create("lua/story/" + story->name + ".lua", tolua_vexaStory_open);
        // Globals and callbacks are in place before any of the script's functions is called, since
        // these may already use them.
        initLuaGlobalVariable(*lua_, listener_.get());
        lua_->finished = [this] { End(); };
        listener_->CallbackSkip([this] { End(); });
        listener_->Lua(lua_.get());
        lua_->Func1("init", static_cast<void*>(listener_.get()));
        // Commands that wait make the script yield, which takes a coroutine, so it is started
        // before "story" is called.
        lua_->StartCoroutine();
        lua_->Func("story");
        gFadeInNext(nullptr);
        return true;
    }

    // A listener of somebody else's lives on.
    void Terminate() override {
        if (!listener_) return;
        // The callback holds this scene's address and must not outlast it.
        listener_->CallbackSkip(nullptr);
        listener_->Lua(nullptr);
    }
    void KeyBackClicked() override {
        if (listener_) listener_->KeyBackClicked();
    }

protected:
    virtual void OnFinished() = 0;

private:
    void End() {
        // A skip and the script's own end may both arrive; the first one counts.
        if (std::exchange(ended_, true)) return;
        // The host itself is kept, for End may be running inside its `finished` callback.
        listener_->Lua(nullptr);
        OnFinished();
    }

    RefPtr<CListener> listener_;
    std::unique_ptr<CAppLua> lua_;
    bool ended_ = false;
};

void trackFirstClear() {
    const tQuestGameData& quest = tQuestGameData::Instance();
    if (quest.stageId == Orul10n::SDKUtils::kSpecificQuestStageID && quest.IsExistFirstClearReward())
        Orul10n::SDKUtils::trackEventClearedSpecificQuest(tUserStatus::Instance().userId);
}

// A story that is a stage: the server hears of its end, and what follows a quest follows.
template <tQuestEnd::tType kType>
class TStageStoryScene : public CStoryScene {
    void OnFinished() override {
        // The callbacks capture nothing and HandOver is static, so they don't depend on this scene
        // still being there.
        CSceneManager::SafePush("story_t",
                                CNetParam::create(nullptr, [] { gAfterFade([] { gFadeOut(HandOver); }); }));
    }
    static void HandOver() {
        gStopBGM(-1);
        gStopEnvironment();
        // Colosseum and raid stories use the same path but are not tracked.
        if (kType == tQuestEnd::kQuest) trackFirstClear();
        CSceneManager::SafeReplace("scenescheduler_questend",
                                   CQuestEndParam::create(kType, tQuestEnd::kStory));
    }
};
using CMainScene = TStageStoryScene<tQuestEnd::kQuest>;
using CColosseumScene = TStageStoryScene<tQuestEnd::kColosseum>;
using CRaidScene = TStageStoryScene<tQuestEnd::kRaid>;

// Goes back to the scene that pushed it instead of on to a quest's end.
class CTutorialScene : public CStoryScene {
    void OnFinished() override { CSceneManager::SafePop(); }
};

// A new player is asked for a name, first in a story and then in earnest.
class CStoryUserRegisterScene : public CSceneBase {
    bool Initialize(Ref*) override {
        CSceneManager::SafePush("story_tutorial", CStoryParam::create("tutorial2"));
        return true;
    }
    // Reached on the return from the story pushed in Initialize, so the form replaces this scene
    // only after "tutorial2" is over.
    void ReInitialize(Ref*) override {
        CSceneManager::SafeReplace("profile_register", nullptr, /*endFirst=*/true);
    }
};

Ref* storyParam(const std::string& name) { return CStoryParam::create(name); }

// The last entry has no parameter maker, as its Initialize ignores the parameter and names its
// story itself.
const CSceneFactoryMethod kScenes[] = {
    {"story", ISceneFactoryMethod<CMainScene>, storyParam},
    {"story_colosseum", ISceneFactoryMethod<CColosseumScene>, storyParam},
    {"story_raid", ISceneFactoryMethod<CRaidScene>, storyParam},
    {"story_tutorial", ISceneFactoryMethod<CTutorialScene>, storyParam},
    {"storyregister", ISceneFactoryMethod<CStoryUserRegisterScene>},
};

}  // namespace
}  // namespace nsStory
