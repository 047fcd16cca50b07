/*
 * Plays the full-screen shows around a bred character: an egg that trembles and a newcomer that
 * appears in a light, alone or one after the other. The base class stacks the layers in
 * Initialize, which has to run before effect_ is used or Play is called. From then on the effects
 * drive the character's show: their markers, or their end, bring the model and its texts and open
 * the tap layer. CDirectionHatchRightNow chains both shows and keeps the current one in current_.
 * The functions at the end choose the animation type and add the show to a node.
 */
#include "game/chara/hatch/hatch_directions.h"

#include "game/app/stage/screen.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/chara/egg_param.h"
#include "game/data/rules/labels.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/chara/chara.h"
#include "game/menu/bars/background.h"
#include "game/ui/chara/chara_menu.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/layout/tap.h"
#include "game/ui/layout/text.h"
#include "game/ui/xae/xae_trait.h"

namespace {

using nBackground = CDirectionHatchBase::nBackground;

// Indexed by animeType, so the order matters: 0 to 6 are the lights by rarity, 7 to 9 belong to
// kHatched, kMutated and kEvolved. The last entry, 10, has no enumerator, but EffectNames lets
// that number through.
constexpr const char* kEffects[] = {"me001_101b", "me001_102b", "me001_103b", "me001_104b",
                                    "me001_105b", "me001_106b", "me001_107b", "me001_106a",
                                    "me001_107a", "me001_108a", "me001_109a"};
constexpr int kHighestStars = 4;  // rarer characters have the same stars around them
// Background, effect and model are added without a z-order of their own. The touch layer lies
// above the texts, so that they can't cover it.
constexpr int kTextZ = 1, kTouchZ = 2;
constexpr float kModelScale = 1.6f;

Vec2 designOrigin() { return CAppTool::WidgetResolutionOffsetVecForX(1); }
// The translation of a column-major 4x4 matrix sits in elements 12 and 13.
Vec2 placeOf(const Mat4& transform) { return {transform.m[12], transform.m[13]}; }

void playLooping(CAppXae* effect) {
    effect->Play(0, true);
    effect->SetLabelLoop("loop", "loop_out");
}

Layout* createCover() {
    Layout* cover = Layout::create();
    cover->setContentSize(CAppTool::DesignWinSize());
    cover->setPosition(designOrigin());
    return cover;
}

const tCharaParam* findChara(int slotId) {
    auto chara = tUserChara::Instance().GetUserCharaBySlotId(slotId);
    return chara ? chara->FindParam() : nullptr;
}

// A character without a base record counts as kElementNone, so two of them have equal elements in
// DirectType.
unsigned elementOf(const tCharaParam& chara) {
    const tCharaBaseParam* base = chara.FindBaseParam();
    return base ? base->element : kElementNone;
}

}  // namespace

// --- What both shows have ---

CDirectionHatchBase::CDirectionHatchBase() = default;
// Defined here because the header merely declares Layout, and releasing a RefPtr needs the whole
// type.
CDirectionHatchBase::~CDirectionHatchBase() = default;

// The order of adding is the order of drawing: picture, shade, effect. Both subclasses call this
// first in their create, since textures, callbacks and Play build on what it makes.
void CDirectionHatchBase::Initialize(const std::string& effect, bool touchEnabled, nBackground background) {
    if (background != nBackground::None) {
        auto* picture =
            ImageView::create(background == nBackground::Planet ? CGlobalBgManager::GetCurrentPlanetBgPath(0)
                                                                : "UI/bg/menu/bg_detail.png",
                              PictureSource::File);
        picture->setContentSize(CAppTool::DesignWinSize());
        // Anchored in its corner, so that the position is where the picture starts and it covers
        // the same area as the shade.
        picture->setAnchorPoint({0, 0});
        picture->setPosition(designOrigin());
        addChild(picture);
        Layout* shade = createCover();
        shade->setBackground(Layout::Background::Solid);
        shade->setBackgroundColor({0, 0, 0});
        // 127 of 255 lets about half of the picture through.
        shade->setBackgroundOpacity(127);
        addChild(shade);
    }
    effect_ = CXaeTrait::Create(effect);
    addChild(effect_.get());

    touch_ = createCover();
    touch_->setName("panel_hatch_touch");
    addChild(touch_.get(), kTouchZ);
    CAppUIUtil::OnTap(touch_.get(), Se::None, [this] {
        // Called through a copy, since the callback may set another one or have this show removed,
        // and a std::function must not be destroyed while it runs. tap_ is read at the moment of
        // the tap, so it can be set after Initialize.
        if (Done tap = tap_) tap();
    });
    SetLayerTouchEnable(touchEnabled);
}

