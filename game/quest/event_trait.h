// What the screens of events share (CEventTrait). Its plain rules are in game/data/rules/quest/event_rules.h.
#pragma once

#include <functional>

#include "game/data/master/event/reward_param.h"
#include "game/data/rules/quest/event_rules.h"

class TextBMFont;
class Widget;
struct tWorldParam;

namespace CEventTrait {

// "3 days left", when it begins, or that it is over. Answers the seconds.
Time SetRemainTimeTxt(Time now, TextBMFont* text, const char* eventId);
void SetRemainTimeTxt(TextBMFont* text, Time seconds);
// "Begins 01/17/2026 05:00 UTC", in the player's time.
std::string BeginText(Time start);

// The balloon "panel_campaign" with what a campaign promises for the event. Answers whether there is one.
bool SetCampaign(Widget* widget, const tWorldParam& world);

// Tells that the event is over, and leads home from there.
void ToHome(const std::string& message);

// Before a battle in the world, or what is paid for one: who has dwelt on the way until its event was over is
// told so and led home. Answers whether it is still open.
bool IsOpenOrToHome(const tWorldParam* world);

// The entry of an event's story: "button_story" with its name and its boards.
void SetLayoutStory(const tStageParam* stage, Widget* widget, std::function<void()> onTap);

// Fills the slots "img_icn_dummy_1" to "img_icn_dummy_3", and hides those that are left over.
void SetRewardIcons(const tRewardItems& rewards, Widget* widget, bool showFrames);
// Each in its own slot: one that is empty stays so.
void SetRewardIcons(const CRewardParam::tRankOne& rank, Widget* widget, bool showFrames);

}  // namespace CEventTrait
