/*
 * Turns a line of text into SVG path data and the box of its ink, using Cairo only to load the
 * font and trace the outlines. The baseline starts at 0,0 and y grows downwards, so letters stand
 * mostly at negative y.
 */
#include "tools/content/art/lettering.h"

#include <cairo.h>
#include <fmt/core.h>

#include <array>
#include <mutex>
#include <stdexcept>

namespace brimhold::content {
namespace {

// Indexed by language in the order en, kr, jp, cnt; English shares the Korean face. An index
// beyond the four throws in at().
constexpr std::array<std::string_view, 4> kFontRegions{"KR", "KR", "JP", "TC"};

std::string pathData(const cairo_path_t& path) {
    constexpr std::string_view kCommands = "MLCZ";  // in the order of cairo_path_data_type_t
    std::string data;
    // A header's length counts itself and its points: 2 for a move or line, 4 for a curve, 1 for a
    // close. The inner loop therefore starts at 1 and writes no numbers after Z.
    for (int i = 0; i < path.num_data; i += path.data[i].header.length) {
        data += kCommands[path.data[i].header.type];
        for (int k = 1; k < path.data[i].header.length; ++k) {
            const auto& point = path.data[i + k].point;
            data += fmt::format("{:.1f} {:.1f} ", point.x, point.y);
        }
    }
    return data;
}

}  // namespace

Lettering letter(const std::string& line, bool serif, std::size_t language) {
    // Cairo's font cache does not survive several threads loading one face at once.
    static std::mutex fontMutex;
    const std::scoped_lock lock(fontMutex);

    // A surface without bounds, since Cairo drops the letters that lie far outside.
    cairo_surface_t* surface = cairo_recording_surface_create(CAIRO_CONTENT_ALPHA, nullptr);
    const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> owner(cairo_create(surface),
                                                                   cairo_destroy);
    // The context holds its own reference, so the surface lives until `owner` lets go of the
    // context.
    cairo_surface_destroy(surface);
    cairo_t* cairo = owner.get();

    const std::string family =
        fmt::format("Noto {} CJK {}", serif ? "Serif" : "Sans", kFontRegions.at(language));
    cairo_select_font_face(cairo, family.c_str(), CAIRO_FONT_SLANT_NORMAL, CAIRO_FONT_WEIGHT_BOLD);
    cairo_set_font_size(cairo, kLetteringSize);
    cairo_text_path(cairo, line.c_str());
    // A Cairo context keeps its first error, so this one check covers all the calls above.
    if (cairo_status(cairo) != CAIRO_STATUS_SUCCESS) {
        throw std::runtime_error(fmt::format("cannot write \"{}\": {}", line,
                                             cairo_status_to_string(cairo_status(cairo))));
    }

    double left = 0;
    double top = 0;
    double right = 0;
    double bottom = 0;
    // The ink need not start at x = 0, which is why words() subtracts ink.x. An empty path gives a
    // box of zeros.
    cairo_path_extents(cairo, &left, &top, &right, &bottom);
    cairo_path_t* path = cairo_copy_path(cairo);
    Lettering lettering{pathData(*path), {left, top, right - left, bottom - top}};
    cairo_path_destroy(path);
    return lettering;
}

}  // namespace brimhold::content
