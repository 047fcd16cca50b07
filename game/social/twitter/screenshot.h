// The camera that lies over every screen while the player is logged in to Twitter: it takes a picture of the
// screen, asks for a comment and tweets both. All of it works while the game is paused.
#pragma once

#include "engine/ui/widgets.h"

class CTweetScreenshotButton : public Node {
public:
    static Node* create() { return makeRef<CTweetScreenshotButton>(); }
    bool init() override;
    void update(float time) override;

private:
    void Press();

    RefPtr<Button> camera_;
};
