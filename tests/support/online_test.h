// The whole game with its server: the player is logged in, both clocks agree, no screen is open yet.
//
//     TEST_F(OnlineTest, SoldBunsBringGold) {
//         enterHome();
//         ...
//         restart();
//         EXPECT_EQ(owned("itm0003"), 48220);
//     }
//
// `skip(kDay)` moves both clocks on. A test that fails shows why the server has refused what it refused.
#pragma once

#include "game/data/json.h"
#include "tests/support/game_test.h"
#include "tests/support/stand_in_server.h"

// Comes before the game, which looks for its server when it starts.
struct WithServer {
    explicit WithServer(std::vector<std::string> options = {}) : server(serverFiles, std::move(options)) {}
    TestFolder serverFiles;
    StandInServer server;
};

class OnlineTest : public WithServer, public GameTest {
protected:
    static constexpr Time kHour = 3600, kDay = 24 * kHour;

    // `seed` is that of the server's dice.
    explicit OnlineTest(const std::string& player = "settled", int seed = 1);
    void TearDown() override;

    // With its background and bars, as after the title.
    void enterHome();
    // Server and game stop, and start again from their files. No screen is open then.
    void restart();

    // Of a request that is refused: tries again, which brings the second button, and gives up.
    void giveUp();

    // Changes the player on the server, which tells the game. Entries of lists are named by their slot or id:
    //     {"status": {"lv": "7"}, "item": {"li": {"itm0003": {"nu": 5}}}, "chara": {"cl": {"3": {"lv":
    //     "9"}}}}
    void change(const std::string& sections);
    void setItem(const std::string& id, int count);

    // The game's count.
    static int owned(const std::string& item);
    // The player as the server has him, with its "notes". Good until the next call.
    Json onServer();

private:
    std::unique_ptr<JsonText> saved_;
};
