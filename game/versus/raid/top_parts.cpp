/*
 * Builds one of two nodes for the raid: a boss with its status, scrolling size text and particles,
 * or a row of planets to travel to. Both inits load their layout under the node first and then
 * call putInto, which switches the owner's panels and adopts the node. For a boss, the model is
 * made first and the later steps reach it through model_, which stays null if the pedestal is
 * missing. Both inits return true even when a panel or the world is absent, so the caller then
 * gets a partly filled node.
 */
#include "game/versus/raid/top_parts.h"

#include "engine/action/actions.h"
#include "game/app/base/text/text.h"
#include "game/app/stage/screen.h"
#include "game/data/master/quest/planet_param.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/quest/raid_trait.h"
#include "game/data/user/quest/world.h"
#include "game/menu/routes/quest_openers.h"
#include "game/quest/event_trait.h"
#include "game/ui/layout/find.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"
#include "game/ui/list/scroll_list.h"
#include "game/ui/widget/rounded_bar.h"
#include "game/ui/widget/time_count.h"
#include "game/versus/raid/boss_view.h"

using namespace CAppUIUtil;

namespace nsRaidTopParts {
namespace {

// By the element of the raid's world.
struct tLook {
    const char *pedestal, *particles;
};
// An element outside the four cases still gets a full look, which covers the kElementNone that
// init passes on when there is no world.
tLook lookOf(int element) {
    switch (element) {
        case kElementBeast:
            return {"panel_boss_node_anm", "rd202_001p"};
        case kElementInsect:
            return {"panel_boss_node_inc", "rd201_001p"};
        case kElementMachine:
            return {"panel_boss_node_rob", "rd204_001p"};
        case kElementMystery:
            return {"panel_boss_node_naz", "rd203_001p"};
        default:
            return {"panel_boss_node_anm", "rd201_001p"};
    }
}

// Puts the part into that one of the owner's panels, and answers whether there is one.
bool putInto(Widget* owner, std::string_view panel, Node* part) {
    // The panels are switched before the wanted one is looked up, so the other two are hidden even
    // if that lookup finds nothing.
    for (std::string_view name : {"panel_boss", "panel_partyselect", "panel_worldselect"})
        CAppUIUtil::Show(FindWidget(owner, name), name == panel);
    Widget* place = GetWidget(owner, panel);
    if (place) place->addChild(part);
    return place;
}

}  // namespace

// --- A boss ---

bool CDiscover::init(Widget* owner, const tRaidMyStageData& stage, const tWorldParam* world, eScene scene) {
    Layout* layout = CAppTool::AddLayout(this, "UI/raid_boss.json");
    Widget* statusNode =
        GetWidget(layout, scene == kPartySelect ? "panel_partyselect_node" : "panel_raidtop_node");
    // The order of the two conditions matters: if the status layout can't be added, putInto is not
    // called and the owner's panels stay as they were.
    if (!CAppTool::AddLayout(statusNode, "UI/raid_boss_status_2.json") || !putInto(owner, "panel_boss", this))
        return true;

    const int element = world ? world->element : kElementNone;
    // The next steps depend on each other: InitBossSpine sets model_, CompBossSize scales it, and
    // InitParticles reads that scale for its effects. Particles made before the scaling would keep
    // the wrong size.
    InitBossSpine(layout, stage.boss, element, scene);
    InitBossStatus(layout, stage.boss);
    CompBossSize(layout, stage.boss, scene);
    CAppUIUtil::Show(layout, "panel_after_rescure", !stage.helpers.empty());
    nsRaidView::ShowRescuers(layout, stage.helpers);
    InitParticles(element);
    return true;
}

// In the party selection one pedestal serves every element, elsewhere lookOf picks it. Only the
// chosen pedestal is touched here. The pedestal owns the model as its child, and model_ is a plain
// pointer for the later steps.
void CDiscover::InitBossSpine(Widget* layout, const tRaidBossData& boss, int element, eScene scene) {
    Widget* pedestal =
        GetWidget(layout, scene == kPartySelect ? "panel_boss_partyselect_node" : lookOf(element).pedestal);
    if (!pedestal) return;
    pedestal->setVisible(true);
    pedestal->addChild(model_ = CRaidBossModel::create(boss));
}

void CDiscover::InitBossStatus(Widget* layout, const tRaidBossData& boss) {
    if (auto* bar = nsRaidView::RoundedBar(layout, "bar_1"))
        bar->setPercent(nsBossStatus::HitPointPercent(boss.hp, boss.hpMax));
    SetText(layout, "txt_hp2", std::to_string(boss.hp));
    SetText(layout, "txt_hp1", std::to_string(boss.hpMax));
    CRaidBossCountDown::create(GetText(layout, "txt_remain"), boss.endTime);
    InitTicker(GetWidget(layout, "panel_telop"), boss.size);
}

// Repeats the phrase until the line is wider than the design width, then sets a copy right behind
// it, so that two texts are enough to fill the band while they scroll. With a phrase 150 wide and
// a design width of 640, the line grows through 150, 300, 450 and 600, and stops at 750.
void CDiscover::InitTicker(Widget* panel, unsigned size) {
    TextBMFont* text = GetText(panel, "txt_1");
    if (!text) return;
    const std::string once =
        tStringParam::ValueWithFormat("Raid_Top_BossSize", CRaidTrait::RoundBossSize(size));
    // The scale is included because the texts are placed in their parent's coordinates, where the
    // scaled width counts.
    auto width = [text] { return text->getContentSize().width * text->getScaleX(); };
    std::string line;
    text->setString(line);
    // tickerWidth_ holds the width before the phrase is added. If the line doesn't get wider, for
    // instance because nothing of it can be drawn, the loop ends instead of running forever.
    do {
        tickerWidth_ = width();
        text->setString(line += "  " + once);
    } while (width() > tickerWidth_ && width() <= CAppTool::DesignWinSize().width);
    tickerWidth_ = width();

    // The copy is taken after the final string is set, so both texts show the same line.
    tickers_ = {text, text->clone()};
    tickers_[0]->setPositionX(0);
    tickers_[1]->setPositionX(tickerWidth_);
    text->getParent()->addChild(tickers_[1]);
    if (Sprite* band = GetSprite(GetImage(panel, "img_telop_1"))) band->setBlendFunc(BlendFunc::kAdditive);
    // Scheduled last, when both tickers are set. If the text is missing, the early return above
    // skips this, and update() doesn't meet the null pointers.
    scheduleUpdate();
}

// Moves the texts by one unit a frame, whatever time has passed. Both move before either is
// checked, so their distance stays one width. With a width of 750, the first text reaches -750
// when the second is at 0, and is then put at 750, right behind it.
void CDiscover::update(float) {
    for (Node* text : tickers_) text->setPositionX(text->getPositionX() - 1);
    for (int i : {0, 1})
        if (tickers_[i]->getPositionX() <= -tickerWidth_)
            tickers_[i]->setPositionX(tickers_[1 - i]->getPositionX() + tickerWidth_);
}

// Only the raid's top compares sizes; the party selection works with a default comparison. An
// empty picture name hides the image. If the layout has no such image, the model keeps its scale
// as well.
void CDiscover::CompBossSize(Widget* layout, const tRaidBossData& boss, eScene scene) {
    ImageView* thing = GetImage(layout, "img_comp");
    if (!thing) return;
    const auto comparison = scene == kRaidTop ? CRaidTrait::CompareSize(boss) : CRaidTrait::tComparison();
    thing->setVisible(!comparison.picture.empty());
    if (thing->isVisible()) SetImageAuto(thing, comparison.picture);
    thing->setScale(comparison.pictureScale);
    if (model_) model_->setScale(comparison.bossScale);
}

// Adds and starts two effects whose names end in the number, for a beast "rd202_001p_2" and then
// "rd202_001p_1". They copy the model's scale at this moment, so a later change of it would not be
// taken over here.
void CDiscover::InitParticles(int element) {
    if (!model_) return;
    const float scale = model_->getScale();
    for (int number : {2, 1}) {
        const std::string name = FormatText("%s_%d", lookOf(element).particles, number);
        model_->AddSpineParticle(name.c_str(), "PTCL", name.c_str(), {.scale = {scale, scale}},
                                 {.behind = true, .follow = true});
        model_->PlaySpineParticle(name.c_str(), /*autoRelease=*/false);
    }
}

// --- No boss ---

namespace {

// Leaves the place empty if no story of this world is enabled at the present time.
void initStory(Widget* layout, const tWorldParam& world) {
    const tStageParam* story = CEventTrait::FindEnableStoryStageParamId(CGameTool::NowTime(), world.id);
    if (!story) return;
    Layout* entry = CAppTool::AddLayout(GetWidget(layout, "panel_storypos"), "UI/event_stage_panel_3.json");
    CAppUIUtil::Show(entry, "panel_battle", false);
    // The handler holds its own copies of both ids, so a tap doesn't depend on the records passed
    // in here.
    CEventTrait::SetLayoutStory(
        story, entry,
        WithSound(Se::Decide, [worldId = std::string(world.id), stageId = std::string(story->id)] {
            CGameTool::Scene::PopPushStoryRaid(worldId, stageId);
        }));
}

// The rotation data hold a direction and the milliseconds for one turn: 20000 makes a full circle
// every 20 seconds. A planet without an entry, or with 0, stands still, which also keeps an action
// without duration out of the endless repeat.
void showPlanet(ImageView* planet, const tWorldParam& world, const CPlanetParam& rotations) {
    SetImageAuto(planet, world.GetPlanetImagePath());
    auto rotation = rotations.GetRotateData().find(world.id);
    if (rotation == rotations.GetRotateData().end() || rotation->second.second == 0) return;
    auto [backwards, milliseconds] = rotation->second;
    planet->runAction(
        RepeatForever::create(RotateBy::create(milliseconds / 1000.0f, backwards ? -360 : 360)));
}

void showCondition(Widget* panel, ImageView* planet, const std::string& worldId) {
    // The digits after the prefix are the world's number, and the text names the number before it:
    // "wrd01003" gives 3 and shows 2. An id without such digits counts as 1 and shows 0, so the
    // text is never given a negative number.
    constexpr size_t kPrefix = 5;  // "wrd01"
    const int number = worldId.size() > kPrefix ? std::atoi(worldId.c_str() + kPrefix) : 0;
    planet->setColor({51, 51, 51});
    SetText(panel, "txt_1", tStringParam::ValueWithFormat("Raid_Open_Condition", std::max(number, 1) - 1));
    SetColor(panel, "txt_1", {255, 83, 127});
}

// Makes one panel for each boss that the raid's world yields. The panel and the boss share an
// index, so CreateList must not return more panels than it was asked for.
void initPlanets(CMenuDialogBaseNode* screen, ScrollView* row, const tWorldParam& raid) {
    std::vector<std::string> bosses;
    CRaidTrait::Transform(&raid, &bosses);
    std::vector<Widget*> panels = CreateList(row, GetWidget(row, "panel_1"), bosses.size());
    RefPtr<CPlanetParam> rotations = CPlanetParam::create();
    Records<tWorldData> reached;
    tWorldListData::NormalQuestMap(&reached);

    for (size_t i = 0; i < panels.size(); ++i) {
        const tRaidBossParam* boss = tRaidBossParam::Find(bosses[i].c_str());
        ImageView* planet = GetImage(panels[i], "img_planet_1");
        if (!boss || !planet) return;
        const std::string worldId = boss->worldId.str();
        planet->setName(worldId);
        if (auto* world = tWorldParam::Find(worldId.c_str())) {
            showPlanet(planet, *world, *rotations);
            SetText(panels[i], "txt_name", boss->stageName);
        }
        // A planet is open if its world is among the player's records of the normal quest map.
        const bool isReached =
            std::ranges::any_of(reached, [&](auto& world) { return world->worldId == worldId; });
        CAppUIUtil::Show(panels[i], "panel_fade", !isReached);
        // An unreached planet is darkened and skips the tap handler below, so it can't be used to
        // travel.
        if (!isReached) {
            showCondition(panels[i], planet, worldId);
            continue;
        }
        constexpr nColorType kLit = 4;
        SetWidgetColor(planet, kLit);
        // The inner callback copies the id again, so it doesn't rely on the tap handler still
        // being there when the fade calls it.
        OnTap(planet, Se::Decide, [screen, worldId] {
            screen->FadeAnimeOut([worldId] { CGameTool::Scene::DirectWorldSceneChange(worldId); });
        });
    }
}

}  // namespace

// Without a world the panel is still shown, but gets neither a story nor planets.
bool CUnDiscover::init(CMenuDialogBaseNode* screen, const tWorldParam* world) {
    Layout* layout = CAppTool::AddLayout(this, "UI/raid_worldselect.json");
    putInto(screen->GetRoot(), "panel_worldselect", this);
    if (!world) return true;
    initStory(layout, *world);
    if (ScrollView* row = GetScrollView(layout, "scroll_star")) initPlanets(screen, row, *world);
    return true;
}

}  // namespace nsRaidTopParts
