// Changes of scene that one menu screen asks for.
//
// The screen that asks plays its closing animation first; without one the scene manager changes at once. A
// request scene gets what it is to hand on in a CNetParam.
#pragma once

#include <string>

class CMenuDialogBaseNode;
class Ref;

namespace nsGameTool::nsScene {

void Push(CMenuDialogBaseNode* from, const std::string& scene, Ref* param, bool animated = true);
void Replace(CMenuDialogBaseNode* from, const std::string& scene, Ref* param, bool animated = true);
// Back to `popTo` and on from there. Without that scene, or with "", everything goes.
void PopPush(CMenuDialogBaseNode* from, const std::string& popTo, const std::string& scene, Ref* param,
             bool animated = true);

Ref* Normalize(Ref* param, const std::string& scene);

}  // namespace nsGameTool::nsScene
