// Many pictures side by side with their names, for looking at art.
#pragma once

#include <string>
#include <vector>

#include "tools/content/art/catalogue.h"

namespace brimhold::content {

// The frames whose file name or table holds one of the words, labelled.
std::vector<Frame> framesMatching(const Catalogue& catalogue,
                                  const std::vector<std::string>& words);

// The glyphs whose name holds one of the words.
std::vector<Frame> glyphsMatching(const Studio& studio, const std::vector<std::string>& words);

// A sample of each template.
std::vector<Frame> templateSamples(const Studio& studio);

// Frames that are larger than `cell` pixels are shrunk to it.
void writeContactSheet(const Studio& studio, const std::vector<Frame>& frames, double cell,
                       std::size_t language, const Path& file);

}  // namespace brimhold::content
