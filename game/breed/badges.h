// The badges "img_brd1" to "img_brd3", which say what may come of a breeding.
#pragma once

class Widget;

namespace nsMenu::nsBreed {

// A cross and an evolution have the first two places. A rare outcome takes the first while both are free.
void SetBatch(Widget* widget, int badge, unsigned bit);
// Those of these bits of tBreedBitParam::eBreedProgress, and no others.
void ShowBadges(Widget* widget, unsigned progress);

}  // namespace nsMenu::nsBreed
