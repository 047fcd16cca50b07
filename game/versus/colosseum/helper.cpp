/*
 * Judges whether a colosseum season can be used now and fills the parts of the layout that its
 * screens share. A screen gets its season from SeasonOf, which may be null, and passes it on to
 * the other functions. The checks turn null away like a season that is out of date, and they send
 * the player home themselves, so a caller only has to stop. Nothing is stored here: the season
 * entered and the rankings come from the user's data, and the time is read anew at each tap.
 */
#include "game/versus/colosseum/helper.h"

#include "game/chara/deck/deck_design.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/quest/event_terms.h"
#include "game/data/user/quest/ranking.h"
#include "game/data/user/status.h"
#include "game/menu/bars/background.h"
#include "game/menu/routes/params/versus/colosseum.h"
#include "game/menu/routes/quest_openers.h"
#include "game/quest/event_trait.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/tap.h"
#include "game/ui/layout/text.h"
#include "game/ui/list/scroll_list.h"
#include "game/ui/widget/time_count.h"

using namespace CAppUIUtil;

namespace nsColosseum::Helper {
namespace {

// Null counts as not enabled. The checks below rely on this coming first in their conditions,
// before they call anything on the season.
bool isEnabled(const tColosseumParam* season, Time now) {
    return season && tColosseumParam::IsEnableData(season, now);
}

}  // namespace

const tColosseumParam* SeasonOf(Ref* param) {
    auto* given = CColosseumInitParam::Of(param);
    // A parameter of the right type but without a season falls through to the one entered.
    if (given && given->season) return given->season;
    return tColosseumParam::Find(tUserStatus::Instance().colosseumId.c_str());
}

// The season must not be null here; the caller has to check that.
unsigned OwnPlace(const tColosseumParam* season) {
    auto own = tRankingData::Instance().UserData(tRankingData::Total, season->rankingId);
    return own ? own->Place() : 0;
}

// Not a mere question: when it returns true the way home has already begun, and the caller must
// not open or change anything more.
bool ParamInvalidIfToHome(const tColosseumParam* season, Time now) {
    if (isEnabled(season, now) && season->IsValid(now)) return false;
    CEventTrait::ToHome(tStringParam::Value("Colosseum_InvalidData"));
    return true;
}

// The action runs at once, inside this call, or not at all.
void DelegateParamInvalidIfToHome(const std::function<void()>& act, const tColosseumParam* season) {
    if (!ParamInvalidIfToHome(season, CGameTool::NowTime())) act();
}

// Stricter than the check above: a season that is announced or just over is still valid there, but
// here only kOpen lets the action run.
void DelegateNotOpenIfToHome(const std::function<void()>& act, const tColosseumParam* season) {
    Time now = CGameTool::NowTime();
    if (isEnabled(season, now) && season->IsOpenType(now) == tColosseumParam::kOpen) return act();
    CEventTrait::ToHome(tStringParam::Value("Colosseum_NotOpen"));
}

void InitGrade(Widget* layout, const tColosseumParam* season) {
    if (!season) return;
    SetImage(layout, "img_frm_grade01", season->GetRankBgId(), PictureSource::File);
    for (const char* line : {"img_frm_grade02", "img_frm_grade03"})
        SetImage(layout, line, season->GetRankLineId(), PictureSource::File);
    SetTextTag(GetText(layout, "txt_grade"), season->name);
}

void InitListHeading(Widget* layout, const tColosseumParam* season) {
    InitGrade(layout, season);
    const tWorldParam* world = season ? season->GetWorldParam() : nullptr;
    TextBMFont* left = GetText(layout, "txt_ato");
    // Without a world or the text for the time, the heading keeps just the league's plate.
    if (!world || !left) return;
    SetTextTag(GetText(layout, "txt_guestname"), world->name);

    // Until the season begins nothing runs out. The top says when that is.
    Show(layout, "img_txtfrm", season->IsOpenType(CGameTool::NowTime()) != tColosseumParam::kBefore);
    // When the time has run out the text is set to zero left.
    auto close = [left] { CEventTrait::SetRemainTimeTxt(left, 0); };
    CTimeEventRemain::create(left, CGameTool::MenuData::EventLimitTime(world->eventId), close);
}

// A season without a picture of its own, or no season, gets the colosseum's common background.
void InitBackGround(const tColosseumParam* season) {
    CGlobalBgManager* background = CGlobalBgManager::pInstance();
    if (background && season && !season->background.str().empty())
        return background->ChangeImage(season->background.str());
    nsMenu::nsGlobal::gChangeBackground(nsMenu::nsGlobal::tBackgroundType::Colosseum);
}

void InitDecks(Widget* layout, CDeckSelectDesign& decks, const tColosseumParam* season, int deck,
               std::function<void()> onTurn) {
    using Design = CDeckSelectDesign;
    constexpr unsigned kDesign =
        Design::kPower | Design::kCheckBoxes | Design::kMoveButtons | Design::kFieldEffects;
    decks.Init(layout, GetWidget(layout, "panel_node"), {deck, std::move(onTurn), kDesign}, season);

    // The deck is asked for at the tap, so the dialog gets the one in view at that moment. The
    // button keeps a reference to "decks", which must live as long as the layout does.
    OnTap(layout, "button_3", Se::Decide, [&decks, season] {
        if (ParamInvalidIfToHome(season, CGameTool::NowTime())) return;
        CGameTool::FieldEffectDialog::PushScene(season, decks.GetNowDeckCharaIDs());
    });
    Button* effects = GetButton(layout, "button_3");
    // Lets a colour set on the button reach its children as well.
    if (effects) effects->setCascadeColorEnabled(true);
    SetButtonStateGray(effects, decks.IsEnableFieldEffects());
}

std::vector<Widget*> InitScrollView(Widget* layout, int count) {
    return CreateList2(GetScrollView(layout, "scroll"), GetWidget(layout, "panel_1"), count,
                       GetSlider(layout, "slider_1"));
}

}  // namespace nsColosseum::Helper