void CDirectionHatchBase::Play() {
    // playing_ is never cleared, so a second Play does nothing, for instance one that follows
    // autoPlay.
    if (!std::exchange(playing_, true)) PlayEffect();
}

void CDirectionHatchBase::SetLayerTouchEnable(bool enabled) { touch_->setTouchEnabled(enabled); }

// --- The egg ---

CDirectionVibEgg* CDirectionVibEgg::create(const std::string& eggImagePath, Done end, Done tap, bool autoPlay,
                                           nBackground background) {
    auto* egg = makeRef<CDirectionVibEgg>();
    egg->Initialize("me001_100", /*touchEnabled=*/true, background);
    // Needs effect_, so it comes after Initialize. Without a path the effect keeps its own
    // picture.
    if (!eggImagePath.empty()) egg->effect_->ChangeTexture("tmg01_c", eggImagePath);
    egg->SetEndCallback(std::move(end));
    egg->SetTapCallback(std::move(tap));
    // Last, so that an effect that ends at once finds both callbacks in place.
    if (autoPlay) egg->Play();
    return egg;
}

void CDirectionVibEgg::PlayEffect() {
    // The egg acts on no marker; it just answers true, as the character's handler does.
    effect_->SetLayerMarkerReceived([](Node*, const std::string&, const Mat4&) { return true; });
    effect_->EndDelegate([this] {
        if (Done end = end_) end();
    });
    effect_->Play();
}

// --- The character ---

CDirectionHatchedChara::CDirectionHatchedChara() = default;
CDirectionHatchedChara::~CDirectionHatchedChara() = default;

CDirectionHatchedChara* CDirectionHatchedChara::create(int animeType, const tCharaParam* chara, Done tapStart,
                                                       Done tap, bool autoPlay, nBackground background) {
    auto* show = makeRef<CDirectionHatchedChara>();
    // Without a character, rarity 0 picks the light. The show then runs with no model and no
    // texts, but still comes to accept taps.
    auto [light, inner] = EffectNames(animeType, chara ? chara->rare : 0);
    show->chara_ = chara;
    show->innerEffect_ = inner;
    show->Initialize(light, /*touchEnabled=*/false, background);
    show->SetTapStartCallback(std::move(tapStart));
    show->SetTapCallback(std::move(tap));
    if (autoPlay) show->Play();
    return show;
}

std::pair<std::string, std::string> CDirectionHatchedChara::EffectNames(int animeType, unsigned rare) {
    // Keeps any number inside the table: -1 becomes 0 and 20 becomes 10.
    int type = std::clamp<int>(animeType, 0, std::size(kEffects) - 1);
    // These types tell how the child came about, so they fill the inner place and the rarity gives
    // the light: type 8 with rarity 5 gives "me001_106b" and "me001_107a".
    if (type >= kHatched) return {kEffects[nsDirectHatchedChara::GetMyRareRange(rare)], kEffects[type]};
    // Below kHatched the type itself picks the light, and the stars are the "a" twin of an entry:
    // type 6 has the light "me001_107b", but its stars stop at index 4, "me001_105b", which turns
    // into "me001_105a".
    std::string stars = kEffects[std::min(type, kHighestStars)];
    stars.back() = 'a';
    return {kEffects[type], stars};
}

// Reads chara_ unchecked; ShowModel, its one caller, has made sure of it.
void CDirectionHatchedChara::ShowTexts() {
    Layout* texts = CAppTool::pWidgetLayout("UI/result_alien_2.json", 1);
    // tapHint_ then stays null, which AllowTaps allows for, and the show goes on without a name.
    if (!texts) return;
    CAppUIUtil::SetText(texts, "txt", CStringTrait::Escape(chara_->flavor));
    CAppUIUtil::SetText(texts, "img_txt_alienname", chara_->GetName());
    CImageTrait::LoadData(texts, "img_icn_zok",
                          CGameTool::ElementIconStr(static_cast<int>(elementOf(*chara_))));
    addChild(texts, kTextZ);
    tapHint_ = CAppUIUtil::GetWidget(texts, "txt_go_on");
}

