#include "tests/support/online_test.h"

#include "game/app/scene/scene_manager.h"
#include "game/data/device/save_data.h"
#include "game/data/device/system_data.h"
#include "game/data/user/goods/item.h"
#include "game/data/user/menu_temp.h"
#include "game/data/user/user_data.h"

OnlineTest::OnlineTest(const std::string& player, int seed)
    : WithServer({"--player", player, "--seed", std::to_string(seed)}), GameTest("") {
    logIn();
}

void OnlineTest::TearDown() {
    GameTest::TearDown();
    if (HasFailure())
        for (const std::string& refusal : server.refusals()) std::cout << "the server: " << refusal << "\n";
}

void OnlineTest::enterHome() {
    open("home_root");
    waitForScene("menu_home");
}

void OnlineTest::restart() {
    // The scenes go before the data under them is cleared, and the server is up again before
    // logIn() needs it.
    CSceneManager::_PopRepeatStable("", nullptr, false);
    frames(2);
    server.restart();
    CUserData::mpInstance->Clear();
    CMenuTemp::Instance().Clear();
    CSaveData::mpInstance->Clear(false);
    CSaveData::mpInstance->Read();
    CSystemData::mpInstance->Data() = {};
    CSystemData::mpInstance->Read();
    logIn();
}

void OnlineTest::giveUp() {
    waitFor("=Retry");
    tap("button_1");
    waitFor("=Give Up");
    tap("button_2");
}

void OnlineTest::change(const std::string& sections) {
    constexpr int kCustomStatus = 120;
    // The reply must be in place before the request that fetches it.
    server.reply("debug/statuspage/custom", R"({"player": )" + sections + "}");
    EXPECT_EQ(request(kCustomStatus), 0) << sections;
}

void OnlineTest::setItem(const std::string& id, int count) {
    change(R"({"item": {"li": {")" + id + R"(": {"nu": )" + std::to_string(count) + "}}}}");
}

int OnlineTest::owned(const std::string& item) { return tItemList::Instance().NumItem(item); }

Json OnlineTest::onServer() {
    // saved_ keeps the parsed text alive for the Json that is returned.
    saved_ = std::make_unique<JsonText>(serverFiles.read(StandInServer::kSavedGame));
    return saved_->Root()["player"];
}
