// A chart of a few values on axes around a middle, the first one upwards, the others against the clock. Each
// series is a coloured area.
//
//     auto* chart = CRadarChartUI::create(3);
//     chart->SetBaseParamAll(0, 100, radius);
//     chart->SetColor(0, red, 0, white);
//     for (int axis = 0; axis < 3; ++axis) chart->SetParam(0, axis, values[axis]);
//     chart->Make();
#pragma once

#include <map>

#include "engine/render/vector_drawing.h"
#include "engine/ui/widget.h"

class CRadarChartUI : public Widget {
public:
    static CRadarChartUI* create(int axes) { return makeRef<CRadarChartUI>(axes); }
    bool init(int axes);
    virtual const char* GetClassName() const { return "CRadarChartUI"; }

    // A value of `base` lies in the middle, one of `base` + `range` at the radius.
    void SetBaseParamAll(float base, float range, float radius);
    // Higher series lie on top. Axes that the chart doesn't have are left out.
    void SetParam(int series, int axis, float value);
    void SetColor(int series, Color4F fill, float borderWidth, Color4F border);
    // Shows what was set.
    void Make();

protected:
    Widget* createCloneInstance() override;
    void copySpecialProperties(Widget* model) override;

private:
    struct tRadarOne {
        RefPtr<VectorDrawing> drawing;
        std::vector<float> values;
        Color4F fill, border;
        float borderWidth = 0;
    };
    tRadarOne& RadarOne(int series);

    size_t axes_ = 0;
    float base_ = 0, range_ = 1, radius_ = 0;
    std::map<int, tRadarOne> series_;
};
