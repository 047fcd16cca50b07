/*
 * Fills the parts that a list panel and the mission dialog have in common. PresetProgress prepares
 * the bar once, and ShowProgress and ShowReward then write the values of one mission into it and
 * its neighbours.
 */
#include "game/title/mission/mission_widgets.h"

#include "game/app/base/text/text_format.h"
#include "game/data/rules/products.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/text.h"
#include "game/ui/widget/item_panel.h"
#include "game/ui/widget/rounded_bar.h"
#include "game/ui/widget/thing_panels.h"

namespace nsMenu::nsMission {

void PresetProgress(Widget* panel) {
    if (LoadingBar* bar = CAppUIUtil::GetLoadingBar(panel, "img_bar"))
        nsUIRoundedLoadingBar::TexturePreset_01(UIRoundedLoadingBar::create(bar, true));
}

void ShowProgress(Widget* panel, const tMissionOne& entry) {
    if (LoadingBar* bar = CAppUIUtil::GetLoadingBar(panel, "img_bar")) bar->setPercent(entry.ProgressRate());
    // Needs an entry with a step, although ProgressRate above would accept one without.
    const int target = entry.step->complete;
    // Progress beyond the target is capped in the text: 12 of 10 reads "10 / 10".
    CAppUIUtil::SetText(panel, "txt_num",
                        FormatText("%u / %u", std::min(entry.progress->progress, target), target));
}

void ShowReward(Widget* panel, const tMissionParam& step, const char* icon, const char* countPanel) {
    CThingPanel::SetIcon(panel, icon, step.rewardId);
    CGameTool::ItemPanel::SetCount(panel, "txt_kake", step.rewardCnt);
    // The count is written either way; only its panel is hidden.
    CAppUIUtil::Show(CAppUIUtil::GetWidget(panel, countPanel), CShopTrait::HasQuantity(step.rewardId));
}

}  // namespace nsMenu::nsMission
