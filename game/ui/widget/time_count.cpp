/*
 * Drives countdown texts. init hangs the node on its text and schedules it; from then on each
 * frame passes the current time to Update. When the second has changed, Update works out
 * remaining_ and rest_ anew and calls the LocalUpdate of the concrete form, which builds a string
 * and hands it to Show. The blinking colon is treated in every frame, and at the goal the node
 * unschedules itself before it calls onEnd_.
 */
#include "game/ui/widget/time_count.h"

#include <algorithm>
#include <cmath>

#include "engine/action/actions.h"
#include "engine/base/utf8.h"
#include "game/app/base/time/dates.h"
#include "game/app/base/time/durations.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/player_points.h"
#include "game/data/user/people/friend.h"
#include "game/ui/layout/text.h"

bool CTimeCount::init(TextBMFont* text, Time goal, EndFunction onEnd) {
    if (!text) return false;
    text_ = text;
    goal_ = goal;
    onEnd_ = std::move(onEnd);
    constexpr const char* kName = "countdown";
    // This comes before addChild, while the name can still only find the previous countdown. That
    // one goes without its end function being called.
    if (Node* last = text->getChildByName(kName)) last->removeFromParent();
    setName(kName);
    text->addChild(this);
    // Only now are text_ and goal_ set and the node attached, which Initialize needs: CTimeLogin
    // writes its text there.
    Initialize();
    scheduleUpdate();
    return true;
}

void CTimeCount::ReStart(Time goal, EndFunction onEnd) {
    goal_ = goal;
    // Makes the next Update count afresh even within the same second. Otherwise remaining_ would
    // still be that of the old goal, and a restart after the end would end again at once.
    lastNow_ = 0;
    if (onEnd) onEnd_ = std::move(onEnd);
    scheduleUpdate();
}

void CTimeCount::update(float) { Update(CGameTool::NowTime()); }

void CTimeCount::Update(Time now) {
    if (now != lastNow_) {
        lastNow_ = now;
        remaining_ = goal_ - now;
        // With goal 100, the time 99 gives 1 for both; 100 gives remaining_ 0, while rest_ stays
        // 1. If the goal has passed before the first update, rest_ stays 0.
        if (remaining_ >= 1) rest_ = remaining_;
        LocalUpdate();
    }
    ColonAction();
    // Update can also be called directly; the second test keeps onEnd_ from running again once the
    // end has been told.
    if (!isEndTime() || !isUpdateScheduled()) return;
    // Has to come before the call, or it would undo the scheduling of a ReStart made in onEnd.
    unscheduleUpdate();
    // The end function may remove this node from its text. It is also called through a copy, since
    // ReStart may replace onEnd_ while it runs.
    RefPtr<Node> held(this);
    if (EndFunction onEnd = onEnd_) onEnd();  // which may start it again
}

void CTimeCount::Show(const std::string& markup) { CAppUIUtil::SetTextTag(text_, markup); }

void CTimeCount::BlinkColon() {
    // Only the opacity of this helper node matters. ColonAction copies it to the letter, which is
    // looked up again each frame, so the blinking outlasts a rewritten text.
    blink_ = Node::create();
    blink_->runAction(RepeatForever::create(
        Sequence::create({FadeIn::create(0), Wait::create(0.5f), FadeOut::create(0), Wait::create(0.5f)})));
    addChild(blink_.get());
}

void CTimeCount::ColonAction() {
    const std::string& text = text_->getString();
    size_t colon = blink_ ? text.find(':') : std::string::npos;
    if (colon == std::string::npos) return;
    // Letters count characters, but find counts bytes: in "é1:05" the colon is byte 3 and letter
    // 2.
    if (Sprite* letter = text_->getLabel()->getLetter(utf8::length(text.substr(0, colon))))
        letter->setOpacity(blink_->getOpacity());
}

// --- The forms ---

void CTimeEventRemain::LocalUpdate() {
    auto show = [this](const char* key, Time number) {
        const char* color = remaining_ < 12 * kHour ? "$c{RED}" : "";
        Show(color + tStringParam::ValueWithFormat(key, number));
    };
    // The comparisons are strict: exactly one day shows as 24 hours, and exactly one hour as 60
    // minutes. Divisions round down, so a day and a half is 1 day.
    if (remaining_ > kDay)
        show("gCommonText_Time_Day", remaining_ / kDay);
    else if (remaining_ > kHour)
        show("gCommonText_Time_Hour", remaining_ / kHour);
    else if (remaining_ < kMinute)  // there is time left, and not "0 mins"
        Show("$c{RED}" +
             CAppTool::RemainingTimeBySecond(std::max<Time>(remaining_, 0), CAppTool::kAsLargestUnit));
    else
        show("gCommonText_Time_Minutes", remaining_ / kMinute);
}

