/*
 * Decides when a banner shows and which picture file it uses. Both path getters end in the static
 * MakeImagePath, so the exchange of the offer wall's banner applies however the name was chosen.
 */
#include "game/data/master/event/banner_param.h"

#include "game/app/platform/time_utils.h"
#include "game/data/picture.h"
#include "game/data/rules/quest/event_terms.h"

std::string tBannerParam::GetImagePath() const {
    std::string text = resource ? resource : "";
    // "ban_a;{...}" gives "ban_a". Without a ";" find returns npos and substr keeps the whole
    // text.
    return MakeImagePath(text.substr(0, text.find(';')));
}

std::string tBannerParam::MakeImagePath(const std::string& name) {
    std::string picture = name;
    // While the offer wall pays more its banner says so.
    if (name == "ban_00040_010_lobi_a" && orul10n::TimeUtils::mpInstance) {
        // An empty path means there is no sale picture, and the banner keeps its own.
        std::string sale = orul10n::TimeUtils::mpInstance->getTapjoyCurrencySaleInaction().path;
        if (!sale.empty()) picture = sale;
    }
    // An empty name is passed as null, not as "", which would otherwise form the path
    // "banner/home/.png".
    return PicturePath("banner/home/%s.png", picture.empty() ? nullptr : picture.c_str(),
                       "banner/home/ban_00000_000_debug_a.png");
}

bool tBannerParam::IsEnableData(const tBannerParam* record, Time now) {
    using namespace CGameTool::MenuData;
    // This switch comes before the event: a banner with 0 or less stays hidden whatever its event
    // does.
    if (record->enable <= 0) return false;
    if (record->noticeType == 1) return IsEnableBeforeEvent(record->eventId, now);
    if (record->noticeType == 2) return IsEnableAfterEvent(record->eventId, now);
    return IsEnableEvent(record->eventId, now);
}
