// The new egg drops in. A tap leads to what the meeting has brought (a present for a first one, then a friend
// request or a grown bond) and at last to the egg itself.
#include "game/app/stage/screen.h"
#include "game/breed/params.h"
#include "game/breed/rules.h"
#include "game/breed/trigger.h"
#include "game/data/master/chara/egg_param.h"
#include "game/data/user/chara/breed.h"
#include "game/data/user/people/contact.h"
#include "game/menu/bars/menu_roots.h"
#include "game/menu/named_parts.h"
#include "game/menu/routes/detail_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/xae/xae_manager.h"

namespace nsMenu::nsBreed {
namespace {

int EggSlotId() {
    const auto& eggs = tUserBreed::Instance().breedList;
    return eggs.empty() ? kNoAlien : eggs.front().slotId;
}

// The one with the new egg: in a lesson the server has chosen it.
std::shared_ptr<tUserBreedMachineData> CurrentMachine() {
    const tUserBreedMachine& all = tUserBreedMachine::Instance();
    for (auto& machine : all.machines)
        if (machine->status != 0 && machine->childSlotId == EggSlotId()) return machine;
    return all.Find(all.getMachineId());
}

// An egg that the server doesn't list among the player's aliens is known from its machine.
std::string EggPicture() {
    auto machine = CurrentMachine();
    auto egg = tUserChara::Instance().GetUserCharaBySlotId(EggSlotId());
    const std::string id = egg ? egg->charaId : machine ? machine->childEggId : "";
    return tEggParam::GetImagePath(id.c_str(), machine && machine->ashValue != 0);
}

// Those of the partners who are friends.
Records<tFriendData> CreateFriendDatas(const std::vector<tBreedTargetResult>& partners) {
    Records<tFriendData> friends;
    for (const tBreedTargetResult& partner : partners)
        if (auto found = tFriend::Instance().Find(partner.userId).first) friends.push_back(found);
    return friends;
}

class CResultDialog : public TBase<CResultDialog> {
public:
    using CInitTutorial = CBreedResultParam;

    bool Initialize(Ref* param) {
        isTutorial_ = CInitTutorial::Of(param) && CInitTutorial::Of(param)->isTutorial;
        AnimeMode(nAnimeMode::None);
        InitializeEmptyLayout();
        Setup_XaePlayer();
        Setup_TouchDetector();
        return true;
    }

    void ReInitialize(Ref*) {
        if (entry_ == tEntryType::FromFirstMeet)
            GoOn(canAskAfterMeeting_);
        else if (entry_ == tEntryType::FromKizuna)
            ToEgg();
    }

private:
    enum class tEntryType { Nothing, FromFirstMeet, FromKizuna };

    void Setup_XaePlayer() {
        // The effect loops until the tap; only a missing one ends.
        RegisterXaePlayer({"xae_egg_get", "me002_003"}, [this] { OnMarkerReceived_Touch(); });
        RegisterMarkerCallback("touch", [this](auto&&...) {
            OnMarkerReceived_Touch();
            return true;
        });
        GetXaePlayer("xae_egg_get", [](CAppXae* effect) {
            effect->ChangeTexture("egg01", EggPicture());
            effect->Play();
            effect->SetLabelLoop("loop", "loop_out");
        });
    }

    void Setup_TouchDetector() {
        detector_ = makeRef<CTouchDetector>();
        detector_->setName("panel_touch");
        detector_->SetListener([this] { OnTap(); });
        detector_->SetEnable(false);
        addChild(detector_);
    }

    void OnMarkerReceived_Touch() {
        if (const auto& partners = tUserBreed::Instance().targets; !partners.empty()) {
            const tFriend& known = tFriend::Instance();
            const std::string& partner = partners.front().userId;
            canAsk_ = known.IsEnableRequest(partner);
            canAskAfterMeeting_ = !known.IsFriend(partner) && !tFriend::Find(known.realRequestsSent, partner);
        }
        tUserChara::Instance().sendSlotId = EggSlotId();
        detector_->SetEnable(true);
        UnregisterMarkerCallback("touch");
    }

    void OnTap() {
        detector_->SetEnable(false);
        if (isTutorial_) return ToEgg();
        if (!tUserContact::Instance().contacts.empty()) {
            entry_ = tEntryType::FromFirstMeet;
            return PushScene("breed_first_meet");
        }
        GoOn(canAsk_);
    }

    void GoOn(bool canAsk) { canAsk ? ReplaceScene("breed_friend_relation") : ToBond(); }

    // A bond grows only when friends meet on the spot.
    void ToBond() {
        const tUserBreed& breed = tUserBreed::Instance();
        auto friends = CreateFriendDatas(breed.targets);
        if (breed.matchState != kByLocation || friends.empty()) return ToEgg();
        entry_ = tEntryType::FromKizuna;
        PushScene("breedbond", true, CBreedBondParam::create(std::move(friends)));
    }

    void ToEgg() {
        if (auto machine = CurrentMachine()) return CGameTool::Scene::ToEggDetail(machine->machineId);
        nsGlobal::gChangeRoot(nsGlobal::kHome);
    }

    tEntryType entry_ = tEntryType::Nothing;
    CTouchDetector* detector_ = nullptr;
    // The partner to be a friend. Who has just been met can be asked again, then to be a best friend.
    bool canAsk_ = false, canAskAfterMeeting_ = false;
    bool isTutorial_ = false;
};

// A celebration that ends at home.
class CBreedSuccess : public CMenuDialogBaseNode {
public:
    bool Initialize(Ref*) {
        AnimeMode(nAnimeMode::None);
        InitializeEmptyLayout();
        CAppXaeManager::Create("me001_011", this,
                               {.position = CAppTool::WidgetResolutionOffsetVecForX(1),
                                .end = [] { nsGlobal::gChangeRoot(nsGlobal::kHome); }});
        return true;
    }
};

const CSceneFactoryMethod kScenes[] = {
    {"menu_breed_result", SceneOf<CResultDialog>},
    {"breed_success", SceneOf<CBreedSuccess>},
};

}  // namespace
}  // namespace nsMenu::nsBreed
