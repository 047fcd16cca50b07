// The dialogs about one ship (nsMenu::nsSpaceship): what it is and how it is got, with the way to board it;
// and what each new one adds to the fleet.
#include "game/app/base/numbers.h"
#include "game/app/base/text/text.h"
#include "game/app/base/text/texts.h"
#include "game/app/base/time/dates.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/sound/sound.h"
#include "game/chara/collection/ship_rules.h"
#include "game/chara/collection/silhouette.h"
#include "game/data/master/goods/spaceship_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/menu_data.h"
#include "game/data/rules/quest/event_terms.h"
#include "game/data/user/chara/library.h"
#include "game/data/user/status.h"
#include "game/menu/dialog_node.h"
#include "game/menu/relay.h"
#include "game/menu/routes/params/chara/ship_dialog.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/net_param.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"

using namespace nsMenu::nsSpaceship;
using CAppTool::StringConvertByBR;
using CAppUIUtil::SetVisible;

namespace {

// Runs the dialogs about ships. CDialog copies its parameter and chooses by type between the panel
// for a ship the player has and the one for what a missing ship requires; its buttons board the
// ship, lead to the shop or just close. When the request made by Board has ended, ReInitialize
// closes the dialog. New ships go another way: CSpaceshipGetDialog takes over the waiting list and
// pushes a CClassUpDialog for its first entry, whose button returns to it for the next one, until
// the list is empty.
class CDialog : public CMenuDialogBaseNode {
public:
    bool Initialize(Ref* param) {
        auto* given = CShipDialogParam::Of(param);
        // Everything below dereferences the ship, so without one the dialog gives up before
        // anything is built.
        if (!given || !given->ship) return false;
        given_ = *given;
        CMenuDialogBase::Initialize(this, "UI/spaceship_select_dialog_3.json", 0, nBackMask::Dark);
        // Also true for a ship in use and for one that is only shown; name and picture are hidden
        // just for kNotOwned.
        bool owned = given_.type != tShipDialog::kNotOwned;
        SetText("txt_mtittle", owned ? given_.ship->GetName() : "????");
        ShowWidget("panel_1", owned);
        ShowWidget("panel_3", !owned);
        owned ? ShowPossession(GetLayout(1)) : ShowRequirement(GetLayout(3));
        SetSilhouette(CAppUIUtil::SetImageAuto(GetRoot(), "img_spaceship", given_.ship->GetImagePath()),
                      !owned);
        SetupButton();
        AnimeIn();
        return true;
    }

    // Only the request lies above it. However that has ended, the dialog has done its work.
    void ReInitialize(Ref*) {
        isClosing_ = true;
        CSceneManager::SafePop();
    }

    void AnimeIn(Done done = nullptr) override {
        // Once the dialog is closing it must not play its entrance again. The done function is
        // then not called either.
        if (!isClosing_) CMenuDialogBase::AnimeIn(std::move(done));
    }

private:
    void ShowPossession(Widget* panel) {
        CAppUIUtil::SetText(panel, "txt_2",
                            StringConvertByBR(GetObtainCondition(*given_.ship, CGameTool::NowTime())));
        const char* status =
            given_.type == tShipDialog::kInUse ? "Spaceship_Status_Now" : "Spaceship_Status_Change";
        CAppUIUtil::SetText(panel, "txt_5", tStringParam::Value(status));
        for (const char* name : {"img_textframe_1", "txt_5"})
            SetVisible(panel, name, given_.type != tShipDialog::kOnlyShown);
    }

    void ShowRequirement(Widget* panel) {
        using CAppUIUtil::SetText;
        // One reading of the clock serves the requirement and the event, so the two cannot
        // disagree at the moment an event ends.
        Time now = CGameTool::NowTime();
        tRequirement requirement = GetRequirement(*given_.ship, given_.isFromDex, now);
        SetText(panel, "txt_3", StringConvertByBR(requirement.heading));
        SetText(panel, "txt_2", StringConvertByBR(requirement.text));
        SetVisible(panel, "panel_progress", requirement.progress.has_value());
        if (requirement.progress) {
            SetText(panel, "txt_3_num1", std::to_string(requirement.progress->first));
            SetText(panel, "txt_3_num2", std::to_string(requirement.progress->second));
        }
        bool isLimited = IsEventOpen(*given_.ship, now);
        SetVisible(panel, "txt_4", isLimited);
        SetText(panel, "txt_4_time",
                isLimited ? CAppTool::RemainingTimeBySecond(
                                CGameTool::MenuData::EventLimitSec(given_.ship->eventId, now),
                                CAppTool::kAsLargestUnit)
                          : "");
    }

    void SetupButton() {
        int getType = given_.ship->getType;
        bool leadsToShop = given_.type == tShipDialog::kNotOwned && !given_.isFromDex &&
                           (getType == kByGemTotal || getType == kInShop);
        // With a choice, buttons 1 and 2 are shown, otherwise button 3 alone. A kOwned ship gives
        // the choice to board; a kInUse or kOnlyShown one has just the button to close.
        bool asks = leadsToShop || given_.type == tShipDialog::kOwned;
        auto close = [this] { PopScene(); };
        CAppUIUtil::Show(OnTap(1, Se::Decide,
                               [this, leadsToShop] {
                                   // Board is reached only for a kOwned ship, since this button is
                                   // hidden unless asks is true, and leadsToShop covers the other
                                   // case.
                                   leadsToShop ? CSceneManager::SafePopPush("glmenu", "menu_shop") : Board();
                               }),
                         asks);
        CAppUIUtil::Show(OnTap(2, Se::Cancel, close), asks);
        CAppUIUtil::Show(OnTap(3, Se::Decide, close), !asks);
        if (asks) OnBackKey(close);
        if (!leadsToShop) return;
        CAppUIUtil::SetButtonText(GetButton(1), gCommonTitle_Shop);
        CAppUIUtil::SetButtonText(GetButton(2), gCommonText_Return);
    }

