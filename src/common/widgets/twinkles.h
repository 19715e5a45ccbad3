// Twinkles and turning light. Each runs by itself until it, or its parent, is removed.
#pragma once

#include "shell/toolkit/canvas.h"

namespace brimhold {

struct GlowOptions {
    std::string image = "images/layer/image_spread.png";
    float degreesPerFrame = 1;
    float scale = 1;
    float alpha = 1;
    Blend blend = Blend::Normal;
};

// Rays that turn behind a prize.
Handle<Group> addTurningGlow(const Canvas& parent, Point at, const GlowOptions& options = {});

struct FadingTwinkles {
    int count = 10;
    Box area{-20, -30, 20, 10};  // Around the position.
    Millis longest = 3000;
    float scale = 0.5F;  // Ten at full size would outshine the prize.
    // Each is turned a little, has that size or twice it, and starts at a brightness of its own.
    bool varied = false;
};

// Twinkles that stand still, fade, and light up again.
Handle<Group> addFadingTwinkles(const Canvas& parent, Point at, const FadingTwinkles& options = {});

// About three new twinkles a second, which rise a little while they fade.
Handle<Group> addRisingTwinkles(const Canvas& parent, Point at);

// Twinkles that are flung outward and fall. It removes itself.
Handle<Group> addTwinkleBurst(const Canvas& parent, Point at);

struct FallingSparkles {
    Box area;  // Where they appear, around the position.
    int shortestFall = 0;
    int longestFall = 0;
    int perFrame = 1;
    int frames = 0;  // For how long new ones appear.
};

// Sparkles that turn and fade while they fall. It removes itself.
Handle<Group> addFallingSparkles(const Canvas& parent, Point at, const FallingSparkles& options);

}  // namespace brimhold
