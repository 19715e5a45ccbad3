/*
 * Lays out pieces from left to right in one group, using the group's own width as the pen
 * position. Each piece is therefore placed only after the one before has been added, and the order
 * of the list is the order on screen.
 */
#include "shell/toolkit/text_row.h"

namespace brimhold {
namespace {

Handle<Node> addText(const Canvas& row, const RowPiece& piece, const Box& filled) {
    const auto text = row.text(piece.text, {filled.width(), 0},
                               {.size = piece.size,
                                .bold = piece.bold,
                                .align = Align::Left,
                                .fill = piece.fill,
                                .width = piece.width,
                                .height = piece.height,
                                .systemFont = piece.systemFont,
                                .font = piece.font});
    // More than twice the letter size is taken to mean several lines: at size 20, anything taller
    // than 40. Such a text is hung from the top edge that the row had before it.
    if (text->height() > 2 * text->style().size) {
        text->anchorY = 0;
        text->y = filled.top;
    }
    return text;
}

Handle<Node> addPiece(const Canvas& row, const RowPiece& piece) {
    // Measured before the piece is added: after a text 80 wide the next piece starts at 80.
    const Box filled = row->localBounds();
    // A piece with both a text and a picture shows only the text.
    if (!piece.text.empty()) {
        return addText(row, piece, filled);
    }
    if (!piece.imgName.empty()) {
        return row.image(piece.imgName, {filled.width(), 0},
                         {.anchor = anchor::kLeft, .tint = piece.imgColor});
    }
    // A piece with neither takes no room, and its action and touch listener are ignored.
    return {};
}

}  // namespace

Canvas makeMultiTextGroup(const Canvas& parent, const std::vector<RowPiece>& pieces, Point at) {
    if (pieces.empty()) {
        return {};
    }
    const Canvas row = parent.group(at);
    for (const RowPiece& piece : pieces) {
        const Handle<Node> node = addPiece(row, piece);
        if (node && piece.action) {
            row.button(node, piece.action, {.bounce = false});
        }
        if (node && piece.touch) {
            node->onTouch(piece.touch);
        }
    }
    return row;
}

}  // namespace brimhold
