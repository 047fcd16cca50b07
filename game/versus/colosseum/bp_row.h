// The player's battle points, one light each.
#pragma once

#include <optional>

#include "game/menu/point_row.h"

namespace nsColosseum {

class CBPUI : public CPointUIBase {
public:
    CBPUI() : CPointUIBase({"panel_bp", "img_bp", "bdg_bp02.png", "bdg_bp01.png"}) {}

    // While a point is being spent the row keeps to this number, whatever the server has said meanwhile.
    void ValidFixBP(int points) { fixed_ = points; }
    bool IsFixBP() const { return fixed_.has_value(); }
    // The last of these lights bursts.
    void RunReduceBPAnime(std::function<void()> done);

private:
    std::optional<int> fixed_;
};

}  // namespace nsColosseum
