// The three aliens that walk in front of a profile's house, as the player's own do at home.
#pragma once

#include "game/home/modules/rent.h"

class CProfileDeck : public CHomeRent {
public:
    CProfileDeck(CMenuDialogBaseNode* owner, std::shared_ptr<CHomeGridder> gridder, const tFriendData& player)
        : CHomeRent(owner, nullptr, std::move(gridder)), player_(player) {}

    // For those that are built from now on.
    void SetShadowEnable(bool enabled) { shadows_ = enabled; }

private:
    void BuildSelfCharacter(const Places& places) override;
    void BuildFriendCharacter(const Places&) override {}
    Function CreateDetailTouchEvent(const tUserCharaOne& chara) override;

    const tFriendData& player_;
    bool shadows_ = true;
};
