/*
 * Keeps the time of the last tweet and the last text with its own time in a small file, and
 * compares them with the current time to tell whether the wait is over.
 */
#include "game/app/sdk/twitter_time.h"

#include <cstdlib>

#include "engine/platform/dictionary_file.h"
#include "game/app/base/io/files.h"
#include "game/app/base/time/time.h"
#include "game/data/master/string_param.h"

namespace orul10n {

namespace {

constexpr const char *kTweetTime = "time_1", *kText = "text_1", *kTextTime = "time_2";

std::string Path() { return CAppTool::StragePath() + "oru_twt.dat"; }

}  // namespace

TwitterTime* TwitterTime::getInstance() {
    static TwitterTime shared;
    return &shared;
}

TwitterTime::TwitterTime() : values_(dictionary_file::read(Path())) {}

// Writes the whole map, so a change to one key keeps the others.
void TwitterTime::Write() const { dictionary_file::write(Path(), values_); }

// Times are 32 bits without a sign, so a clock that was set back lifts the wait.
bool TwitterTime::HasPassed(const char* key, unsigned seconds) const {
    auto found = values_.find(key);
    if (found == values_.end()) return true;
    auto then = static_cast<uint32_t>(std::strtoul(found->second.c_str(), nullptr, 10));
    // With a wait of 30, a tweet at 1000 still blocks at 1010, as 10 is less than 30. At 940 the
    // difference wraps to 4294967236 and the wait is over.
    return static_cast<uint32_t>(CAppTool::NowTime()) - then >= seconds;
}

void TwitterTime::setTweetTime() {
    values_[kTweetTime] = std::to_string(CAppTool::NowTime());
    Write();
}

bool TwitterTime::isEnabledTweet() const { return HasPassed(kTweetTime, getTweetWaitTime()); }

// Leaves time_1 alone: the wait between tweets of any text starts with setTweetTime.
void TwitterTime::setSSTweet(const std::string& text) {
    values_[kText] = text;
    values_[kTextTime] = std::to_string(CAppTool::NowTime());
    Write();
}

bool TwitterTime::isEnabledSSTweet(const std::string& text) const {
    auto last = values_.find(kText);
    // Only the last text is known. After A and then B, A may be tweeted again at once.
    return last == values_.end() || last->second != text || HasPassed(kTextTime, getTweetWaitTimeSameText());
}

unsigned TwitterTime::getTweetWaitTime() { return tConstParam::Value("Orul10n_TweetWaitTime", 1); }

unsigned TwitterTime::getTweetWaitTimeSameText() {
    return tConstParam::Value("Orul10n_TweetWaitTimeSameText", 1);
}

}  // namespace orul10n
