/*
 * Parses the glyph collection's JSON into a map from each name to its SVG elements.
 */
#include "tools/content/art/glyph_file.h"

#include <nlohmann/json.hpp>

#include "tools/content/base/mistake.h"
#include "tools/content/base/strings.h"

namespace brimhold::content {

std::map<std::string, std::string> readGlyphFile(const Path& file) {
    if (!std::filesystem::exists(file)) {
        throw Mistake(file.string(), "the glyphs are not installed; run \"npm ci\"");
    }
    const auto collection = nlohmann::json::parse(readFile(file));
    std::map<std::string, std::string> glyphs;
    for (const auto& [name, icon] : collection.at("icons").items()) {
        // A fill on the element itself would win over the one on the group round it, through which
        // Canvas::icon() colours the glyph.
        glyphs[name] = replaceAll(icon.at("body").get<std::string>(), " fill=\"currentColor\"", "");
    }
    return glyphs;
}

}  // namespace brimhold::content
