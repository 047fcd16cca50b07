/*
 * Bends progress by form number or by rate. The curves are written for the "in" side; bend mirrors
 * them for the other two and holds the ends at 0 and 1, which exponential, starting at 2 to the
 * power of -10, would miss.
 */
#include "engine/action/easing.h"

#include <algorithm>
#include <cmath>

#include "engine/base/math.h"

namespace {

float sine(float t) { return 1 - std::cos(t * kPi / 2); }
float exponential(float t) { return std::pow(2.0f, 10 * (t - 1)); }
float circular(float t) { return 1 - std::sqrt(1 - t * t); }

float elastic(float t) {
    constexpr float kPeriod = 0.3f;
    return -exponential(t) * std::sin((t - 1 - kPeriod / 4) * 2 * kPi / kPeriod);
}

// Dips below 0 before it rises: t = 0.5 gives about -0.088.
float back(float t) {
    constexpr float kOvershoot = 1.70158f;
    return t * t * ((kOvershoot + 1) * t - kOvershoot);
}

// Four parabolas, each a smaller hop.
float bounce(float t) {
    // Counts back from the end. At t = 0.5 the second parabola applies and gives 1 - (0.015625 +
    // 0.75), about 0.234.
    float rest = 1 - t;
    for (auto [end, middle, height] : {std::array{1 / 2.75f, 0.0f, 0.0f},
                                       {2 / 2.75f, 1.5f / 2.75f, 0.75f},
                                       {2.5f / 2.75f, 2.25f / 2.75f, 0.9375f}}) {
        if (rest < end) return 1 - (7.5625f * (rest - middle) * (rest - middle) + height);
    }
    rest -= 2.625f / 2.75f;
    return 1 - (7.5625f * rest * rest + 0.984375f);
}

enum class Side { In, Out, InOut };

template <class Curve>
float bend(Side side, float t, Curve in) {
    if (t <= 0) return 0;
    if (t >= 1) return 1;
    if (side == Side::In) return in(t);
    if (side == Side::Out) return 1 - in(1 - t);
    // Each half runs at double speed and half height: with a rate of 2, 0.25 gives 0.125 and 0.75
    // gives 0.875.
    return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
}

float bendByRate(Side side, float t, float rate) {
    return bend(side, t, [=](float p) { return std::pow(p, rate); });
}

}  // namespace

float easeIn(float t, float rate) { return bendByRate(Side::In, t, rate); }
float easeOut(float t, float rate) { return bendByRate(Side::Out, t, rate); }
float easeInOut(float t, float rate) { return bendByRate(Side::InOut, t, rate); }

float ease(int form, float t) {
    // A number outside the list leaves t unbent. Form 11 gives family 3 and side 1: the power of
    // 4, out.
    if (form < 1 || form > kEaseForms) return t;
    int family = (form - 1) / 3;
    auto side = static_cast<Side>((form - 1) % 3);
    if (family >= 1 && family <= 4) return bendByRate(side, t, static_cast<float>(family + 1));
    constexpr float (*kCurves[])(float) = {sine,        nullptr,  nullptr, nullptr, nullptr,
                                           exponential, circular, elastic, back,    bounce};
    return bend(side, t, kCurves[family]);
}
