/*
 * Turns the finger's place on a bar into a whole percent from 0 to 100 and draws bar, filled part
 * and ball to match. The ball's box is derived in one place, from percent, scale, length and
 * content size, and serves both the layout and the hit test. Touches arrive through sendTouch,
 * which runs the touch function before the slide function.
 */
#include <algorithm>

#include "engine/ui/widgets.h"

Slider* Slider::create() { return makeRef<Slider>(); }

Slider::Slider() { setTouchEnabled(true); }

void Slider::loadBar(const std::string& name, PictureSource source) { loadPicture(kBar, name, source); }

void Slider::loadProgressBar(const std::string& name, PictureSource source) {
    loadPicture(kProgress, name, source);
}

void Slider::loadBall(const std::string& normal, const std::string& pressed, const std::string& disabled,
                      PictureSource source) {
    loadPicture(kBall, normal, source);
    loadPicture(kBallPressed, pressed, source);
    loadPicture(kBallDisabled, disabled, source);
    updateLook();
}

void Slider::setPercent(int percent) {
    percent_ = std::clamp(percent, 0, 100);
    layOutPictures();
}

float Slider::getBallWidth() const { return getPicture(kBall).getSize().width; }

void Slider::setBallScale(float x, float y) {
    ballScale_ = {x, y};
    layOutPictures();
}

void Slider::setBallLength(float factor) {
    ballLength_ = factor;
    layOutPictures();
}

// In the slider's own coordinates. On a bar 200 wide at 25 percent, an unscaled ball 40 wide
// reaches from 30 to 70.
Rect Slider::getBallBox() const {
    // The ball's scale follows the screen, so x and y change places once the slider is turned more
    // than about 45 degrees from level. The length stays along the bar.
    bool upright = std::abs(std::sin(toRadians(getRotation()))) > 0.7f;
    Vec2 scale = upright ? Vec2{ballScale_.y, ballScale_.x} : ballScale_;
    auto [width, height] = getPicture(kBall).getSize();
    width *= scale.x * ballLength_;
    height *= scale.y;
    auto [barWidth, barHeight] = getContentSize();
    return {barWidth * percent_ / 100 - width / 2, barHeight / 2 - height / 2, width, height};
}

void Slider::layOutPictures() {
    layOutShare(getPicture(kBar), 1, false);
    layOutShare(getPicture(kProgress), percent_ / 100.0f, false);
    Rect box = getBallBox();
    for (size_t i : {kBall, kBallPressed, kBallDisabled}) {
        Node* ball = getPicture(i).node.get();
        if (!ball) continue;
        ball->setContentSize(box.size());
        ball->setPosition(box.center());
    }
}

void Slider::showLook(Look look) {
    // Look and the ball numbers run in the same order: Pressed is 1, which gives kBallPressed.
    size_t shown = kBall + static_cast<size_t>(look);
    if (!getPicture(shown).node) shown = kBall;
    for (size_t i : {kBall, kBallPressed, kBallDisabled}) {
        if (Node* ball = getPicture(i).node.get()) ball->setVisible(i == shown);
    }
}

// At 0 and 100 half the ball lies outside the bar and must still be caught there.
bool Slider::hitTest(Vec2 worldPoint) const {
    return PictureWidget::hitTest(worldPoint) || getBallBox().contains(toLocal(worldPoint));
}

void Slider::sendTouch(TouchEvent event) {
    PictureWidget::sendTouch(event);
    if (event == TouchEvent::Ended || event == TouchEvent::Cancelled)
        return onSlide_(this, Event::BallReleased);

    Vec2 finger = toLocal(getTouchMovePosition());
    // A ball that is taken at its edge must not jump; a tap beside it brings it to the finger.
    if (event == TouchEvent::Began)
        grip_ = getBallBox().contains(finger) ? finger.x - getBallBox().midX() : 0;
    float width = getContentSize().width;
    int before = percent_;
    // On a bar 200 wide with the ball's middle at 50, a finger that takes it at 60 has a grip of
    // 10; moved to 80 it gives (80 - 10) * 100 / 200 = 35.
    if (width > 0) setPercent(static_cast<int>(std::lround((finger.x - grip_) * 100 / width)));
    // A tap that moves the ball raises BallPressed alone, without PercentChanged.
    if (event == TouchEvent::Began)
        onSlide_(this, Event::BallPressed);
    else if (percent_ != before)
        onSlide_(this, Event::PercentChanged);
}

Widget* Slider::createCloneInstance() { return Slider::create(); }

void Slider::copySpecialProperties(Widget* model) {
    PictureWidget::copySpecialProperties(model);
    auto* other = static_cast<Slider*>(model);
    onSlide_ = other->onSlide_;
    ballScale_ = other->ballScale_;
    ballLength_ = other->ballLength_;
    // Last, because it lays the ball out with the scale and length just copied.
    setPercent(other->percent_);
}
