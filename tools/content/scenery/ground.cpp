// The ground, and what lies and stands on it. The middle stays clear for the fighters.
#include <cmath>

#include "tools/content/scenery/scene.h"

namespace brimhold::content::scenery {
namespace {

using figures::ovalPath;

struct Spot {
    double x;
    double y;
    double scale;  // smaller with distance
};

// `share` runs from 0 at the horizon to 1 at the lower edge.
Spot spotAt(Scene& scene, double share) {
    // `y` and `scale` both follow from `share`: 0.5 gives the middle of the ground and a scale of
    // 0.85. Callers pass i / count, which rises from 0 and stays below 1, so their spots come from
    // far to near and later ones lie in front.
    return {scene.random(0, scene.width), std::lerp(scene.horizon + 24, Scene::kHeight, share),
            0.35 + share};
}

// paintField and paintTiles call this before anything else, as it covers the whole ground.
void paintBase(Scene& scene) {
    const Colour& ground = scene.biome.ground;
    scene.band(
        scene.horizon + 6, Scene::kHeight,
        scene.canvas.linear({{scene.hazy(ground, 0.4)}, {ground, 0.3}, {shaded(ground, 0.34)}}));
    scene.glow(scene.width / 2, scene.horizon + 170, scene.width * 0.55, 170,
               lit(scene.hazy(ground, 0.3), 0.3), 0.55);
}

// Open ground, mottled with soft patches.
void paintField(Scene& scene, const std::string& /*argument*/) {
    constexpr int kPatches = 70;
    paintBase(scene);
    for (int i = 0; i < kPatches; ++i) {
        const auto [x, y, scale] = spotAt(scene, double(i) / kPatches);
        const double reach = scene.random(30, 90) * scale;
        // Both ovals share one path, so the faint colour is laid on once where they overlap.
        scene.fill(ovalPath(x, y, reach, reach * 0.11) +
                       ovalPath(x + reach * 0.6, y + reach * 0.12, reach * 0.7, reach * 0.09),
                   i % 2 == 0 ? lit(scene.biome.ground, 0.4) : shaded(scene.biome.ground, 0.5),
                   0.14);
    }
}

void paintTiles(Scene& scene, const std::string& /*argument*/) {
    constexpr int kRows = 9;
    constexpr double kTile = 62;
    paintBase(scene);
    const auto corner = [&](std::string& path, double column, double row) {
        // Row 0 is the far edge and row 9 the lower edge of the picture. The power crowds the far
        // rows: row 3 lies 0.17 of the way down. Tiles widen with the same depth, from 62 pixels
        // to 198. `row` is a double here, since dividing two integers would give 0 for every row
        // before the last.
        const double depth = std::pow(row / kRows, 1.6);
        lineTo(path, scene.width / 2 + column * kTile * (1 + 2.2 * depth),
               std::lerp(scene.horizon + 6, Scene::kHeight, depth));
    };
    // The far edge needs the most tiles, as they are narrowest there. The 2 makes up for rounding
    // down and for the half-tile shift: a width of 1280 gives 12 to each side.
    const int columns = static_cast<int>(scene.width / kTile / 2) + 2;
    for (int row = 0; row < kRows; ++row) {
        for (int i = -columns; i < columns; ++i) {
            const double column = i + row % 2 * 0.5;
            std::string tile;
            corner(tile, column, row + 1);
            corner(tile, column, row);
            corner(tile, column + 1, row);
            // Three corners give the left and the far side. The next tile and the next row draw
            // the other two, so joints are not stroked twice. The fourth corner has to wait until
            // after this stroke, as it serves the fill.
            scene.stroke(tile, shaded(scene.biome.ground, 0.7), 1 + row * 0.25, 0.4);
            corner(tile, column + 1, row + 1);
            // Drawn in a statement of its own: as arguments of one call, the two random numbers
            // would have no fixed order.
            const bool pale = scene.random(0, 1) < 0.5;
            scene.fill(tile + "Z", pale ? figures::kPaper : figures::kInk, scene.random(0, 0.09));
        }
    }
    const Colour shadow = shaded(scene.biome.sky, 0.5);
    scene.band(scene.horizon + 6, scene.horizon + 50,
               scene.canvas.linear({{withAlpha(shadow, 0.45)}, {withAlpha(shadow, 0)}}));
}

// A trodden way across the picture, where the battle takes place.
void paintTrail(Scene& scene, const std::string& /*argument*/) {
    const Colour earth = mix(scene.biome.ground, "#d9b47a", 0.42);
    // The narrower strip lies on the wider one. The border is covered at 0.4 and the middle at
    // 0.64, which softens the edge.
    for (const double halfWidth : {112.0, 88.0}) {
        const double phase = scene.random(0, 6);
        std::string edge;
        for (const double side : {-1.0, 1.0}) {
            for (double step = 0; step < scene.width + 20; step += 20) {
                // The upper edge runs from left to right and the lower one back, so the outline
                // does not cross itself.
                const double x = side < 0 ? step : scene.width - step;
                const double sway =
                    16 * std::sin(x / 210 + side) + 5 * std::sin(x / 37 + phase * side);
                lineTo(edge, x, scene.horizon + 200 + side * halfWidth + sway);
            }
        }
        scene.fill(edge + "Z", earth, 0.4);
    }
}

// A road that winds from the foreground to the horizon.
void paintRoad(Scene& scene, const std::string& /*argument*/) {
    constexpr int kSteps = 40;
    std::string edge;
    for (const double side : {-1.0, 1.0}) {
        for (int step = 0; step <= kSteps; ++step) {
            const double depth = double(side < 0 ? step : kSteps - step) / kSteps;
            // The swing is 0 at the horizon and grows with depth, while the root packs the bends
            // closer together there. The road meets the horizon at 0.47 of the width, where
            // paintLandmark puts its prop, and widens from 14 to 254 pixels.
            const double x = scene.width * 0.47 + 170 * depth * std::sin(9 * std::sqrt(depth)) +
                             side * (7 + 120 * depth);
            lineTo(edge, x, std::lerp(scene.horizon + 7, Scene::kHeight, depth));
        }
    }
    scene.stroke(edge, shaded(scene.biome.ground, 0.4), 3, 0.25);
    scene.fill(edge + "Z", lit(mix(scene.biome.ground, "#d9b47a", 0.5), 0.12), 0.6);
}

void paintRing(Scene& scene, const std::string& /*argument*/) {
    const double x = scene.width / 2;
    const double y = (scene.horizon + Scene::kHeight) / 2;
    std::string star;
    for (int point = 0; point <= 8; ++point) {
        // Each step turns by 135 degrees, so eight steps make three full turns and the ninth point
        // closes the star. Its radii are those of the inner ring, which the tips touch.
        const double angle = point * 3 * std::atan(1);
        lineTo(star, x + 350 * std::cos(angle), y + 96 * std::sin(angle));
    }
    const std::string rings = ovalPath(x, y, 390, 108) + ovalPath(x, y, 350, 96);
    scene.stroke(rings, scene.biome.light, 10, 0.1);
    scene.stroke(rings + star, lit(scene.biome.light, 0.3), 2.5, 0.34);
}

void paintCarpet(Scene& scene, const std::string& /*argument*/) {
    // The far end is 130 wide and lies at the foot of the door in paintHall, which is 132 wide.
    const std::string carpet =
        fmt::format("M{:.0f} {:.0f}h130L{:.0f} 730h-460Z", scene.width / 2 - 65, scene.horizon + 8,
                    scene.width / 2 + 230);
    scene.fill(carpet, scene.canvas.linear({{scene.biome.leaf}, {shaded(scene.biome.leaf, 0.45)}}));
    scene.stroke(carpet, figures::kGold, 4, 0.7);
}

// Glowing with the argument "lava".
void paintCracks(Scene& scene, const std::string& argument) {
    constexpr int kCracks = 16;
    for (int i = 0; i < kCracks; ++i) {
        // A copy that the inner loop changes: x and y wander on from the spot, always to the
        // right, while `scale` keeps its value.
        auto [x, y, scale] = spotAt(scene, double(i) / kCracks);
        std::string crack;
        for (int bend = 0; bend < 6; ++bend) {
            lineTo(crack, x, y);
            x += scene.random(12, 36) * scale;
            y += scene.random(-10, 10) * scale;
        }
        scene.stroke(crack, shaded(scene.biome.ground, 0.6), 3 * scale, 0.45);
        if (argument == "lava") {
            scene.stroke(crack, scene.biome.light, 11 * scale, 0.2);
            scene.stroke(crack, lit(scene.biome.light, 0.25), 2 * scale);
        }
    }
}

// Water, or with the argument "glowing" lava or slime.
void paintPools(Scene& scene, const std::string& argument) {
    const Colour liquid =
        argument == "glowing" ? scene.biome.light : mix(scene.biome.air, "#2f9ab8", 0.6);
    for (const auto& [across, down] :
         {std::pair{0.32, 0.07}, {0.68, 0.1}, {0.14, 0.8}, {0.8, 0.88}}) {
        const double x = scene.width * across;
        const double y = std::lerp(scene.horizon + 10, Scene::kHeight, down);
        const double reach = 110 + 70 * down;
        const std::string pool =
            ovalPath(x, y, reach, reach * 0.14) +
            ovalPath(x + reach * 0.6, y + reach * 0.1, reach * 0.7, reach * 0.1);
        // The rim comes before the fill, which covers its inner half and the lines where the two
        // ovals cross.
        scene.stroke(pool, shaded(scene.biome.ground, 0.4), 6);
        scene.fill(pool, scene.canvas.linear({{shaded(liquid, 0.2)}, {lit(liquid, 0.25)}}));
        scene.stroke(fmt::format("M{:.0f} {:.0f}h50m24 7h60", x - 60, y), lit(liquid, 0.7), 2, 0.7);
        scene.glow(x, y, reach * 1.5, reach * 0.5, liquid, 0.25);
    }
}

// Small things all over the ground.
void paintLitter(Scene& scene, const std::string& prop) {
    constexpr int kPieces = 30;
    for (int i = 0; i < kPieces; ++i) {
        const double share = double(i) / kPieces;
        const auto [x, y, scale] = spotAt(scene, share);
        scene.place(prop, x, y, scale * scene.random(0.6, 1), 0.3 * (1 - share));
    }
}

// Large things to the left and the right, which frame the picture.
void paintSides(Scene& scene, const std::string& prop) {
    for (const auto& [inset, down, scale] : {std::tuple{150.0, 46.0, 0.85}, {26.0, 92.0, 1.45}}) {
        for (const double x : {inset, scene.width - inset}) {
            // Shadow and prop share this shifted x, so they stay together. The shadow goes first
            // and lies under the prop.
            const double spot = x + scene.random(-22, 22);
            scene.glow(spot, scene.horizon + down, 90 * scale, 16 * scale, figures::kInk, 0.5);
            scene.place(prop, spot, scene.horizon + down, scale * scene.random(0.92, 1.1),
                        0.22 - scale * 0.14);
        }
    }
}

// Dark shapes in the lower corners, nearer than the fighters.
void paintFront(Scene& scene, const std::string& prop) {
    for (const auto& [inset, scale] : {std::pair{130.0, 0.9}, {10.0, 1.5}}) {
        for (const double x : {inset, scene.width - inset}) {
            // The foot lies 14 pixels below the picture. The haze is negative, less than the 0.02
            // or so that paintSides gives its nearest props.
            scene.place(prop, x, Scene::kHeight + 14, scale * scene.random(0.9, 1.15), -0.5);
        }
    }
}

}  // namespace

// Built once, on the first call. paintHall asks the biome for "carpet" when it decides on a door,
// so that key is shared with it.
const Layers& groundLayers() {
    static const Layers kLayers{
        {"field", paintField},   {"tiles", paintTiles}, {"trail", paintTrail},
        {"road", paintRoad},     {"ring", paintRing},   {"carpet", paintCarpet},
        {"cracks", paintCracks}, {"pools", paintPools}, {"litter", paintLitter},
        {"sides", paintSides},   {"front", paintFront}};
    return kLayers;
}

}  // namespace brimhold::content::scenery
