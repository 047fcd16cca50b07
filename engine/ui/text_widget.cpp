/*
 * Wraps one label in a widget and keeps the widget's size equal to the label's. A setter that can
 * change the extent of the text hands its value to the label and then calls takeSizeOfText. The
 * label is made in init, so that has to run before the text setters. TextField stands apart: it
 * has no label and just carries settings.
 */
#include "engine/ui/widgets.h"

bool TextWidget::init(const std::string& text, const std::string& font) {
    label_ = Label::create(font, text);
    addInner(label_.get());
    takeSizeOfText();
    return true;
}

void TextWidget::takeSizeOfText() {
    Size size = label_->getContentSize();
    // Widget's version, since this class's own would call back here without end.
    Widget::setContentSize(size);
    label_->setPosition(size.width / 2, size.height / 2);
}

void TextWidget::setString(const std::string& text) {
    label_->setString(text);
    takeSizeOfText();
}

void TextWidget::setFont(const std::string& path) {
    label_->setFont(path);
    takeSizeOfText();
}

void TextWidget::setFontSize(float size) {
    label_->setFontSize(size);
    takeSizeOfText();
}

void TextWidget::setAlignment(HAlign horizontal, VAlign vertical) {
    label_->setAlignment(horizontal, vertical);
}

void TextWidget::setLineWidth(float width, bool breakAnywhere) {
    lineWidth_ = width;
    breakAnywhere_ = breakAnywhere;
    label_->setLineWidth(width, breakAnywhere);
    takeSizeOfText();
}

void TextWidget::setFitWidth(float width) {
    label_->setFitWidth(width);
    takeSizeOfText();
}

void TextWidget::setLineSpacing(float points) {
    lineSpacing_ = points;
    label_->setLineSpacing(points);
    takeSizeOfText();
}

void TextWidget::setContentSize(Size size) {
    // The widget ends up with the size that the label reports for this box, which need not be
    // computed here.
    box_ = size;
    label_->setBox(size);
    takeSizeOfText();
}

void TextWidget::copySpecialProperties(Widget* model) {
    auto* other = static_cast<TextWidget*>(model);
    const Label& label = *other->label_;
    label_->setFont(label.getFontPath());
    label_->setFontSize(label.getFontSize());
    label_->setAlignment(label.getHorizontalAlignment(), label.getVerticalAlignment());
    // Values that the widget keeps itself go through its setters, the others straight to the
    // label; setString at the end measures the result of them all.
    setLineWidth(other->lineWidth_, other->breakAnywhere_);
    label_->setFitWidth(label.getFitWidth());
    setLineSpacing(other->lineSpacing_);
    // A copy of a text without a box must get none, or it would stop following its text.
    if (other->box_ != Size{}) setContentSize(other->box_);
    setString(label.getString());
}

// --- The kinds ---

TextBMFont* TextBMFont::create(const std::string& text, const std::string& font) {
    return makeRef<TextBMFont>(text, font);
}

Widget* TextBMFont::createCloneInstance() { return makeRef<TextBMFont>(); }

Text* Text::create(const std::string& text, const std::string& font) { return makeRef<Text>(text, font); }

Widget* Text::createCloneInstance() { return makeRef<Text>(); }

TextAtlas* TextAtlas::create() { return makeRef<TextAtlas>(); }

Widget* TextAtlas::createCloneInstance() { return makeRef<TextAtlas>(); }

// --- TextField ---

TextField* TextField::create() { return makeRef<TextField>(); }

// In a clone, copyProperties replaces this with the model's flag.
TextField::TextField() { setTouchEnabled(true); }

Widget* TextField::createCloneInstance() { return TextField::create(); }

void TextField::copySpecialProperties(Widget* model) {
    auto* other = static_cast<TextField*>(model);
    placeHolder_ = other->placeHolder_;
    fontName_ = other->fontName_;
    fontSize_ = other->fontSize_;
    maxLength_ = other->maxLength_;
}
