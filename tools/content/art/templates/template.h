// SVG with {{placeholders}}. docs/content.md describes what may stand between the braces.
#pragma once

#include <string>

#include "tools/content/art/studio.h"

namespace brimhold::content {

// `file` names the template in errors.
Painter templatePainter(const std::string& svg, const std::string& file);

}  // namespace brimhold::content
