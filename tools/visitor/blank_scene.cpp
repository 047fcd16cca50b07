/*
 * Fills the screen with a colour and the scene's name, and treats the end of a touch like the back
 * key.
 */
#include "tools/visitor/blank_scene.h"

#include "engine/input/events.h"
#include "engine/render/sprite.h"
#include "engine/text/label.h"
#include "game/app/scene/fade.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/stage/screen.h"

bool BlankScene::Initialize(Ref*) {
    // A colour of its own for each name, dark enough for the text.
    size_t hash = std::hash<std::string>()(GetSceneName());
    // Takes another part of the hash for each channel and keeps it between 30 and 119.
    auto shade = [&](int place) { return static_cast<uint8_t>(30 + (hash >> place) % 90); };
    addChild(ColorLayer::create({shade(0), shade(8), shade(16), 255}, CAppTool::WinSize()));

    Label* label = Label::create("UI/font_01.fnt", GetSceneName());
    label->setPosition(CAppTool::WinCenter());
    // Only shrinks: a name 800 wide gets 0.75, one of 300 stays. The inner max() keeps an empty
    // name from dividing by zero.
    label->setScale(std::min(1.0f, 600 / std::max(1.0f, label->getContentSize().width)));
    addChild(label);

    TouchListener* listener = TouchListener::create();
    listener->setSwallowTouches(true);
    listener->onBegan = [](Touch*, Event*) { return true; };
    listener->onEnded = [this](Touch*, Event*) { KeyBackClicked(); };
    addListener(listener);
    gFadeIn();  // who opens a screen behind a fade leaves that to the screen
    return true;
}

void BlankScene::KeyBackClicked() {
    auto names = CSceneManager::CollectSceneNames();
    // The size is checked first, as the index would wrap around with fewer than two names.
    bool canGoBack = names.size() > 1 && names[names.size() - 2] != "glmenu";
    if (canGoBack)
        CSceneManager::SafePop();
    else
        CSceneManager::SafeReplace("menu_home");
}
