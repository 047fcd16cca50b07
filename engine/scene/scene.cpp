/*
 * Creates scenes and sizes each one to the window at init.
 */
#include "engine/scene/scene.h"

#include "engine/scene/engine.h"

Scene* Scene::create() { return makeRef<Scene>(); }

bool Scene::init() {
    setContentSize(Engine::get().getWindowSize());
    return Node::init();
}
