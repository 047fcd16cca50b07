/*
 * Draws a pressable widget from up to three pictures, one for each state, and builds the plain
 * button and the check box on it. Loading any of these pictures ends in updateLook, while showLook
 * makes one of them visible and hides the others. The check box also loads a cross, whose
 * visibility follows selected_. Clones get their state through copySpecialProperties, where each
 * class calls its base first.
 */
#include "engine/ui/widgets.h"

PressWidget::PressWidget() { setTouchEnabled(true); }

void PressWidget::loadTextures(const std::string& normal, const std::string& pressed,
                               const std::string& disabled, PictureSource source) {
    loadTextureNormal(normal, source);
    loadTexturePressed(pressed, source);
    loadTextureDisabled(disabled, source);
}

void PressWidget::loadTextureNormal(const std::string& name, PictureSource source) {
    loadPicture(0, name, source);
    updateLook();
}

void PressWidget::loadTexturePressed(const std::string& name, PictureSource source) {
    loadPicture(1, name, source);
    updateLook();
}

void PressWidget::loadTextureDisabled(const std::string& name, PictureSource source) {
    loadPicture(2, name, source);
    updateLook();
}

void PressWidget::showLook(Look look) {
    auto number = static_cast<size_t>(look);
    // A state without a picture falls back to picture 0. The scale still goes by look, so with
    // zooms_ set and no pressed picture, the normal one shrinks to 0.9.
    if (!getPicture(number).node) number = 0;
    float scale = look == Look::Pressed && zooms_ ? 0.9f : 1.0f;
    for (size_t i = 0; i < 3; ++i) {
        Node* picture = getPicture(i).node.get();
        if (!picture) continue;
        picture->setVisible(i == number);
        picture->setScale(scale);
    }
}

float PressWidget::getZoomScale() const { return getRenderer() ? getRenderer()->getScale() : 1; }

void PressWidget::copySpecialProperties(Widget* model) {
    PictureWidget::copySpecialProperties(model);
    zooms_ = static_cast<PressWidget*>(model)->zooms_;
}

// --- Button ---

Button* Button::create() { return makeRef<Button>(); }

Button* Button::create(const std::string& normal, const std::string& pressed, const std::string& disabled,
                       PictureSource source) {
    Button* button = create();
    button->loadTextures(normal, pressed, disabled, source);
    return button;
}

Widget* Button::createCloneInstance() { return Button::create(); }

void Button::copySpecialProperties(Widget* model) {
    PressWidget::copySpecialProperties(model);
    title_ = static_cast<Button*>(model)->title_;
}

// --- CheckBox ---

CheckBox* CheckBox::create() { return makeRef<CheckBox>(); }

void CheckBox::loadCross(const std::string& name, PictureSource source) {
    loadPicture(kCross, name, source);
    // Gives the newly loaded cross the visibility that fits the present state; no event is raised.
    setSelected(selected_);
}

void CheckBox::setSelected(bool selected) {
    selected_ = selected;
    if (Node* cross = getPicture(kCross).node.get()) cross->setVisible(selected);
}

void CheckBox::sendClick() {
    // A handler may drop the last reference to this box, so it is held to the end. The state flips
    // first: onSelect_ and the click after it find the new one.
    RefPtr<Node> held(this);
    setSelected(!selected_);
    onSelect_(this, selected_ ? Event::Selected : Event::Unselected);
    PressWidget::sendClick();
}

Widget* CheckBox::createCloneInstance() { return CheckBox::create(); }

void CheckBox::copySpecialProperties(Widget* model) {
    PressWidget::copySpecialProperties(model);
    setSelected(static_cast<CheckBox*>(model)->selected_);
    onSelect_ = static_cast<CheckBox*>(model)->onSelect_;
}
