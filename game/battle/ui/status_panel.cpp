/*
 * Fills and animates the panel about one actor. `SetOwner` and `Show` only note what is wanted;
 * `Progress`, called in every step, writes it to the widgets. It first prints what is fixed for a
 * new owner, then what changes during the battle, and finally moves the opening of the window and
 * the lag of the bar. The list of conditions is drawn through `PanelSetting_Unique`, which reads
 * `conditions_`. Without its layout the panel stays empty and does nothing.
 */
#include "game/battle/ui/status_panel.h"

#include "engine/action/easing.h"
#include "game/app/stage/screen.h"
#include "game/battle/actor/targetable.h"
#include "game/battle/rules/utility.h"
#include "game/battle/script/buffer.h"
#include "game/chara/helper.h"
#include "game/data/master/chara/dna_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/labels.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"

namespace nsBattle::nsUI {
namespace {

using namespace CAppUIUtil;
using nsCharacter::CTargetable;
using nsScript::CBuffer;

// Indexed by `tStyle`, so the rows must keep the order of that enum.
constexpr struct {
    const char *frame, *line, *bar;
} kStyles[] = {
    {"btl_frm01.png", "btl_lne01.png", "btl_hpb01.png"},  // kOwn
    {"btl_frm01.png", "btl_lne01.png", "btl_hpb04.png"},  // kHelper
    {"btl_frm02.png", "btl_lne02.png", "btl_hpb02.png"},  // kEnemy
};
constexpr size_t kDnaSlots = 5;

int PercentOf(const CTargetable& actor) { return nsUtility::gPercent(actor.HitPoint(), actor.HitPointMax()); }

void SetVisible(Widget* root, const char* name, bool visible) {
    if (Widget* widget = GetWidget(root, name)) widget->setVisible(visible);
}

}  // namespace

bool CStatus::init() {
    root_ = CAppTool::pWidgetLayout("UI/battle_condition_2.json", 0);
    // Still a success: the other methods check `root_`, or null widgets, themselves.
    if (!root_) return true;
    addChild(root_);
    window_ = GetLayout(root_, "scale_node");
    // Closed, in keeping with `scale_`, which starts at 0.
    if (window_) window_->setScaleY(0);
    hitPoints_ = GetText(root_, "btl_bar_num1");
    bar_.Bind(GetLoadingBar(root_, "btl_bar_1"), GetLoadingBar(root_, "btl_bar_2"));
    Layout* row = GetLayout(root_, "panel_status");
    Initialize(GetScrollView(root_, "scroll_status"), row, GetSlider(root_, "slider_1"));
    if (row) row->removeFromParent();  // only its copies are seen
    RefreshList(0);
    return true;
}

void CStatus::SetOwner(CTargetable* owner) {
    // Another actor's bar starts at its own value; a lag from the one shown before would look like
    // a loss. For the same owner the bar is left to run on.
    if (owner && owner != GetOwner()) bar_.Jump(PercentOf(*owner));
    owner_ = owner;
    // Set for the same owner too, so selecting it again prints its texts anew.
    ownerIsNew_ = true;
}

// Starts from wherever the scale is now, so a window turned around halfway doesn't jump.
// `progress` isn't named and so goes back to 0.
void CStatus::Turn(float scale) { scale_ = {.now = scale_.now, .from = scale_.now, .to = scale}; }

void CStatus::Show(int style) {
    // Before the check: an unknown style still opens the window, with the pictures it had.
    Turn(1);
    if (!root_ || style < kOwn || style > kEnemy) return;
    auto [frame, line, bar] = kStyles[style];
    for (auto* name : {"btl_window1", "btl_frame_helper"}) SetImageAuto(root_, name, frame);
    for (auto* name : {"btl_undfrm1", "btl_undfrm2"}) SetImageAuto(root_, name, line);
    if (LoadingBar* front = GetLoadingBar(root_, "btl_bar_1")) front->loadTexture(bar, PictureSource::Frame);
}

void CStatus::ShowUser(bool shown) {
    if (root_) SetVisible(root_, "btl_frame_helper", shown);
}

void CStatus::Progress(float time) {
    if (!root_) return;
    // The flag is cleared even if the actor is gone by now. This call must come before
    // `ShowHowItIs`, since it makes that one print the hit points again.
    if (std::exchange(ownerIsNew_, false) && owner_) ShowWhoItIs(*GetOwner());
    if (owner_) ShowHowItIs(*GetOwner());

    // A tenth of a second from end to end. After 0.05 seconds of opening from 0, the ease of 0.5
    // puts the scale at 0.875.
    scale_.progress = std::min(1.0f, scale_.progress + time * 10);
    scale_.now =
        std::clamp(scale_.from + (scale_.to - scale_.from) * ease(kCubicOut, scale_.progress), 0.0f, 1.0f);
    if (window_) {
        window_->setScaleY(scale_.now);
        window_->setVisible(scale_.now > 0);
    }
    bar_.Progress(time);
}

void CStatus::ShowWhoItIs(const CTargetable& owner) {
    SetImageAuto(root_, "btl_icon_zok", CGameTool::ElementBattleIconStr(owner.Element()));
    SetText(root_, "btl_txt_name", owner.Name());
    nsCharaHelper::SetCharaLevelTxt(owner.OriginalStatus(), GetText(root_, "btl_txt_lvnum"));
    SetText(root_, "btl_helper_name", owner.User());

    const auto& dna = owner.DNAList();
    for (size_t slot = 0; slot < kDnaSlots; ++slot) {
        // Slots past the end of the list and slots that hold a null get different texts. With a
        // list of three whose second is null, slot 2 reads as empty DNA and slots 4 and 5 as
        // empty.
        std::string name = slot >= dna.size() ? tStringParam::ValueWithFormat("gCommonText_Empty")
                           : dna[slot]        ? dna[slot]->name.str()
                                              : tStringParam::ValueWithFormat("gCommonText_EmptyDNA");
        SetText(GetWidget(root_, "panel_dna_" + std::to_string(slot + 1)), "txt_dna_content", name);
    }
    // An empty value differs from any pair, so the next comparison prints the hit points even if
    // the new owner's are equal to the old one's.
    shown_ = {};
}

// In every step, so only what has changed is set: the list keeps its place while the player scrolls it.
void CStatus::ShowHowItIs(const CTargetable& owner) {
    std::pair now{owner.HitPoint(), owner.HitPointMax()};
    if (std::exchange(shown_, now) != now) SetText(hitPoints_, FormatText("%d/%d", now.first, now.second));
    bar_.Percent(PercentOf(owner));

    std::vector<std::pair<std::string, int>> conditions;
    for (auto& buffer : owner.BufferList())
        if (buffer->Type() != CBuffer::kUnlisted) conditions.emplace_back(buffer->Name(), buffer->Type());
    // Names, types and their order all count; a buffer that has only moved also refreshes the
    // list.
    if (conditions == conditions_) return;
    // Stored before the refresh, because the rows are filled from it.
    conditions_ = std::move(conditions);
    RefreshList(conditions_.size());
}

void CStatus::PanelSetting_Unique(unsigned index, Layout* panel) {
    panel->setTag(static_cast<int>(index));
    if (index >= conditions_.size()) return;
    auto& [name, type] = conditions_[index];
    for (auto* text : {"btl_txt_condition_up", "btl_txt_condition_down"}) SetText(panel, text, name);
    // The name goes into both texts, and the type decides which is seen. A type that neither
    // raises nor lowers shows neither.
    for (auto* part : {"btl_txt_condition_up", "btl_yaz_up"})
        SetVisible(panel, part, type == CBuffer::kRaises);
    for (auto* part : {"btl_txt_condition_down", "btl_yaz_down"})
        SetVisible(panel, part, type == CBuffer::kLowers);
}

}  // namespace nsBattle::nsUI
