// What the panels of lists are given besides texts and pictures: digits, texts with a frame that fits,
// crowns, and widgets that blink or swell together.
//
//     numbers.Query(panel, "img_score_digit_[[:digit:]]", UINumber::kCenter)->SetValue(score);
//
// Each of them is made when a panel is filled for the first time, and found again later.
#pragma once

#include <map>
#include <memory>

#include "game/menu/menu_adjuster.h"
#include "game/ui/widget/number.h"

class CUnitNumber {
public:
    // From the digits that the designer has placed: all images of that name (UINumber).
    UINumber* Query(Widget* layout, const std::string& pattern, UINumber::tAlignment alignment);
    // From one picture, with as many digits as the value has.
    UINumber* Query(ImageView* image, unsigned value);
    void Terminate() { entries_.clear(); }

private:
    struct tEntry {
        RefPtr<Widget> place;
        std::unique_ptr<UINumber> number;
        size_t digits = 0;
    };
    std::map<Widget*, tEntry> entries_;
};

class CUnitAdjuster {
public:
    CMenuAdjuster* Query(ImageView* frame, TextBMFont* text);
    void Terminate() { adjusters_.clear(); }

private:
    std::map<ImageView*, std::unique_ptr<CMenuAdjuster>> adjusters_;  // which hold their frames
};

// Widgets that all do what one hidden widget does, and so stay in step however late they join.
class CUnitInStep {
public:
    CUnitInStep() = default;
    CUnitInStep(const CUnitInStep&) = delete;
    ~CUnitInStep() { Terminate(); }

    Widget* Query(Widget* widget);
    void Terminate();

protected:
    using Follow = void (*)(const Widget& leader, Widget& follower);
    // Answers the leader, for its movement.
    Widget* Initialize(Widget* layout, const char* name, Follow follow);

private:
    RefPtr<Widget> leader_;
    std::map<Widget*, RefPtr<Widget>> followers_;
};

class CUnitBlink : public CUnitInStep {
public:
    void Initialize(Widget* layout);
};

class CUnitScale : public CUnitInStep {
public:
    void Initialize(Widget* layout);
};

namespace CUnitCrown {
// The crown of the first three; others leave the image as it is.
ImageView* Query(ImageView* image, unsigned rank);
}  // namespace CUnitCrown
