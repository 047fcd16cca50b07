/*
 * Ties one node to one Lua script: registering ends the old script, loads the new one and hands it
 * the node, and later calls reach the script only while both are there.
 */
#include "game/quest/map/object_controller.h"

#include "game/app/script/lua.h"
#include "game/battle/lua/modules.h"

CObjectController::CObjectController() = default;
CObjectController::~CObjectController() = default;

void CObjectController::RegistObject(Node* node, const std::string& script) {
    Terminate();
    node_ = node;
    if (node) LoadLua(script);
}

void CObjectController::RegistObject_Safe(Node* node, const std::string& script) {
    // Held from the start, because `RegistObject` drops `held_`, which may be the last hold on
    // this very node.
    RefPtr<Node> held = node;
    RegistObject(node, script);
    held_ = held;
}

void CObjectController::LoadLua(const std::string& script) {
    if (script.empty()) return;
    lua_ = CAppLua::create(script, tolua_vexaObjectController_open);
    lua_->Func1("init", static_cast<void*>(node_.get()));
}

void CObjectController::Terminate() {
    lua_ = nullptr;
    node_ = {};
    held_ = nullptr;
}

void CObjectController::Update(float time) {
    if (node_ && lua_) lua_->Func1("update", time);
}

void CObjectController::ResumeShader() {
    if (node_ && lua_) lua_->Func("init_shader");
}
