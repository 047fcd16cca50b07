/*
 * Looks for a partner by location and plays the effects that go with it, as a scene above the main
 * screen. A first request goes out, and whenever a request ends, ReInitialize reads entry_ to
 * decide what comes next: more checks at intervals, the partner's arrival, or the way back. On a
 * match the search effect plays out, the ship's effect follows, and its end closes the scene. The
 * outcome stays in tUserBreed, where the main screen reads it.
 */
#include "game/breed/matching.h"

#include "game/app/scene/scene_manager.h"
#include "game/app/stage/particle.h"
#include "game/app/stage/screen.h"
#include "game/breed/rules.h"
#include "game/data/master/goods/spaceship_param.h"
#include "game/data/rules/tutorial_util.h"
#include "game/data/user/chara/breed.h"
#include "game/menu/named_parts.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/net_param.h"

namespace nsMenu::nsBreed {
namespace {

constexpr int kCheckInterval = 3, kExtraSeconds = 5;
constexpr int kZOrder = 5100;
constexpr Vec2 kLandingPlace{190, -60};  // from the middle of the window

class CMatchingNetworkImpl : public TBase<CMatchingNetworkImpl> {
public:
    bool init() override {
        Setup_Layout();
        Setup_XaePlayer();
        MatchingGps();
        return true;
    }

    // When a request has ended.
    void ReInitialize() {
        // Taking the value out means that a return without a request before it finds Nothing and
        // does nothing.
        switch (std::exchange(entry_, tEntryType::Nothing)) {
            case tEntryType::FromMatchingGps:
                // The server's waiting time plus the extra seconds, rounded up to whole intervals:
                // 20 seconds give (20 + 5 + 2) / 3 = 9 checks, which cover 27 seconds.
                checksLeft_ = (Time(tUserBreed::Instance().seconds) + kExtraSeconds + kCheckInterval - 1) /
                              kCheckInterval;
                [[fallthrough]];
            case tEntryType::FromCheckedCouple:
                // The order matters: a match ends the asking, and another check is planned when
                // there is no match yet. With no checks left the scene closes, and stateValue
                // tells the main screen why.
                if (!CheckMatching() && !RequestCoupleCheck()) CSceneManager::SafePop();
                break;
            case tEntryType::FromNetworkFailed:
                CSceneManager::SafePop(Node::create());
                break;
            case tEntryType::Nothing:
                break;
        }
    }

private:
    enum class tEntryType { FromMatchingGps, FromCheckedCouple, FromNetworkFailed, Nothing };

    void Setup_Layout() {
        Layout* background = Layout::create();
        background->setContentSize(CAppTool::WinSize());
        // Covers the whole window and takes the touches, so that they don't get through to the
        // screen underneath.
        background->setTouchEnabled(true);
        addChild(background);
        RegisterNode("background", background);
    }

    void Setup_XaePlayer() {
        // Runs when the search effect ends. If there is a match by then, the partner follows; if
        // not, CheckMatching shows him later, as isSearchShown_ is now false.
        RegisterXaePlayer({"xae_searching", "me002_001"}, [this] {
            isSearchShown_ = false;
            if (isMatched_) ShowPartner();
        });
        RegisterXaePlayer({"xae_matched", "me002_002"}, [] { CSceneManager::SafePop(); });
        RegisterMarkerCallback("particle", [this](Node* effect, auto&, auto&) {
            Particle_Hart(effect->getLocalZOrder() + 1);
            return true;
        });
        GetXaePlayer("xae_searching", [](CAppXae* effect) {
            effect->Play();
            effect->SetLabelLoop(0, 1);
        });
    }

    // --- Asking ---

    void Send(const char* scene, tEntryType then) {
        // If the request fails, this replaces the entry that is set below, and ReInitialize closes
        // the scene instead of checking on.
        auto failed = [this] { entry_ = tEntryType::FromNetworkFailed; };
        CSceneManager::SafePush(scene, CNetParam::create(nullptr, nullptr, failed, failed));
        entry_ = then;
    }

