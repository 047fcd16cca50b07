// The player's ship flies in, waits for a tap and catches the eggs that were drawn; then the result opens
// above. All of it is effects. Those that wait loop for ever, so one that ends is missing, and the next stage
// begins.
#include "game/app/sound/sound.h"
#include "game/app/stage/screen.h"
#include "game/data/master/chara/egg_param.h"
#include "game/data/master/goods/spaceship_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/chara/diridi.h"
#include "game/data/user/goods/gacha.h"
#include "game/data/user/status.h"
#include "game/gacha/lottery/draw_flow.h"
#include "game/gacha/lottery/show.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/xae/xae_trait.h"

namespace {

// The first of the animations that lie side by side in a file.
constexpr size_t kArrivalMountains = 4, kWaitingShips = 2, kCatchMountainsForOne = 4, kCatchMountains = 6,
                 kCatchParticles = 8;
// This must stay a power of two, since Appearance uses it less one as a bit mask.
constexpr int kShipEntrances = 4;
// Each has its own catch.
constexpr size_t kEggCounts[] = {1, 3, 5, 10};

// Each stage starts the next from the end of its effect: Introduction, Appearance, Waiting,
// Getting, ShowResult. A tap leads from Waiting to Getting, and markers inside the effects start
// further effects or open the result. What is shown is settled once in Initialize, in show_,
// staging_ and ship_; the stages only read it.
class CGachaCapture : public CMenuDialog {
public:
    bool Initialize(Ref* param) override;
    void ReInitialize(Ref*) override {}
    // Undoes the lowered music of Initialize and stops sounds that a marker may have started,
    // whichever stage the scene is left in.
    void onExit() override {
        gStopEnvironment();
        gVolumeBGM(1);
    }

private:
    // From bottom to top: Initialize adds the layers in this order, so a later one covers those
    // before it. The last entry is only their number.
    enum tXaeLayer { kBack, kHalo, kStage, kOverlay, kWipe, kLayers };
    // No plays once and then ends, Whole repeats the entire animation, and Labels repeats the part
    // between "loop" and "loop_out".
    enum class Loop { No, Whole, Labels };

    Unit CreateDialogUnit(Ref*) override { return {}; }
    // In the place of the layer's effect of that name.
    CAppXae* Play(tXaeLayer layer, const char* effect, const char* name, size_t animation, Loop loop);
    CAppXae* PlayShip(const char* effect, size_t animation, Loop loop, Done then);
    // The flag serves as the index of the animation: 0 is the plain halo, 1 the rainbow one.
    void PlayHalo(bool rainbow) { Play(kHalo, "gc015_040", "Halo", rainbow, Loop::Whole); }
    CAppXae::MarkerFunction CreatetMarkerEvent();

    void Introduction();
    void Appearance();
    void Waiting();
    void AwaitTap(CAppXae* effect);
    void Getting();
    void ReplaceEggImage(CAppXae* ship);
    void ShowResult();

