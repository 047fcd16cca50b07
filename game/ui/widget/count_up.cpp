/*
 * Counts from one number to another over time, driven by a scheduled child of a node. A tick past
 * the end and an early Skip take the same way out, which shows the target and calls done.
 */
#include "game/ui/widget/count_up.h"

#include "engine/ui/widgets.h"
#include "game/ui/layout/string_trait.h"

CCountUp::CCountUp() = default;

CCountUp::~CCountUp() { Stop(); }

void CCountUp::Start(TextBMFont* text, int64_t from, int64_t to, float seconds, std::function<void()> done) {
    auto show = [text = RefPtr(text)](int64_t value) {
        auto amount = static_cast<unsigned long>(std::abs(value));
        if (text) text->setString((value < 0 ? "-" : "") + CStringTrait::ConvertWithComma(amount));
    };
    Start(text, show, from, to, seconds, std::move(done));
}

void CCountUp::Start(Node* clock, Show show, int64_t from, int64_t to, float seconds,
                     std::function<void()> done) {
    Stop();
    show_ = std::move(show);
    done_ = std::move(done);
    target_ = to;
    if (!clock) return void(Skip());
    show_(from);
    ticker_ = Node::create();
    clock->addChild(ticker_.get());
    ticker_->schedule("Count", [this, from, seconds, passed = 0.0](float time) mutable {
        passed += time;
        // Tested before the division, so zero seconds end on the first tick. Counting from 0 to
        // 1000 over 2 seconds shows 250 after 0.5.
        if (passed >= seconds) return void(Skip());
        show_(from + static_cast<int64_t>(static_cast<double>(target_ - from) * passed / seconds));
    });
}

bool CCountUp::Skip() {
    if (!IsRunning()) return false;
    // Both are taken out first, since done may start the next count on this same object.
    Show show = std::exchange(show_, nullptr);
    std::function<void()> done = std::exchange(done_, nullptr);
    Stop();
    show(target_);
    if (done) done();
    return true;
}

void CCountUp::Stop() {
    if (RefPtr<Node> ticker = std::exchange(ticker_, nullptr)) {
        ticker->unscheduleAll();
        ticker->removeFromParent();
    }
}
