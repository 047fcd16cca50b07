// The bar at the bottom: a button for each root screen, badges for what is new there, and the ticker.
#pragma once

#include "game/app/base/time/time.h"
#include "game/menu/bars/global_telop.h"
#include "game/menu/bars/menu_bar_base.h"
#include "game/menu/bars/menu_roots.h"

class Button;
class ImageView;

class CGlobalMenuForMenu : public CGlobalMenuBase {
public:
    CGlobalMenuForMenu() : CGlobalMenuBase(true) {}
    bool init() override;

    Node* GetButton(unsigned index) const override;
    // The button of the open root screen is the dark one; on other screens the last one stays.
    void UpdateMenuButton();
    // On screens where something may have changed.
    void UpdateBadge(const std::string& scene);

    void UpdateTelop(const std::string& scene);

    // Whether a root screen has something new. Features put their tests here while the program loads.
    using BadgeTest = bool (*)(Time now);
    struct Badge {
        Badge(nsMenu::nsGlobal::tRootType root, BadgeTest test);
    };

private:
    void OnClickButton(unsigned index);

    std::vector<Button*> buttons_;  // children of the layout, or null
    CGlobalTelop telop_;
};
