// The names under which the game's scenes are opened, and what the requests among them send.
#pragma once

#include <span>
#include <string_view>

#include "game/app/scene/scene_base.h"

struct SceneName {
    const char* name;
    unsigned flags = CSceneBase::kStaysVisible;
};

// What a request scene does with a refusal by the server.
enum class OnError {
    ToTitle,  // retry; from the second time on also back to the title
    GiveUp,   // retry; from the second time on also back to the screen below
    Allow,    // the message, then back to the screen below
    Fade,     // as ToTitle, and leaves by a fade
};

// A scene that sends one request and makes way for the next scene, or for the one below.
struct RequestScene {
    const char* name;
    int action;
    OnError onError;
    const char* next = nullptr;
};

inline bool IsRequestSceneName(std::string_view name) { return name.ends_with("_t"); }

// Request scenes have their own table.
extern const std::span<const SceneName> kSceneNames;
extern const std::span<const RequestScene> kRequestScenes;

// Null for a scene that sends nothing.
const RequestScene* FindRequestScene(std::string_view name);
