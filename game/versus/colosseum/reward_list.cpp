// "colosseum_reward_list": what the places of the season's ranking bring. The player's own row is lit.
#include "game/data/master/event/reward_param.h"
#include "game/data/master/string_param.h"
#include "game/menu/list/menu_selection.h"
#include "game/menu/scene_wrappers.h"
#include "game/quest/event_trait.h"
#include "game/ui/layout/emblem_trait.h"
#include "game/ui/layout/text.h"
#include "game/versus/colosseum/helper.h"

namespace {

class CColosseumRewardList : public TMenuSelection<CRewardParam::tRankOne> {
public:
    // Succeeds without a season too; the list then just stays empty.
    bool Initialize(Ref* param) override {
        season_ = nsColosseum::Helper::SeasonOf(param);
        return true;
    }

private:
    const char* GetJsonPath() const override { return "UI/event_colosseum_reward_2.json"; }

    // A missing season, record or table each ends in 0 rows. OwnPlace needs a season, and beyond
    // the check for rewards there is one.
    unsigned CollectRecords(Time) override {
        auto* record = season_ ? tRankingRewardParam::Find(season_->rankingId.c_str()) : nullptr;
        rewards_ = record ? record->TotalRankParam() : nullptr;
        if (!rewards_) return 0;
        ownPlace_ = nsColosseum::Helper::OwnPlace(season_);
        return rewards_->Size();
    }

    void BuildOtherLayout(Layout* layout) override { nsColosseum::Helper::InitListHeading(layout, season_); }

    void BuildProductPanel(Layout* panel, unsigned index) override {
        namespace UI = CAppUIUtil;
        const CRewardParam::tRankOne* row = rewards_->Find(index);
        // An index without a reward hides its panel instead of leaving the model's contents in
        // view.
        panel->setVisible(row != nullptr);
        if (!row) return;

        CEventTrait::SetRewardIcons(*row, panel, /*showFrames=*/false);
        CEmblemTrait::BuildPanel(UI::GetWidget(panel, "panel_emblem_right"),
                                 tEmblemParam::Find(row->emblem.c_str()));

        // A row for a single place, such as 1 to 1, has other words than one for a range such as 4
        // to 10.
        const char* key = row->first == row->last ? "EventRewardRankSolo" : "EventRewardRankMulti";
        UI::SetText(panel, "txt_ranking",
                    tStringParam::ValueWithFormatAndConvTilde(key, row->first, row->last));
        constexpr unsigned kCrowns = 3;
        // The crowns go by the row, not by the places in it: the third row gets the third crown
        // even when it covers places 3 to 10.
        UI::Show(panel, "img_icon_crown", index < kCrowns);
        BuildCrownWidget(UI::GetImage(panel, "img_icon_crown"), index + 1);

        // Both ends belong to the row: place 10 lights 4 to 10 and not 11 to 50. A place of 0
        // means that the player has none, so no row may be lit.
        bool isOwn = ownPlace_ > 0 && row->first <= ownPlace_ && ownPlace_ <= row->last;
        for (const char* name : {"img_rankingnow", "img_frm_clear"}) UI::Show(panel, name, isOwn);
    }

    const tColosseumParam* season_ = nullptr;
    RefPtr<CRewardParam> rewards_;
    unsigned ownPlace_ = 0;
};

const CSceneFactoryMethod kScene("colosseum_reward_list", SceneOf<CColosseumRewardList>);

}  // namespace
