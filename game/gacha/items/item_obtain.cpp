// Where an item is found: the open stages that drop it, each with a button that leads there.
#include "game/menu/routes/params/gacha/item_obtain.h"
#include "engine/base/callback.h"
#include "game/app/stage/action_util.h"
#include "game/data/master/quest/stage_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/rules/quest/quest_rules.h"
#include "game/data/user/goods/item.h"
#include "game/menu/list/unit_selection.h"
#include "game/menu/routes/quest_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/layout/text.h"
#include "game/ui/widget/item_panel.h"

namespace {

// Moves the arrows of all rows together: one leader is animated, and the callback copies its
// position and opacity to an arrow.
struct CUnitArrow : CUnitInStep {
    void Initialize(Widget* layout) {
        CAppActionUtil::CursorLRMove(
            CUnitInStep::Initialize(layout, "@Animator", [](const Widget& leader, Widget& arrow) {
                arrow.setPosition(leader.getPosition());
                arrow.setOpacity(leader.getOpacity());
            }));
    }
};

// The item comes from `sendItem` in the player's state, while the parameter brings only what to do
// before a jump.
class CItemObtainQuestList : public CMenuDialogBaseNode, private CUnitSelection {
public:
    bool Initialize(Ref* param) {
        auto* given = CItemObtainParam::Of(param);
        if (!given) return false;
        onJump_ = given->onJump;
        CMenuDialogBase::Initialize(this, "UI/item_material_dialog_02_2.json", 0, nBackMask::Dark);
        CGameTool::ItemDetail::SetItemDetail(GetRoot(), itemId_);
        // Before the list is created, because `BuildProductPanel` hands each row's arrow to
        // `arrows_`.
        arrows_.Initialize(GetRoot());
        // Collecting fills `stages_` before the panels are built from it; the check for an empty
        // list on the next line relies on this too.
        CreateProductView(GetRoot(), CollectRecords(CGameTool::NowTime()));
        ShowWidget("txt_empty", stages_.empty());
        OnTap("button_1", Se::Cancel, [this] { PopScene(); });
        OnBackKey([this] { PopScene(); });
        ScaleAnimeIn();
        return true;
    }

private:
    unsigned CollectRecords(Time now) override {
        // Keeps the battle stages that drop the item, are open at `now` and belong to a world with
        // stages to choose. The tests stop at the first that fails, so the world is looked up only
        // for stages that passed the others. Empty entries of `dropId` are skipped before the
        // comparison.
        CResourceData::mpInstance->Select(now, &stages_, [this](const tStageParam* stage, Time now) {
            return stage->IsBattle() &&
                   std::ranges::any_of(stage->dropId,
                                       [this](RecordText id) { return id && id == itemId_; }) &&
                   CGameTool::Quest::IsOpenedStage(now, stage->id) && stage->FindWorld()->HasStagesToChoose();
        });
        return stages_.size();
    }

    void BuildProductPanel(Layout* panel, unsigned index) override {
        const tStageParam* stage = stages_[index];
        arrows_.Query(CAppUIUtil::GetWidget(panel, "panel_yaji"));
        CAppUIUtil::SetText(panel, "txt_4", CStringTrait::Escape(stage->questName));
        CAppUIUtil::SetText(panel, "txt_3", CGameTool::Quest::GetWorldName(stage->id));
        // The tap holds the stage's record, not its index in the list.
        CAppUIUtil::OnTap(panel, "button_warp", Se::Decide, [this, stage] {
            // Runs before the scene changes, while this screen is still there. It may be empty:
            // the item box and the item's own scene pass `nullptr`.
            callIfSet(onJump_);
            AnimeMode(nAnimeMode::None);
            // Takes the time of the tap, not the time at which the list was collected.
            CGameTool::Scene::DirectStageSceneChange(stage->id, CGameTool::NowTime());
        });
    }

    // Read once, when the node is created, so `sendItem` has to be set before that. Being a copy,
    // it stays the same if another screen writes `sendItem` later.
    const std::string itemId_ = tItemList::Instance().sendItem;
    std::function<void()> onJump_;
    // Points to master records that it doesn't own.
    std::vector<const tStageParam*> stages_;
    CUnitArrow arrows_;
};

const CSceneFactoryMethod kScene("itemobtain", SceneOf<CItemObtainQuestList>,
                                 [](const std::string& id) -> Ref* {
                                     // The id travels through the player's state and not through
                                     // the parameter, because `itemId_` is read from there.
                                     tItemList::Instance().sendItem = id;
                                     return CItemObtainParam::create();
                                 });

}  // namespace
