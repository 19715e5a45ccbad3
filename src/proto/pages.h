// The dormant pages here, which only the scripted player adds to the page table.
#pragma once

namespace brimhold {
class PageTable;
}

namespace brimhold::proto {

void registerPages(PageTable& table);

}  // namespace brimhold::proto
