#include "home/pages.h"

#include "home/home_page.h"
#include "shell/navigation/page_table.h"

namespace brimhold::home {

void registerPages(PageTable& table) {
    table.add<HomePage>(route::Base{});
}

}  // namespace brimhold::home
