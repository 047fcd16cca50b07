// Stands for a screen where a visit only starts or ends: shows its name, and goes at a touch or the back key.
#pragma once

#include "game/app/scene/scene_base.h"

class BlankScene : public CSceneBase {
public:
    bool Initialize(Ref* param) override;
    void KeyBackClicked() override;
    bool IsEnableKeyback() const override { return true; }
};
