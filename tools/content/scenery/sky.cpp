// What is in the sky and in the air.
#include "tools/content/base/strings.h"
#include "tools/content/scenery/scene.h"

namespace brimhold::content::scenery {
namespace {

using figures::kPaper;
using figures::ovalPath;

// The argument is a share of the width.
double across(const Scene& scene, const std::string& argument) {
    // Where parseNumber yields no value, 0.7 is used, which on a scene 1280 wide is x 896.
    return scene.width * parseNumber(argument).value_or(0.7);
}

void paintSun(Scene& scene, const std::string& argument) {
    const double x = across(scene, argument);
    const double y = scene.horizon * 0.42;
    scene.glow(x, y, 420, 300, lit(scene.biome.air, 0.6), 0.8);
    scene.glow(x, y, 110, 110, "#fffbe0", 1);
    scene.fill(ovalPath(x, y, 34, 34), "#fffdf0");
}

void paintMoon(Scene& scene, const std::string& argument) {
    const double x = across(scene, argument);
    const double y = scene.horizon * 0.42;
    const Colour face = lit(scene.biome.light, 0.75);
    scene.glow(x, y, 240, 240, scene.biome.light, 0.45);
    scene.fill(ovalPath(x, y, 56, 56), face);
    scene.fill(ovalPath(x - 18, y - 14, 13, 11) + ovalPath(x + 20, y + 16, 9, 8) +
                   ovalPath(x - 12, y + 28, 6, 5),
               scene.biome.air, 0.28);
}

void paintStars(Scene& scene, const std::string& /*argument*/) {
    for (int i = 0; i < 110; ++i) {
        const double x = scene.random(0, scene.width);
        const double y = scene.random(0, scene.horizon);
        const double radius = scene.random(0.6, 1.9);
        // Stars fade towards the horizon: halfway down the opacity is 0.5, and at the horizon
        // itself 0.
        scene.fill(ovalPath(x, y, radius, radius), kPaper, 1 - y / scene.horizon);
    }
}

void paintAurora(Scene& scene, const std::string& /*argument*/) {
    const Colour& light = scene.biome.light;
    const std::string veil = scene.canvas.linear(
        {{withAlpha(light, 0)}, {withAlpha(light, 0.5), 0.7}, {withAlpha(light, 0.1)}});
    for (int i = 0; i < 3; ++i) {
        const double y = 70 + i * 45;
        const double bend = scene.random(40, 90);
        // The lower edge runs right in two bends and ends 30 higher; then the path climbs 110 and
        // comes back along the upper edge, so the veil is 110 high at both sides. The veils start
        // only 45 apart and therefore overlap.
        scene.fill(fmt::format("M0 {0:.0f}q{1:.0f} {2:.0f} {3:.0f} 0t{3:.0f} -30v-110q-{1:.0f} -30 "
                               "-{3:.0f} 30t-{3:.0f} 0Z",
                               y, scene.width / 4, bend, scene.width / 2),
                   veil, 0.7);
    }
}

void paintClouds(Scene& scene, const std::string& /*argument*/) {
    constexpr int kClouds = 6;
    const Biome& biome = scene.biome;
    const std::string body =
        scene.canvas.linear({{lit(biome.air, 0.6)}, {mix(biome.air, biome.sky, 0.3)}});
    for (int i = 0; i < kClouds; ++i) {
        // Each cloud has a sixth of the width to itself and is shifted by up to half of that to
        // the left or a fifth to the right. The range leans left because x is the cloud's left
        // end, from which it grows rightwards.
        const double x = scene.width * (i + scene.random(-0.5, 0.2)) / kClouds;
        const double y = scene.horizon * scene.random(0.25, 0.7);
        const double size = scene.random(0.6, 1.3);
        std::string path = fmt::format("M{:.0f} {:.0f}", x, y);
        // The five rises add up to 0 (12 + 20 + 2 - 18 - 16), so the puffs end about level with
        // their start and Z closes a flat base. At size 1 the runs make the cloud 224 wide.
        for (const auto& [run, rise] :
             {std::pair{36, 12}, {42, 20}, {62, 2}, {44, -18}, {40, -16}}) {
            // The radius, 0.62 of the run, is longer than half the chord of each puff in the list.
            // SVG would enlarge an arc too small to reach its end point.
            path += fmt::format("a{0:.0f} {0:.0f} 0 0 1 {1:.0f} {2:.0f}", run * size * 0.62,
                                run * size, -rise * size);
        }
        scene.fill(path + "Z", body, 0.8);
    }
}

// Each shaft is many faint veils inside one another, so that it has no edge.
void paintRays(Scene& scene, const std::string& argument) {
    constexpr int kVeils = 16;
    const Colour light = lit(scene.biome.air, 0.7);
    for (int i = 0; i < 4; ++i) {
        const double x = across(scene, argument) + (i - 2) * 90 + scene.random(-20, 20);
        const double breadth = scene.random(34, 70);
        scene.canvas.group(
            fmt::format(R"svg(transform="translate({:.0f} 90) rotate({})")svg", x, 18 - i * 3),
            [&] {
                for (int veil = 1; veil <= kVeils; ++veil) {
                    const double share = static_cast<double>(veil) / kVeils;
                    // Where the sixteen veils overlap they add up to about 15 percent, 1 -
                    // 0.99^16, against 1 percent at the rim. Scene::fill writes opacity with two
                    // decimals, so 0.01 is the finest step it can express; 0.004 would turn into
                    // 0.00.
                    scene.fill(ovalPath(0, 0, breadth * share, 180 + 340 * share), light, 0.01);
                }
            });
    }
}

void paintMist(Scene& scene, const std::string& /*argument*/) {
    for (int i = 0; i < 6; ++i) {
        const double y = scene.horizon + scene.random(-10, 90);
        // The glows stand at fifths of the width, from edge to edge. At 1280 wide they are 256
        // apart and reach 330 to either side, so they merge into one bank.
        scene.glow(scene.width * i / 5, y, 330, 46, lit(scene.biome.air, 0.2), 0.55);
    }
}

void paintMotes(Scene& scene, const std::string& /*argument*/) {
    for (int i = 0; i < 34; ++i) {
        const double x = scene.random(0, scene.width);
        const double y = scene.random(60, Scene::kHeight - 80);
        const double radius = scene.random(1, 2.4);
        scene.glow(x, y, radius * 5, radius * 5, scene.biome.light, 0.55);
        scene.fill(ovalPath(x, y, radius, radius), lit(scene.biome.light, 0.7));
    }
}

void paintSnowfall(Scene& scene, const std::string& /*argument*/) {
    for (int i = 0; i < 130; ++i) {
        const double x = scene.random(0, scene.width);
        const double y = scene.random(0, Scene::kHeight);
        const double radius = scene.random(1, 3.2);
        scene.fill(ovalPath(x, y, radius, radius), kPaper, 0.7);
    }
}

void paintLightning(Scene& scene, const std::string& argument) {
    std::string bolt;
    double x = across(scene, argument);
    scene.glow(x, 80, 260, 200, scene.biome.light, 0.4);
    // The sideways steps range from 30 left to 24 right, so the bolt tends to lean left. With the
    // horizon at 280 the last point is at y 252, as the horizon itself is excluded.
    for (double y = 0; y < scene.horizon; y += 28) {
        lineTo(bolt, x, y);
        x += scene.random(-30, 24);
    }
    scene.stroke(bolt, scene.biome.light, 10, 0.3);
    scene.stroke(bolt, kPaper, 3);
}

}  // namespace

const Layers& skyLayers() {
    static const Layers kLayers{{"sun", paintSun},           {"moon", paintMoon},
                                {"stars", paintStars},       {"aurora", paintAurora},
                                {"clouds", paintClouds},     {"rays", paintRays},
                                {"mist", paintMist},         {"motes", paintMotes},
                                {"snowfall", paintSnowfall}, {"lightning", paintLightning}};
    return kLayers;
}

}  // namespace brimhold::content::scenery
