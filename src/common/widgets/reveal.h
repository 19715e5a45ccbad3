// The pieces of the show with which a result is revealed. String them together on a Timeline:
//
//     auto blocker = blockInput(game_);
//     Timeline(scope()).wait(600).then([=] { playFlash(stage, at); }).wait(1700)
//         .then([blocker]() mutable { blocker.remove(); }).play();
#pragma once

#include "engine/time/scope.h"
#include "shell/toolkit/canvas.h"

namespace brimhold {

// Takes every touch and the back key until it is removed or the page changes. It lies above all
// pages, and under the popups that are opened after it.
Handle<Group> blockInput(Game& game, float dim = 0);

struct FlashOptions {
    Millis time = 300;
    Millis delay = 0;
    Ease ease = Ease::OutExpo;
    float fromScale = 0.2F;
    float toScale = 2;
    float fromAlpha = 1;
    float toAlpha = 0;
    Blend blend = Blend::Add;
};

// A burst of light that grows while it fades, and then removes itself.
Handle<Group> playFlash(const Canvas& parent, Point at, const FlashOptions& options = {});

struct RisingBannerOptions {
    float rise = 70;
    Millis time = 1700;
    Ease ease = Ease::Linear;
    bool removeAtEnd = false;
};

// A picture of words, by its path, that drifts upward.
Handle<Group> playRisingBanner(const Canvas& parent, std::string_view image, Point at,
                               const RisingBannerOptions& options = {});

}  // namespace brimhold
