// The bars and the background around every menu screen.
#include "game/app/scene/fade.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/stage/screen.h"
#include "game/data/user/status.h"
#include "game/menu/bars/background.h"
#include "game/menu/bars/global_menu_manager.h"
#include "tests/support/game_test.h"

namespace {

// The tests start from the home with the bars at rest. The half second after menu_home matters to
// HideAtOnceAndSlideInAgain, which takes the height it finds here as the resting one.
struct Bars : GameTest {
    Bars() {
        open("home_root");
        waitForScene("menu_home");
        wait(0.5f);
    }
};

TEST_F(Bars, LeadToTheRootScreensAndShowWhereThePlayerIs) {
    picture("home");
    EXPECT_EQ(text("txt_playername"), tUserStatus::Instance().name);
    auto* manager = CGlobalMenuManager::pInstance();
    ASSERT_TRUE(manager);
    // A button of the lower bar goes dark while its own screen is open: button 0 stands for the
    // home and button 5 for the shop, so changing the screen must move the dark look from one to
    // the other.
    auto isDark = [&](unsigned button) {
        return !static_cast<Widget*>(manager->ButtomButton(button))->isBright();
    };
    EXPECT_TRUE(isDark(0));
    tap("button_shop");
    waitForScene("menu_shop");
    EXPECT_TRUE(isDark(5));
    EXPECT_FALSE(isDark(0));
}

TEST_F(Bars, LeadOnlyHomeWhileALessonIsDue) {
    tUserStatus::Instance().tutorialProgress = 0b1111111;  // at home, where no guide has seen it come
    tap("button_quest");
    waitForScene("menu_quest_top");
    wait(0.5f);
    // With seven progress bits set, the quest button still works from the home. From the quest
    // screen the stone count does nothing, and the gacha button leads to the home instead of the
    // gacha.
    tap("button_stonecount");
    wait(0.5f);
    EXPECT_EQ(scene(), "menu_quest_top");
    tap("button_gacha");
    waitForScene("menu_home");
}

TEST_F(Bars, LeadToTheShopAndTheProfile) {
    tap("button_goldcount");
    waitForScene("menu_shop");
    tap("img_icon_1");
    waitForScene("profile_detail");
    wait(0.5f);
    picture("profile");
    // The profile was opened from the shop, yet menu_shop is gone from the stack: the profile lies
    // over menu_home and menutop, so closing it cannot uncover the shop.
    EXPECT_EQ(
        CSceneManager::CollectSceneNames(),
        (std::vector<std::string>{"home_root", "glbg", "glmenu", "menu_home", "menutop", "profile_detail"}));
    EXPECT_FALSE(CFadeST::mpInstance->IsFadeOut());
}

TEST_F(Bars, TheHomeFollowsTheMenuTop) {
    open("common_to_menutop");
    waitForScene("menutop");
    // Opening the menu top puts menu_home beneath it. The first pop uncovers that home and the
    // second the scene that asked for it, which must then stay and not lead on to the menu top
    // again.
    CSceneManager::SafePop();
    waitForScene("menu_home");
    CSceneManager::SafePop();
    waitForScene("common_to_menutop");
    wait(0.2f);
    EXPECT_EQ(scene(), "common_to_menutop");
}

TEST_F(Bars, HideAtOnceAndSlideInAgain) {
    using Change = CGlobalMenuManager::eChangeAnime;
    auto* manager = CGlobalMenuManager::pInstance();
    float resting = manager->ButtomButton(0)->toWorld({}).y;
    CGlobalMenuManager::ChangeAnime(Change::HideAll);
    // No frame passes between hiding and this check, so HideAll has to move the bar below the
    // lower edge (y under 0) directly and not by an animation.
    EXPECT_LT(manager->ButtomButton(0)->toWorld({}).y, 0);
    CGlobalMenuManager::ChangeAnime(Change::ShowAll);
    // Three frames into the slide the button is still below its place. After half a second it must
    // stand exactly there, since the heights are compared without tolerance.
    frames(3);
    EXPECT_LT(manager->ButtomButton(0)->toWorld({}).y, resting);
    wait(0.5f);
    EXPECT_EQ(manager->ButtomButton(0)->toWorld({}).y, resting);
}

TEST_F(Bars, ATemporaryBackgroundGivesWayToTheOneBefore) {
    using namespace nsMenu::nsGlobal;
    gChangeBackground(tBackgroundType::Space);
    EXPECT_TRUE(sees("img_background"));
    RefPtr<Node> temporary = CTemporaryBackground::create(tBackgroundType::None);
    CGlobalBgManager::pInstance()->getParent()->addChild(temporary.get());
    EXPECT_FALSE(sees("img_background"));
    // The RefPtr still holds the node here, so the earlier background has to return when the
    // temporary one leaves its parent, not when it is destroyed.
    temporary->removeFromParent();
    EXPECT_TRUE(sees("img_background"));
}

TEST_F(Bars, BackgroundsBringTheirEffects) {
    using namespace nsMenu::nsGlobal;
    auto films = [&] { return find("panel_effect_node")->getChildrenCount(); };
    gChangeBackground(tBackgroundType::Tower);
    wait(0.2f);
    picture("effect");
    EXPECT_EQ(films(), 1u);
    // An unknown image name leaves the effect of the tower in place, while a battle background
    // takes it away.
    CGlobalBgManager::pInstance()->ChangeImage("nobody has this");
    EXPECT_EQ(films(), 1u);
    CGlobalBgManager::pInstance()->ChangeBattleBg(3, 7);
    EXPECT_EQ(films(), 0u);
}

TEST_F(Bars, OnlyWideScreensHavePillars) {
    // On the usual test screen create() returns null. After the switch to fixed height it makes
    // hidden pillars, and the second call returns the same object and shows it.
    EXPECT_FALSE(CPillerUI::create());
    CAppTool::WidgetResolutionMode(ResolutionPolicy::FixedHeight, 640, 1136);
    CPillerUI* pillars = CPillerUI::create();
    ASSERT_TRUE(pillars);
    EXPECT_FALSE(pillars->isVisible());
    EXPECT_EQ(CPillerUI::create(), pillars);
    EXPECT_TRUE(pillars->isVisible());
}

}  // namespace
