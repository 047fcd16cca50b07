/*
 * Resizes a frame by as much as its text has grown or shrunk, and moves the text in proportion.
 * The constructor records how both look at first; SetString measures from that record, and the
 * destructor puts it back if asked to.
 */
#include "game/menu/menu_adjuster.h"

#include "game/ui/layout/string_trait.h"

namespace {

Vec2 drawnSize(Size size, Vec2 scale) { return {size.width * scale.x, size.height * scale.y}; }

}  // namespace

CMenuAdjuster::tLook::tLook(const Widget* widget) {
    if (!widget) return;
    position = widget->getPosition();
    scale = {widget->getScaleX(), widget->getScaleY()};
    size = widget->getContentSize();
}

void CMenuAdjuster::tLook::Restore(Widget* widget) const {
    widget->setPosition(position);
    widget->setScale(scale.x, scale.y);
}

CMenuAdjuster::CMenuAdjuster(ImageView* frame, TextBMFont* text)
    : frame_(frame),
      text_(text),
      frameLook_(frame),
      textLook_(text),
      string_(text ? text->getString() : "") {}

CMenuAdjuster::~CMenuAdjuster() {
    if (!recovers_) return;
    if (frame_) {
        frameLook_.Restore(frame_.get());
        frame_->setContentSize(frameLook_.size);
    }
    if (text_) {
        textLook_.Restore(text_.get());
        text_->setString(string_);  // which has its old size, too
    }
}

void CMenuAdjuster::SetString(const std::string& string) {
    CStringTrait::SetValue(text_.get(), string);
    if (string.empty() || !text_ || !frame_) return;
    // Measured against the first look, not the last string, so repeated calls don't add up. A text
    // drawn 100 wide at first and 160 now widens a frame of 200 to 260.
    Vec2 grown = drawnSize(text_->getContentSize(), {text_->getScaleX(), text_->getScaleY()}) -
                 drawnSize(textLook_.size, textLook_.scale);
    if (transposed_) std::swap(grown.x, grown.y);
    auto [width, height] = frameLook_.size;
    frame_->setContentSize({width + grown.x, height + grown.y});
    if (width > 0 && height > 0) {
        // In that frame a text at x = 100 moves to 100 * (1 + 60 / 200) = 130, which keeps its
        // relative place.
        text_->setPosition(textLook_.position.x * (1 + grown.x / width),
                           textLook_.position.y * (1 + grown.y / height));
    }
}

void CMenuAdjuster::SetVisible(bool visible) {
    if (frame_) frame_->setVisible(visible);
}

bool CMenuAdjuster::IsVisible() const { return frame_ && frame_->isVisible(); }
