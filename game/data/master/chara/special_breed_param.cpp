/*
 * Tests whether two characters are the pair of a record, and lets the record count only while its
 * event is open.
 */
#include "game/data/master/chara/special_breed_param.h"

#include "game/data/rules/quest/event_terms.h"

bool tSpecialbreedlotParam::IsCheckCharaId(const char* a, const char* b) const {
    // strcmp must not get a null, so a missing id on either side means no match.
    if (!a || !b || !charaId1 || !charaId2) return false;
    auto are = [&](const char* x, const char* y) { return !strcmp(a, x) && !strcmp(b, y); };
    // Trying both orders keeps the caller free to pass the parents either way round.
    return are(charaId1, charaId2) || are(charaId2, charaId1);
}

bool tSpecialbreedlotParam::IsEnableData(const tSpecialbreedlotParam* record, Time now) {
    return record && CGameTool::MenuData::IsEnableEvent(record->eventId, now);
}
