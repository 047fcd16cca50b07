// "menu_resultreward": the gold counts up, then the rewards slide in one by one and eggs hatch. A tap after
// that opens whatever else the quest has brought ("menu_resultscheduler"), and then this screen goes too.
#include "engine/action/actions.h"
#include "game/app/sound/sound.h"
#include "game/app/stage/nodes.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/user/quest/quest.h"
#include "game/menu/routes/detail_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/quest/result/result_module.h"
#include "game/quest/result/result_params.h"
#include "game/quest/result/reward_look.h"
#include "game/ui/layout/image_trait.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/layout/text.h"
#include "game/ui/list/scroll_list.h"
#include "game/ui/touch/long_tap.h"
#include "game/ui/widget/item_panel.h"
#include "game/ui/xae/xae_trait.h"

namespace {

namespace UI = CAppUIUtil;

constexpr float kSecondsADigit = 0.2f, kSlideSeconds = 0.6f, kScrollSeconds = 0.5f;

class CResultReward : public CResultModule {
public:
    // The flag tells the return from the scheduler apart from other returns. The detail of an
    // alien and the scene of a new one are opened from here too, and after those leaving_ is still
    // false, so the screen stays.
    void ReInitialize(Ref* param) override {
        CResultModule::ReInitialize(param);
        if (leaving_) PopScene(/*animated=*/false);
    }

private:
    const char* GetJsonPath() const override { return "UI/result_reward_2.json"; }
    void BuildView(Layout* layout, Time now) override;
    void BuildGoldView(Widget* frame, unsigned gold);
    void BuildRewardView(Widget* frame, const std::vector<tRewardData>& rewards);
    void BuildRewardPanel(Widget* panel, const tRewardData& reward, const tRewardLook& look);
    void Reveal(Widget* panel, Done then);
    void Hatch(Widget* panel, const tRewardData& reward, const tRewardLook& look, Done then);
    bool FocusRewardView(unsigned index);

