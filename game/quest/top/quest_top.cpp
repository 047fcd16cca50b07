// "menu_quest_top": the planets of the story and the events, behind two tabs. A planet leads to its map, an
// event to its stages.
#include "game/menu/routes/params/quest/quest_top.h"
#include "game/app/base/text/texts.h"
#include "game/app/sound/sound.h"
#include "game/chara/helper.h"
#include "game/data/device/save_data.h"
#include "game/data/master/string_param.h"
#include "game/data/user/chara/deck.h"
#include "game/home/modules/shop.h"
#include "game/menu/abstract_top.h"
#include "game/menu/bars/background.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/routes/params/quest/event_stages.h"
#include "game/menu/routes/params/quest/world_map.h"
#include "game/menu/scene_wrappers.h"
#include "game/menu/tutorial/tutorial_steps.h"
#include "game/net/net_param.h"
#include "game/quest/map/map_base.h"
#include "game/quest/quest_trait.h"
#include "game/quest/top/world_lists.h"
#include "game/ui/dialog/common_dialog.h"
#include "game/ui/layout/text.h"
#include "game/ui/widget/tab_row.h"

namespace {

using namespace nsMenu::nsGlobal;

// Holds both lists at once; the tab row decides which one is seen. Initialize builds the layout,
// the pages and the shop a single time, and Rebuild then brings the screen up to date.
// ReInitialize refills the lists and goes through the same Rebuild.
class CQuestTop : public CAbstractTop {
public:
    using CInitParam = CQuestTopParam;
    // Static, because kBadge at the end of the file takes it as a plain function and may ask it
    // when no such scene exists.
    static bool HasNewItem(Time now) { return CQuestEventPanelList::HasNewItem(now); }

    bool Initialize(Ref* param);
    void ReInitialize(Ref* param);

private:
    void Rebuild(Ref* param, unsigned tab);
    void ShowCampaign();
    void Announce(const tWorldParam& world);
    void ToMap(const std::string& worldId);
    void ToEvent(const tWorldParam& world);
    void TutorialPlay();

