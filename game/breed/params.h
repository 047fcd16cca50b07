// What the screens of breeding hand each other.
#pragma once

#include "game/app/scene/scene_param.h"
#include "game/data/user/people/friend.h"

namespace nsMenu::nsBreed {

// From the list of partners to the main screen, from there to "breed_select_dialog", and back when it is
// done.
struct tBreedChoice {
    enum eKind { kPartner = 2, kDone = 9, kDoneInTutorial = 10 };

    eKind kind = kPartner;
    tFriendData partner;
    tFriend::eFriendType friendType = tFriend::Guest;
    unsigned fee = 0;
};
using CBreedChoiceParam = TSceneParam<tBreedChoice>;

// For "breed_tutorial_dialog".
struct tTutorialBreeding {
    unsigned fee = 0;
    bool sends = true;
};
using CTutorialBreedingParam = TSceneParam<tTutorialBreeding>;

// For "menu_breed_opponent_selection".
struct tOpponentSelection {
    std::string focusId;  // the list begins at this player
};
using COpponentSelectionParam = TSceneParam<tOpponentSelection>;

// For "menu_breed_result" (CResultDialog::CInitTutorial).
struct tBreedResult {
    bool isTutorial = false;
};
using CBreedResultParam = TSceneParam<tBreedResult>;

// For "breedbond".
struct tBreedBond {
    Records<tFriendData> friends;
};
using CBreedBondParam = TSceneParam<tBreedBond>;

}  // namespace nsMenu::nsBreed
