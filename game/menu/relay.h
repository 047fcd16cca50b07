// A screen that shows nothing: it keeps its parameter and leads on in the next frame. It stands where a
// request must be followed by more than a change of scene, or where the next screen is not known yet.
//
//     class CRaidInvoker : public CRelay {
//         void Step(Ref* param) override { ReplaceScene("raid_top_t", true, param); }
//     };
//     const CSceneFactoryMethod kScene("menu_raid_invoker", SceneOf<CRaidInvoker>);
#pragma once

#include "game/menu/dialog_node.h"

class CRelay : public CMenuDialog {
public:
    using CMenuDialog::CMenuDialog;
    bool Initialize(Ref* param) override;
    void ReInitialize(Ref* param) override;

protected:
    // Gets what the relay was opened with. Runs again each time a screen above it has gone.
    virtual void Step(Ref* param) = 0;

private:
    Unit CreateDialogUnit(Ref*) final { return {}; }
    void ScheduleStep();

    RefPtr<Ref> param_;
};
