/*
 * Builds a pet's card on one group from the back forwards: box, yellow frame, portrait, dark
 * strips with their text, and stars, with the optional parts left out as the options and the pet's
 * record say.
 */
#include "common/heroes/pet_card.h"

#include <fmt/format.h>

#include "common/heroes/hero_tile.h"
#include "data/player_data.h"
#include "shell/game.h"

namespace brimhold {
namespace {

constexpr Point kLevel{0, 33};
constexpr Size kLevelStrip{86, 20};
constexpr Point kBadge{27, -16};
constexpr Size kBadgeSize{32, 22};
constexpr float kBadgeRounding = 6;
constexpr Point kFirstStar{-34, -36};
// The row grows to the right from its first star, at -34, -19, -4 and so on, so its start does not
// depend on the class.
constexpr float kStarPitch = 15;
constexpr float kStripOpacity = 0.5F;

}  // namespace

Canvas petImgMake(const Canvas& parent, const Pet& pet, Point at, const PetCardOptions& options) {
    const Canvas card = parent.group(at, options.name);
    const auto box = card.image(options.box, {}, {.tint = options.boxTint});
    if (options.onTap) {
        card.button(box, options.onTap, {.bounce = false});
    }
    if (options.inUse) {
        card.image("images/icon/frame_yellow.png");
    }
    if (const PetSpec* kind = parent.game().data.specs.getPetInfo(pet.pet_index)) {
        const auto portrait = addPortrait(card, kind->img, {}, {.name = "portrait"});
        // Multiplied and not assigned, so that any scale that addPortrait() set stays and only the
        // sign turns.
        portrait->xScale *= options.flip ? -1 : 1;
    }

    card.rect(kLevel, kLevelStrip, kBlack, {.alpha = kStripOpacity});
    card.text(fmt::format("{}{}", options.levelLabel, pet.pet_lv), kLevel,
              {.size = 16, .bold = true});
    // Enhancement 0 has no badge at all; 3 reads "+3".
    if (pet.upgrade > 0) {
        card.rect(kBadge, kBadgeSize, kBlack,
                  {.alpha = kStripOpacity, .cornerRadius = kBadgeRounding});
        card.text(fmt::format("+{}", pet.upgrade), kBadge,
                  {.size = 20, .bold = true, .fill = palette::kYellow, .outline = 1});
    }
    addClassStars(card, pet.pet_class, kFirstStar,
                  {.small = true, .pitch = kStarPitch, .align = Align::Left});
    return card;
}

}  // namespace brimhold
