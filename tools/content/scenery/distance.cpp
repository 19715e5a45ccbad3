// What stands on the horizon.
#include <algorithm>
#include <cmath>

#include "tools/content/scenery/scene.h"

namespace brimhold::content::scenery {
namespace {

// Far shapes sink into the haze at their feet.
std::string fading(Scene& scene, const Colour& colour, double haze) {
    // The second stop lies halfway between the given haze and full haze: 0.6 ends at 0.8, and 0.3
    // at 0.65.
    return scene.canvas.linear({{scene.hazy(colour, haze)}, {scene.hazy(colour, (1 + haze) / 2)}});
}

// The outline has a frame of its own, with the foot at y = 0 and the summit at y = -100, so
// `height / 100` makes the peak `height` pixels tall and 2.5 times as wide at the foot. The skew
// moves a point in proportion to its y, so the summit leans while the foot stays where it is.
void paintPeak(Scene& scene, double x, double height, double haze, bool snowy) {
    const double lean = scene.random(-12, 12);
    const std::string placed =
        fmt::format(R"svg(transform="translate({:.0f} {:.0f})scale({:.2f})skewX({:.0f})")svg", x,
                    scene.horizon + 8, height / 100, lean);
    scene.canvas.group(placed, [&] {
        scene.fill("M-125 0L-78-36L-64-40L-34-70L-22-76L0-100L20-80L30-77L58-44L72-41L125 0Z",
                   fading(scene, lit(scene.biome.rock, 0.12), haze));
        if (snowy) {
            scene.fill(
                "M0-100L20-80L30-77L42-63L26-67L20-56L8-68L-2-57L-12-68L-24-60L-25-68L-40-64L-34-"
                "70L-22-76Z",
                scene.hazy("#ffffff", haze * 0.6));
        }
        // A veil over the left flank, laid on last so that it shades rock and snow alike. It
        // weakens with haze, from 0.79 on the near range to 0.58 on the far one.
        scene.fill("M0-100L-22-76L-34-70L-64-40L-78-36L-125 0H6L-12-24L4-44L-8-64L2-80Z",
                   scene.canvas.linear({{withAlpha(shaded(scene.biome.sky, 0.5), 0.5)},
                                        {withAlpha(scene.biome.sky, 0)}}),
                   1 - haze * 0.7);
    });
}

void paintPeaks(Scene& scene, const std::string& argument) {
    for (const auto& [haze, height] : {std::pair{0.6, 190.0}, {0.3, 125.0}}) {
        // The foot of a peak is at least 1.75 times `height` wide and the step at most 1.6 times,
        // so neighbours overlap and the range has no gaps.
        for (double x = scene.random(-60, 60); x < scene.width + 100;
             x += height * scene.random(0.9, 1.6)) {
            paintPeak(scene, x, height * scene.random(0.7, 1.2), haze, argument == "snow");
        }
    }
}

// Rolling ground in the colour of the ground, or of the rock.
void paintHills(Scene& scene, const std::string& argument) {
    const Colour colour = argument == "rock" ? scene.biome.rock : scene.biome.ground;
    for (const auto& [haze, height] : {std::pair{0.55, 52.0}, {0.3, 24.0}}) {
        const double phase = scene.random(0, 6);
        std::string crest;
        for (double x = 0; x < scene.width + 12; x += 12) {
            // The two waves add up to at most 26 pixels either way. The far crest stays between 78
            // and 26 pixels above the horizon, the near one between 50 above and 2 below it.
            lineTo(crest, x,
                   scene.horizon - height + 18 * std::sin(x / 130 + phase) +
                       8 * std::sin(x / 57 + 2 * phase));
        }
        // From the last crest point the outline drops to 20 pixels below the horizon, runs back to
        // the left edge and closes. `crest` itself stays open, so the stroke after this lights the
        // ridge and not the sides.
        scene.fill(fmt::format("{}V{:.0f}H0Z", crest, scene.horizon + 20),
                   fading(scene, shaded(colour, 0.12), haze));
        scene.stroke(crest, lit(scene.hazy(colour, haze), 0.3), 2, 0.7);
    }
}

void paintMesas(Scene& scene, const std::string& /*argument*/) {
    for (const double haze : {0.6, 0.22}) {
        for (double x = scene.random(-40, 60); x < scene.width + 80; x += scene.random(230, 380)) {
            const double breadth = scene.random(0.8, 1.6);
            const double height = scene.random(1.2, 2.1);
            scene.canvas.group(
                fmt::format(R"svg(transform="translate({:.0f} {:.0f})scale({:.2f} {:.2f})")svg", x,
                            scene.horizon + 8, breadth, height),
                [&] {
                    scene.fill("M-100 0L-62-30L-56-72L-46-74L-42-100H24L30-84L46-82L54-32L100 0Z",
                               fading(scene, scene.biome.rock, haze));
                    // Shade and strata are details that weaken with haze: this shade has 0.16 at
                    // haze 0.6 and about 0.31 at 0.22.
                    scene.fill("M-100 0L-62-30L-56-72L-46-74L-42-100H-20L-26-66L-18-34L-34 0Z",
                               shaded(scene.biome.rock, 0.6), 0.4 * (1 - haze));
                    scene.fill("M-56-70H48V-66H-57ZM-59-50H51V-44H-60Z", lit(scene.biome.rock, 0.5),
                               0.35 * (1 - haze));
                });
        }
    }
}

void paintVolcano(Scene& scene, const std::string& /*argument*/) {
    const Colour& fire = scene.biome.light;
    scene.canvas.group(
        fmt::format(R"svg(transform="translate({:.0f} {:.0f})")svg", scene.width * 0.56,
                    scene.horizon + 8),
        [&] {
            for (int puff = 0; puff < 7; ++puff) {
                // The square bends the smoke to the right as it rises: x runs 0, 7, 28 and on to
                // 252, while y climbs evenly from -200 to -308.
                scene.glow(puff * puff * 7, -200 - puff * 18, 70 + puff * 16, 46,
                           shaded(scene.biome.sky, 0.6), 0.8);
            }
            scene.glow(0, -190, 210, 150, fire, 0.85);
            scene.fill("M-340 0Q-130-60-52-186L-26-178L0-187L28-177L54-188Q130-60 350 0Z",
                       fading(scene, shaded(scene.biome.rock), 0.1));
            const std::string_view lava =
                "M-26-177L-38-130L-22-104L-66-40M26-176L40-140L32-110L84-56L78-16M0-184L4-128";
            // The same three streams twice, first broad and faint as a glow, then thin and bright.
            // In the other order the glow would dull the core.
            scene.stroke(lava, fire, 13, 0.35);
            scene.stroke(lava, lit(fire, 0.3), 4);
        });
}

void paintSea(Scene& scene, const std::string& /*argument*/) {
    constexpr double kBreadth = 62;
    const double far = scene.horizon - kBreadth;
    const Colour water = mix(scene.biome.sky, "#1f9ab0", 0.5);
    scene.band(far, scene.horizon + 20, scene.canvas.linear({{scene.hazy(water, 0.5)}, {water}}));
    for (int i = 0; i < 70; ++i) {
        const double x = scene.random(0, scene.width);
        const double y = scene.random(3, kBreadth);
        // `y` counts down from the far edge of the water, so nearer glints are longer: 12 pixels
        // at 3, 53 at 62.
        scene.stroke(fmt::format("M{:.0f} {:.0f}h{:.0f}", x, far + y, 10 + y * 0.7),
                     lit(scene.biome.air, 0.6), 1.5, 0.55);
    }
}

void paintIsles(Scene& scene, const std::string& /*argument*/) {
    constexpr int kIsles = 6;
    for (int i = 0; i < kIsles; ++i) {
        const double y = scene.horizon * scene.random(0.3, 0.7);
        const double size = scene.random(0.35, 0.95);
        // One isle for each sixth of the width. Larger ones count as nearer: size 0.35 gets a haze
        // of 0.64, size 0.95 one of 0.28.
        scene.place("isle", scene.width * (i + 0.5) / kIsles, y, size, 0.85 - size * 0.6);
    }
}

// One great building or tree in the middle distance.
void paintLandmark(Scene& scene, const std::string& prop) {
    scene.place(prop, scene.width * 0.47, scene.horizon + 4, scene.horizon / 260, 0.28);
}

// Two ranks of a prop along the horizon, with a clearing in the middle.
void paintRow(Scene& scene, const std::string& prop) {
    // 0 in the middle and 1 at either edge, so a clearing of 0.5 keeps the middle half of the
    // width empty.
    const auto offCentre = [&](double x) { return std::abs(2 * x / scene.width - 1); };
    // Before a landmark the haze of the far rank would make it look transparent.
    const double clearing = scene.biome.has("landmark") ? 0.5 : 0.16;
    for (double x = scene.random(0, 40); x < scene.width; x += scene.random(40, 110)) {
        if (offCentre(x) > clearing) {
            scene.place(prop, x, scene.horizon + 8, scene.random(0.25, 0.42), 0.5);
        }
    }
    for (double x = scene.random(0, 60); x < scene.width; x += scene.random(70, 150)) {
        if (offCentre(x) > std::max(clearing, 0.3)) {
            const double y = scene.horizon + scene.random(20, 36);
            scene.place(prop, x, y, scene.random(0.35, 0.5) + 0.35 * offCentre(x), 0.22);
        }
    }
}

// Trunks that rise out of the picture, under a roof of leaves.
void paintForest(Scene& scene, const std::string& /*argument*/) {
    for (const double haze : {0.8, 0.6, 0.35}) {
        const double girth = 52 - haze * 50;
        for (double x = scene.random(0, 100); x < scene.width;
             x += scene.random(4, 7) * (girth + 6)) {
            const double lean = scene.random(-30, 30);
            // The trunk starts at its left foot, curves up exactly to y = 0, runs `girth` to the
            // right and curves back down. The leans cancel out, so the foot is three girths wide:
            // 36 pixels for a girth of 12.
            scene.fill(fmt::format("M{0:.0f} {1:.0f}q{2:.0f} -20 {3:.0f} -{1:.0f}h{2:.0f}q{4:.0f} "
                                   "{5:.0f} {6:.0f} {1:.0f}Z",
                                   x, scene.horizon + 12, girth, girth + lean, -lean, scene.horizon,
                                   girth - lean),
                       scene.hazy(shaded(scene.biome.rock, 0.3), haze));
        }
        std::string leaves;
        for (double x = 0; x < scene.width + 40; x += 44) {
            // Ovals 44 pixels apart with a radius of at least 38 overlap into one roof. Far roofs
            // hang lower, around y = 72 against 31.5 for the nearest, and so show beneath it.
            const double y = haze * 90 + scene.random(-30, 20);
            leaves += figures::ovalPath(x, y, scene.random(38, 60), 46);
        }
        scene.fill(leaves, scene.hazy(shaded(scene.biome.leaf, 0.4), haze - 0.25));
    }
}

}  // namespace

// The table is built on the first call and then shared. paintRow asks the biome for "landmark", so
// that key can't be renamed here alone.
const Layers& distanceLayers() {
    static const Layers kLayers{
        {"peaks", paintPeaks},       {"hills", paintHills}, {"mesas", paintMesas},
        {"volcano", paintVolcano},   {"sea", paintSea},     {"isles", paintIsles},
        {"landmark", paintLandmark}, {"row", paintRow},     {"forest", paintForest}};
    return kLayers;
}

}  // namespace brimhold::content::scenery
