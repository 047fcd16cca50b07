// The presents that wait for the player, and those that he has received.
#include "game/app/base/time/dates.h"
#include "game/data/master/string_param.h"
#include "game/gacha/presents/presents.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/list/menu_selection.h"
#include "game/menu/menu_trait.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/layout/text.h"

namespace {

// Lists the presents that can be received now. CollectRecords takes a snapshot into presents_, and
// BuildProductPanel and BuildOtherLayout read that snapshot, so the panels, the count and the
// notice for an empty list agree with each other. Receiving is left to "menu_presentobserver",
// which gets either one present or the order to take all.
class CPresentTop : public TMenuSelection<tPresentData> {
public:
    bool Initialize(Ref*) override {
        CGlobalMenuManager::ChangeAnime(CGlobalMenuManager::eChangeAnime::ShowAll);
        return true;
    }
    void ReInitialize(Ref* param) override {
        TMenuSelection::ReInitialize(param);
        CGlobalMenuManager::ChangeAnime(CGlobalMenuManager::eChangeAnime::ShowAll);
    }

private:
    const char* GetJsonPath() const override { return "UI/present_top_2.json"; }

    // The count returned here bounds the index given to BuildProductPanel, so it must be the size
    // of the same vector that the panels read.
    unsigned CollectRecords(Time now) override {
        presents_ = nsPresent::SelectRecords(now);
        return presents_.size();
    }

    // Remembers the scale of the name in the model. BuildProductPanel works from this value and
    // not from the panel's current scale, so filling a panel again doesn't shrink its name twice.
    void PresetProductPanel(Layout* model) override {
        if (TextBMFont* name = CAppUIUtil::GetText(model, "txt_item_name")) nameScale_ = name->getScale();
    }

    void BuildProductPanel(Layout* panel, unsigned index) override {
        constexpr float kLongestName = 23;  // in bytes
        const tPresentData& present = presents_[index];
        // Names of up to 23 bytes keep the model's scale and longer ones shrink in proportion: 46
        // bytes give half of it. The max keeps short names from growing and an empty one from
        // dividing by zero.
        if (TextBMFont* name = nsPresent::ShowContent(panel, present, "txt_num"))
            name->setScale(nameScale_ * kLongestName /
                           std::max<float>(name->getString().size(), kLongestName));
        CAppUIUtil::SetText(panel, "txt_subject", present.subject);
        CAppUIUtil::SetText(panel, "txt_date_get", CAppTool::time_t2str(present.rtValue, /*dateOnly=*/true));
        // A present in the state kHidesItsTerm passes false here; its remaining time is worked out
        // all the same.
        CMenuTrait::ShowRemaining(CAppUIUtil::GetText(panel, "txt_date_time"),
                                  present.state != nsPresent::kHidesItsTerm,
                                  nsPresent::RemainingTime(present, CGameTool::NowTime()));
        // The present is captured by value, because presents_ is replaced whenever the records are
        // collected again. The id goes into the box before the push, so it is in place when the
        // observer starts.
        CAppUIUtil::OnTap(panel, "button_get", Se::Decide, [this, present] {
            tPresentBox::Instance().sendPresentId = present.presentId;
            PushScene("menu_presentobserver", false, CPresentReceiptParam::create(present));
        });
    }

    void BuildOtherLayout(Layout* layout) override {
        std::string capacity = std::to_string(tConstParam::Value("presentStockMax", 1));
        // The number before the capacity counts only what SelectRecords let through, not
        // everything that tPresentBox holds.
        CStringTrait::SetValue(CAppUIUtil::GetText(layout, "txt_possess_num1"),
                               tStringParam::ValueWithFormat("gPresentMenu_Fraction",
                                                             std::to_string(presents_.size()), capacity));
        OnTap("button_receive", Se::Decide, [this] {
            RefreshProductPanel(0, 0);
            // The present stays blank, since the observer doesn't read it when "all" is set.
            PushScene("menu_presentobserver", false,
                      CPresentReceiptParam::create(tPresentData{}, /*all=*/true));
        });
        CAppUIUtil::SetButtonStateGray(GetButton("button_receive"), !presents_.empty());
        OnTap("button_history", Se::Decide, [this] { PushScene("presenthistory_t"); });
        ShowWidget("img_txtfrm", presents_.empty());
    }

    std::vector<tPresentData> presents_;
    float nameScale_ = 1;
};

// Lists what has been received, from a copy of the box's history. Unlike CPresentTop it filters by
// neither state nor time, and its panels offer nothing to tap.
class CPresentHistory : public TMenuSelection<tPresentData> {
    const char* GetJsonPath() const override { return "UI/present_history_2.json"; }

    unsigned CollectRecords(Time) override {
        history_ = tPresentBox::Instance().history;
        return history_.size();
    }

    // Long names shrink with each byte.
    static float NameScale(size_t bytes) {
        constexpr size_t kShortName = 18;
        // Up to 18 bytes the scale is 0.85. Beyond that the factor starts at 0.9 and loses 0.02 a
        // byte: 28 bytes give 0.85 * 0.7 = 0.595. From 38 bytes on it stays at 0.85 * 0.5 = 0.425.
        // The subtraction is unsigned, so it must stay behind the test for short names.
        return 0.85f * (bytes <= kShortName ? 1 : std::max(0.9f - 0.02f * (bytes - kShortName), 0.5f));
    }

    void BuildProductPanel(Layout* panel, unsigned index) override {
        const tPresentData& present = history_[index];
        if (TextBMFont* name = nsPresent::ShowContent(panel, present, "txt_num"))
            name->setScale(NameScale(name->getString().size()));
        CAppUIUtil::SetText(panel, "txt_subject", present.subject);
        CAppUIUtil::SetText(panel, "txt_get_date", CAppTool::time_t2str(present.rtValue, /*dateOnly=*/true));
        CAppUIUtil::SetText(panel, "txt_receive_date",
                            CAppTool::Date2Str(CAppTool::Date(present.receiveTime)));
    }

    void BuildOtherLayout(Layout*) override { ShowWidget("img_txtfrm", history_.empty()); }

    std::vector<tPresentData> history_;
};

const CSceneFactoryMethod kScenes[] = {
    {"menu_presenttop", SceneOf<CPresentTop>},
    {"menu_presenthistory", SceneOf<CPresentHistory>},
};

}  // namespace
