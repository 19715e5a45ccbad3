// Turns the presets into what the client compiles and what it downloads.
#pragma once

#include <string>

#include "tools/content/texts/presets.h"

namespace brimhold::content {

// The constants of one preset. They hold no row numbers and no wording, so a screen is compiled
// again only when the names of its own preset change.
std::string presetHeader(const std::string& name, const Preset& preset);

// The definition of `portdata`.
std::string portdataSource(const Presets& presets);

// The workbook of the language with that index in kLanguages.
std::string languagePack(const Presets& presets, std::size_t language);

// Writes all of them below the build folder, touching only the files that change.
void writeTexts(const Presets& presets, const Path& buildFolder);

}  // namespace brimhold::content
