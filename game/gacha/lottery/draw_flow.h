// The way of a draw, each scene in the place of the one before or above it:
//
//     menu_gachaobserver     has he enough to pay with, and room?          draw_flow.cpp
//     menu_gachaconfirm      asks him
//     gacha_t                the server draws
//     menu_gachapreprocess   chooses the show
//     menu_gachacapture      his ship catches the eggs                     capture.cpp
//     menu_gacharesult       they hatch, one after the other               result.cpp
//     menu_gachaappear       presents one that is new or rare
#pragma once

#include "game/app/scene/scene_param.h"
#include "game/gacha/lottery/rules.h"
#include "game/menu/menu_dialog.h"

// For the observer, the confirmation and "menu_gachaerror".
struct tGachaDraw {
    const tGachaParam* gacha = nullptr;
    const tGachaDetailParam* detail = nullptr;
    std::function<void()> onDrawn;  // when the server has drawn
};
using CGachaDrawParam = TMenuDialog<tGachaDraw>::CInitParam;

// For the capture and the result.
struct tGachaShow {
    CGachaTrait::Eggs eggs;       // as they look at first
    std::string direction = "X";  // a letter that names the kind of show
};
using CGachaShowParam = TSceneParam<tGachaShow>;
