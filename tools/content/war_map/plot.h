// One cell of the conquest map while it is being painted. The light comes from the left.
#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <vector>

#include "tools/content/art/canvas.h"
#include "tools/content/figures/ink.h"

namespace brimhold::content::war_map {

using figures::lit;
using figures::shaded;

inline const Colour kLine = "#3a2f3e";
inline const Colour kMeadow = "#79a850";
inline const Colour kEarth = "#cdb27c";

// A place on the cell: `u` runs to the lower right and `v` to the lower left, both from -1 to 1.
// `z` is a height in pixels.
struct Spot {
    double u = 0;
    double v = 0;
    double z = 0;

    double x() const { return (u - v) * 47.5; }
    double y() const { return (u + v) * 23.75 - z; }
    Spot moved(double du, double dv, double dz = 0) const { return {u + du, v + dv, z + dz}; }
};

// The closed path through these corners.
std::string polygon(std::initializer_list<Spot> corners);
// The same round a rectangle on the ground, given by half its sides.
std::string rectangle(Spot middle, double halfU, double halfV);

class Plot {
public:
    // Paints the grass, lets `paint` add the rest, and then draws what stands from the back.
    static void draw(Canvas& canvas, const Look& look, const std::function<void(Plot&)>& paint);

    double random(double low, double high) { return low + (high - low) * scatter(draws_++, seed_); }
    Spot anywhere(double reach) { return {random(-reach, reach), random(-reach, reach)}; }
    int seed() const { return seed_; }

    // Paths are in pixels from the middle of the cell. A paint is a colour or a gradient.
    void fill(std::string_view path, std::string_view paint, double opacity = 1);
    void stroke(std::string_view path, const Colour& colour, double width, double opacity = 1);
    void solid(std::string_view path, std::string_view paint, const Colour& line = kLine);
    // Colour on the ground that fades out. The radius is in the units of a spot.
    void stain(Spot middle, double radius, const Colour& colour, double opacity);
    // A round with a wavy edge.
    std::string blob(Spot middle, double radius, int shape) const;

    // Puts off the drawing until all that stands behind it has been drawn.
    void stand(Spot foot, std::function<void()> draw);
    // Draws with the origin on that spot.
    void at(Spot foot, double scale, const std::function<void()>& draw);
    // A template that stands on its origin, such as the town's trees and towers.
    void piece(Spot foot, double scale, const Look& look, Size size);

    Canvas& canvas;

private:
    struct Standing {
        double depth;
        std::function<void()> draw;
    };

    Plot(Canvas& canvas, int seed) : canvas(canvas), seed_(seed) {}
    void paintGrass();

    int seed_;
    int draws_ = 0;
    std::vector<Standing> standing_;
};

// What both castles and land have.
void addTree(Plot& plot, Spot foot, double height, const Colour& leaf, bool pine = false);
void addCottage(Plot& plot, Spot foot, double scale, const Colour& roof);

// A block on a rectangle of the ground, whose middle may lie above it.
struct Block {
    Spot foot;
    double halfU = 0;
    double halfV = 0;
    double height = 0;
    Colour colour;
};

void drawBlock(Plot& plot, const Block& block);

}  // namespace brimhold::content::war_map
