/*
 * Fills two scrolling lists of worlds, planets and events, and keeps the events' times and badges
 * moving. The shared base loads a layout, takes a panel out of it as the model for the rows, and
 * remembers which row each panel shows, so that ParamSet runs just for panels that need it. Both
 * lists replace worlds_ first and then call Show with its length, because ParamSet reads worlds_
 * by index. Panels are reused for other rows, so ParamSet has to reset what an earlier row left
 * behind. The events also have a timer that rebuilds the list when one of them changes its state.
 */
#include "game/quest/top/world_lists.h"

#include "engine/action/actions.h"
#include "game/app/base/text/text.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/stage/action_util.h"
#include "game/app/stage/screen.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/quest/planet_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/labels.h"
#include "game/data/rules/quest/event_terms.h"
#include "game/data/rules/quest/quest_rules.h"
#include "game/data/user/goods/item.h"
#include "game/menu/routes/params/quest/event_unlock.h"
#include "game/quest/event_trait.h"
#include "game/quest/quest_trait.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/tap.h"
#include "game/ui/layout/text.h"
#include "game/ui/layout/widget_trait.h"

namespace UI = CAppUIUtil;
using namespace CGameTool::MenuData;

namespace {

// The widgets that appear together for a closed ticket area. They are switched as a group, off as
// well as on, because a reused panel may come from either kind of event.
constexpr const char* kTicketParts[] = {"img_ticket_frame", "img_ticket", "txt_ticket_1", "txt_ticket_num"};

// Stops the running actions before a new blink starts. Otherwise a reused panel would gather one
// blink for each time it is filled, and a hidden mark would go on blinking unseen.
void showBlinking(Widget* panel, const char* name, bool show) {
    Widget* widget = UI::Show(panel, name, show);
    if (!widget) return;
    widget->stopAllActions();
    if (show) CWidgetTrait::Blink(widget);
}

// At most one board is visible; a state that is neither New nor Cleared hides both.
void showBoards(Widget* panel, nEventBoardState state) {
    showBlinking(panel, "img_board_new", state == nEventBoardState::New);
    UI::Show(panel, "img_board_clear", state == nEventBoardState::Cleared);
}

// Darkens the banner and says why; without a reason it is bright.
void showLock(Widget* panel, const std::string& reason, bool withPadlock) {
    UI::SetText(panel, "txt_lock", reason);
    UI::Show(panel, "img_lock_frame", !reason.empty());
    // The padlock alone is enough to darken the banner. A world that the player hasn't unlocked
    // has a reason but no padlock, an announced event has both, and a closed ticket area has the
    // padlock.
    UI::Show(panel, "img_banner_bk", !reason.empty() || withPadlock);
    UI::Show(panel, "img_icn_lock", withPadlock);
}

}  // namespace

// Answers null, with nothing added to the parent, if there is no parent or the layout lacks its
// model panel.
Layout* CWorldPanelList::Load(Widget* parent, const char* file) {
    Layout* root = CAppTool::pWidgetLayout(file, 0);
    // Holds a reference of its own, because removeFromParent below gives up the one that the
    // layout had.
    RefPtr<Layout> model = UI::GetLayout(root, "panel_1");
    if (!parent || !model) return nullptr;
    parent->addChild(root);
    CScrollPaneListMenu::Initialize(UI::GetScrollView(root, "scroll"), model.get(),
                                    UI::GetSlider(root, "slider"));
    // The model leaves the layout once the list has been given it, or it would stay on screen as a
    // panel that belongs to no row.
    model->removeFromParent();
    return root;
}

// Forgetting the fillings makes each panel count as unset. The exchange stores the new length and
// compares the old one: 5 after 5 refreshes in place, 6 after 5 lays the list out again. On the
// first call count_ is empty, which equals no number, not even 0, so the list is laid out then
// too.
void CWorldPanelList::Show(size_t count) {
    filled_.clear();
    std::exchange(count_, count) == count ? RefreshOnly() : RefreshList(count);
}

// A panel needs filling if it hasn't been filled since the last Show, if it was filled for another
// row, or if its tag no longer matches the row.
bool CWorldPanelList::IsNeedSetting(unsigned index, Layout* panel) const {
    auto filled = filled_.find(panel);
    return filled == filled_.end() || filled->second != index || panel->getTag() != static_cast<int>(index);
}

// Notes the row in both places that IsNeedSetting checks; if one were left out, the panel would be
// filled again at each check.
void CWorldPanelList::PanelSetting_Unique(unsigned index, Layout* panel) {
    filled_[panel] = index;
    panel->setTag(index);
    ParamSet(index, panel);
}

// --- Planets ---

CQuestNormalPanelList::CQuestNormalPanelList() : rotations_(CPlanetParam::create()) {}

// Defined here because the header only declares CPlanetParam, while releasing rotations_ needs the
// whole type.
CQuestNormalPanelList::~CQuestNormalPanelList() = default;

Layout* CQuestNormalPanelList::Initialize(Widget* parent) {
    Layout* root = Load(parent, "UI/quest_map_select_normal_3.json");
    InitList();
    return root;
}

