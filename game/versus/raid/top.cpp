// "menu_raid_top": the hub of a raid, with the player's places in it, his SP, and his boss or the planets
// where one can be found. "menu_raid_invoker" leads here through the request that brings all of that.
#include "game/app/base/text/text.h"
#include "game/app/base/time/dates.h"
#include "game/app/scene/scene_manager.h"
#include "game/app/sound/sound.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/menu_data.h"
#include "game/data/rules/quest/event_terms.h"
#include "game/data/rules/quest/raid_trait.h"
#include "game/data/rules/tutorial_util.h"
#include "game/data/user/quest/ranking.h"
#include "game/data/user/status.h"
#include "game/home/modules/shop.h"
#include "game/menu/abstract_top.h"
#include "game/menu/bars/background.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/point_row.h"
#include "game/menu/relay.h"
#include "game/menu/routes/params/shop/shortage.h"
#include "game/menu/routes/quest_openers.h"
#include "game/menu/routes/raid_scene.h"
#include "game/menu/routes/recovery_openers.h"
#include "game/menu/routes/scene_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/menu/tutorial/raid_help.h"
#include "game/quest/event_trait.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"
#include "game/ui/widget/number.h"
#include "game/versus/raid/params.h"
#include "game/versus/raid/top_parts.h"

using namespace nsRaidTopParts;
using CGameTool::NowTime;

namespace {

// Leads into the raid and runs its hub. The invoker settles the world and goes on through
// raid_top_t; CRaidTop then builds the places, the shop and the buttons, and splits by the event's
// state. While it is open, the screen holds a boss or the planets in part_ and renews SP and times
// from update. When it is closed, those parts are hidden, and before the opening a schedule waits
// for it. Returning scenes come in through ReInitialize, which copies the player's stage afresh
// into stage_; the buttons that concern the boss check first that he is still there.
class CRaidInvoker : public CRelay {
    void Step(Ref* param) override {
        // Without a raid world at this time, the worldId set earlier stays.
        if (auto* world = CRaidTrait::WorldParam(tRaidData::Instance(), NowTime()))
            tQuestGameData::Instance().worldId = world->id;
        ReplaceScene("raid_top_t", true, param);
    }
};

// The player's entry in one of the world's rankings.
struct tPlace {
    tPlace(const tWorldParam* world, tRankingData::nType type) {
        auto entry = world && world->rankingId
                         ? tRankingData::Instance().UserData(type, world->rankingId.str())
                         : nullptr;
        // No world, no ranking or no entry all end here with score and rank at 0, which the screen
        // shows as no data.
        if (!entry) return;
        score = entry->scoreTime;
        rank = entry->Place();
    }
    unsigned score = 0, rank = 0;  // 0: none
};

class CRaidTop : public CAbstractTop {
public:
    bool Initialize(Ref*);
    void ReInitialize(Ref* param);
    void update(float time) override;

private:
    void SetRaidMyStage();
    void InitRank();
    void InitSizeRank();
    void EnterOpen();
    void EnterClosed();
    void AwaitOpening();
    void ShowPart(Node* part);
    void InitRescueButtons();
    void ChangeBackground() const;
    void PushRaidBossScheduler(bool isBossGone);
    bool IsBossThere();
    void OfferSP();

    void PushButton_Back();
    void PushButton_PartySelect();
    void PushButton_SendRescue();
    void PushButton_Ranking();
    void PushButton_rankingReward();

    const tWorldParam* world_ = nullptr;
    std::string eventId_;
    // A copy of the first of the player's stages. It outlasts a list that has become empty, so the
    // code can still read the boss's times.
    tRaidMyStageData stage_;
    // Set by EnterOpen and cleared by EnterClosed; ReInitialize goes by it.
    bool isOpen_ = false;
    // The time for which update last drew; 0 makes the next update draw again.
    Time shownTime_ = 0;

