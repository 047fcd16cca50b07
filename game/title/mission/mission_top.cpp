// The player's missions in three tabs: lasting ones, those of the day, those of events. A tap on one hands it
// to "menu_mission_observer", which leads through its dialog and what it has won.
#include "game/app/base/text/text_format.h"
#include "game/app/base/time/dates.h"
#include "game/app/base/time/durations.h"
#include "game/app/stage/screen.h"
#include "game/data/device/save_data.h"
#include "game/data/rules/quest/event_terms.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/flow/pending_requests.h"
#include "game/menu/list/menu_selection.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/menu_trait.h"
#include "game/menu/scene_wrappers.h"
#include "game/title/mission/mission_widgets.h"
#include "game/ui/layout/emblem_trait.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/layout/text.h"
#include "game/ui/widget/tab_row.h"

namespace {

using namespace nsMenu::nsMission;

// Ids that agree in their first seven characters count as one line of missions: "abcdefg01" and
// "abcdefg02" match, "abcdefh01" does not.
constexpr size_t kLineIdLength = 7;
constexpr Time kWeek = 7 * kDay;

// CollectRecords fills entries_ with the current tab's missions, and BuildProductPanel later reads
// them by index. The two must stay in step: whoever changes entries_ has to build the panels anew,
// as CallbackClickTab does.
class CMissionTop : public TMenuSelection<tMissionOne> {
public:
    bool init() override {
        addChild(nsCommunicationNeedsObserver::CNewDayWindow::create(), 1);
        return TMenuSelection::init();
    }
    using TMenuSelection::AnimeIn;
    void AnimeIn(Done done = nullptr) override {
        TMenuSelection::AnimeIn(CGlobalMenuManager::ThenShowAll(std::move(done)));
    }

private:
    const char* GetJsonPath() const override { return "UI/mission_list_3.json"; }
    unsigned CollectRecords(Time now) override;
    void BuildOtherLayout(Layout* layout) override;
    void PresetProductPanel(Layout* model) override;
    void BuildProductPanel(Layout* panel, unsigned index) override;

    void CallbackClickTab(unsigned tab);
    void BuildStatePanel(Layout* panel, const tMissionOne& entry);
    // Asking counts as having seen it.
    bool IsNew(const tMissionOne& entry);

