// What the root screens stand on: they come out of the fade and go into it.
#pragma once

#include "game/app/scene/fade.h"
#include "game/menu/dialog_node.h"

class CAbstractTop : public CMenuDialogBaseNode {
public:
    using CMenuDialogBaseNode::AnimeIn;
    using CMenuDialogBaseNode::AnimeOut;

    void AnimeIn(Done done = nullptr) override {
        CMenuDialogBase::AnimeIn([done] {
            if (done) done();
            gFadeIn();
        });
    }
    void AnimeOut(Done done = nullptr) override { CMenuDialogBase::AnimeOut(GetRoot(), std::move(done)); }
};
