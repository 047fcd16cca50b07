/*
 * Shows the state of the raid, the colosseum, the present box and the quest planets on the home,
 * and opens their screens. The raid and the colosseum work on a button handed to them: RebuildView
 * chooses its picture and texts for the current state, and UpdateView keeps the points current in
 * between. The present box and the planets find their own widgets in BuildView, and their later
 * calls do nothing if these were missing. Screens are opened through the parent, from Accept or
 * from a tap handler.
 */
#include "game/home/modules/shortcuts.h"

#include <numbers>

#include "game/app/base/text/text_format.h"
#include "game/app/base/text/texts.h"
#include "game/app/stage/action_util.h"
#include "game/data/master/event/colosseum_trait.h"
#include "game/data/rules/player_points.h"
#include "game/data/rules/quest/raid_trait.h"
#include "game/data/user/quest/raid.h"
#include "game/data/user/status.h"
#include "game/gacha/presents/presents.h"
#include "game/menu/dialog_node.h"
#include "game/menu/routes/params/quest/quest_top.h"
#include "game/menu/routes/raid_scene.h"
#include "game/menu/routes/typed_scenes.h"
#include "game/ui/dialog/anime.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"
#include "game/ui/list/carousel.h"
#include "game/ui/widget/time_count.h"
#include "game/ui/xae/xae.h"

using namespace CAppUIUtil;

namespace {

// Layouts name a picture by the first child of a panel.
std::string pictureNamedIn(Widget* root, const char* panel) {
    // The child's name itself is the data: one called "a.png" yields "UI/a.png" in the raid's
    // button. A missing or empty panel gives an empty name.
    Widget* holder = FindWidget(root, panel);
    return holder && !holder->getChildren().empty() ? holder->getChildren()[0]->getName() : "";
}

}  // namespace

// --- The raid ---

void CHomeRaid::Accept() { CRaidScene::PopPush<nsScreen::CRaidTop>(GetParent(), true); }

void CHomeRaid::RebuildView(Layout*, Time now) {
    using enum CRaidTrait::eButtonStatus;
    // Indexed by the button status, so the order must follow that enum. A status of kNoRaid has
    // returned before the lookup.
    constexpr const char* kNames[] = {"", "Idle", "Discovery", "Request", "Reward", "End"};
    if (!button_) return;
    const tRaidData& raid = tRaidData::Instance();
    const CRaidTrait::eButtonStatus state = CRaidTrait::ToButtonStatus(raid.startUp, now);
    button_->setVisible(state != kNoRaid);
    if (state == kNoRaid) return;

    const std::string picture = "UI/" + pictureNamedIn(FindWidget(button_, "panel_elements"), kNames[state]);
    SetButtonImageAuto(button_, picture);
    // The glow is the button's own picture laid over it, swelling and blinking. It is hidden once
    // the raid has ended.
    if (ImageView* glow = SetImageAuto(button_, "img_effect", picture)) {
        glow->setVisible(state != kEnd);
        CAppActionUtil::BalloonScaling(glow, 1.2f, 1.2f);
        CAppActionUtil::BlinkByFade(glow, 1.2f, 96, 16);
    }
    if (TextBMFont* time = GetText(button_, "txt_time")) {
        // With nothing to wait for there is no clock, rather than one that stands at 00:00.
        time->setVisible((state == kIdle || state == kDiscovery) && now < raid.startUp.popTime);
        // The countdown is made once and kept as the label's user object; later rebuilds find it
        // there and just restart it with the current time. The cast below relies on nothing else
        // using that slot of the label.
        if (!time->getUserObject())
            time->setUserObject(CRaidBossCountDown::create(time, raid.startUp.popTime));
        // The label hides itself when the time runs out, because its visibility is otherwise
        // worked out only at a rebuild.
        static_cast<CRaidBossCountDown*>(time->getUserObject())->ReStart(raid.startUp.popTime, [time] {
            time->setVisible(false);
        });
    }
    Show(FindWidget(button_, "panel_sp"), state != kEnd);
}

// Points come back while the player looks on.
void CHomeRaid::UpdateView(Layout*, Time) {
    SetText(button_, "txt_sp_num", FormatText("x %d", CRaidTrait::Now(tRaidData::Instance().battlePoint)));
}

// --- The colosseum ---

void CHomeColosseum::Accept() { CGameTool::Scene::PopPush<nsScreen::CColosseumScheduler>(GetParent()); }

