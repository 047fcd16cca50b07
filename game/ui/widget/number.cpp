/*
 * Shows an unsigned number on a row of images, units digit first. Initialize collects the images,
 * either copies of one model or pictures already placed. SetValue then picks a frame for each
 * digit, hides leading zeros unless they are wanted, and lets Place line up the rest. Whether
 * places_ is filled tells the two kinds apart, in Place as in Terminate. UINumberWidget wraps the
 * copied kind in a widget and centres it there.
 */
#include "game/ui/widget/number.h"

#include <algorithm>

namespace {

// What a number's place counts from: one of its ends, or its middle.
float shareOf(UINumber::tAlignment alignment) {
    // The part of the number's growth that goes to the right of the units digit's place: none for
    // kRight, all for kLeft.
    return alignment == UINumber::kCenter ? 0.5f : alignment == UINumber::kLeft ? 1.0f : 0.0f;
}

}  // namespace

UINumber::~UINumber() { UINumber::Terminate(); }

void UINumber::Initialize(ImageView* model, unsigned digits, tAlignment alignment, bool showZeros,
                          bool clamp) {
    if (!model || digits == 0) return;
    digits_ = {model};
    origin_ = model->getPosition();
    for (unsigned i = 1; i < digits; ++i) {
        auto* copy = static_cast<ImageView*>(model->clone());
        copy->setPositionX(origin_.x - i * model->getContentSize().width);
        if (model->getParent()) model->getParent()->addChild(copy);
        digits_.push_back(copy);
    }
    places_.clear();
    alignment_ = alignment;
    showZeros_ = showZeros;
    clamp_ = clamp;
    selector_ = nullptr;
    const std::string& name = model->getPictureName();
    // The last six characters are cut, so gold_03.png leaves gold_. A shorter name leaves nothing.
    prefix_ = name.substr(0, name.size() - std::min<size_t>(name.size(), 6));
}

void UINumber::Initialize(const std::vector<ImageView*>& images, tAlignment alignment, bool showZeros,
                          bool clamp) {
    if (images.empty()) return;
    // Called for one digit, this makes no copies and only sets the options and the prefix. It also
    // clears places_, so they are filled after it.
    Initialize(images[0], 1, alignment, showZeros, clamp);
    digits_.assign(images.begin(), images.end());
    for (ImageView* image : images) places_.push_back(image->getPosition());
}

void UINumber::Initialize(Widget* layout, const std::string& pattern, tAlignment alignment, bool showZeros,
                          bool clamp) {
    if (!layout) return;
    std::vector<ImageView*> images;
    // The search order ranks the digits: the first image found becomes the units.
    for (Node* node : layout->search(pattern.starts_with("//") ? pattern : "//" + pattern)) {
        if (auto* image = dynamic_cast<ImageView*>(node)) images.push_back(image);
    }
    Initialize(images, alignment, showZeros, clamp);
}

void UINumber::Terminate() {
    for (size_t i = 0; i < digits_.size(); ++i) {
        if (!places_.empty())
            digits_[i]->setPosition(places_[i]);
        else if (i == 0)
            digits_[i]->setPosition(origin_);
        else
            digits_[i]->removeFromParent();
    }
    digits_.clear();
    places_.clear();
    shown_ = false;
}

std::string UINumber::DefaultSelector(unsigned digit) const {
    unsigned number = digit == 0 ? 10 : digit;
    return prefix_ + (number < 10 ? "0" : "") + std::to_string(number) + ".png";
}

