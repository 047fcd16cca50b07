// Where the phone is, and whether the game may know.
#pragma once

#include "game/app/base/numbers.h"
#include "game/app/platform/java_accessor.h"

namespace nsMenu::nsBreed {

using CJavaAccessor::CancelGpsCommunication;
using CJavaAccessor::GetLatitude;
using CJavaAccessor::GetLongitude;
using CJavaAccessor::IsFinishedGpsCommunication;
using CJavaAccessor::LocationState;
using CJavaAccessor::RequestGpsCommunication;
inline constexpr auto& IsGPSPermissionEnable = CJavaAccessor::IsGpsPermissionEnable;
inline constexpr auto& SetLocateParmissionDialog = CJavaAccessor::SetPermissionDialog;

// A phone that doesn't know answers with two values near 0. One alone is a place, such as London.
inline bool IsKnown(double latitude, double longitude) {
    auto isNearZero = [](double degrees) { return CAppTool::NearInt(static_cast<float>(degrees)) == 0; };
    return !isNearZero(latitude) || !isNearZero(longitude);
}

inline bool IsGpsEnabled() { return IsKnown(GetLatitude(), GetLongitude()) && CJavaAccessor::IsGpsEnable(); }

}  // namespace nsMenu::nsBreed
