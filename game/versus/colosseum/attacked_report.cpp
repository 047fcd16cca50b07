// "menu_colosseum_attackedreport": who has attacked the player's defence since the last visit, and what that
// has brought. It is shown once.
#include "game/data/master/string_param.h"
#include "game/data/user/quest/colosseum.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/layout/text.h"
#include "game/versus/colosseum/helper.h"

namespace nsColosseum {
namespace {

class CAttackedReport : public TMenuDialog<> {
    const char* GetJsonPath() const override { return "UI/event_colosseum_accept_log.json"; }

    void SetUp() override {
        namespace UI = CAppUIUtil;
        constexpr int kNamed = 3;
        // Cleared when the dialog is built, so the report counts as seen however it is left.
        tColosseumData::Instance().hasDefenseReport = false;
        const tColosseumDefenseLogInfo& report = tColosseumData::Instance().defenseInfo;
        const int attacks = report.bcValue, medals = report.poValue;
        Widget* layout = GetDialogRoot();

        Text("txt_mtittle", tStringParam::ValueWithFormat("Colosseum_DefenseLog_Title", attacks));
        // No more than three rows are asked for, and none for a count of 0 or less.
        auto rows = Helper::InitScrollView(layout, std::clamp(attacks, 0, kNamed));
        // The count and the entries are separate fields, so the shorter of rows and entries sets
        // the end.
        for (size_t i = 0; i < std::min(rows.size(), report.entries.size()); ++i) {
            UI::SetText(rows[i], "txt_name", report.entries[i].name);
            // On an entry poValue tells a win from a loss, while on the report it is the number of
            // medals. The mark that isn't chosen stays as the layout has it.
            UI::Show(rows[i], report.entries[i].poValue ? "txt_win" : "txt_lose", true);
        }
        // With 5 attacks three have rows and this line says 2.
        if (attacks > kNamed)
            Text("txt_etc", tStringParam::ValueWithFormat("Colosseum_DefenseLog_Other", attacks - kNamed));

        Text("txt_result_win_2", tStringParam::ValueWithFormat("Colosseum_DefenseLog_GetMedal", medals));
        // With no medals the line filled just above is hidden again and the losing one shows.
        for (const char* name : {"txt_result_win_1", "txt_result_win_2", "img_medal"})
            UI::Show(layout, name, medals > 0);
        UI::Show(layout, "txt_result_lose", medals <= 0);

        auto leave = [this] { PopScene(/*animated=*/false); };
        Choice(1, "OK", Se::Decide, leave);
        BackKeyCloses(leave, Se::Decide);
    }
};

const CSceneFactoryMethod kScene("menu_colosseum_attackedreport", SceneOf<CAttackedReport>);

}  // namespace
}  // namespace nsColosseum
