/*
 * Draws the aliens into a scrolling grid whose panels are reused as it moves. For each panel,
 * panels_ remembers what it last showed; IsNeedSetting compares that with Wanted, and
 * PanelSetting_Unique draws the panel and stores the new state. Show replaces the entries, whereas
 * Refresh keeps them and lets changed picks come through Wanted. Between drawings, update touches
 * nothing but the opacity of the badges, from one clock shared by the whole grid.
 */
#include "game/chara/list/list_view.h"

#include "engine/ui/scroll_view.h"
#include "game/app/stage/screen.h"
#include "game/chara/helper.h"
#include "game/data/device/save_data.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/rules/chara/original_status.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/chara/chara.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"
#include "game/ui/list/scroll_list.h"
#include "game/ui/touch/long_tap.h"

using namespace CAppUIUtil;
using Sort = CCharaSort::tSortListType;

bool CCharaListOperator::init(Widget* layout, tSetup setup) {
    setup_ = std::move(setup);
    ScrollView* scroll = GetScrollView(layout, "scroll");
    // The RefPtr keeps the model alive once removeFromParent has taken it from the layout that
    // held it.
    RefPtr<Layout> model = GetLayout(CAppTool::pWidgetLayout(setup_.panelFile, 0), "panel_1");
    if (!scroll || !model) return true;
    model->removeFromParent();
    scroll->removeAllChildren();
    ScrollForcus(scroll, true);
    CScrollPaneListMenu::Initialize(scroll, model.get(), GetSlider(layout, "slider_1"));
    scheduleUpdate();
    return true;
}

void CCharaListOperator::Show(tEntries entries, int sortKey) {
    // The lengths are compared before the entries are replaced. isBuilt_ makes the first call
    // build the list even when it is empty, where 0 == 0 would otherwise pass for the same length.
    bool isSameLength = std::exchange(isBuilt_, true) && entries.size() == entries_.size();
    entries_ = std::move(entries);
    sortKey_ = sortKey;
    isSameLength ? RefreshOnly() : RefreshList(entries_.size());
}

Layout* CCharaListOperator::FocusPanel(int slotId) {
    auto entry = std::ranges::find(entries_, slotId, [](auto& listed) { return listed.UserChara()->slotId; });
    if (entry == entries_.end()) return nullptr;
    // Scrolled first, since a panel out of view may not exist yet or may be showing another alien.
    ScrollToPanel(entry - entries_.begin(), 0);
    return FindPanelByNo(entry - entries_.begin());
}

CCharaListOperator::tDrawn CCharaListOperator::Wanted(unsigned index) const {
    const tUserCharaOne& chara = *entries_[index].UserChara();
    int number = setup_.picks ? setup_.picks->NumberOf(chara.slotId) : 0;
    // With 3 of 3 picked, the rest turn grey while the three stay bright, as their numbers aren't
    // 0.
    bool hasNoRoom = setup_.picks && setup_.picks->IsFull() && number == 0;
    return {&entries_[index].Status(), sortKey_, number, hasNoRoom || !setup_.design.IsPermitTap(chara)};
}

bool CCharaListOperator::IsNeedSetting(unsigned index, Layout* panel) const {
    auto known = panels_.find(panel);
    // Whatever else a panel comes to show has to have its part in tDrawn, or a change in it alone
    // won't be drawn.
    return known == panels_.end() || known->second.drawn != Wanted(index);
}

void CCharaListOperator::BindTaps(Layout* panel) {
    auto with = [panel](const std::function<void(int)>& function) {
        // The tag is read at the tap, not when the handler is bound: by then the panel may stand
        // for another alien.
        return [panel, function] { function(panel->getTag()); };
    };
    LongTapEvent2(0.5f, GetWidget(panel, "panel_touch"), with(setup_.onTap), with(setup_.onLongTap));
}

