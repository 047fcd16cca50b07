// What follows when the player taps a mission: its dialog, then the spaceship or the emblem that it has
// brought. One step each time the player comes back.
#include "game/app/base/flow/step_queue.h"
#include "game/data/master/goods/emblem_param.h"
#include "game/data/master/goods/mission_param.h"
#include "game/data/user/chara/library.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/routes/params/title/mission_dialog.h"
#include "game/menu/scene_wrappers.h"

namespace {

constexpr const char* kNothing = "menu_mission_observer_dummy";

class CMissionObserver : public TMenuDialog<const tMissionParam*> {
public:
    static CMissionObserver* create(Ref* param) {
        auto* observer = makeRef<CMissionObserver>();
        observer->Initialize(param);
        return observer;
    }

    // A screen that comes back with something ends the row: it is for who opened this one.
    void ReInitialize(Ref* param) override {
        TMenuDialog::ReInitialize(param);
        if (!param) return;
        answer_ = param;
        steps_.Clear();
    }

    void update(float time) override {
        TMenuDialog::update(time);
        if (steps_.IsEmpty()) return PopScene(true, answer_.get());
        unscheduleUpdate();
        steps_.Next();
    }

protected:
    Unit CreateDialogUnit(Ref* param) override {
        const tMissionParam* mission = Receive(param);
        if (!mission) return {};
        steps_.Add(
            [=, this] { PushScene("mission_dialog", false, CMissionDialogParam::create(mission->id)); });
        steps_.Add([this] { ShowShip(); });
        steps_.Add([=, this] { ShowEmblem(mission); });
        return Fill("UI/template.json", [this](CCommonDialog*) { scheduleUpdate(); });
    }

private:
    void ShowShip() {
        bool isNew = tUserLibrary::Instance().IsNewGetSpaceShip();
        PushScene(isNew ? "menu_spaceship_get_dialog" : kNothing, true, isNew ? Node::create() : nullptr);
    }
    void ShowEmblem(const tMissionParam* mission) {
        using Param = TMenuDialog<const tEmblemParam*>::CInitParam;
        auto* emblem = tEmblemParam::Find(mission->emblem);
        PushScene(emblem ? "menu_mission_emblem_get_dialog" : kNothing, true,
                  emblem ? Param::Create(this, emblem) : nullptr);
    }

    CStepQueue steps_;
    RefPtr<Ref> answer_;
};

const CSceneFactoryMethod kScene("menu_mission_observer",
                                 ISceneFactoryMethod<TScreenScene<CMissionObserver>>);

}  // namespace
