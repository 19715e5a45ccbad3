/*
 * Reads the tables of pictures and adds what they describe to the catalogue. A row is expanded
 * into one row per file and becomes either a whole picture or, with a # in its path, one frame of
 * a sheet. Whole pictures go to the catalogue at once, while sheets collect frames from several
 * rows and tables and follow when the last row is read. Painting is stored as a function, so a
 * template's options are checked when it draws and not when the table is read.
 */
#include "tools/content/art/art_tables.h"

#include <algorithm>
#include <stdexcept>

#include "tools/content/art/given_sheet.h"
#include "tools/content/base/ranges.h"
#include "tools/content/base/strings.h"

namespace brimhold::content {
namespace {

constexpr double kLongestSide = 4096;

// A side that is not a number counts as 0 and fails the lower limit. "127" alone would give 127
// for both sides, so the number of parts is checked too.
Size readSize(const Row& row, const std::string& text) {
    const auto sides = explode("x", text);
    const Size size{parseNumber(sides.front()).value_or(0), parseNumber(sides.back()).value_or(0)};
    if (sides.size() != 2 || std::min(size.w, size.h) < 1 ||
        std::max(size.w, size.h) > kLongestSide) {
        row.fail(fmt::format("\"{}\" is not a size such as 127x43", text));
    }
    return size;
}

// Applies the options that hold for every template.
void paintRow(Canvas& canvas, Look look) {
    Options& options = look.options;
    // From here on the options note which of them are asked for. It has to come before the first
    // is read, or that one would be reported as unknown below.
    options.watch();
    const Size size = canvas.size();
    const double zoom = options.number("zoom", 1);
    // SVG applies these from right to left: the centre moves to the origin, the drawing is flipped
    // and zoomed, then turned, and the centre moves back. It therefore turns and grows about its
    // middle.
    const std::string attributes = fmt::format(
        R"svg(opacity="{}" transform="translate({} {}) rotate({}) scale({} {}) translate({} {})")svg",
        options.number("opacity", 1), size.w / 2, size.h / 2, options.number("rotate", 0),
        options.flag("flip") ? -zoom : zoom, options.flag("flipY") ? -zoom : zoom, -size.w / 2,
        -size.h / 2);
    // padX and padY win over pad. A pad of 5 on a picture of 100x40 leaves a box of 90x30 at (5,
    // 5).
    const double padX = options.number("padX", options.number("pad", 0));
    const double padY = options.number("padY", options.number("pad", 0));
    canvas.group(attributes, [&] {
        canvas.draw(look, {padX, padY, size.w - 2 * padX, size.h - 2 * padY});
    });
    // Must follow the drawing, since the template asks for its own options there. What is left
    // over is an option that nothing has read.
    if (const std::string unasked = options.unasked(); !unasked.empty()) {
        throw std::runtime_error(fmt::format("{} has no option \"{}\"", look.style, unasked));
    }
}

// Removes an option that concerns the file and not the drawing.
int takeOption(const Row& row, Options& options, const std::string& name, int otherwise) {
    const auto value = parseNumber(options.text(name, std::to_string(otherwise)));
    if (!value || *value < 0) {
        row.fail(fmt::format("the option {} must be a whole number", name));
    }
    // If it stayed, paintRow would report it as an option the template does not have.
    options.erase(name);
    return static_cast<int>(*value);
}

// Gathers the frames of sheets, which may come from several rows and tables.
class Gatherer {
public:
    Gatherer(Catalogue& catalogue, Duplicates duplicates)
        : catalogue_(catalogue), duplicates_(duplicates) {}

