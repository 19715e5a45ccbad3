#include "common/flows/platform_window.h"

#include "engine/screen.h"
#include "shell/game.h"
#include "shell/navigation/layers.h"
#include "shell/toolkit/text_styles.h"
#include "shell/toolkit/widget.h"
#include "texts/lib_tovik.h"

namespace brimhold {
namespace {

constexpr const char* kNote = "nothing_to_open";
constexpr Size kMargin{48, 24};
constexpr Millis kNoteStay = 1500;

// Nothing has happened, so the line holds nothing up and goes by itself.
void sayNothingToOpen(Game& game) {
    game.layers.rootPopupLayer->find(kNote).remove();
    const auto note = game.layers.rootPopupLayer->add<Widget>(game, game.screen.center());
    note->name = kNote;
    note->touchable = false;
    const Canvas canvas = note->canvas();
    const Size words = canvas
                           .text(text::lib_tovik::kNothingToOpen, {},
                                 {.size = text_size::kBody, .bold = true, .fill = palette::kCream})
                           ->size();
    canvas
        .rect({}, {words.width + kMargin.width, words.height + kMargin.height}, palette::kInk,
              {.alpha = 0.95F, .cornerRadius = 14, .strokeWidth = 2, .stroke = palette::kEdge})
        ->toBack();
    note->scope().tween(note, {.alpha = 0, .time = 400, .delay = kNoteStay, .removeAtEnd = true});
}

}  // namespace

void openPlatformWindow(Game& game, const std::function<void(Bridge&)>& open) {
    if (game.bridge.present()) {
        open(game.bridge);
    } else {
        sayNothingToOpen(game);
    }
}

void openCommunity(Game& game) {
    openPlatformWindow(game, [](Bridge& bridge) { bridge.snsShow("feed"); });
}

}  // namespace brimhold
