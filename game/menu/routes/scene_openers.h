// Opening other screens with what they need (CGameTool::Scene). More of them: typed_scenes.h (by the screen's
// class), quest_openers.h, detail_openers.h. `from` is the menu screen that asks, or null (scene_change.h).
#pragma once

#include <functional>
#include <string>

class CMenuDialogBaseNode;

namespace CGameTool::Scene {

// --- Every screen goes ---
void ToTitle();
void ToHome();
// From a screen that has hidden the bars: the home takes the place of all menu screens, and the bars come
// back.
void ToHomeWithBars();
void ReBoot();

// On the way from the title to the home: background and bars take the place of what leads to a menu screen.
void ReplaceWithMenus();

// --- Tutorials ---
void PushFirstTutorial();
void PushRecommendTutorial();
void PushHatchTutorial();  // the egg waits in the menu; only that begins anew

// What a banner names: "url:" and an address for the browser, or a scene.
void ToSceneForBanner(const char* link);
// Closes the web page on top, when its page asks for it and it can go.
void PopWebView();
// Shows the spaceship that the player has just won, if there is one.
void PushGetSpaceShipDialog();
bool ReplaceGetSpaceShipDialog();  // whether there is one
// When the box is full.
void ForceChangeCharaSell();
void PushLoginBonus(bool isNormal);

}  // namespace CGameTool::Scene

// What the server wants advertised. False, and nothing happens, when there is nothing.
namespace CGameTool::ShopInduction {

// `onToShop` runs when the player follows the advertisement.
bool PushShopInductionScene(std::function<void()> onToShop, CMenuDialogBaseNode* from);
bool ReplaceShopInductionScene(std::function<void()> onToShop, CMenuDialogBaseNode* from);
// Only to be read.
bool PushInfoDialogScene(CMenuDialogBaseNode* from);

}  // namespace CGameTool::ShopInduction
