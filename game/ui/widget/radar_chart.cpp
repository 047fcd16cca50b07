/*
 * Draws each series as an area with one corner per axis. The setters only store values, so Make
 * has to follow them before a change is seen.
 */
#include "game/ui/widget/radar_chart.h"

#include "game/app/base/geometry.h"

bool CRadarChartUI::init(int axes) {
    axes_ = std::max(axes, 0);
    return Widget::init();
}

void CRadarChartUI::SetBaseParamAll(float base, float range, float radius) {
    base_ = base;
    range_ = range;
    radius_ = radius;
}

CRadarChartUI::tRadarOne& CRadarChartUI::RadarOne(int series) {
    tRadarOne& one = series_[series];
    // The first mention of a series creates it with 0 on its axes, so Make can read a value for
    // each.
    one.values.resize(axes_);
    return one;
}

void CRadarChartUI::SetParam(int series, int axis, float value) {
    if (axis >= 0 && static_cast<size_t>(axis) < axes_) RadarOne(series).values[axis] = value;
}

void CRadarChartUI::SetColor(int series, Color4F fill, float borderWidth, Color4F border) {
    tRadarOne& one = RadarOne(series);
    one.fill = fill;
    one.border = border;
    one.borderWidth = borderWidth;
}

void CRadarChartUI::Make() {
    for (auto& [series, one] : series_) {
        if (!one.drawing) {
            one.drawing = VectorDrawing::create();
            addChild(one.drawing.get(), series);
        }
        std::vector<Vec2> corners;
        for (size_t i = 0; i < axes_; ++i) {
            float share = range_ != 0 ? (one.values[i] - base_) / range_ : 0;
            // With base 0, range 100 and radius 50, a value of 60 lies 30 from the middle; the
            // second of 3 axes is turned by 120 degrees. Nothing is clamped: larger values pass
            // the radius, and values below the base fall on the opposite side.
            corners.push_back(CAppTool::RotateVector({0, radius_ * share}, 360.0f * i / axes_));
        }
        // In pieces, since the whole may be hollow on one side.
        one.drawing->clear();
        for (size_t i = 0; i < axes_; ++i) {
            // The remainder joins the last axis to the first.
            Vec2 piece[] = {{}, corners[i], corners[(i + 1) % axes_]};
            one.drawing->drawPolygon(piece, one.fill, 0, {});
        }
        // Drawn as one outline, since borders on the pieces would also run along the axes.
        if (one.borderWidth > 0) one.drawing->drawPolygon(corners, {0, 0, 0, 0}, one.borderWidth, one.border);
    }
}

Widget* CRadarChartUI::createCloneInstance() { return create(static_cast<int>(axes_)); }

void CRadarChartUI::copySpecialProperties(Widget* model) {
    auto* chart = static_cast<CRadarChartUI*>(model);
    SetBaseParamAll(chart->base_, chart->range_, chart->radius_);
    series_ = chart->series_;
    // The copied entries still point to the model's drawings; cleared, they make Make create new
    // ones for this chart.
    for (auto& [series, one] : series_) one.drawing = nullptr;
    Make();
}