    void MatchingGps() {
        // The first breeding has a request of its own, but goes on through the same checks.
        const bool isLesson = CTutorialUtil::IsNeedTutorial(CTutorialUtil::kFirstBreeding);
        Send(isLesson ? "menu_breed_easy_tutorial_t" : "menu_breed_gps_t", tEntryType::FromMatchingGps);
    }

    // False when there has been enough asking.
    bool RequestCoupleCheck() {
        if (checksLeft_ == 0) return false;
        // Counted down before the wait, so that CheckCouple finds 0 when its turn is the last.
        --checksLeft_;
        scheduleOnce(
            "check_couple", [this](float) { CheckCouple(); }, kCheckInterval);
        return true;
    }

    void CheckCouple() {
        // 1 on the last check and 0 on those before it: with one check left, the count has already
        // dropped to 0 here. A search that stops in between leaves 0 behind, which
        // OnTriggerDetected looks for.
        tUserBreed::Instance().sendFinish = checksLeft_ == 0;
        Send("menu_breed_couple_t", tEntryType::FromCheckedCouple);
    }

    // With a match the search runs out; without its file it has long done so.
    bool CheckMatching() {
        isMatched_ = tUserBreed::Instance().stateValue == BreedSuccess;
        if (!isMatched_) return false;
        // Ending the loop lets the effect play to its end, where its callback calls ShowPartner.
        // That callback tests isMatched_, so the flag has to be set before this line.
        isSearchShown_ ? GetXaePlayer("xae_searching")->Loop(false) : ShowPartner();
        return true;
    }

    // --- The partner comes ---

    void ShowPartner() {
        const auto& partners = tUserBreed::Instance().targets;
        const std::string shipId = partners.empty() ? "" : partners.front().spaceshipId;
        const tSpaceshipParam* ship = tSpaceshipParam::Find(shipId.c_str());
        GetXaePlayer("xae_matched", [&](CAppXae* effect) {
            effect->setPosition(CAppTool::WinCenter() + kLandingPlace);
            // Without a known ship the effect still plays, as type 0 and with its own texture,
            // because its end is what closes the scene.
            effect->Play(ship ? ship->shipType : 0);
            if (ship) effect->ChangeTexture("ship_ctrl", ship->GetImagePath());
        });
    }

    void Particle_Hart(int zOrder) {
        CAppParticle* hearts = CAppParticle::create("heart02");
        hearts->AutoRelease(true);
        hearts->setPosition(CAppTool::WinCenter());
        addChild(hearts, zOrder);
        // The hearts come once, even if the effect passes the marker again.
        UnregisterMarkerCallback("particle");
    }

    tEntryType entry_ = tEntryType::Nothing;
    Time checksLeft_ = 0;
    // isSearchShown_ starts as true because the search effect is started during init; it turns
    // false when that effect ends.
    bool isSearchShown_ = true, isMatched_ = false;
};

class CMatchingNetwork : public THostScene<CMatchingNetworkImpl> {
    bool Initialize(Ref* param) override {
        auto* search = makeRef<CMatchingNetworkImpl>();
        // Called before Host, so that the main screen's marker handler is there by the time the
        // search is on the stage. The parameter may be missing, and so may its function.
        if (auto* given = CMatchingNetParam::Of(param); given && given->onStarted) given->onStarted(*search);
        setLocalZOrder(kZOrder);
        return Host(search);
    }

    // The scene gets the call when a request above it closes; the search holds the state that
    // decides what to do.
    void ReInitialize(Ref*) override { GetHosted()->ReInitialize(); }
};

const CSceneFactoryMethod kScene("menu_breed_matching_network", ISceneFactoryMethod<CMatchingNetwork>);

}  // namespace
}  // namespace nsMenu::nsBreed
