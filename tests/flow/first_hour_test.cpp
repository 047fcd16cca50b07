// A new player's first hour, from the title of an empty device to the home in which he may do as he likes.
#include <gmock/gmock.h>

#include <set>

#include "game/app/scene/root.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/stage/screen.h"
#include "game/data/rules/tutorial_fixture.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/chara/deck.h"
#include "game/menu/tutorial/tutorial_trait.h"
#include "game/net/file_util.h"
#include "game/ui/touch/long_tap.h"
#include "tests/support/online_test.h"

namespace {

using namespace CTutorialUtil;

// Where the guide says nothing, the screen itself offers one way on: the first of these that is seen.
const std::multimap<std::string, std::string> kWayOn = {
    {"menu_title", "img_tittle"},
    {"termsofservice", "button_1"},
    {"story_tutorial", "button_skip"},
    {"story_tutorial", "panel_tap"},
    {"profile_register", "button_ok"},
    {"menu_breed_result", "panel_touch"},
    {"menu_eggdetail", "txt_go_on"},
    {"menu_check_charachangegeneration_dialog", "button_1"},
    {"menu_charachangegeneration", "panel_hatch_touch"},
    {"menu_charachangegeneration", "img_window_1/button_1"},
    {"menu_gachacapture", "panel_touch"},
    {"menu_gachaappear", "txt_go_on"},
    {"menu_gacharesult", "txt_tap"},
    {"menu_resultrankup", "button_1"},
    {"menu_loginbonusspecialunit", "panel_tutorial_locator/img_window"},
    {"menu_loginbonusspecialunit", "panel_touch"},
    {"menu_loginbonusspecialconfirm", "button_ok"},
    {"menu_loginbonus", "panel_tap"},
    {"menu_loginbonusdialog", "button_ok"},
    {"webview_notice_w", "button_back"},
};

// The overlay comes and goes, so it is looked up afresh each time; null when there is none.
CTutorialWidget* guide() {
    for (auto& node : CStable::Instance()->getChildren())
        if (auto* overlay = dynamic_cast<CTutorialWidget*>(node.get())) return overlay;
    return nullptr;
}

// Plays from two sources: playUntil() follows the guide's finger while its overlay is up, and
// otherwise looks up the scene in kWayOn. A test says through done where to stop.
class FirstHour : public OnlineTest {
protected:
    FirstHour() : OnlineTest("new") { open("menu_title"); }

    // Does what he is told, three times a second. Fails when that leads nowhere.
    void playUntil(const std::function<bool()>& done) {
        // At 60 frames a second, 20 frames a turn make three turns a second: 90 turns give a
        // screen 30 seconds, 300 give the battle 100.
        constexpr int kFramesATurn = 20, kTurnsAScreen = 90, kTurnsABattle = 300;
        std::string last;
        for (int turns = 0; !HasFailure(); ++turns) {
            // done is asked before each frame, so it sees states that last a single frame; tests
            // also use it to record what passes.
            for (int i = 0; i < kFramesATurn; ++i, frames(1))
                if (done()) return;
            // A new scene or message counts as progress and starts the count again.
            if (std::string now = scene() + text("txt_message"); now != std::exchange(last, now)) turns = 0;
            // A fatal failure leaves just this function, and the test body runs on. The loops look
            // at HasFailure() so that they end.
            ASSERT_LT(turns, scene() == "battle_tutorial" ? kTurnsABattle : kTurnsAScreen)
                << "stuck in lesson " << CurrentProgress() - kStoryLine << " at\n"
                << CSceneManager::PrintS() << names();
            guide() ? followGuide() : goOn();
        }
    }

    void stopAndStartAgain() {
        restart();
        wait(1);  // for what waits on a fade: this program has not really ended
        while (guide()) DetachWidget(guide());
        CTestData::Set("tutorial");  // as every start does
        open("menu_title");
    }

    // Being at home is not enough: the lessons must be over and the overlay gone.
    bool isFreeAtHome() const { return IsFinished() && scene() == "menu_home" && !guide(); }

private:
    void followGuide() {
        Node* finger = find("img_finger");
        if (!finger) return tapAt(CAppTool::WinCenter());  // a message or a picture
        // The finger hangs on the widget it points at, so its parent is what to touch.
        Node* target = finger->getParent();
        const Vec2 place = target->getWorldBox().center();
        ASSERT_TRUE(Rect(50, 0, 540, 1136).contains(place)) << "not on every phone, in " << scene();
        picture(std::to_string(++pictures_));
        // A long-tap node among the target's direct children asks for a hold: 0.7 seconds on the
        // spot instead of a tap.
        const bool wantsHold = std::ranges::any_of(
            target->getChildren(), [](auto& child) { return dynamic_cast<CLongtapNode*>(child.get()); });
        drag(place, place, wantsHold ? 0.7f : 0);
    }

    void goOn() {
        // A multimap keeps equal keys in the order of insertion, so the entries of one scene are
        // tried as the table lists them: button_skip wins over panel_tap when both are seen.
        for (auto [way, end] = kWayOn.equal_range(scene()); way != end; ++way)
            if (Node* widget = find(way->second)) return tapAt(widget->getWorldBox().center());
        // Reached when nothing listed is seen. If this does not apply either, the turn passes
        // idle, and the limit in playUntil() ends a dead end.
        if (scene().starts_with("menu_result")) tapAt({320, 200});
    }