    void addRow(const Row& written) {
        // Counts per sheet within one written row: with frame=5, a range of three frames of one
        // sheet gets the numbers 5, 6 and 7.
        std::map<std::string, int> framesSoFar;
        for (const Row& row : expandRanges(written, "file")) {
            // A frame's name may hold the sign too.
            const std::string& path = row.text("file");
            const auto sign = path.find('#');
            Look look{row.text("template"), row.optional("palette"), row.optional("glyph"),
                      row.optional("caption"), Options(row.optional("options"))};
            Picture picture{.file = path.substr(0, sign), .where = row.where()};
            picture.columns = takeOption(row, look.options, "columns", 0);
            picture.sharp = takeOption(row, look.options, "sharp", 1);
            picture.atLogin = takeOption(row, look.options, "login", 0);
            // A bar in the caption marks the picture as one that is drawn separately for each
            // language.
            picture.translated = look.caption.find('|') != std::string::npos;
            const int first = takeOption(row, look.options, "frame", 0);
            if (look.options.has("extent")) {
                picture.extent = readSize(row, look.options.text("extent"));
                look.options.erase("extent");
            }
            // The function keeps its own copy of the look, so the options that concern the file
            // must have been taken out by now.
            Frame frame{.name = sign == path.npos ? path : path.substr(sign + 1),
                        .paint = [look](Canvas& canvas) { paintRow(canvas, look); }};
            // A frame without a size belongs to a sheet whose layout is given in the source
            // folder, and that layout has its place.
            if (sign != path.npos && row.optional("size").empty()) {
                paintGivenFrame(givenSheet(picture), frame, row);
                continue;
            }
            frame.size = readSize(row, row.text("size"));
            if (sign == path.npos) {
                picture.frames.push_back(std::move(frame));
                catalogue_.add(std::move(picture));
            } else {
                const int number = first > 0 ? first + framesSoFar[picture.file]++ : 0;
                addFrame(picture, std::move(frame), number);
            }
        }
    }

    void finish() {
        for (auto& entry : sheets_) {
            Picture& sheet = entry.second;
            // The number of columns comes from the row that first named the sheet.
            sheet.layout = sheet.columns > 0 ? Layout::Grid : Layout::Packed;
            catalogue_.add(std::move(sheet));
        }
        for (auto& entry : givenSheets_) {
            checkAllFramesPainted(entry.second);
            catalogue_.add(std::move(entry.second));
        }
    }

private:
    Picture& givenSheet(const Picture& picture) {
        const auto [entry, isNew] = givenSheets_.try_emplace(picture.file, picture);
        // The layout is read for the first frame of the sheet, and later frames are painted into
        // the same entry.
        if (isNew) {
            readGivenLayout(entry->second, catalogue_.source());
        }
        return entry->second;
    }

    // Number 0 is the place after the last frame.
    void addFrame(const Picture& picture, Frame frame, std::size_t number) {
        Picture& sheet = sheets_.try_emplace(picture.file, picture).first->second;
        // The other settings stay as the first row gave them, but one translated frame makes the
        // whole sheet translated.
        sheet.translated |= picture.translated;
        number = number > 0 ? number : sheet.frames.size() + 1;
        // Both the name and the number are claimed, so two rows can share neither. When
        // reportDuplicate returns, the earlier frame stays and this one is dropped.
        for (const std::string& name : {frame.name, fmt::format("frame {}", number)}) {
            const auto [claim, added] = claims_.emplace(picture.file + "#" + name, picture.where);
            if (!added) {
                reportDuplicate(duplicates_, claim->first, picture.where, claim->second);
                return;
            }
        }
        // Rows may come in any order, so gaps are filled with frames of 1x1. With two frames
        // present and number 5, unused_3 to unused_5 are added and the last is replaced at once; a
        // later row can still replace the others.
        while (sheet.frames.size() < number) {
            sheet.frames.push_back({fmt::format("unused_{}", sheet.frames.size() + 1), {1, 1}});
        }
        sheet.frames[number - 1] = std::move(frame);
    }

    Catalogue& catalogue_;
    Duplicates duplicates_;
    std::map<std::string, Picture> sheets_;
    std::map<std::string, Picture> givenSheets_;
    // Maps a sheet's frame name or number to the row that claimed it first, for the report of a
    // duplicate.
    std::map<std::string, std::string> claims_;
};

}  // namespace

void addArtTables(Catalogue& catalogue, const Workshop& workshop) {
    Gatherer gatherer(catalogue, workshop.duplicates);
    for (const Path& file : filesBelow(workshop.source / "content/art", ".tsv")) {
        for (const Row& row : readTable(file)) {
            gatherer.addRow(row);
        }
    }
    // Has to wait for the last table, as any of them may add frames to a sheet.
    gatherer.finish();
}

}  // namespace brimhold::content
