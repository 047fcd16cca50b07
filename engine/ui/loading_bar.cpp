/*
 * Shows a share of a single picture, number 0 of the picture widget. Percent and direction are
 * stored, and layOutPictures then has layOutShare cut and place the picture. The node that shows
 * it can also be taken out or replaced.
 */
#include <algorithm>

#include "engine/ui/widgets.h"

LoadingBar* LoadingBar::create() { return makeRef<LoadingBar>(); }

LoadingBar* LoadingBar::create(const std::string& picture, PictureSource source) {
    LoadingBar* bar = create();
    bar->loadTexture(picture, source);
    return bar;
}

void LoadingBar::loadTexture(const std::string& name, PictureSource source) { loadPicture(0, name, source); }

void LoadingBar::setPercent(float percent) {
    percent_ = percent;
    layOutPictures();
}

void LoadingBar::setDirection(Direction direction) {
    direction_ = direction;
    layOutPictures();
}

void LoadingBar::layOutPictures() {
    // percent_ keeps what was set, even 150; only the share is held between 0 and 1.
    layOutShare(getPicture(0), std::clamp(percent_, 0.0f, 100.0f) / 100, direction_ == Direction::Right);
}

RefPtr<Node> LoadingBar::takeRenderer() {
    // Empties the whole slot, so later layouts skip it, while `node` keeps the node alive.
    RefPtr<Node> node = std::exchange(getPicture(0), {}).node;
    removeInner(node.get(), false);
    return node;
}

void LoadingBar::setRenderer(Node* node) {
    Sprite* sprite = spriteOf(node);
    if (!sprite) return;
    if (Node* old = getRenderer()) removeInner(old);
    Picture& picture = getPicture(0);
    picture.node = node;
    // What the sprite shows now counts as 100 percent, because layOutShare cuts from this frame.
    picture.frame =
        SpriteFrame::create(sprite->getTexture(), sprite->getTextureRect(), sprite->isTextureRectRotated());
    addInner(node);
    layOutPictures();
}

Widget* LoadingBar::createCloneInstance() { return LoadingBar::create(); }

void LoadingBar::copySpecialProperties(Widget* model) {
    PictureWidget::copySpecialProperties(model);
    auto* other = static_cast<LoadingBar*>(model);
    // Written directly, as setDirection then lays out with both values.
    percent_ = other->percent_;
    setDirection(other->direction_);
}
