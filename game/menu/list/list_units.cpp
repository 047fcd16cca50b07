/*
 * Keeps the helpers that list panels need, keyed by widget, so that a panel filled again finds its
 * own instead of making another. Numbers and adjusters are built on first use. Blinking and
 * swelling widgets copy one hidden leader in each frame, which keeps latecomers in the same phase.
 * `Terminate` lets go of what is held.
 */
#include "game/menu/list/list_units.h"

#include "game/app/stage/action_util.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/widget_trait.h"

UINumber* CUnitNumber::Query(Widget* layout, const std::string& pattern, UINumber::tAlignment alignment) {
    // The layout alone is the key: pattern and alignment count only on the first call. The entry
    // holds the widget, so its address cannot pass to another one meanwhile.
    tEntry& entry = entries_[layout];
    if (!entry.number) {
        entry = {layout, std::make_unique<UINumber>()};
        entry.number->Initialize(layout, pattern, alignment, /*showZeros=*/false, /*clamp=*/false);
    }
    return entry.number.get();
}

UINumber* CUnitNumber::Query(ImageView* image, unsigned value) {
    size_t digits = std::to_string(value).size();
    tEntry& entry = entries_[image];
    // Going from 57 to 58 keeps the number, from 99 to 100 rebuilds it with three digits. The
    // value only sets the width here.
    if (entry.digits != digits) {
        entry.number = nullptr;  // which puts the picture back first
        entry = {image, std::make_unique<UINumber>(), digits};
        entry.number->Initialize(image, digits, UINumber::kCenter, /*showZeros=*/true, /*clamp=*/false);
    }
    return entry.number.get();
}

CMenuAdjuster* CUnitAdjuster::Query(ImageView* frame, TextBMFont* text) {
    auto& adjuster = adjusters_[frame];
    // The text is taken on the first call for a frame; later calls get the same adjuster.
    if (!adjuster) adjuster = std::make_unique<CMenuAdjuster>(frame, text);
    return adjuster.get();
}

Widget* CUnitInStep::Initialize(Widget* layout, const char* name, Follow follow) {
    // Allows a second call: the old leader and its followers go first.
    Terminate();
    leader_ = Layout::create();
    leader_->setName(name);
    leader_->setVisible(false);
    leader_->schedule(name, [this, follow](float) {
        for (auto& [widget, held] : followers_) follow(*leader_, *widget);
    });
    if (layout) layout->addChild(leader_.get());
    return leader_.get();
}

Widget* CUnitInStep::Query(Widget* widget) {
    // Null is passed through, and a widget that has already joined is not added twice.
    if (widget) followers_.emplace(widget, widget);
    return widget;
}

void CUnitInStep::Terminate() {
    followers_.clear();
    if (!leader_) return;
    // The scheduled function captures `this`, so it must stop even if something else still holds
    // the leader.
    leader_->unscheduleAll();
    leader_->removeFromParent();
    leader_ = nullptr;
}

void CUnitBlink::Initialize(Widget* layout) {
    CWidgetTrait::Blink(CUnitInStep::Initialize(layout, "@Blink", [](const Widget& leader, Widget& follower) {
        follower.setOpacity(leader.getOpacity());
    }));
}

void CUnitScale::Initialize(Widget* layout) {
    Widget* leader = CUnitInStep::Initialize(layout, "@Scale", [](const Widget& leader, Widget& follower) {
        follower.setScale(leader.getScale());
    });
    CAppActionUtil::BalloonScaling(leader, 1, 1.1f);
}

ImageView* CUnitCrown::Query(ImageView* image, unsigned rank) {
    if (!image || rank < 1 || rank > 3) return image;
    // Rank 2 takes "bdg_rnk02.png", shows "img_crownnum_2" and hides 1 and 3.
    CAppUIUtil::SetTextureWithPList(image, "bdg_rnk0" + std::to_string(rank) + ".png");
    for (unsigned i = 1; i <= 3; ++i) {
        if (Widget* number = CAppUIUtil::FindWidget(image, "img_crownnum_" + std::to_string(i)))
            number->setVisible(i == rank);
    }
    return image;
}
