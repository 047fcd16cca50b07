#include "game/menu/relay.h"

#include "game/ui/layout/layer_trait.h"

bool CRelay::Initialize(Ref* param) {
    param_ = param;
    CLayerTrait::SetCallback(this, param);
    ScheduleStep();
    return CMenuDialog::Initialize(param);
}

void CRelay::ReInitialize(Ref* param) {
    ScheduleStep();
    CMenuDialog::ReInitialize(param);
}

void CRelay::ScheduleStep() {
    scheduleOnce("Step", [this](float) { Step(param_.get()); });
}
