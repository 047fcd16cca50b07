// A player's profile: their house with ship and aliens on a background of their choice, and a window with who
// they are and what they have done. game/menu/routes/profile_openers.h opens it.
#include "game/app/base/text/text_format.h"
#include "game/app/sdk/friend_invitation.h"
#include "game/app/stage/screen.h"
#include "game/data/master/goods/profile_background_trait.h"
#include "game/data/master/goods/spaceship_param.h"
#include "game/data/master/string_param.h"
#include "game/home/gridder.h"
#include "game/menu/abstract_top.h"
#include "game/menu/bars/background.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/bars/menu_roots.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/routes/params/chara/ship_dialog.h"
#include "game/menu/routes/profile_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/social/player_panel.h"
#include "game/social/profile/deck.h"
#include "game/social/profile/layouts.h"
#include "game/social/profile/shown_player.h"
#include "game/ui/layout/emblem_trait.h"
#include "game/ui/layout/look.h"
#include "game/ui/widget/number.h"
#include "game/ui/xae/xae.h"

namespace {

using Bars = CGlobalMenuManager::eChangeAnime;
using nsProfileDetail::ResultParam;

constexpr int kNoShadows = 1;  // of a background's flags

// One that is there already plays on.
void showEffect(Layout* panel, const std::string& name) {
    // Effects are added under their own name, which is how this finds the one playing. A rebuild
    // with the same background thus doesn't restart it, while another name, or an empty one,
    // clears the panel first.
    if (!panel || panel->getChildByName(name)) return;
    panel->removeAllChildren();
    if (name.empty()) return;
    auto* effect = CAppXae::create(name);
    effect->Play(0, true);
    effect->SetLabelLoop("loop", "loop_end");
    panel->addChild(effect, 0, name);
}

// In the panel's colour, which makes a shadow of it.
void showShip(Layout* panel, const tSpaceshipParam* ship) {
    CAppUIUtil::Show(panel, ship != nullptr);
    if (!panel || !ship) return;
    auto* effect = CAppXae::create("effect/pf010_001.xae");
    effect->Play(0, true);
    effect->ChangeTexture("ship_ctrl", ship->GetImagePath());
    effect->setColor(panel->getBackgroundColor());
    effect->setOpacity(panel->getBackgroundOpacity());
    // The fill was there to carry the tint, which the ship has taken over by now; left on, it
    // would show as a coloured box around the ship.
    panel->setBackground(Layout::Background::None);
    panel->addChild(effect, 0, panel->getName());
}

// `Initialize` copies the view and the player, makes the layout, then calls `BuildView` for what
// stays and `RebuildView` for what can change. Later changes come in through `Reload`, either from
// the edit dialog's callback or from the result of a screen that was on top. It copies the player
// again and repeats `RebuildView`, but builds a new house only for a new background.
class CProfileTop : public CAbstractTop {
public:
    ~CProfileTop() override {
        // Frees just the pictures that `BuildBackgroundView` noted, which may be several if the
        // background was changed meanwhile.
        for (const std::string& path : loadedBackgrounds_) TextureCache::get().remove(path);
    }

    bool Initialize(Ref* param) {
        // A parameter of another kind ends here, before anything is built.
        if (!CProfileParam::Of(param)) return false;
        view_ = *CProfileParam::Of(param);
        CMenuDialogBase::Initialize(this, "UI/profile_common.json");
        CGlobalMenuManager::ChangeAnime(Bars::HideAll);
        // Has to come before the layout and the house, as both are built from this record.
        BuildFriendData(view_, player_);
        // Stays null for an unknown layout type; the screen then works without that part, hence
        // the checks of `layout_` further down.
        layout_ = CProfileLayoutBase::Create(this, player_, view_.layoutType, [this] { Reload(); });
        BuildView(CGameTool::NowTime());
        RebuildView(CGameTool::NowTime());
        scheduleUpdate();
        AnimeMode(nAnimeMode::None);
        AnimeIn();
        return true;
    }

    void ReInitialize(Ref* param) {
        // A screen that was on top may have brought the bars back.
        CGlobalMenuManager::ChangeAnime(Bars::HideAll);
        if (ResultParam::IsUpdate(param)) Reload();
        AnimeMode(nAnimeMode::None);
    }

    void update(float) override {
        if (!IsShow()) return;
        const Time now = CGameTool::NowTime();
        if (layout_) layout_->UpdateView(GetRoot(), now);
        if (home_) deck_->UpdateView(home_, now);
    }

private:
    void Reload() {
        // Never reset: one change is enough for the screen below to be told on leaving.
        isUpdated_ = true;
        const Time now = CGameTool::NowTime();
        // A copy, because the next call overwrites the record and the old id is still needed for
        // the comparison.
        const std::string background = player_.backgroundId;
        BuildFriendData(view_, player_);
        // Before `RebuildView`, which fills the deck and the shadows of whatever house is there.
        if (player_.backgroundId != background) BuildHouse(now);
        RebuildView(now);
    }

