// The scene around a battle. Each mode registers its own:
//
//     const CSceneFactoryMethod kScene("battle_raid", ISceneFactoryMethod<TScene<CRaid>>);
#pragma once

#include "game/app/scene/scene_factory.h"
#include "game/battle/scene/main.h"

namespace nsBattle {

class CBattleScene : public CSceneBase {
public:
    const char* GetClassName() const { return "TScene< T >"; }
    // Null before `Initialize`.
    nsScene::CMain* Battle() const { return battle_; }

    bool Initialize(Ref* param) override;
    void ReInitialize(Ref* param) override;
    void KeyBackClicked() override;

protected:
    virtual nsScene::CMain* CreateBattle() const = 0;

private:
    nsScene::CMain* battle_ = nullptr;  // a child
};

template <class Mode>
class TScene : public CBattleScene {
    nsScene::CMain* CreateBattle() const override { return makeRef<Mode>(); }
};

}  // namespace nsBattle
