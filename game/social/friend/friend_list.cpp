/*
 * Fills the panels of a list of players and attaches their long taps. The static helpers work on
 * the panel given to them, while the tap handlers find their player through `PlayerOf`, which
 * reads the widget's tag as an index into `records_`. A bond bar takes two steps in order:
 * `ReplaceLoadingBar` makes it rounded, then `BondRelationSetUp` sets it.
 */
#include "game/social/friend/friend_list.h"

#include "game/menu/routes/detail_openers.h"
#include "game/menu/routes/profile_openers.h"
#include "game/social/player_panel.h"
#include "game/ui/layout/text.h"
#include "game/ui/widget/rounded_bar.h"

void CFriendList::FriendDetailBaseSetUp(Widget* panel, const tFriendData& player) {
    FillPlayerPanel(panel, player);
}

void CFriendList::ReplaceLoadingBar(Widget* panel) {
    LoadingBar* bar = CAppUIUtil::GetLoadingBar(panel, "bar_kizuna");
    if (bar && !dynamic_cast<UIRoundedLoadingBar*>(bar))
        nsUIRoundedLoadingBar::TexturePreset_01(UIRoundedLoadingBar::create(bar, true));
}

void CFriendList::BondRelationSetUp(Widget* panel, const tFriendData& player) {
    // Accepts only a rounded bar; on a panel that still has the plain one, neither the bar nor the
    // level is set.
    auto* bar = CAppUIUtil::GetOrNull<UIRoundedLoadingBar>(panel, "bar_kizuna");
    if (!bar) return;
    bar->setPercent(player.GetGaguePercent() * 100);
    CAppUIUtil::SetText(panel, "txt_bar_num", std::to_string(player.GetBondLevel()));
}

void CFriendList::BadgeSetUp(Widget* panel, bool shown) {
    CAppUIUtil::Show(CAppUIUtil::GetImage(panel, "img_bdg"), shown);
}

std::optional<unsigned> CFriendList::IndexOf(const CFriendSort::tSortList& records,
                                             const std::string& userId) {
    // An empty id ends the loop at once and finds nobody, so callers can pass it when there is no
    // one to look for.
    for (unsigned i = 0; i < records.size() && !userId.empty(); ++i)
        if (records[i].GetData()->userId == userId) return i;
    return std::nullopt;
}

bool CFriendList::ShouldRebuild(Ref* param) { return nsProfileDetail::ResultParam::IsUpdate(param); }

CFriendList::Player CFriendList::PlayerOf(const Widget* widget) const {
    // Without a widget, -1 becomes the largest `size_t`, fails the range test and gives null; a
    // negative tag does the same.
    const size_t index = widget ? widget->getTag() : -1;
    return index < records_.size() ? records_[index].GetData() : nullptr;
}

void CFriendList::AlienLongTapFuncSetUp(Widget* panel, bool movesMenuBars, tTapHandler onTap,
                                        std::function<void()> opened) {
    // The player is looked up when the long tap comes and not now, so the same panel can later
    // stand for another record.
    SetTapEvent(CAppUIUtil::GetImage(panel, "img_icon_1"), std::move(onTap), [=, this](Widget* icon) {
        Player player = PlayerOf(icon);
        if (!player) return;
        gPlaySE(Se::Tap);
        if (opened) opened();
        CGameTool::Scene::PushCharaDetail_Other(player, movesMenuBars);
    });
}

void CFriendList::ProfileLongTapFuncSetUp(Widget* panel, tTapHandler onTap,
                                          std::function<void(const tFriendData&)> showProfile) {
    SetTapEvent(CAppUIUtil::GetImage(panel, "img_icon_2"), std::move(onTap), [=, this](Widget* picture) {
        Player player = PlayerOf(picture);
        if (!player) return;
        gPlaySE(Se::Tap);
        showProfile(*player);
    });
}
