/*
 * Keeps one image node filled with the picture that the current menu screen asks for. A screen
 * passes a type to gChangeBackground, which turns it into a kind through kKinds; the manager in
 * the scene "glbg" maps the kind to a file, to the planet of the home stage, or to nothing. What
 * is shown is remembered as a packed tag in shown_, so a repeated kind can be dropped before a
 * texture is loaded. The type is remembered outside the manager, which lets CTemporaryBackground
 * put the former one back.
 */
#include "game/menu/background.h"

#include "game/app/files.h"
#include "game/app/scene_factory.h"
#include "game/app/scene_manager.h"
#include "game/app/screen.h"
#include "game/data/save_data.h"
#include "game/data/stage_param.h"
#include "game/data/world_param.h"
#include "game/ui/find.h"
#include "game/ui/look.h"

namespace {

constexpr int kHidden = -1, kHomePlanet = 1;
constexpr int kByName = -10;  // always shown anew
constexpr const char* kFirstWorld = "wrd010001";

constexpr const char* kImages[] = {
    "bg_cmn02",         "bg_hme03",       "btl_01_01", "bg_cmn03",  "bg_khi03",  "bg_dek03",  "bg_dek04",
    "menu/bg_training", "bg_colosseum01", "bg_raid02", "bg_raid01", "bg_raid03", "bg_raid04", "bg_cmn02"};

// The picture of each background type.
constexpr int kKinds[] = {0, -1, 1, 0, -1, 0, 0, 4, 0, 0, 0,  0,  0,  0,
                          5, 2,  0, 0, 0,  6, 8, 0, 1, 9, 10, 11, 12, 13};

// Packs three small numbers 8 bits apart; the added 1 makes room for -1. Hidden gives 0x00101,
// planet 3 with variant 1 gives 0x10402. The last two must stay below 255 or they run into their
// neighbour.
int makeTag(int a, int b, int c) { return (a + 1) << 16 | (b + 1) << 8 | (c + 1); }

std::string pathOf(const std::string& name) { return "UI/bg/" + name + ".png"; }

template <class... Values>
std::string id(const char* format, Values... values) {
    // Longer results are cut at 31 characters; a battle path with a two-digit planet takes 24.
    char text[32];
    snprintf(text, sizeof text, format, values...);
    return text;
}

// The stage number without its last two digits is a first guess: 1000101 gives "wrd010001". A
// stage record, if found, may overwrite it, and an unknown world falls back to kFirstWorld. The
// result is null if that is missing too.
const tWorldParam* currentWorld() {
    unsigned stage = tSaveData::Instance().GetHomeBgStageNum();
    std::string world = id("wrd%06u", stage / 100);
    if (auto* record = tStageParam::Find(id("stg%08u", stage).c_str())) record->GetWorldId(&world);
    const tWorldParam* found = tWorldParam::Find(world.c_str());
    return found ? found : tWorldParam::Find(kFirstWorld);
}

}  // namespace

CGlobalBgManager* CGlobalBgManager::pInstance() {
    CSceneBase* scene = CSceneManager::mpInstance ? CSceneManager::SearchScene("glbg") : nullptr;
    return scene ? dynamic_cast<CGlobalBgManager*>(scene->getChildByTag(kTag)) : nullptr;
}

bool CGlobalBgManager::init() {
    setTag(kTag);
    root_ = CAppTool::pWidgetLayout("UI/glbg.json", 1);
    if (root_) addChild(root_.get());
    image_ = CAppUIUtil::GetImage(root_.get(), "img_background");
    Visible(false);
    return true;
}

void CGlobalBgManager::Visible(bool visible) {
    setVisible(visible);
    if (image_) image_->setVisible(visible);
}

bool CGlobalBgManager::Take(int tag) {
    if (tag != kByName && tag == shown_) return false;
    shown_ = tag;
    return true;
}

void CGlobalBgManager::Show(const std::string& picture) {
    if (image_) image_->loadTexture(picture);
    Visible(true);
}

void CGlobalBgManager::ChangeImage(int kind) {
    if (!Take(makeTag(kind, 0, 0))) return;
    if (kind == kHidden) return Visible(false);
    // The planet's own tag replaces the one just taken: with planet type 3, shown_ goes from
    // 0x20101 to 0x10401. The next request for the home planet therefore looks the stage up again
    // and follows a new choice.
    kind == kHomePlanet ? ChangeCurrentPlanetBg(0) : Show(pathOf(kImages[kind]));
}

void CGlobalBgManager::ChangeImage(const std::string& name) {
    // The old tag is given up even if the file is missing and the old picture stays, so the next
    // request by kind is carried out.
    Take(kByName);
    if (CAppTool::IsFileExist(pathOf(name))) Show(pathOf(name));
}

void CGlobalBgManager::ChangeBattleBg(int planet, int variant) {
    if (Take(makeTag(0, planet, variant))) Show(GetPlanetBgPath(planet, variant));
}

void CGlobalBgManager::ChangeCurrentPlanetBg(int variant) {
    const tWorldParam* world = currentWorld();
    if (!world) return;
    shown_ = makeTag(0, world->type, variant);
    Show(GetPlanetBgPath(world->type, variant));
}

std::string CGlobalBgManager::GetPlanetBgPath(int planet, int variant) {
    return id("UI/bg/battle/btl%02d_%c.png", planet, 'a' + std::clamp(variant, 0, 2));
}

std::string CGlobalBgManager::GetCurrentPlanetBgPath(int variant) {
    const tWorldParam* world = currentWorld();
    return world ? GetPlanetBgPath(world->type, variant) : "";
}

namespace nsMenu::nsGlobal {

namespace {
tBackgroundType gCurrentBackgroundType = 0;
}

void gChangeBackground(tBackgroundType type) {
    if (type <= 0 || type >= static_cast<int>(std::size(kKinds))) return;
    // Stored before the manager is looked up, so the type counts even while there is no manager.
    gCurrentBackgroundType = type;
    if (auto* manager = CGlobalBgManager::pInstance()) manager->ChangeImage(kKinds[type]);
}

CTemporaryBackground* CTemporaryBackground::create(tBackgroundType type) {
    auto* node = makeRef<CTemporaryBackground>();
    node->type_ = type;
    return node;
}

void CTemporaryBackground::onEnter() {
    before_ = gCurrentBackgroundType;
    gChangeBackground(type_);
}

// The exchange leaves 0 behind, which gChangeBackground ignores, so a second exit without an entry
// changes nothing.
void CTemporaryBackground::onExit() { gChangeBackground(std::exchange(before_, 0)); }

}  // namespace nsMenu::nsGlobal

namespace {

class CMenuGlobalBgScene : public CSceneBase {
public:
    bool Initialize(Ref*) override {
        auto* manager = makeRef<CGlobalBgManager>();
        addChild(manager);
        setLocalZOrder(0);
        manager->ChangeImage(0);
        return true;
    }
};

const CSceneFactoryMethod kScene("glbg", ISceneFactoryMethod<CMenuGlobalBgScene>);

}  // namespace
