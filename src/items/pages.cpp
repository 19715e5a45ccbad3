#include "items/pages.h"

#include "items/hub/forge_page.h"
#include "shell/navigation/page_table.h"
#include "shell/routes/items.h"

namespace brimhold::items {

void registerPages(PageTable& table) {
    table.add<ForgePage>(route::ForgeSetting{});
}

}  // namespace brimhold::items
