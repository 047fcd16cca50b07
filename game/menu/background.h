// The picture behind every menu screen. It lies in the scene "glbg" at the bottom of the menus; screens
// choose it by type.
#pragma once

#include "engine/ui/widgets.h"

class CAppXae;

class CGlobalBgManager : public Node {
public:
    static constexpr int kTag = 904098;

    // Null outside the menus.
    static CGlobalBgManager* pInstance();
    bool init() override;

    void Visible(bool visible);
    // A kind that is shown already changes nothing.
    void ChangeImage(int kind);
    // "UI/bg/NAME.png", if there is one.
    void ChangeImage(const std::string& name);
    // The battle background of a planet; the variants are 0 to 2.
    void ChangeBattleBg(int planet, int variant);
    // The planet of the stage that the player has chosen for the home.
    void ChangeCurrentPlanetBg(int variant);
    static std::string GetPlanetBgPath(int planet, int variant);
    static std::string GetCurrentPlanetBgPath(int variant);

private:
    bool Take(int tag);  // false when the background carries it already
    void Show(const std::string& picture);

    RefPtr<Layout> root_;
    RefPtr<ImageView> image_;
    int shown_ = -1;
};

namespace nsMenu::nsGlobal {

using tBackgroundType = int;  // 0 to 27; 0 leaves everything as it is

void gChangeBackground(tBackgroundType type);

// Shows a background while it is in the scene, and the one before again when it leaves.
class CTemporaryBackground : public Node {
public:
    static CTemporaryBackground* create(tBackgroundType type);
    void onEnter() override;
    void onExit() override;

private:
    tBackgroundType type_ = 0, before_ = 0;
};

}  // namespace nsMenu::nsGlobal
