/*
 * Puts badges on the three image places of a widget. The visibility of an image is the only record
 * of whether its place is taken, so `ShowBadges` hides them all before it sets any.
 */
#include "game/breed/badges.h"

#include "game/app/base/text/text_format.h"
#include "game/breed/rules.h"
#include "game/ui/layout/bind.h"
#include "game/ui/layout/look.h"

namespace nsMenu::nsBreed {
namespace {

using enum tBreedBitParam::eBreedProgress;

ImageView* placeOf(Widget* widget, int place) {
    return CAppUIUtil::GetImage(widget, FormatText("img_brd%d", place));
}

// A place that the layout lacks counts as free.
bool isTaken(Widget* widget, int place) {
    ImageView* image = placeOf(widget, place);
    return image && image->isVisible();
}

}  // namespace

void SetBatch(Widget* widget, int badge, unsigned bit) {
    int place = badge;
    // A cross with a special outcome gives places 1 and 3; a special outcome alone gets place 1,
    // still with the picture of badge 3.
    if (bit == kSpecial || bit == kMiracleMutation) place = isTaken(widget, 1) || isTaken(widget, 2) ? 3 : 1;
    ImageView* image = placeOf(widget, place);
    CAppUIUtil::Show(image, true);
    CAppUIUtil::SetImageWithPList(image, FormatText("bdg_brd%02d.png", badge));
}

void ShowBadges(Widget* widget, unsigned progress) {
    // The order matters: cross and evolution must be placed before a rare outcome looks for a free
    // place.
    constexpr std::pair<unsigned, int> kBadges[] = {
        {kCross, 1}, {kEvolution, 2}, {kSpecial, 3}, {kMiracleMutation, 3}};
    for (int place : {1, 2, 3}) CAppUIUtil::Show(placeOf(widget, place), false);
    for (auto [bit, badge] : kBadges)
        if (tBreedBitParam::Is_Bit_On(progress, bit)) SetBatch(widget, badge, bit);
}

}  // namespace nsMenu::nsBreed
