/*
 * Draws two triangles on one chart, the alien's present values and those it was born with. The
 * scale comes from two constants of the game's data, and each value is clamped to it before it is
 * set. The length of the axes has to be set before the status, because setting the status also
 * builds the shape.
 */
#include "game/chara/detail/personality_chart.h"

#include "game/data/master/string_param.h"
#include "game/data/rules/chara/original_status.h"
#include "game/ui/layout/find.h"

namespace {

enum eSeries { kNow, kBorn };
constexpr int kAxes = 3;

// The middle lies below the smallest value that is usual. There a newborn alien begins, and its triangle
// grows from the first meal on.
constexpr float kBelow = 0.25f;
float usual() { return tConstParam::Value("charaRadarChartMax", 1); }
// If the constants were 10 for the minimum and 100 for the maximum, the middle would be 10 - 25 =
// -15, the range 125 and the rim 110. The maximum thus counts from the minimum up.
float base() { return tConstParam::Value("charaRadarChartMin", 1) - kBelow * usual(); }
float range() { return (1 + kBelow) * usual(); }

// The triangle neither turns inside out nor leaves its frame.
float onChart(int value) {
    constexpr float kSmallest = 0.05f;
    // With the same numbers the lower bound is -15 + 6.25 = -8.75, so each corner keeps a
    // twentieth of the axis even for very low values, and 300 is drawn at 110.
    return std::clamp<float>(value, base() + range() * kSmallest, base() + range());
}

}  // namespace

bool CCharaPersonalRadarChart::init() {
    if (!CRadarChartUI::init(kAxes)) return false;
    constexpr Color4F kWhite{1, 1, 1, 1};
    SetColor(kNow, {242 / 255.0f, 71 / 255.0f, 131 / 255.0f, 1}, 1, kWhite);
    SetColor(kBorn, {247 / 255.0f, 200 / 255.0f, 36 / 255.0f, 1}, 1, kWhite);
    return true;
}

void CCharaPersonalRadarChart::SetLength(float length) { SetBaseParamAll(base(), range(), length); }

void CCharaPersonalRadarChart::SetStatus(const CCharaOriginalStatus& status) {
    // Axis 0 is the size, which has its own source; the loop takes the other two from the
    // personality, whose numbering matches the axes.
    SetParam(kNow, 0, onChart(status.Size_Final()));
    SetParam(kBorn, 0, onChart(status.Param().Size()));
    for (int axis = 1; axis < kAxes; ++axis) {
        SetParam(kNow, axis, onChart(status.Personality().CalcPersonality(axis)));
        SetParam(kBorn, axis, onChart(status.Personality().Original(axis)));
    }
    // Built once, after both series are complete.
    Make();
}

CCharaPersonalRadarChart* nsCharaHelper::InitRaderChart(Widget* root, std::string_view name,
                                                        const CCharaOriginalStatus& status) {
    Layout* place = CAppUIUtil::GetLayout(root, name);
    if (!place) return nullptr;
    auto* chart = CCharaPersonalRadarChart::create();
    place->addChild(chart);
    // Before SetStatus, which builds the shape from this scale.
    chart->SetLength(place->getContentSize().height);
    chart->SetStatus(status);
    return chart;
}
