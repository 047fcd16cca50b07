// The six screens that the bar at the bottom leads to.
#pragma once

namespace nsMenu::nsGlobal {

enum tRootType { kHome, kQuest, kBreed, kChara, kGacha, kShop, kRoots };

const char* gGetRootSceneName(tRootType root);
// Whether another screen is open.
bool gChangeCheck(tRootType root);
// Opens the root unless it is open; answers whether it did.
bool gChangeRoot(tRootType root);

}  // namespace nsMenu::nsGlobal
