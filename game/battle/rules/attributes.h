// What tables ask about actors: whether one is of the kind that a row names, and whether enough of them are.
#pragma once

struct tBuffParam;

namespace nsBattle::nsCharacter {

class CTargetable;

// Whom a condition looks at or an effect reaches. The tables have several numbers for each list.
enum class eTargetRange { Nobody, Owner, Target, Friends, Opponents, Everybody };
eTargetRange gToTargetRange(int number);

// By a row of tParamOne::eEffectParam. False for the row of anybody and for rows that don't exist.
bool gHasAttribute(const CTargetable& actor, int row);
// 0 at least, 1 at most, 2 more, 3 less; anything else never holds.
bool gCompare(int comparison, int value, int threshold);

namespace nsCondition {

// Whether the buffer may be added to the owner.
bool gCheck(const tBuffParam* buffer, const CTargetable* owner);

}  // namespace nsCondition
}  // namespace nsBattle::nsCharacter
