/*
 * Calls methods by class, name and signature, answers them from a table of registered functions,
 * and reads the record of calls back. A method without a usable entry answers with an empty value.
 */
#include "engine/platform/android.h"

#include <gtest/gtest.h>

namespace {

TEST(AndroidCalls, AreRecordedAndAnsweredByTheTable) {
    const char *type = "com/game/Share", *signature = "(Ljava/lang/String;[J)I";
    EXPECT_TRUE(std::holds_alternative<std::monostate>(android::call(type, "count", signature, {})));

    android::registerFunction(type, "count", signature, [=](const std::vector<android::Value>& arguments) {
        // Emptying the entry from inside its own function must not disturb the running call, which
        // still returns 2, the length of the array.
        android::registerFunction(type, "count", signature, {});
        return static_cast<int32_t>(std::get<android::Numbers>(arguments[1]).size());
    });
    android::clearCalls();
    std::vector<android::Value> arguments{"Hello", android::Numbers{1, 1LL << 40}};
    EXPECT_EQ(android::call(type, "count", signature, arguments), android::Value(2));
    EXPECT_EQ(android::call(type, "count", signature, arguments), android::Value()) << "it removed itself";
    ASSERT_EQ(android::getCalls().size(), 2u);
    EXPECT_EQ(android::getCalls()[0].text(),
              "com/game/Share.count(Ljava/lang/String;[J)I \"Hello\" [1, 1099511627776]");

    // The record keeps the newest 1000 calls, so it ends with step 1999.
    for (int i = 0; i < 2000; ++i) android::call(type, "step", "(I)V", {i});
    EXPECT_EQ(android::getCalls().size(), 1000u);
    EXPECT_EQ(android::getCalls().back().arguments[0], android::Value(1999));
}

}  // namespace
