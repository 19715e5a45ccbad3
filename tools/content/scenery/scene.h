// A landscape or a hall while it is being painted, layer over layer from the back.
#pragma once

#include <map>
#include <string>

#include "tools/content/art/canvas.h"
#include "tools/content/base/table.h"
#include "tools/content/figures/ink.h"

namespace brimhold::content::scenery {

using figures::Finish;
using figures::Ink;
using figures::lit;
using figures::shaded;

struct Biome {
    explicit Biome(const Row& row);

    bool has(std::string_view layer) const { return layers.find(layer) != std::string::npos; }

    Colour sky;     // overhead; in a hall, the gloom under the roof
    Colour air;     // at the horizon, and the haze over everything far
    Colour rock;    // mountains, walls and stones
    Colour ground;  // where the fighters stand
    Colour leaf;    // plants and cloth
    Colour light;   // fire, magic and blossoms
    std::string layers;
};

// Scenes are painted 720 units high, and as wide as the picture's proportions ask.
class Scene {
public:
    static constexpr double kHeight = 720;

    Scene(Canvas& canvas, const Biome& biome, double width, double horizon, int seed)
        : canvas(canvas), biome(biome), width(width), horizon(horizon), seed_(seed) {}

    double random(double low, double high) { return low + (high - low) * scatter(draws_++, seed_); }

    // `fill` is a colour or a gradient.
    void fill(std::string_view path, std::string_view fill, double opacity = 1);
    void stroke(std::string_view path, const Colour& colour, double lineWidth, double opacity = 1);
    // The whole width between two heights.
    void band(double top, double bottom, std::string_view fill);
    void glow(double x, double y, double rx, double ry, const Colour& colour, double opacity);

    Colour hazy(const Colour& colour, double haze) const { return mix(colour, biome.air, haze); }

    // Stands a prop on that spot; at scale 1 a tree is about 200 high.
    // A negative haze darkens it instead, for the foreground.
    void place(const std::string& prop, double x, double y, double scale, double haze);

    Canvas& canvas;
    const Biome& biome;
    const double width;
    const double horizon;

private:
    int seed_;
    int draws_ = 0;
};

// `argument` is what follows the colon in the table: "row:pine".
using Layer = void (*)(Scene&, const std::string& argument);
using Layers = std::map<std::string, Layer>;

const Layers& skyLayers();
const Layers& distanceLayers();
const Layers& hallLayers();
const Layers& groundLayers();

// Draws around the spot on which the prop stands. Throws for a name that is not known.
void drawProp(Ink& ink, const Biome& biome, const std::string& prop);

// "Mx y" for the first point of a path, "Lx y" for each further one.
void lineTo(std::string& path, double x, double y);

}  // namespace brimhold::content::scenery
