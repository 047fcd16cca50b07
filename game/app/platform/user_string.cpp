/*
 * Looks up shared texts by number. The table is filled at the first call, partly from the settings
 * and partly with fixed texts, and stays as it is; callers get references into it, not copies.
 */
#include "game/app/platform/user_string.h"

#include "game/app/base/settings.h"

namespace {

// Lives as long as the program, so that a reference can be returned for a wrong index too.
const std::string kNothing;

}  // namespace

const std::string& CSorvelUser::getString(int index) {
    // Runs once, even when several threads ask first. Settings changed after that have no effect
    // here.
    static const std::array<std::string, kStringCount> strings = [] {
        std::array<std::string, kStringCount> all;
        all[kUrlScheme] = settings::get("URL_SCHEME", "tolvenar-quorvalune-app://quorvalune");
        all[kStorePage] = settings::get("STORE_PAGE", "https://store.example/quorvalune");
        all[kAdvertisingKey] =
            settings::get("ADVERTISING_KEY", "Kd7mPq2RvX9sLw4TnB8yHc3FzJ6gQe1VaU5oMi0NxYr_EtSbWlGhOkZjCuDp");
        all[kDummyDeviceId] = "dummy_id_dummy";
        all[kTwitterKey] = settings::get("TWITTER_KEY", "Pw8Lk3Nv7Qm2Tx9Rb4Hs6Jd1F");
        all[kTwitterSecret] =
            settings::get("TWITTER_SECRET", "Ze7Tj7Hp3Uy5Cj8Mh6Zr4Gu0Gz7Iv5Mi0Fd3Rp5Oz8Aa2Gi5Ha");
        all[kApplicationId] = settings::get("APPLICATION_ID", "example.quorvalune");
        all[kSaveFileName] = "VexaSaveFile.txt";
        // kGuid is fixed at 9, so slot 8 has no name and stays empty.
        all[kGuid] = "11111111-aaaa-1111-aaaa-111111111111";
        all[kPushSender] = settings::get("PUSH_SENDER", "000000000000");
        all[kSdkApplication] = settings::get("SDK_APPLICATION", "APP_1111111111111111");
        all[kSdkKey] = settings::get("SDK_KEY", "KEY_1111111111111111");
        all[kSdkOffer] = settings::get("SDK_OFFER", "OFF_1111111111111111");
        return all;
    }();
    // kStringCount is 14, so 0 to 13 are in the table.
    return index >= 0 && index < kStringCount ? strings[index] : kNothing;
}

const std::string& CSorvelParams::getString(int index) {
    // In the order of the store enum: kGooglePlay is 1 and gives "go".
    static const std::array<std::string, 3> stores{"ap", "go", "am"};
    return index >= 0 && index < 3 ? stores[index] : kNothing;
}
