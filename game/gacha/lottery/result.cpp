// What a draw has brought: the eggs drop into their places, show their true rarity and hatch, one at a time.
// Then a tap leads back to the gachas.
#include "game/app/base/flow/step_queue.h"
#include "game/app/scene/z_orders.h"
#include "game/app/sound/sound.h"
#include "game/app/stage/screen.h"
#include "game/chara/hatch/hatch_directions.h"
#include "game/chara/helper.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/chara/egg_param.h"
#include "game/data/master/goods/shop_param.h"
#include "game/data/rules/tutorial_util.h"
#include "game/data/user/chara/chara.h"
#include "game/data/user/goods/gacha.h"
#include "game/data/user/goods/shop.h"
#include "game/gacha/lottery/draw_flow.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/routes/detail_openers.h"
#include "game/menu/routes/scene_openers.h"
#include "game/menu/routes/typed_scenes.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/widget_trait.h"
#include "game/ui/list/scroll_list.h"
#include "game/ui/xae/xae_trait.h"

using namespace CAppUIUtil;

namespace {

// A character that the player already had gets the scene of CGachaAppear from rarity 4 on; a new
// one gets it at any rarity.
constexpr unsigned kRarestUnpresented = 3;
constexpr float kMusicWhilePresenting = 0.25f;
// BuildIconView lifts a lone panel by half of this, to make room for the name that ShowRarity
// sets.
constexpr float kRoomForName = 72;

struct tGachaAppear {
    int slotId = 0;
    std::function<void()> onShown;
};
using CGachaAppearParam = TSceneParam<tGachaAppear>;

// Runs the reveal as a queue: Initialize collects the slots, builds their icons and fills steps_,
// and update takes the next step whenever neither playing_ nor paused_ holds it back. Effects
// clear playing_ when they are done, while ReInitialize clears paused_ unless the reveal is
// finished.
class CGachaResult : public CMenuDialogBaseNode {
public:
    bool Initialize(Ref* param);
    // Lets the queue go on after CGachaAppear, when finished_ is still false. After AwaitChoice it
    // is true, so coming back from a character's details leaves the screen waiting for a tap.
    void ReInitialize(Ref*) { paused_ = finished_; }
    void onExit() override { CGlobalMenuManager::ChangeAnime(CGlobalMenuManager::eChangeAnime::ShowAll); }
    void update(float) override;

    void AnimeIn(Done done = nullptr) override {
        AnimeMode(nAnimeMode::Fade);
        CMenuDialogBase::AnimeIn(std::move(done));
    }
    void AnimeOut(Done done = nullptr) override {
        AnimeMode(nAnimeMode::None);
        CMenuDialogBase::AnimeOut(std::move(done));
    }

private:
    struct tSlot {
        std::shared_ptr<const tUserCharaOne> chara;
        // They differ when the show made a rare egg look common; Change then plays the animation
        // that uncovers it.
        const tEggParam *shown, *egg;  // in the capture, and in truth
        bool isNew;
        ImageView* icon = nullptr;  // in the list
    };

    void CollectSlots(const tGachaShow* show);
    void BuildIconView();
    void CreateSchedule();
    // The next step waits for `Ready`.
    CAppXae* Play(const tSlot& slot, const char* effect, size_t animation, const std::string& icon);
    // Drop hands the same function to a marker and to the end of the effect. It may count only
    // once, or the late end of one egg would clear playing_ while the next is already falling.
    Done Ready() {
        return nsCharaHelper::JustOnceFunc([this] { playing_ = false; });
    }
    void Drop(const tSlot& slot);
    void Change(const tSlot& slot);
    void Hatch(const tSlot& slot);
    void ShowRarity(const tSlot& slot, const tCharaParam& record);
    void AwaitChoice(const tShopGemParam* offer);
    void OpenOffer(const tShopGemParam* offer);
    void Exit();

