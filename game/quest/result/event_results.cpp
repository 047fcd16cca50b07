// The dialogs after the battle of an event or of the tower: the points or the floor, then what they have
// earned.
#include "game/app/base/text/text.h"
#include "game/app/base/text/texts.h"
#include "game/app/scene/scene_factory.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/event/colosseum_param.h"
#include "game/data/master/event/event_param.h"
#include "game/data/master/event/reward_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/master/string_param.h"
#include "game/data/user/quest/quest.h"
#include "game/data/user/quest/tower.h"
#include "game/data/user/status.h"
#include "game/menu/dialog_figures.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/scene_wrappers.h"
#include "game/quest/result/result_params.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/layout/text.h"
#include "game/ui/layout/widget_trait.h"
#include "game/ui/widget/thing_panels.h"

namespace UI = CAppUIUtil;

namespace {

// What the dialogs below share: the cheering and a button that closes the dialog and then leaves
// its scene. The base depends on the template's parameter, so its members have to be reached
// through "this->".
template <class Value = std::monostate>
class TResultDialog : public TMenuDialog<Value> {
protected:
    // Somebody cheers over the event's banner.
    void CheerForEvent() {
        // A quest without a world still gets its cheer, with an empty picture path.
        const tWorldParam* event = tQuestGameData::Instance().FindWorld();
        Cheer(this->GetDialogRoot(), event ? tWorldParam::GetImagePath(event) : "");
    }
    // Without a caption the button keeps the text of its layout.
    void CloseOn(const char* button, const char* caption = nullptr) {
        if (caption) this->Text(caption, gCommonText_OK);
        UI::OnTap(this->GetDialogRoot(), button, Se::Decide,
                  [this] { this->Close([this] { this->PopScene(); }); });
    }
};

// Reads the floor at the moment of the call, from the tower's data and not from the dialog's
// parameter.
std::string WithFloor(const std::string& text) {
    return CStringTrait::Replace(text, "${階数}", std::to_string(tTowerData::Instance().CurrentFloor()));
}

// --- Points ---

// From hundredths: "+2 x", "+1.5 x", "+1.05 x".
std::string ConvertNumber(int rate) {
    // For 105 the whole part is 1, the tenths are 10 % 10 = 0 and the hundredths 5, hence "1.05".
    // For 150 the last digit is 0 and is left out, hence "1.5"; 200 has no fraction at all. The
    // zero in the tenths must be written, or 105 would read as 1.5. The rate must not be negative,
    // since the plus sign is fixed.
    std::string text = "+" + std::to_string(rate / 100);
    if (rate % 100 != 0) text += "." + std::to_string(rate / 10 % 10);
    if (rate % 10 != 0) text += std::to_string(rate % 10);
    return text + " " + gCommonText_Scale;
}

// Has two forms: a plain message when no alien brought a bonus, otherwise a larger layout that
// also lists those aliens and their rates.
class CResultBossPoint : public TResultDialog<std::string> {
    const char* GetJsonPath() const override {
        return result_.bonusCharas.empty() ? "UI/dialog_common_single.json" : "UI/result_get_02.json";
    }

    void SetUp() override {
        // Must be the same test as in GetJsonPath, because the names of the text and of the button
        // differ between the two layouts.
        bool isPlain = result_.bonusCharas.empty();
        Text(isPlain ? "txt_main" : "txt_lower",
             FormatText(tStringParam::Value("gQuestResult_Dialog_GetBossPointUpper"),
                        std::to_string(result_.added)));
        CheerForEvent();
        if (isPlain) return CloseOn("button_1", "txt_1");
        BuildCharaView();
        CloseOn("button_ok", "txt_ok");
    }

    void BuildCharaView() {
        size_t index = 0;
        // Rows without an entry are hidden, and entries after the third aren't shown.
        for (auto* name : {"panel_txt_1", "panel_txt_2", "panel_txt_3"}) {
            bool isUsed = index < result_.bonusCharas.size();
            Widget* row = UI::Show(GetDialogRoot(), name, isUsed);
            if (!isUsed) continue;
            auto& [charaId, rate] = result_.bonusCharas[index++];
            // For an unknown alien the name stays as the layout has it, while the rate is still
            // written.
            if (auto* chara = tCharaParam::Find(charaId.c_str())) UI::SetText(row, "txt_chara", chara->name);
            UI::SetText(row, "txt_num", ConvertNumber(rate));
        }
    }

    // Copied when the dialog is made and constant from then on, so the layout that was chosen and
    // the content put into it can't disagree.
    const tBossEventQuest result_ = tQuestGameData::Instance().bossEvent;
};

// Gives no layout of its own and so uses the one of the base class; the names in SetUp have to
// exist there.
class CResultChallengePoint : public TResultDialog<std::string> {
    void SetUp() override {
        Text("txt_main", FormatText(tStringParam::Value("gQuestResult_Dialog_GetChallengePointUpper"),
                                    std::to_string(tUserStatus::Instance().challengeWins)));
        CheerForEvent();
        CloseOn("button_1", "txt_1");
    }
};

class CResultTowerChallengeWin : public TResultDialog<std::string> {
    const char* GetJsonPath() const override { return "UI/event_towerchallenge_result_win.json"; }

