/*
 * Ties the item pages to the routes that open them. A new page needs its own line in
 * registerPages(), with a route to go with it.
 */
#include "items/pages.h"

#include "items/collection/collection_page.h"
#include "items/crafting/crafting_page.h"
#include "items/dismantle/dismantle_page.h"
#include "items/draw/draw_page.h"
#include "items/enhance/enhance_page.h"
#include "items/hub/forge_page.h"
#include "items/inventory/inventory_page.h"
#include "items/jewels/jewel_page.h"
#include "shell/navigation/page_table.h"
#include "shell/routes/items.h"

namespace brimhold::items {

void registerPages(PageTable& table) {
    table.add<ForgePage>(route::ForgeSetting{});
    table.add<EnhancePage>(route::ItemUpgrade{});
    table.add<DismantlePage>(route::ItemDismantle{});
    // The route here is a default one; JewelPage's constructor takes the route, which can name a
    // jewel to start with.
    table.add<JewelPage>(route::JewelUpgrade{});
    table.add<DrawPage>(route::ItemGacha{});
    table.add<InventoryPage>(route::Inventory2{});
    table.add<CraftingPage>(route::ItemCreate{});
    table.add<CollectionPage>(route::Collection{});
}

}  // namespace brimhold::items