    // The steps hold references to the elements, so nothing may be added or erased after
    // CreateSchedule.
    std::vector<tSlot> slots_;
    CStepQueue steps_;
    Layout *tapLayer_ = nullptr, *blocker_ = nullptr;  // children
    Done goOn_;                                        // what a tap does, once all is revealed
    // playing_ stands for a running effect, paused_ for another scene or the wait for a tap, and
    // finished_ for the choice at the end.
    bool playing_ = false, paused_ = false, finished_ = false;
};

bool CGachaResult::Initialize(Ref* param) {
    CColorModalWindow* window = CColorModalWindow::create();
    addChild(window);
    tapLayer_ = Layout::create();
    tapLayer_->setName("panel_tap");
    tapLayer_->setContentSize(CAppTool::WinSize());
    window->addChild(tapLayer_);
    CMenuDialogBase::Initialize(window, "UI/gacha_result_2.json");
    Show(true);
    if (Layout* canvas = CAppTool::pWidgetLayout("UI/canvas.json", 1)) {
        addChild(canvas);
        // Its empty handler takes the taps during the reveal; AwaitChoice switches it off. It
        // stays null if the canvas can't be loaded, hence the checks elsewhere.
        blocker_ = CAppUIUtil::GetLayout(canvas, "region");
        CAppUIUtil::OnTap(blocker_, Se::None, [] {});
    }
    ShowWidget("button_sele", CTutorialUtil::IsFinished());

    // The order matters: BuildIconView fills in the icons and erases slots without one, and
    // CreateSchedule then takes references to those that are left.
    CollectSlots(CGachaShowParam::Of(param));
    BuildIconView();
    CreateSchedule();
    scheduleUpdate();
    AnimeIn();
    return true;
}

// Takes the rewards out of tUserGacha, so the same draw can't be shown twice. Without a show, each
// egg is shown as what it is.
void CGachaResult::CollectSlots(const tGachaShow* show) {
    size_t eggNumber = 0;
    for (const tRewardData& reward :
         CGachaTrait::CollectRewards(std::exchange(tUserGacha::Instance().rewards, {}))) {
        const tEggParam* egg = CGachaTrait::FindEgg(tCharaParam::Find(reward.rewardId.c_str()));
        if (!egg) continue;
        // Counted before the character is looked up, so that it stays in step with show->eggs. If
        // the second egg is skipped for want of its character, the third still takes eggs[2].
        size_t number = eggNumber++;
        auto chara = tUserChara::Instance().GetUserCharaBySlotId(reward.slot);
        if (!chara || (show && number >= show->eggs.size())) continue;
        slots_.push_back({chara, show ? show->eggs[number] : egg, egg, reward.isNew});
    }
}

void CGachaResult::BuildIconView() {
    ScrollView* list = GetScroll();
    ScrollForcus(list, true);
    std::vector<Widget*> panels = CreateList2(static_cast<int>(slots_.size()), "panel_1", "slider_1");
    for (size_t i = 0; i < panels.size(); ++i) {
        tSlot& slot = slots_[i];
        slot.icon = CAppUIUtil::GetImage(panels[i], "img_icon");
        CAppUIUtil::Show(slot.icon, false);
        CAppUIUtil::Show(panels[i], "img_selecton", slot.isNew);
        // goOn_ is empty until AwaitChoice, so a tap on an icon does nothing before that. The
        // second handler keeps its own pointer to the character, because the erasing below may
        // move the slots.
        CWidgetTrait::SetTapEvent(
            slot.icon, [this](Widget*, Widget::TouchEvent) { callIfSet(goOn_); },
            [this, chara = slot.chara](Widget*, Widget::TouchEvent) {
                CGameTool::Scene::PushCharaDetail_Gacha(*chara, nullptr, [this] { AnimeOut(); });
            });
    }
    // Play and Hatch use the icon without a check, so slots without one must go before the steps
    // are made.
    std::erase_if(slots_, [](const tSlot& slot) { return !slot.icon; });
    if (panels.empty() || IsNeedScroll(list)) return;

    // A few stand in the middle, and one alone is a star above its name.
    bool isAlone = panels.size() == 1;
    // Has to precede the measuring, so that the bounding box already has the doubled size.
    if (isAlone) panels.front()->setScale(2);
    Rect used = panels.front()->getBoundingBox();
    float right = 0;
    for (Widget* panel : panels) right = std::max(right, panel->getBoundingBox().maxX());
    // Halfway between the left edge of the first panel and the rightmost edge, and between the top
    // of the first and the bottom of the last. With edges at 10 and 510 the middle is 260, and an
    // inner width of 800 shifts the panels by 140.
    Vec2 middle{(used.x + right) / 2, (used.maxY() + panels.back()->getBoundingBox().y) / 2};
    Vec2 shift = Vec2{list->getInnerSize().width / 2, list->getInnerSize().height / 2} - middle;
    if (isAlone) shift.y += kRoomForName / 2;
    for (Widget* panel : panels) panel->setPosition(panel->getPosition() + shift);
}

// --- The reveal ---

void CGachaResult::CreateSchedule() {
    // The passes are the outer loop: all eggs drop before the first one changes, and all change
    // before the first hatches. Three slots make nine steps; without slots the queue begins with
    // AwaitChoice.
    for (auto pass : {&CGachaResult::Drop, &CGachaResult::Change, &CGachaResult::Hatch}) {
        for (const tSlot& slot : slots_) steps_.Add([this, pass, &slot] { (this->*pass)(slot); });
    }
    // Taken out of tShop so that the offer is made once. The first id counts; with none, or one
    // that isn't found, `offer` is null.
    std::vector<std::string> offers = std::exchange(tShop::Instance().extraGoods, {});
    const tShopGemParam* offer = offers.empty() ? nullptr : tShopGemParam::Find(offers[0].c_str());
    steps_.Add([this, offer] { AwaitChoice(offer); });
    // AwaitChoice pauses the queue ahead of this step. It is reached once OpenOffer has cleared
    // finished_ and ReInitialize has then lifted the pause.
    steps_.Add([this] { Exit(); });  // after the offer
}

void CGachaResult::update(float) {
    if (!playing_ && !paused_) steps_.Next();
}

// Puts an effect where the hidden icon stands and holds the queue. The caller must set an end
// handler that clears playing_, or no further step would run.
CAppXae* CGachaResult::Play(const tSlot& slot, const char* file, size_t animation, const std::string& icon) {
    CAppXae* effect = CXaeTrait::Create(file, "egg");
    effect->ChangeTexture("egg01", slot.shown->GetImagePath(false));
    effect->ChangeTexture("egg02", slot.egg->GetImagePath(false));
    effect->ChangeTexture("icon", icon);
    effect->setPosition(slot.icon->getPosition());
    effect->Play(animation);
    CXaeTrait::Replace(slot.icon->getParent(), effect);
    playing_ = true;
    return effect;
}

// The next egg falls as soon as this one has touched the ground.
void CGachaResult::Drop(const tSlot& slot) {
    CAppXae* effect = Play(slot, "gc016_001", 0, slot.egg->GetIconPath());
    Done ready = Ready();
    effect->EndDelegate(ready);
    // The last egg has no early signal: the first Change waits until this drop has ended in full.
    if (&slot == &slots_.back()) return;
    effect->SetLayerMarkerReceived([ready](Node*, const std::string& marker, const Mat4&) {
        if (marker == "drop") ready();
        return false;
    });
}

void CGachaResult::Change(const tSlot& slot) {
    // The comparison serves as the animation's index: shown as 2 but truly 4 gives 1, equal
    // rarities give 0.
    Play(slot, "gc016_002", slot.shown->rare < slot.egg->rare, slot.egg->GetIconPath())->EndDelegate(Ready());
}

void CGachaResult::Hatch(const tSlot& slot) {
    const tCharaParam* record = slot.chara->FindParam();
    std::string icon = tCharaParam::GetIconPath(slot.chara->charaId.c_str());
    CAppXae* effect = Play(slot, "gc016_003", 0, icon);
    if (slot.isNew) {
        // For a new character this sound is played at the marker.
        auto fanfare = [](Node*, const std::string&, const Mat4&) { return gPlaySE("se_009_get_sp"), true; };
        effect->SetLayerMarkerReceived(CXaeTrait::CreateMarkerEvent({{"se:se_210_gacha", fanfare}}));
    }
    // paused_ is set before playing_ is cleared, so update can't start the next egg beneath the
    // scene of CGachaAppear. The icon, hidden since BuildIconView, takes the place of the effect
    // here.
    effect->EndDelegate([this, &slot, record, icon, effect] {
        // The character may have no record; then being new is the one reason left to present it.
        if (slot.isNew || (record && record->rare > kRarestUnpresented)) {
            paused_ = true;
            PushScene("menu_gachaappear", true, CGachaAppearParam::create(slot.chara->slotId));
        }
        CXaeTrait::Delete(effect);
        SetImageAuto(slot.icon, icon);
        slot.icon->setVisible(true);
        if (record) ShowRarity(slot, *record);
        playing_ = false;
    });
}

void CGachaResult::ShowRarity(const tSlot& slot, const tCharaParam& record) {
    auto* panel = dynamic_cast<Widget*>(slot.icon->getParent());
    CAppUIUtil::Show(SetImageAuto(panel, "img_rare", record.GetRareImagePath()), true);
    if (slots_.size() == 1) SetText("txt_name", record.GetName());
    CAppXae* light = CAppXae::create("gacha_light");
    light->setPosition(slot.icon->getPosition());
    // The -1 puts the light behind the icon.
    panel->addChild(light, -1);
    light->Play(record.rare, /*loop=*/true);
}

// --- Leaving ---

void CGachaResult::AwaitChoice(const tShopGemParam* offer) {
    Done openOffer = [this, offer] { OpenOffer(offer); };
    goOn_ = offer ? openOffer : [this] { Exit(); };
    CAppUIUtil::OnTap(tapLayer_, Se::None, goOn_);
    OnTap("button_sele", Se::None,
          offer ? openOffer : WithSound(Se::Decide, CGameTool::Scene::ForceChangeCharaSell));
    CAppUIUtil::Show(FindWidget(GetRoot(), "txt_tap"), true);
    if (blocker_) blocker_->setTouchEnabled(false);
    // paused_ keeps the queue from running on into Exit, and finished_ makes ReInitialize keep
    // that pause.
    paused_ = finished_ = true;
}

void CGachaResult::OpenOffer(const tShopGemParam* offer) {
    gPlaySE(Se::Tap);
    auto* param = TMenuDialog<const tShopGemParam*>::CInitParam::Create(this, offer);
    param->setLocalZOrder(nsZOrder::kAboveTheBars);
    CGameTool::Scene::Push<nsScreen::CShopGemConfirmExtra>(nullptr, param);
    // Taps are blocked again, so the offer can't be opened a second time. paused_ still holds the
    // queue; with finished_ cleared, the next ReInitialize releases it and Exit runs.
    if (blocker_) blocker_->setTouchEnabled(true);
    finished_ = false;
}

// Reached directly by a tap when there is no offer, otherwise as the last step of the queue.
void CGachaResult::Exit() {
    gPlaySE(Se::Tap);
    PopRepeatScene("menu_gacha");
}

// One that is new or rare has the screen to itself.
class CGachaAppear : public CMenuDialog {
public:
    // Without a parameter the slot is 0. The character's view gets `leave` and so closes the scene
    // itself.
    bool Initialize(Ref* param) override {
        auto* given = CGachaAppearParam::Of(param);
        addChild(CColorModalWindow::create());
        CMenuDialog::Initialize(param);
        Done leave = nsCharaHelper::JustOnceFunc([this] { PopScene(false); });
        // If no view could be made, nothing would ever call `leave`. The timer does it instead,
        // after Initialize has returned.
        if (!nsDirectHatchedChara::CreateHatchedChara(this, given ? given->slotId : 0,
                                                      given ? given->onShown : nullptr, leave,
                                                      /*autoPlay=*/true, /*planetBackground=*/false))
            scheduleOnce("Nobody", [leave](float) { leave(); });
        gVolumeBGM(kMusicWhilePresenting);
        return true;
    }

private:
    Unit CreateDialogUnit(Ref*) override { return {}; }
};

// The appear scene can also be opened with a text: "12" stands for slot 12, and a text that is no
// number gives 0.
const CSceneFactoryMethod kScenes[] = {
    {"menu_gacharesult", SceneOf<CGachaResult>},
    {"menu_gachaappear", SceneOf<CGachaAppear>,
     [](const std::string& slot) -> Ref* { return CGachaAppearParam::create(std::atoi(slot.c_str())); }},
};

}  // namespace