    ScrollView* list_ = nullptr;  // in the layout
    unsigned columns_ = 1, visibleRows_ = 0, rows_ = 0;
    bool leaving_ = false;
};

// The order of the calls is the order of the show: the gold adds its count first, then each reward
// adds a step. The steps stand between AddSkipStep and AddReleaseStep, so whatever is added later
// has to keep to its side of these two.
void CResultReward::BuildView(Layout* layout, Time) {
    const tQuestGameData& quest = tQuestGameData::Instance();
    OnTap("panel_touch_area", Se::Tap, [this] {
        leaving_ = true;
        PushScene("menu_resultscheduler");
    });
    BuildTitleView(layout);
    AddSkipStep();
    if (Widget* frame = GetWidget("img_undfrm_1")) BuildGoldView(frame, quest.gold);
    if (Widget* frame = GetWidget("img_undfrm_3")) BuildRewardView(frame, quest.rewards);
    AddReleaseStep();
    BuildInteractiveView();
}

void CResultReward::BuildGoldView(Widget* frame, unsigned gold) {
    auto show = [frame](unsigned value) {
        UI::SetText(frame, "txt_gold_num", CStringTrait::ConvertWithComma(value));
    };
    show(0);
    // The length of the count follows the number of digits, not the sum: 12500 has five and takes
    // 1.0 second, 99 takes 0.4.
    double seconds = kSecondsADigit * std::to_string(gold).size();
    // True means that the count is over. The time lies behind a shared pointer because the lambda
    // can't change its own captures, and copies of it must go on from the same time.
    auto count = [=, elapsed = std::make_shared<double>()](float time) {
        if (gold == 0 || *elapsed >= seconds) return true;
        // With 12500 gold and 0.25 of 1.0 second gone this gives 3125. The fraction stays below 1,
        // so the full sum never comes from here. The first call gives 0, which is shown without
        // the sound.
        unsigned value = gold * (*elapsed / seconds);
        show(value);
        if (value != 0) gPlaySE("se_011_count_up");
        *elapsed += time;
        return false;
    };
    // The count stops short of the sum, so the exact number is put in at the end.
    AddCount(count, [=] { show(gold); });
}

void CResultReward::BuildRewardView(Widget* frame, const std::vector<tRewardData>& rewards) {
    list_ = UI::GetScrollView(frame, "scroll");
    Layout* model = UI::GetLayout(frame, "panel_1");
    // Without the list or its model no step is added, so the steps further down can rely on list_.
    if (!list_ || !model) return;
    UI::Show(frame, "txt_none", rewards.empty());
    Size view = list_->getContentSize(), cell = model->getContentSize();
    // At least one column, since FocusRewardView divides by it. A view 640 wide with cells of 150
    // gives 4.
    columns_ = std::max(view.width / std::max(cell.width, 1.0f), 1.0f);
    visibleRows_ = view.height / std::max(cell.height, 1.0f);
    // Rounded up, so that a row begun counts as a row: 9 rewards in 4 columns make (9 + 3) / 4 =
    // 3.
    rows_ = (rewards.size() + columns_ - 1) / columns_;
    UI::Show(frame, "img_chest", !rewards.empty() && rows_ < visibleRows_);  // below the rewards
    UI::ScrollForcus(list_, true, 20);

    std::vector<Widget*> cells =
        UI::CreateList2(list_, model, rewards.size(), UI::GetSlider(frame, "slider_1"));
    for (unsigned i = 0; i < cells.size(); ++i) {
        cells[i]->setTag(i);
        Widget* panel = UI::GetWidget(cells[i], "panel_anim_node");
        if (!panel) continue;
        tRewardLook look = LookOf(rewards[i]);
        BuildRewardPanel(panel, rewards[i], look);
        // What ends the step of every reward: Ready lets the next one begin. If that one starts a
        // row out of view, the list scrolls first and Ready waits until it has come to rest, or
        // the panel would slide in unseen.
        Done next = [this, i, panel] {
            gPlaySE("se_007_get_normal");
            Widget* badge = UI::GetWidget(panel, "img_new_badge");
            if (badge && badge->getNumberOfRunningActions() == 0) badge->setVisible(false);
            if (!FocusRewardView(i + 1)) return Ready();
            runAction(Sequence::create({Wait::create(kScrollSeconds), Call::create([this] { Ready(); })}));
        };
        // An alien hatches between sliding in and the usual end. The capture is made before the
        // assignment, so the inner next is still the function from above and doesn't call itself.
        // The reward and its look are copied because the step runs long after this method.
        if (look.chara) next = [=, this, reward = rewards[i]] { Hatch(panel, reward, look, next); };
        AddStep([=, this] { Reveal(panel, next); });
    }
}

// Puts the panel into the state before its step: hidden, and with the egg in place of an alien,
// which Hatch swaps for the alien's icon. The badge for something new is left off aliens, as Hatch
// opens a scene of its own for those.
void CResultReward::BuildRewardPanel(Widget* panel, const tRewardData& reward, const tRewardLook& look) {
    panel->setVisible(false);
    CImageTrait::LoadData(panel, "img_icon", look.chara ? look.egg : look.icon);
    for (auto* name : {"img_textframe_1", "txt_item_num"}) UI::Show(panel, name, look.isCounted);
    CGameTool::ItemPanel::SetCount(panel, "txt_item_num", reward.num);
    UI::Show(panel, "img_first_badge", reward.rtValue == tRewardData::kFirstClear);
    UI::Show(panel, "img_clear_badge", reward.rtValue == tRewardData::kClear);
    UI::Show(panel, "img_new_badge", reward.isNew && !look.chara);
    if (!look.chara) return;
    auto showDetail = [chara = look.chara] { CGameTool::Scene::PushCharaDetail_Result(*chara); };
    UI::LongTapEvent2(0.5f, UI::GetWidget(panel, "img_icon"), nullptr, WithSound(Se::Tap, showDetail));
}

void CResultReward::Reveal(Widget* panel, Done then) {
    // A skipped reward takes the same path with a time of 0, so that `then` still runs and the
    // chain of steps isn't broken.
    float seconds = IsSkipped() ? 0 : kSlideSeconds;
    CAppTool::SetCascadeOpacityEnabled(panel, true);
    panel->setOpacity(0);
    panel->setPosition(120, 0);
    panel->setVisible(true);
    auto* slide =
        Spawn::create({Ease::create(kCubicOut, MoveTo::create(seconds, {})), FadeIn::create(seconds)});
    panel->runAction(Sequence::create({slide, Call::create(std::move(then))}));
}

void CResultReward::Hatch(Widget* panel, const tRewardData& reward, const tRewardLook& look, Done then) {
    ImageView* icon = UI::GetImage(panel, "img_icon");
    // Nothing to hatch on, but the step must still end.
    if (!icon) return then();
    icon->setVisible(false);
    // Loaded while the icon is hidden, so the alien is ready to be seen when the effect ends.
    CImageTrait::LoadData(icon, look.icon);
    CAppXae* egg = PlayEffect("effect/gc016_003.xae", icon->getParent(), [=, this] {
        icon->setVisible(true);
        if (!reward.isNew) return then();
        // For a new alien `then` is handed to the scene and not called here, so the next reward
        // waits for that scene.
        PushScene("menu_resultappear", /*animated=*/false,
                  CResultAppearParam::create(reward.slot, nullptr, then));
    });
    egg->setName("egg");
    egg->setPosition(icon->getPosition());
    CXaeTrait::SetImagePath(egg, "egg02", look.egg);
    CXaeTrait::SetImagePath(egg, "icon", look.icon);
}

// Scrolls when the panel begins a row that is out of view, and answers whether.
bool CResultReward::FocusRewardView(unsigned index) {
    // Past the first check rows_ is greater than visibleRows_, so neither subtraction goes below
    // zero and the divisor is at least 1. With 4 columns, 2 rows in view and 5 in all, index 8
    // begins row 2 and scrolls to 33.3 percent, and index 16 begins row 4 and scrolls to 100.
    // Index 9 is within a row and scrolls nothing.
    unsigned row = index / columns_;
    if (row < visibleRows_ || row >= rows_ || index % columns_ != 0) return false;
    float percent = 100.0f / (rows_ - visibleRows_) * (row - visibleRows_ + 1);
    list_->scrollToPercentVertical(percent, kScrollSeconds, /*attenuated=*/true);
    return true;
}

const CSceneFactoryMethod kScene("menu_resultreward", SceneOf<CResultReward>);

}  // namespace