void CDirectionHatchedChara::PlayEffect() {
    // Both handlers are set before the effect starts, so that no early marker or end is missed.
    effect_->SetLayerMarkerReceived([this](Node*, const std::string& marker, const Mat4& transform) {
        return MarkerReceiveCallback(marker, transform);
    });
    // It loops for ever, so only one that is missing ends.
    effect_->EndDelegate([this] {
        // No marker has told a place in this case, so the model goes to the middle of the screen.
        ShowModel({CAppTool::DesignWinSize().width / 2, CAppTool::DesignWinSize().height / 2});
        AllowTaps();
    });
    playLooping(effect_.get());

    CAppXae* inner = CAppXae::create(innerEffect_);
    effect_->addChild(inner);
    playLooping(inner);

    // The model is a child of the show and not of the effect, so it has to be moved after the
    // "chr" layer on every tick. Without such a layer it stays where ShowModel put it.
    schedule("FollowLight", [this](float) {
        int layer = effect_->pUnit()->LayerIndex("chr");
        if (model_ && layer >= 0)
            model_->setPosition(designOrigin() + placeOf(effect_->pUnit()->LayerPosture(layer)));
    });
}

bool CDirectionHatchedChara::MarkerReceiveCallback(const std::string& marker, const Mat4& transform) {
    if (marker == "chr_on") ShowModel(placeOf(transform));
    if (marker == "next") AllowTaps();
    // The rest of the marker names the effect: "ae:me001_101b" starts "me001_101b".
    if (marker.starts_with("ae:")) {
        CAppXae* effect = CAppXae::create(marker.substr(3));
        // It becomes a child of effect_, so its place needs no designOrigin, unlike that of the
        // model.
        effect->setPosition(placeOf(transform));
        // The lengths of the two axes give the scale whatever the rotation, which isn't taken
        // over: a quarter turn at double size has m[0] = 0 and m[1] = 2, and hypot gives 2.
        effect->setScale(std::hypot(transform.m[0], transform.m[1]),
                         std::hypot(transform.m[4], transform.m[5]));
        effect_->addChild(effect);
        playLooping(effect);
    }
    return true;
}

void CDirectionHatchedChara::ShowModel(Vec2 place) {
    // Both "chr_on" and the end of the effect ask for the model; the first one to come places it.
    if (model_ || !chara_) return;
    model_ = CCharaMenu::create();
    model_->Load(chara_);
    // The negative x scale mirrors the model left to right.
    model_->setScale(-kModelScale, kModelScale);
    model_->setPosition(designOrigin() + place);
    addChild(model_.get());
    ShowTexts();  // not earlier, or the newcomer is named before it is seen
    model_->PlayAnime(CCharaMenu::eAnime::Win, CCharaMenu::kForever);
}

// Reached through "next" and through the end of the effect, so callOnce guards tapStart_ against a
// second run. The layer opens first, which lets tapStart_ close it again.
void CDirectionHatchedChara::AllowTaps() {
    SetLayerTouchEnable(true);
    if (tapHint_) tapHint_->setVisible(true);
    callOnce(tapStart_);
}

// --- Both ---

CDirectionHatchRightNow* CDirectionHatchRightNow::create(const tUserBreedMachineData& machine, Done end,
                                                         Done tap, bool skipOnTap) {
    auto* show = makeRef<CDirectionHatchRightNow>();
    // The callbacks run from the scheduler, so that the caller gets its pointer first. current_
    // stays null, which Play and IsPlay allow for.
    if (!findChara(machine.childSlotId)) {
        // Nothing to show, but whoever waits goes on.
        show->scheduleOnce("Nobody", [end, tap](float) {
            if (end) end();
            if (tap) tap();
        });
        return show;
    }
    const tEggParam* egg = tEggParam::Find(machine.childEggId.c_str());
    // Copies the machine, since the egg ends after create has returned and the caller's object may
    // be gone by then.
    Done hatch = [=] { show->ShowChara(machine, end, tap); };
    show->current_ =
        CDirectionVibEgg::create(egg ? egg->GetImagePath(machine.ashValue == 1) : "", hatch,
                                 skipOnTap ? hatch : nullptr, /*autoPlay=*/true, nBackground::None);
    show->addChild(show->current_.get());
    return show;
}

