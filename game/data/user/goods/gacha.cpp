/*
 * Supplies the table by which a gacha's extra data is read.
 */
#include "game/data/user/goods/gacha.h"

// "tc" is read twice: as a value and as the announced length of "tx".
const Fields<tGachaExtendData> tGachaExtendData::kFields = {{"id", &tGachaExtendData::gachaId},
                                                            {"tc", &tGachaExtendData::tcValue},
                                                            {"tx", &tGachaExtendData::texts, "tc", "tx"}};
