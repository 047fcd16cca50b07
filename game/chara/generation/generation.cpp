/*
 * Tells how a trait of the child stands to those of its parent, and leads from the hatching to the
 * scene of the choice.
 */
#include "game/chara/generation/generation.h"

#include "game/app/scene/fade.h"
#include "game/app/scene/scene_manager.h"
#include "game/chara/hatch/hatch_directions.h"
#include "game/chara/helper.h"
#include "game/data/master/chara/dna_param.h"
#include "game/data/user/chara/chara.h"
#include "game/menu/bars/global_menu_manager.h"
#include "game/menu/routes/params/chara/generation_change.h"

namespace nsCharaChangeGeneration {

eDnaType CheckDnaType(const tUserCharaOne& parent, const tDNAParam& dna) {
    for (const std::string& id : parent.dnaIds) {
        // The first trait of the same type decides and later ones are not looked at. Empty slots
        // are passed over.
        if (id.empty() || !dna.IsSameType(id.c_str())) continue;
        return dna.IsLevelUp(id.c_str()) ? eDnaType::LevelUp : eDnaType::Known;
    }
    return eDnaType::New;
}

void FromHatchDirectToGeneration(Node* node, const tUserBreedMachineData& machine) {
    CGlobalMenuManager::ChangeAnime(CGlobalMenuManager::eChangeAnime::HideAll);
    // This runs after the function has returned, so it keeps a copy of the id and not the
    // reference to the machine.
    auto open = [id = machine.machineId] {
        CSceneManager::SafePopPush("glmenu", "menu_charachangegeneration",
                                   CGenerationChangeParam::create(id));
    };
    // The scene is replaced from the callback of the fade-out, not from the tap itself.
    auto next = nsCharaHelper::JustOnceFunc([open] { gAfterFade([open] { gFadeOut(open); }); });
    node->addChild(CColorModalWindow::create());
    node->addChild(CDirectionHatchRightNow::create(machine, nullptr, next, /*skipOnTap=*/true));
}

}  // namespace nsCharaChangeGeneration
