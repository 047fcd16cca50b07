/*
 * Lists the field effects and the bonus of a deck member in his status area, three lines at a
 * time. The effects, the bonuses and the model panel are registered first; InitEnableDeckCharaUI
 * then gathers a member's lines, clones the panels if needed and shows the first page. If there
 * are more lines, an action on the area turns the pages, with the area's tag as the only memory of
 * the position.
 */
#include "game/chara/deck/field_effect_ui.h"

#include "engine/action/actions.h"
#include "game/app/base/text/text.h"
#include "game/battle/rules/field_effect.h"
#include "game/data/master/quest/field_effect_param.h"
#include "game/data/master/string_param.h"
#include "game/data/user/chara/chara.h"
#include "game/ui/layout/bind.h"
#include "game/ui/list/scroll_list.h"
#include "game/ui/widget/telop.h"

using namespace CAppUIUtil;

namespace {

constexpr size_t kPanels = 3;
constexpr float kPageSeconds = 3;
constexpr int kFavours = 1;  // the type of an effect that helps

struct tLook {
    const char *image, *text;
};
// The order must match the enum in tLine, whose value is the index into this table.
constexpr tLook kLooks[] = {{"img_yaz_up", "txt_condition_up"},
                            {"img_yaz_down", "txt_condition_down"},
                            {"img_medal", "txt_condition_medal"}};

struct tLine {
    enum { kUp, kDown, kMedal } look;
    std::string text;
};

std::string panelName(size_t number) { return FormatText("field_effect_panel_%d", number); }

// The area's tag is the line that comes next.
void showNextPage(Widget* area, const std::vector<tLine>& lines) {
    size_t next = area->getTag();
    for (size_t i = 0; i < kPanels; ++i) {
        Widget* panel = FindWidget(area, panelName(i));
        const tLine* line = next < lines.size() ? &lines[next++] : nullptr;
        CAppUIUtil::Show(panel, "img_frm", line != nullptr);
        for (const tLook& look : kLooks) {
            bool isShown = line && &look == &kLooks[line->look];
            CAppUIUtil::Show(panel, look.image, isShown);
            CAppUIUtil::Show(panel, look.text, isShown);
            if (isShown)
                CreateTelop(GetScrollView(panel, "field_name_scroll"), look.text, line->text,
                            tConstParam::Value("telopOneSecondMove", 100));
        }
    }
    area->setTag(next < lines.size() ? next : 0);
}

}  // namespace

void CFieldEffectUI::SetIDs(const std::string& ids) {
    hasIds_ = !ids.empty();
    effects_ = nsBattle::nsFieldEffect::gTransform(CAppTool::split(ids, "|"));
}

void CFieldEffectUI::GetParamToAccompanyBonusCharas(const tWorldParam* world) {
    // Adds to the bonuses already there instead of replacing them.
    if (world) std::ranges::move(world->TryConvertAccompanyBonusCharas(), std::back_inserter(bonuses_));
}

void CFieldEffectUI::RegistOriginalPanel(Widget* layout) {
    model_ = GetWidget(layout, "panel_status");
    // The panel leaves the layout and serves only as a model for clones.
    if (model_) model_->removeFromParent();
}

void CFieldEffectUI::TryRegistPanel(Widget* area) const {
    // Stops at the first panel that exists, so a later call for the same area adds none. In an
    // area 120 high, panels of 40 land at 80, 40 and 0.
    for (size_t i = 0; i < kPanels && !FindWidget(area, panelName(i)); ++i) {
        Widget* panel = model_->clone();
        panel->setName(panelName(i));
        panel->setVisible(true);
        panel->setPosition(0, area->getContentSize().height - (i + 1) * panel->getContentSize().height);
        area->addChild(panel);
    }
}

void CFieldEffectUI::InitEnableDeckCharaUI(bool enabled, Widget* area, const tUserCharaOne* chara) const {
    if (!area) return;
    // A turn left from the previous member would go on showing his lines.
    area->stopAllActions();
    area->setVisible(enabled && chara && model_ && hasIds_);
    if (!area->isVisible()) return;

    std::vector<tLine> lines;
    for (auto* effect : nsBattle::nsFieldEffect::gSelect(effects_, chara))
        lines.push_back({effect->type == kFavours ? tLine::kUp : tLine::kDown, effect->simple});
    // Empty means that no entry names the member, which differs from a sum of 0. Entries of 10 and
    // 5 make 15.
    std::optional<int64_t> bonus;
    for (auto& entry : bonuses_)
        if (std::ranges::count(entry.charaIds, chara->charaId)) bonus = bonus.value_or(0) + entry.value;
    if (bonus)
        lines.push_back(
            {tLine::kMedal, tStringParam::ValueWithFormat("Colosseum_AccompanyBonus_Simple", *bonus)});

    TryRegistPanel(area);
    area->setTag(0);
    showNextPage(area, lines);
    if (lines.size() <= kPanels) return;
    // The lines are copied into the action, because the local list ends with this call.
    auto* turn = Call::create([area, lines] { showNextPage(area, lines); });
    area->runAction(RepeatForever::create(Sequence::create({Wait::create(kPageSeconds), turn})));
}
