/*
 * Turns paint requests into SVG elements on the canvas, stacked in the order of the calls. Bands
 * and glows are built as paths and end in the one fill method, while a prop is drawn into an Ink
 * of its own and handed over as finished markup.
 */
#include "tools/content/scenery/scene.h"

namespace brimhold::content::scenery {

Biome::Biome(const Row& row)
    : sky(row.text("sky")),
      air(row.text("air")),
      rock(row.text("rock")),
      ground(row.text("ground")),
      leaf(row.text("leaf")),
      light(row.text("light")),
      layers(row.text("layers")) {}

void Scene::fill(std::string_view path, std::string_view fill, double opacity) {
    canvas.add(R"(<path d="{}" fill="{}" fill-opacity="{:.2f}"/>)", path, fill, opacity);
}

void Scene::stroke(std::string_view path, const Colour& colour, double lineWidth, double opacity) {
    canvas.add(
        R"(<path d="{}" fill="none" stroke="{}" stroke-width="{:.1f}" stroke-opacity="{:.2f}" )"
        R"(stroke-linecap="round" stroke-linejoin="round"/>)",
        path, colour, lineWidth, opacity);
}

void Scene::band(double top, double bottom, std::string_view paint) {
    // The extra unit makes up for rounding: a width of 1279.4 is written as 1280, where the bare
    // width would give 1279 and leave a sliver unpainted.
    fill(fmt::format("M0 {:.0f}H{:.0f}V{:.0f}H0Z", top, width + 1, bottom), paint);
}

void Scene::glow(double x, double y, double rx, double ry, const Colour& colour, double opacity) {
    fill(figures::ovalPath(x, y, rx, ry),
         canvas.radial({{colour}, {withAlpha(colour, 0.35), 0.45}, {withAlpha(colour, 0)}}),
         opacity);
}

void Scene::place(const std::string& prop, double x, double y, double scale, double haze) {
    Ink ink =
        haze < 0 ? Ink::distant(shaded(biome.sky, 0.75), -haze) : Ink::distant(biome.air, haze);
    {
        // Each is lit from the middle of the picture.
        const auto spot =
            ink.at({.x = x, .y = y, .scale = scale, .stretchX = x < width / 2 ? 1.0 : -1.0});
        drawProp(ink, biome, prop);
    }
    canvas.addRaw(ink.markup());
}

// An empty string decides the M, so a second line needs a string of its own.
void lineTo(std::string& path, double x, double y) {
    path += fmt::format("{}{:.1f} {:.1f}", path.empty() ? 'M' : 'L', x, y);
}

}  // namespace brimhold::content::scenery
