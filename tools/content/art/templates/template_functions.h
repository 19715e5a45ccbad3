// The functions that templates can call.
#pragma once

#include <string>
#include <vector>

#include "standin/tables/expression.h"
#include "tools/content/art/canvas.h"

namespace brimhold::content {

using standin::Value;

// Functions that draw return an empty text.
Value callFunction(Canvas& canvas, const Look& look, const std::string& name,
                   const std::vector<Value>& arguments);

// Lays out the look's glyph and caption in a box: one alone fills it, two share it.
void drawLabel(Canvas& canvas, const Look& look, Box box);

}  // namespace brimhold::content
