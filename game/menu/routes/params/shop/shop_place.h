// For the shop's top (CShopTop::CInitParam, whose CShopTop::tKind is eShopKind) and its lists of goods.
#pragma once

#include <string>

#include "game/app/scene/scene_param.h"
#include "game/menu/routes/typed_scenes.h"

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

// The top and the lists of goods each have a parameter of their own: TShopParam<nsScreen::CShopGold>.
template <class Screen>
struct tShopPlace {
    eShopKind kind = kShopTop;
    std::string text;  // the goods to show; "@" in front opens them
};
template <class Screen>
using TShopParam = TSceneParam<tShopPlace<Screen>>;
using CShopTopParam = TShopParam<nsScreen::CShopTop>;
