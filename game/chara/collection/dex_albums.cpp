// The dex's tabs of aliens and of ships: a numbered frame for each that there is.
#include "game/app/base/numbers.h"
#include "game/chara/collection/dex_views.h"
#include "game/chara/collection/silhouette.h"
#include "game/data/device/save_data.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/event/event_param.h"
#include "game/data/master/goods/spaceship_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/menu_data.h"
#include "game/data/user/chara/library.h"
#include "game/data/user/goods/mission.h"
#include "game/menu/dialog_node.h"
#include "game/menu/routes/detail_openers.h"
#include "game/menu/routes/params/chara/ship_dialog.h"
#include "game/shop/lists/view.h"
#include "game/title/mission/mission_trait.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"

using namespace CAppUIUtil;

namespace {

// How the frames of one element look. The designer says it with hidden panels, one for each element.
struct tStyle {
    // Read from a panel: its name is the shader, its background gives color and opacity.
    struct tShade {
        std::string shader;
        Color3 color = Color3::kWhite;
        uint8_t opacity = 255;
    };

    std::string frame;
    Color3 color = Color3::kWhite;
    tShade lacking, owned;

    tStyle() = default;
    // Hides the designer's panels and reads the one with the given name. Whatever is missing there
    // keeps its default, so an incomplete layout still gives a usable style: white, opaque and
    // without a shader name.
    tStyle(Widget* layout, const char* name) {
        Widget* style = GetWidget(SetVisible(layout, "panel_elements", false), name);
        if (Layout* tint = GetLayout(style, "panel_color")) color = tint->getBackgroundColor();
        if (Layout* frames = GetLayout(style, "panel_texture"); frames && frames->getChildrenCount())
            frame = frames->getChildren().front()->getName();
        if (Layout* shades = GetLayout(style, "panel_shader"); shades && shades->getChildrenCount()) {
            // The first child describes what the player lacks, the last what he owns. A single
            // child serves for both.
            lacking = ShadeOf(shades->getChildren().front().get());
            owned = ShadeOf(shades->getChildren().back().get());
        }
    }

    static tShade ShadeOf(Node* node) {
        auto* panel = dynamic_cast<Layout*>(node);
        return panel ? tShade{panel->getName(), panel->getBackgroundColor(), panel->getBackgroundOpacity()}
                     : tShade{};
    }

    void Dress(Widget* panel, ImageView* picture, bool isLacking) const {
        SetImageAuto(panel, "img_frm_01", frame);
        SetColor(panel, "img_frm_02", color);
        // An alien never seen counts as not lacking here: its placeholder picture takes the owned
        // shade, and only one that was seen but isn't owned gets the other.
        const tShade& shade = isLacking ? lacking : owned;
        SetImageShader(picture, shade.shader, shade.color, shade.opacity);
    }
};

class CDexAlbum : public CDexView {
protected:
    using CDexView::CDexView;

    void ShowTotal(Widget* layout, unsigned owned, unsigned listed) {
        Widget* status = GetWidget(layout, "img_status");
        if (ImageView* digit = GetImage(status, "img_numer")) numbers_.Query(digit, owned)->SetValue(owned);
        SetText(status, "txt_denom", FormatText("/ %d", listed));
    }

    // With zeros in front, as long as the longest.
    void ShowNumber(Widget* panel, unsigned number, unsigned listed) {
        if (ImageView* digit = GetImage(panel, "img_id"))
            numbers_.Query(digit, std::max(listed, number))->SetValue(number);
    }

    static const tUserLibrary& Library() { return tUserLibrary::Instance(); }
};

class CDexCharaView : public CDexAlbum {
public:
    explicit CDexCharaView(CMenuDialogBaseNode* screen) : CDexAlbum(screen) {}

private:
    // Pairs the name of a style panel with its element. The order is also that of the sort
    // buttons, as BuildOtherLayout matches them by index.
    static constexpr std::pair<const char*, eElement> kElements[] = {{"Machine", kElementMachine},
                                                                     {"Insect", kElementInsect},
                                                                     {"Animal", kElementBeast},
                                                                     {"Mystery", kElementMystery}};

    static unsigned ElementOf(const tCharaParam* record) {
        auto* base = record->FindBaseParam();
        // Keeps the result usable as an index into styles_ and isOff_, which end at
        // kElementMystery. Anything beyond that, or without a base record, counts as kElementNone.
        return base && base->element <= kElementMystery ? base->element : unsigned{kElementNone};
    }
    static bool IsOwned(const tCharaParam* record) { return Library().HasChara(record->id); }

    const char* GetJsonPath() const override { return "UI/dex_alien.json"; }