    void ProfileDetailPop() {
        AnimeMode(nAnimeMode::Fade);
        // The bars return and the scene goes only once the fade-out has ended.
        AnimeOut([this] {
            CGlobalMenuManager::ChangeAnime(Bars::ShowAll);
            // The ticker has replaced the screen that was open.
            if (view_.dataType == tProfileView::kTicker) return void(gChangeRoot(nsMenu::nsGlobal::kHome));
            // The same kind of result that `ReInitialize` reads, so a profile opened from another
            // one can make it reload.
            PopScene(false, ResultParam::create(isUpdated_));
        });
    }

    // --- What stays ---

    void BuildView(Time now) {
        SetTitle(tStringParam::ValueConvertByBR(
            view_.layoutType == tProfileView::kOwn ? "Profile_TitleMe" : "Profile_TitleOther"));
        OnBack([this] { ProfileDetailPop(); });
        if (layout_) {
            // The layout's file has to be in the panel first, since its `BuildView` looks for
            // widgets there.
            CAppTool::AddLayout(GetLayout("panel_widget_node"), layout_->GetJsonPath());
            layout_->BuildView(GetLayout("panel_widget_node"), now);
        }
        BuildHouse(now);
        OnTap("panel_onoff_touch", Se::None, [this] {
            Widget* window = GetWidget("img_window");
            if (!window) return;
            window->setVisible(!window->isVisible());
            CAppUIUtil::SetImageAuto(GetRoot(), "img_onoff",
                                     window->isVisible() ? "btn_cls.png" : "btn_pls.png");
        });
    }

    // Each background has a house of its own.
    void BuildHouse(Time now) {
        // Both are made anew because they are built on the home panel, which goes with the old
        // house below.
        gridder_ = std::make_shared<CHomeGridder>(this);
        deck_ = std::make_unique<CProfileDeck>(this, gridder_, player_);
        Layout* house = GetLayout("panel_house");
        // Otherwise the new house would be added on top of the old one.
        if (house) house->removeAllChildren();
        auto* background = CProfileBackgroundTrait::Transform(player_.backgroundId);
        CAppTool::AddLayout(house,
                            background ? background->GetSchemePath() : "UI/profile_housescheme_def.json");
        // Null for an id without a ship: both ship panels are then hidden.
        auto* ship = tSpaceshipParam::Find(player_.spaceshipId.c_str());
        showShip(GetLayout("panel_spaceship"), ship);
        showShip(GetLayout("panel_spaceship_shadow"), ship);
        if (ship) {
            OnTap("panel_spaceship_touch", Se::Tap, [this, ship] {
                PushScene("spaceship_select_dialog", false,
                          CShipDialogParam::create(ship, tShipDialog::kOnlyShown));
            });
        }
        // Looked up again for each house. When a scheme has no such panel, null keeps the deck
        // from being built, rebuilt or updated.
        home_ = GetLayout("panel_home");
        if (!home_) return;
        gridder_->BuildView(home_, now);
        deck_->BuildView(home_, now);
    }

    // --- What an edit or a new friendship changes ---

    void RebuildView(Time now) {
        BuildPersonalView(GetLayout("panel_player"));
        if (layout_) layout_->RebuildView(GetRoot(), now);
        // The place in this array decides the panel: ltValue goes to "panel_record_1", hcValue to
        // "panel_record_4".
        const uint32_t records[] = {player_.ltValue, player_.spValue, player_.qscValue, player_.hcValue};
        for (size_t i = 0; i < std::size(records); ++i)
            SetScoreNumber(GetLayout(FormatText("panel_record_%d", i + 1)), records[i]);
        BuildBackgroundView(CProfileBackgroundTrait::Transform(player_.backgroundId));
        BuildEmblemView(GetLayout("panel_emblem_node"));
        if (home_) deck_->RebuildView(home_, now);
    }

    void BuildPersonalView(Layout* panel) {
        FillPlayerPanel(panel, player_);
        if (UINumber* rank = QueryPanelNumber(CAppUIUtil::GetImage(panel, "img_rank_num"), player_.level))
            rank->SetValue(player_.level);
        Widget* picture = CAppUIUtil::OnTap(panel, "img_icon_2", Se::Tap, [this] {
            CFriendinvitation::ShowTimeline(player_.TwitterIdToS64());
        });
        // Someone without a valid Twitter account keeps the picture, but it can't be pressed.
        if (picture) picture->setTouchEnabled(player_.IsValid_Twitter());
        CAppUIUtil::SetVisible(panel, "img_sns", player_.IsValid_Twitter());
    }

