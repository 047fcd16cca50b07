/*
 * Fills the widgets that event screens have in common: remaining time, campaign balloon, story
 * entry and reward icons, and leads home when an event is over. The functions keep no state of
 * their own and look up the rules and the player's progress at each call. Widgets are found by
 * name, so a layout has to use the names given here. The functions set what is hidden as well as
 * what is shown, which lets a screen fill the same widget again.
 */
#include "game/quest/event_trait.h"

#include "game/app/base/time/dates.h"
#include "game/app/platform/local_time.h"
#include "game/app/scene/fade.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/products.h"
#include "game/data/rules/quest/event_terms.h"
#include "game/data/rules/quest/quest_campaigns.h"
#include "game/data/rules/quest/quest_rules.h"
#include "game/menu/routes/scene_openers.h"
#include "game/ui/dialog/common_dialog.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"

using namespace CAppUIUtil;

namespace CEventTrait {
namespace {

constexpr unsigned kSlots = 3;

// A slot without an id is hidden.
void setSlot(Widget* widget, unsigned slot, const std::string& id, int count, bool showFrames) {
    // Puts the slot's number into a name: slot 2 turns "txt_kake_%u" into "txt_kake_2".
    auto part = [&](const char* format) { return FormatText(format, slot); };
    Show(widget, part("img_icn_dummy_%u"), !id.empty());
    if (id.empty()) return;
    auto texts = CShopTrait::CreateProductTextDict(id, count);
    // Without a plist the icon is a picture of its own. Otherwise it is a frame within the sheet
    // that the plist describes.
    if (texts.plist.empty())
        CImageTrait::SetData(widget, part("img_icn_dummy_%u"), texts.icon);
    else
        SetTextureWithPList(GetImage(widget, part("img_icn_dummy_%u")), texts.icon, texts.plist);
    SetText(GetText(widget, part("txt_kake_%u")), texts.count);
    // The number and its frame are hidden for products that have no quantity.
    for (auto* name : {"txt_kake_%u", "img_textframe_%u"})
        Show(widget, part(name), CShopTrait::HasQuantity(id));
    for (auto* name : {"img_icn_zmi_%u", "img_icn_bk_%u"}) Show(widget, part(name), showFrames);
}

}  // namespace

Time SetRemainTimeTxt(Time now, TextBMFont* text, const char* eventId) {
    using namespace CGameTool::MenuData;
    Time seconds = EventLimitSec(eventId, now);
    // Before the start the text tells when the event begins, yet the seconds answered are still
    // those to its limit.
    if (eventId && IsEnableBeforeEvent(eventId, now))
        SetTextTag(text, BeginText(EventStartTime(eventId, now)));
    else
        SetRemainTimeTxt(text, seconds);
    return seconds;
}

std::string BeginText(Time start) {
    return tStringParam::ValueWithFormat("gQuestDialog_BeforeMessage", FormatLocalTime("m/d/Y H:i e", start));
}

// Zero and negative seconds both give the closing message.
void SetRemainTimeTxt(TextBMFont* text, Time seconds) {
    SetTextTag(text, seconds > 0 ? CAppTool::RemainingTimeBySecond(seconds, CAppTool::kAsLargestUnit)
                                 : tStringParam::Value("gQuestDialog_CloseMessage"));
}

bool SetCampaign(Widget* widget, const tWorldParam& world) {
    constexpr unsigned kForEvents = 1;
    const auto campaigns = CQuestTrait::SelectCampaigns(CGameTool::NowTime());
    // The first campaign that fits wins. One without a target area holds for all events, one with
    // an area only if the world lies in it.
    auto campaign = std::ranges::find_if(campaigns, [&](auto* each) {
        return each->target == kForEvents && (each->targetArea.empty() || each->IsTargetArea(world.id));
    });
    // A challenge world shows no balloon even if a campaign fits.
    const bool isShown = campaign != campaigns.end() && world.eventType != tWorldParam::kChallenge;
    Show(widget, "panel_campaign", isShown);
    if (isShown)
        SetText(widget, "txt_bonus",
                CCampaignTrait::GetMessage(*campaign, &world, CCampaignTrait::kAnyLines).first,
                /*withTags=*/true);
    return isShown;
}

void ToHome(const std::string& message) {
    gFadeInNext(nullptr);  // after a battle the screen is still dark
    // The message is joined with the tag [BR], which the conversion below turns into a line break.
    std::string text = tStringParam::Value("ToHome") + ("[BR]" + message);
    CCommonDialogEx::create(tStringParam::StringConvertByBR(text.c_str()), CGameTool::Scene::ToHomeWithBars);
}

bool IsOpenOrToHome(const tWorldParam* world) {
    // No world counts as open, so callers without one are not sent home.
    if (!world || CGameTool::Quest::IsOpenWorld(*world, CGameTool::NowTime())) return true;
    ToHome(tStringParam::Value("gQuestDialog_CloseMessage"));
    return false;
}

void SetLayoutStory(const tStageParam* stage, Widget* widget, std::function<void()> onTap) {
    if (!stage) return;
    // Enables the button each time. A caller that wants the entry locked has to disable it after
    // this call.
    if (Widget* button = OnTap(widget, "button_story", Se::None, std::move(onTap))) button->setEnabled(true);
    SetText(widget, "txt_story_num", stage->questName);
    Show(widget, "img_board_new", !CGameTool::Quest::IsPlay(stage->id));
    Show(widget, "img_board_clear", CGameTool::Quest::IsClear(stage->id));
}

// Empty rewards leave no gap: A, empty, B fill slots 1 and 2, and slot 3 is hidden.
void SetRewardIcons(const tRewardItems& rewards, Widget* widget, bool showFrames) {
    unsigned slot = 1;
    for (auto& [id, count] : rewards)
        if (!id.empty()) setSlot(widget, slot++, id, count, showFrames);
    while (slot <= kSlots) setSlot(widget, slot++, "", 0, showFrames);
}

// Here the position counts: A, unknown, B fill slots 1 and 3, and slot 2 is hidden. Slots beyond
// the rank's rewards are left untouched.
void SetRewardIcons(const CRewardParam::tRankOne& rank, Widget* widget, bool showFrames) {
    for (unsigned slot = 0; auto& [kind, id, count] : rank.rewards)
        setSlot(widget, ++slot, kind == CRewardParam::kUnknown ? "" : id, static_cast<int>(count),
                showFrames);
}

}  // namespace CEventTrait