void CTimeLeft::LocalUpdate() {
    Show(CAppTool::RemainingTimeBySecond(std::max<Time>(remaining_, 0), CAppTool::kAsLargestUnit));
}

void CTimeHH02MM::LocalUpdate() {
    if (isEndTime())
        Show(tStringParam::ValueWithFormat("gEggDetail_Hatch_Color"));
    else if (remaining_ < kMinute)
        Show(std::to_string(remaining_));
    else
        Show(CAppTool::RemainingTimeBySecond(remaining_, CAppTool::kAsHoursAndMinutes));
}

void CTimeHH02MM02SS::LocalUpdate() {
    if (isEndTime()) return Show(tStringParam::ValueWithFormat("gEggDetail_Hatch_Color"));
    Show(FormatText("%2d:%02d:%02d", remaining_ / kHour, remaining_ % kHour / kMinute, remaining_ % kMinute));
}

void CRaidBossCountDown::LocalUpdate() {
    const Time left = std::max<Time>(remaining_, 0);
    // Minutes are not carried into hours: 4509 seconds are 75 minutes and 9 seconds.
    Show(FormatText("%02d:%02d", left / kMinute, left % kMinute));
}

void CTimeMM02SS::LocalUpdate() {
    Time minutes = rest_ % kHour / kMinute;
    // 309 seconds give " 5:09"; 605 seconds have 10 minutes and are held at " 9:59".
    Show(minutes < 10 ? FormatText("%2d:%02d", minutes, rest_ % kMinute) : " 9:59");
}

void CTime02MM02SS::LocalUpdate() {
    using namespace CGameTool::MenuData;
    // The energy is asked for again each second, so the words also appear when it fills up before
    // the goal.
    if (isEndTime() || NowBreedEnergy() >= MaxBreedEnergy())
        Show(tStringParam::ValueWithFormat("gBreedText_EnergyMax"));
    else
        Show(tStringParam::ValueWithFormat("gBreedText_Energy_RecoverTime", rest_ % kHour / kMinute,
                                           rest_ % kMinute));
}

void CTimeSS::LocalUpdate() { Show(std::to_string(std::clamp<Time>(remaining_, 0, 99))); }

void CTimeLogin::Initialize() {
    Time limit = tConstParam::Value("User.Inactive.Limit.Days", 1);
    // A time that lies ahead of the clock counts as just now.
    Time seconds = std::max<Time>(CAppTool::BeforeSec(GetGoalTime()), 0);
    if (seconds < kHour)
        Show(tStringParam::ValueWithFormat("gEtcMenu_Friend_Login_Min", seconds / kMinute));
    else if (seconds < kDay)
        Show(tStringParam::ValueWithFormat("gEtcMenu_Friend_Login_Hour", seconds / kHour));
    else if (seconds < limit * kDay)
        Show(tStringParam::ValueWithFormat("gEtcMenu_Friend_Login_Day", seconds / kDay));
    else
        Show(tStringParam::ValueWithFormat("gEtcMenu_Friend_Login_LimitDay", limit));
}

void CTimeLogin::FriendSetUp(Widget* panel, const tFriendData& friendData, EndFunction onEnd) {
    if (!panel) return;
    constexpr uint32_t kFamous = 4;
    TextBMFont* text = CAppUIUtil::GetText(panel, "txt_jikan");
    // A login time in the past is a goal already reached, so the first update calls onEnd and the
    // node goes idle.
    create(text, friendData.lastLoginTime, std::move(onEnd));
    panel->setVisible(friendData.stsValue != kFamous);
}

// --- Ticks ---

int CTime60::Update(float time) {
    elapsed += time;
    int ticks = static_cast<int>((elapsed + time) * 60 + 0.5f) - static_cast<int>(counted * 60 + 0.5f);
    ticks = std::min(ticks, 4);
    // Only the ticks handed out are counted. What the cap held back stays due: of 6 ticks, 4 come
    // now and 2 are added to the next frame's.
    counted += ticks * 0.016666668f;
    return ticks;
}
