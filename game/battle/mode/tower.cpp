// A floor of the tower. Its deck is larger than the field: who has no room waits, and runs in from the left
// when somebody has fallen.
#include "game/battle/mode/challenge.h"
#include "game/battle/mode/scene.h"
#include "game/battle/rules/geometry.h"
#include "game/battle/script/settings.h"
#include "game/data/user/chara/deck.h"
#include "game/data/user/menu_temp.h"

namespace nsBattle::nsScene {
namespace {

using nsScript::CSettings;

const tDeckData& towerDeck() { return tUserDeck::Instance().deckExt[0]; }

class CTowerChallenge : public CChallenge {
public:
    CTowerChallenge() {
        mode_.winNetworkName = "battle_towerchallenge_success_t";
        mode_.loseNetworkName = "battle_towerchallenge_failure_t";
        mode_.waveSetupPlayerListingType = mode_.balloonListingType = CRoster::kActive | CRoster::kPlayerSide;
    }
    const char* GetClassName() const override { return "CTowerChallenge"; }
    void StoreCharaData() const override { CMenuTemp::Instance().SetQuestCharaData(towerDeck()); }

private:
    void SetupStatus() override {
        CChallenge::SetupStatus();
        stage_.questName = nullptr;
    }

    void SetupCharacter_Player() override {
        CRoster::tGroup& party = roster_.Players();
        for (int slotId : towerDeck().slotIds) {
            auto chara = tUserChara::Instance().GetUserCharaBySlotId(slotId);
            CTargetable* player = CChallenge::SetupCharacter_Player(chara.get());
            if (!player) continue;
            bool hasRoom = std::ssize(party.onField) < CSettings::Capacity();
            (hasRoom ? party.onField : party.waiting).emplace_back(player);
        }
        if (!party.onField.empty()) BringsShip(party.onField.front().get());
        playerSlots_ = Sort(roster_.List(CRoster::kActive | CRoster::kPlayerSide));
    }

    void SetupCharacter_Enemy(int wave) override {
        CChallenge::SetupCharacter_Enemy(wave);
        enemySlots_ = Sort(roster_.List(CRoster::kActive | CRoster::kEnemySide));
    }

    void WaveListener_Won() override {
        CChallenge::WaveListener_Won();
        playerSlots_.clear();
        enemySlots_.clear();
    }

    // The script counts the places of the player's side, and then as many of the other one.
    CTargetable* TryFind(unsigned, int index) const override {
        int capacity = CSettings::Capacity();
        if (index < 0 || index >= 2 * capacity) return nullptr;
        const tActors& slots = index < capacity ? playerSlots_ : enemySlots_;
        return index % capacity < std::ssize(slots) ? slots[index % capacity] : nullptr;
    }

    // Each joins when it has reached its place, whatever the script does meanwhile.
    void Arriving(CTargetable* fighter, int, std::function<void()> done) override {
        constexpr float kLongest = 8;  // seconds; one who can't move joins all the same
        Vec2 place = nsUtility::gAbsoluteLocation(fighter);
        float way = place.x + fighter->Size().width, speed = fighter->MoveSpeed();
        nsUtility::gAbsoluteLocation(fighter, place - Vec2{way, 0});
        auto arrived = [this, fighter, done = std::move(done)] {
            done();
            Arrived(fighter);
        };
        float seconds = speed * kLongest > way ? way / speed : kLongest;
        Lead(fighter, {.destination = place, .seconds = seconds, .shows = true, .arrived = arrived});
    }
    void WaveListener_Arrived() override {}

    tActors playerSlots_, enemySlots_;  // until the wave is won
};

const CSceneFactoryMethod kScene("battle_towerchallenge", ISceneFactoryMethod<TScene<CTowerChallenge>>);

}  // namespace
}  // namespace nsBattle::nsScene
