// A dialog with a tip, another one every few seconds and at every touch. Without tips it stays empty.
#pragma once

#include <vector>

#include "engine/ui/widgets.h"

struct tTipsParam;

class CTipsNode : public Node {
public:
    static CTipsNode* create() { return makeRef<CTipsNode>(); }
    bool init() override;
    void update(float time) override;

private:
    void SetTips();
    void UpdateTips();
    void TouchPanelSetUp();

    // The tables stay as they are while the panel is shown.
    std::vector<const tTipsParam*> tips_;
    RefPtr<Layout> withPicture_, withText_;
    size_t index_ = 0;
    float interval_ = 3, sinceChange_ = 0;
};