    void SetScoreNumber(Layout* panel, unsigned value) {
        UINumber* number = QueryPanelNumber(CAppUIUtil::GetImage(panel, "img_score_num"), value);
        if (!number) return;
        // Digit 7 takes "num_gld07.png".
        number->SetTextureSelector([](unsigned digit) { return FormatText("num_gld%02d.png", digit); });
        number->SetValue(value);
    }

    // With as many digits as its first value has.
    UINumber* QueryPanelNumber(ImageView* image, unsigned value) {
        if (!image) return nullptr;
        // Keeps a number that exists already, so a rebuild uses it again and doesn't initialize it
        // twice.
        auto [place, isNew] = numbers_.try_emplace(image);
        // A first value of 980 makes three places, and 0 still makes one.
        if (isNew)
            place->second.Initialize(image, std::to_string(value).size(), UINumber::kCenter,
                                     /*showZeros=*/false, /*clamp=*/true);
        return &place->second;
    }

    void BuildBackgroundView(const tProfileBackgroundParam* background) {
        std::string path = background ? CProfileBackgroundTrait::GetImagePath(background) : "";
        // Serves both a background that doesn't exist and one without a picture.
        if (path.empty()) path = tStringParam::Value("Profile_DefaultBackground");
        // The menus' current planet picture is left out, or the destructor would remove a texture
        // they still use.
        if (path != CGlobalBgManager::GetCurrentPlanetBgPath()) loadedBackgrounds_.insert(path);
        CAppUIUtil::SetImageWithFile(GetImage("img_bg"), path);
        if (!background) return;
        showEffect(GetLayout("panel_effectfore"), background->GetEffectFore());
        showEffect(GetLayout("panel_effectback"), background->GetEffectBack());
        // Tests one bit: flags 1 and 3 turn the shadows off, 2 leaves them on.
        const bool hasShadows = !(background->flag & kNoShadows);
        ShowWidget("panel_spaceship_shadow", hasShadows);
        // Needs the deck, which `BuildHouse` makes before `RebuildView` first runs.
        deck_->SetShadowEnable(hasShadows);
    }

    void BuildEmblemView(Layout* panel) {
        const tEmblemParam* emblem = tEmblemParam::Find(player_.emblemId.c_str());
        CEmblemTrait::BuildPanel(panel, emblem);
        for (const char* part : {"img_emblem_background", "img_emblem_icon"}) {
            CAppUIUtil::OnTap(panel, part, Se::Tap, [this, emblem] {
                // The dialog gets the emblem itself, not its id, and finds it in `given_`.
                PushScene("menu_profile_emblem_detail", false,
                          TMenuDialog<const tEmblemParam*>::CInitParam::Create(this, emblem));
            });
        }
    }

    tProfileView view_;
    // Declared before the layout and the deck, so that it is destroyed after them.
    tFriendData player_;  // a copy, which the modules look at
    std::unique_ptr<CProfileLayoutBase> layout_;
    std::shared_ptr<CHomeGridder> gridder_;
    std::unique_ptr<CProfileDeck> deck_;
    Layout* home_ = nullptr;
    // A map keeps its entries in place, so the pointers that `QueryPanelNumber` returns stay good
    // when more numbers are added.
    std::map<ImageView*, UINumber> numbers_;
    std::set<std::string> loadedBackgrounds_;  // large, and of no use to other screens
    bool isUpdated_ = false;
};

// The id of a friend; without one, the player's own profile.
Ref* makeParam(const std::string& userId) {
    // kSearch has no case of its own in `ListsOf`, so friends, requests, search results and
    // followers are all looked through.
    return userId.empty() ? CProfileParam::create()
                          : CProfileParam::create(userId, tProfileView::kFriend, tProfileView::kSearch);
}

// An emblem in full.
class CProfileEmblemDetail : public TMenuDialog<const tEmblemParam*> {
    const char* GetJsonPath() const override { return "UI/profile_emblem_detail.json"; }
    void SetUp() override {
        if (!GetDialogRoot()) return;
        // Takes every panel whose name begins this way, so the layout may show the emblem more
        // than once.
        for (Node* panel : GetDialogRoot()->search("//panel_emblem_.*"))
            CEmblemTrait::BuildPanel(dynamic_cast<Widget*>(panel), given_);
        GetUnit()->OnTap(1, Se::Decide, [this] { Close([this] { PopScene(); }); });
    }
};

// Only the profile can be opened from a plain text id, through `makeParam`; the emblem dialog
// needs a pointer.
const CSceneFactoryMethod kScenes[] = {
    {"profile_detail", SceneOf<CProfileTop>, makeParam},
    {"menu_profile_emblem_detail", SceneOf<CProfileEmblemDetail>},
};

}  // namespace
