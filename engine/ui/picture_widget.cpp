/*
 * Holds the numbered pictures of a widget, with a node for each one that has a frame. Loading
 * finds a frame, showPicture stores it, putFrame shows it in a plain or a nine-slice sprite, and
 * layOutPictures fits the nodes to the widget. Until setContentSize is called, picture 0 gives the
 * widget its size. ImageView, at the end, is a thin layer over this.
 */
#include "engine/render/sprite_frame.h"
#include "engine/ui/widgets.h"

namespace {

SpriteFrame* findFrame(const std::string& name, PictureSource source) {
    if (source == PictureSource::Frame) return SpriteFrameCache::get().find(name);
    Texture2D* texture = TextureCache::get().load(name);
    // A file brings no frame, so one is made that covers the whole texture.
    return texture ? SpriteFrame::create(texture, Rect({}, texture->getContentSize())) : nullptr;
}

}  // namespace

Sprite* PictureWidget::spriteOf(Node* picture) {
    if (auto* nineSlice = dynamic_cast<NineSliceSprite*>(picture)) return nineSlice->getSprite();
    return dynamic_cast<Sprite*>(picture);
}

// Adds missing slots, which may move the others: a reference from an earlier call is stale once a
// higher number has been asked for.
PictureWidget::Picture& PictureWidget::getPicture(size_t number) {
    if (number >= pictures_.size()) pictures_.resize(number + 1);
    return pictures_[number];
}

const PictureWidget::Picture& PictureWidget::getPicture(size_t number) const {
    static const Picture none;
    return number < pictures_.size() ? pictures_[number] : none;
}

bool PictureWidget::loadPicture(size_t number, const std::string& name, PictureSource source) {
    SpriteFrame* frame = name.empty() ? nullptr : findFrame(name, source);
    // When nothing is found, the old picture stays, name included.
    if (!frame) return false;
    getPicture(number).name = name;
    getPicture(number).source = source;
    showPicture(number, frame);
    return true;
}

void PictureWidget::showPicture(size_t number, SpriteFrame* frame) {
    if (!frame) return;
    Picture& picture = getPicture(number);
    picture.frame = frame;
    putFrame(picture, number);
    // Calls the base class directly, so this doesn't count as a size of its own and the next
    // picture 0 may change it.
    if (number == 0 && !hasOwnSize_) Widget::setContentSize(picture.getSize());
    layOutPictures();
}

// Reuses the node when it is of the wanted kind and makes a new one otherwise, so a pointer to a
// node may not survive a change of nineSlice_.
void PictureWidget::putFrame(Picture& picture, size_t number) {
    if (auto* nineSlice = dynamic_cast<NineSliceSprite*>(picture.node.get()); nineSlice && nineSlice_) {
        nineSlice->setFrame(picture.frame.get());
    } else if (auto* sprite = dynamic_cast<Sprite*>(picture.node.get()); sprite && !nineSlice_) {
        sprite->setFrame(picture.frame.get());
    } else {
        if (picture.node) removeInner(picture.node.get());
        if (nineSlice_)
            picture.node = NineSliceSprite::create(picture.frame.get(), insets_);
        else
            picture.node = Sprite::createWithFrame(picture.frame.get());
        // Higher numbers are drawn over lower ones.
        picture.node->setLocalZOrder(static_cast<int>(number));
        addInner(picture.node.get());
    }
}

void PictureWidget::setNineSliceEnabled(bool enabled) {
    if (nineSlice_ == enabled) return;
    nineSlice_ = enabled;
    for (size_t i = 0; i < pictures_.size(); ++i) {
        if (pictures_[i].frame) putFrame(pictures_[i], i);
    }
    // The nodes may be new, so they need the widget's size and look again.
    layOutPictures();
    updateLook();
}

void PictureWidget::setInsets(const Rect& insets) {
    // Kept for the nodes that putFrame makes later; the loop reaches only those that exist.
    insets_ = insets;
    for (auto& picture : pictures_) {
        if (auto* nineSlice = dynamic_cast<NineSliceSprite*>(picture.node.get()))
            nineSlice->setInsets(insets);
    }
}

void PictureWidget::setContentSize(Size size) {
    hasOwnSize_ = true;
    Widget::setContentSize(size);
    layOutPictures();
}

void PictureWidget::layOutPictures() {
    Size size = getContentSize();
    for (auto& picture : pictures_) {
        if (!picture.node) continue;
        picture.node->setContentSize(size);
        picture.node->setPosition(size.width / 2, size.height / 2);
    }
}

// Shows a share from 0 to 1, starting at the left or the right edge. A plain sprite is cut: of 200
// points, a share of 0.25 hides 150 and leaves a rect 50 wide, moved by 150 when it starts from
// the right. A nine-slice sprite is only made narrower.
void PictureWidget::layOutShare(const Picture& picture, float share, bool fromRight) {
    if (!picture.node) return;
    if (auto* sprite = dynamic_cast<Sprite*>(picture.node.get())) {
        Rect rect = picture.frame->getRect();
        bool rotated = picture.frame->isRotated();
        float hidden = rect.width * (1 - share);
        // A rotated frame lies on its side in the texture, so the picture's x runs along the
        // texture's y.
        if (fromRight) (rotated ? rect.y : rect.x) += hidden;
        rect.width -= hidden;
        sprite->setTextureRect(rect, rotated, rect.size());
    }
    auto [width, height] = getContentSize();
    picture.node->setContentSize({width * share, height});
    picture.node->setAnchorPoint({fromRight ? 1.0f : 0.0f, 0.5f});
    picture.node->setPosition(fromRight ? width : 0, height / 2);
}

void PictureWidget::copySpecialProperties(Widget* model) {
    auto* other = static_cast<PictureWidget*>(model);
    // These two come first, since showPicture makes the nodes according to them.
    nineSlice_ = other->nineSlice_;
    insets_ = other->insets_;
    for (size_t i = 0; i < other->pictures_.size(); ++i) {
        const Picture& picture = other->pictures_[i];
        if (!picture.frame) continue;
        getPicture(i).name = picture.name;
        getPicture(i).source = picture.source;
        showPicture(i, picture.frame.get());
        // Flips and blending belong to the sprite, not to the frame that both widgets share.
        Sprite *own = spriteOf(getPicture(i).node.get()), *original = spriteOf(picture.node.get());
        own->setFlippedX(original->isFlippedX());
        own->setFlippedY(original->isFlippedY());
        own->setBlendFunc(original->getBlendFunc());
    }
    // Comes after the loop, in which showPicture still goes by the copy's own flag.
    hasOwnSize_ = other->hasOwnSize_;
}

// --- ImageView ---

ImageView* ImageView::create() { return makeRef<ImageView>(); }

ImageView* ImageView::create(const std::string& name, PictureSource source) {
    ImageView* view = create();
    view->loadTexture(name, source);
    return view;
}

void ImageView::setTextureRect(const Rect& rect) {
    // The rect counts in the whole texture, not within the frame shown before.
    if (Sprite* sprite = getSprite()) setFrame(SpriteFrame::create(sprite->getTexture(), rect));
}

Rect ImageView::getTextureRect() const {
    Sprite* sprite = getSprite();
    return sprite ? sprite->getTextureRect() : Rect();
}

Widget* ImageView::createCloneInstance() { return ImageView::create(); }
