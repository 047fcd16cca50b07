// Waits, unseen, until the phone knows where it is, and leaves that in tUserBreed for the search.
#include "game/app/scene/scene_base.h"
#include "game/app/scene/scene_factory.h"
#include "game/app/scene/scene_manager.h"
#include "game/breed/location.h"
#include "game/data/user/chara/breed.h"
#include "game/menu/bars/background.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/bars/menu_roots.h"

namespace nsMenu::nsBreed {
namespace {

// In seconds, the unit in which scheduleOnce takes its delay.
constexpr float kPatience = 15;

class CGpsImpl : public Node {
public:
    bool init() override {
        // A request that can't be started would leave update with nothing to wait for, so the
        // scene goes away at once instead of sitting out the 15 seconds.
        if (!RequestGpsCommunication()) {
            Leave();
            return true;
        }
        scheduleUpdate();
        scheduleOnce(
            "timeout",
            [this](float) {
                // The timeout gives up without writing to tUserBreed, so sendLatitude and
                // sendLongitude keep whatever they held before.
                CancelGpsCommunication();
                Leave();
            },
            kPatience);
        return true;
    }

    void update(float) override {
        const double latitude = GetLatitude(), longitude = GetLongitude();
        // Both conditions must hold. An answer that is finished but still near 0 on both axes
        // isn't taken; the next frames look again until a real place turns up or the timeout ends
        // the wait.
        if (!IsFinishedGpsCommunication() || !IsKnown(latitude, longitude)) return;
        tUserBreed::Instance().sendLatitude = latitude;
        tUserBreed::Instance().sendLongitude = longitude;
        Leave();
    }

    // A change of scene takes a frame, in which nothing here may ask for another.
    void Stop() {
        unscheduleUpdate();
        unschedule("timeout");
    }

private:
    void Leave() {
        Stop();
        CSceneManager::SafePop();
    }
};

class CGps : public CSceneBase {
    bool Initialize(Ref*) override {
        addChild(search_ = makeRef<CGpsImpl>());
        return true;
    }

    bool IsEnableKeyback() const override { return true; }

    void KeyBackClicked() override {
        // Stopping comes first, because update or the timeout could otherwise pop a scene while
        // the change to the home root is under way.
        search_->Stop();
        nsGlobal::gChangeRoot(nsGlobal::kHome);
        CGlobalMenuManager::ChangeAnime(CGlobalMenuManager::eChangeAnime::ShowAll);
        nsGlobal::gChangeBackground(nsGlobal::tBackgroundType::Home);
    }

    CGpsImpl* search_ = nullptr;
};

const CSceneFactoryMethod kScene("menu_breed_gps", ISceneFactoryMethod<CGps>);

}  // namespace
}  // namespace nsMenu::nsBreed
