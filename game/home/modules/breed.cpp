/*
 * Keeps up to five breed machines on the screen in step with the player's data. BuildView gathers
 * the widgets of the slots by machine id and has to come first; UpdateView then redraws them
 * through MonitorEvent whenever the time value has changed. The state of a machine is not stored:
 * CheckMachineState works it out afresh for the drawing, the guide and the taps. A slot does
 * remember its countdown, its effect and whether its egg shakes, because a redraw must not start
 * these over.
 */
#include "game/home/modules/breed.h"

#include <span>

#include "engine/action/actions.h"
#include "game/app/stage/nodes.h"
#include "game/data/master/chara/egg_param.h"
#include "game/data/master/goods/item_ids.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/player_points.h"
#include "game/data/user/chara/breed.h"
#include "game/home/recommender.h"
#include "game/home/rising_reward.h"
#include "game/menu/bars/menu_roots.h"
#include "game/menu/routes/detail_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/layout/look.h"
#include "game/ui/widget/time_count.h"

using namespace CAppUIUtil;
using CGameTool::MenuData::NowBreedCount;

namespace {

constexpr uint32_t kMachineLimit = 5;

// The notice that the egg will hatch sooner.
class CHomeBreedResult : public CRisingReward {
public:
    CHomeBreedResult() : CRisingReward(nullptr, 50) {}
    void FillPanel(Widget*) override {}
};
const CSceneFactoryMethod kScene("menu_homebreedresult", SceneOf<CHomeBreedResult>);

// A view into the player's own list, not a copy, so it must not be kept across a change of that
// list. Seven machines give the first five, three give all three.
auto validMachines() {
    const auto& all = tUserBreedMachine::Instance().machines;
    return std::span(all).first(std::min<size_t>(all.size(), kMachineLimit));
}

}  // namespace

CHomeBreed::eState CHomeBreed::CheckMachineState(const tUserBreedMachineData& machine, Time now) {
    // The order decides: an empty machine is Empty whatever its hatch time says, and a finished
    // egg can no longer be stroked. With an interval of 60 and a thValue of 1000 an unfinished egg
    // is Waiting at 1059 and Touchable at 1060.
    if (machine.status == 0) return eState::Empty;
    if (now >= machine.hatchTime) return eState::HatchReady;
    const Time interval = tConstParam::Value("breedShortenedInterval", 1);
    return now - Time{machine.thValue} >= interval ? eState::Touchable : eState::Waiting;
}

void CHomeBreed::BuildView(Layout* root, Time) {
    Widget* frame = FindWidget(root, "panel_slot_frame");
    if (!frame) return;
    for (uint32_t id = 1; id <= kMachineLimit; ++id) {
        auto name = [id](const char* stem) { return stem + std::to_string(id); };
        // The fields not named here take their defaults, so building again also forgets the
        // countdown and the effect of the old widgets.
        tSlot& slot = slots_[id] = {
            .touch = OnTap(frame, name("panel_touch_"), Se::None, [this, id] { TapMachine(id); }),
            .pedestal = GetWidget(frame, name("img_pedestal_")),
            .effectPanel = GetWidget(frame, name("panel_effect_")),
            .board = GetWidget(frame, name("img_board_")),
            .plus = OnTap(frame, name("img_plus_"), Se::Decide, [this, id] { Expand(id); }),
            .egg = GetImage(frame, name("img_egg_")),
            .button = GetButton(frame, name("button_slot_")),
            .boardText = GetText(frame, name("txt_board_")),
        };
        // Measured once, before any shaking moves the egg. TouchEgg puts the notice there.
        if (slot.egg) slot.eggPlace = frame->toLocal(CAppTool::toWorld(slot.egg));
    }
    shortenNotice_ = FindWidget(frame, "panel_shorten");
    CAppUIUtil::Show(shortenNotice_, false);
}

void CHomeBreed::RebuildView(Layout*, Time now) {
    // Running actions tell whether the egg still shakes. A stroke has stopped them, so the flag
    // falls here and the egg may start again if its state calls for it.
    for (auto& [id, slot] : slots_) slot.isShaking = slot.egg && slot.egg->getNumberOfRunningActions() > 0;
    BuildRecommender(now);
    // Makes the next UpdateView redraw even if the time has not moved on.
    lastTime_ = 0;
}

void CHomeBreed::UpdateView(Layout*, Time now) {
    // Of three frames at 100, 100 and 101, the first and the third redraw.
    if (std::exchange(lastTime_, now) != now) MonitorEvent(now);
}

void CHomeBreed::Terminate() {
    // The slots hold bare pointers into the layout, which must not be used after this.
    slots_.clear();
    shortenNotice_ = nullptr;
}

// --- Once a second ---

void CHomeBreed::MonitorEvent(Time now) {
    const auto machines = validMachines();
    const bool offersMore = CGameTool::MenuData::IsExpandBreedMachine();
    for (auto& [id, slot] : slots_) {
        CAppUIUtil::Show<Widget>(
            {slot.touch, slot.egg, slot.pedestal, slot.button, slot.effectPanel, slot.board}, false);
        // With two machines the plus stands on slot 3; with five no slot matches. This counts on
        // ids that run from 1 without gaps.
        CAppUIUtil::Show(slot.plus, offersMore && id == machines.size() + 1);
    }
    for (auto& machine : machines) {
        // Found by id, not by position; a machine without a slot is passed over.
        auto slot = slots_.find(machine->machineId);
        if (slot != slots_.end()) ShowMachine(slot->second, *machine, now);
    }
}

