// A battle against other players' parties, one a wave, who are introduced by name and picture. No helper
// comes. As it stands it is a step of a challenge event; the colosseum, friend matches and the tower derive
// from it.
#pragma once

#include "game/battle/scene/main.h"
#include "game/data/master/quest/stage_param.h"

struct tChallengeEventParam;
struct tRivalData;

namespace nsBattle::nsScene {

class CChallenge : public CMain {
public:
    CChallenge();
    const char* GetClassName() const override { return "CChallenge"; }

protected:
    void SetupStatus() override;
    void SetupFieldEffect() override;
    void SetupWave() override;
    int CountWaves() const override;
    void SetupCharacter_Helper() override {}
    void SetupCharacter_Enemy(int wave) override;
    CTargetable* TryFind(unsigned mask, int index) const override;
    int PlaceOf(const CTargetable* fighter, int index) const override;

    // These battles have no stage in the tables.
    void SetStage(const char* worldId, const tStageParam& stage);
    tStageParam stage_{};

private:
    // A player's name and picture, which follow the empty layers of the effect "versus".
    struct tPlate {
        Layout* panel = nullptr;  // a child
        TextBMFont* name = nullptr;
        ImageView* icon = nullptr;

        void Fill(const tProfileData& player) const;
        void Follow(CAppXae* effect, const std::string& side) const;
    };

    tPlate CreatePlate();
    void SetupCharacter_Rival(const tRivalData& party);
    Node* ShowVersus();

    const tChallengeEventParam* step_ = nullptr;
    tPlate own_, opponent_;
    int firstRivalTag_ = 0;  // of this wave
};

}  // namespace nsBattle::nsScene