void CDirectionHatchRightNow::Play() {
    if (current_) current_->Play();
}

void CDirectionHatchRightNow::ShowChara(const tUserBreedMachineData& machine, Done end, Done tap) {
    // With skipOnTap a tap and the egg's own end can both arrive here; the second must not bring
    // another character.
    if (std::exchange(hatched_, true)) return;
    // This runs inside a callback of the egg, so the egg is removed later and kept alive by the
    // capture. The capture must be made before current_ is replaced.
    scheduleOnce("dels", [egg = current_](float) { egg->removeFromParent(); });
    current_ = nsDirectHatchedChara::CreateHatchedChara(this, machine, std::move(end), std::move(tap),
                                                        /*autoPlay=*/true, /*planetBackground=*/true);
}

// --- Which show ---

namespace nsDirectHatchedChara {

namespace {

CDirectionHatchedChara* addShow(Node* node, int animeType, const tCharaParam* chara, Done tapStart, Done tap,
                                bool autoPlay, bool planetBackground) {
    // Checked here because create would accept a null character and play the light alone.
    if (!node || !chara) return nullptr;
    auto* show =
        CDirectionHatchedChara::create(animeType, chara, std::move(tapStart), std::move(tap), autoPlay,
                                       planetBackground ? nBackground::Planet : nBackground::Plain);
    node->addChild(show);
    return show;
}

}  // namespace

// A rarity above 6 falls back to 0, so that 7 can't be taken for kHatched.
int GetMyRareRange(unsigned rare) { return rare <= 6 ? static_cast<int>(rare) : 0; }

// The order of the tests counts: a miracle mutation comes first, then the ordinary evolution, and
// the elements decide what is left. If either character is missing, it is a plain hatching.
CDirectionHatchedChara::eAnimeType DirectType(const tUserBreedMachineData& machine) {
    auto owned = tUserChara::Instance().GetUserCharaBySlotId(machine.parentSlotId);
    const tCharaParam *parent = findChara(machine.parentSlotId), *child = findChara(machine.childSlotId);
    if (!parent || !child) return CDirectionHatchedChara::kHatched;
    // owned can't be null here, since parent was found through the same slot. Nor can child, so a
    // lookup that finds nothing doesn't match it.
    if (tUserChara::CheckMiracleMutation(*owned) && child == tCharaParam::Find(parent->maxAwakeEvoId))
        return CDirectionHatchedChara::kMutated;
    if (child == parent->FindEvolution()) return CDirectionHatchedChara::kEvolved;
    return elementOf(*child) == elementOf(*parent) ? CDirectionHatchedChara::kHatched
                                                   : CDirectionHatchedChara::kMutated;
}

CDirectionHatchedChara* CreateHatchedChara(Node* node, const tCharaParam* chara, Done tapStart, Done tap,
                                           bool autoPlay, bool planetBackground) {
    // The type is the rarity here, 0 to 6, so it decides both the light and the stars.
    return addShow(node, GetMyRareRange(chara ? chara->rare : 0), chara, std::move(tapStart), std::move(tap),
                   autoPlay, planetBackground);
}

CDirectionHatchedChara* CreateHatchedChara(Node* node, int slotId, Done tapStart, Done tap, bool autoPlay,
                                           bool planetBackground) {
    return CreateHatchedChara(node, findChara(slotId), std::move(tapStart), std::move(tap), autoPlay,
                              planetBackground);
}

CDirectionHatchedChara* CreateHatchedChara(Node* node, const tUserBreedMachineData& machine, Done tapStart,
                                           Done tap, bool autoPlay, bool planetBackground) {
    // The type is 7 to 9 here and tells of the breeding, which leaves the light to the rarity.
    return addShow(node, DirectType(machine), findChara(machine.childSlotId), std::move(tapStart),
                   std::move(tap), autoPlay, planetBackground);
}

}  // namespace nsDirectHatchedChara
