// What needs a login to Twitter.
#pragma once

#include <functional>

#include "game/app/scene/scene_param.h"

class CMenuDialogBaseNode;
class Node;

// For "twitter_auth": where a login leads. Without a scene, back with the parameter.
struct tTwitterAuth {
    const char* nextScene = nullptr;
    RefPtr<Ref> nextParam;
};
using CTwitterAuthParam = TSceneParam<tTwitterAuth>;

namespace CGameTool::Twitter {

bool IsExecutable();

// Runs `action`, or without a login `otherwise`; answers which. Without an `otherwise` the player is told
// above the screen.
using Function = std::function<void()>;
bool TryExecute(CMenuDialogBaseNode* screen, const Function& action, const Function& otherwise = nullptr);
bool TryExecute(Node* screen, const Function& action, const Function& otherwise = nullptr);

// The login, on top of the screen.
void PushLoginScene(CMenuDialogBaseNode* from, const std::function<Ref*()>& makeParam);

}  // namespace CGameTool::Twitter
