// The pages of this feature, for the application's page table.
#pragma once

namespace brimhold {
class PageTable;
}

namespace brimhold::heroes {

void registerPages(PageTable& table);

}  // namespace brimhold::heroes
