/*
 * Sums and counts over kShortcuts. The queued numbers live in tUserChara, so an answer is out of
 * date as soon as one of them is raised or cleared.
 */
#include "game/chara/egg/egg_rules.h"

#include "game/data/master/string_param.h"
#include "game/data/user/goods/item.h"

namespace nsShortHatchDialog {

Time CalcUseItemTime(Time time) {
    // Two queued items whose constant is 300 add 600. A caller that wants the saving alone passes
    // 0.
    for (const tShortcut& shortcut : kShortcuts)
        time += Time{tUserChara::Instance().*shortcut.queued} * tConstParam::Value(shortcut.seconds, 1);
    return time;
}

int NowItem(const tShortcut& shortcut) {
    // Queueing leaves the stock itself untouched: 5 owned with 2 queued gives 3.
    return tItemList::Instance().NumItem(shortcut.itemId) - int(tUserChara::Instance().*shortcut.queued);
}

bool IsAnyQueued() {
    return std::ranges::any_of(kShortcuts, [](auto& one) { return tUserChara::Instance().*one.queued > 0; });
}

}  // namespace nsShortHatchDialog
