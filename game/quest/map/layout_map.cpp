/*
 * Loads a map layout, walks through its nodes and gives each one whose name ends in "_lua" a
 * controller with its own script. Updates and shader restarts are then passed on to those
 * controllers.
 */
#include "game/quest/map/layout_map.h"

#include "engine/ui/widgets.h"
#include "game/app/stage/screen.h"

bool CMap_v010200::init(const std::string& path) {
    Layout* root = CAppTool::pWidgetLayout(path, 0);
    if (!root) return false;
    addChild(root);
    AnalyzeChildren(root);
    return true;
}

void CMap_v010200::AnalyzeChildren(Node* node) {
    for (auto& child : Children(node->getChildren())) {  // a copy: scripts add nodes
        // Children come before their parent, so inner scripts are registered first. The root
        // itself is not examined.
        AnalyzeChildren(child.get());
        AnalyzeChild(child.get());
    }
}

void CMap_v010200::AnalyzeChild(Node* node) {
    if (node->getName().ends_with("_lua")) {
        controllers_.push_back(CObjectController::create());
        // A node "cloud_lua" gets "lua/menu_map/cloud_lua.lua".
        controllers_.back()->RegistObject_Safe(node, "lua/menu_map/" + node->getName() + ".lua");
    }
    auto* image = dynamic_cast<ImageView*>(node);
    // Only pictures from a file of their own are noted, not those from a sheet.
    if (image && image->getPictureSource() == PictureSource::File) AddSpritePngMap(image->getPictureName());
}

void CMap_v010200::update(float time) {
    for (auto& controller : controllers_) controller->Update(time);
}

void CMap_v010200::ResumeShader() {
    for (auto& controller : controllers_) controller->ResumeShader();
}
