/*
 * Quotes a gem price worked out from the time left and keeps it current while the question is
 * open. Yes puts the price and the child's slot into tUserChara, selects the machine and pushes
 * the request scene. Success tells the opener and goes on to the change of generation, while
 * failure leaves the question open for another try. Both clear the pending values afterwards.
 */
#include "game/chara/egg/hatch_now.h"

#include "game/chara/egg/egg_rules.h"
#include "game/chara/generation/generation.h"
#include "game/chara/helper.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/menu_data.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/net_param.h"
#include "game/ui/dialog/common_dialog.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/layout/text.h"

namespace {

class CHatchRightNowConfirm : public CMenuDialogBaseNode {
public:
    bool Initialize(Ref* param) {
        auto* given = CHatchNowParam::Of(param);
        auto machine = given ? tUserBreedMachine::Instance().Find(given->machineId) : nullptr;
        if (!machine) return false;
        // A copy, because it is still needed after the reply, when the machine in the user data
        // may have changed.
        machine_ = *machine;
        onHatched_ = given->onHatched;

        InitializeEmptyLayout();
        AnimeMode(nAnimeMode::None);
        dialog_ = CCommonDialog::Question("", tStringParam::Value("Yes"), tStringParam::Value("No"),
                                          CCommonDialog::kAnimeIn);
        addChild(dialog_);
        dialog_->OnTap(1, Se::Decide, [this] { HatchNowDialogYesCallback(); });
        dialog_->OnTap(2, Se::Cancel, [this] { PopScene(); });
        OnBackKey([this] { PopScene(); });
        // Puts the first price into the text now, not at the first update.
        UpdateDialogStatus();
        scheduleUpdate();
        return true;
    }

    void update(float) override { UpdateDialogStatus(); }

private:
    unsigned Cost() const { return nsCharaHelper::CalcUseGem(machine_.hatchTime - CGameTool::NowTime()); }

    void UpdateDialogStatus() {
        const unsigned cost = Cost();
        // shownCost_ starts empty, which equals no number, so even a first price of 0 is written.
        // After that the text is rebuilt only when the price moves, say from 12 to 11.
        if (std::exchange(shownCost_, cost) == cost) return;
        const std::string text = FormatText(tStringParam::ValueMulti("HatchRightNow", cost), cost);
        CAppUIUtil::SetText(dialog_->GetRoot(), "txt_main", CStringTrait::Escape(text), true);
    }

    void HatchNowDialogYesCallback() {
        // Keeps the back key from popping the question under the running request; failed turns it
        // on again.
        EnableKeyback(false);
        // Worked out afresh at the tap. If it is 0 or above the gems owned, the scene closes and
        // nothing is sent: with 10 gems a price of 12 ends here.
        const unsigned cost = Cost();
        if (cost == 0 || CGameTool::MenuData::NumGem() < int(cost)) return PopScene();

        tUserChara& pending = tUserChara::Instance();
        pending.sendGold = cost;
        pending.sendSlotId = machine_.childSlotId;
        nsEgg::SelectMachine(machine_);
        auto forget = [] { tUserChara::Instance().ClearSendingParam(); };
        auto hatched = [this, forget] {
            callIfSet(onHatched_);
            dialog_->AnimeOut(
                [this] { nsCharaChangeGeneration::FromHatchDirectToGeneration(this, machine_); });
            forget();
        };
        auto failed = [this, forget] {
            EnableKeyback(true);
            forget();
        };
        PushScene("hatch_now_t", false, CNetParam::create(nullptr, hatched, failed, failed));
    }

    tUserBreedMachineData machine_;
    std::function<void()> onHatched_;
    CCommonDialog* dialog_ = nullptr;
    std::optional<unsigned> shownCost_;
};

const CSceneFactoryMethod kScene("menu_hatchrightnowconfirm", SceneOf<CHatchRightNowConfirm>);

}  // namespace