    tGachaShow show_;
    nsGachaShow::tStaging staging_{};
    // Stays null if even the fallback ship is not in the table, so the stages check it before use.
    const tSpaceshipParam* ship_ = nullptr;
    std::array<Layout*, kLayers> layers_{};  // children
    // The result can be asked for by the "next" marker as well as by the end of the ship's effect;
    // this lets only the first through.
    bool hasEnded_ = false;
};

bool CGachaCapture::Initialize(Ref* param) {
    CGlobalMenuManager::ChangeAnime(CGlobalMenuManager::eChangeAnime::HideAll);
    auto* given = CGachaShowParam::Of(param);
    // Opened without a parameter, the scene shows the rewards stored in the user's data, with the
    // default direction.
    show_ =
        given ? tGachaShow(*given) : tGachaShow{CGachaTrait::CollectRecords(tUserGacha::Instance().rewards)};
    staging_ = nsGachaShow::CreateDirectionDict(show_.direction, show_.eggs.size());
    ship_ = tSpaceshipParam::Find(tUserStatus::Instance().spaceshipId.c_str());
    if (!ship_) ship_ = tSpaceshipParam::Find("shi0000");

    CMenuDialog::Initialize(param);
    // The effects are twice as large as the design, so that they fill any screen.
    for (Layout*& layer : layers_) {
        layer = Layout::create();
        layer->setPosition(-CAppTool::WinCenter());
        (GetRoot() ? static_cast<Node*>(GetRoot()) : this)->addChild(layer);
    }
    // The layers must exist by now, since Play puts its effects into them.
    Introduction();
    // The table holds a percentage: 40 gives a volume of 0.4.
    gVolumeBGM(tConstParam::Value("GachaBgmVolume", 1) / 100.0f);
    return true;
}

CAppXae* CGachaCapture::Play(tXaeLayer layer, const char* file, const char* name, size_t animation,
                             Loop loop) {
    CAppXae* effect = CXaeTrait::Create(file, name);
    // The marker handler is attached before the effect starts, so that a marker at its very
    // beginning is not missed.
    effect->SetLayerMarkerReceived(CreatetMarkerEvent());
    effect->Play(animation, loop != Loop::No);
    if (loop == Loop::Labels) effect->SetLabelLoop("loop", "loop_out");
    CXaeTrait::Replace(layers_[layer], effect);
    return effect;
}

CAppXae* CGachaCapture::PlayShip(const char* file, size_t animation, Loop loop, Done then) {
    CAppXae* effect = Play(kStage, file, "Spaceship", animation, loop);
    if (ship_) effect->ChangeTexture("ship_ctrl", ship_->GetImagePath());
    effect->EndDelegate(std::move(then));
    return effect;
}

CAppXae::MarkerFunction CGachaCapture::CreatetMarkerEvent() {
    // Wraps a handler that returns nothing into the form the effects call: the comma runs the
    // function first and then yields true.
    auto marker = [](std::function<void(Node*)> function) {
        return [function](Node* effect, const std::string&, const Mat4&) { return function(effect), true; };
    };
    auto rainbow = [this](Node*) {
        // For a single egg the mountain changes too, to animation 5, the one that Appearance picks
        // when goldAtArrival is set. With more eggs only the halo turns to rainbow, whatever
        // staging_ says.
        if (show_.eggs.size() == 1) Play(kStage, "gc015_010", "Mountain", kArrivalMountains + 1, Loop::Whole);
        PlayHalo(true);
    };
    return CXaeTrait::CreateMarkerEvent({
        {"gc015_040", marker([this](Node*) { PlayHalo(staging_.rainbowHalo); })},
        {"gc015_021", marker([this](Node*) { Play(kWipe, "gc015_021", "Wipe", 0, Loop::No); })},
        {"rainbow", marker(rainbow)},
        {"touch", marker([this](Node* effect) { AwaitTap(static_cast<CAppXae*>(effect)); })},
        {"next", marker([this](Node*) { ShowResult(); })},
        {"jin:jin_735_gacha", marker([](Node*) { gPlayEnvironment("jin_735_gacha"); })},
        {"jin:jin_736_gacha", marker([](Node*) { gPlayEnvironment("jin_736_gacha"); })},
    });
}

// --- The stages ---

void CGachaCapture::Introduction() {
    Play(kBack, "gc015_060", "", 0, Loop::No);
    CAppXae* title = Play(kStage, "gc015_001", "", 0, Loop::No);
    title->EndDelegate([this, title] {
        // The title must be removed by hand: the next effects on this layer have other names, so
        // none of them would replace it.
        CXaeTrait::Delete(title);
        Appearance();
    });
}

void CGachaCapture::Appearance() {
    // The flag is added to the first index, which gives animation 4 for the plain mountain and 5
    // for the golden one.
    Play(kStage, "gc015_010", "Mountain", kArrivalMountains + staging_.goldAtArrival, Loop::Whole);
    // The mask keeps the entrance between 0 and 3: type 6 (binary 110) gives 2. Without a ship the
    // first entrance is played.
    PlayShip("gc015_010", ship_ ? ship_->shipType & (kShipEntrances - 1) : 0, Loop::No,
             [this] { Waiting(); });
    Play(kOverlay, "gc015_050", "", 0, Loop::No);
}

void CGachaCapture::Waiting() {
    Play(kStage, "gc015_020", "Mountain", staging_.goldWhileWaiting, Loop::Whole);
    // Animation 2 is the calm ship, 3 the excited one.
    PlayShip("gc015_020", kWaitingShips + staging_.shipExcited, Loop::Labels, [this] {
        Getting();
    })->ChangeTexture("diridi", CGameTool::Diridi::GetImagePath());
}

void CGachaCapture::AwaitTap(CAppXae* effect) {
    auto [width, height] = CAppTool::WinSize();
    // Used when the effect names no usable "touch_plane": the full width and half the height of
    // the window, so 1000 by 600 gives an area of 1000 by 300.
    Rect area{0, height / 2, width, height / 2};
    const nsXAE::CUnit& unit = *effect->pUnit();
    int layer = unit.LayerIndex("touch_plane");
    // A negative index means that the layer or its texture is absent. TextureIndex is asked only
    // after the layer was found.
    if (int texture = layer < 0 ? -1 : unit.TextureIndex(layer); texture >= 0) {
        const nsXAE::tTexture& plane = effect->pPlayer()->Image().textures[texture];
        const Mat4& place = unit.LayerPosture(layer);
        // Elements 12 and 13 of the matrix are its translation in x and y; the size is that of the
        // texture itself.
        area = {place.m[12], place.m[13], static_cast<float>(plane.width), static_cast<float>(plane.height)};
    }
    Layout* touch = Layout::create();
    touch->setName("panel_touch");
    touch->setContentSize(area.size());
    touch->setPosition(area.origin());
    effect->addChild(touch);
    CAppUIUtil::OnTap(touch, Se::None, [this, touch, effect] {
        // Taps are turned off first, so that a second one cannot start the catch again. The area
        // is a child of the effect and goes with it.
        touch->setTouchEnabled(false);
        CXaeTrait::Delete(effect);
        Getting();
    });
}

void CGachaCapture::Getting() {
    // The position in kEggCounts is the number of the catch. Five eggs give form 2 and particle
    // animation 10. Four eggs are not in the list, so form equals its size; then no particles are
    // played and the ship uses catch 0.
    size_t count = show_.eggs.size(), form = std::ranges::find(kEggCounts, count) - kEggCounts;
    bool hasOwnCatch = form < std::size(kEggCounts);
    if (hasOwnCatch) Play(kBack, "gc015_030", "Particle", kCatchParticles + form, Loop::Labels);
    ReplaceEggImage(PlayShip("gc015_030", hasOwnCatch ? form : 0, Loop::Labels, [this] { ShowResult(); }));
    // One egg gives mountain 4 or 5, any other count 6 or 7, the higher of each pair for gold.
    Play(kStage, "gc015_030", "Mountain",
         (count == 1 ? kCatchMountainsForOne : kCatchMountains) + staging_.goldAtCatch, Loop::No);
}

// One a frame, since each may have to be read from its file.
void CGachaCapture::ReplaceEggImage(CAppXae* ship) {
    // The counter lives in the mutable closure and so survives from frame to frame. Ten eggs take
    // ten calls, and the eleventh ends the schedule; with no eggs the first call ends it. The ship
    // carries the schedule, since it is the ship's textures that change.
    ship->schedule("ReplaceEggImage", [this, ship, next = size_t{0}](float) mutable {
        if (next == show_.eggs.size()) return ship->unschedule("ReplaceEggImage");
        ship->ChangeTexture(FormatText("pick_egg_%03d", static_cast<int>(next)),
                            show_.eggs[next]->GetImagePath(false));
        ++next;
    });
}

void CGachaCapture::ShowResult() {
    if (std::exchange(hasEnded_, true)) return;
    // The result is pushed above this scene instead of replacing it, so the sound is stopped here
    // and not left to onExit.
    PushScene("menu_gacharesult", false, CGachaShowParam::create(show_));
    gStopEnvironment();
}

const CSceneFactoryMethod kScene("menu_gachacapture", SceneOf<CGachaCapture>);

}  // namespace
