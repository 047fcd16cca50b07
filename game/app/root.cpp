/*
 * Passes each update to the app delegate, if there is one, then to CAppCall.
 */
#include "game/app/root.h"

#include "game/app/background.h"
#include "game/app/call.h"

void CStable::update(float time) {
    if (CAppDelegateST::mpInstance) CAppDelegateST::mpInstance->Update();
    CAppCall::Update();
}
