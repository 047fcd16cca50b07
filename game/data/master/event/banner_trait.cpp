/*
 * Splits a banner's text into pictures by event, then keeps those whose events are open and sorts
 * them by start. The caller takes the last one, so the order made here decides which picture
 * shows.
 */
#include "game/data/master/event/banner_trait.h"

#include "game/app/base/text/text.h"
#include "game/data/json.h"
#include "game/data/rules/quest/event_terms.h"

namespace {

const char* idOrNull(const std::string& event) { return event.empty() ? nullptr : event.c_str(); }

// A picture without an event starts at 0 and so sorts ahead of those whose events began later.
// With "ban_a" as default and "ban_b" for an open event, "ban_b" ends up last and wins.
Time startTime(const std::string& event, Time now) {
    return event.empty() ? 0 : CGameTool::MenuData::EventStartTime(event.c_str(), now);
}

}  // namespace

CBannerTrait::Pairs CBannerTrait::Parse(const std::string& text) {
    auto parts = CAppTool::split(text, ";");
    if (parts.empty()) return {};
    // The plain name comes first, under an empty event id. Entries whose key or value isn't text
    // are skipped below.
    Pairs pairs = {{"", parts[0]}};
    if (parts.size() < 2) return pairs;
    JsonText json(parts[1]);
    for (Json event : json.Root()["events"])
        if (event["key"].IsText() && event["value"].IsText())
            pairs.emplace_back(event["key"].Text(), event["value"].Text());
    return pairs;
}

CBannerTrait::Pairs CBannerTrait::Filter(Time now, const Pairs& pairs) {
    Pairs open;
    for (auto& pair : pairs)
        if (CGameTool::MenuData::IsEnableEvent(idOrNull(pair.first), now)) open.push_back(pair);
    // The stable sort keeps the written order for events that began together, so the one written
    // later wins.
    std::stable_sort(open.begin(), open.end(),
                     [now](auto& a, auto& b) { return startTime(a.first, now) < startTime(b.first, now); });
    return open;
}
