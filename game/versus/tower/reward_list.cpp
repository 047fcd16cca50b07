// The floors of the tower that pay, the highest on top; those that are cleared are marked.
#include "game/app/base/text/text_format.h"
#include "game/app/scene/scene_factory.h"
#include "game/menu/list/menu_selection.h"
#include "game/menu/scene_wrappers.h"
#include "game/quest/event_trait.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/emblem_trait.h"
#include "game/ui/widget/tab_row.h"
#include "game/versus/tower/numbers.h"
#include "game/versus/tower/params.h"

namespace nsTowerChallenge {
namespace {

UINumber::Selector digitsOf(const char* format) {
    // The pointer to the format is captured, not its text, so the format must outlive the
    // selector, as a literal does. Digit 7 with "num_slt_a%02d.png" gives "num_slt_a07.png".
    return [format](unsigned digit) { return FormatText(format, digit); };
}

// Takes its rows from the param once and is not rebuilt on return, since neither the rows nor the
// cleared count change while it is open.
class CTowerChallengeRewardList : public TMenuSelection<tRewardData> {
public:
    bool Initialize(Ref* param) override {
        if (auto* given = CRewardListParam::Of(param)) {
            // The map's descending order carries over, so index 0 is the highest floor.
            rows_.assign(given->floors.begin(), given->floors.end());
            cleared_ = given->cleared;
        }
        return true;
    }

private:
    const char* GetJsonPath() const override { return "UI/towerchallenge_reward.json"; }
    bool ShouldRebuild(Ref*) override { return false; }
    unsigned CollectRecords(Time) override { return rows_.size(); }
    void PresetProductPanel(Layout* model) override { CEmblemTrait::PresetPanels(model); }
    void BuildOtherLayout(Layout* layout) override { onlyTab_.Bind(layout, {"button_sort_3"}); }

    void BuildProductPanel(Layout* panel, unsigned index) override {
        auto [floor, step] = rows_[index];
        // The threshold itself counts: with 30 cleared, the row for 30 is reached and the one for
        // 31 is not.
        bool isReached = cleared_ >= floor;
        // Passing digits makes Show set up the number anew, so a panel used again for another row
        // can switch between the two sets of pictures.
        utility_.Show(panel, "img_floor_1", floor,
                      digitsOf(isReached ? "num_slt_a%02d.png" : "num_slt_b%02d.png"));
        CEventTrait::SetRewardIcons(step->CollectRewards(), panel, isReached);
        CAppUIUtil::Show(panel, "img_bord_get", isReached);
        CAppUIUtil::Show(panel, "img_frm_clear", isReached);
        // A reached row is given no emblem record; the others look theirs up by the step.
        CEmblemTrait::BuildPanels(panel, isReached ? nullptr : tEmblemParam::Find(step->emblem));
    }

    std::vector<std::pair<int, const tChallengeEventParam*>> rows_;
    int cleared_ = 0;
    CTowerChallengeUtility utility_;
    CTabRow onlyTab_;
};

const CSceneFactoryMethod kScene("menu_towerchallenge_reward", SceneOf<CTowerChallengeRewardList>);

}  // namespace
}  // namespace nsTowerChallenge
