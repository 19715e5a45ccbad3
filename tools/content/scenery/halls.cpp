// What closes a scene in: caves, walls of masonry, the stands of an arena.
#include <cmath>

#include "tools/content/scenery/scene.h"

namespace brimhold::content::scenery {
namespace {

constexpr double kBay = 250;

// Calls `visit` for places a pitch apart, symmetric about the middle, one of them `offset` from it.
template <class Visit>
void alongWall(const Scene& scene, double pitch, double offset, Visit visit) {
    // The 2 makes up for rounding down and for the offset, so outer places can lie beyond the
    // picture. A width of 1280 and a pitch of 250 give a count of 4, thus nine places.
    const int count = static_cast<int>(scene.width / pitch / 2) + 2;
    for (int i = -count; i <= count; ++i) {
        visit(scene.width / 2 + offset + i * pitch);
    }
}

// Straight sides carry two mirrored curves that meet in a point. `height` counts up to that point
// and must exceed 1.3 half-widths, or a second minus would follow the one in the format. With a
// half-width of 15 and a height of 36, the sides take 16.5 and the curves 19.5.
std::string archPath(double x, double foot, double halfWidth, double height) {
    return fmt::format(
        "M{0:.0f} {1:.0f}v-{2:.0f}q0 -{3:.0f} {4:.0f} -{5:.0f}q{4:.0f} {6:.0f} {4:.0f} "
        "{5:.0f}v{2:.0f}Z",
        x - halfWidth, foot, height - halfWidth * 1.3, halfWidth * 0.9, halfWidth, halfWidth * 1.3,
        halfWidth * 0.4);
}

void paintMasonry(Scene& scene, double top) {
    constexpr double kCourse = 28;
    constexpr double kBrick = 62;
    const Colour& stone = scene.biome.rock;
    scene.band(top, scene.horizon + 10, shaded(stone, 0.45));
    int course = 0;
    for (double y = top; y < scene.horizon + 10; y += kCourse) {
        // `course` goes up once per row, as this part runs when a row starts. Odd rows begin at
        // -31, half a brick to the left, and even ones at 0, which staggers the joints. The darker
        // band behind shows as mortar in gaps of 2 pixels.
        for (double x = -(++course % 2) * kBrick / 2; x < scene.width; x += kBrick) {
            scene.canvas.add(
                R"(<rect x="{:.0f}" y="{:.0f}" width="{}" height="{}" rx="3" fill="{}"/>)", x + 1,
                y + 1, kBrick - 2, kCourse - 2, shaded(stone, scene.random(0.1, 0.3)));
        }
    }
}

void paintWindow(Scene& scene, double x) {
    const Biome& biome = scene.biome;
    const double sill = scene.horizon - 56;
    const double height = scene.horizon * 0.6;
    const std::string arch = archPath(x, sill, 44, height);
    scene.glow(x, sill - height / 2, 150, height, biome.air, 0.55);
    // Strokes are centred on the arch, so the fill comes after them to cover their inner halves.
    // What remains is a frame of 10 pixels whose outer 3 are dark.
    scene.stroke(arch, shaded(biome.rock, 0.6), 20);
    scene.stroke(arch, lit(biome.rock, 0.12), 14);
    scene.fill(arch,
               scene.canvas.linear(
                   {{mix(biome.air, biome.leaf, 0.45)}, {biome.air}, {lit(biome.air, 0.75)}}));
    scene.stroke(fmt::format("M{0:.0f} {1:.0f}v-{2:.0f}M{3:.0f} {4:.0f}h88M{3:.0f} {5:.0f}h88", x,
                             sill, height, x - 44, sill - height * 0.3, sill - height * 0.62),
                 shaded(biome.rock, 0.55), 4);
}

// The great door that a carpet leads to.
void paintDoor(Scene& scene, double x) {
    const double foot = scene.horizon + 8;
    const double height = scene.horizon * 0.8;
    const std::string arch = archPath(x, foot, 66, height);
    scene.stroke(arch, shaded(scene.biome.rock, 0.6), 26);
    scene.stroke(arch, lit(scene.biome.rock, 0.15), 19);
    const Colour wood = mix(figures::kWood, scene.biome.leaf, 0.35);
    scene.fill(arch, scene.canvas.linear({{shaded(wood, 0.55)}, {shaded(wood, 0.2)}}));
    for (const double plank : {-44, -22, 0, 22, 44}) {
        // Planks further from the middle are shorter, to end below the arch: they stop 4 pixels
        // under its point at 0, about 11 at 22 and 33 at 44.
        scene.stroke(
            fmt::format("M{:.0f} {:.0f}v-{:.0f}", x + plank, foot, height - 4 - plank * plank / 66),
            figures::kInk, plank == 0 ? 4 : 1.5, 0.5);
    }
    scene.stroke(fmt::format("M{0:.0f} {1:.0f}h128M{0:.0f} {2:.0f}h128", x - 64,
                             foot - height * 0.16, foot - height * 0.6) +
                     figures::ovalPath(x - 13, foot - height * 0.38, 7, 8) +
                     figures::ovalPath(x + 13, foot - height * 0.38, 7, 8),
                 shaded(figures::kGold, 0.25), 4);
}

// A wall of bays between pillars. Each bay has a window, or the prop that the argument names.
void paintHall(Scene& scene, const std::string& prop) {
    const Colour& gloom = scene.biome.sky;
    // The order matters: the wall lies behind everything, columns stand between the bays, the
    // gloom darkens the upper part of both, and the torches come last so that it does not dim
    // them.
    paintMasonry(scene, 0);
    alongWall(scene, kBay, 0, [&](double x) {
        // Bays are 250 apart and this allows less than 125 to each side, so just the middle one
        // becomes a door. The return ends this bay, not the hall.
        if (scene.biome.has("carpet") && std::abs(x - scene.width / 2) < kBay / 2) {
            paintDoor(scene, x);
            return;
        }
        if (prop.empty()) {
            paintWindow(scene, x);
            return;
        }
        const std::string niche = archPath(x, scene.horizon + 8, 72, scene.horizon * 0.78);
        scene.stroke(niche, lit(scene.biome.rock, 0.1), 16);
        scene.fill(niche,
                   scene.canvas.linear({{shaded(gloom, 0.4)}, {mix(gloom, scene.biome.air, 0.6)}}));
        scene.place(prop, x, scene.horizon, scene.horizon / 330, 0.1);
    });
    alongWall(scene, kBay, kBay / 2, [&](double x) {
        scene.place("column", x, scene.horizon + 8, scene.horizon / 290, 0.04);
    });
    scene.band(0, scene.horizon * 0.7,
               scene.canvas.linear({{withAlpha(gloom, 0.85)}, {withAlpha(gloom, 0)}}));
    alongWall(scene, kBay, kBay / 2,
              [&](double x) { scene.place("torch", x, scene.horizon * 0.68, 1, 0); });
}

void paintCave(Scene& scene, const std::string& /*argument*/) {
    scene.glow(scene.width / 2, scene.horizon - 50, 420, 220, lit(scene.biome.air, 0.3), 0.9);
    for (const double haze : {0.7, 0.42, 0.1}) {
        const Colour rock = scene.hazy(shaded(scene.biome.rock, 0.4), haze);
        for (const bool hanging : {false, true}) {
            const double base = hanging ? -10 : scene.horizon + 12;
            const double direction = hanging ? 1 : -1;
            std::string teeth;
            lineTo(teeth, -40, base);
            // A step is at least 40 and a tooth takes 30, so the outline moves on to the right and
            // never folds back.
            for (double x = -40; x < scene.width + 60; x += scene.random(40, 70)) {
                // The rock closes in towards the sides.
                const double side = std::pow(2 * x / scene.width - 1, 2);
                // Far rock is thicker, so it shows beyond the nearer layers. In the middle of the
                // ceiling it measures 93 pixels at haze 0.7 and 39 at 0.1, with about 90 more at
                // the sides.
                const double thickness =
                    (hanging ? 30 + haze * 90 : 4 + haze * 20) + side * (hanging ? 90 : 60);
                const double tooth = scene.random(0.2, 1) * (30 + side * 90);
                lineTo(teeth, x, base + direction * thickness);
                lineTo(teeth, x + 10, base + direction * (thickness + tooth * 0.35));
                lineTo(teeth, x + 18, base + direction * (thickness + tooth));
                lineTo(teeth, x + 30, base + direction * (thickness + tooth * 0.15));
            }
            lineTo(teeth, scene.width + 100, base);
            // Stroked before the fill, so the outer half of the line stays as a rim in the tint of
            // the air.
            scene.stroke(teeth, mix(rock, scene.biome.air, 0.45), 4);
            scene.fill(teeth + "Z", rock);
        }
    }
}

void paintRampart(Scene& scene, const std::string& /*argument*/) {
    const double top = scene.horizon - 76;
    // A merlon is 36 wide, so the offset of -18 centres one over the gate. Its foot reaches 1
    // pixel into the wall, which is painted later and leaves no seam.
    alongWall(scene, 62, -18, [&](double x) {
        scene.fill(fmt::format("M{:.0f} {:.0f}v-22h36v22Z", x, top + 1),
                   shaded(scene.biome.rock, 0.14));
    });
    paintMasonry(scene, top);
    for (const double share : {0.07, 0.3, 0.7, 0.93}) {
        scene.place("tower", scene.width * share, scene.horizon + 10, 0.95, 0.05);
    }
    scene.place("gate", scene.width / 2, scene.horizon + 8, 1, 0.05);
}

void paintStands(Scene& scene, const std::string& /*argument*/) {
    const Biome& biome = scene.biome;
    const double rail = scene.horizon - 76;
    const double rim = rail - 104;
    scene.band(rim - 44, rail, scene.hazy(biome.rock, 0.3));
    alongWall(scene, 56, 0, [&](double x) {
        scene.fill(archPath(x, rim, 15, 36), scene.hazy(shaded(biome.rock, 0.6), 0.3));
    });
    const Colour shirts[]{biome.leaf, biome.light, "#4a78c8", "#5aa85a", "#f2e8d8"};
    for (double y = rim + 22; y < rail + 10; y += 22) {
        scene.band(y - 8, y + 14, scene.hazy(shaded(biome.rock, 0.4), 0.25));
        for (double x = 0; x < scene.width; x += scene.random(13, 22)) {
            // The cast turns a number from 0 up to 5 into an index from 0 to 4. It relies on
            // `random` staying below its upper limit.
            const Colour& shirt = shirts[static_cast<int>(scene.random(0, std::size(shirts)))];
            scene.fill(figures::ovalPath(x, y + 5, 7, 9), scene.hazy(shirt, 0.3));
            scene.fill(figures::ovalPath(x, y - 7, 5, 5),
                       scene.hazy(mix("#f6c9a0", "#8a5a34", scene.random(0, 1)), 0.25));
        }
    }
    // After the crowd, since the lowest row sits 6 pixels below the rail and has to vanish behind
    // the wall.
    paintMasonry(scene, rail);
    scene.band(rail - 5, rail + 6, lit(biome.rock, 0.25));
    // An offset of half the pitch keeps the middle free for the gate: the nearest banners hang 85
    // pixels to either side.
    alongWall(scene, 170, 85,
              [&](double x) { scene.place("banner", x, scene.horizon + 8, 0.72, 0.05); });
    scene.place("gate", scene.width / 2, scene.horizon + 8, 0.8, 0.05);
}

}  // namespace

// Of these four, paintHall alone reads its argument.
const Layers& hallLayers() {
    static const Layers kLayers{{"hall", paintHall},
                                {"cave", paintCave},
                                {"rampart", paintRampart},
                                {"stands", paintStands}};
    return kLayers;
}

}  // namespace brimhold::content::scenery
