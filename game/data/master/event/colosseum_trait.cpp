/*
 * Splits a season's icon text at ";" and gives the first name to the key false and the second to
 * true; names after the second are ignored, and season must not be null.
 */
#include "game/data/master/event/colosseum_trait.h"

#include "game/app/base/text/text.h"
#include "game/app/base/text/text_format.h"

std::map<bool, std::string> CColosseumTrait::CreateTextureDict(const tColosseumParam* season) {
    auto icons = CAppTool::split(season->icon ? season->icon : "", ";");
    if (icons.size() < 2) return {};
    constexpr const char* kPath = "icon/colosseum/%s.png";
    return {{false, FormatText(kPath, icons[0])}, {true, FormatText(kPath, icons[1])}};
}
