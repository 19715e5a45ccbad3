// Numbers drawn from the digit sheets, in the styles of the chapter page and of the tower. Both
// pages write their numbers as text at present.
#pragma once

#include "shell/toolkit/canvas.h"

namespace brimhold::lobbies {

enum class ChapterDigits { White, Yellow, Green, Blue };
enum class FloorDigits { Close, Wide };

// The first digit stands at `at`. Nothing calls it.
Canvas addChapterNumber(const Canvas& parent, int number, Point at, ChapterDigits style);
// Nothing calls it.
Canvas addFloorNumber(const Canvas& parent, int number, Point at, FloorDigits style);

}  // namespace brimhold::lobbies