    // Runs at the start and again after each tap on a filter. It rebuilds both lists from the
    // master data, while isOff_ carries the filters over from one run to the next.
    unsigned CollectRecords(Time now) override {
        listed_ = tCharaParam::Select(now);
        std::erase_if(listed_, [](auto* record) { return !record->IsIncludedInLibrary(); });
        std::ranges::stable_sort(listed_, {}, &tCharaParam::libNo);
        shown_ = listed_;
        // Records without a base are left out of the panels but stay in listed_, and so in the
        // total. The returned size is the number of panels, whose indexes point into shown_.
        std::erase_if(shown_,
                      [&](auto* record) { return !record->FindBaseParam() || isOff_[ElementOf(record)]; });
        return shown_.size();
    }

    void BuildOtherLayout(Layout* layout) override {
        // Counts listed_ and not shown_, so the filters don't affect the total.
        ShowTotal(layout, std::ranges::count_if(listed_, IsOwned), listed_.size());
        const std::vector<std::string> buttons = SortButtons(layout, std::size(kElements));
        for (size_t i = 0; i < std::size(kElements); ++i) {
            auto [name, element] = kElements[i];
            // Must be filled before the first panel is built, since BuildProductPanel dresses its
            // frame from here. Build keeps that order.
            styles_[element] = tStyle(layout, name);
            BindElement(GetButton(layout, buttons[i]), element);
        }
        ShowMissionNotice(layout);
    }

    // Each button hides or shows one element, independently of the others. Its number of owned
    // aliens is counted once and stays the same when filters change.
    void BindElement(Button* button, eElement element) {
        if (!button) return;
        auto owned = std::ranges::count_if(
            listed_, [&](auto* record) { return IsOwned(record) && ElementOf(record) == element; });
        SetText(button, "txt_num", std::to_string(owned));
        button->setBright(false);
        OnTap(button, Se::Tap, [this, button, element] {
            // A bright button with a gray number means that the element is hidden. The list is
            // collected anew before the panels are rebuilt, and the view returns to the first one.
            isOff_[element] = !isOff_[element];
            button->setBright(isOff_[element]);
            SetColor(button, "txt_num", isOff_[element] ? Color3::kGray : Color3::kWhite);
            ShowAgain(CollectRecords(now_), 0);
        });
    }

    // The next ship that collecting aliens brings.
    void ShowMissionNotice(Widget* layout) const {
        constexpr int kCollectAliens = 7;
        auto mission = tUserMission::Instance().GetMissionData(0, kCollectAliens);
        // Without the mission, or without its record for this moment, the layout is left as it is.
        if (!mission || !mission->FindMissionParam(now_)) return;
        CShopView::SetPresentNotice(
            layout, CMissionTrait::SelectUnacquiredSpaceship(now_, *mission),
            [&](const tSpaceshipParam* ship) {
                // A ship that needs 50 with a progress of 38 leaves 12, which selects the wording
                // and is then filled into it. At 0 or below the text says that the mission is
                // complete.
                int remaining = ship->achievement - mission->progress;
                if (remaining <= 0) return tStringParam::ValueConvertByBR("Dex.Chara.Mission.Complete");
                return FormatText(tStringParam::ValueMulti("Dex.Chara.Mission.Incomplete", remaining),
                                  remaining);
            });
    }

    // A panel has three states. An owned alien shows its picture and star and can be tapped, one
    // only discovered shows a shaded picture, and an unseen one shows the placeholder and the
    // "off" frame.
    void BuildProductPanel(Layout* panel, unsigned index) override {
        constexpr const char* kUnseen = "chara/chr_htn_dex.png";
        const tCharaParam* record = shown_[index];
        bool owned = IsOwned(record), seen = owned || Library().IsDiscoveredChara(record->id);
        panel->setName(record->id);
        ImageView* picture =
            CImageTrait::SetData(panel, "img_chara", seen ? record->GetDexIconPath() : kUnseen,
                                 seen ? "chara/chr_loading_dex.png" : kUnseen);
        styles_[ElementOf(record)].Dress(panel, picture, seen && !owned);
        SetVisible(panel, "img_frm_02", seen);
        SetVisible(panel, "panel_frame_off", !seen);
        SetVisible(panel, "img_icn_star", owned);
        SetImageAuto(panel, "img_icn_star", record->GetRareImagePath());
        // Blinks only for an owned alien whose number isn't yet in the saved list; a tap puts it
        // there.
        BlinkWidget(
            SetVisible(panel, "img_new", owned && !tSaveData::Instance().IsLookLibCardList(record->libNo)));
        ShowNumber(panel, record->libNo, shown_.size());

        OnTap(panel, Se::Tap, [this, panel, record] {
            tSaveData::Instance().SetLookLibCardList(record->libNo);
            SetVisible(panel, "img_new", false);
            screen_->FadeAnimeOut([record] { CGameTool::Scene::PushCharaDetail_Library(*record); });
        });
        // Only owned aliens lead to the detail screen, so the handler above needn't check for
        // ownership.
        panel->setTouchEnabled(owned);
    }

