// For "menu_charadetail_custom" (CDetailLayoutBase_Custom::CInitParam).
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "game/app/scene/scene_param.h"
#include "game/menu/routes/params/chara/alien_screen.h"

struct tCharaParam;
struct tFriendData;
struct tUserCharaOne;

struct tCharaDetail {
    // The parts that the screen shows, a bit for each, and what they allow.
    enum eSelectType : unsigned {
        kOwn = 0x3C0E0F7F,
        kOwnInColosseum = 0x240E0F7F,
        kOwnToAwake = 0x203B5,
        kOther = 0x3C3B5,
        kOtherAtHome = 0x313B5,
        kWon = 0xE3B1,
        kLibrary = 0x4000E3B1,
        kSellOnly = 0x373,
    };
    static constexpr unsigned kReducedForSellOnly = 0x20000000;

    tAlienScreen screen;
    std::shared_ptr<tUserCharaOne> chara;  // a copy
    unsigned selectType = kOwn;
    std::function<void()> onShown;
    std::string ownerId;
    std::shared_ptr<tFriendData> owner;  // null when the alien is the player's

    void Initialize(const tUserCharaOne& shown, unsigned type);
    // As a fully grown one.
    void Initialize(const tCharaParam& record);
};
using CCharaDetailParam = TSceneParam<tCharaDetail>;
