// What the main screen shows beside the aliens: the energy, a running campaign, and the guide's remark.
#include "engine/action/actions.h"
#include "game/app/stage/action_util.h"
#include "game/app/stage/nodes.h"
#include "game/app/stage/screen.h"
#include "game/breed/main/breed_main.h"
#include "game/breed/rules.h"
#include "game/data/master/event/campaign_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/chara/diridi.h"
#include "game/data/rules/player_points.h"
#include "game/data/rules/tutorial_util.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"

namespace nsMenu::nsBreed {
namespace {

constexpr int kLights = 3;
constexpr int kGuideZ = 20;
constexpr float kGuideStays = 5, kGuideFades = 0.5f;

std::string energyText(bool isFull) {
    if (isFull) return tStringParam::Value("Breed_Energy_Full");
    const Time left = CGameTool::MenuData::BreedCountRemainSec();  // the next light
    // Minutes and seconds: 125 seconds left give 2 and 5.
    return FormatText(tStringParam::Value("Next_Breed_Time"), left / 60, left % 60);
}

}  // namespace

// A light for each breeding that the energy is good for. What lies above the maximum lights them a second
// time.
void CBreedMain::Setup_BreedEnergy() {
    const int count = CGameTool::MenuData::NowBreedCount(), most = CGameTool::MenuData::MaxBreedCount();
    // litEnergy_ holds the count that the lights were last drawn for. Below the maximum the text
    // is written at every call, because the countdown moves on while the count stays the same; the
    // lights are redrawn when the count changes.
    const bool hasChanged = std::exchange(litEnergy_, count) != count;
    if (hasChanged || count < most) SetText("txt_energy_count", energyText(count > 0 && count >= most));
    if (!hasChanged) return;
    for (int i = 1; i <= kLights; ++i) {
        ImageView* light = GetImage(FormatText("img_light_%d", i));
        // With a maximum of 3 and a count of 4, light 1 is over (1 + 3 <= 4) and gets icn_eng03,
        // while lights 2 and 3 keep icn_eng02. With a count of 2, light 3 is hidden.
        const bool isOver = i + most <= count;
        CAppUIUtil::Show(light, i <= std::min(count, most) || isOver);
        CAppUIUtil::SetImageWithPList(light, isOver ? "icn_eng03.png" : "icn_eng02.png");
    }
}

void CBreedMain::Setup_Campaign() {
    if (!CTutorialUtil::IsFinished()) return;
    const Time now = CGameTool::NowTime();
    const auto campaigns = CBreedTrait::SelectRecords<tCampaignParam>(now);
    Widget* balloon = CAppUIUtil::SetVisible(front_, "img_bonus", !campaigns.empty());
    if (balloon && !campaigns.empty()) {
        balloon->setScale(1);
        CAppActionUtil::BalloonScaling(balloon, 0.8f, 1.2f);
        // When several campaigns run at once, the last record's message is the one shown.
        CAppUIUtil::SetText(balloon, "txt_bonus",
                            tStringParam::StringConvertByBR(campaigns.back()->message.c_str()));
    }
    // Done whether or not a campaign is running, but not before the tutorials are finished,
    // because of the return above.
    CBreedTrait::Memorize(now);
}

void CBreedMain::Initialize_Diridi() {
    ClearDiridiComment();
    Layout* place = CAppUIUtil::GetLayout(front_, "panel_zmr_node");
    guide_ = place ? CAppTool::pWidgetLayout("UI/home_diridi.json", 0) : nullptr;
    if (!guide_) return;
    place->addChild(guide_, kGuideZ);
    CAppUIUtil::SetText(guide_, "txt_zmr_msg", tStringParam::ValueConvertByBR("Breed_Diridi_comment"), true);
    CAppUIUtil::SetImageAuto(guide_, "img_zmr_icon", CGameTool::Diridi::GetImagePath());
    // Lets the fade below reach the text and the icon, not just the layout that holds them.
    CAppTool::SetCascadeOpacityEnabled(guide_, true);
    // Fading doesn't remove the remark: it stays under its place, invisible, until
    // ClearDiridiComment takes it away.
    guide_->runAction(Sequence::create({Wait::create(kGuideStays), FadeTo::create(kGuideFades, 0)}));
}

void CBreedMain::ClearDiridiComment() {
    // guide_ is emptied in the same step, so a second call finds nothing to remove.
    if (Layout* guide = std::exchange(guide_, nullptr)) guide->removeFromParent();
}

}  // namespace nsMenu::nsBreed