bool UINumber::SetValue(unsigned value) {
    if (clamp_) {
        uint64_t limit = 1;
        // Three digits stop at 1000, so 1234 becomes 999. The limit needs 64 bits, since that of
        // ten digits goes beyond 32.
        for (size_t i = 0; i < digits_.size() && limit <= value; ++i) limit *= 10;
        value = static_cast<unsigned>(std::min<uint64_t>(value, limit - 1));
    }
    if (shown_ && value == value_) return false;
    value_ = value;
    shown_ = true;

    size_t visible = 0;
    uint64_t rest = value;
    for (size_t i = 0; i < digits_.size(); ++i, rest /= 10) {
        unsigned digit = rest % 10;
        std::string name = selector_ ? selector_(digit) : DefaultSelector(digit);
        if (digits_[i]->getPictureName() != name) digits_[i]->loadTexture(name, PictureSource::Frame);
        // Here rest holds this digit and the higher ones, so the zero in 105 stays while zeros
        // before the 1 go. The units digit stays even for 0.
        digits_[i]->setVisible(i == 0 || rest > 0 || showZeros_);
        visible += digits_[i]->isVisible();
    }
    Place(visible);
    return true;
}

// Of the first so many places of the designer.
Vec2 UINumber::GetAnchor(size_t count) const {
    if (alignment_ == kRight) return places_[0];
    if (alignment_ == kLeft) return places_[count - 1];
    Vec2 sum;
    for (size_t i = 0; i < count; ++i) sum += places_[i];
    return sum / static_cast<float>(count);
}

void UINumber::Place(size_t visible) {
    if (visible == 0) return;
    if (!places_.empty()) {
        // With places at x 100, 80, 60 and 40 and two digits centred, the middles are 70 and 90,
        // so both digits move by -20, to 80 and 60.
        Vec2 offset = GetAnchor(places_.size()) - GetAnchor(visible);
        for (size_t i = 0; i < visible; ++i) digits_[i]->setPosition(places_[i] + offset);
        return;
    }
    float width = (digits_[0]->getContentSize().width + margin_) * digits_[0]->getScaleX();
    // Three centred digits of width 20 shift by 20: the units digit stands 20 to the right of
    // origin_ and the highest 20 to the left.
    float shift = (visible - 1) * width * shareOf(alignment_);
    for (size_t i = 0; i < digits_.size(); ++i) digits_[i]->setPositionX(origin_.x + shift - i * width);
}

void UINumber::ForeachDigits(const Visitor& visit) const {
    for (size_t i = 0; visit && i < digits_.size(); ++i) visit(static_cast<int>(i), digits_[i].get());
}

void UINumber::ForeachClones(const Visitor& visit) const {
    for (size_t i = 1; visit && i < digits_.size(); ++i) visit(static_cast<int>(i), digits_[i].get());
}

// --- UINumberWidget ---

UINumberWidget* UINumberWidget::create(ImageView* model, unsigned digits, tAlignment alignment,
                                       bool showZeros, bool clamp) {
    UINumberWidget* widget = create();
    return widget->InitWithImage(model, digits, alignment, showZeros, clamp) ? widget : nullptr;
}

bool UINumberWidget::InitWithImage(ImageView* model, unsigned digits, tAlignment alignment, bool showZeros,
                                   bool clamp) {
    if (!model) return false;
    // The digits keep to the middle of the widget; its anchor does the rest.
    auto [width, height] = model->getContentSize();
    setPosition(model->getPosition());
    setAnchorPoint({1 - shareOf(alignment), model->getAnchorPoint().y});
    setContentSize({digits * width, height});
    // The model must be a child and stand in its place before Initialize, which takes origin_ from
    // it and adds the copies to its parent. For three digits of width 20 its left edge lies at 20,
    // in the middle of the widget.
    addChild(model);
    model->setPosition(Vec2{(digits - 1) * width / 2, 0} + model->getAnchorPointInPoints());
    Initialize(model, digits, kCenter, showZeros, clamp);
    return true;
}

Widget* UINumberWidget::createCloneInstance() {
    if (digits_.empty()) return create();
    // The units picture may show another digit by now, but the usual frame names differ only in
    // their last six characters, so the copy finds the same prefix.
    auto* model = static_cast<ImageView*>(digits_[0]->clone());
    auto digits = static_cast<unsigned>(digits_.size());
    UINumberWidget* copy = create(model, digits, kCenter, showZeros_, false);
    copy->SetValue(GetValue());
    return copy;
}
