/*
 * Shows a scrolling grid of heroes and reports the one confirmed. A tap on a cell records the
 * hero's id and moves the selection frame there; the OK button closes the popup and then passes
 * the id to onChosen, while cancel does not call it. At least one hero is needed, because the
 * first is chosen from the start.
 */
#include "social/exploration/popups/hero_choice.h"

#include "common/heroes/hero_tile.h"
#include "common/widgets/tap_list.h"
#include "shell/sound/sound.h"
#include "social/exploration/popups/frame.h"

namespace brimhold::social {
namespace {

// From the middle of the popup.
constexpr Box kHeroGrid{-210, -142, 210, 126};
// Three lanes of 130 fit in the grid's width of 420.
constexpr Size kHeroPitch{130, 130};
constexpr Point kTileInCell{0, -10};
constexpr Point kNameInCell{0, 54};

}  // namespace

void openHeroChoice(Game& game, const std::vector<Hero>& heroes,
                    const std::function<void(Id unit_idx)>& onChosen) {
    const auto popup = openExplorationPopup(game, "hero_choice", "images/layer/text_03.png", true);
    const Canvas window = popup->window();
    const auto grid = window->add<TapList>(game, TapListOptions{.area = kHeroGrid,
                                                                .pitch = kHeroPitch,
                                                                .lanes = 3,
                                                                .padding = 6,
                                                                .tolerance = Size{10, 10},
                                                                .scrollBar = true});
    // Held by shared_ptr, so that the handlers still share one choice after this function has
    // returned.
    const auto chosen = std::make_shared<Id>(heroes.front().unit_idx);
    const auto selection =
        grid->content().image("images/icon/frame_item.png", grid->cellCenter(0) + kTileInCell);
    // Lets a tap on the framed cell through to the cell beneath.
    selection->touchable = false;
    for (const Hero& hero : heroes) {
        const Canvas cell = grid->addCell();
        cell.image("images/icon/box_take_item.png", kTileInCell);
        addHeroTile(cell, hero, kTileInCell, {.stars = false});
        cell.text(hero.s_name, kNameInCell,
                  {.size = 16, .fill = palette::kCream, .maxWidth = kHeroPitch.width - 6});
        grid->onTap(cell, [&game, chosen, selection, cell, unit_idx = hero.unit_idx] {
            *chosen = unit_idx;
            selection->setPosition(cell->position() + kTileInCell);
            game.sound.ePlay("select");
        });
    }
    // Made before the cells, the frame must be raised above them.
    selection->toFront();

    // onChosen is captured by value, as the caller's object may be gone by the time of the tap.
    window.imageButton("images/button/button_ok.png", {-kPopupButtonX, kPopupButtonY},
                       [popup, chosen, onChosen] {
                           popup->close();
                           onChosen(*chosen);
                       });
    window.imageButton("images/button/button_cancel.png", {kPopupButtonX, kPopupButtonY},
                       popup->closer(), {.sound = Click::Out});
}

}  // namespace brimhold::social
