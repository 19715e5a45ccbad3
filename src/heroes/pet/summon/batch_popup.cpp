/*
 * Lays out up to ten pet tiles at once, all hidden, and lets staggered tweens reveal them in
 * order. No tile waits for the one before it: the delays alone make the sequence, and the delay of
 * the close button is worked out from the same constants. A change to one of the times therefore
 * shifts the button as well.
 */
#include "heroes/pet/summon/batch_popup.h"

#include "common/heroes/hero_tile.h"
#include "data/player_data.h"
#include "heroes/pet/rules.h"
#include "heroes/pet/widgets/pet_sheet.h"
#include "texts/pet_gacha.h"

namespace brimhold::heroes {
namespace {

constexpr int kTilesInRow = 5;
constexpr Point kFirstTile{-320, -110};
constexpr Size kTilePitch{160, 176};
constexpr Point kName{0, 70};
constexpr float kNameWidth = 124;
constexpr Point kStars{0, -62};
constexpr float kStarScale = 0.8F;
constexpr Point kButton{0, 214};
constexpr float kEntryScale = 1.5F;
constexpr Millis kTileInterval = 120;
constexpr Millis kShrinkTime = 100;
constexpr Millis kButtonDelay = 200;

void drawTile(const Canvas& tile, const Pet& pet) {
    tile.image("images/icon/box_arrange_summons.png");
    tile.image("images/icon/bg_pet_name.png", kName);
    // A pet without a spec still gets its box, its name plate and its stars, but no portrait or
    // name.
    if (const PetSpec* kind = tile.game().data.specs.getPetInfo(pet.pet_index)) {
        addPortrait(tile, kind->img);
        tile.text(kind->pet_name, kName,
                  {.size = 22, .bold = true, .fill = kPetNamePink, .maxWidth = kNameWidth});
    }
    // A class above the top one is shown without stars.
    if (pet.pet_class <= kTopPetClass) {
        addClassStars(tile, pet.pet_class, kStars)->setScale(kStarScale);
    }
}

}  // namespace

void openBatchPopup(const Canvas& page, std::span<const Pet> pets) {
    const auto popup =
        page->add<Modal>(page.game(), ModalOptions{.frame = "images/layer/popup_summons_batch.png",
                                                   .dim = 0.8F,
                                                   .back = ModalOptions::Back::PassesOn,
                                                   .name = "new_pets"});
    // Pets past the tenth get no tile, as the window is laid out for two rows of five.
    const int tiles = std::min(static_cast<int>(pets.size()), kEggsInBatch);
    for (int index = 0; index < tiles; ++index) {
        const int row = index / kTilesInRow;
        // Index 7 is row 1, column 2, which puts the tile at (-320 + 320, -110 + 176) = (0, 66).
        const Canvas tile = popup->window().group(
            kFirstTile + Point{index % kTilesInRow * kTilePitch.width, row * kTilePitch.height});
        drawTile(tile, pets[index]);
        tile->visible = false;
        tile->setScale(kEntryScale);
        // The tile becomes visible when its own tween starts. Otherwise it would stand there
        // enlarged while it waits.
        popup->scope().tween(tile, {.scale = 1,
                                    .time = kShrinkTime,
                                    .delay = kTileInterval * (index + 1),
                                    .onStart = [tile] { tile->visible = true; }});
    }
    const auto button =
        popup->window().labelledButton({.text = text::pet_gacha::kOk}, kButton, popup->closer(),
                                       {.sound = Click::Out, .name = "close"});
    button->visible = false;
    // With ten tiles the last one starts at 1200 ms and has shrunk by 1300, so the button follows
    // at 1500.
    popup->scope().after(kTileInterval * tiles + kShrinkTime + kButtonDelay,
                         [button] { button->visible = true; });
}

}  // namespace brimhold::heroes
