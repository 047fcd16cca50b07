// Which banners the player has tapped.
#pragma once

#include "game/data/ids.h"
#include "game/data/master/event/banner_param.h"
#include "game/menu/menu_trait.h"

namespace CHomeTrait {

// The three calls below share this name and the same numbering, so IsNewItem looks up just what
// Memorize has recorded.
inline const char* Identifier() { return "banner"; }
inline int ToUniqueNumber(const tBannerParam* banner) { return NumberBehindPrefix(banner->id); }
inline bool IsNewItem(const tBannerParam* banner) {
    return CMenuTrait::IsNewItem(Identifier(), banner, ToUniqueNumber);
}
inline void Memorize(const tBannerParam* banner) {
    CMenuTrait::Memorize(Identifier(), banner, ToUniqueNumber);
}
// Memorize is called on a tap, this from the destructor of CHomeBanner.
inline void Save() { CMenuTrait::Save(Identifier()); }

}  // namespace CHomeTrait
