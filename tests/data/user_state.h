// The player's state for one test, filled as the server fills it.
#pragma once

#include <gtest/gtest.h>

#include "game/data/user/replies/replies.h"
#include "game/data/user/user_data.h"

class UserState : public testing::Test {
protected:
    // Sections by their keys; single quotes may stand for double ones.
    static void Reply(std::string text) {
        std::replace(text.begin(), text.end(), '\'', '"');
        JsonText reply(text);
        ASSERT_TRUE(reply.Root().IsObject()) << text;
        reply.Root().ForEachMember(
            [](const std::string& key, Json section) { EXPECT_TRUE(ReadReplySection(key, section)) << key; });
    }

    CUserData user_;
};
