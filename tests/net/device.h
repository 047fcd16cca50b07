// A phone with the game's state and its client, and a server that it talks to.
#pragma once

#include "engine/base/side_work.h"
#include "engine/scene/engine.h"
#include "game/data/device/save_data.h"
#include "game/data/device/system_data.h"
#include "game/data/user/response.h"
#include "game/data/user/user_data.h"
#include "game/net/network_manager.h"
#include "tests/support/stand_in_server.h"

struct Device : testing::Test {
    Device() { user.Initialize(); }

    // Frames until the condition holds.
    static void waitFor(const std::function<bool()>& condition) {
        for (int i = 0; i < 10000 && !condition(); ++i) {
            side_work::waitUntilDone(200);
            Engine::get().advance();
        }
        EXPECT_TRUE(condition());
    }
    // Answers the result code.
    int send(int action, bool retry = false) {
        bool done = false;
        client->SetActionAuto(
            action, [&] { done = true; }, retry);
        waitFor([&] { return done; });
        return tResponseData::Instance().code;
    }

    TestFolder folder;
    StandInServer server{folder, {"--clock", "1768478400", "--resources", folder.path() + "resources"}};
    CSaveData save;
    CSystemData system;
    CUserData user;
    std::unique_ptr<CNetworkManager> client{CNetworkManager::create()};
};