void CHomeColosseum::RebuildView(Layout*, Time now) {
    // Values of IsOpenType. Whatever is neither of these two, such as 1 or 2, is shown as closed.
    constexpr int kOpen = 0, kUnknown = 3;
    if (!button_) return;
    const auto seasons = tColosseumParam::Select(now, tUserStatus::Instance().colosseumEventId);
    // Kept for UpdateView, which writes no points while this is null.
    season_ = seasons.empty() ? nullptr : seasons[0];
    button_->setVisible(season_);
    // A season of unknown state leaves the button on view, with its panels, texts and picture
    // untouched.
    if (!season_ || season_->IsOpenType(now) == kUnknown) return;

    const bool isOpen = season_->IsOpenType(now) == kOpen;
    Widget* panel = FindWidget(button_, isOpen ? "panel_open" : "panel_close");
    Show(panel, true);
    Show(FindWidget(button_, isOpen ? "panel_close" : "panel_open"), false);
    SetText(panel, "txt_1", season_->GetStatusText(now));
    // Keyed by whether the season is open. A season without a picture for that state falls back on
    // the one named in the layout's own panel.
    const auto icons = CColosseumTrait::CreateTextureDict(season_);
    SetButtonImageAuto(button_,
                       icons.contains(isOpen) ? icons.at(isOpen) : pictureNamedIn(panel, "panel_texture"));
}

void CHomeColosseum::UpdateView(Layout*, Time now) {
    // The text is formatted once per change of the time, not at every call. The exchange stands
    // first, so the time is noted even while there is no season.
    if (std::exchange(lastTime_, now) != now && season_)
        SetText(button_, "txt_bp_num", FormatText("x %d", CGameTool::MenuData::NowBp(season_)));
}

// --- The present box ---

void CHomePresent::BuildView(Layout* root, Time) {
    node_ = FindWidget(root, "panel_present_node");
    Show(node_, true);
    for (const char* name : {"img_present_pop", "panel_present_region"})
        OnTap(FindWidget(node_, name), Se::Decide, [this] { GetParent()->PushScene("menu_presenttop"); });
}

void CHomePresent::RebuildView(Layout*, Time now) {
    if (!node_) return;
    const size_t presents = nsPresent::SelectRecords(now).size();
    Show(FindWidget(node_, "img_present_pop"), presents > 0);
    SetText(node_, "txt_present", std::to_string(presents));
    Widget* glow = FindWidget(node_, "img_present_ef");
    if (!glow) return;
    // Without this each rebuild would start another blink on top of the running one, and a glow
    // with no presents left would go on blinking unseen.
    glow->stopAllActions();
    glow->setVisible(presents > 0);
    if (presents > 0) BlinkAnime(glow, 3, 192, 255);
}

// --- The two planets ---

void CHomeQuest::BuildView(Layout* root, Time) {
    const struct {
        tQuestTop::eTabs tab;
        const char *name, *effect;
    } planets[] = {{tQuestTop::kNormal, gMapListData_Nm_Category, "effect/hf001_001.xae"},
                   {tQuestTop::kEvent, gMapListData_Ev_Category, "effect/hf001_002.xae"}};
    auto fill = [&](Layout* page, int index) {
        SetText(page, "txt_planet", planets[index].name);
        // The tab is copied out of the local table, which is gone by the time of a tap. The page
        // filler itself refers to that table and must not be kept beyond this method.
        OnTap(page, "panel_planet_touch", Se::Decide, [this, tab = planets[index].tab] {
            GetParent()->ReplaceScene("menu_quest_top", false, CQuestTopParam::create(tab));
        });
    };
    view_ = CGameTool::IndexView::CreateByScrollView(GetScrollView(root, "scroll"), "panel",
                                                     std::size(planets), fill, true);
    if (!view_) return;
    view_->ForEachPage([&](Widget* page, int index) {
        Widget* image = FindWidget(page, "img_planet");
        if (!image) return;
        // Lets a colour set on the image reach its children too, the effect among them.
        image->setCascadeColorEnabled(true);
        CAppXae* planet = PlayEffect(image, planets[index].effect, "planet", 0, true);
        // The effect sits on the image's anchor point, so that it stays centred there when
        // UpdateView scales the image. Its negative order draws it behind the image's own picture.
        planet->setPosition(image->getAnchorPointInPoints());
        planet->setLocalZOrder(-1);
    });
    CCarousel* carousel = CCarousel::Attach(view_);
    carousel->BindArrow(FindWidget(root, "button_yazi_1"), FindWidget(root, "panel_touch_1"), -1);
    carousel->BindArrow(FindWidget(root, "button_yazi_2"), FindWidget(root, "panel_touch_2"), 1);
}

// The one at the side is small and dim.
void CHomeQuest::UpdateView(Layout*, Time) {
    if (!view_) return;
    for (auto& page : view_->getChildren()) {
        Widget* image = FindWidget(static_cast<Widget*>(page.get()), "img_planet");
        if (!image) continue;
        // Distance 0 gives nearness 1, size 1 and light 255; distance 1 gives size 0.4 and light
        // 102. Halfway the sine is about 0.707, so the size is about 0.82 and the light 210: the
        // curve stays near full size around the middle and falls faster towards the side.
        const float nearness = 1 - view_->DistanceOf(page.get());
        const float size = std::sin(nearness * std::numbers::pi_v<float> / 2) * 0.6f + 0.4f;
        const auto light = static_cast<uint8_t>(size * 255);
        image->setScale(size);
        // The child is the effect that BuildView played under this name; the two names must stay
        // the same.
        for (Node* node : {static_cast<Node*>(image), image->getChildByName("planet")}) {
            node->setOpacity(light);
            node->setColor({light, light, light});
        }
    }
}
