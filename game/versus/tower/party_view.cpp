/*
 * Lays out the party's places and fills them with characters. Build must come before Show and run
 * once, as it appends to places_; Show can be repeated and sets both filled and empty places anew.
 * The two share the order of places_: the number on a place and the slot shown there both follow
 * from its index.
 */
#include "game/versus/tower/party_view.h"

#include "game/app/stage/action_util.h"
#include "game/app/stage/screen.h"
#include "game/chara/helper.h"
#include "game/data/master/quest/field_effect_param.h"
#include "game/data/user/chara/chara.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/image_trait.h"

namespace UI = CAppUIUtil;
namespace Effects = nsBattle::nsFieldEffect;

namespace {

// Shows `count` of a layout's arrows, from the given number on, and hides the others. Answers how many it has
// shown: some numbers may be missing.
int ShowArrows(Widget* node, const std::string& name, int first, int count) {
    // Only the single digits 0 to 9 are looked for, so ten arrows are the limit. A missing arrow
    // is skipped and not counted.
    int shown = 0;
    for (int digit = 0; digit < 10; ++digit) {
        Widget* arrow = UI::FindWidget(node, name + std::to_string(digit));
        if (!arrow) continue;
        arrow->setVisible(digit >= first && digit < first + count);
        shown += arrow->isVisible();
    }
    return shown;
}

// The arrows stand in one row: those that point up, then those that point down.
void BuildFieldEffectIcon(Widget* node, const Effects::tEffects& effects) {
    // The digit in an arrow's name is its position in the row. With two raising effects and one
    // lowering, "img_up_0", "img_up_1" and "img_down_2" are shown, so no two arrows share a
    // position.
    constexpr int kRaises = 1, kLowers = 2;
    auto number = [&](int type) -> int {
        return std::ranges::count(effects, type, &tFieldEffectParam::type);
    };
    const int ups = ShowArrows(node, "img_up_", 0, number(kRaises));
    ShowArrows(node, "img_down_", ups, number(kLowers));
}

}  // namespace

void CTowerPartyView::Build(Widget* node, size_t count, CTowerChallengeUtility& numbers) {
    Layout* grid = CAppTool::AddLayout(
        node, count % 2 ? "UI/towerchallenge_party_odd.json" : "UI/towerchallenge_party_even.json");
    for (size_t i = 0; i < count; ++i)
        if (Widget* place = UI::GetWidget(grid, "panel_icon_" + std::to_string(i)))
            places_.emplace_back(place);
    // Sorts from top to bottom, then from left to right; y grows upwards, hence the minus. Places
    // at (100, 50), (0, 50) and (0, 200) come out as (0, 200), (0, 50), (100, 50). This must
    // precede the numbering below.
    std::ranges::stable_sort(
        places_, {}, [](auto& place) { return std::pair(-place->getPositionY(), place->getPositionX()); });

    unsigned number = 0;
    for (auto& place : places_) {
        CAppTool::AddLayout(place.get(), "UI/towerchallenge_party_icon.json");
        numbers.Show(place.get(), "img_number", ++number);
        // All begin now and never stop, so they move together.
        if (Widget* cursor = UI::GetWidget(place.get(), "panel_yaz_node"))
            CAppActionUtil::CursorUDMove(cursor);
    }
}

void CTowerPartyView::Show(const std::vector<int>& slotIds, const Effects::tEffects& effects) {
    for (size_t i = 0; i < places_.size(); ++i) {
        Widget* place = places_[i].get();
        // A place past the end of the party and a slot whose character is gone are treated alike,
        // as empty.
        auto chara = i < slotIds.size() ? tUserChara::Instance().GetUserCharaBySlotId(slotIds[i]) : nullptr;
        for (auto* name : {"img_chara", "txt_lv"}) UI::Show(place, name, chara != nullptr);
        UI::Show(UI::GetWidget(place, "panel_yaz_node"), !chara);
        // Also called for an empty place, with no effects, so that arrows of a former character
        // disappear.
        BuildFieldEffectIcon(UI::GetWidget(place, "panel_fieldeffect_node"),
                             chara ? Effects::gSelect(effects, chara.get()) : Effects::tEffects());
        if (!chara) continue;
        CImageTrait::SetData(place, "img_chara", *chara);
        nsCharaHelper::SetCharaLevelTxt(place, chara.get(), "txt_lv");
    }
}
