// The tables of the guild screens: headed columns over a scrolling list of parchment rows.
#pragma once

#include <initializer_list>

#include "common/widgets/tap_list.h"
#include "data/codes.h"

namespace brimhold::guild {

// For what is written on parchment.
inline constexpr Color kPenInk = Color::hex(0x2b1c10);

struct Column {
    float x = 0;  // Its middle, from the middle of the row.
    float width = 0;
};

struct Heading {
    TextId label;
    Column column;
};

class Ledger : public Widget {
public:
    // `panel` holds the headings and the list.
    Ledger(Game& game, Box panel, float rowPitch, std::initializer_list<Heading> headings);

    // Removes the rows and goes back to the top.
    void reset();
    // Rows are named "row_1", "row_2" and so on.
    Canvas addRow(bool highlighted = false);

private:
    Size rowSize_;
    Handle<TapList> list_;
};

// What a player has typed, or a figure.
Handle<Text> addEntry(const Canvas& row, Column column, const Words& words, Fill fill = kPenInk);
void addLastLogin(const Canvas& row, Column column, ServerSeconds last_login);
// `face` is the colour of the button: "green", "orange" or "yellow".
void addRowButton(const Canvas& row, float x, std::string_view face, TextId label, std::string name,
                  Action action);

}  // namespace brimhold::guild
