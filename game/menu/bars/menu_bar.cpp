/*
 * Builds the bottom bar from its layout and turns a tap into a change of root screen. A button's
 * index doubles as its tRootType, so kButtons, the enum and the table of scene names must share
 * one order. A tap passes the lesson rule, the resting state and the check for the open screen
 * before it darkens a button and requests the scene. The Update methods take the scene name or ask
 * for the current scene, and bring buttons, badges and ticker in line with it.
 */
#include "game/menu/bars/menu_bar.h"

#include <set>

#include "game/app/scene/scene_manager.h"
#include "game/app/sound/sound.h"
#include "game/ui/layout/bind.h"

using namespace nsMenu::nsGlobal;

namespace {

// In the order of the roots.
constexpr const char* kButtons[] = {"button_home",      "button_quest", "button_friend",
                                    "button_spaceship", "button_gacha", "button_shop"};

// The map is built on the first call, so a Badge constructed while the program loads finds it
// ready, whatever the order in which files are initialized. A second Badge for the same root
// replaces the first test.
std::map<tRootType, CGlobalMenuForMenu::BadgeTest>& badgeTests() {
    static std::map<tRootType, CGlobalMenuForMenu::BadgeTest> tests;
    return tests;
}

bool refreshesBadges(const std::string& scene) {
    static const std::set<std::string> kScenes = [] {
        std::set<std::string> scenes = {"menu_map",
                                        "menu_simpleevent_stageselect",
                                        "menu_rankingevent_stageselect",
                                        "menu_challengeevent_stageselect",
                                        "menu_shopgold",
                                        "menu_shopship"};
        // Taken from the table of roots, so a renamed root scene needs no change here.
        for (int root = 0; root < kRoots; ++root) scenes.insert(gGetRootSceneName(tRootType(root)));
        return scenes;
    }();
    return kScenes.contains(scene);
}

}  // namespace

CGlobalMenuForMenu::Badge::Badge(tRootType root, BadgeTest test) { badgeTests()[root] = test; }

bool CGlobalMenuForMenu::init() {
    Layout* root = Load("UI/glmenu_menu_buttom_2.json", "panel_buttom");
    for (unsigned i = 0; i < kRoots; ++i) {
        Button* button = CAppUIUtil::GetButton(root, kButtons[i]);
        CAppUIUtil::SetButtonEvent2(button, [this, i] {
            // While a lesson is due, each button stands for home: a tap on the shop, index 5,
            // becomes goal 0 and darkens button 0.
            const tRootType goal = IsLessonDue() ? kHome : tRootType(i);
            if (!IsResting() || !gChangeCheck(goal)) return;
            OnClickButton(goal);
            gPlaySE("se_001_decide");
            gChangeRoot(goal);
        });
        buttons_.push_back(button);
    }
    telop_.StartUp(CAppUIUtil::GetLayout(root, "panel_cmnbg"), CAppUIUtil::GetText(root, "label_telop_7"));
    return true;
}

Node* CGlobalMenuForMenu::GetButton(unsigned index) const {
    return index < buttons_.size() ? buttons_[index] : nullptr;
}

void CGlobalMenuForMenu::OnClickButton(unsigned index) {
    for (unsigned i = 0; i < buttons_.size(); ++i) {
        if (buttons_[i]) buttons_[i]->setBright(i != index);
    }
}

void CGlobalMenuForMenu::UpdateMenuButton() {
    for (unsigned i = 0; i < buttons_.size(); ++i) {
        // Acts just when the open root's button is still bright. With no root open, gChangeCheck
        // is true for each index and the dark button stays.
        if (buttons_[i] && buttons_[i]->isBright() && !gChangeCheck(tRootType(i))) OnClickButton(i);
    }
}

void CGlobalMenuForMenu::UpdateBadge(const std::string& scene) {
    if (!refreshesBadges(scene)) return;
    for (unsigned i = 0; i < buttons_.size(); ++i) {
        auto test = badgeTests().find(tRootType(i));
        Widget* badge = CAppUIUtil::FindWidget(buttons_[i], "img_bdg");
        // A root without a test has its badge hidden.
        if (badge) badge->setVisible(test != badgeTests().end() && test->second(CGameTool::NowTime()));
    }
}

void CGlobalMenuForMenu::UpdateTelop(const std::string& scene) {
    if (scene != telop_.GetCurrentTelopScene()) telop_.SetSceneTelopText(scene);
}
