// Stands in for a screen that is not built yet: shows its name, and the back key or a tap leads back, or home
// when there is no screen to go back to. So the game can be walked through from the first day.
#pragma once

#include "game/app/scene/scene_base.h"

class CPlaceholderScene : public CSceneBase {
public:
    bool Initialize(Ref* param) override;
    void KeyBackClicked() override;
    bool IsEnableKeyback() const override { return true; }
};
