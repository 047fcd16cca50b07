/*
 * Clones a hidden model once per page and lights the clone with the chosen index.
 */
#include "game/ui/widget/page_dots.h"

void CPageDots::Build(CheckBox* model, size_t pages) {
    if (!model) return;
    model->setTouchEnabled(false);
    for (size_t page = 0; page < pages; ++page) {
        auto* dot = static_cast<CheckBox*>(model->clone());
        // Centres the row on the model: 3 pages get offsets of -1, 0 and 1 widths.
        dot->setPositionX(model->getPositionX() +
                          (page - (pages - 1) / 2.0f) * model->getContentSize().width);
        model->getParent()->addChild(dot);
        dots_.emplace_back(dot);
    }
    model->setVisible(false);
}

void CPageDots::Select(size_t page) {
    for (size_t i = 0; i < dots_.size(); ++i) dots_[i]->setSelected(i == page);
}
