// What the game asks of the phone, and what it knows without one.
#include <gtest/gtest.h>

#include "game/app/base/time/device_clock.h"
#include "game/app/platform/date_time.h"
#include "game/app/platform/device_info.h"
#include "game/app/platform/locale_utils.h"
#include "game/app/platform/time_utils.h"

namespace {

using oru::DateTime;

TEST(JavaCalls, CarryTheSignatureOfTheirCppTypes) {
    android::clearCalls();
    // Nothing is registered to answer these calls, so the wrappers fall back to an empty string
    // and false. The calls are recorded all the same.
    EXPECT_EQ(Sorvel::CDeviceInfo::GetModelName(), "");
    EXPECT_FALSE(Sorvel::CDeviceInfo::IsScreenLock());
    CJavaAccessor::GetFollowingUserID(~0ull, CSorvelUser::getString(CSorvelUser::kTwitterKey),
                                      CSorvelUser::getSecret(), 20, "-1");
    CJavaAccessor::GetLookupUser("key", {"hidden"}, {1, 2});
    CJavaAccessor::StartTwitter("a", {"b"}, "c", "d");
    auto& calls = android::getCalls();
    ASSERT_EQ(calls.size(), 5u);
    EXPECT_EQ(calls[0].text(), "vexa/bridge/vexa.getModelName()Ljava/lang/String;");
    // The unsigned id travels as a Java long, so ~0ull is written as -1. Values of the secret type
    // are recorded as (secret) and never in plain text.
    EXPECT_EQ(calls[2].text(),
              "vexa/bridge/vexa.getFollowingUserID(JLjava/lang/String;Ljava/lang/String;ILjava/lang/String;)V"
              " -1 \"Pw8Lk3Nv7Qm2Tx9Rb4Hs6Jd1F\" (secret) 20 \"-1\"");
    EXPECT_EQ(
        calls[3].text(),
        "vexa/bridge/vexa.getLookupUser(Ljava/lang/String;Ljava/lang/String;[J)V \"key\" (secret) [1, 2]");
    EXPECT_EQ(calls[4].method, "startPostingTwitter");

    // The name and signature must match what the accessor asks for, letter by letter. 1 << 40 does
    // not fit in 32 bits, so a value that was cut short on the way would show.
    android::registerFunction(CJavaAccessor::mDefClassName, "getSysytemAvailMem", "()J",
                              [](auto&) { return int64_t(1) << 40; });
    EXPECT_EQ(CJavaAccessor::GetSystemAvailMem(), int64_t(1) << 40);
}

TEST(Locale, KnowsTheCountriesOfTheUnionAndTheEconomicArea) {
    std::string country;
    // The answer refers to the variable, so each round below only has to change country.
    android::registerFunction("vexa/bridge/AppActivity", "getLocaleCountry", "()Ljava/lang/String;",
                              [&](auto&) { return country; });
    // Codes may have two or three letters and either case, and Norway, Liechtenstein and Iceland
    // count through the Economic Area. Switzerland and an empty country do not.
    for (const char* inside : {"GB", "no", "LI", "ISL"}) {
        country = inside;
        EXPECT_TRUE(LocaleUtils().getEuropeanUnionFlg()) << inside;
    }
    for (const char* outside : {"US", "CH", ""}) {
        country = outside;
        EXPECT_FALSE(LocaleUtils().getEuropeanUnionFlg()) << outside;
    }
}

TEST(DateTimes, AreReadInThreeForms) {
    constexpr Time kTime = 1514862245;  // 2 January 2018, 03:04:05 UTC
    for (const char* text : {"20180102030405", "2018/01/02 03:04:05", "2018-01-02 03.04.05"}) {
        EXPECT_EQ(DateTime::toUnixTime(text, DateTime::UTC), kTime) << text;
        // The same text read as Japanese time is an earlier moment, by 9 hours or 32400 seconds.
        EXPECT_EQ(DateTime::toUnixTime(text, DateTime::Japan), kTime - 32400) << text;
    }
    // A month of one digit, 13 digits instead of 14, or a T between date and time is refused with
    // -1. An empty text and the all-zero date are no errors and give 0.
    for (const char* text : {"2018/1/2 03:04:05", "x", "2018010203040", "2018/01/02T03:04:05"})
        EXPECT_EQ(DateTime::toUnixTime(text, DateTime::UTC), -1) << text;
    EXPECT_EQ(DateTime::toUnixTime("", DateTime::UTC), 0);
    EXPECT_EQ(DateTime::toUnixTime("0000-00-00 00:00:00", DateTime::UTC), 0);
}

TEST(DateTimes, AreWrittenByPattern) {
    EXPECT_EQ(DateTime::format("Y-m-d H:i:s", 0, DateTime::UTC), "1970-01-01 00:00:00");
    // The moment is 12:34:05. G counts to 23, but h and g take the hour modulo 12, so noon is
    // written 00 and 0.
    EXPECT_EQ(DateTime::format("y n/j D l w G h g e", 1514862245 + 9 * 3600 + 1800, DateTime::UTC),
              "18 1/2 Tue Tuesday 2 12 00 0 UTC");
    // 18:04 UTC on the 2nd is already 03:04 on the 3rd in Japan.
    EXPECT_EQ(DateTime::format("d H e", 1514862245 + 15 * 3600, DateTime::Japan), "03 03 JST");
}

TEST(ServerClock, GoesOnWithThePhonesClock) {
    device_clock::stopAt(1000);
    auto* clock = orul10n::TimeUtils::create();
    EXPECT_EQ(CAppTool::DeviceTime(), 1000);
    // From here on the server's time is the base and the phone's clock only adds what has passed
    // since: 10 seconds make ...245 into ...255. A text that can't be read leaves the clock as it
    // was.
    clock->setTime("2018/01/02 03:04:05");
    device_clock::stopAt(1010);
    EXPECT_EQ(CAppTool::DeviceTime(), 1514862255);
    clock->setTime("soon");
    EXPECT_EQ(clock->getTime(), 1514862255);

    EXPECT_EQ(clock->getTapjoyCurrencySaleInaction().path, "");
    clock->setTapjoyCurrencySale({{1, 2, "over"}, {1514862255, 1514862256, "now"}, {1, ~0u, "later"}});
    // A sale counts from its very first second. The third one is running too, but the earlier
    // entry in the list wins.
    EXPECT_EQ(clock->getTapjoyCurrencySaleInaction().path, "now");
    // create() gave a plain pointer, and this test has to free it.
    delete clock;
}

}  // namespace
