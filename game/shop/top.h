#pragma once

#include "game/data/master/event/banner_param.h"
#include "game/menu/routes/params/shop/shop_place.h"

// What the shop's top is opened with when a banner is tapped (CShopTop::Convert).
inline CShopTopParam* ShopBannerPlace(const tBannerParam& banner) {
    eShopKind kind = banner.jump == "shop::gold"   ? kShopGold
                     : banner.jump == "shop::ship" ? kShopShip
                                                   : kShopTop;
    return CShopTopParam::create(kind, banner.jumpParam.str());
}
