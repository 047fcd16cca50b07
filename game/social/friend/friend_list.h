// What lists of other players stand on. A list fills `records_` in `CollectRecords`; when the player comes
// back, it is made anew only if the screen above reports a change.
#pragma once

#include <optional>

#include "game/data/lists/friend_sort.h"
#include "game/menu/list/menu_selection.h"

class CFriendList : public TMenuSelection<tFriendData> {
public:
    using TMenuSelection::TMenuSelection;
    using Player = std::shared_ptr<tFriendData>;

    // The same as FillPlayerPanel (game/social/player_panel.h).
    static void FriendDetailBaseSetUp(Widget* panel, const tFriendData& player);
    // Makes "bar_kizuna" a rounded bar, unless it is one.
    static void ReplaceLoadingBar(Widget* panel);
    // The way to the next level of the bond on that bar, the level in "txt_bar_num".
    static void BondRelationSetUp(Widget* panel, const tFriendData& player);
    static void BadgeSetUp(Widget* panel, bool shown);
    static std::optional<unsigned> IndexOf(const CFriendSort::tSortList& records, const std::string& userId);

protected:
    bool ShouldRebuild(Ref* param) override;

    // A long tap on the helper shows it in full; `opened` runs before that.
    void AlienLongTapFuncSetUp(Widget* panel, bool movesMenuBars, tTapHandler onTap,
                               std::function<void()> opened = nullptr);
    // A long tap on the player's picture runs `showProfile`.
    void ProfileLongTapFuncSetUp(Widget* panel, tTapHandler onTap,
                                 std::function<void(const tFriendData&)> showProfile);
    // By the tag of a panel or of one of its two pictures; null for one that is not filled.
    Player PlayerOf(const Widget* widget) const;

    CFriendSort::tSortList records_;
};
