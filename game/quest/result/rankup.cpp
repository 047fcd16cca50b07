// "menu_resultrankup": the new rank, and the three limits that grow with it. Whoever opens it gives a
// function, which runs when it closes.
#include "game/app/base/text/texts.h"
#include "game/app/stage/action_util.h"
#include "game/data/rules/menu_data.h"
#include "game/menu/dialog_figures.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/layout/text.h"
#include "game/ui/widget/number.h"

namespace {

using namespace CGameTool::MenuData;
namespace UI = CAppUIUtil;

// Each row of the layout with the functions that give its limit before and after. They are called
// when the dialog is filled, not when the table is set up.
constexpr struct {
    const char* row;
    int (*before)();
    int (*after)();
} kLimits[] = {
    {"img_txtbg_1", GetBeforeUserApMax, GetAfterUserApMax},
    {"img_txtbg_2", GetBeforeUserFriendMax, GetAfterUserFriendMax},
    {"img_txtbg_3", GetBeforeUserAlienMax, GetAfterUserAlienMax},
};

class CResultRankup : public TMenuDialog<std::function<void()>> {
    Unit CreateDialogUnit(Ref* param) override {
        // The opener's function is taken from the parameter here and copied into the button's
        // function, which runs long after this call has returned.
        return Fill("UI/result_rank_up_dialog.json", [this, closed = Receive(param)](CCommonDialog* dialog) {
            // The number gets as many digits as the rank has, two for rank 12, so that it is
            // centred without room for missing ones.
            rank_.Initialize(UI::GetImage(dialog->GetRoot(), "img_rank_num"),
                             std::to_string(GetAfterUserRank()).size(), UINumber::kCenter,
                             /*showZeros=*/false, /*clamp=*/true);
            rank_.SetValue(GetAfterUserRank());
            for (auto& limit : kLimits)
                BuildRow(UI::GetWidget(dialog->GetRoot(), limit.row), limit.before(), limit.after());
            Cheer(dialog->GetRoot());
            Choice(1, gCommonText_OK, Se::Decide, [this, closed] {
                // The opener's function runs while this scene is still there; only then is it
                // popped.
                callIfSet(closed);
                PopScene();
            });
        });
    }

    static void BuildRow(Widget* row, int before, int after) {
        TextBMFont* old = UI::SetText(row, "txt_before_num", std::to_string(before));
        TextBMFont* now = UI::SetText(row, "txt_after_num", std::to_string(after));
        // A limit that hasn't grown takes the colour of the old value, so that it doesn't stand
        // out as news.
        if (old && now && before == after) now->setColor(old->getColor());
        CAppActionUtil::CursorLRMove(UI::GetWidget(row, "button_yaz"));
    }

    UINumber rank_;
};

const CSceneFactoryMethod kScene("menu_resultrankup", SceneOf<CResultRankup>);

}  // namespace
