/*
 * Loads palettes, glyphs and templates from the source tree in the constructor and afterwards
 * finds them by name. Template files and painters added in code share one map, so a style name
 * must be unique across both. Lookups by name go through `named`, which throws where there is no
 * entry.
 */
#include "tools/content/art/studio.h"

#include <fmt/core.h>

#include "tools/content/art/glyph_file.h"
#include "tools/content/art/templates/template.h"
#include "tools/content/base/mistake.h"
#include "tools/content/base/strings.h"
#include "tools/content/base/table.h"

namespace brimhold::content {
namespace {

// The reference points into the map itself. Adding to a std::map does not move its entries, so a
// painter stays valid when others are added.
template <typename Map>
const auto& named(const Map& map, const std::string& name, std::string_view kind) {
    const auto found = map.find(name);
    if (found == map.end()) {
        throw std::runtime_error(fmt::format("there is no {} \"{}\"", kind, name));
    }
    return found->second;
}

}  // namespace

Studio::Studio(const Path& source)
    : glyphs_(readGlyphFile(source / "node_modules/@iconify-json/game-icons/icons.json")) {
    for (const Row& row : readTable(source / "content/palettes.tsv")) {
        palettes_[row.text("name")] = {row.text("light"), row.text("base"), row.text("dark")};
    }
    for (const Path& file : filesBelow(source / "content/templates", ".svg")) {
        // Files in subfolders are not listed but still become painters, under their bare stem, so
        // two files of the same name in different folders clash.
        if (file.parent_path().filename() == "templates") {
            templateNames_.push_back(file.stem().string());
        }
        addPainter(file.stem().string(), templatePainter(readFile(file), file.string()));
    }
}

void Studio::addPainter(const std::string& name, Painter painter) {
    if (!painters_.emplace(name, std::move(painter)).second) {
        throw Mistake("content/templates", fmt::format("two styles are named \"{}\"", name));
    }
}

const Painter& Studio::painter(const std::string& name) const {
    return named(painters_, name, "template");
}

Palette Studio::palette(const std::string& nameOrColour) const {
    if (nameOrColour.starts_with('#')) {
        return Palette::around(nameOrColour);
    }
    return named(palettes_, nameOrColour, "palette");
}

const std::string& Studio::glyph(const std::string& name) const {
    return named(glyphs_, name, "glyph");
}

std::vector<std::string> Studio::glyphNames() const {
    std::vector<std::string> names;
    for (const auto& entry : glyphs_) {
        names.push_back(entry.first);
    }
    return names;
}

}  // namespace brimhold::content
