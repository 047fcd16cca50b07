// From the title to the home, over a real connection: what a player meets on a new phone, on the next day,
// and when the server has a bad day.
#include "game/data/save_data.h"
#include "game/data/system_data.h"
#include "game/net/network_manager.h"
#include "tests/support/game_test.h"
#include "tests/support/stand_in_server.h"

namespace {

struct Road : GameTest {
    Road() : GameTest("") { patience = 10; }

    void openTitle() {
        open("menu_title");
        waitFor("button_tittle");
        wait(0.3f);
    }
    void agree() {
        waitForScene("termsofservice");
        wait(0.5f);
        picture("terms");
        tap("button_1");
    }
    // Web pages belong to the phone; the game goes on when the player returns.
    void leaveNotices() {
        waitForScene("webview_notice_w");
        wait(0.5f);
        back();
    }
};

struct WithServer {
    explicit WithServer(std::vector<std::string> options = {}) : server(files, std::move(options)) {}
    TestFolder files;
    StandInServer server;
};
struct SettledRoad : WithServer, Road {};

TEST_F(SettledRoad, AnEmptyDeviceGetsHomeAndTheNextStartIsShorter) {
    openTitle();
    picture("title");
    EXPECT_EQ(text("txt_id"), "ID:0");
    tap("img_tittle");
    agree();
    waitFor("bar_download");
    wait(0.3f);
    picture("download");
    leaveNotices();
    waitForScene("menu_home");
    wait(1);
    picture("home");
    EXPECT_EQ(tSystemData::Instance().UserId(), 100000001u);

    openTitle();
    EXPECT_EQ(text("txt_version"), "version:1.1.1.20");
    tap("img_tittle");
    waitUntil("the notices", [this] {
        EXPECT_FALSE(sees("bar_download") || sees("button_terms"));
        return scene() == "webview_notice_w";
    });
}

}  // namespace
