// "menu_resultspecialreward": the stage's three stars, its reward for having all of them, and what luck has
// brought besides. Nothing of it can be skipped.
#include "engine/action/actions.h"
#include "game/app/base/text/text_format.h"
#include "game/app/base/time/dates.h"
#include "game/app/stage/nodes.h"
#include "game/chara/helper.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/user/quest/quest.h"
#include "game/menu/scene_wrappers.h"
#include "game/quest/result/result_module.h"
#include "game/quest/result/reward_look.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/text.h"
#include "game/ui/widget/item_panel.h"
#include "game/ui/xae/xae_trait.h"

namespace {

namespace UI = CAppUIUtil;

// The quest's three scores hold these values. A star met before is shown from the start, one met
// now lights up in a step of its own.
enum eCriterion { kNotMet, kMetNow, kMetBefore };

class CResultSpecialReward : public CResultModule {
    const char* GetJsonPath() const override { return "UI/result_complete_2.json"; }
    void BuildView(Layout* layout, Time now) override;
    void BuildCriteriaView(const std::array<int, 3>& criteria, const tStageParam& stage);
    void BuildCompleteView(const tQuestGameData& quest, bool acquired);
    void BuildBonusWidget(Widget* window, const tQuestLuckBonus& bonus);
    void LightStar(Widget* star, bool isLast);
    void UncoverReward();
    void RevealBonus(Widget* window, const tRewardLook& look);
};

// Adds the steps in the order in which they are seen: the stars met now, the uncovering of the
// reward, then one step for each bonus that has a reward. Moving a call moves its part of the
// show.
void CResultSpecialReward::BuildView(Layout* layout, Time) {
    const tQuestGameData& quest = tQuestGameData::Instance();
    const std::array criteria{quest.score1, quest.score2, quest.score3};
    // With {kMetBefore, kMetNow, kMetBefore} completed is true and acquired false, so the reward
    // is uncovered now. With three times kMetBefore both are true, and the stamp is there from the
    // start without a step.
    bool completed = std::ranges::count(criteria, kNotMet) == 0;
    bool acquired = std::ranges::count(criteria, kMetBefore) == std::ssize(criteria);

    BuildTitleView(layout);
    if (auto* stage = quest.FindStage()) BuildCriteriaView(criteria, *stage);
    BuildCompleteView(quest, acquired);
    if (completed && !acquired) AddStep([this] { UncoverReward(); });
    if (Widget* area = GetWidget("panel_window_area")) {
        size_t shown = 0;
        for (Node* node : area->search("//img_window_[[:digit:]]")) {
            auto* window = dynamic_cast<Widget*>(node);
            // Windows and bonuses are paired in the order in which the search finds the windows.
            // Those left over are hidden, and bonuses beyond the last window aren't shown. A node
            // that is no widget is hidden as well, which keeps a null window out of the next line.
            node->setVisible(window && shown < quest.luckBonuses.size());
            if (node->isVisible()) BuildBonusWidget(window, quest.luckBonuses[shown++]);
        }
        area->setVisible(shown > 0);
    }
    AddCloseStep();
    BuildInteractiveView();
}

void CResultSpecialReward::BuildCriteriaView(const std::array<int, 3>& criteria, const tStageParam& stage) {
    for (auto criterion = criteria.begin(); criterion != criteria.end(); ++criterion) {
        Widget* star = GetWidget(FormatText("img_star_%d", criterion - criteria.begin() + 1).c_str());
        UI::Show(star, *criterion == kMetBefore);
        // Last means that no star after this one is met now: with {kMetNow, kMetBefore, kMetNow}
        // the first isn't the last one, the third is.
        bool isLast = std::count(criterion + 1, criteria.end(), kMetNow) == 0;
        if (star && *criterion == kMetNow) AddStep([=, this] { LightStar(star, isLast); });
    }
    using namespace CGameTool;
    // The time is put behind the caption that the layout brings, so a second call would add it
    // twice.
    SetText("txt_caption_3",
            GetText("txt_caption_3") + TimeStr(stage.speedTime, kHours | kMinutes | kSeconds));
}

// The next star begins while this one still shines; only the last one is waited for.
void CResultSpecialReward::LightStar(Widget* star, bool isLast) {
    // Both the marker and the end of the effect come here, and the copies of this lambda share one
    // flag. Only the first call gets through to Ready; a second would end a step that belongs to
    // something else. The end of the effect also covers a marker that never comes.
    auto goOn = [this, gone = std::make_shared<bool>()] {
        if (!std::exchange(*gone, true)) Ready();
    };
    CAppXae* effect = PlayEffect("effect/rf001_001.xae", star->getParent(), [star, goOn] {
        star->setVisible(true);
        goOn();
    });
    effect->SetLayerMarkerReceived([=](Node*, const std::string& marker, const Mat4&) {
        // The early marker lets the next star overlap this one, while the late one holds back
        // whatever follows the stars.
        if (marker == (isLast ? "term" : "init")) goOn();
        return false;
    });
}

void CResultSpecialReward::BuildCompleteView(const tQuestGameData& quest, bool acquired) {
    ShowWidget("panel_complete", !acquired);
    ShowWidget("img_reward_mask", !acquired);
    ShowWidget("img_reward_stamp", acquired);
    // In spite of the field's name, the id is looked up among the items.
    auto* item = tItemParam::Find(quest.resultCharaId.c_str());
    ShowWidget("panel_reward", item != nullptr);
    if (!item) return;
    CImageTrait::LoadData(GetRoot(), "img_reward_icon", item->GetIconPath());
    CGameTool::ItemPanel::SetCount(GetRoot(), "txt_reward_num", quest.resultCharaNum);
}

// Two effects one after the other, the second started by the end of the first. Only the end of the
// second sets the stamp and ends the step. The mask fades alongside and nothing waits for it.
void CResultSpecialReward::UncoverReward() {
    if (Widget* mask = GetWidget("img_reward_mask")) mask->runAction(FadeOut::create(0.5f));
    PlayEffect("effect/rf001_002.xae", GetWidget("panel_complete"), [this] {
        PlayEffect("effect/lf002_001.xae", GetWidget("panel_reward_effect"), [this] {
            ShowWidget("img_reward_stamp", true);
            Ready();
        });
    });
}

void CResultSpecialReward::BuildBonusWidget(Widget* window, const tQuestLuckBonus& bonus) {
    CAppTool::SetCascadeOpacityEnabled(window, true);
    UI::SetText(window, "txt_name", bonus.name);
    if (auto* chara = tCharaParam::Find(bonus.chara.c_str())) {
        CImageTrait::LoadData(window, "img_icon_1", chara->GetIconPath());
        nsCharaHelper::SetLuckTxt(UI::GetText(window, "txt_luck_num"), bonus.luck, chara);
    }
    // The count stays hidden until RevealBonus, which brings it in only for a reward that is
    // counted.
    UI::Show(window, "txt_item_num", false);
    UI::Show(window, "img_textframe", false);
    UI::Show(window, "img_icon_2", !bonus.rewards.empty());
    // No reward, no step: the window then shows just the name, the character and the luck.
    if (bonus.rewards.empty()) return;
    CGameTool::ItemPanel::SetCount(window, "txt_item_num", bonus.rewards[0].num);
    // Only the first reward of a bonus is shown. Its look is kept in the step, since the step runs
    // after this method has returned.
    AddStep([this, window, look = LookOf(bonus.rewards[0])] { RevealBonus(window, look); });
}

void CResultSpecialReward::RevealBonus(Widget* window, const tRewardLook& look) {
    constexpr float kFadeSeconds = 0.2f;
    CAppXae* effect = PlayEffect("effect/rf001_005.xae", UI::GetWidget(window, "panel_effect_2"), [=, this] {
        CImageTrait::LoadData(window, "img_icon_2", look.icon);
        // Without a count there is nothing to fade in, so the step ends with the effect.
        if (!look.isCounted) return Ready();
        for (auto* name : {"img_textframe", "txt_item_num"}) {
            Widget* part = UI::Show(window, name, true);
            if (part) part->setOpacity(0);
            if (part) part->runAction(FadeIn::create(kFadeSeconds));
        }
        // Waits as long as the two parts take to fade in, so the next window doesn't begin over
        // them.
        runAction(Sequence::create({Wait::create(kFadeSeconds), Call::create([this] { Ready(); })}));
    });
    CXaeTrait::SetImagePath(effect, "image", look.image);
    CXaeTrait::SetImagePath(effect, "icon", look.icon);
}

const CSceneFactoryMethod kScene("menu_resultspecialreward", SceneOf<CResultSpecialReward>);

}  // namespace
