// The words of the forging show. Each screen that plays it has them in its own preset.
#pragma once

#include <array>
#include <span>

#include "shell/language/text_id.h"

namespace brimhold::items {

struct ForgingTexts {
    std::span<const TextId> classNames;  // From class 1 on.
    // Over the gauges.
    TextId minDmg;
    TextId maxDmg;
    TextId def;
    // Before the value of an option.
    TextId fatal;
    TextId cri;
    TextId dodge;
    TextId att;
    TextId odef;
    TextId acp;
    TextId hit;
    TextId socket;
    TextId smithName;
    // What the smith may say, from the worst quality to the best.
    std::array<std::span<const TextId>, 4> remarks;
};

}  // namespace brimhold::items
