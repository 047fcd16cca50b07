// What differs between the player's own profile and another's. Both are modules like those of the home, and
// show a record that the profile screen keeps up to date.
#pragma once

#include <functional>
#include <memory>

#include "game/home/home_module.h"
#include "game/menu/routes/params/social/profile.h"

struct tFriendData;

using CProfileModule = CHomeModule;

// `BuildView` gets the panel with its layout, `RebuildView` the whole screen.
class CProfileLayoutBase : public CProfileModule {
public:
    // Null for a layout type that doesn't exist. `onEdited` runs when an edit has changed something behind
    // the dialog.
    static std::unique_ptr<CProfileLayoutBase> Create(CMenuDialogBaseNode* owner, const tFriendData& player,
                                                      tProfileView::tLayoutType type,
                                                      std::function<void()> onEdited);

    using CProfileModule::CProfileModule;
    virtual const char* GetJsonPath() const = 0;
};
