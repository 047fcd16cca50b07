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
    // The picture and the effect of that name; where one is missing, what is shown stays.
    void ChangeImage(const std::string& name);
    void InitXae(const std::string& name);
    // The battle background of a planet; the variants are 0 to 2.
    void ChangeBattleBg(int planet, int variant);
    // The planet of the stage that the player has chosen for the home.
    void ChangeCurrentPlanetBg(int variant);
    static std::string GetPlanetBgPath(int planet, int variant);
    static std::string GetCurrentPlanetBgPath(int variant);
    static std::string GetCurrentPlanetBgPath();  // as the stage looks

private:
    void Show(const std::string& picture);
    void Play(const std::string& effect);  // in place of the one before; "" for none

    RefPtr<Layout> root_;
    RefPtr<ImageView> image_;
    RefPtr<Layout> effectPanel_;
    RefPtr<CAppXae> effect_;
    int picture_ = -1, film_ = -1;  // which background each of the two belongs to
};

// Stands at both sides of the design area where the screen is wider.
class CPillerUI : public Node {
public:
    // Null on screens without room at the sides.
    static CPillerUI* create();
    static CPillerUI* pInstance();
    static void Show(bool visible);
    bool init() override;
};

namespace nsMenu::nsGlobal {

// No screen uses the numbers left out.
enum class tBackgroundType {
    Unchanged,
    Home = 2,
    Space,
    None,
    Breeding = 7,
    Gacha,
    Aliens = 14,
    Shop = 18,
    Items,
    Colosseum,
    Dex,
    Friends,
    Raid,  // one for each element
    Tower = 27
};

void gChangeBackground(tBackgroundType type);
// The planet that the player has chosen for the home; the variants are 0 to 2.
void gShowHomePlanet(int variant = 0);

// Shows a background while it is in the scene, and the one before again when it leaves.
class CTemporaryBackground : public Node {
public:
    static CTemporaryBackground* create(tBackgroundType type);
    void onEnter() override;
    void onExit() override;

private:
    tBackgroundType type_ = tBackgroundType::Unchanged, before_ = tBackgroundType::Unchanged;
};

}  // namespace nsMenu::nsGlobal
