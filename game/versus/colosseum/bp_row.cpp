/*
 * Bursts the last light of the fixed number, lowers the row only at the animation's "erase"
 * marker, and calls done when the burst ends, or at once if there is no light.
 */
#include "game/versus/colosseum/bp_row.h"

#include "game/ui/xae/xae.h"

void nsColosseum::CBPUI::RunReduceBPAnime(std::function<void()> done) {
    // With 3 points fixed, left is 2: the index of the third light and the number to show
    // afterwards.
    int left = std::max(fixed_.value_or(0) - 1, 0);
    ImageView* light = Point(left);
    if (!light) return done();

    CAppXae* burst = CAppXae::create("cf001_001");
    burst->setPosition(light->getContentSize().width / 2, light->getContentSize().height / 2);
    burst->SetLayerMarkerReceived([this, left](Node*, const std::string& marker, const Mat4&) {
        if (marker == "erase") Update(left);
        return marker == "erase";
    });
    burst->Play();
    burst->EndDelegate(std::move(done));
    light->addChild(burst);
}
