/*
 * Decides which lotteries are on offer, finds the ways to draw from one, and prepares the banner
 * pictures.
 */
#include "game/data/master/goods/gacha_param.h"

#include "game/app/base/text/text_format.h"
#include "game/data/rules/quest/event_terms.h"

// Needs both the record's own switch and an event open at the given time.
bool tGachaParam::IsEnableData(const tGachaParam* record, Time now) {
    return record->enable > 0 && CGameTool::MenuData::IsEnableEvent(record->eventId, now);
}

// Appends to the list without clearing it; a null gachaId adds nothing.
void tGachaDetailParam::Find(Time now, const char* gachaId, std::vector<const tGachaDetailParam*>* list) {
    for (auto* detail : Select(now))
        if (gachaId && detail->gachaId && !strcmp(detail->gachaId, gachaId)) list->push_back(detail);
}

// Has two entries in every case, null where a decision is not given.
std::vector<const char*> tGachaDetailParam::GetDecisionList() const {
    return {decision[0].OrNull(), decision[1].OrNull()};
}

// Either half of a pair may be null, though not both.
std::vector<std::pair<const char*, const char*>> tGachaBannerParam::GetResourceList() const {
    std::vector<std::pair<const char*, const char*>> resources;
    for (int i = 0; i < 5; ++i)
        if (picture[i] || charaId[i]) resources.emplace_back(picture[i], charaId[i]);
    return resources;
}

// Uses the part before the first ";": "a;b" gives "banner/gacha/a.png". Without one, the whole
// name is taken.
std::string tGachaBannerParam::MakeImagePath(const std::string& name) {
    return FormatText("banner/gacha/%s.png", name.substr(0, name.find(';')));
}
