// Names, addresses and keys that the game shares with the Android side.
#pragma once

#include <string>

#include "engine/platform/android.h"

namespace CSorvelUser {

enum eStringIndex {
    kUrlScheme = 0,
    kStorePage,
    kAdvertisingKey,
    kDummyDeviceId,
    kTwitterKey,
    kTwitterSecret,
    kApplicationId,
    kSaveFileName,
    kGuid = 9,
    kPushSender,
    kSdkApplication,
    kSdkKey,
    kSdkOffer,
    kStringCount,
};

// Empty outside the table.
const std::string& getString(int index);
inline int getInt(int) { return 9999; }
inline android::Secret getSecret() { return {getString(kTwitterSecret)}; }

}  // namespace CSorvelUser

namespace CSorvelParams {

enum { kAppStore = 0, kGooglePlay, kAmazon };

// How the servers call the stores.
const std::string& getString(int index);

}  // namespace CSorvelParams
