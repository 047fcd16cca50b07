/*
 * Builds the enemy record and the figure of a raid boss, and fills the texts, bars, icons and
 * effects around it. An unknown boss leads to an empty record or text and not to a failure. The
 * effects all go through PlayIntro, which watches the frame on each update, jumps to the loop when
 * hurried and reports once when it is reached; PlaySize builds on it and puts the digits in.
 */
#include "game/versus/raid/boss_view.h"

#include "game/app/base/text/text.h"
#include "game/battle/rules/utility.h"
#include "game/data/master/quest/enemy_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/quest/quest_worlds.h"
#include "game/data/rules/quest/raid_trait.h"
#include "game/data/user/quest/raid.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/widget/rounded_bar.h"
#include "game/ui/xae/xae_trait.h"

std::unique_ptr<tEnemyParam> CRaidTrait::CreateEnemyParam(const tRaidBossData& boss) {
    const tStageParam* stage = FindStage(boss);
    if (!stage) return std::make_unique<tEnemyParam>();
    return nsBattle::nsUtility::gCreateEnemyParam(CQuestTrait::FindBossEnemyParam(stage), boss);
}

bool CRaidBossModel::init(const tRaidBossData& boss) {
    if (!CCharaMenu::init()) return false;
    enemy_ = CRaidTrait::CreateEnemyParam(boss);
    // A boss without base data leaves the figure empty, but init still succeeds, so callers get a
    // node they can place. The record is kept in enemy_ because Load receives only a bare pointer
    // to it.
    if (enemy_->FindBaseParam() && Load(enemy_.get())) Idle();
    PanelVisble(false);
    setPosition(0, 0);
    return true;
}

namespace nsRaidView {

std::string GradeText(const tRaidBossData& boss) {
    const tRaidBossParam* record = CRaidTrait::Find(boss);
    if (!record) return "";
    return FormatText(CStringTrait::Escape(tStringParam::Value("Raid.Boss.Meter.Grade")).c_str(),
                      record->stageName, CRaidTrait::RoundBossSize(boss.size));
}

UIRoundedLoadingBar* RoundedBar(Widget* layout, const char* name) {
    LoadingBar* bar = CAppUIUtil::GetLoadingBar(layout, name);
    if (auto* rounded = dynamic_cast<UIRoundedLoadingBar*>(bar)) return rounded;
    return bar ? UIRoundedLoadingBar::create(bar, /*replace=*/true) : nullptr;
}

void ShowRescuers(Widget* layout, const Records<tFriendData>& rescuers) {
    if (!layout) return;
    size_t index = 0;
    for (Node* slot : layout->search("//panel_icon_.*")) {
        // With two rescuers and five icons, the first two are filled and the other three hidden.
        // Rescuers beyond the last icon are not shown.
        slot->setVisible(index < rescuers.size());
        if (slot->isVisible())
            CImageTrait::SetData(dynamic_cast<Widget*>(slot), "img_icon", *rescuers[index++]);
    }
}

CAppXae* PlayIntro(Node* parent, const std::string& name, IsHurried isHurried, std::function<void()> onLoop) {
    if (!parent) {
        if (onLoop) onLoop();
        return nullptr;
    }
    CAppXae* effect = CXaeTrait::Create(name);
    CXaeTrait::Replace(parent, effect);
    effect->setPosition(0, 0);
    effect->Play();
    effect->SetLabelLoop("loop", "loop_end");
    effect->Loop(true);
    effect->schedule(name, [=](float) {
        const float loop = effect->LabelFrame("loop");
        // With the loop at frame 60, a tap at frame 20 jumps straight to 60, and the callback
        // follows in the same pass.
        if (isHurried() && effect->CurrentFrame() < loop) effect->CurrentFrame(loop);
        if (effect->CurrentFrame() < loop) return;
        if (onLoop) onLoop();
        effect->unschedule(name);
    });
    return effect;
}

void PlaySize(Node* parent, const std::string& family, unsigned size, IsHurried isHurried) {
    const size_t digits = std::to_string(size).size();
    if (digits < 2 || digits > 4) return;
    CImageTrait::LoadPList("effect/pack_raid_number.plist");
    // The number of digits picks the effect: 120 has three, so it takes the second letter, "_b".
    CAppXae* effect = PlayIntro(parent, family + "_" + "abc"[digits - 2], std::move(isHurried));
    // Goes from the last digit to the first, and the name grows by a zero each time: 120 puts 0 in
    // "boss_size_1", 2 in "boss_size_10" and 1 in "boss_size_100".
    for (std::string place = "boss_size_1"; size > 0; size /= 10, place += '0')
        CXaeTrait::SetImagePath(effect, place, FormatText("boss_size_%d.png", size % 10));
}

}  // namespace nsRaidView
