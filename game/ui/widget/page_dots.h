// A row of lights that tell which page is shown. They take no touches.
#pragma once

#include "engine/ui/widgets.h"

class CPageDots {
public:
    // Copies of the model, around its place; the model is hidden.
    void Build(CheckBox* model, size_t pages);
    void Select(size_t page);

private:
    std::vector<RefPtr<CheckBox>> dots_;
};
