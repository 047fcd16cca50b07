/*
 * Keeps the ends of a nine-slice bar round by working out its insets anew when the percentage
 * changes, starting from the full bar's insets that Measure has stored. create takes over a
 * layout's bar, setPercent picks the picture first and then the insets, and an animation calls
 * setPercent from update until AnimationEnd runs the callback.
 */
#include "game/ui/widget/rounded_bar.h"

#include <algorithm>

#include "game/app/sound/sound.h"

UIRoundedLoadingBar* UIRoundedLoadingBar::create(LoadingBar* source, bool replace, eEdge edge) {
    if (!source) return nullptr;
    // The tree may hold the last other reference, which removeFromParent gives up.
    RefPtr<LoadingBar> held(source);
    auto* bar = makeRef<UIRoundedLoadingBar>();
    bar->edge_ = edge;
    bar->setNineSliceEnabled(source->isNineSliceEnabled());
    bar->setInsets(source->getInsets());
    bar->setDirection(source->getDirection());
    bar->setContentSize(source->getContentSize());
    bar->setAnchorPoint(source->getAnchorPoint());
    bar->setPosition(source->getPosition());
    bar->setRotation(source->getRotation());
    bar->setScale(source->getScaleX(), source->getScaleY());
    // The override would also run ControlSize, which needs the insets that Measure stores at the
    // end.
    bar->LoadingBar::setPercent(source->getPercent());
    tTextureSet picture{source->getPictureName(), source->getPictureSource()};
    bar->setRenderer(source->takeRenderer().get());
    bar->RegistTextureSet(0, picture.name, picture.source);

    if (replace) {
        bar->setName(source->getName());
        // A copy, so that the loop doesn't walk the source's own list while the children change
        // their parent.
        Node::Children children = source->getChildren();
        for (auto& child : children) bar->addChild(child.get());
        if (Node* parent = source->getParent()) parent->addChild(bar, source->getLocalZOrder());
        source->removeFromParent();
    }
    bar->Measure();
    return bar;
}

void UIRoundedLoadingBar::Measure() {
    insets_ = getInsets();
    auto [width, height] = getPictureSize();
    // Without insets the outer thirds count as ends: 10 on each side of a picture 30 wide.
    if (insets_ == Rect()) insets_ = {width / 3, height / 3, width / 3, height / 3};
    ControlSize();
}

void UIRoundedLoadingBar::setPercent(float percent) {
    if (percent == getPercent()) return;
    LoadingBar::setPercent(percent);
    TryChangeTextureSet();
    ControlSize();
}

// --- Pictures by percentage ---

void UIRoundedLoadingBar::RegistTextureSet(int threshold, const std::string& name, PictureSource source) {
    if (threshold < 0 || threshold > 100 || name.empty()) return;
    textures_[threshold] = {name, source};
    TryChangeTextureSet();
}

void UIRoundedLoadingBar::TryChangeTextureSet() {
    // The entry before the upper bound has the highest threshold reached: with 0 and 100
    // registered, 99.9 is cut to 99 and takes the picture of 0. At -1 or below no entry fits, and
    // the picture stays.
    auto next = textures_.upper_bound(static_cast<int>(std::fmin(std::fmax(getPercent(), -1), 100)));
    if (next == textures_.begin()) return;
    auto& [name, source] = std::prev(next)->second;
    if (name != getPictureName() || source != getPictureSource()) loadTexture(name, source);
}

void UIRoundedLoadingBar::ControlSize() {
    if (!isNineSliceEnabled() || !getRenderer()) return;
    float share = std::clamp(getPercent() / 100, 0.0f, 1.0f);
    // The ends keep most of their size until the bar is nearly empty: at 50 percent the factor is
    // 0.875, so an end of 10 is 8.75 wide.
    float eased = 1 - (1 - share) * (1 - share) * (1 - share);
    float width = getPictureSize().width;
    // With kRightEnd the left end is cut to the length of the filling: 3 percent of a bar 200 wide
    // leave 6 of an end of 10.
    float left = edge_ == kRightEnd ? std::min(insets_.x, share * getContentSize().width) : insets_.x * eased;
    float right = (width - insets_.maxX()) * eased;
    setInsets({left, insets_.y, width - left - right, insets_.height});
}

// --- Filling up ---

void UIRoundedLoadingBar::AnimationStartUp(float from, float to, float seconds, std::function<void()> done) {
    setPercent(from);
    if (from >= to) {
        // Also stops an animation that is still running, without its callback.
        unscheduleUpdate();
        if (done) done();
        return;
    }
    from_ = from;
    to_ = to;
    seconds_ = seconds;
    elapsed_ = 0;
    done_ = std::move(done);
    scheduleUpdate();
}

void UIRoundedLoadingBar::update(float time) {
    elapsed_ += time;
    // From 20 to 75 in 1.5 seconds, the bar stands at 47.5 after 0.75. A duration of 0 goes
    // straight to the goal and is never divided by.
    setPercent(elapsed_ < seconds_ ? from_ + (to_ - from_) * elapsed_ / seconds_ : to_);
    gPlaySE("se_011_count_up");
    if (elapsed_ >= seconds_ || getPercent() >= 100) AnimationEnd();
}

void UIRoundedLoadingBar::AnimationEnd() {
    setPercent(to_);
    // Before the callback, or it would stop an animation started in there.
    unscheduleUpdate();
    // The callback may let go of the bar or replace done_ by starting again; this reference and
    // the copy of the function last until it returns.
    RefPtr<Node> held(this);
    if (auto done = done_) done();  // which may start the next one
}

// --- Copies ---

Widget* UIRoundedLoadingBar::createCloneInstance() { return makeRef<UIRoundedLoadingBar>(); }

void UIRoundedLoadingBar::copySpecialProperties(Widget* model) {
    LoadingBar::copySpecialProperties(model);
    auto* other = static_cast<UIRoundedLoadingBar*>(model);
    // The model's stored insets, since its current ones may already be shrunk.
    insets_ = other->insets_;
    textures_ = other->textures_;
    ControlSize();
}

void nsUIRoundedLoadingBar::TexturePreset_01(UIRoundedLoadingBar* bar) {
    if (!bar) return;
    // Replaces the picture that create registered from the layout.
    bar->RegistTextureSet(0, "bar_bar05.png", PictureSource::Frame);
    bar->RegistTextureSet(100, "bar_bar01.png", PictureSource::Frame);
}
