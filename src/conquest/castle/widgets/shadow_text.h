// The label of the castle menus: a text over a dark copy of itself.
#pragma once

#include "shell/toolkit/canvas.h"

namespace brimhold::conquest {

class ShadowText : public Group {
public:
    // The name of the options goes to the text in front.
    ShadowText(Game& game, const Words& words, Point at, TextOptions options);

    // An empty text reads "-".
    void setText(const std::string& text);

private:
    Handle<Text> shadow_;
    Handle<Text> front_;
};

inline Handle<ShadowText> newShadowText(const Canvas& parent, const Words& words, Point at,
                                        const TextOptions& options) {
    return parent->add<ShadowText>(parent.game(), words, at, options);
}

}  // namespace brimhold::conquest
