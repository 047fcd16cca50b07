// The breed machines on the home, each with its egg and the time that it still needs. A tap leads to
// breeding, to the egg's detail or, while the egg shakes, strokes it, which makes it hatch sooner.
#pragma once

#include <map>
#include <memory>

#include "engine/ui/widgets.h"
#include "game/home/home_module.h"

class CHomeRecommender;
class CTimeCount;
struct tUserBreedMachineData;

class CHomeBreed : public CHomeModule {
public:
    enum class eState { Empty, Waiting, Touchable, HatchReady };
    static eState CheckMachineState(const tUserBreedMachineData& machine, Time now);

    CHomeBreed(CMenuDialogBaseNode* owner, std::shared_ptr<CHomeRecommender> recommender)
        : CHomeModule(owner), recommender_(std::move(recommender)) {}

    void BuildView(Layout* root, Time now) override;
    void RebuildView(Layout* root, Time now) override;
    void UpdateView(Layout* root, Time now) override;
    void Terminate() override;

private:
    // Any of the widgets may be missing.
    struct tSlot {
        Widget *touch, *pedestal, *effectPanel, *board, *plus;
        ImageView* egg;
        Button* button;
        TextBMFont* boardText;
        Vec2 eggPlace;  // in the frame of all slots
        CTimeCount* countdown = nullptr;
        const char* effect = nullptr;
        bool isShaking = false;
    };

    void MonitorEvent(Time now);
    void ShowMachine(tSlot& slot, const tUserBreedMachineData& machine, Time now);
    void BuildEffect(tSlot& slot, eState state);
    void SetWidgetVibration(tSlot& slot, bool on);
    void BuildRecommender(Time now);

    void TapMachine(uint32_t machineId);
    void TouchEgg(tSlot& slot);
    void Expand(uint32_t machineId);

    std::shared_ptr<CHomeRecommender> recommender_;
    std::map<uint32_t, tSlot> slots_;  // by machine id
    Widget* shortenNotice_ = nullptr;
    Time lastTime_ = 0;
};
