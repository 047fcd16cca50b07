// The parts that show an alien's numbers. One that has grown is green, and says for a moment by how much.
#include "engine/action/actions.h"
#include "game/app/base/text/texts.h"
#include "game/chara/detail/part.h"
#include "game/chara/detail/personality_chart.h"
#include "game/chara/dialog_slot.h"
#include "game/chara/growth/care_rules.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/labels.h"
#include "game/menu/point_row.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/text.h"
#include "game/ui/touch/long_tap.h"
#include "game/ui/widget/rounded_bar.h"
#include "game/ui/xae/xae_manager.h"
#include "game/ui/xae/xae_trait.h"

using namespace CAppUIUtil;

namespace nsCharaParts {
namespace {

// White means equal to `original`; any difference gives green, a lower value included.
void showValue(TextBMFont* text, int value, int original) {
    if (!text) return;
    text->setString(std::to_string(value));
    text->setColor(value == original ? Color3::kWhite : Color3{143, 240, 122});
}

// `model` is a hidden text, of which a copy hops once.
void showRise(TextBMFont* model, int64_t rise) {
    constexpr float kSeconds = 0.5f;
    if (!model || rise <= 0) return;
    // The copy does the moving, so the hidden model stays unchanged for the next rise. It fades in
    // while it hops 5 units up and back, then removes itself. Zero and negative rises show
    // nothing.
    auto* text = static_cast<TextBMFont*>(model->clone());
    text->setName("txt_rise");
    text->setString(FormatText("+%d", rise));
    text->setVisible(true);
    text->setOpacity(0);
    model->getParent()->addChild(text);
    text->runAction(
        Sequence::create({Spawn::create({FadeIn::create(kSeconds), JumpBy::create(kSeconds, {}, 5, 1)}),
                          RemoveSelf::create()}));
}

// What exceeds the maximum fills a second bar over the first.
class CStatusBar {
public:
    void Init(Widget* gauge, const char* maximumName) {
        gauge_ = gauge;
        // At least 1, because Update divides by it. It is kept as a float, so that division keeps
        // its fraction.
        maximum_ = std::max(1u, tConstParam::Value(maximumName, 1));
        SetVisible(gauge, "txt_plus", false);
        for (int lap = 0; lap < kLaps; ++lap) {
            bars_[lap] =
                UIRoundedLoadingBar::create(GetLoadingBar(gauge, FormatText("bar_%d", lap + 1)), true);
        }
    }

    void Update(int value, int original, bool showsRise) {
        for (int lap = 0; lap < kLaps; ++lap) {
            // Each lap shows its own share of the value. With a maximum of 1000, a value of 1300
            // gives 130 for the first bar, cut to 100, and 30 for the second. From 2000 on both
            // are full.
            float percent = std::clamp((value / maximum_ - lap) * 100, 0.0f, 100.0f);
            if (bars_[lap]) bars_[lap]->setPercent(percent);
            CAppUIUtil::Show(bars_[lap], percent > 0);
        }
        showValue(GetText(gauge_, "txt_1"), value, original);
        // The rise is counted from the value last shown. That starts at 0, so the first update
        // must not ask for a rise, or the whole value would appear as one. The wider type keeps
        // the difference of two ints from overflowing.
        if (showsRise) showRise(GetText(gauge_, "txt_plus"), int64_t{value} - shown_);
        shown_ = value;
    }

private:
    static constexpr int kLaps = 2;

    Widget* gauge_ = nullptr;
    UIRoundedLoadingBar* bars_[kLaps]{};
    float maximum_ = 1;
    int shown_ = 0;
};

// Level, hit points, strength, attack range and the lights for awakenings. The type given to
// ReInit decides how new numbers arrive: at once for a refresh, with a hop for a level-up, and
// after the last light for an awakening.
class CPartsMainStatus : public CCharaDetailPartsUI {
public:
    void Init() override {
        hitPoints_.Init(GetWidget(Root(), "img_bar_hp"), "maxHP");
        strength_.Init(GetWidget(Root(), "img_bar_power"), "maxAttack");
        // The bars must be set up by now, as this fills them. A refresh doesn't touch the lights,
        // which are only set up further down.
        ReInit(kRefresh);

        auto* record = Chara().FindParam();
        if (!record) return;
        ImageView* kind = SetImageAuto(Root(), "img_widerange", Status().GetAttackRangeIconPath());
        // Both texts are named "txt_product", so each is looked up inside its own picture and not
        // from the root.
        SetText(kind, "txt_product", CGameTool::AttackDistanceToString(record));
        SetText(GetWidget(Root(), "img_distance"), "txt_product", CGameTool::AttackRangeToString(record));
        // Only the last stage of an evolution has places for lights; earlier stages get none.
        bool isLast = record->FindLastEvolveCharaParam() == record;
        awakenings_.Init(GetWidget(Root(), "img_board_status"), isLast ? nsChara::AwakeMax(record) : 0);
        awakenings_.Update(Status().Awake());
    }

