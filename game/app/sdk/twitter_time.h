// Remembers the last tweets, so that nobody tweets too often. Kept on the device.
#pragma once

#include <map>
#include <string>

namespace orul10n {

class TwitterTime {
public:
    static TwitterTime* getInstance();
    // A separate one, read from the same file.
    TwitterTime();

    void setTweetTime();
    bool isEnabledTweet() const;
    // The same words need a longer rest than others.
    void setSSTweet(const std::string& text);
    bool isEnabledSSTweet(const std::string& text) const;

    // Seconds.
    static unsigned getTweetWaitTime();
    static unsigned getTweetWaitTimeSameText();

private:
    bool HasPassed(const char* key, unsigned seconds) const;
    void Write() const;

    std::map<std::string, std::string> values_;
};

}  // namespace orul10n
