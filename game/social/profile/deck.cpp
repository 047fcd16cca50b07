/*
 * Places the characters of a profile's owner and opens their details on a tap.
 */
#include "game/social/profile/deck.h"

#include "game/data/user/people/friend.h"
#include "game/menu/dialog_node.h"
#include "game/menu/routes/detail_openers.h"
#include "game/ui/chara/chara_menu.h"

void CProfileDeck::BuildSelfCharacter(const Places& places) {
    auto shown = player_.charas;
    // Types 4 to 6 are kept and sorted upwards, so 6, 1, 4 becomes 4, 6 and fills the first two
    // places.
    std::erase_if(shown, [](auto& entry) { return entry.type < 4 || entry.type > 6; });
    std::ranges::stable_sort(shown, {}, &tFriendCharaData::type);
    for (size_t i = 0; i < places.size() && i < shown.size(); ++i) {
        BuildCharacter(places[i], shown[i].chara.get(), CreateDetailTouchEvent(*shown[i].chara));
        if (CCharaMenu* model = FindSpine(places[i])) model->ShadowEnable(shadows_);
    }
}

CHomeRent::Function CProfileDeck::CreateDetailTouchEvent(const tUserCharaOne& chara) {
    // The character is copied, because the list it came from is gone after building.
    return WithSound(Se::Decide, [this, chara] {
        CMenuDialogBaseNode* owner = GetParent();
        CGameTool::Scene::PushCharaDetail_Profile(chara, std::make_shared<tFriendData>(player_), true, owner,
                                                  [owner] { owner->AnimeOut(); });
    });
}
