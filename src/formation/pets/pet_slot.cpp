/*
 * Draws the pet's place in one of its three states and handles the taps on it. show() rebuilds the
 * widget for an up_index, and a tap on the card or the empty box leads to choose(). That opens the
 * chooser, whose answer goes to onChange_ and then back into show().
 */
#include "formation/pets/pet_slot.h"

#include "common/heroes/pet_card.h"
#include "core/numbers.h"
#include "data/player_data.h"
#include "formation/pets/pet_chooser.h"
#include "formation/rules/party_rules.h"
#include "shell/game.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "shell/routes/heroes.h"

namespace brimhold::formation {
namespace {

constexpr std::string_view kBox = "images/icon/box_arrange_summons.png";
constexpr std::array<Point, 2> kCaptions{{{0, 3}, {0, 25}}};
constexpr float kCaptionWidth = 88;
constexpr Point kLock{0, 14};  // Below the paw on the box.
constexpr Millis kSummonFade = 500;

}  // namespace

PetSlot::PetSlot(Game& game, PetSlotOptions options, OnChange onChange)
    : Widget(game, options.at), options_(std::move(options)), onChange_(std::move(onChange)) {
    name = "pet_slot";
}

void PetSlot::show(Id up_index) {
    removeChildren();
    // The lock is tested first, so a closed slot stays locked whatever id is passed in.
    if (!isPetSlotOpen(game_.data)) {
        addLockedPetBox(canvas(), options_.locked);
    } else if (const auto pet = game_.data.pets.find(up_index)) {
        petImgMake(canvas(), *pet, {}, {.onTap = [this, up_index] { choose(up_index); }});
    } else {
        // An id that is no longer owned ends here too, not only 0.
        addEmptyBox();
    }
}

void PetSlot::addEmptyBox() {
    canvas().imageButton(kBox, {}, [this] { choose(0); }, {.bounce = false});
    for (std::size_t line = 0; line < kCaptions.size(); ++line) {
        canvas().text(options_.captions[line], kCaptions[line],
                      {.size = 21,
                       .bold = true,
                       .fill = palette::kCream,
                       .maxWidth = kCaptionWidth,
                       .outline = 2});
    }
}

void PetSlot::choose(Id petInUse) {
    // The chooser demands at least one pet, so a player with none is offered a summoning instead.
    if (game_.data.pets.count() > 0) {
        // This also runs when the player cancels, with the id unchanged, so onChange_ must bear
        // being told the same pet again.
        petPositionfcn(game_, petInUse, [this](Id chosen) {
            onChange_(chosen);
            show(chosen);
        });
        return;
    }
    game_.popups.confirm(scope(), options_.offerSummon, [this] {
        game_.navigation.movePage({.route = route::PetGacha{},
                                   .transition = fade(kSummonFade),
                                   .overlay = !options_.summonAsPage});
    });
}

void addLockedPetBox(const Canvas& parent, const Words& message) {
    Game& game = parent.game();
    // The message is copied because the tap comes after this function has returned.
    parent.imageButton(kBox, {}, [&game, message] { game.popups.notice(message); },
                       {.bounce = false});
    parent.image("images/icon/icon_lock.png", kLock);
}

}  // namespace brimhold::formation
