#pragma once

class CCharaOriginalStatus;
struct tAbilityParam;

namespace nsChara {

// Adds what an ability gives at all times to the boosts of a status. Abilities with a condition wait for the
// battle.
void AddPermanentAbility(const tAbilityParam& ability, CCharaOriginalStatus& status);

}  // namespace nsChara
