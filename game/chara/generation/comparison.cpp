// "chara_generation_detail": parent and child in full, one above the other.
#include "game/chara/detail/part.h"
#include "game/chara/generation/generation.h"
#include "game/data/user/status.h"
#include "game/menu/scene_wrappers.h"

namespace {

// Both panels go through the same routine, SetDetail, which looks the alien up by its slot id when
// the scene opens.
class CCharaGenerationDetail : public CMenuDialogBaseNode {
public:
    bool Initialize(Ref* param) {
        auto* machine = CGenerationDetailParam::Of(param);
        // Refused before the layout is loaded, as both slot ids come from the machine.
        if (!machine) return false;
        CMenuDialogBase::Initialize(this, "UI/chara_info_choose_generations_2.json");
        SetDetail(GetLayout("panel_parent"), machine->parentSlotId);
        SetDetail(GetLayout("panel_child"), machine->childSlotId);
        OnTap("panel_touch_back", Se::Tap, [this] { PopScene(); });
        OnBackKey([this] { PopScene(); });
        AnimeIn();
        return true;
    }

private:
    void SetDetail(Widget* panel, int slotId) {
        auto chara = tUserChara::Instance().GetUserCharaBySlotId(slotId);
        // Decided before the early return, so a slot without an alien hides its panel while the
        // other one is still filled.
        CAppUIUtil::Show(panel, chara != nullptr);
        if (!panel || !chara) return;
        tCharaDetail detail;
        detail.Initialize(*chara, tCharaDetail::kGeneration);
        // Both aliens come out of the player's own list, so the player is entered as owner.
        detail.ownerId = tUserStatus::Instance().userId;
        addChild(nsCharaParts::CPartsUIList::create(panel, detail, {}));
    }
};

const CSceneFactoryMethod kScene("chara_generation_detail", SceneOf<CCharaGenerationDetail>);

}  // namespace