    CQuestNormalPanelList planets_;
    CQuestEventPanelList events_;
    CTabRow tabs_;
    CHomeShop shop_{this, tShopGemParam::kQuest, ""};
};

bool CQuestTop::Initialize(Ref* param) {
    if (auto* bars = CGlobalMenuManager::pInstance()) bars->RequestVisible(/*show=*/true, /*animate=*/true);
    gPlayBGM("bgm_002_home");
    CMenuDialogBase::Initialize(this, "UI/quest_tab_2.json");
    Show(true);
    OnBack([] { gChangeRoot(kHome); });

    // The tab is saved on each change. The campaign's notice has to be worked out again too, since
    // it belongs to the planets' tab alone.
    tabs_.Bind(GetRoot(), {"button_sort_1", "button_sort_2"}, [this](unsigned tab) {
        tSaveData::Instance().SetLastQuestTab(tab);
        ShowCampaign();
    });
    // Both lists load their layouts into the same panel, and each root becomes the page of one
    // tab.
    tabs_.SetPage(tQuestTop::kNormal, planets_.Initialize(GetWidget("panel_node_list")));
    tabs_.SetPage(tQuestTop::kEvent, events_.Initialize(GetWidget("panel_node_list")));
    // These may be set after the lists were filled: a panel's tap handler looks up onTap when it
    // is tapped, not when the panel is set up.
    planets_.onTap = [this](const tWorldParam& world) { ToMap(world.id); };
    events_.onTap = [this](const tWorldParam& world) { ToEvent(world); };
    shop_.Initialize();
    shop_.BuildView(GetRoot(), CGameTool::NowTime());
    Rebuild(param, tSaveData::Instance().GetQuestTab());

    auto* given = CInitParam::Of(param);
    // Stands before the return for a covered scene, so that a newly opened world is announced in
    // both cases.
    if (given && given->world) Announce(*given->world);
    if (given && given->isCovered) return true;
    AnimeMode(nAnimeMode::None);
    AnimeIn();
    // A map that opens on top at once has tutorials of its own.
    scheduleOnce("tutorial", [this](float) {
        // The callback runs after Initialize has returned, and another scene may have become
        // current by then.
        if (CSceneManager::IsCurrentScene("menu_quest_top")) TutorialPlay();
    });
    return true;
}

// The lists are refilled before Rebuild selects the tab. The current tab stays unless the
// parameter names another.
void CQuestTop::ReInitialize(Ref* param) {
    planets_.InitList();
    events_.InitList(CGameTool::NowTime());
    Rebuild(param, tabs_.Current());
    if (IsShow()) AnimeMode(nAnimeMode::None);
}

void CQuestTop::Rebuild(Ref* param, unsigned tab) {
    Time now = CGameTool::NowTime();
    CGlobalMenuManager::ChangeAnime(CGlobalMenuManager::eChangeAnime::ShowAll);
    gChangeBackground(tBackgroundType::Space);
    // A tab named by the parameter wins over the one passed in, be it the saved or the current
    // one.
    if (auto* given = CInitParam::Of(param)) tab = given->tab;
    // Whatever isn't the events' tab counts as the planets' tab, so an unexpected saved number
    // still selects a page that exists.
    tabs_.Select(tab == tQuestTop::kEvent ? tQuestTop::kEvent : tQuestTop::kNormal);
    // Has to follow Select, because it reads the current tab.
    ShowCampaign();
    shop_.RebuildView(GetRoot(), now);
    CAppUIUtil::Show(GetWidget("button_sort_2"), "img_bdg", HasNewItem(now));
}

// Takes the text from the first campaign alone, even if several run. The balloon needs both the
// flag that came with the text and the planets' tab.
void CQuestTop::ShowCampaign() {
    auto campaigns = CQuestTrait::SelectPlanetCampaigns(CGameTool::NowTime());
    const tWorldParam* noWorld = nullptr;
    CCampaignTrait::Text notice;
    if (!campaigns.empty())
        notice = CCampaignTrait::GetMessage(campaigns[0], noWorld, CCampaignTrait::kSingleLine);
    CAppUIUtil::SetText(GetRoot(), "txt_pop", notice.first, /*withTags=*/true);
    ShowWidget("img_pop_start", notice.second && tabs_.Current() == tQuestTop::kNormal);
}

// Blocks the back key while the message is open. The button's handler is what frees it again, so
// any further way to close the dialog must do the same.
void CQuestTop::Announce(const tWorldParam& world) {
    using Dialog = CCommonDialog;
    Dialog* dialog = Dialog::Message(FormatText(gMapListData_NewOpen, world.name), gCommonText_OK,
                                     Dialog::kOnce | Dialog::kAttach);
    dialog->CloseOnTap("button_1", Se::Decide, [this] { EnableKeyback(true); });
    EnableKeyback(false);
}

// Serves a tapped planet as well as the end of a tutorial step. The map generator is given the
// world before the map's scene is pushed.
void CQuestTop::ToMap(const std::string& worldId) {
    gPlaySE(Se::Decide);
    CMapGenerator::Prepare(tWorldParam::Find(worldId.c_str()));
    AnimeMode(nAnimeMode::Fade);
    PushScene("menu_map", /*animated=*/true, CWorldMapParam::create(worldId));
}

void CQuestTop::ToEvent(const tWorldParam& world) {
    gPlaySE(Se::Decide);
    // Made before the choice below, because both ways need it: the deck update carries it along,
    // and otherwise it names the scene to open and is its parameter.
    auto* stages = CEventStagesParam::create(&world);
    AnimeMode(nAnimeMode::None);
    // The server picks a challenge's rivals by the player's decks.
    if (world.eventType == tWorldParam::kChallenge && tUserDeck::Instance().isDeckChanged)
        return PushScene("menu_updatedeck_challengeevent_t", /*animated=*/true,
                         nsCharaHelper::CreateNetParamUpdateDeck(stages, nullptr));
    PushScene(stages->GetSceneName(), /*animated=*/true, stages);
    // Reached on the direct way only. After a deck update the mode stays None.
    AnimeMode(nAnimeMode::Scale);
}

// Both tutorials point at the first panel of the planets and then open the same map. The panel is
// looked up when the target function is called, so no pointer to a reusable panel is kept.
void CQuestTop::TutorialPlay() {
    auto lead = [this](CTutorialUtil::eTutorialNo tutorial, const std::string& text) {
        CTutorialTrait::Lead(tutorial, {{.text = text,
                                         .target = [this] { return planets_.GetTutorialWidget(); },
                                         .then = [this] { ToMap("wrd010001"); }}});
    };
    lead(CTutorialUtil::kFirstBattle, tStringParam::ValueConvertByBR("Tutorial_OpeningBattle_Start_02"));
    lead(CTutorialUtil::kSecondBattle, "");
}

// The name is also compared in TutorialPlay's timer and in the tap handler of the planets' list.
// If it changes in one place only, planets no longer react to taps.
const CSceneFactoryMethod kScene("menu_quest_top", SceneOf<CQuestTop>);
const CGlobalMenuForMenu::Badge kBadge(kQuest, CQuestTop::HasNewItem);

}  // namespace
