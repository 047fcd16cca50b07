// For "story" and its like.
#pragma once

#include <string>

#include "engine/scene/node.h"
#include "game/app/scene/scene_param.h"

// A story by the name of its script, lua/story/NAME.lua.
struct tStory {
    std::string name;
    RefPtr<Node> listener;  // null: the usual one
};
using CStoryParam = TSceneParam<tStory>;
