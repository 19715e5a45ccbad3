// Reads the installed glyph collection.
#pragma once

#include <map>
#include <string>

#include "tools/content/base/files.h"

namespace brimhold::content {

// The SVG elements of each glyph by its name. They inherit their fill.
std::map<std::string, std::string> readGlyphFile(const Path& file);

}  // namespace brimhold::content
