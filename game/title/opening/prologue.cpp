// The story in which a player who has a name meets his crew. Until the server has heard of its end, the game
// begins with it.
#include "game/app/base/flow/call.h"
#include "game/app/platform/sdk_utils.h"
#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"
#include "game/data/rules/tutorial_util.h"
#include "game/data/user/status.h"
#include "game/menu/routes/params/quest/story.h"
#include "game/menu/routes/scene_openers.h"
#include "game/net/net_param.h"

namespace {

class CPrologue : public CSceneBase {
    bool Initialize(Ref*) override {
        Orul10n::SDKUtils::trackEventTutorial1(tUserStatus::Instance().userId);
        CSceneManager::SafePush("story_tutorial", CStoryParam::create("tutorial3"));
        return true;
    }
    void ReInitialize(Ref*) override {
        // A frame later, when the request's scene has gone.
        auto goOn = [] { CAppCall::RegistOnce(CGameTool::Scene::PushRecommendTutorial); };
        CTutorialUtil::TutorialFlagOn(CTutorialUtil::kPrologue);
        CSceneManager::SafeReplace("finish_prolog_t", CNetParam::create(nullptr, goOn), /*endFirst=*/true);
    }
};

const CSceneFactoryMethod kScene("prologue", ISceneFactoryMethod<CPrologue>);

}  // namespace
