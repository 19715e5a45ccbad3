// The pen that figures are drawn with: cel-shaded shapes inside one bold outline.
#pragma once

#include <set>
#include <string>
#include <string_view>

#include "tools/content/art/colour.h"

namespace brimhold::content::figures {

inline const Colour kInk = "#1d1526";
inline const Colour kPaper = "#ffffff";
inline const Colour kSteel = "#cfd8e6";
inline const Colour kGold = "#f0bf45";
inline const Colour kWood = "#8a5a34";
inline const Colour kLeather = "#5e3f2c";
inline const Colour kIvory = "#f6edd6";
inline const Colour kMaw = "#6e1f2e";

// Shadows lean to violet and lights to cream, which keeps them livelier than black and white.
Colour shaded(const Colour& colour, double amount = 0.3);
Colour lit(const Colour& colour, double amount = 0.3);

enum class Finish { Matte, Metal, Soft };

// Moves, then turns clockwise by degrees, then scales.
struct Place {
    double x = 0;
    double y = 0;
    double turn = 0;
    double scale = 1;
    double stretchX = 1;
    double stretchY = 1;
};

class Ink {
public:
    // What is drawn while a Shift lives is drawn in its place.
    class [[nodiscard]] Shift {
    public:
        Shift(Ink& ink, const Place& place);
        Shift(const Shift&) = delete;
        ~Shift();

    private:
        Ink& ink_;
    };

    // For scenery: thin soft lines, and every colour veiled by that much of the air's colour.
    static Ink distant(const Colour& air, double haze);

    Shift at(const Place& place) { return {*this, place}; }

    // Solids: shaded, outlined and part of the silhouette. Paths are SVG path data.
    void shape(std::string_view path, const Colour& colour, Finish finish = Finish::Matte);
    void oval(double x, double y, double rx, double ry, const Colour& colour,
              Finish finish = Finish::Matte);
    void limb(std::string_view path, double width, const Colour& colour);

    // Paint on top of solids, without an outline.
    void flat(std::string_view path, const Colour& colour, double opacity = 1);
    void dot(double x, double y, double rx, double ry, const Colour& colour, double opacity = 1);
    void line(std::string_view path, double width, const Colour& colour, double opacity = 1);
    void glow(double x, double y, double radius, const Colour& colour, double opacity = 1);
    void sparkle(double x, double y, double radius, const Colour& colour);

    // Everything drawn so far, as SVG elements.
    std::string markup() const;

private:
    std::string shading(const Colour& colour, Finish finish);

    Colour seen(const Colour& colour) const {
        return haze_ > 0 ? mix(colour, air_, haze_) : colour;
    }
    Colour outline(const Colour& colour) const;

    bool bold_ = true;
    Colour air_;
    double haze_ = 0;
    std::set<std::string> gradients_;
    std::string definitions_;
    std::string silhouette_;
    std::string drawing_;
};

std::string ovalPath(double x, double y, double rx, double ry);

}  // namespace brimhold::content::figures
