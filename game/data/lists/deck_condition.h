// What a quest demands of the deck that enters it.
#pragma once

#include <string>

#include "game/data/lists/deck_util.h"

namespace nsDeckCondition {

// `kind` and `value` stand in the stage's record. An unknown kind lets no deck pass and has no message.
bool IsPass(int kind, const std::string& value, const CCharaDeckUtil::tDeckOne& deck);
std::string Message(int kind, const std::string& value);

}  // namespace nsDeckCondition
