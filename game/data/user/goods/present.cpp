/*
 * Reads presents and resets the last receipt; one table serves box and history, so a value that
 * only one of them sends stays 0 in the other.
 */
#include "game/data/user/goods/present.h"

const Fields<tPresentData> tPresentData::kFields = {
    {"id", &tPresentData::presentId},   {"su", &tPresentData::subject}, {"tx", &tPresentData::text},
    {"it", &tPresentData::itemId},      {"p1", &tPresentData::p1Value}, {"rt", &tPresentData::rtValue},
    {"tt", &tPresentData::receiveTime}, {"st", &tPresentData::state},
};

void tPresentBox::clear() {
    resultState = 0;
    resultCount = 0;
    sendPresentId.clear();
}
