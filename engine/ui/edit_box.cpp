/*
 * Runs a one-at-a-time text box: openBox names the box that has the input, and isOpen compares
 * against it. Opening one box closes the previous one and raises a shield over the scene, which
 * closes the box when a touch lands beside it. Typed and deleted characters both pass through
 * edit, which tells the delegate; setText changes the text silently. Whatever affects the looks
 * ends in showText, which lays out the label anew.
 */
#include "engine/ui/edit_box.h"

#include <algorithm>

#include "engine/base/utf8.h"
#include "engine/scene/engine.h"
#include "engine/scene/scene.h"

namespace {

WeakPtr<EditBox> openBox;

// Lies over the game: a touch beside the box puts the keyboard away, and goes on to what it meant.
class Shield : public Node {
public:
    static void raise() {
        Node* scene = Engine::get().getScene();
        if (!scene) return;
        auto* shield = makeRef<Shield>();
        shield->setGlobalZOrder(1e9f);
        auto* listener = TouchListener::create();
        listener->onBegan = [](Touch* touch, Event*) {
            // The weak pointer empties when the box dies without closing; the next touch then
            // removes the shield. Returning false leaves the touch unclaimed, so it reaches what
            // lies below.
            if (!openBox)
                lower();
            else if (!openBox->hitTest(touch->getLocation()))
                openBox->close();
            return false;
        };
        shield->addListener(listener);
        scene->addChild(shield);
        current = shield;
    }
    static void lower() {
        if (current) current->removeFromParent();
        current = {};
    }

private:
    static inline WeakPtr<Shield> current;
};

}  // namespace

EditBox* EditBox::create(Size size, const std::string& background, PictureSource source) {
    return makeRef<EditBox>(size, background, source);
}

EditBox::EditBox() { setTouchEnabled(true); }

bool EditBox::init(Size size, const std::string& background, PictureSource source) {
    window_ = Layout::create();
    window_->setClippingEnabled(true);
    window_->setCascadeOpacityEnabled(true);
    window_->setLocalZOrder(1);
    label_ = Label::create(TextWidget::kDefaultFont);
    window_->addChild(label_.get());
    addInner(window_.get());
    setNineSliceEnabled(true);
    loadPicture(0, background, source);
    // Needs window_ and label_, since it resizes the one and lays out the other.
    setContentSize(size);
    return true;
}

EditBox* EditBox::getOpen() { return openBox.get(); }

// --- The keyboard ---

void EditBox::open() {
    if (isOpen()) return;
    RefPtr<EditBox> held(this);
    if (openBox) openBox->close();
    // Set before showText, which asks isOpen whether to draw the cursor and hide the placeholder.
    openBox = WeakPtr(this);
    Shield::raise();
    showText();
    if (delegate_) delegate_->editBoxEditingDidBegin(this);
}

void EditBox::close() {
    if (!isOpen()) return;
    RefPtr<EditBox> held(this);
    // Cleared before the delegate is called, so a close from within a callback returns at once.
    // The delegate is checked twice because the first call may take it away.
    openBox = {};
    Shield::lower();
    showText();
    if (delegate_) delegate_->editBoxEditingDidEnd(this);
    if (delegate_) delegate_->editBoxReturn(this);
}

void EditBox::onExit() {
    if (!isOpen()) return;
    // Its screen is going: nobody is told.
    openBox = {};
    Shield::lower();
}

void EditBox::sendClick() {
    open();
    PictureWidget::sendClick();
}

void EditBox::type(const std::string& characters) {
    std::u32string typed = utf8::decode(characters);
    std::erase_if(typed, [this](char32_t c) {
        return c < U' ' || (mode_ == InputMode::Digits && (c < U'0' || c > U'9'));
    });
    std::u32string text = utf8::decode(text_) + typed;
    // Counts code points, not bytes. With a limit of 5, "abcd" plus "xyz" becomes "abcdx". A
    // longer text from setText is cut here too, at the next typing.
    if (maxLength_ > 0 && text.size() > static_cast<size_t>(maxLength_)) text.resize(maxLength_);
    edit(utf8::encode(text));
}

void EditBox::deleteBackward() {
    std::u32string text = utf8::decode(text_);
    if (!text.empty()) text.pop_back();
    edit(utf8::encode(text));
}

void EditBox::edit(std::string text) {
    // Input that changes nothing, such as deleting from an empty text, raises no event.
    if (!isOpen() || text == text_) return;
    RefPtr<EditBox> held(this);
    setText(text);
    if (delegate_) delegate_->editBoxTextChanged(this, text);
}

// --- Looks ---

void EditBox::setText(const std::string& text) {
    text_ = text;
    showText();
}

void EditBox::setPlaceHolder(const std::string& text) {
    placeHolder_ = text;
    showText();
}

void EditBox::setFont(const std::string& font, int size) {
    label_->setFont(font.ends_with(".fnt") ? font : TextWidget::kDefaultFont);
    label_->setFontSize(static_cast<float>(size));
    showText();
}

void EditBox::setTextPosition(int position) {
    textPosition_ = position;
    showText();
}

void EditBox::setContentSize(Size size) {
    PictureWidget::setContentSize(size);
    window_->setContentSize(size);
    showText();
}

void EditBox::showText() {
    bool empty = text_.empty() && !isOpen();
    label_->setColor(empty ? Color3::kGray : Color3::kWhite);
    auto [width, height] = getContentSize();
    // At font size 20, a box 50 or more high wraps its text; a lower one keeps a single line.
    bool severalLines = height >= label_->getFontSize() * 2.5f;
    label_->setLineWidth(severalLines ? width : 0, true);
    label_->setString(empty ? placeHolder_ : isOpen() ? text_ + "|" : text_);
    // The end of a long text stays in view while the player types.
    float room = width - label_->getContentSize().width;
    // In a box 200 wide, a text of 260 gives room -60: an open box shifts it to -60 to show its
    // end, a closed one shows its start. A centred text of 120 starts at 40.
    float x = room < 0 ? (isOpen() ? room : 0) : textPosition_ == 1 ? room / 2 : 0;
    label_->setAnchorPoint({0, 0.5f});
    label_->setPosition(x, height / 2);
}

Widget* EditBox::createCloneInstance() { return EditBox::create(getContentSize()); }

void EditBox::copySpecialProperties(Widget* model) {
    PictureWidget::copySpecialProperties(model);
    auto* other = static_cast<EditBox*>(model);
    label_->setFont(other->label_->getFontPath());
    label_->setFontSize(other->label_->getFontSize());
    placeHolder_ = other->placeHolder_;
    maxLength_ = other->maxLength_;
    textPosition_ = other->textPosition_;
    mode_ = other->mode_;
    // Comes last, as it lays out the label with the values copied above.
    setText(other->text_);
}