    void ReInit(eUpdateType type) override {
        UpdateLevel();
        // The old numbers stay until the last light has been lit, so that the rise can be seen
        // then.
        if (type == kAwakened) return PlayAwakenings();
        // A level-up that reaches the limit changes the numbers without a hop.
        UpdateStatus(type == kLevelUp && Status().Level() < Status().LevelLimit());
    }

private:
    void UpdateLevel() {
        const CCharaOriginalStatus& status = Status();
        const char* format =
            status.Level() >= status.LevelLimit() ? "Lv.$c{YELLOW}%d$c{WHITE}/%d" : "Lv.%d/%d";
        // The added levels count on both sides but not in the test for yellow. Level 50 of 50 with
        // 5 added reads 55/55 in yellow; 49 of 50 reads 54/55 in white.
        SetText(Root(), "txt_lv",
                FormatText(format, status.Level() + status.AddedLevel(),
                           status.LevelLimit() + status.AddedLevel()),
                true);
    }

    void UpdateStatus(bool showsRise) {
        const CCharaOriginalStatus& status = Status();
        hitPoints_.Update(status.HitPoint_Final(), status.HitPoint_Original(), showsRise);
        // The original strength is the points of one attack times the number of attacks, to match
        // the final value that it is compared with.
        strength_.Update(status.Strength_Final(),
                         status.AttackPoint_Original() * status.AttackCount_Original(), showsRise);
    }

    // One new light after the other; the numbers rise with the last.
    void PlayAwakenings() {
        int last = std::min(Status().Awake(), nsChara::AwakeMax(Chara().FindParam()));
        // A sequence still under way is dropped and planned again from the lights that are already
        // lit. Otherwise two sequences would light the same places.
        stopAllActions();
        // With no new light there is no effect to wait for, so lights and numbers are set at once.
        if (awakenings_.Count() >= last) {
            awakenings_.Update(last);
            return UpdateStatus(false);
        }
        Sequence::Steps steps;
        // With 1 light lit and 3 awakenings, steps 2 and 3 start 0.2 seconds apart, and step 3
        // brings the numbers.
        for (int step = awakenings_.Count() + 1; step <= last; ++step)
            steps.insert(steps.end(), {Call::create([this, step, last] { Light(step, step == last); }),
                                       Wait::create(0.2f)});
        runAction(Sequence::create(steps));
    }

    void Light(int step, bool isLast) {
        // This is handed over twice, for the marker in the effect and for its end, so it has to
        // bear a second run. The count then stays as it is, and the rise is 0 because the bars
        // already hold the new value.
        auto finish = [this, step, isLast] {
            // Effects overlap, and one may report after a later one. The larger count wins, so no
            // light goes out again.
            awakenings_.Update(std::max(step, awakenings_.Count()));
            if (isLast) UpdateStatus(true);
        };
        ImageView* light = awakenings_.Point(step - 1);
        // Steps count from 1, lights from 0. Without a picture the step is finished at once, so
        // that the last one still brings the numbers.
        if (!light) return finish();
        auto atMarker = [finish](Node*, const std::string&, const Mat4&) {
            finish();
            return true;
        };
        Size size = light->getContentSize();
        CAppXae* effect = CAppXaeManager::Create(
            "kf001_003", light, {.position = {size.width / 2, size.height / 2}, .end = finish});
        effect->SetLayerMarkerReceived(CXaeTrait::CreateMarkerEvent({{"st_up", atMarker}}));
    }

    CStatusBar hitPoints_, strength_;
    CAwakeCountUI awakenings_;
};

// Size, motivation and movement, by turns with the meals that went into each. Holding the chart offers to
// undo them.
class CPartsOtherStatus : public CCharaDetailPartsUI {
public:
    void Init() override {
        for (unsigned kind = 0; kind < kKinds; ++kind) {
            SetVisible(Root(), kWidgets[kind].rise, false);
            // The present values count as already shown, so opening the screen shows no rise.
            shown_[kind] = Value(kind);
        }
        SetText(GetWidget(Root(), "img_tyokin"), "txt_product",
                tCharaParam::CalcGoldRateString(Chara().charaId.c_str()));
        chart_ = nsCharaHelper::InitRaderChart(Root(), "panel_rct", Status());
        if (Detail().Has(tCharaDetail::kMayResetFood))
            LongTapEvent2(0.5f, GetWidget(Root(), "img_frm_rct1"), nullptr,
                          WithSound(Se::Decide, [this] { AskToReset(false); }));
        ReInit(kRefresh);
    }

