// "menu_spaceship_list": the ship in use, what the fleet is worth, and all ships that the player has or can
// get next (nsMenu::nsSpaceship::CList); and the hint that explains the fleet.
#include "engine/action/actions.h"
#include "engine/action/easing.h"
#include "game/app/stage/screen.h"
#include "game/chara/collection/ship_rules.h"
#include "game/data/device/save_data.h"
#include "game/data/master/goods/spaceship_param.h"
#include "game/data/rules/menu_data.h"
#include "game/data/user/status.h"
#include "game/menu/bars/background.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/dialog_node.h"
#include "game/menu/routes/params/chara/ship_dialog.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/look.h"
#include "game/ui/list/scroll_list.h"

using namespace nsMenu::nsSpaceship;

namespace {

// Shows the ship in use floating above the figures of the fleet, and a scrolling list of ships.
// CList::Initialize gathers ships_ and makes panels_ once, in the same order; ShowShips fills them
// by index, and ReInitialize runs it again after a dialog, which may have changed the ship in use.
// PopIcons is the entrance and is not repeated on return. When the list is left, the owned ships
// are recorded as seen. CHintDialog, opened by a button of the list, hides the global menu until
// it closes.
void hover(Node* ship) {
    if (!ship) return;
    constexpr Vec2 kSwing{0, 9};
    Vec2 middle = ship->getPosition();
    auto move = [](Vec2 to) { return Ease::create(kCubicInOut, MoveTo::create(1.6f, to)); };
    auto turn = [](EaseForm form, float degrees) {
        return Ease::create(form, RotateTo::create(0.8f, degrees));
    };
    // Starts at the lower end of the swing, where the moves below also end, so the repeat has no
    // jump.
    ship->setPosition(middle - kSwing);
    // Both sequences take 3.2 seconds, two moves of 1.6 and four turns of 0.8, so swing and tilt
    // stay in step through the repeats.
    ship->runAction(RepeatForever::create(Spawn::create({
        Sequence::create({move(middle + kSwing), move(middle - kSwing)}),
        Sequence::create({turn(kSineOut, 2.5f), turn(kSineIn, 0), turn(kSineOut, -2.5f), turn(kSineIn, 0)}),
    })));
}

class CList : public CMenuDialogBaseNode {
public:
    bool Initialize(Ref*) {
        nsMenu::nsGlobal::gShowHomePlanet(2);
        CMenuDialogBase::Initialize(this, "UI/spaceship_top_2.json", 0, nBackMask::None);
        AnimeMode(nAnimeMode::None);
        Show(true);
        OnBack([this] { PopScene(); });
        OnTap("button_htn", Se::Tap, [this] { PushScene("spaceship_hint_dialog"); });
        hover(GetImage("img_spaceship"));

        ships_ = ListAnalys(CGameTool::NowTime());
        ScrollView* scroll = GetScroll();
        RefPtr<Layout> model =
            CAppUIUtil::GetLayout(CAppTool::pWidgetLayout("UI/spaceship_icon.json", 0), "panel_1");
        // Without a scroll view or model panels_ stays empty, and the loops of ShowShips and
        // PopIcons have nothing to do.
        if (scroll && model) {
            scroll->addChild(model.get());
            CAppUIUtil::ScrollForcus(scroll, true);
            panels_ = CAppUIUtil::CreateList2(scroll, model.get(), ships_.size(), GetSlider("slider_1"));
        }
        ShowShips();
        PopIcons();
        return true;
    }

    void ReInitialize(Ref*) { ShowShips(); }

    void onExit() override {
        // A missing ship is not recorded, or it would not be marked as new once the player gets
        // it.
        for (auto* ship : ships_)
            if (IsOwned(*ship)) tSaveData::Instance().SetLookShipList(ShipNumber(*ship));
        nsMenu::nsGlobal::gShowHomePlanet();
    }

private:
    void ShowShips() {
        // Null for an unknown id: the picture then stays as it is, the name is empty and no panel
        // is marked as in use.
        auto* inUse = tSpaceshipParam::Find(tUserStatus::Instance().spaceshipId.c_str());
        if (inUse) CAppUIUtil::SetImageAuto(GetImage("img_spaceship"), inUse->GetImagePath());
        SetText("txt_shipname", inUse ? inUse->GetName() : "");
        int owned = CGameTool::MenuData::GetSpaceShipNum();
        SetText("txt_shipinfo_1_num_1", std::to_string(owned));
        // The number of owned ships is itself the class: five ships read the figures of class 5.
        if (auto* fleet = tSpaceshipClassParam::FindClass(owned)) {
            SetText("txt_shipinfo_2_num_1", std::to_string(fleet->goldTankLimit));
            SetText("txt_shipinfo_3_num_1", "-" + std::to_string(fleet->shorteningHatch));
        }
        // The ship in use is recognised by its address, which relies on Find and ListAnalys giving
        // pointers to the same records.
        for (size_t i = 0; i < panels_.size(); ++i) ShowShip(panels_[i], *ships_[i], ships_[i] == inUse);
    }

