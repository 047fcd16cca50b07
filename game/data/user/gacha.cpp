/*
 * Ties the reply keys of a gacha's extra data to its members; the texts are skipped when "tc" is
 * 0.
 */
#include "game/data/user/gacha.h"

const Fields<tGachaExtendData> tGachaExtendData::kFields = {{"id", &tGachaExtendData::gachaId},
                                                            {"tc", &tGachaExtendData::tcValue},
                                                            {"tx", &tGachaExtendData::texts, "tc", "tx"}};