void CCharaListOperator::PanelSetting_Unique(unsigned index, Layout* panel) {
    // Has to come before panels_[panel] below, which adds the panel and would make it look bound
    // already.
    if (!panels_.contains(panel)) BindTaps(panel);
    const CCharaSort::tSortNode& entry = entries_[index];
    const tUserCharaOne& chara = *entry.UserChara();
    const tCharaParam* record = entry.CharaParam();
    tPanel& state = panels_[panel];
    // Taken from the old state before it is overwritten. Two aliens with the same record share
    // icon, element and rarity, so going from one to the other skips loading them.
    bool isOtherAlien = !state.entry || state.entry->CharaParam() != record;
    // This also empties the badges, which are gathered again below.
    state = {Wanted(index), entry};
    panel->setTag(chara.slotId);
    panel->setName("chara_" + std::to_string(chara.slotId));

    if (isOtherAlien) {
        nsCharaHelper::SetCharaIconAsyncLoad(GetImage(panel, "img_icon"), record);
        nsCharaHelper::SetElementIcon(panel, "img_element", entry.Status().Param().Element());
        if (record) SetImageAuto(panel, "img_rare", record->GetRareImagePath());
    }
    TextBMFont* text = GetText(panel, "txt_lv");
    if (sortKey_ <= Sort::Level)
        nsCharaHelper::SetCharaLevelTxt(&chara, text);
    else if (sortKey_ == Sort::Luck)
        nsCharaHelper::SetLuckTxt(text, &chara);
    else
        SetTextTag(text, "$c{WHITE}" + entry.GetSortText(sortKey_));

    SetVisible(panel, "img_new", !tSaveData::Instance().IsLookCardList(chara.slotId));
    SetVisible(panel, "img_lock", chara.lockValue == 1);
    SetVisible(panel, "img_egg", tUserBreedMachine::Instance().IsParent(chara.slotId));
    SetVisible(panel, "img_black_1", state.drawn.isGrey);
    ImageView* digit = GetImage(SetVisible(panel, "img_select_num", state.drawn.number > 0), "img_num");
    if (digit && state.drawn.number > 0)
        numbers_.Query(digit, state.drawn.number)->SetValue(state.drawn.number);
    for (auto [name, applies] : {std::pair{"img_bdg_pty", setup_.design.IsMarkedMember(chara.slotId)},
                                 {"img_bdg_sell", record && record->IsSellOnly()}})
        if (Widget* badge = SetVisible(panel, name, applies); badge && applies) state.badges.push_back(badge);
    // Sets the opacity at once from the common clock, so a new panel joins the others in step.
    ShowBadges(state);
    // Last, so that it can read and override what was set above, such as the visibility of
    // "img_black_1".
    if (setup_.decorate) setup_.decorate(panel, chara);
}

void CCharaListOperator::update(float time) {
    blinkTime_ += time;
    for (auto& [panel, state] : panels_)
        if (panel->getParent()) ShowBadges(state);
}

// All badges fade in, stay and fade out together.
void CCharaListOperator::ShowBadges(const tPanel& panel) const {
    // A round lasts 2.3 seconds: 0.15 to fade in, 2 at full and 0.15 to fade out. At 5 seconds two
    // rounds are over and 0.4 of the third has passed, so of two badges the first (2 % 2 = 0) is
    // fully visible. A single badge fades in and out as well. Without badges the loop doesn't run,
    // and nothing is divided by 0.
    constexpr float kFade = 0.15f, kRound = 2 + 2 * kFade;
    float time = std::fmod(blinkTime_, kRound);
    auto opacity = static_cast<uint8_t>(255 * std::clamp(std::min(time, kRound - time) / kFade, 0.0f, 1.0f));
    auto round = static_cast<size_t>(blinkTime_ / kRound);
    for (size_t i = 0; i < panel.badges.size(); ++i)
        panel.badges[i]->setOpacity(i == round % panel.badges.size() ? opacity : 0);
}
