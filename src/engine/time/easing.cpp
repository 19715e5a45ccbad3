/*
 * Computes the eased share of a movement from its plain progress. Only the "in" form of each curve
 * is stored; the "out" form is that curve turned about, and "in-out" joins a half-size copy of
 * each.
 */
#include "engine/time/easing.h"

#include <array>
#include <cmath>
#include <numbers>

namespace brimhold {
namespace {

using std::numbers::pi;

constexpr double kBackOvershoot = 1.70158;
constexpr double kElasticPeriod = 0.3;

// Four parabolas, each a quarter as high as the one after it.
double bounce(double t) {
    // Counted back from the end, the arcs span 1 (half a parabola), 1, 0.5 and 0.25, which makes
    // 2.75.
    constexpr double kWidth = 2.75;
    const auto arc = [](double fromTop, double height) { return height - fromTop * fromTop; };
    const double back = (1 - t) * kWidth;
    if (back < 1) {
        return arc(back, 1);
    }
    if (back < 2) {
        return arc(back - 1.5, 0.25);
    }
    return back < 2.5 ? arc(back - 2.25, 0.0625) : arc(back - 2.625, 0.015625);
}

// The "in" form of each curve, in the order of the enumeration.
constexpr std::array<double (*)(double), 8> kCurves{
    [](double t) { return t * t; },
    [](double t) { return t * t * t; },
    [](double t) { return std::pow(t, 5); },
    [](double t) { return std::exp2(10 * (t - 1)); },
    [](double t) { return t * t * ((kBackOvershoot + 1) * t - kBackOvershoot); },
    [](double t) { return std::exp2(10 * (t - 1)) * std::cos((t - 1) * 2 * pi / kElasticPeriod); },
    bounce,
    [](double t) { return 1 - std::cos(t * pi / 2); },
};

}  // namespace

double ease(Ease curve, double progress) {
    // The ends are exact here because some curves miss them: the exponential one gives 2^-10 at 0.
    if (progress <= 0 || progress >= 1) {
        return progress <= 0 ? 0 : 1;
    }
    if (curve == Ease::Linear) {
        return progress;
    }
    // InOutCubic is 6, so number is 5: 5 / 3 picks curve 1, the cubic, and 5 % 3 = 2 its in-out
    // form.
    const int number = static_cast<int>(curve) - 1;
    const auto in = kCurves[number / 3];
    switch (number % 3) {
        case 0:
            return in(progress);
        case 1:
            return 1 - in(1 - progress);
        default:
            return progress < 0.5 ? in(2 * progress) / 2 : 1 - in(2 - 2 * progress) / 2;
    }
}

}  // namespace brimhold
