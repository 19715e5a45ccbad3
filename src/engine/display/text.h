// A text on one line or wrapped in a box, drawn at the window's true pixel size.
#pragma once

#include <string_view>

#include "engine/display/node.h"
#include "engine/display/text_layout.h"

namespace brimhold {

class Text : public Node {
public:
    Text(Fonts& fonts, std::string text, TextStyle style = {}, Point position = {});

    const std::string& text() const { return text_; }
    void setText(std::string text);
    const TextStyle& style() const { return style_; }
    void setStyle(TextStyle style);

    // A gradient runs over each line.
    Fill fill;
    // A rim around the letters, which keeps them readable on a picture.
    float outlineWidth = 0;
    Color outlineColor = kBlack;

    void setOutline(float width, Color color = kBlack);

    const TextLayout& layout() const;
    Box localBounds() const override { return anchored(layout().size); }

protected:
    void paint(DrawList& list, const PaintState& state) const override;

private:
    Fonts& fonts_;
    std::string text_;
    TextStyle style_;
    mutable std::optional<TextLayout> layout_;
};

}  // namespace brimhold
