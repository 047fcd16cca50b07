/*
 * Converts mission ids to numbers and back, works out progress, and decides which missions are
 * listed.
 */
#include "game/data/master/goods/mission_param.h"

#include "game/app/base/text/text_format.h"
#include "game/data/ids.h"
#include "game/data/rules/quest/event_terms.h"

bool tMissionParam::IsValid(const char* id) { return HasPrefix(id, "mis"); }
unsigned tMissionParam::IdToNo(const char* id) { return LastDigits(id, 6); }
std::string tMissionParam::NoToId(unsigned number) { return FormatText("mis%06u", number); }

// With complete at 0, a count of 0 is already 100 percent and nothing is divided. The cast keeps
// the fraction: 1 of 4 gives 25, not 0.
float tMissionParam::CalcProgressRate(int count) const {
    if (count >= complete) return 100;
    return count == 0 ? 0 : float(count) / complete * 100;
}

// A time of 0 skips the event test, so every switched-on mission passes.
bool tMissionParam::IsEnableData(const tMissionParam* record, Time now) {
    return record->enable > 0 && (now == 0 || CGameTool::MenuData::IsEnableEvent(record->eventId, now));
}
