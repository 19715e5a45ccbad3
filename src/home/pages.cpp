/*
 * Ties the routes of the home, stronghold and story pages to their page classes in the page table.
 */
#include "home/pages.h"

#include "home/hub/home_page.h"
#include "home/stronghold/story_page.h"
#include "home/stronghold/stronghold_page.h"
#include "shell/navigation/page_table.h"

namespace brimhold::home {

void registerPages(PageTable& table) {
    table.add<HomePage>(route::Base{});
    table.add<StrongholdPage>(route::StrongHoldBase{});
    table.add<StoryPage>(route::Story{});
}

}  // namespace brimhold::home
