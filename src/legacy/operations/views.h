// Pieces of screens that no screen shows at present.
#pragma once

#include "core/numbers.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::legacy {

// The chapter page and the tower write their numbers as text; these are drawn from digit sheets.
// The first digit stands at `at`.
enum class ChapterDigits { White, Yellow, Green, Blue };
enum class FloorDigits { Close, Wide };
Canvas addChapterNumber(const Canvas& parent, int number, Point at, ChapterDigits style);
Canvas addFloorNumber(const Canvas& parent, int number, Point at, FloorDigits style);
// Numbers below 1 have one digit.
int getNumberLength(std::int64_t number);

// The picture of a plain coloured button with a bold label.
enum class ButtonColor { Green, Grey, Yellow, Orange };
struct PlainButton {
    ButtonColor color = ButtonColor::Green;
    std::string size = "94x43";  // As in the picture's name.
    Words text;
};
Canvas addPlainButton(const Canvas& parent, const PlainButton& look, Point at = {});

// heroInfo2(), sliding in from the right edge of the screen.
Canvas heroInfo(const Canvas& parent, Scope& scope, Id unit_idx);

// All owned pets in a row, each with its skill. A tap on the skill gives the stored party that pet.
Canvas addPetStrip(const Canvas& parent, Point start);

// Fades the node's tint from what it is to `color`, in place of its other tweens.
void setFillColorTransition(Scope& scope, const Handle<Node>& node, Color color, Millis time);

// For a button whose feature is not open yet.
void showComingSoon(Game& game, Scope& scope);

}  // namespace brimhold::legacy
