/*
 * Draws a text twice, with the dark copy offset by 2 on both axes and sent behind the front one.
 */
#include "conquest/castle/widgets/shadow_text.h"

namespace brimhold::conquest {
namespace {

constexpr Point kShadowOffset{2, 2};
constexpr Color kShadow{0.03, 0.03, 0.03};

}  // namespace

ShadowText::ShadowText(Game& game, const Words& words, Point at, TextOptions options) : Group(at) {
    const Canvas canvas(game, *this);
    front_ = canvas.text(words, {}, options);
    options.fill = kShadow;
    // Cleared so that a name belongs to one text only.
    options.name.clear();
    shadow_ = canvas.text(words, kShadowOffset, options);
    shadow_->toBack();
}

void ShadowText::setText(const std::string& text) {
    front_->setText(text.empty() ? "-" : text);
    // Copied from the front text, so the dash for an empty text gets its shadow too.
    shadow_->setText(front_->text());
}

}  // namespace brimhold::conquest
