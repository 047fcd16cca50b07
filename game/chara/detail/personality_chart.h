// Size, motivation and movement of an alien as a triangle: what it was born with, over what it has become.
#pragma once

#include "game/ui/widget/radar_chart.h"

class CCharaOriginalStatus;

class CCharaPersonalRadarChart : public CRadarChartUI {
public:
    static CCharaPersonalRadarChart* create() { return makeRef<CCharaPersonalRadarChart>(); }
    bool init() override;
    const char* GetClassName() const override { return "CCharaPersonalRadarChart"; }

    // Of an axis.
    void SetLength(float length);
    void SetStatus(const CCharaOriginalStatus& status);
};

namespace nsCharaHelper {

// A chart around the origin of the named panel, with axes as long as that is high. Null without the panel.
CCharaPersonalRadarChart* InitRaderChart(Widget* root, std::string_view name,
                                         const CCharaOriginalStatus& status);

}  // namespace nsCharaHelper