    void SetUp() override {
        // Only the first of the wordings is used here; the floor is filled into it.
        auto variants = CStringTrait::Split(tStringParam::Value("Quest.Result.TowerChallenge.Win"), ";");
        Text("txt_main", variants.empty() ? "" : WithFloor(variants.front()));
        CheerForEvent();
        CloseOn("button_back");
    }
};

// --- Rewards: up to three, between two texts ---

class CResultEventReward : public TResultDialog<tEventRewardEntity> {
protected:
    // A subclass supplies the two texts, the upper one ready to show and the lower one as a key.
    // The rest of the dialog is the same for them.
    virtual std::string UpperText() const = 0;
    virtual const char* LowerTextKey() const = 0;

private:
    const char* GetJsonPath() const override { return "UI/result_get_01_2.json"; }

    // The parameter is a pair: its first half is text that a subclass may read for the upper line,
    // its second half the rewards.
    void SetUp() override {
        Text("txt_upper", UpperText());
        BuildIconView(given_.second);
        Text("txt_lower", tStringParam::Value(LowerTextKey()));
        CheerForEvent();
        CloseOn("button_ok", "txt_button_ok");
    }

    // Fewer than three keep to the middle.
    void BuildIconView(const CEventTrait::tRewardItems& rewards) {
        auto slots =
            CWidgetTrait::Find<Widget>(GetDialogRoot(), {"panel_icon_1", "panel_icon_2", "panel_icon_3"});
        // The places are computed from all three slots, so if one is missing the layout is left as
        // it is.
        if (std::ranges::count(slots, nullptr)) return;
        size_t count = std::min(rewards.size(), slots.size());
        // Half the way between the outer slots is the distance of neighbours. With slots at x = 0,
        // 100 and 200 that is 100: two rewards start at 100 - 50 and stand at 50 and 150, and a
        // single one stands at 100.
        Vec2 step = (slots[2]->getPosition() - slots[0]->getPosition()) * 0.5f;
        // Subtracting 1.0f makes this a float calculation; with whole unsigned numbers, a count of
        // 0 would wrap round to a huge value.
        Vec2 start = slots[1]->getPosition() - step * ((count - 1.0f) / 2);
        for (size_t i = 0; i < slots.size(); ++i) {
            slots[i]->setVisible(i < count);
            if (i >= count) continue;
            slots[i]->setPosition(start + step * static_cast<float>(i));
            CThingPanel::SetReward(slots[i], rewards[i].first, rewards[i].second, "txt_icon");
        }
    }
};

// For points reached in an event or a raid; it is given "RANKING,ACHIEVEMENT".
class CResultBossReward : public CResultEventReward {
    // The first name leads to the ranking's record, that to its achievements, and the second name
    // to the entry whose "last" is put into the text. If a link of this chain is missing, the
    // upper text stays empty and the rewards are still shown.
    std::string UpperText() const override {
        auto names = CStringTrait::Split(given_.first, ",");
        auto* record = names.size() > 1 ? tRankingRewardParam::Find(names[0].c_str()) : nullptr;
        CRewardParam* achievements = record ? record->AchievementParam() : nullptr;
        auto* entry = achievements ? achievements->Find(names[1]) : nullptr;
        if (!entry) return {};
        return FormatText(tStringParam::Value("gQuestResult_Dialog_GetBossRewardUpper"),
                          std::to_string(entry->last));
    }
    const char* LowerTextKey() const override { return "gQuestResult_Dialog_GetBossRewardLower"; }
};

// For a step; it is given its id.
class CResultChallengeReward : public CResultEventReward {
    // An unknown step leaves a gap for its name, but the sentence is still shown.
    std::string UpperText() const override {
        auto* step = tChallengeEventParam::Find(given_.first.c_str());
        return FormatText(tStringParam::Value("gQuestResult_Dialog_GetChallengeRewardUpper"),
                          step ? step->name.str() : "");
    }
    const char* LowerTextKey() const override { return "gQuestResult_Dialog_GetChallengeRewardLower"; }
};

// Takes over the lower text of the challenge and replaces the upper one, which names the floor and
// makes no use of the step's id.
class CResultTowerChallengeReward : public CResultChallengeReward {
    std::string UpperText() const override {
        return WithFloor(tStringParam::Value("Quest.Result.TowerChallenge.Reward.Upper"));
    }
};

// The scenes are opened by these names, so a change here has to be made wherever they are pushed.
const CSceneFactoryMethod kScenes[] = {
    {"menu_resultbosspoint", SceneOf<CResultBossPoint>},
    {"menu_resultchallengepoint", SceneOf<CResultChallengePoint>},
    {"menu_resultbossreward", SceneOf<CResultBossReward>},
    {"menu_resultchallengereward", SceneOf<CResultChallengeReward>},
    {"menu_resulttowerchallengewin", SceneOf<CResultTowerChallengeWin>},
    {"menu_resulttowerchallengereward", SceneOf<CResultTowerChallengeReward>},
};

}  // namespace
