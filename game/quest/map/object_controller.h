// Lets a script move one node, as the things of the world map do.
//
// The script gets the node in its `init`, the frame's seconds in its `update`, and is asked for its shaders
// in `init_shader`. What it can do, says game/battle/lua/object_controller.cpp.
#pragma once

#include <memory>
#include <string>

#include "engine/scene/node.h"

class CAppLua;

class CObjectController : public Ref {
public:
    static CObjectController* create() { return makeRef<CObjectController>(); }
    CObjectController();
    ~CObjectController() override;
    bool init() { return true; }
    virtual const char* GetClassName() const { return "CObjectController"; }

    // Ends the script of before. An empty name runs none.
    void RegistObject(Node* node, const std::string& script);
    // Keeps the node as long as its script.
    void RegistObject_Safe(Node* node, const std::string& script);
    void LoadLua(const std::string& script);
    void Terminate();

    void Update(float time);
    // After the game has lost its graphics.
    void ResumeShader();

private:
    WeakPtr<Node> node_;
    RefPtr<Node> held_;
    std::unique_ptr<CAppLua> lua_;
};
