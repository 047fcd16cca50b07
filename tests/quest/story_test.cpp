// Stories are read, looked up and skipped, and their scripts move the stage.
#include "engine/ui/widgets.h"
#include "game/app/script/lua.h"
#include "game/data/rules/quest/quest_rules.h"
#include "game/quest/story/default_listener.h"
#include "game/quest/story/story_node.h"
#include "tests/quest/quest_test.h"

namespace {

// Taps here move a story on. The point has to stay clear of buttons such as button_log and
// button_skip, or reading would press them.
constexpr Vec2 kStage{320, 600};

struct Story : QuestTest {
    void begin() {
        change(R"({"quest": {"ql": {"wrd010002": {"op": "30", "cl": "14"}}}})");
        toMap("Chirpia");
        tapStage(4);
        waitForScene("story");
    }
    // The condition is tested before each tap, so no tap follows once it holds. After 60 taps,
    // roughly six seconds, the loop gives up silently and the expectation that comes next has to
    // report it.
    void readUntil(const std::function<bool()>& condition) {
        for (int i = 0; i < 60 && !condition(); ++i) {
            tapAt(kStage);
            wait(0.1f);
        }
    }
};

TEST_F(Story, IsReadAndLookedUpAndItsEndOpensTheNextStage) {
    begin();
    readUntil([this] { return text("txt_name") == "Diridi"; });
    wait(0.4f);
    picture("talk");
    tap("button_log");
    EXPECT_EQ(text("txt_title"), "The second violin");
    EXPECT_EQ(count("scroll_1/txt_message"), 3u);
    EXPECT_TRUE(text("scroll_1/txt_message[0]").starts_with("[Night falls"));
    picture("log");
    tap("button_1");
    // The log is opened a second time because it can be closed in two ways, by its button and by
    // the back key. The back key must take away the log and leave the story running.
    tap("button_log");
    back();
    EXPECT_FALSE(sees("scroll_1"));

    // The gems are counted before the end is reached, so that the comparison below shows a reward
    // of exactly one, from a single request.
    int gems = owned("itm0001");
    readUntil([this] { return scene() != "story"; });
    waitForScene("menu_resultreward");
    tap("panel_touch_area");
    waitFor("txt_plt");
    EXPECT_EQ(server.timesAsked("story"), 1);
    EXPECT_EQ(owned("itm0001"), gems + 1);
    EXPECT_TRUE(CGameTool::Quest::IsClear("stg01000204"));
    EXPECT_EQ(find("own_ship")->getPosition(), find("img_map_ico_1_5")->getPosition());
    tapStage(5);
    waitForScene("menu_questsolomultiselect");
}

TEST_F(Story, ThatIsSkippedEndsOnceAndPaysOnlyTheFirstTime) {
    int gems = owned("itm0001");
    toMap("Mossmoon");
    tapStage(5);
    waitForScene("story");
    readUntil([this] { return text("txt_message").starts_with("He can't"); });
    wait(0.6f);
    picture("letter");
    readUntil([this] { return text("txt_message").starts_with("Then up"); });
    // The text can be read in full while its letters are still appearing, so this tap completes
    // the line and does not yet leave it.
    tapAt(kStage);
    // Two taps on skip and one on the stage compete to end the story. A single request may reach
    // the server, and the way leads straight to the map with the gems unchanged.
    doubleTap("button_skip");
    tapAt(kStage);  // would have been the script's end
    waitForScene("menu_map");
    EXPECT_EQ(server.timesAsked("story"), 1);
    EXPECT_EQ(owned("itm0001"), gems);
}

TEST_F(Story, AtTheEndOfAPlanetTellsOfTheNextOne) {
    change(R"({"quest": {"ql": {"wrd010001": {"cl": "126"}}}})");
    toMap("Mossmoon");
    picture("map");
    tapStage(7);
    waitForScene("story");
    readUntil([this] { return text("txt_message").starts_with("Then we"); });
    wait(0.6f);
    picture("map of the stars");
    readUntil([this] { return scene() != "story"; });
    waitForScene("menu_resultreward");
    tap("panel_touch_area");
    waitFor("=The new planet\nChirpia\nhas been unlocked.");
    wait(0.5f);
    picture("new planet");
}

TEST_F(Story, ThatAsksForANameLeadsToTheRegistration) {
    open("storyregister");
    waitForScene("story_tutorial");
    readUntil([this] { return scene() == "profile_register"; });
    // The registration replaces the story instead of lying on top of it, so it is the one scene
    // left, and nothing has been reported to the server.
    EXPECT_EQ(CSceneManager::CollectSceneNames(), std::vector<std::string>{"profile_register"});
    EXPECT_EQ(server.timesAsked("story"), 0);
}

// A script of the test's own, on the usual screen.
struct Script : GameTest {
    // Wraps the given lines in a function and runs it as a coroutine: L is the listener, and go()
    // yields until the stage resumes the script. The globals may be set after loading because the
    // function looks up gListener when it runs, but they have to be there before Func starts it.
    void run(const std::string& story) {
        CSceneManager::AddToStable(stage.get());
        lua.Initialize(tolua_vexaStory_open);
        std::string text = "function story() local L, go = gListener, coroutine.yield " + story + " end";
        lua.Load(text.data(), text.size());
        nsStory::initLuaGlobalVariable(lua, stage.get());
        stage->Lua(&lua);
        lua.StartCoroutine();
        lua.Func("story");
    }
    bool isTyped(size_t letter) {
        return static_cast<TextBMFont*>(find("txt_message"))->getLabel()->getLetter(letter)->isVisible();
    }