// Sorts by the number made from the world's id, highest first. The tutorial's widget is row 0, so
// it depends on this order.
void CQuestNormalPanelList::InitList() {
    tWorldListData::NormalQuestMap(&worlds_);
    std::ranges::stable_sort(worlds_, std::greater(),
                             [](auto& world) { return tWorldParam::IdToTag(world->worldId.c_str()); });
    Show(worlds_.size());
}

void CQuestNormalPanelList::ParamSet(unsigned index, Layout* panel) {
    const tWorldData& progress = *worlds_[index];
    auto* world = tWorldParam::Find(progress.worldId.c_str());
    if (!world) return;
    if (ImageView* planet = CImageTrait::SetData(panel, "img_planet_1", world->GetPlanetImagePath())) {
        // A reused panel may still be turning for another planet. Without the stop the rotations
        // would add up, and a planet that has none would turn as well.
        planet->stopAllActions();
        auto rotation = rotations_->GetRotateData().find(world->id);
        // A planet without an entry, or with a duration that isn't positive, stands still.
        if (rotation != rotations_->GetRotateData().end() && rotation->second.second > 0) {
            // The pair holds the direction and the time of one full turn: 20000 milliseconds
            // become 20 seconds for 360 degrees, or for -360 if it runs backwards.
            auto [backwards, milliseconds] = rotation->second;
            planet->runAction(
                RepeatForever::create(RotateBy::create(milliseconds / 1000.0f, backwards ? -360 : 360)));
        }
    }
    // Silent here, because ToMap plays the sound. The check ignores taps that arrive when another
    // scene is already current, which would otherwise push a second map.
    UI::OnTap(panel, "panel_touch", Se::None, [this, world] {
        if (CSceneManager::IsCurrentScene("menu_quest_top")) onTap(*world);
    });
    UI::SetText(panel, "txt_planet", world->name);
    UI::SetText(panel, "txt_about",
                tStringParam::ValueConvertByBR(FormatText("QuestWorld_%s", world->id).c_str()));
    UI::SetImageAuto(panel, "img_icon_zok", CGameTool::ElementIconStr(world->element));
    UI::Show(panel, "txt_drop", false);  // a planet's campaign is told over the list
    // A planet counts as new until all of it is cleared, not just until it is first visited, so
    // either this mark or the clear mark is shown.
    showBlinking(panel, "img_new", !progress.IsAllClear());
    UI::Show(panel, "img_clear", progress.IsAllClear());
    raidIcon_.InitUI(panel, world, CGameTool::NowTime());
}

// --- Events ---

bool CQuestEventPanelList::IsNewItem(const tWorldParam* world, Time now) {
    // Ticket events never count as new, and neither do events that are over or have yet to begin,
    // whatever their stages say.
    if (!world || world->eventType == tWorldParam::kTicket) return false;
    const nEventPanelState state = gGetEventPanelState(world, now);
    return state != nEventPanelState::Before && state != nEventPanelState::After &&
           CQuestTrait::IsNewItem(world);
}

// Gathers the listed events itself, so the badges can be worked out without an open list.
bool CQuestEventPanelList::HasNewItem(Time now) {
    return std::ranges::any_of(gListedEventWorlds(now), [now](auto* world) { return IsNewItem(world, now); });
}

Layout* CQuestEventPanelList::Initialize(Widget* parent) {
    root_ = Load(parent, "UI/event_quest_select_event_2.json");
    if (!root_) return nullptr;
    Node* beat = Node::create();  // all badges pulse in step with it
    root_->addChild(beat);
    CAppActionUtil::BalloonScaling(beat, 0.8f, 1.2f);
    // The node has nothing to draw: it carries the pulse and this timer, and as a child of the
    // layout it goes when the layout goes. While the other tab hides the list nothing is updated;
    // the first visible call afterwards catches up.
    beat->schedule("TimeMonitoring", [this, beat](float) {
        if (beat->isVisibleInTree()) Update(beat->getScale());
    });
    InitList(CGameTool::NowTime());
    return root_;
}

// Keeps the moment for which the list was built. The panels judge an event's state by listTime_
// and not by the clock, so the rows agree with each other until the next rebuild.
void CQuestEventPanelList::InitList(Time now) {
    listTime_ = now;
    worlds_ = gListedEventWorlds(now);
    Show(worlds_.size());
    UI::ShowText(root_, "txt_empty", worlds_.empty());
}

