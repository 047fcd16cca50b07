// Experience that is counted into levels while the player watches: a bar fills in the same time on each
// level.
#pragma once

#include <functional>

class CLevelCount {
public:
    // What a level needs until the next one.
    using Need = std::function<unsigned(unsigned level)>;

    CLevelCount(unsigned level, unsigned exp, unsigned gain, unsigned maxLevel, Need need);

    bool IsOver() const { return left_ <= 0 || IsMax(); }
    // One frame; a level more at most.
    void Advance(float seconds);
    // To where the whole gain leads, however far it has been counted.
    void Finish();

    unsigned Level() const { return level_; }
    bool IsMax() const { return level_ >= maxLevel_; }
    unsigned Needed() const { return need_(level_); }
    // On the highest level the bar is full.
    unsigned Exp() const { return IsMax() ? Needed() : static_cast<unsigned>(exp_); }
    float Percent() const;

private:
    const unsigned firstLevel_, maxLevel_;
    const double total_;
    const Need need_;
    unsigned level_;
    double exp_, left_;  // with fractions, or a level that needs little would never fill
};
