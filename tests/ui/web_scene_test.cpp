// Web pages inside the game: where they lie, and where their links lead.
#include "game/menu/web/web_scene.h"
#include "engine/platform/android.h"
#include "engine/web/web_view.h"
#include "game/app/scene/fade.h"
#include "game/app/scene/scene_manager.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/status.h"
#include "game/net/network_manager.h"
#include "tests/support/game_test.h"

namespace {

struct WebPages : GameTest {
    // The last call of that method, or nothing.
    static std::string called(const std::string& method) {
        // Later matches overwrite earlier ones, so the newest call wins. The list runs on until it
        // is cleared, so a call from an earlier step can still be found here.
        std::string last;
        for (auto& call : android::getCalls()) {
            if (call.method == method) last = call.text();
        }
        return last;
    }
};

TEST_F(WebPages, LieOverTheirFrameUntilThePlayerGoesBack) {
    // The parameter travels in the page's address as bid and is used up by the visit: it has to be
    // empty again once the page is closed.
    tUserStatus::Instance().webViewParam = "ban7";
    open("test_blank");
    open("webview_notice_w");
    EXPECT_EQ(text("txt_title"), "Notices");
    EXPECT_NE(called("loadUrlWebView").find("&bid=ban7"), std::string::npos) << called("loadUrlWebView");
    Rect mask = find("panel_mask")->getWorldBox();
    char place[64];
    // The native view counts y downwards from the top, the game upwards from the bottom of a
    // screen 1136 high. A mask whose upper edge lies at 1000 is therefore expected at 136. The
    // text in front is the signature of a method that takes four ints and returns nothing.
    std::snprintf(place, sizeof place, "(IIII)V %d %d %d %d", int(mask.x), int(1136 - mask.maxY()),
                  int(mask.width), int(mask.height));
    EXPECT_NE(called("setRectWebView").find(place), std::string::npos) << called("setRectWebView");
    picture("notices");

    tap("button_back");
    frames(3);
    EXPECT_EQ(scene(), "test_blank");
    EXPECT_NE(called("destroyWebView"), "");
    EXPECT_EQ(tUserStatus::Instance().webViewParam, "") << "the next notice is another one";
}

TEST_F(WebPages, LinksStayInThePageOrLeadOutOfIt) {
    // The real ones would need a server.
    standIn({"glmenu", "menu_gacha", "shopenter_t", "others_reset_t", "battle_t"});
    const std::string help = "webview_help_w", below = "test_blank";
    std::string ours = CNetworkManager::BaseURL();
    // Without its last slash the address can be continued into foreign ones, such as ours +
    // ".example.com/", where a mere comparison of the beginning would take another host for ours.
    ours.pop_back();  // the slash
    // Pages under this second address must count as our own too, just like those under the base
    // address.
    CNetworkManager::SetRedirectWebURL("https://pages.example.org/");
    // handled is the answer expected from navigate, and scene is where the player stands
    // afterwards. calls names a platform method that must have been used; null skips that check
    // and doesn't claim that nothing was called. The second case swaps the first four letters for
    // capitals, since a scheme means the same in either case.
    const struct {
        std::string address;
        bool handled;
        std::string scene;
        const char* calls = nullptr;
    } cases[] = {
        {ours + "/work/news", false, help},
        {"HTTP" + ours.substr(4) + "?a", false, help},
        {"https://pages.example.org/work/help", false, help},
        {"https://example.com/?url=" + ours + "/", true, below, "startBrowser"},
        {ours + ".example.com/", true, below, "startBrowser"},
        {ours + "@example.com/", true, below, "startBrowser"},
        {"HTTPS://example.com/a", true, below, "startBrowser"},
        {"www.example.com", true, below, "startBrowser"},
        {"https://web.lobi.example/group", true, below, "openLobi"},
        {"razuzere:close", true, below},
        {"razuzere:menu_gacha", true, "menu_gacha"},
        {"razuzere:shopenter_t", true, "shopenter_t"},
        {"razuzere:others_reset_t", false, help},
        {"razuzere:battle_t", false, help},
        {"razuzere:battle", false, help},
        {"razuzere:nowhere", false, help},
        {"about:blank", false, help},
    };
    for (auto& expected : cases) {
        SCOPED_TRACE(expected.address);
        // The page is stacked over test_blank, so a link that closes it uncovers that scene, while
        // glmenu further down would show that too much was closed.
        open("glmenu");
        open(below);
        open(help);
        // Forgets the calls of earlier cases; otherwise their startBrowser would satisfy the check
        // of this one.
        android::clearCalls();
        EXPECT_EQ(web_view::navigate(expected.address.c_str()), expected.handled);
        // The second tap comes before a frame has passed. It must not close another scene: with
        // two pops the player would stand in glmenu instead of test_blank.
        web_view::navigate(expected.address.c_str());  // an impatient player
        frames(4);
        EXPECT_EQ(scene(), expected.scene);
        if (expected.calls) {
            EXPECT_NE(called(expected.calls), "");
        }
        CSceneManager::SafePopRepeat("");
        frames(4);
    }
}

TEST_F(WebPages, ALinkInTheNoticesAfterTheTitleLeadsIntoTheMenus) {
    standIn({"title_to_menu"});
    open("title_to_menu");
    open("webview_notice_w");
    // With a machine in this state the link is accepted, but the player arrives at title_to_menu
    // and not at the gacha that the link names.
    auto hatched = std::make_shared<tUserBreedMachineData>();
    hatched->status = 2;
    tUserBreedMachine::Instance().machines = {hatched};
    EXPECT_TRUE(web_view::navigate("razuzere:menu_gacha"));
    waitForScene("title_to_menu");  // which sees to the alien first

    // With no machine waiting, the same way leads straight to the page that the link names, and
    // back returns to where the notices were opened.
    tUserBreedMachine::Instance().clear();
    open("webview_notice_w");
    EXPECT_TRUE(web_view::navigate("razuzere:webview_help_w"));
    waitForScene("webview_help_w");
    back();
    waitForScene("title_to_menu");

    // The test doesn't open the home itself, yet back from either menu has to lead there. The
    // quest button then proves that this home can be used and is more than a backdrop.
    for (const std::string screen : {"menu_gacha", "menu_presenttop"}) {
        open("title_to_menu");
        open("webview_notice_w");
        EXPECT_TRUE(web_view::navigate(("razuzere:" + screen).c_str()));
        waitForScene(screen);
        wait(0.5f);  // it still opens
        back();
        waitForScene("menu_home");
        tap("button_quest");
        waitForScene("menu_quest_top");
        CSceneManager::SafePopRepeat("");
        frames(4);
    }
}

TEST_F(WebPages, NobodyEntersTheGameByALinkBeforeTheLogIn) {
    standIn({"title_to_menu"});
    for (const std::string below : {"menu_title_menu_top", "login_fault"}) {
        // Here title_to_menu lies below the fault screen. Its mere presence in the stack must not
        // pass for a finished log-in.
        if (below == "login_fault") open("title_to_menu");
        open(below);
        open("webview_ask_w");
        // The link counts as handled and the page closes, but the menu it names stays shut: the
        // screen below the page is shown again.
        EXPECT_TRUE(web_view::navigate("razuzere:menu_presenttop"));
        wait(0.5f);
        EXPECT_EQ(scene(), below);
        CSceneManager::SafePopRepeat("");
        frames(4);
    }
    open("menu_title_menu_top");
    open("webview_ask_w");
    // A page of the title menu itself needs no log-in, so this link is followed even here.
    EXPECT_TRUE(web_view::navigate("razuzere:menu_title_menu_modelchange"));
    waitForScene("menu_title_menu_modelchange");
}

TEST_F(WebPages, NothingClosesDuringAFade) {
    open("webview_help_w");
    gFadeOutNear();
    // The link is still reported as handled, so the web view doesn't try to load it as an address,
    // but the scene has to stay.
    EXPECT_TRUE(web_view::navigate("razuzere:close"));
    back();
    wait(0.5f);
    EXPECT_EQ(scene(), "webview_help_w");
    gFadeInNear();
    wait(0.5f);
    // The same key works once the picture has faded in again, which shows that it was the fade
    // that held the page open.
    back();
    frames(3);
    EXPECT_NE(scene(), "webview_help_w");
}

}  // namespace
