/*
 * Registers the market, gift box, achievements and daily missions pages in the given table, each
 * under the route that leads to it.
 */
#include "shop/pages.h"

#include "shell/navigation/page_table.h"
#include "shop/achievements/achievements_page.h"
#include "shop/gifts/gift_box_page.h"
#include "shop/market/market_page.h"
#include "shop/missions/missions_page.h"

namespace brimhold::shop {

void registerPages(PageTable& table) {
    table.add<MarketPage>(route::Market{});
    table.add<GiftBoxPage>(route::GiftBox{});
    table.add<AchievementsPage>(route::Achievements{});
    table.add<MissionsPage>(route::DayMision{});
}

}  // namespace brimhold::shop
