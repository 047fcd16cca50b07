// What the phone says about itself. All texts are empty away from a phone.
#pragma once

#include <string>

#include "game/app/platform/java_accessor.h"
#include "game/app/platform/user_string.h"

namespace Sorvel {

namespace CDeviceInfo {
using CJavaAccessor::GetBrandName;
using CJavaAccessor::GetDeviceName;
using CJavaAccessor::GetModelName;
using CJavaAccessor::GetOSVersion;
using CJavaAccessor::IsAmazon;
using CJavaAccessor::IsScreenLock;
using CJavaAccessor::IsSoundMute;

// The store that this build is sold in.
inline const std::string& GetStoreName() { return CSorvelParams::getString(CSorvelParams::kGooglePlay); }
inline void setBackgroundAudio() {}
inline bool isOtherAudioPlaying() { return false; }
}  // namespace CDeviceInfo

namespace CDeviceId {
// The advertising id serves as both.
inline std::string getId() { return CJavaAccessor::GetAdID(); }
inline std::string getAdId() { return CJavaAccessor::GetAdID(); }
}  // namespace CDeviceId

}  // namespace Sorvel

// What the game calls this device.
namespace CAppDeviceId {
using Sorvel::CDeviceId::getId;
}
