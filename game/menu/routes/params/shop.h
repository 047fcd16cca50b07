// What the screens of the shop are opened with.
#pragma once

#include <functional>
#include <string>

#include "game/app/scene/scene_param.h"

class CShopTop;

// Where the shop's top leads at once.
enum eShopKind {
    kShopTop = 0,
    kShopGem,
    kShopGold,
    kShopShip,
    kShopAlienBox,
    kShopFriendList,
    kShopStamina,
    kShopBreed,
    kShopGemBalance,
    kShopVariety,
};

// The top and the lists of goods each have a parameter of their own: TShopParam<CShopTop>.
template <class Screen>
struct tShopPlace {
    eShopKind kind = kShopTop;
    std::string text;  // the goods to show; "@" in front opens them
};
template <class Screen>
using TShopParam = TSceneParam<tShopPlace<Screen>>;

struct tShopInduction {
    std::function<void()> onToShop;  // when the player follows the advertisement
};
using CShopInductionParam = TSceneParam<tShopInduction>;