void CQuestEventPanelList::Update(float badgeScale) {
    // The exchange stores the current time and answers the previous one. Badges are scaled on each
    // call, but states and remaining times are looked at only when the clock has moved on.
    bool isNewSecond = std::exchange(shownTime_, CGameTool::NowTime()) != CGameTool::NowTime();
    auto hasTurned = [this](auto* world) {
        // Compares the state at the time of the list with the state now. An event that begins at
        // 1000, in a list built at 990, differs once the clock has passed 1000; the rebuild then
        // moves listTime_ forward, and both sides agree again.
        return gGetEventPanelState(world, listTime_) != gGetEventPanelState(world, shownTime_);
    };
    // Comes before the loop, because it replaces worlds_, and the loop must pair the panels with
    // the new rows.
    if (isNewSecond && std::ranges::any_of(worlds_, hasTurned)) InitList(shownTime_);
    for (unsigned i = 0; i < worlds_.size(); ++i) {
        Layout* panel = FindPanelByNo(i);
        // A row without a panel at the moment is passed over; ParamSet sets its time when it gets
        // one.
        if (!panel) continue;
        if (Widget* badge = UI::GetWidget(panel, "img_bdg_bonus")) badge->setScale(badgeScale);
        if (isNewSecond) ShowTime(panel, *worlds_[i], shownTime_);
    }
}

// Sets what both kinds of event share and then hands ticket events over to ParamSetTicketEvent.
// The rest is for ordinary events.
void CQuestEventPanelList::ParamSet(unsigned index, Layout* panel) {
    const tWorldParam& world = *worlds_[index];
    CImageTrait::SetData(panel, "img_banner", world.GetImagePath(), tWorldParam::GetImagePath(nullptr));
    // The handler refers to the world's record and not to its place in worlds_, so a rebuilt list
    // doesn't change where the tap leads. ToEvent plays the sound.
    Widget* banner = UI::OnTap(panel, "img_banner", Se::None, [this, &world] { onTap(world); });
    UI::Show(panel, "img_bdg", IsNewItem(&world, listTime_));
    CEventTrait::SetCampaign(panel, world);
    ShowTime(panel, world, CGameTool::NowTime());
    const nEventPanelState state = gGetEventPanelState(&world, listTime_);
    if (state == nEventPanelState::TicketOpen || state == nEventPanelState::TicketClosed)
        return ParamSetTicketEvent(panel, world);

    for (auto* name : kTicketParts) UI::Show(panel, name, false);
    // The player's own condition comes first: an event that is both locked and yet to begin shows
    // the condition, not the starting time.
    bool isLocked = !CGameTool::Quest::IsPassWorldCondition(world.id);
    bool isAnnounced = !isLocked && state == nEventPanelState::Before;
    std::string reason;
    if (isLocked) reason = CAppTool::StringConvertByBR(world.UserConditionMessage());
    if (isAnnounced) reason = CEventTrait::BeginText(world.FindStartTime(listTime_));
    showLock(panel, reason, isAnnounced);
    showBoards(panel, isLocked || isAnnounced ? nEventBoardState::None : gGetEventBoardState(&world));
    // Locked and announced events can be read but not opened.
    if (banner) banner->setTouchEnabled(!isLocked && !isAnnounced);
}

// Handles open and closed ticket areas. An area counts as closed only if its ticket item is found,
// so the ticket is never null after the early return; without the item the area is shown as open.
void CQuestEventPanelList::ParamSetTicketEvent(Layout* panel, const tWorldParam& world) {
    auto* ticket = tItemParam::Find(world.mapItem);
    bool isClosed = ticket && !CGameTool::Quest::IsOpenTicketArea(world.id, listTime_);
    for (auto* name : kTicketParts) UI::Show(panel, name, isClosed);
    showLock(panel, "", isClosed);
    showBoards(panel, isClosed ? nEventBoardState::None : gGetEventBoardState(&world));
    if (!isClosed) return;
    CImageTrait::LoadData(panel, "img_ticket", ticket->GetImagePath(0));
    UI::SetText(panel, "txt_ticket_num", std::to_string(tItemList::Instance().NumItem(ticket->id)));
    // Leads to the dialog that unlocks the area instead of to its stages. An open area has
    // returned above and keeps the tap from ParamSet.
    UI::OnTap(panel, "img_banner", Se::Decide, [&world] {
        CSceneManager::SafePush("menu_event_unlockdialog", CEventUnlockParam::create(&world));
    });
}

// What has no end, or hasn't begun, shows no time.
void CQuestEventPanelList::ShowTime(Layout* panel, const tWorldParam& world, Time now) const {
    using enum nEventPanelState;
    // Stays empty when no time is to be shown, which a time of 0 couldn't express. Both widgets
    // follow it, so a reused panel also loses an old time.
    std::optional<Time> left;
    // The state belongs to the list's time but the seconds are counted from now, so the text runs
    // on while the kind of countdown stays the same until the list is rebuilt.
    nEventPanelState state = gGetEventPanelState(&world, listTime_);
    if (state == TicketOpen)
        left = CGameTool::Quest::TicketSecondsLeft(world, now);
    else if (CGameTool::Quest::IsPassWorldCondition(world.id) &&
             (state == Open || state == OpenUrgent || state == After))
        left = EventLimitSec(world.eventId, now);
    UI::Show(panel, "img_txtfrm", left.has_value());
    UI::Show(panel, "txt_ato", left.has_value());
    if (left) CEventTrait::SetRemainTimeTxt(UI::GetText(panel, "txt_ato"), *left);
}
