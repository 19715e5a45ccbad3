/*
 * Draws a table: a framed panel with fixed headings, and below them a scrolling list that callers
 * fill row by row. Ledger makes an empty row and hands back its canvas, and the free functions
 * then write on that canvas. A heading and the entries under it share one Column and so stand in
 * line.
 */
#include "guild/ledger.h"

#include <fmt/core.h>

#include "guild/rules.h"
#include "shell/language/texts.h"
#include "shell/time/server_clock.h"
#include "shell/toolkit/text_styles.h"
#include "texts/guild.h"

namespace brimhold::guild {
namespace {

constexpr float kHeadingHeight = 40;
constexpr float kRowMargin = 12;
constexpr float kRowGap = 4;
constexpr float kFootMargin = 5;

}  // namespace

// A panel 640 wide with a pitch of 58 gives rows of 616 by 54: a margin of 12 at each side and a
// gap of 4 between rows.
Ledger::Ledger(Game& game, Box panel, float rowPitch, std::initializer_list<Heading> headings)
    : Widget(game), rowSize_{panel.width() - 2 * kRowMargin, rowPitch - kRowGap} {
    canvas().image("images/layer/win_in.png", panel.center(), {.size = panel.size()});
    for (const auto& [label, column] : headings) {
        canvas().text(label, {panel.center().x + column.x, panel.top + kHeadingHeight / 2},
                      {.size = text_size::kLabel,
                       .bold = true,
                       .fill = palette::kGold,
                       .maxWidth = column.width});
    }
    // The list spans the panel's full width, so the panel's middle is also that of the rows, and
    // column.x serves for both.
    const Box area{panel.left, panel.top + kHeadingHeight, panel.right, panel.bottom - kFootMargin};
    list_ = add<TapList>(game_,
                         TapListOptions{.area = area, .pitch = {0, rowPitch}, .scrollBar = true});
}

void Ledger::reset() {
    list_->clear();
    list_->scrollTo(0);
}

Canvas Ledger::addRow(bool highlighted) {
    // The count is read before the cell is added, so an empty list starts with "row_1".
    const Canvas row = list_->addCell(fmt::format("row_{}", list_->cellCount() + 1));
    row.image(
        highlighted ? "images/layer/box_guild_list.png" : "images/layer/box_guild_list_02.png", {},
        {.size = rowSize_});
    return row;
}

Handle<Text> addEntry(const Canvas& row, Column column, const Words& words, Fill fill) {
    return row.text(words, {column.x, 0},
                    {.size = text_size::kBody,
                     .bold = true,
                     .fill = fill,
                     .maxWidth = column.width,
                     .systemFont = true});
}

void addLastLogin(const Canvas& row, Column column, ServerSeconds last_login) {
    const Game& game = row.game();
    // Measured by the server's clock, not the device's, and given as one figure in either days or
    // hours.
    const Absence absence = absenceSince(last_login, game.serverClock.t());
    const TextId unit = absence.inDays ? text::guild::kDaysAgo : text::guild::kHoursAgo;
    row.text(std::to_string(absence.count) + game.texts(unit), {column.x, 0},
             {.size = text_size::kLabel, .fill = kPenInk, .maxWidth = column.width});
}

void addRowButton(const Canvas& row, float x, std::string_view face, TextId label, std::string name,
                  Action action) {
    row.labelledButton(
        {.face = fmt::format("button_94x43_{}", face), .text = label, .size = text_size::kLabel},
        {x, 0}, std::move(action), {.inList = true, .name = std::move(name)});
}

}  // namespace brimhold::guild
