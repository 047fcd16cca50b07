// Asks whether to spend a ticket on an area. When the server has opened it, its stages take the dialog's
// place.
#include "game/app/base/text/texts.h"
#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/quest/world_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/quest/quest_rules.h"
#include "game/data/user/goods/item.h"
#include "game/data/user/quest/quest.h"
#include "game/menu/dialog_figures.h"
#include "game/menu/item_view.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/routes/params/quest/event_stages.h"
#include "game/menu/routes/params/quest/event_unlock.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/net_param.h"
#include "game/ui/layout/bind.h"

namespace {

// The dialog doesn't learn the outcome directly. Open pushes a scene with a callback that sets
// isOpened_, and ReInitialize then decides by that flag whether the dialog stays or gives way to
// the stages.
class CEventUnlockDialog : public TMenuDialog<> {
public:
    using CInitParam = CEventUnlockParam;

    bool Initialize(Ref* param) override {
        auto* given = CInitParam::Of(param);
        world_ = given ? given->world : nullptr;
        // The ticket is the item named by the world's mapItem. SetUp reads world and ticket
        // unchecked, so without either one the dialog is refused before the base class is
        // initialized.
        ticket_ = world_ ? tItemParam::Find(world_->mapItem) : nullptr;
        return ticket_ && TMenuDialog::Initialize(param);
    }

    void ReInitialize(Ref* param) override {
        // While the callback hasn't run, the dialog stays and can be used again.
        if (!isOpened_) return TMenuDialog::ReInitialize(param);
        auto* stages = CEventStagesParam::create(world_);
        // The parameter names the scene it belongs to, so each kind of event gets its own screen.
        CSceneManager::SafeReplace(stages->GetSceneName(), stages);
    }

private:
    const char* GetJsonPath() const override { return "UI/dialog_common_consumption.json"; }

    void SetUp() override {
        const Time seconds = CGameTool::Quest::NewTicketSeconds(*world_, CGameTool::NowTime());
        // Whole minutes, but at least one: 5400 seconds give 90, and 30 seconds give 1 instead of
        // 0.
        Text("txt_1", FormatText(tStringParam::Value("gQuestDialog_TicketMessage"), ticket_->name,
                                 std::max<Time>(1, seconds / 60)));
        CItemView(*this).Tickets(ticket_->GetImagePath(0), tItemList::Instance().NumItem(ticket_->id));
        AskAbout(GetDialogRoot(), ticket_->GetImagePath(0));
        Choice(1, tStringParam::Value("Use"), Se::Decide, [this] { Open(); });
        Choice(2, gCommonText_Cancel, Se::Cancel, [this] { PopScene(); });
        // The layout has a third button, but there are only two choices.
        CAppUIUtil::Show(CAppUIUtil::FindWidget(GetDialogRoot(), "button_3"), false);
        BackKeyCloses([this] { PopScene(); });
    }

    // The world and the ticket travel through shared data, so both are set before the scene is
    // pushed.
    void Open() {
        tQuestGameData::Instance().mapWorldId = world_->id;
        tItemList::Instance().sendItem = ticket_->id;
        // The callback captures this dialog, so the dialog must outlive the pushed scene's use of
        // it.
        PushScene("menu_quest_top_t", /*animated=*/false,
                  CNetParam::create(nullptr, [this] { isOpened_ = true; }));
    }

    const tWorldParam* world_ = nullptr;
    const tItemParam* ticket_ = nullptr;
    bool isOpened_ = false;
};

const CSceneFactoryMethod kScene("menu_event_unlockdialog", SceneOf<CEventUnlockDialog>,
                                 [](const std::string& worldId) -> Ref* {
                                     return CEventUnlockParam::create(tWorldParam::Find(worldId.c_str()));
                                 });

}  // namespace
