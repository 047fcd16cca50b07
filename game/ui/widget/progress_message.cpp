/*
 * Sets the whole text at once and types it by making hidden letters visible. SetMessage hides
 * them, Progress uncovers as many as the time allows, and Complete shows the rest and runs the
 * callback.
 */
#include "game/ui/widget/progress_message.h"

#include "game/ui/layout/text.h"

void CProgressMessage::SetMessage(const std::string& message, std::function<void()> done, bool plain) {
    if (!text_) return;
    done_ = std::move(done);
    plain ? text_->setString(message) : CAppUIUtil::SetTextTag(text_.get(), message);
    time_ = 0;
    shown_ = 0;
    count_ = text_->getLabel()->getLength();
    typing_ = config_.interval > 0;
    if (!typing_) return Complete();
    ShowLetters(0, count_, false);
}

void CProgressMessage::Progress(float seconds) {
    time_ += seconds;
    if (!typing_ || time_ < config_.interval) return;
    float letters = std::floor(time_ / config_.interval);
    // At 0.03 seconds a letter, 0.1 seconds show 3 and keep 0.01.
    time_ -= letters * config_.interval;
    size_t end = std::min(count_, shown_ + static_cast<size_t>(letters));
    ShowLetters(shown_, end, true);
    shown_ = end;
    if (shown_ == count_) Complete();
}

void CProgressMessage::Complete() {
    typing_ = false;
    ShowLetters(0, count_, true);
    callOnce(done_);
}

void CProgressMessage::ShowLetters(size_t first, size_t end, bool shown) {
    for (size_t i = first; i < end; ++i) {
        // A place without a sprite is skipped here but still takes its time in Progress.
        if (Sprite* letter = text_->getLabel()->getLetter(i)) letter->setVisible(shown);
    }
}
