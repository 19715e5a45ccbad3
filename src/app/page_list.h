// Gathers the pages of every feature.
#pragma once

namespace brimhold {
class PageTable;
}

namespace brimhold::app {

void registerAllPages(PageTable& table);

}  // namespace brimhold::app
