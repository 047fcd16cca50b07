// "menu_raid_bossappearance": a hole opens, a boss looks out of it, and its size is counted out. A tap
// hurries all of that; one more, when it has come to rest, closes the screen.
#include "engine/render/clipping_node.h"
#include "game/app/sound/sound.h"
#include "game/app/stage/screen.h"
#include "game/battle/ui/null_tracer.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/rules/quest/raid_trait.h"
#include "game/menu/bars/background.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/look.h"
#include "game/ui/xae/xae_trait.h"
#include "game/versus/raid/boss_view.h"
#include "game/versus/raid/params.h"

namespace {

// Empty if the boss has no known stage or the stage no world. CreateMask then goes on without a
// planet if no sprite can be made.
std::string backgroundOf(const tRaidBossData& boss) {
    const tStageParam* stage = CRaidTrait::FindStage(boss);
    auto* world = stage ? stage->FindWorld() : nullptr;
    return world ? CGlobalBgManager::GetPlanetBgPath(world->type, stage->bgNo) : "";
}

// Elements without a place of their own share the general locator. The name returned need not
// exist in the layout; CreateMask covers that case.
const char* locatorOf(unsigned element) {
    switch (element) {
        case kElementBeast:
            return "panel_boss_anm_locator";
        case kElementInsect:
            return "panel_boss_bug_locator";
        case kElementMachine:
            return "panel_boss_rob_locator";
        case kElementMystery:
            return "panel_boss_naz_locator";
        default:
            return "panel_boss_locator";
    }
}

// Several effects run side by side, each started by nsRaidView::PlayIntro and each polling the
// same isTapped_. Only the light effect of BuildEffectView decides when the screen may close.
class CRaidBossAppearance : public TMenuDialog<tRaidBossData> {
public:
    CRaidBossAppearance() : TMenuDialog(nAnimeMode::None, nAnimeMode::Fade) {}

private:
    const char* GetJsonPath() const override { return "UI/raid_appearance_2.json"; }
    // A param of another type carries no boss to show, so the dialog is dismissed before SetUp can
    // read given_.
    Unit CreateDialogUnit(Ref* param) override {
        return CRaidBossParam::Is(param) ? TMenuDialog::CreateDialogUnit(param) : DismissAtOnce();
    }
    void SetUp() override;
    void BuildBossView();
    ClippingNode* CreateMask();
    void BuildEffectView();
    void Confirm();

    Widget* Locator(const char* name) const { return CAppUIUtil::GetWidget(GetDialogRoot(), name); }
    // Hands out a question and not the present value: the effects ask it again on each update, so
    // a tap made later still reaches them.
    nsRaidView::IsHurried IsTapped() const {
        return [this] { return isTapped_; };
    }

    bool isTapped_ = false, mayClose_ = false;
};

void CRaidBossAppearance::SetUp() {
    gStopBGM();
    CAppUIUtil::OnTap(Locator("panel_touch"), Se::None, [this] { Confirm(); });
    BuildBossView();
    BuildEffectView();
    nsRaidView::PlaySize(Locator("panel_size_locator"), "rd020_001", CRaidTrait::RoundBossSize(given_.size),
                         IsTapped());
}

void CRaidBossAppearance::BuildBossView() {
    Widget* locator = Locator("panel_mask_locator");
    // Without its locators the boss view is left out; the effects and the way to close do not
    // depend on it.
    ClippingNode* mask = locator ? CreateMask() : nullptr;
    if (!mask) return;
    locator->addChild(mask);
    // Hidden until the hole effect reaches its "mask" layer, or else the boss would be seen before
    // the hole opens.
    mask->setVisible(false);
    CAppXae* hole = nsRaidView::PlayIntro(locator, "rd001_001_b", IsTapped());
    hole->schedule("mask", [hole, mask](float) {
        const int layer = hole->pUnit() ? hole->pUnit()->LayerIndex("mask") : -1;
        // With no unit or no such layer there is nothing to follow, so the mask is simply shown.
        if (layer < 0) return mask->setVisible(true);
        nsBattle::nsUI::gFollowLayer(mask->getStencil(), *hole, "mask");
        // If the layer starts at frame 30, the boss is hidden at 29 and visible from 30 on. A
        // hurried effect that jumps past 30 shows it at once.
        mask->setVisible(hole->CurrentFrame() >= hole->pUnit()->LayerStartFrame(layer));
    });
}

ClippingNode* CRaidBossAppearance::CreateMask() {
    // Made before the place is looked up, because its element chooses the locator.
    auto* model = CRaidBossModel::create(given_);
    Widget* place = CAppUIUtil::FindWidget(GetDialogRoot(), locatorOf(model->Element()));
    if (!place) place = Locator("panel_boss_locator");
    Widget* fade = Locator("panel_fade_locator");
    if (!place || !fade) return nullptr;

    CImageTrait::LoadPList("effect/pack_raid_mask.plist");
    ClippingNode* mask = ClippingNode::create(Sprite::createWithFrameName("hole_bk.png"));
    if (Sprite* planet = Sprite::create(backgroundOf(given_))) {
        // Fits the planet to the design width: 320 wide on a design of 640 gives a scale of 2. The
        // lower bound of 1 prevents a division by zero.
        planet->setScale(CAppTool::DesignWinSizeBase().width /
                         std::max(planet->getContentSize().width, 1.0f));
        mask->addChild(planet);
    }
    model->setPosition(place->getPosition());
    model->setScale(place->getScale());
    mask->addChild(model);
    // Plays inside the mask, so it is clipped to the hole like the boss. The position is set
    // afterwards because PlayIntro puts the effect at the origin.
    nsRaidView::PlayIntro(mask, "rd001_001_e", IsTapped())->setPosition(fade->getPosition());
    return mask;
}

void CRaidBossAppearance::BuildEffectView() {
    auto rumble = [](Node*, const std::string&, const Mat4&) {
        gPlayEnvironment("jin_007_boss_appear6", /*loop=*/true);
        return true;
    };
    // PlayIntro calls the callback even if the locator is missing, so mayClose_ becomes true and
    // the player is not locked in. The rumble loops from its marker until Confirm stops it.
    if (CAppXae* light = nsRaidView::PlayIntro(Locator("panel_effect_locator"), "rd001_001_a", IsTapped(),
                                               [this] { mayClose_ = true; }))
        light->SetLayerMarkerReceived(CXaeTrait::CreateMarkerEvent({{"jin:jin_007_boss_appear6", rumble}}));
    nsRaidView::PlayIntro(Locator("panel_particle_front_locator"), "rd001_001_c", IsTapped());
    nsRaidView::PlayIntro(Locator("panel_particle_back_locator"), "rd001_001_d", IsTapped());
}

void CRaidBossAppearance::Confirm() {
    isTapped_ = true;
    // A tap during the intro only hurries it. If the intro has already run out by itself, the
    // first tap closes. Clearing the flag keeps a quick second tap from popping another scene.
    if (!std::exchange(mayClose_, false)) return;
    gPlaySE(Se::Decide);
    gStopEnvironment();
    PopScene();
}

const CSceneFactoryMethod kScene("menu_raid_bossappearance", SceneOf<CRaidBossAppearance>,
                                 [](const std::string& id) -> Ref* {
                                     // Builds a param from a bare boss id, with a size of 120 to
                                     // count out.
                                     return CRaidBossParam::Create(nullptr, {.bossId = id, .size = 120});
                                 });

}  // namespace