    void Board() {
        // The new ship is entered before the request is pushed; the old id is kept by value so
        // that refused can put it back.
        std::string before = std::exchange(tUserStatus::Instance().spaceshipId, given_.ship->id);
        auto refused = [before] {
            tUserStatus::Instance().spaceshipId = before;
            gPlaySE(Se::Cancel);
        };
        PushScene("ship_dialog_t", false,
                  CNetParam::create(
                      nullptr, [] { gPlaySE("se_724_kaiho"); }, refused, refused));
    }

    tShipDialog given_;
    bool isClosing_ = false;
};

struct tClassUp {
    std::string shipId;
    int classBefore = 1;
    bool darkens = true;
};
using CClassUpParam = TSceneParam<tClassUp>;

class CClassUpDialog : public CMenuDialogBaseNode {
public:
    bool Initialize(Ref* param) {
        tClassUp given;
        if (auto* values = CClassUpParam::Of(param)) given = *values;
        CMenuDialogBase::Initialize(this, "UI/spaceship_get_dialog.json", 0,
                                    given.darkens ? nBackMask::Dark : nBackMask::Clear);
        auto* ship = tSpaceshipParam::Find(given.shipId.c_str());
        // For an unknown id only the name is borrowed from shi0001. The ship itself stays null, so
        // the comment is left empty and a fixed icon is used.
        auto* named = ship ? ship : tSpaceshipParam::Find("shi0001");
        SetText("txt_ship_name", named ? named->GetName() : "");
        CAppUIUtil::SetText(
            GetRoot(), "txt_1",
            ship && ship->getCommentId ? tStringParam::ValueWithFormat(ship->getCommentId) : "", true);
        CAppUIUtil::SetImageAuto(GetRoot(), "img_spaceship_icon",
                                 ship ? ship->GetIconPath() : "chara/chr_htn_icon.png");
        ShowFigures(given.classBefore);
        // Goes back to the relay, whose Step shows the next ship or closes.
        OnTap(1, Se::Decide, [this] { PopRepeatScene("menu_spaceship_get_dialog"); });
        AnimeIn();
        return true;
    }

private:
    void ShowFigures(int classBefore) {
        auto* now = tSpaceshipClassParam::FindClass(classBefore);
        auto* next = tSpaceshipClassParam::FindClass(classBefore + 1);
        // If there is no record for the next class, as after the last one, the figures of the
        // layout stay.
        if (!now || !next) return;
        auto show = [this](int row, const std::string& before, const std::string& after) {
            SetText(FormatText("txt_shipinfo_%d_num_1", row), before);
            // The finished texts are compared: an unchanged figure gets the yellow tag, a changed
            // one is shown without it.
            CAppUIUtil::SetText(GetRoot(), FormatText("txt_shipinfo_%d_num_next1", row),
                                (before == after ? "$c{YELLOW}" : "") + after, true);
        };
        show(2, CAppTool::StringConvertByComma(now->goldTankLimit),
             CAppTool::StringConvertByComma(next->goldTankLimit));
        // Shown as a reduction: 5 becomes -5, and 0 stays 0.
        show(3, std::to_string(-now->shorteningHatch), std::to_string(-next->shorteningHatch));
    }
};

// Takes the new ships out of the player's state and shows one after the other.
class CSpaceshipGetDialog : public CRelay {
public:
    CSpaceshipGetDialog() : CRelay(nAnimeMode::None) {
        tUserLibrary::Instance().SpaceshipListIdSort();
        // Empties the list in the player's state, so the same ships are not shown again when this
        // scene is next opened.
        pending_ = std::exchange(tUserLibrary::Instance().classUps, {});
    }

private:
    void Step(Ref* param) override {
        if (pending_.empty()) return PopScene(false);
        // The fleet's count already includes the ships still pending. With 7 ships and 3 pending,
        // the dialogs start from class 4, then 5, then 6, and each shows the step to the next
        // class. The result is kept at 1 or more.
        int classBefore = std::max<int>(1, CGameTool::MenuData::GetSpaceShipNum() - int(pending_.size()));
        PushScene("spaceship_classup_dialog", false,
                  CClassUpParam::create(pending_.front().classId, classBefore, param == nullptr));
        pending_.erase(pending_.begin());
    }

    std::vector<tSpaceShipClassStatus> pending_;
};

const CSceneFactoryMethod kShip("spaceship_select_dialog", SceneOf<CDialog>);
const CSceneFactoryMethod kClassUp("spaceship_classup_dialog", SceneOf<CClassUpDialog>);
const CSceneFactoryMethod kNewShips("menu_spaceship_get_dialog", SceneOf<CSpaceshipGetDialog>);

}  // namespace