    CTabRow tabs_;
    std::vector<tMissionOne> entries_;
    Time eventsSeenAt_ = 0;  // before this visit
};

// Makes the lists of all three tabs, since each tab button shows its own count, but keeps only the
// current tab's list for the panels.
unsigned CMissionTop::CollectRecords(Time now) {
    for (unsigned tab = 0; tab < CMissionTrait::kTabs; ++tab) {
        const std::vector<tMissionOne> entries = CMissionTrait::MakeMissionDataList(tab, now);
        // Counts what can be claimed now. With five entries, three of them cleared and one of
        // those already received, the badge shows 2; at 0 its frame is hidden.
        const auto cleared = std::ranges::count_if(
            entries, [](auto& entry) { return entry.progress->IsCleared() && !entry.IsReceived(); });
        // Tabs count from 0 and the layout's names from 1, so tab 0 uses "img_frmnum_1" and
        // "txt_num_1".
        CAppUIUtil::Show(GetRoot(), FormatText("img_frmnum_%d", tab + 1), cleared > 0);
        CAppUIUtil::SetText(GetRoot(), FormatText("txt_num_%d", tab + 1), std::to_string(cleared));
        if (tab == tabs_.Current()) entries_ = entries;
    }
    CAppUIUtil::ShowText(GetRoot(), "txt_empty", entries_.empty());
    return entries_.size();
}

void CMissionTop::BuildOtherLayout(Layout* layout) {
    tabs_.Bind(layout, {"button_sort_1", "button_sort_2", "button_sort_3"},
               [this](unsigned tab) { CallbackClickTab(tab); });
}

void CMissionTop::CallbackClickTab(unsigned tab) {
    if (tab == CMissionTrait::kEvents) {
        // The old time has to be read before the new one is stored. IsNew compares with it while
        // the panels are built, and with the new time hardly an event would still count as new.
        eventsSeenAt_ = tSaveData::Instance().GetLookEventMissionList();
        tSaveData::Instance().SetLookEventMissionList();
    }
    // The argument is evaluated before the call, so entries_ already holds the new tab's missions
    // when the view is made.
    CreateProductView(GetRoot(), CollectRecords(CGameTool::NowTime()));
}

void CMissionTop::PresetProductPanel(Layout* model) {
    PresetProgress(model);
    CEmblemTrait::PresetPanels(model);
}

void CMissionTop::BuildProductPanel(Layout* panel, unsigned index) {
    const tMissionOne& entry = entries_[index];
    CAppUIUtil::SetText(panel, "txt_1", CStringTrait::Escape(entry.step->description));
    ShowReward(panel, *entry.step, "img_icon_1", "icon_layout_panel");
    ShowProgress(panel, entry);
    // Captures the step pointer rather than the entry: entry refers into entries_, which the next
    // change of tab replaces, while the button may be tapped at any time.
    CAppUIUtil::OnTap(panel, "button_mission", Se::Decide, [this, step = entry.step] {
        PushScene("menu_mission_observer", false,
                  TMenuDialog<const tMissionParam*>::CInitParam::Create(this, step));
    });
    BuildStatePanel(panel, entry);

    // A limitTime of 0 means no limit. The tab of lasting missions shows no remaining time even
    // where one is set.
    const bool isLimited = tabs_.Current() != CMissionTrait::kLasting && entry.progress->limitTime > 0;
    CMenuTrait::ShowRemaining(CAppUIUtil::GetText(panel, "txt_5"), isLimited,
                              CAppTool::RemainSec(entry.progress->limitTime));
    // Once the reward is received the emblem is no longer looked up, and BuildPanels gets null.
    const tEmblemParam* emblem = entry.IsReceived() ? nullptr : tEmblemParam::Find(entry.step->emblem);
    CEmblemTrait::BuildPanels(panel, emblem);
}

// Tells three states apart. Received shows the two received marks and "img_bord_1" and makes the
// button dead; cleared but not received shows "img_bord_1" and a live btn13; an open mission has
// btn14, and "img_bord_2" if it is new.
void CMissionTop::BuildStatePanel(Layout* panel, const tMissionOne& entry) {
    const bool isReceived = entry.IsReceived(), isDone = isReceived || entry.progress->IsCleared();
    CAppUIUtil::Show(panel, "img_frm_1_bk", isReceived);
    CAppUIUtil::Show(panel, "img_icon_sumi", isReceived);
    CAppUIUtil::Show(panel, "img_bord_1", isDone);
    // IsNew has to stand first in the condition. It also records the mission as seen and uses up
    // the claimed id, which must happen for finished missions too; behind !isDone it would be
    // skipped for them.
    CAppUIUtil::Show(panel, "img_bord_2", IsNew(entry) && !isDone);
    Button* button =
        CAppUIUtil::SetButtonImageAuto(panel, "button_mission", isDone ? "btn13.png" : "btn14.png");
    if (button) button->setTouchEnabled(!isReceived);
}

// Changes state as it answers, so call it once per panel: a second call for the same entry can
// give another result. In the daily tab only the step after a claim counts as new.
bool CMissionTop::IsNew(const tMissionOne& entry) {
    bool isNew = false;
    if (tabs_.Current() == CMissionTrait::kLasting) {
        isNew = !tSaveData::Instance().IsLookMissionList(entry.step->type);
        tSaveData::Instance().SetLookMissionList(entry.step->type);
    } else if (tabs_.Current() == CMissionTrait::kEvents) {
        const Time start = CGameTool::MenuData::EventStartTime(entry.step->eventId, CGameTool::NowTime());
        // An event without a start time is taken to have begun a week before its limit: with a
        // limit on day 10 it began on day 3, and is new if the tab was last opened before that.
        isNew = eventsSeenAt_ < (start ? start : entry.progress->limitTime - kWeek);
    }
    // The step after the one that was just claimed.
    std::string& claimed = tUserMission::Instance().sendMissionId;
    // sendMissionId still names the step that was claimed, so a match of the leading characters
    // finds the next step of the same line. An empty id, as after a cancelled dialog, matches no
    // step that has an id.
    if (std::strncmp(claimed.c_str(), entry.step->id, kLineIdLength) != 0) return isNew;
    // This is a reference to the shared field in tUserMission. Clearing it makes the mark appear
    // once only, on the first panel that matches.
    claimed.clear();
    return true;
}

const CSceneFactoryMethod kScene("menu_mission", SceneOf<CMissionTop>);

}  // namespace
