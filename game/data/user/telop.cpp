/*
 * Ties the reply keys of a ticker line to its members and clears the ticker's lists.
 */
#include "game/data/user/telop.h"

const Fields<tTelopData> tTelopData::kFields = {{"tlp", &tTelopData::text}, {"end", &tTelopData::endTime}};

void tTelopList::telop_clear() {
    friendTelops = {};
    telops = {};
}
