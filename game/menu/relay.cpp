#include "game/menu/relay.h"

#include "game/ui/layout/layer_trait.h"

bool CRelay::Initialize(Ref* param) {
    param_ = param;
    CLayerTrait::SetCallback(this, param);
    const bool isUp = CMenuDialog::Initialize(param);
    ScheduleStep();
    return isUp;
}

void CRelay::ReInitialize(Ref* param) {
    CMenuDialog::ReInitialize(param);
    ScheduleStep();
}

// Until the step nothing can be touched: a bar's button would take the relay away in the middle of the fade
// that it begins, and the screen would stay dark.
void CRelay::ScheduleStep() {
    const bool wasMasked = IsTouchMask();
    TouchMask(true);
    scheduleOnce("Step", [this, wasMasked](float) {
        if (!wasMasked) TouchMask(false);
        Step(param_.get());
    });
}
