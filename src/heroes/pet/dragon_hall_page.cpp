/*
 * Draws the hall with a row of five doors, each opening its page as an overlay, and puts a mark on
 * the first and the last door if something waits behind them, while closing the hall leads to the
 * base.
 */
#include "heroes/pet/dragon_hall_page.h"

#include <fmt/core.h>

#include "common/widgets/badges.h"
#include "common/widgets/menu_row.h"
#include "data/player_data.h"
#include "heroes/pet/pet_overlay.h"
#include "shell/navigation/navigation.h"
#include "shell/routes/heroes.h"
#include "shell/routes/home.h"

namespace brimhold::heroes {

void DragonHallPage::create() {
    canvas().serverBackground(kDragonHallPicture);
    addWindow({.help = HelpTopic::DragonHall,
               .onClose = [this] { game_.navigation.movePage(route::Base{}, fade(kPetFadeTime)); },
               .dim = 0,
               .frame = ""});

    // `icon` is the number in the picture's name, not the place in the row. The action copies the
    // route, since the argument is a temporary that is gone before a tap.
    const auto door = [this](int icon, const Route& route) {
        return MenuEntry{
            .icon = fmt::format("images/icon/icon_dragon_hall_0{}.png", icon),
            .action = [this, route] { game_.navigation.openOverlay(route, fade(kPetFadeTime)); },
            .sound = Click::Out};
    };
    const MenuRow menu =
        addMenuRow(canvas(), {door(1, route::PetInven{}), door(3, route::PetGacha{}),
                              door(4, route::PetUpgrade{}), door(5, route::PetCompose{}),
                              door(6, route::PetBook{})});
    // The marks go by position: the nest must stay first in the row and the compendium last.
    if (game_.data.pets.anyNew()) {
        addNewMark(menu.group, *menu.icons.front())->name = "nest_mark";
    }
    const auto hasRewardWaiting = [](const PetBookEntry& entry) {
        return entry.max_yn && !entry.reward_yn;
    };
    if (std::ranges::any_of(game_.data.pets.book(), hasRewardWaiting)) {
        addNewMark(menu.group, *menu.icons.back())->name = "book_mark";
    }
}

}  // namespace brimhold::heroes
