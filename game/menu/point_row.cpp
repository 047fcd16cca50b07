/*
 * Clones a hidden model image into a row of lights, then swaps their frames whenever the count
 * changes.
 */
#include "game/menu/point_row.h"

#include "game/ui/layout/find.h"

void CPointUIBase::Init(Widget* root, int count) {
    ImageView* model = CAppUIUtil::GetImage(root, names_.image);
    Widget* panel = CAppUIUtil::GetWidget(root, names_.panel);
    if (!model) return;
    model->setVisible(false);
    if (!panel || !model->getParent()) return;
    // A panel 20 wide at scale 1.5 gives a step of 30, so the lights stand 0, 30 and 60 to the
    // right of the model.
    float step = panel->getContentSize().width * panel->getScaleX();
    for (int i = 0; i < count; ++i) {
        auto* point = static_cast<ImageView*>(model->clone());
        point->setVisible(true);
        point->setPositionX(model->getPositionX() + i * step);
        model->getParent()->addChild(point);
        points_.push_back(point);
    }
}

void CPointUIBase::Update(int count) {
    // A negative count leaves the row as it was.
    if (count < 0 || count == count_) return;
    count_ = count;
    for (int i = 0; i < static_cast<int>(points_.size()); ++i)
        points_[i]->loadTexture(i < count ? names_.on : names_.off, PictureSource::Frame);
}

void CPointUIBase::SetVisible(bool visible) {
    for (auto& point : points_) point->setVisible(visible);
}
