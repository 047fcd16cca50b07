/*
 * Shows the player's past matches a page at a time, as lines cloned from hidden models in the
 * layout. Init builds the page and its buttons but no lines; Refresh fills the list from
 * tColosseumData, which holds the page number and the battles. The arrows don't turn the page
 * themselves: they store the new number there and push a scene, and the view changes at the next
 * Refresh. For each battle Refresh adds a date where the day changes and leaves the rest to
 * SetBattleResult.
 */
#include "game/app/base/time/dates.h"
#include "game/app/platform/local_time.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/stage/screen.h"
#include "game/data/master/string_param.h"
#include "game/data/user/quest/colosseum.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/text.h"
#include "game/ui/list/scroll_list.h"
#include "game/versus/colosseum/battle_info.h"

using namespace CAppUIUtil;

namespace {

template <class... Arguments>
std::string words(const char* key, const Arguments&... arguments) {
    return tStringParam::ValueWithFormat(key, arguments...);
}

// Reads colour tags in the text. Words that a player has typed must go through SetText instead.
void write(Widget* line, const char* name, const std::string& markup) {
    SetTextTag(GetText(line, name), markup);
}

// The conversion runs inside InLocalTime, so days and hours are those of the player's device.
CAppTool::tDate localDate(Time time) {
    return InLocalTime([time] { return CAppTool::Date(time); });
}

}  // namespace

Layout* CColosseumLogView::Init(Widget* anchor) {
    page_ = CAppTool::AddLayout(anchor, "UI/event_colosseum_log.json");
    list_ = GetScrollView(page_, "scroll");
    // The page is read at the tap, so the button goes on from the page last asked for, not from
    // the one at Init.
    OnTap(page_, "button_next", Se::Tap, [] { RequestPage(tColosseumData::Instance().logPage + 1); });
    OnTap(page_, "button_prev", Se::Tap, [] { RequestPage(tColosseumData::Instance().logPage - 1); });
    SetText(page_, "txt_no_rog", tStringParam::Value("Colosseum_Log_Nothing"));
    return page_;
}

// The number must be stored before the push, as the scene is given nothing but its name.
void CColosseumLogView::RequestPage(int page) {
    tColosseumData::Instance().logPage = page;
    CSceneManager::SafePush("colosseum_log_t");
}

void CColosseumLogView::Refresh() {
    // Without Init, or without a list in the layout, there is nothing to fill; AddLine relies on
    // this check.
    if (!list_) return;
    const tColosseumData& log = tColosseumData::Instance();
    list_->removeAllChildren();
    std::optional<int> lastDay;
    for (const tColosseumLogData& battle : log.logs) {
        CAppTool::tDate date = localDate(battle.time);
        // The exchange stores the new day and returns the one before. It is empty at first, so the
        // first battle always gets a date: days 64, 64, 63 give a date above the first and the
        // third. Battles of one day have to follow one another in the log.
        if (std::exchange(lastDay, date.dayOfYear) != date.dayOfYear)
            write(AddLine("panel_date"), "txt_date", words("Colosseum_Log_Day", date.month, date.day));
        SetBattleResult(battle);
    }
    Ajustment(list_);
    FixList(list_, GetSlider(page_, "slider_1"));

    // Pages count from 0. With 20 matches to a page, page 2 with 7 battles has 40 before it and
    // shows 41 to 47. The product is widened to 64 bits before it is multiplied.
    const int64_t count = log.logs.size(), before = int64_t{log.logPage} * log.matchCount;
    Show(page_, "button_prev", log.logPage > 0);
    // A full page is the only sign that more may follow, so a last page that is exactly full still
    // offers the next one.
    Show(page_, "button_next", count > 0 && count >= log.matchCount);
    SetText(page_, "txt_limit",
            tStringParam::ValueWithFormatAndConvTilde("Colosseum_Log_Count", before + 1, before + count));
    Show(page_, "img_no_rog", count == 0);
    Show(page_, "img_title_3", count > 0);
}

// The models lie hidden in the page, before the list.
Widget* CColosseumLogView::AddLine(const char* model) {
    Widget* found = GetWidget(page_, model);
    if (!found) return nullptr;
    Widget* line = found->clone();
    line->setVisible(true);
    list_->addChild(line);
    return line;
}

void CColosseumLogView::SetBattleResult(const tColosseumLogData& battle) {
    constexpr int kFullTeam = 3;
    // The medals alone decide: 0 gained counts as lost.
    const bool won = battle.wpValue > 0, defended = battle.dfValue != 0;

    CAppTool::tDate date = localDate(battle.time);
    Widget* heading = AddLine("panel_fight_log");
    write(heading, "txt_time", words("HHMM", date.hour, date.minute));
    write(heading, "txt_fight", words(defended ? "Colosseum_Log_Defense" : "Colosseum_Log_Attack"));
    SetText(heading, "txt_name", "<" + battle.name + ">");  // a name is no markup

    const std::string colour = won ? "$c{RED}" : "$c{BLUE}";
    // A lost attack that cost nothing has words of its own; a lost defence and an attack that cost
    // medals share the last ones.
    const char* medalKey = won                                ? "Colosseum_Log_Medal_Win"
                           : !defended && battle.wpValue == 0 ? "Colosseum_Log_Medal_Lose_Attack"
                                                              : "Colosseum_Log_Medal_Lose";
    auto addResult = [&](const std::string& what, int64_t medals) {
        Widget* line = AddLine("panel_result");
        write(line, "txt_result", colour + what);
        // Both forms are passed, for the text to choose from: a loss of 30 gives 30 and -30.
        write(line, "txt_medal", colour + words(medalKey, std::abs(medals), medals));
        // A lost defence shows no medals.
        Show(line, "txt_medal", won || !defended);
    };
    addResult(words(won ? "Colosseum_Log_Win" : "Colosseum_Log_Lose"), battle.wpValue);
    // The bonuses get lines of their own, only after a win and only when they brought something.
    if (won && battle.apValue > 0) {
        const char* key =
            battle.alValue == kFullTeam ? "Colosseum_Log_AliveBonus_All" : "Colosseum_Log_AliveBonus";
        addResult(words(key, battle.alValue), battle.apValue);
    }
    if (won && battle.epValue > 0) addResult(words("Colosseum_Log_OtherBouns"), battle.epValue);
    AddLine("panel_space");
}
