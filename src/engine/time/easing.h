// The curves along which tweens move.
#pragma once

#include <cstdint>

namespace brimhold {

// After Linear, each curve comes as in, out and in-out, in that order.
enum class Ease : std::uint8_t {
    Linear,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuint,
    OutQuint,
    InOutQuint,
    InExpo,
    OutExpo,
    InOutExpo,
    InBack,
    OutBack,
    InOutBack,
    InElastic,
    OutElastic,
    InOutElastic,
    InBounce,
    OutBounce,
    InOutBounce,
    InSine,
    OutSine,
    InOutSine,
};

// Maps 0 to 0 and 1 to 1; back and elastic curves overshoot in between.
double ease(Ease curve, double progress);

}  // namespace brimhold
