/*
 * Sends the player's status through a request scene and, once that has succeeded, closes the
 * calling screen with the result.
 */
#include "game/social/profile/commit.h"

#include "game/menu/dialog_node.h"
#include "game/menu/menu_trait.h"
#include "game/net/net_param.h"

void CommitStatus(CMenuDialogBaseNode* screen, Ref* result) {
    // The RefPtrs keep the screen and the result alive until the answer arrives.
    auto close = [screen = RefPtr(screen), result = RefPtr(result)] {
        if (Widget* mask = CMenuTrait::CreateTouchMask(screen->GetClassName())) screen->addChild(mask);
        // The request's scene goes first.
        screen->scheduleOnce("Commit",
                             [self = screen.get(), result](float) { self->PopScene(true, result.get()); });
    };
    screen->PushScene("menu_profile_update_status_t", false, CNetParam::create(nullptr, close));
}