    RefPtr<Node> part_;
    CSpUI points_;
    UINumber rank_, score_, rescueCount_;
    CHomeShop shop_{this, tShopGemParam::kRaid};
};

bool CRaidTop::Initialize(Ref*) {
    CMenuDialogBase::Initialize(this, "UI/raid_top.json");
    // Has to precede EnterOpen and the news scene, which both read stage_.
    SetRaidMyStage();
    // Found by the worldId that the invoker has set. It may be null, and the methods below allow
    // for that.
    world_ = tQuestGameData::Instance().FindWorld();
    if (world_) eventId_ = world_->eventId.str();
    CAppUIUtil::SetImageAuto(GetRoot(), "img_banner", tWorldParam::GetImagePath(world_));

    OnBack([this] { PushButton_Back(); });
    OnTap("button_1", Se::Decide, [this] { PushButton_rankingReward(); });
    OnTap("button_2", Se::Decide, [this] { PushButton_Ranking(); });
    OnTap("button_help", Se::Decide, CRaidTrait::CreateHelp);
    InitRank();
    InitSizeRank();
    shop_.BuildView(GetRoot(), NowTime());
    shop_.RebuildView(GetRoot(), NowTime());
    if (CTutorialUtil::IsNeedTutorial(CTutorialUtil::kRaid)) CRaidTrait::CreateHelp();
    // False both before and after the event; EnterClosed tells the two apart.
    CGameTool::MenuData::IsEnableEvent(eventId_.c_str(), NowTime()) ? EnterOpen() : EnterClosed();

    // The news scene is pushed when the fade has ended, not over it.
    FadeAnimeIn([this] { PushRaidBossScheduler(/*isBossGone=*/false); });
    gPlayBGM("bgm_002_home");
    CGlobalMenuManager::ChangeAnime(CGlobalMenuManager::eChangeAnime::HideAll);
    ChangeBackground();
    return true;
}

void CRaidTop::ReInitialize(Ref* param) {
    SetRaidMyStage();
    shop_.RebuildView(GetRoot(), NowTime());
    ChangeBackground();
    // A closed screen has no rescue buttons, SP or boss to bring up to date.
    if (!isOpen_) return;
    // The event may have ended while another scene was on top. Then the open screen is turned into
    // the closed one without being built anew.
    if (CGameTool::MenuData::IsEnableAfterEvent(eventId_.c_str(), NowTime())) return EnterClosed();
    InitRescueButtons();
    shownTime_ = 0;  // SP may have been bought
    // The news scene says that the boss is gone, so his part gives way to the planets. A return
    // without such news leaves the part alone.
    if (auto* news = CRaidNewsParam::Of(param); news && news->isBossGone)
        ShowPart(CUnDiscover::create(this, world_));
}

void CRaidTop::SetRaidMyStage() {
    // An empty list leaves the earlier copy in place.
    if (auto& stages = tRaidData::Instance().myStages; !stages.empty()) stage_ = *stages[0];
}

void CRaidTop::ChangeBackground() const {
    using nsMenu::nsGlobal::tBackgroundType;
    // Elements 2, 3 and 4 become places 1, 2 and 3; another element or no world gives 0, the plain
    // Raid background. Element 3 thus takes the value Raid + 2, which relies on the three variants
    // following Raid in the enum in this order.
    const int element = world_ ? world_->element : 0, place = element >= 2 && element <= 4 ? element - 1 : 0;
    nsMenu::nsGlobal::gChangeBackground(tBackgroundType(int(tBackgroundType::Raid) + place));
}

// --- Places ---

void CRaidTop::InitRank() {
    constexpr unsigned kRankDigits = 6, kScoreDigits = 9;
    const tPlace total(world_, tRankingData::Total);
    auto show = [this](UINumber& number, const char* image, const char* noData, unsigned digits,
                       unsigned value, UINumber::Selector frames) {
        ShowWidget(image, value > 0);
        ShowWidget(noData, value == 0);
        // The number widget is hidden in this case, so it needs no setting up.
        if (value == 0) return;
        number.Initialize(GetImage(image), digits, UINumber::kRight, /*showZeros=*/false, /*clamp=*/true);
        number.SetTextureSelector(std::move(frames));
        number.SetMargin(-8);
        number.SetValue(value);
    };
    // The rank picks its own frames, digit 7 being num_gld07.png; the score passes null for its
    // selector.
    show(rank_, "img_ranking_num", "txt_ranking_no_data", kRankDigits, total.rank,
         [](unsigned digit) { return FormatText("num_gld0%d.png", digit); });
    show(score_, "img_pt_num", "txt_pt_no_data", kScoreDigits, total.score, nullptr);
}

void CRaidTop::InitSizeRank() {
    const tPlace daily(world_, tRankingData::Daily);
    // Each value is judged by itself: a score of 120 with rank 0 shows 120 beside the text for no
    // data.
    for (auto [name, value] : {std::pair{"txt_maxsize", daily.score}, {"txt_rank", daily.rank}})
        CAppUIUtil::SetText(GetWidget("panel_sizerank"), name,
                            value ? std::to_string(value) : tStringParam::Value("Raid_NoData"));
}

// --- While the event lasts, and around it ---

void CRaidTop::EnterOpen() {
    constexpr unsigned kCountDigits = 2;
    isOpen_ = true;
    ShowWidget("panel_after", false);
    // Whether the boss is still there goes by his own times, not by the list being filled.
    if (CRaidTrait::IsRaidBoss(stage_.boss, NowTime()))
        ShowPart(CDiscover::create(GetRoot(), stage_, world_, CDiscover::kRaidTop));
    else
        ShowPart(CUnDiscover::create(this, world_));
    // Must come before InitRescueButtons, which sets a value on this number.
    rescueCount_.Initialize(CAppUIUtil::GetImage(GetWidget("img_select_num"), "img_num"), kCountDigits,
                            UINumber::kCenter,
                            /*showZeros=*/false, /*clamp=*/true);
    InitRescueButtons();
    // No sound here, as PushButton_PartySelect plays it itself once it knows that the boss is
    // there.
    OnTap("button_party_select", Se::None, [this] { PushButton_PartySelect(); });
    OnTap("button_rescure", Se::Decide, [this] { PushButton_SendRescue(); });
    OnTap("button_sos", Se::Decide,
          [this] { FadeAnimeOut([this] { PushScene("menu_raidrescuerequest", false); }); });
    points_.Init(GetRoot(), tRaidData::Instance().battlePoint.raidPointMax);
    // Fills in SP and times at once, so the layout's own texts aren't seen until the first frame.
    // It needs points_ to have been set up.
    update(0);
    scheduleUpdate();
}

void CRaidTop::EnterClosed() {
    const Time now = NowTime();
    const char* event = eventId_.c_str();
    isOpen_ = false;
    // Needed when the event ends on an open screen, where update is still running.
    unscheduleUpdate();
    for (auto* name : {"panel_boss", "panel_worldselect", "button_sos", "img_panel_bp"})
        ShowWidget(name, false);
    const bool isAnnounced = CGameTool::MenuData::IsEnableBeforeEvent(event, now);
    // The notice is for the time after the event; before it, only the remaining time is shown.
    ShowWidget("panel_after", !isAnnounced);
    CEventTrait::SetRemainTimeTxt(now, CAppUIUtil::GetText(GetRoot(), "txt_ato"), event);
    if (isAnnounced) schedule("opening", [this](float) { AwaitOpening(); });
}

// What there is to fight only the server knows.
void CRaidTop::AwaitOpening() {
    if (!CGameTool::MenuData::IsEnableEvent(eventId_.c_str(), NowTime())) return;
    // With another scene on top the schedule goes on, and a later call tries again.
    if (!CSceneManager::IsCurrentScene("menu_raid_top")) return;
    // Ends the schedule before the scene is changed, so the change is asked for once.
    unschedule("opening");
    CRaidScene::PopPush<nsScreen::CRaidTop>(nullptr, /*animated=*/true);
}

void CRaidTop::update(float) {
    const Time now = NowTime();
    // Called in each frame, but draws only when the clock has moved on. The exchange stores the
    // new time in the same step.
    if (std::exchange(shownTime_, now) == now) return;
    const tRaidBattlePoint& sp = tRaidData::Instance().battlePoint;
    points_.Update(CRaidTrait::Now(sp));
    SetText("txt_bp_time",
            CAppTool::RemainingTimeBySecond(CRaidTrait::RemainSec(sp, now), CAppTool::kAsMinutesAndSeconds));
    // At full SP there is nothing to wait for, so the time is hidden.
    ShowWidget("txt_bp_time", CRaidTrait::Now(sp) != sp.raidPointMax);
    CEventTrait::SetRemainTimeTxt(now, CAppUIUtil::GetText(GetRoot(), "txt_ato"), eventId_.c_str());
}

void CRaidTop::ShowPart(Node* part) {
    // The old part must leave the tree before part_ lets go of it, or it would stay on the screen
    // under the new one.
    if (part_) part_->removeFromParent();
    part_ = part;
}

void CRaidTop::InitRescueButtons() {
    ShowWidget("button_rescure", !stage_.isRescueAsked);
    ShowWidget("panel_after_send", stage_.isRescueAsked);
    const auto calls =
        std::ranges::count_if(tRaidData::Instance().otherStages, [now = NowTime()](auto& request) {
            // Counts calls that can still be answered. The list itself checks only the boss's
            // times, so it can hold more rows than this number says, answered ones among them.
            return CRaidTrait::IsAvailable(*request) && CRaidTrait::IsRaidBoss(request->boss, now);
        });
    ShowWidget("button_sos", calls > 0);
    rescueCount_.SetValue(calls);
}

void CRaidTop::PushRaidBossScheduler(bool isBossGone) {
    PushScene("menu_raidbossdialog_scheduler", false, CRaidNewsParam::create(stage_.boss, isBossGone));
}

// --- Buttons ---

// The clock may have run out under the player's eyes. Then he is told so.
bool CRaidTop::IsBossThere() {
    // Here the method returns without pushing the news; that is kept for a boss whose time has run
    // out during the event.
    if (!CEventTrait::IsOpenOrToHome(world_)) return false;
    if (NowTime() < stage_.boss.endTime) return true;
    PushRaidBossScheduler(/*isBossGone=*/true);
    return false;
}

void CRaidTop::PushButton_Back() { FadeAnimeOut(CGameTool::Scene::ToHomeWithBars); }

void CRaidTop::PushButton_PartySelect() {
    if (!IsBossThere()) return;
    gPlaySE(Se::Decide);
    // Exactly full is allowed: 100 of 100 passes, 101 of 100 stops here.
    if (tUserStatus::Instance().charaNum > tUserStatus::Instance().charaMax)
        return PushScene("menu_excesschara", false);
    // A battle needs at least one SP; with none, the way leads to a means of restoring it.
    if (CRaidTrait::Now(tRaidData::Instance().battlePoint) < 1) return OfferSP();
    const tStageParam* stage = CRaidTrait::FindStage(stage_.boss);
    if (!stage) return;
    // The quest data is written when the fade has ended, just before the party scene opens, which
    // reads worldId and looks up the stage from it.
    FadeAnimeOut([this, stage] {
        tQuestGameData& quest = tQuestGameData::Instance();
        quest.worldId = stage->GetWorldId();
        quest.stageId = stage->id;
        quest.raidPopId = stage_.boss.popTime;
        quest.cost = 0;
        ReplaceScene("menu_raid_partyselect", false, CRaidPartySelectParam::create(world_));
    });
}

void CRaidTop::OfferSP() {
    using namespace CRaidTrait;
    // The order matters: the item for one SP is offered before the one for all, and the loop ends
    // with the first that is owned. With none of the former and two of the latter, the latter is
    // offered with owned at 2.
    for (eSPItem kind : {kOneSP, kAllSP}) {
        const unsigned owned = CGameTool::MenuData::NumMergedItem(SPRecoveryItemId(kind));
        if (owned == 0) continue;
        tRecoveryOffer offer{.item = tUseItemParam::Find(UseSPRecoveryId(kind)),
                             .paymentId = SPRecoveryItemId(kind),
                             .price = 1,
                             .owned = owned,
                             .missing = 1};
        return PushScene("menu_shopspconfirm", false,
                         TMenuDialog<tRecoveryOffer>::CInitParam::Create(this, offer));
    }
    // Reached only when neither item is owned.
    PushScene("menu_callvariety_dialog", false, CShortageParam::Create(this, {SPRecoveryItemId(kAllSP), 1}));
}

void CRaidTop::PushButton_SendRescue() {
    auto& stages = tRaidData::Instance().myStages;
    // The list is tested first, so an empty one ends here without the news being pushed, and
    // stages[0] below is valid.
    if (stages.empty() || !IsBossThere()) return;
    // Marked in the shared data and not in stage_. On return SetRaidMyStage copies it, and
    // InitRescueButtons then hides the button.
    stages[0]->isRescueAsked = true;
    PushScene("send_rescue_t", false);
}

void CRaidTop::PushButton_Ranking() {
    if (!world_) return;
    tRankingData& rankings = tRankingData::Instance();
    // The three fields say which ranking to ask for, so they are set before menu_raidranking is
    // pushed.
    rankings.sendWorldId = world_->id;
    rankings.sendType = tRankingData::Total;
    rankings.sendKind = tRankingData::Top;
    FadeAnimeOut([this] { PushScene("menu_raidranking", false); });
}

void CRaidTop::PushButton_rankingReward() {
    // Without a world there is no rankingId to open the rewards with, and the tap does nothing.
    if (world_) FadeAnimeOut([this] { CGameTool::Scene::PushRaidReward(world_->rankingId.str()); });
}

const CSceneFactoryMethod kScenes[] = {
    {"menu_raid_invoker", SceneOf<CRaidInvoker>},
    {"menu_raid_top", SceneOf<CRaidTop>},
};

}  // namespace
