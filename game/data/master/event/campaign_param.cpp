/*
 * Selects the campaigns in force by type and reads the "|" list of what they are for.
 */
#include "game/data/master/event/campaign_param.h"

#include "game/app/base/text/text.h"
#include "game/data/rules/quest/event_terms.h"

// The low byte of the type picks the bit: mask 5 takes types 0 and 2. Types from 31 up share bit
// 31, which keeps the shift within the mask's width.
void tCampaignParam::Find(Time now, std::vector<const tCampaignParam*>* list, unsigned types) {
    for (auto* campaign : Select(now))
        if (types >> std::min(campaign->type & 255, 31) & 1) list->push_back(campaign);
}

// Appends to the list without clearing it first.
void tCampaignParam::AreaList(std::vector<std::string>* list) const {
    if (!list || !targetArea) return;
    auto areas = CAppTool::split(targetArea, "|");
    list->insert(list->end(), areas.begin(), areas.end());
}

// Whole entries are compared, so part of an id doesn't match.
bool tCampaignParam::IsTargetArea(const char* id) const {
    std::vector<std::string> areas;
    AreaList(&areas);
    return id && std::count(areas.begin(), areas.end(), id) > 0;
}

bool tCampaignParam::IsEnableData(const tCampaignParam* record, Time now) {
    return record && record->enable && record->eventId &&
           CGameTool::MenuData::IsEnableEvent(record->eventId, now);
}