void CHomeBreed::ShowMachine(tSlot& slot, const tUserBreedMachineData& machine, Time now) {
    const eState state = CheckMachineState(machine, now);
    const bool hasEgg = state != eState::Empty;
    CAppUIUtil::Show<Widget>({slot.touch, slot.button, slot.pedestal}, true);
    CAppUIUtil::Show<Widget>({slot.egg, slot.effectPanel, slot.board}, hasEgg);
    SetButtonImageAuto(slot.button, hasEgg || NowBreedCount() > 0 ? "hme_scr01.png" : "hme_scr02.png");
    // Comes before the return, so that the image of an empty machine is put back in its place too.
    SetWidgetVibration(slot, state == eState::Touchable);
    if (!hasEgg) return;

    SetImageAuto(slot.egg, tEggParam::GetUiImagePath(machine.childEggId.c_str(), machine.ashValue == 1));
    BuildEffect(slot, state);
    if (!slot.countdown) slot.countdown = CTimeHH02MMCount::create(slot.boardText, machine.hatchTime);
    // A countdown that has ended stands still until it is started again.
    if (slot.countdown && slot.countdown->GetGoalTime() != machine.hatchTime)
        slot.countdown->ReStart(machine.hatchTime);
}

void CHomeBreed::BuildEffect(tSlot& slot, eState state) {
    static constexpr const char *kGrowing = "effect/hf002_001.xae", *kReady = "effect/hf002_004.xae";
    const char* effect = state == eState::HatchReady ? kReady : kGrowing;
    // Plays on a change alone, or every redraw would start the effect over. Waiting and Touchable
    // share one, so passing between them changes nothing.
    if (slot.effectPanel && std::exchange(slot.effect, effect) != effect)
        PlayEffect(slot.effectPanel, effect, "Effect", 0, effect == kGrowing);
}

// An egg that has begun to shake goes on until it is touched.
void CHomeBreed::SetWidgetVibration(tSlot& slot, bool on) {
    // Without this return each redraw would begin the sequence again, and redraws a second apart
    // would never let its wait of 2 seconds run out.
    if (slot.isShaking || !slot.egg) return;
    slot.egg->stopAllActions();
    // A movement stopped midway leaves the egg beside its place.
    slot.egg->setPosition(0, 0);
    if (!on) return;
    auto move = [](float x) { return Ease::create(kBounceInOut, MoveBy::create(0.08f, {x, 0})); };
    // Three moves of 4 to either side add up to zero, so the egg does not drift however often this
    // repeats. One round takes 2.48 seconds.
    slot.egg->runAction(RepeatForever::create(
        Sequence::create({Wait::create(2), move(4), move(-4), move(4), move(-4), move(4), move(-4)})));
    slot.isShaking = true;
}

void CHomeBreed::BuildRecommender(Time now) {
    if (!recommender_) return;
    // Points at the first machine in that state, and answers whether there is one.
    auto recommend = [&](eState state, const char* key) {
        for (auto& machine : validMachines()) {
            if (CheckMachineState(*machine, now) != state) continue;
            auto slot = slots_.find(machine->machineId);
            if (Button* button = slot != slots_.end() ? slot->second.button : nullptr)
                recommender_->Accept(key,
                                     CHomeCommentary::QueryLocator(button, button->getName() + "@cursor"));
            // True even where the button is missing: the answer is about the machine, not about
            // the hint.
            return true;
        }
        return false;
    };
    recommend(eState::HatchReady, "hatching");
    // The two keys below are entered by CHomeRent. They stay while NowBreedCount is above zero and
    // a machine is empty; otherwise both are withdrawn.
    if (NowBreedCount() > 0 && recommend(eState::Empty, "hatchingMachine")) return;
    recommender_->Cancel("visitorBreeding");
    recommender_->Cancel("visitorBreeding_2");
}

// --- Taps ---

void CHomeBreed::TapMachine(uint32_t machineId) {
    tUserBreedMachine& machines = tUserBreedMachine::Instance();
    auto machine = machines.Find(machineId);
    if (!machine) return;
    // Judged at the moment of the tap, not taken from the last redraw.
    const eState state = CheckMachineState(*machine, CGameTool::NowTime());
    if (state == eState::Empty || state == eState::Touchable)
        machines.sendIndex = tUserBreedMachine::ToMachine(machineId);
    // Leaves before the sound. The touch panel itself is silent, so that the sound can depend on
    // the state.
    if (state == eState::Touchable) return TouchEgg(slots_[machineId]);

    gPlaySE(Se::Decide);
    if (state != eState::Empty) return CGameTool::Scene::PushEggDetail(machineId, GetParent());
    nsMenu::nsGlobal::gChangeRoot(nsMenu::nsGlobal::kBreed);
}

void CHomeBreed::TouchEgg(tSlot& slot) {
    if (!shortenNotice_) return;
    shortenNotice_->setPosition(slot.eggPlace);
    // isShaking stays set, which keeps the redraws from starting the egg again before the next
    // RebuildView.
    if (slot.egg) slot.egg->stopAllActions();
    nsHomeReward::Collect(GetParent(), "homeeggtouch_t", {shortenNotice_}, nullptr);
}

void CHomeBreed::Expand(uint32_t machineId) {
    // The first machine has no item: ids 2 to 5 use entries 0 to 3. An id below 2 would wrap
    // around in the unsigned subtraction.
    if (machineId < 2 || machineId > kMachineLimit) return;
    const tUseItemParam* item = tUseItemParam::Find(nsUseItemId::kBreedMachines[machineId - 2]);
    if (!item) return;
    auto* param = TMenuDialog<const tUseItemParam*>::CInitParam::Create(GetParent(), item);
    GetParent()->PushScene("menu_shopslotconfirm", false, param);
}
