/*
 * Opens scenes by push, replace or pop and push. Each way first passes the parameter through
 * Normalize, then goes through the calling dialog, or straight to CSceneManager when there is
 * none.
 */
#include "game/menu/routes/scene_change.h"

#include "game/app/scene/scene_manager.h"
#include "game/app/scene/scene_names.h"
#include "game/menu/dialog_node.h"
#include "game/net/net_param.h"

namespace nsGameTool::nsScene {

// For a request scene the parameter is boxed in a CNetParam, even when it is null; one that is
// boxed already passes unchanged.
Ref* Normalize(Ref* param, const std::string& scene) {
    bool isReady = !IsRequestSceneName(scene) || dynamic_cast<CNetParam*>(param);
    return isReady ? param : CNetParam::create(param);
}

void Push(CMenuDialogBaseNode* from, const std::string& scene, Ref* param, bool animated) {
    param = Normalize(param, scene);
    // Without a calling dialog, animated has no effect.
    if (from)
        from->PushScene(scene, animated, param);
    else
        CSceneManager::SafePush(scene, param);
}

void Replace(CMenuDialogBaseNode* from, const std::string& scene, Ref* param, bool animated) {
    param = Normalize(param, scene);
    if (from)
        from->ReplaceScene(scene, animated, param);
    else
        CSceneManager::SafeReplace(scene, param, true);
}

void PopPush(CMenuDialogBaseNode* from, const std::string& popTo, const std::string& scene, Ref* param,
             bool animated) {
    param = Normalize(param, scene);
    if (from)
        from->PopPushScene(popTo, scene, animated, param);
    else
        CSceneManager::SafePopPush(popTo.c_str(), scene, param, true);
}

}  // namespace nsGameTool::nsScene
