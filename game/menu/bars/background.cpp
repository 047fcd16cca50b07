/*
 * Fills the menu backdrop with a picture and, for some requests, an effect animation.
 * gChangeBackground translates types to kinds, and the manager in the scene "glbg" translates
 * kinds to files. Picture and effect carry separate tags, picture_ and film_, so that one can be
 * replaced while the other goes on. The current type is held outside the manager, where
 * CTemporaryBackground saves and restores it. Independently of this, CPillerUI keeps one set of
 * side decorations on the root node.
 */
#include "game/menu/bars/background.h"

#include "game/app/base/io/files.h"
#include "game/app/base/text/text_format.h"
#include "game/app/scene/root.h"
#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/scene/z_orders.h"
#include "game/app/stage/screen.h"
#include "game/data/device/save_data.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/ui/layout/find.h"
#include "game/ui/layout/look.h"
#include "game/ui/xae/xae.h"

namespace {

constexpr int kHidden = -1, kHomePlanet = 1, kWithEffect = 13;
constexpr int kByName = -10;  // always shown anew
constexpr const char* kFirstWorld = "wrd010001";

constexpr const char* kImages[] = {
    "bg_cmn02",         "bg_hme03",       "btl_01_01", "bg_cmn03",  "bg_khi03",  "bg_dek03",  "bg_dek04",
    "menu/bg_training", "bg_colosseum01", "bg_raid02", "bg_raid01", "bg_raid03", "bg_raid04", "bg_cmn02"};
constexpr const char* kEffect = "mf030_001";

// The picture of each background type.
constexpr int kKinds[] = {0, -1, 1, 0, -1, 0, 0, 4, 0, 0, 0,  0,  0,  0,
                          5, 2,  0, 0, 0,  6, 8, 0, 1, 9, 10, 11, 12, 13};

// Unsigned parts let -1 wrap to 0 before the shift: hidden is 0x00101, kind 13 is 0xE0101.
int makeTag(unsigned a, unsigned b, unsigned c) { return (a + 1) << 16 | (b + 1) << 8 | (c + 1); }

std::string pathOf(const std::string& name) { return "UI/bg/" + name + ".png"; }

// Null when the saved stage number has no record; the callers bring their own fallback.
const tStageParam* homeStage() {
    return tStageParam::Find(tStageParam::NoToId(tSaveData::Instance().GetHomeBgStageNum()).c_str());
}

// False when the background carries the tag already.
bool take(int& shown, int tag) {
    if (tag != kByName && tag == shown) return false;
    shown = tag;
    return true;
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
    effectPanel_ = CAppUIUtil::GetLayout(root_.get(), "panel_effect_node");
    Visible(false);
    return true;
}

void CGlobalBgManager::Visible(bool visible) {
    setVisible(visible);
    if (image_) image_->setVisible(visible);
}

void CGlobalBgManager::Show(const std::string& picture) {
    if (image_) image_->loadTexture(picture);
    Visible(true);
}

void CGlobalBgManager::Play(const std::string& effect) {
    // The old effect goes first, so an empty name or a missing panel leaves none behind.
    if (effect_) effect_->removeFromParent();
    effect_ = nullptr;
    if (effect.empty() || !effectPanel_) return;
    effect_ = CAppXae::create(effect);
    effectPanel_->addChild(effect_.get());
    effect_->Play(0, true);
}

void CGlobalBgManager::ChangeImage(int kind) {
    int tag = makeTag(kind, 0, 0);
    // For the home planet, picture_ ends up as the planet's tag and not as 0x20101, so asking
    // again reads the chosen stage anew.
    if (take(picture_, tag)) {
        if (kind == kHidden)
            Visible(false);
        else if (kind == kHomePlanet)
            ChangeCurrentPlanetBg(0);
        else
            Show(pathOf(kImages[kind]));
    }
    // Tested apart from the picture: after InitXae, film_ is kByName while picture_ may still
    // match, and the same kind then replaces the effect without loading the picture again. Kinds 0
    // and 13 both show bg_cmn02, but 13 adds the effect.
    if (take(film_, tag)) Play(kind == kWithEffect ? kEffect : "");
}

void CGlobalBgManager::ChangeImage(const std::string& name) {
    picture_ = kByName;
    if (CAppTool::IsFileExist(pathOf(name))) Show(pathOf(name));
    InitXae(name);
}

// Can be called alone, which leaves the picture and its tag as they are. film_ is given up even if
// no effect file is found, so the next request by kind clears or replaces what still plays.
void CGlobalBgManager::InitXae(const std::string& name) {
    film_ = kByName;
    if (CAppTool::IsFileExist(CAppXae::FixName(name))) Play(name);
}

void CGlobalBgManager::ChangeBattleBg(int planet, int variant) {
    int tag = makeTag(0, planet, variant);
    if (take(picture_, tag)) Show(GetPlanetBgPath(planet, variant));
    if (take(film_, tag)) Play("");
}

// No tag is compared here, so a call redraws even the same planet. The stage found here supplies
// the tags, while GetCurrentPlanetBgPath works out the path by itself. Without a home stage, stage
// 1 of kFirstWorld stands in; without that, nothing changes.
void CGlobalBgManager::ChangeCurrentPlanetBg(int variant) {
    const tStageParam* stage = homeStage();
    if (!stage) stage = tStageParam::Find(kFirstWorld, 1);
    if (!stage) return;
    if (auto* record = stage->FindWorld()) picture_ = film_ = makeTag(0, record->type, variant);
    Play("");
    Show(GetCurrentPlanetBgPath(variant));
}

std::string CGlobalBgManager::GetPlanetBgPath(int planet, int variant) {
    constexpr const char* kVariants[] = {"a", "b", "c"};
    // Clamping keeps the index inside kVariants: planet 3 with variant 7 gives
    // "UI/bg/battle/btl03_c.png".
    return FormatText("UI/bg/battle/btl%02d_%s.png", planet, kVariants[std::clamp(variant, 0, 2)]);
}

std::string CGlobalBgManager::GetCurrentPlanetBgPath(int variant) {
    // The digits are the fallback: 1000101 / 100 = 10001, hence "wrd010001". If the stage has a
    // record, its world id decides.
    std::string world = FormatText("wrd%06u", tSaveData::Instance().GetHomeBgStageNum() / 100);
    if (auto* stage = homeStage()) world = stage->GetWorldId();
    const tWorldParam* record = tWorldParam::Find(world.c_str());
    if (!record) record = tWorldParam::Find(kFirstWorld);
    return record ? GetPlanetBgPath(record->type, variant) : "";
}

std::string CGlobalBgManager::GetCurrentPlanetBgPath() {
    const tStageParam* stage = homeStage();
    return GetCurrentPlanetBgPath(stage ? stage->bgNo : 0);
}

// --- The sides of wide screens ---

namespace {
constexpr const char* kPillars = "piller";
// With a fixed height the visible width can grow past the design area, which is what leaves room
// at the sides.
bool hasSides() { return CAppTool::NowResolutionPolicy() == ResolutionPolicy::FixedHeight; }
}  // namespace

// A set that already hangs on the root is shown and returned instead of making a second one. A new
// one is hidden by init until someone makes it visible.
CPillerUI* CPillerUI::create() {
    if (!hasSides()) return nullptr;
    CPillerUI* pillars = pInstance();
    if (!pillars) return makeRef<CPillerUI>();
    pillars->setVisible(true);
    return pillars;
}

CPillerUI* CPillerUI::pInstance() {
    CStable* root = hasSides() ? CStable::pInstance() : nullptr;
    return root ? dynamic_cast<CPillerUI*>(root->getChildByName(kPillars)) : nullptr;
}

void CPillerUI::Show(bool visible) {
    if (CPillerUI* pillars = pInstance()) pillars->setVisible(visible);
}

bool CPillerUI::init() {
    if (Layout* layout = CAppTool::pWidgetLayout("UI/piller.json", 1)) addChild(layout);
    setVisible(false);
    setName(kPillars);
    // The node hangs itself on the root, where pInstance looks it up by name.
    if (CStable* root = CStable::pInstance()) root->addChild(this, nsZOrder::kPillars);
    return true;
}

namespace nsMenu::nsGlobal {

namespace {
tBackgroundType gCurrentBackgroundType = tBackgroundType::Unchanged;
}

void gChangeBackground(tBackgroundType type) {
    // As size_t a negative value becomes huge and fails the same range test; with 28 entries in
    // kKinds, 1 to 27 pass.
    const auto number = static_cast<size_t>(type);
    if (number == 0 || number >= std::size(kKinds)) return;
    gCurrentBackgroundType = type;
    if (auto* manager = CGlobalBgManager::pInstance()) manager->ChangeImage(kKinds[number]);
}

// Leaves gCurrentBackgroundType alone, so a CTemporaryBackground that comes and goes brings back
// the remembered type, not this variant.
void gShowHomePlanet(int variant) {
    if (auto* manager = CGlobalBgManager::pInstance()) manager->ChangeCurrentPlanetBg(variant);
}

CTemporaryBackground* CTemporaryBackground::create(tBackgroundType type) {
    auto* node = makeRef<CTemporaryBackground>();
    node->type_ = type;
    return node;
}

// Over Home, a node for Colosseum stores type 2 and shows kind 8, bg_colosseum01; when it leaves,
// type 2 leads to kind 1, the home planet again.
void CTemporaryBackground::onEnter() {
    before_ = gCurrentBackgroundType;
    gChangeBackground(type_);
}

void CTemporaryBackground::onExit() { gChangeBackground(std::exchange(before_, tBackgroundType::Unchanged)); }

}  // namespace nsMenu::nsGlobal

namespace {

class CMenuGlobalBgScene : public CSceneBase {
public:
    bool Initialize(Ref*) override {
        auto* manager = makeRef<CGlobalBgManager>();
        addChild(manager);
        setLocalZOrder(0);
        manager->ChangeImage(0);
        // The search has to find this very scene, so it must be on the stack already while
        // Initialize runs.
        return CSceneManager::SearchScene("glbg") == this;  // a banner's second one would be a dead end
    }
};

const CSceneFactoryMethod kScene("glbg", ISceneFactoryMethod<CMenuGlobalBgScene>);

}  // namespace
