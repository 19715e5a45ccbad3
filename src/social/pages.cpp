/*
 * Enters the social pages in the page table by route; the exploration page goes under the route
 * named Inquiry.
 */
#include "social/pages.h"

#include "shell/navigation/page_table.h"
#include "social/exploration/exploration_page.h"
#include "social/friends/friends_page.h"

namespace brimhold::social {

void registerPages(PageTable& table) {
    table.add<FriendsZellPage>(route::FriendsZell{});
    table.add<MessengerFriendsPage>(route::Friends{});
    table.add<ExplorationPage>(route::Inquiry{});
}

}  // namespace brimhold::social
