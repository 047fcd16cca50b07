// When an egg has hatched, parent and child are both there, and only one of them may stay.
//
//     menu_charachangegeneration                  the choice                          choice.cpp
//     chara_generation_detail                     both in full                        comparison.cpp
//     menu_check_charachangegeneration_dialog     leads back to a choice left open    reminder.cpp
#pragma once

#include "game/app/scene/scene_param.h"
#include "game/data/user/chara/breed.h"

class Node;
struct tDNAParam;
struct tUserCharaOne;

// For "chara_generation_detail".
using CGenerationDetailParam = TSceneParam<tUserBreedMachineData>;

namespace nsCharaChangeGeneration {

// What a trait of the child is to its parent.
enum class eDnaType { Known, New, LevelUp };
eDnaType CheckDnaType(const tUserCharaOne& parent, const tDNAParam& dna);

// Shows the hatching over the node. A tap at its end leads to the choice, in place of all menu screens.
void FromHatchDirectToGeneration(Node* node, const tUserBreedMachineData& machine);

}  // namespace nsCharaChangeGeneration
