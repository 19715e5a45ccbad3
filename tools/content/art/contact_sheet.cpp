/*
 * Gathers frames from the catalogue, the glyphs or the templates and draws them with their names
 * on one PNG. The gathering functions only collect paint functions. writeContactSheet() first lays
 * out all the places, which yields the height of the image, and then paints each frame on a canvas
 * of its own.
 */
#include "tools/content/art/contact_sheet.h"

#include <algorithm>
#include <cmath>

#include "tools/content/raster/image.h"

namespace brimhold::content {
namespace {

constexpr double kSheetWidth = 1600;
constexpr double kGap = 8;
constexpr double kNameHeight = 14;
constexpr double kNarrowestName = 84;
constexpr double kGlyphSide = 72;

// An empty word matches everything, and an empty list of words nothing.
bool holdsAny(const std::string& text, const std::vector<std::string>& words) {
    return std::ranges::any_of(words,
                               [&](const auto& word) { return text.find(word) != text.npos; });
}

}  // namespace

std::vector<Frame> framesMatching(const Catalogue& catalogue,
                                  const std::vector<std::string>& words) {
    std::vector<Frame> frames;
    for (const Picture& picture : catalogue.pictures()) {
        // Only the last part of `where` counts, so a word does not match the folders above a
        // table.
        if (!holdsAny(picture.file + " " + Path(picture.where).filename().string(), words)) {
            continue;
        }
        for (const Frame& frame : picture.frames) {
            const bool single = picture.layout == Layout::Single;
            if (frame.paint) {
                // The one frame of a single picture is labelled by its file:
                // "images/icon/icon_gold.png" gives "icon_gold".
                frames.push_back({single ? Path(picture.file).stem().string() : frame.name,
                                  frame.size, frame.paint});
            }
        }
    }
    return frames;
}

std::vector<Frame> glyphsMatching(const Studio& studio, const std::vector<std::string>& words) {
    std::vector<Frame> frames;
    for (const std::string& name : studio.glyphNames()) {
        if (holdsAny(name, words)) {
            // The name is captured by value because the painter runs after this loop has ended.
            frames.push_back(
                {name, {kGlyphSide, kGlyphSide}, [name](Canvas& canvas) {
                     canvas.icon(name, {0, 0, kGlyphSide, kGlyphSide}, canvas.palette("gold"));
                 }});
        }
    }
    return frames;
}

// Gives two frames for each template, a square one with a glyph and a wide one with a caption.
// Only the first bears the template's name; the second follows it directly.
std::vector<Frame> templateSamples(const Studio& studio) {
    std::vector<Frame> frames;
    for (const std::string& name : studio.templateNames()) {
        frames.push_back({name, {110, 110}, [name](Canvas& canvas) {
                              canvas.draw({.style = name, .glyph = "crown"});
                          }});
        frames.push_back({"with words", {190, 56}, [name](Canvas& canvas) {
                              canvas.draw({.style = name, .caption = "Brimhold"});
                          }});
    }
    return frames;
}

// Each frame needs its `paint`, which is called without a test.
void writeContactSheet(const Studio& studio, const std::vector<Frame>& frames, double cell,
                       std::size_t language, const Path& file) {
    std::vector<Box> places;
    double x = kGap;
    double y = kGap;
    double bottom = kGap;
    for (const Frame& frame : frames) {
        // Shrinks but never enlarges: with a cell of 100, a frame of 200 by 50 becomes 100 by 25.
        // Rounding up keeps a very thin frame at least one pixel wide.
        const double scale = std::min(1.0, cell / std::max(frame.size.w, frame.size.h));
        const Size size{std::ceil(frame.size.w * scale), std::ceil(frame.size.h * scale)};
        // Starts a new row below the lowest frame so far. Small frames take up kNarrowestName, so
        // that their names do not overlap.
        if (x + std::max(size.w, kNarrowestName) > kSheetWidth) {
            x = kGap;
            y = bottom;
        }
        places.push_back({x, y + kNameHeight, size.w, size.h});
        x += std::max(size.w, kNarrowestName) + kGap;
        bottom = std::max(bottom, y + kNameHeight + size.h + kGap);
    }

    Image image(static_cast<int>(kSheetWidth), static_cast<int>(bottom));
    Canvas paper(studio, {kSheetWidth, bottom});
    paper.addRaw(R"(<rect width="100%" height="100%" fill="#3b4450"/>)");
    image.drawSvg(paper.svg(), 0, 0, kSheetWidth, bottom);
    for (std::size_t i = 0; i < frames.size(); ++i) {
        const Box& place = places[i];
        // The painter works at the frame's full size, and drawSvg fits the result into the smaller
        // place.
        Canvas canvas(studio, frames[i].size, language);
        frames[i].paint(canvas);
        image.drawSvg(canvas.svg(), place.x, place.y, place.w, place.h);

        const Size label{std::max(place.w, kNarrowestName), kNameHeight};
        Canvas name(studio, label);
        name.words(frames[i].name, {0, 0, label.w, label.h},
                   {.ink = name.palette("white"), .serif = false, .outline = 0});
        image.drawSvg(name.svg(), place.x, place.y - kNameHeight, label.w, label.h);
    }
    image.writePng(file);
}

}  // namespace brimhold::content
