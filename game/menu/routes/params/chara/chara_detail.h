// For "menu_charadetail_custom".
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "game/app/scene/scene_param.h"
#include "game/menu/routes/params/chara/alien_screen.h"

struct tCharaParam;
struct tFriendData;
struct tUserCharaOne;

// One mask, selectType, tells the screen what to show and allow. The single bits are combined
// below into one set for each place, and larger sets are built from smaller ones, so a change to
// one reaches those built on it.
struct tCharaDetail {
    // The parts that the screen shows, and what they allow.
    enum eSelectBit : unsigned {
        kModelPart = 0x1,
        kLockPart = 0x2,
        kFamilyTreePart = 0x4,
        kEggPart = 0x8,
        kTitlesPart = 0x10,
        kSkillPart = 0x20,
        kEditableDnaPart = 0x40,
        kDnaPart = 0x80,
        kPersonalityPart = 0x100,
        kMainStatusPart = 0x200,
        kFeedingPart = 0x400,
        kTrainingPart = 0x800,
        kBreedPart = 0x1000,
        kSpeechPart = 0x2000,
        kInfoPart = 0x4000,
        kCollectionLook = 0x8000,
        kOwnerPart = 0x10000,
        kLuckPart = 0x20000,
        kEvolutionPart = 0x40000,
        kAwakeningPart = 0x80000,
        kMayResetFood = 0x4000000,
        kMayOpenEgg = 0x8000000,
        kMayObtainItems = 0x10000000,
        // No part of the screen but an order to Initialize: a sell-only alien opened with kOwn
        // gets kSellOnly instead, and so loses feeding and training, among others.
        kReducedForSellOnly = 0x20000000,
        // Sets kLibrary apart from kWon, which otherwise has the same bits; Initialize compares
        // the whole mask with kLibrary.
        kFromLibrary = 0x40000000,
    };
    // Those of each place where an alien is shown.
    enum eSelectType : unsigned {
        // Contained in every set below. Its value is 0x1 + 0x10 + 0x20 + 0x100 + 0x200 = 0x331.
        kBasics = kModelPart | kTitlesPart | kSkillPart | kPersonalityPart | kMainStatusPart,
        kSellOnly = kBasics | kLockPart | kEditableDnaPart,
        kOwnInColosseum = kSellOnly | kFamilyTreePart | kEggPart | kFeedingPart | kTrainingPart | kLuckPart |
                          kEvolutionPart | kAwakeningPart | kMayResetFood | kReducedForSellOnly,
        // Takes kReducedForSellOnly over from kOwnInColosseum.
        kOwn = kOwnInColosseum | kMayOpenEgg | kMayObtainItems,
        kGeneration = kBasics | kDnaPart | kLuckPart,
        kOwnToAwake = kGeneration | kFamilyTreePart,
        kOther = kOwnToAwake | kOwnerPart | kInfoPart | kCollectionLook,
        kOtherAtHome = kOwnToAwake | kOwnerPart | kBreedPart,
        kWon = kBasics | kDnaPart | kSpeechPart | kInfoPart | kCollectionLook,
        kLibrary = kWon | kFromLibrary,
    };

    tAlienScreen screen;
    std::shared_ptr<tUserCharaOne> chara;  // a copy
    unsigned selectType = kOwn;
    std::function<void()> onShown;
    std::string ownerId;
    std::shared_ptr<tFriendData> owner;  // null when the alien is the player's

    // Any of them.
    bool Has(unsigned bits) const { return selectType & bits; }
    // Sets only `chara` and `selectType`; the other fields remain for the caller to fill.
    void Initialize(const tUserCharaOne& shown, unsigned type);
    // As a fully grown one.
    void Initialize(const tCharaParam& record);
};
using CCharaDetailParam = TSceneParam<tCharaDetail>;