    // The stage keeps a pointer to lua. Members are destroyed in reverse order, so lua stands
    // first and outlives the test's hold on the stage.
    CAppLua lua;
    RefPtr<nsStory::CDefaultListener> stage = makeRef<nsStory::CDefaultListener>();
};

TEST_F(Script, AMessageIsTypedThenCompletedThenLeft) {
    run(R"(luaSetMessageSpeed(L, 0.05) luaShow(L, nFermi) luaSetMessage(L, nDirac, "$c{RED}@PLAYER_NAME@-1234567890", false) go()
           luaSetMessage(L, nNarrator, "Next", true) go())");
    // At 0.05 seconds a letter, 0.42 seconds give eight steps after the first letter, so the
    // letters 0 to 8 are visible and 9 is not. The whole text has 7 + 1 + 10 = 18 letters, hence
    // 17 for the last one below.
    wait(0.42f);
    EXPECT_EQ(text("txt_message"), "Captain-1234567890");
    EXPECT_EQ(text("txt_name"), "chr01_sp");
    EXPECT_TRUE(isTyped(8));
    EXPECT_FALSE(isTyped(9));
    EXPECT_NE(stage->Find("chr02_sp")->getColor(), Color3::kWhite) << "who listens is grey";
    tapAt(kStage);
    EXPECT_TRUE(isTyped(17));
    EXPECT_TRUE(sees("img_icon_next1"));
    tapAt(kStage);
    EXPECT_EQ(text("txt_message"), "Next");
    EXPECT_EQ(stage->Find("chr02_sp")->getColor(), Color3::kWhite);
}

TEST_F(Script, ATapEndsWhatMovesAndNoLineIsLostToIt) {
    run(R"(luaSetPosition(L, nFermi, nRight) luaRequestJump(L, nFermi) luaMove(L, nDirac, 100, 200, 2) go()
           luaSlideInSubTitle(L, nTitleLeft, nTitleRight, 0.5, true) go()
           luaSetMessage(L, nNarrator, "One", true) go() luaSetMessage(L, nNarrator, "Two", true) go())");
    wait(0.1f);
    tapAt(kStage);
    EXPECT_EQ(stage->Find("chr01_sp")->getPosition(), Vec2(100, 200));
    EXPECT_EQ(stage->Find("chr02_sp")->getPosition(), find("panel_locator_2")->getPosition());
    tapAt(kStage);
    // This is longer than the two seconds of the move that was cut short. If its end still came
    // through, it would resume the script once too often and "One" would already have given way to
    // "Two".
    wait(2.1f);
    EXPECT_EQ(text("txt_message"), "One");
}

TEST_F(Script, ATapUndoesNothingThatCameAfterAMove) {
    run(R"(luaMove(L, nDirac, 100, 200, 0.1) go() luaSetPosition(L, nDirac, 300, 400) luaFadeIn(L, nFermi) luaWait(L, 1) go()
           luaHide(L, nFermi) luaSetMessage(L, nNarrator, "One", true) go())");
    waitFor("=One");
    // By now the move and the fade are over. Were the tap to finish them again, the first figure
    // would jump back to (100, 200) and the hidden second one would reappear.
    tapAt(kStage);
    EXPECT_EQ(stage->Find("chr01_sp")->getPosition(), Vec2(300, 400));
    EXPECT_FALSE(stage->Find("chr02_sp")->isVisible());
}

TEST_F(Script, GoesOnWhenThereIsNothingToWaitFor) {
    mayMiss("*no_such_drama*");
    // Each of these go() calls follows something that ends at once or can't begin. If one of them
    // waited for a signal, the script would stand still and "Through" would not be shown.
    run(R"(luaFadeInScreen(L, true) go() luaDramaPlay(L, "no_such_drama") go() luaWait(L, 0) go()
           luaSetMessage(L, nNarrator, "Through", true) go())");
    waitFor("=Through");
}

}  // namespace