    void ShowShip(Widget* panel, const tSpaceshipParam& ship, bool isInUse) {
        using CAppUIUtil::SetVisible;
        bool owned = IsOwned(ship);
        panel->setName(ship.id);
        SetVisible(panel, "img_selecton_1", isInUse);
        SetVisible(panel, "img_black_1", isInUse);
        SetVisible(panel, "img_new", owned && !tSaveData::Instance().IsLookShipList(ShipNumber(ship)));
        SetVisible(panel, "img_limit", !owned && IsEventOpen(ship, CGameTool::NowTime()));
        ImageView* icon = CAppUIUtil::SetImageAuto(
            panel, "img_icon", owned ? ship.GetIconPath() : "UI/spaceship/icn_shp_htn.png");
        auto type = !owned ? tShipDialog::kNotOwned : isInUse ? tShipDialog::kInUse : tShipDialog::kOwned;
        // Set anew at each ShowShips, because the type is fixed in the handler: a ship just
        // boarded must change from kOwned to kInUse.
        CAppUIUtil::OnTap(icon, Se::Tap, [this, ship = &ship, type] {
            PushScene("spaceship_select_dialog", false, CShipDialogParam::create(ship, type));
        });
    }

    // One after the other from the upper left; nothing can be touched meanwhile.
    void PopIcons() {
        constexpr float kPause = 0.05f, kSeconds = 0.2f;
        Size window = CAppTool::WinSize();
        float longest = 0;
        for (Widget* panel : panels_) {
            Widget* icon = CAppUIUtil::GetWidget(panel, "img_icon");
            if (!icon) continue;
            Vec2 place = icon->getParent()->toWorld(icon->getPosition());
            // Runs from 0.05 seconds at the upper left to 1.05 at the lower right; the middle of
            // the window gets 0.55. Clamping gives icons outside the window the delay of its edge,
            // so the whole entrance takes at most 1.25 seconds.
            float delay = kPause + (std::clamp(place.x / window.width, 0.0f, 1.0f) +
                                    std::clamp(1 - place.y / window.height, 0.0f, 1.0f)) /
                                       2;
            longest = std::max(longest, delay + kSeconds);
            icon->setScale(0);
            icon->runAction(Sequence::create(
                {Wait::create(delay),
                 Spawn::create({ScaleTo::create(kSeconds, 1), RotateBy::create(kSeconds, 360)})}));
        }
        TouchMask(true);
        scheduleOnce(
            "icons", [this](float) { TouchMask(false); }, longest);
    }

    std::vector<const tSpaceshipParam*> ships_;
    std::vector<Widget*> panels_;
};

class CHintDialog : public CMenuDialogBaseNode {
public:
    bool Initialize(Ref*) {
        using enum CGlobalMenuManager::eChangeAnime;
        CMenuDialogBase::Initialize(this, "UI/spaceship_class_what.json", 0, nBackMask::Dark);
        CGlobalMenuManager::ChangeAnime(HideAll);
        // Brings back the menu hidden above. The button and the back key share it, so that neither
        // way out leaves the menu hidden.
        auto close = [this] {
            CGlobalMenuManager::ChangeAnime(ShowAll);
            PopScene();
        };
        OnTap(1, Se::Decide, close);
        OnBackKey(close, Se::Decide);
        AnimeIn();
        return true;
    }
};

const CSceneFactoryMethod kList("menu_spaceship_list", SceneOf<CList>);
const CSceneFactoryMethod kHint("spaceship_hint_dialog", SceneOf<CHintDialog>);

}  // namespace