    void ReInit(eUpdateType) override {
        constexpr float kSeconds = 3;
        if (chart_) chart_->SetStatus(Status());
        ShowValues();
        // Without this the old cycle would run on beside the new one, and the texts would change
        // at uneven times.
        stopAllActions();
        // ShowValues has just run, so the cycle begins with a wait: 3 seconds of values, 3 of
        // meals, then values again.
        runAction(RepeatForever::create(
            Sequence::create({Wait::create(kSeconds), Call::create([this] { ShowMeals(); }),
                              Wait::create(kSeconds), Call::create([this] { ShowValues(); })})));
    }

    bool KeyBack() override { return dialog_.KeyBack(); }

private:
    static constexpr unsigned kKinds = 3;
    static constexpr struct {
        const char *value, *rise, *meal;
    } kWidgets[kKinds] = {{"txt_drive_num", "txt_drive_plus", "img_drive_meal"},
                          {"txt_serious_num", "txt_serious_plus", "img_serious_meal"},
                          {"txt_lively_num", "txt_lively_plus", "img_lively_meal"}};

    int Value(unsigned kind) const {
        // Kind 0 is the size, which isn't part of the personality. Kinds 1 and 2 serve directly as
        // personality numbers, so the order of kWidgets matters.
        return kind == 0 ? Status().Size_Final() : Status().Personality().CalcPersonality(kind);
    }

    void ShowValues() {
        for (unsigned kind = 0; kind < kKinds; ++kind) {
            SetVisible(Root(), kWidgets[kind].meal, false);
            int born = kind == 0 ? Status().Param().Size() : Status().Personality().Original(kind);
            showValue(GetText(Root(), kWidgets[kind].value), Value(kind), born);
            // The exchange gives the value shown before and stores the new one. From 40 to 43
            // shows +3 once; when the cycle comes round again the difference is 0 and nothing
            // hops.
            showRise(GetText(Root(), kWidgets[kind].rise),
                     int64_t{Value(kind)} - std::exchange(shown_[kind], Value(kind)));
        }
    }

    void ShowMeals() {
        for (unsigned kind = 0; kind < kKinds; ++kind) {
            SetVisible(Root(), kWidgets[kind].meal, true);
            SetText(Root(), kWidgets[kind].value,
                    tStringParam::ValueWithFormat("Count", Status().Personality().Food(kind)));
            // The count of meals uses the same text as the value, which may have left it green.
            SetColor(Root(), kWidgets[kind].value, Color3::kWhite);
        }
    }

    // Asks twice. The answers change places, so that tapping on resets nothing.
    void AskToReset(bool again) {
        // The slot holds one dialog. The second question comes from a Choice function, which runs
        // after the first dialog has closed.
        CCommonDialog* dialog = dialog_.Open("UI/dialog_common_double.json");
        const char* detail =
            tStringParam::Value(again ? "CharaDetail_Reset_Remind" : "CharaDetail_Reset_Ever");
        SetText(dialog->GetRoot(), "txt_main",
                tStringParam::ValueWithFormat("CharaDetail_Reset_Check", detail), true);
        auto dress = [&](int button, const char* caption, const char* picture) {
            SetText(dialog->GetRoot(), button, caption);
            SetButtonImageAuto(GetButton(dialog->GetRoot(), button), picture);
        };
        // The first time OK is button 1 and Cancel button 2, the second time the reverse.
        // Captions, pictures and actions all follow these two numbers, so they can't drift apart.
        int yes = again ? 2 : 1, no = again ? 1 : 2;
        dress(yes, gCommonText_OK, "btn04.png");
        dress(no, tStringParam::Value("Cancel"), "btn01.png");
        dialog_.Choice(yes, Se::Decide, [this, again] { again ? Actions().resetFood() : AskToReset(true); });
        dialog_.Choice(no, Se::Cancel);
    }

    int shown_[kKinds]{};
    CCharaPersonalRadarChart* chart_ = nullptr;
    CDialogSlot dialog_;
};

}  // namespace

CCharaDetailPartsUI* MakePartsMainStatus() { return makeRef<CPartsMainStatus>(); }
CCharaDetailPartsUI* MakePartsOtherStatus() { return makeRef<CPartsOtherStatus>(); }

}  // namespace nsCharaParts