    int pictures_ = 0;
};

TEST_F(FirstHour, TheGuideLeadsThroughAllLessons) {
    std::vector<unsigned> lessons;
    playUntil([&] {
        // Notes the lesson when it changes, so one stay gives one entry however often this is
        // asked.
        if (lessons.empty() || lessons.back() != CurrentProgress()) lessons.push_back(CurrentProgress());
        return isFreeAtHome();
    });
    EXPECT_THAT(lessons, testing::ElementsAre(kStoryLine, kPrologue, kHomeRecommend, kHatching, kGeneration,
                                              kFirstBattle, kFirstGacha, kOrganisation, kSecondBattle,
                                              kFirstBreeding, kComplete, kNone));
    EXPECT_THAT(server.refusals(), testing::IsEmpty());

    // The catch leads, the child of the alien that he was shown has its place, and an egg is on its way.
    const tUserChara& aliens = tUserChara::Instance();
    std::vector<std::string> party;
    for (int slot : tUserDeck::Instance().DeckData(0).slotIds)
        party.push_back(aliens.GetUserCharaBySlotId(slot)->charaId);
    EXPECT_THAT(party, testing::ElementsAre(aliens.charas.back()->charaId, "cha0046", "cha0091"));
    EXPECT_FALSE(aliens.GetUserCharaBySlotId(2)) << "the parent";
    EXPECT_TRUE(tUserBreedMachine::Instance().Find_ParentSlotId(1));
}

// Only a reply moves the game on, so that is where it is stopped: once after each request of each lesson.
TEST_F(FirstHour, AGameThatIsStoppedAnywhereGoesOn) {
    std::set<std::pair<unsigned, std::string>> stops;
    std::set<unsigned> resumedIn;
    while (!HasFailure()) {
        playUntil([&] {
            // Scenes whose names end in "_t" are requests under way. emplace() is reached for
            // these alone and reports true for a new pair of lesson and request, so no stop is
            // repeated and the loop comes to an end.
            const bool isAsking = scene().ends_with("_t") && scene() != "startup_t";
            return isFreeAtHome() || (isAsking && stops.emplace(CurrentProgress(), scene()).second);
        });
        if (isFreeAtHome()) break;
        // Another scene means that the reply is in; request keeps the name from the time of the
        // call.
        waitUntil("the reply", [this, request = scene()] { return scene() != request; });
        stopAndStartAgain();
        resumedIn.insert(CurrentProgress());
    }
    for (unsigned lesson = kPrologue; lesson <= kComplete; ++lesson)
        EXPECT_THAT(resumedIn, testing::Contains(lesson));
}

TEST_F(FirstHour, WhoStopsBeforeHeHasANameSeesTheFilmAgain) {
    playUntil([this] { return scene() == "profile_register"; });
    stopAndStartAgain();
    playUntil([this] { return scene() == "story_tutorial"; });
    EXPECT_TRUE(CSceneManager::SearchScene("storyline"));
    playUntil([this] { return scene() == "tutorial_homerecommend"; });
    EXPECT_THAT(server.refusals(), testing::IsEmpty());
}

TEST_F(FirstHour, TheFingerThatHurriesTheFilmDoesNotEndIt) {
    playUntil([this] { return scene() == "story_tutorial"; });
    hold("panel_tap", 3.5f);  // of its thirteen seconds
    EXPECT_FALSE(sees("button_skip"));
    // 3.5 and 4 seconds make 7.5 of the thirteen, so the film must still be running.
    wait(4);
    EXPECT_EQ(scene(), "story_tutorial");
    tap("panel_tap");
    waitForScene("profile_register");
}

TEST_F(FirstHour, ThePrologueEndsOnlyWhenTheServerKnowsAndOnlyOnce) {
    constexpr int kLessonIsOver = 83;
    server.breakDown("status/tutorial");
    playUntil([this] { return sees("=Retry"); });
    EXPECT_EQ(CurrentProgress(), kPrologue);
    server.mend("status/tutorial");
    tap("button_1");
    waitForScene("tutorial_homerecommend");
    // Sent by hand after the lesson has moved on, this must leave the progress where it is.
    request(kLessonIsOver);
    EXPECT_EQ(CurrentProgress(), kHomeRecommend);
}

// Turns the reading of a file whose name contains lost into that of "lost", and leaves the answer
// to the base class. An empty lost is found in every name, so it has to be set before install().
struct LostFile : CCFileUtilsApp {
    unsigned char* getFileData(const std::string& name, const char* mode, size_t* size) const override {
        return CCFileUtilsApp::getFileData(name.find(lost) == name.npos ? name : "lost", mode, size);
    }
    std::string lost;
};

struct OpeningWithout : FirstHour, testing::WithParamInterface<const char*> {};
INSTANTIATE_TEST_SUITE_P(Files, OpeningWithout,
                         testing::Values("story_line.xae", "story_line.lua", "story_top.json",
                                         "tutorial_recommend.json"));

TEST_P(OpeningWithout, StillLeadsToTheFirstBreeding) {
    auto files = std::make_unique<LostFile>();
    files->lost = GetParam();
    ASSERT_TRUE(FileUtils::install(std::move(files)));
    mayMiss("*");
    playUntil([this] { return scene() == "menu_breed_main"; });
}

}  // namespace
