// The show with which a crafted or drawn item is revealed: a hammer strikes, gauges climb to the
// item's values, its options appear one by one, and the smith gives his verdict.
#pragma once

#include <array>
#include <functional>
#include <span>

#include "data/player/item.h"
#include "engine/time/scope.h"
#include "items/forging/quality.h"
#include "shell/language/text_id.h"

namespace brimhold {
struct Game;
}

namespace brimhold::items {

// Each screen that plays the show has its words in its own preset.
struct ForgingTexts {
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

struct ForgingShowOptions {
    Item item;
    std::vector<QualityGauge> gauges;  // See qualityGauges().
    ForgingTexts texts;
    // A strike lifts a gauge by this share of its range, or by up to twice as much.
    double leastStep = 0.1;
    // The player has tapped the verdict away. Does not run when the page changes first.
    std::function<void(Quality)> onClosed;
};

// Lies above all pages and takes every touch and the back key. Scripts wait for the node
// "verdict_ready" and tap it.
void playForgingShow(Game& game, ForgingShowOptions options);

}  // namespace brimhold::items
