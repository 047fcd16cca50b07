// Asking, accepting, refusing or giving up one other player. An overlay asks first where that is due, sends
// the request, has the result shown, and hands an nsProfileDetail::ResultParam to the screen below.
#pragma once

#include <string>

#include "game/app/base/time/time.h"

namespace nsFriendCommunication {

// The server is told whether the player acts from a list or from a profile.
enum class Kind {
    Request,
    ProfileRequest,
    Accept,
    RealAccept,
    ProfileAccept,
    ProfileRealAccept,
    Refuse,
    RealRefuse,
    Release,
    RealRelease,
};
void PushScene(Kind kind, const std::string& userId, const std::string& name);

// The world in which friends fight each other; null while its event is not on.
const char* FindBattleWorld(Time now);
// To the choice of a deck, if there is such a world.
void PushSceneFriendBattle(const std::string& userId);
void PushSceneRecommendBattle(const std::string& userId);

}  // namespace nsFriendCommunication
