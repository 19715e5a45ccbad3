// Sheets whose frame table is written by hand, in content/files. The art rows only paint them.
#pragma once

#include "tools/content/art/catalogue.h"

namespace brimhold::content {

// Gives the picture the frames of its table, unpainted. One without a name is called by its number.
void readGivenLayout(Picture& sheet, const Path& source);

// `row` is where the frame's look stands.
void paintGivenFrame(Picture& sheet, const Frame& look, const Row& row);

void checkAllFramesPainted(const Picture& sheet);

}  // namespace brimhold::content