    // listed_ holds the whole library in order of libNo, and shown_ what the filters leave of it.
    std::vector<const tCharaParam*> listed_, shown_;
    std::array<tStyle, kElementMystery + 1> styles_;
    std::array<bool, kElementMystery + 1> isOff_{};
};

class CDexSpaceshipView : public CDexAlbum {
public:
    explicit CDexSpaceshipView(CMenuDialogBaseNode* screen) : CDexAlbum(screen) {}

private:
    static bool IsOwned(const tSpaceshipParam* ship) { return Library().HasShip(ship->id); }

    const char* GetJsonPath() const override { return "UI/dex_spaceship.json"; }

    // Those of events to come are still a secret.
    unsigned CollectRecords(Time now) override {
        ships_.clear();
        tSpaceshipParam::Find(now, &ships_, /*withEvent=*/false);
        auto numberOf = [](auto* ship) { return tSpaceshipParam::IdToNo(ship->id); };
        // Taken before ships of coming events are dropped, so that hiding them doesn't shift the
        // numbers of the others.
        first_ = ships_.empty() ? 0 : numberOf(std::ranges::min(ships_, {}, numberOf));
        std::erase_if(ships_, [&](auto* ship) {
            auto* event = tEventParam::Find(ship->eventId);
            // Only the start is compared: a ship stays listed after its event has ended, and so
            // does one without an event.
            return event && event->StartTime() > now;
        });
        return ships_.size();
    }

    void BuildOtherLayout(Layout* layout) override {
        style_ = tStyle(layout, "None");
        ShowTotal(layout, std::ranges::count_if(ships_, IsOwned), ships_.size());
        auto* fleet = tSpaceshipClassParam::FindClass(CGameTool::MenuData::GetSpaceShipNum());
        // Without a class for this number of ships, both texts keep what the layout holds.
        if (!fleet) return;
        SetText(layout, "txt_gold_value", CAppTool::StringConvertByComma(fleet->goldTankLimit));
        SetText(layout, "txt_breed_value", FormatText("-%d", fleet->shorteningHatch));
    }

    void BuildProductPanel(Layout* panel, unsigned index) override {
        const tSpaceshipParam* ship = ships_[index];
        // This number, one above that in the id, is the key in the list of seen ships. The panel
        // shows it less first_: if the ids start at 1, the ship with 5 has the key 6 and shows 5.
        unsigned number = tSpaceshipParam::IdToNo(ship->id) + 1;
        bool owned = IsOwned(ship);
        panel->setName(ship->id);
        style_.Dress(
            panel,
            CImageTrait::SetData(panel, "img_ship", ship->GetImagePath(), "UI/spaceship/icn_shp_loading.png"),
            !owned);
        SetVisible(panel, "panel_frame_off", !owned);
        BlinkWidget(SetVisible(panel, "img_new", owned && !tSaveData::Instance().IsLookLibShipList(number)));
        ShowNumber(panel, number - first_, ships_.size());

        // Unlike an alien, a ship that isn't owned can be tapped too, and its dialog then opens as
        // kNotOwned.
        OnTap(panel, Se::Tap, [this, panel, ship, number, owned] {
            // A ship not yet owned isn't noted as seen, so that it still counts as new once the
            // player gets it.
            if (owned) tSaveData::Instance().SetLookLibShipList(number);
            SetVisible(panel, "img_new", false);
            auto type = owned ? tShipDialog::kOnlyShown : tShipDialog::kNotOwned;
            screen_->PushScene("spaceship_select_dialog", false,
                               CShipDialogParam::create(ship, type, /*isFromDex=*/true));
        });
    }

    std::vector<const tSpaceshipParam*> ships_;
    // Stays 0 while there are no ships, as the minimum of an empty list may not be asked for.
    unsigned first_ = 0;  // the lowest number in an id; the dex counts from 1
    tStyle style_;
};

}  // namespace

// The classes are local to this file, so the screen gets its views through these functions and
// knows them only as CDexView.
std::unique_ptr<CDexView> MakeDexCharaView(CMenuDialogBaseNode* screen) {
    return std::make_unique<CDexCharaView>(screen);
}
std::unique_ptr<CDexView> MakeDexSpaceshipView(CMenuDialogBaseNode* screen) {
    return std::make_unique<CDexSpaceshipView>(screen);
}
