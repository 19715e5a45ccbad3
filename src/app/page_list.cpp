/*
 * Fills one table with the pages of every area of the game, by handing it to each area's
 * registerPages in turn; an area that is not called here adds no pages to the client or to the
 * page benchmark.
 */
#include "app/page_list.h"

#include "battle/pages.h"
#include "conquest/pages.h"
#include "formation/pages.h"
#include "guild/pages.h"
#include "heroes/pages.h"
#include "home/pages.h"
#include "items/pages.h"
#include "lobbies/pages.h"
#include "login/pages.h"
#include "shop/pages.h"
#include "social/pages.h"

namespace brimhold::app {

void registerAllPages(PageTable& table) {
    login::registerPages(table);
    home::registerPages(table);
    lobbies::registerPages(table);
    formation::registerPages(table);
    battle::registerPages(table);
    heroes::registerPages(table);
    items::registerPages(table);
    social::registerPages(table);
    shop::registerPages(table);
    conquest::registerPages(table);
    guild::registerPages(table);
}

}  // namespace brimhold::app
