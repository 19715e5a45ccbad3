// The pages of this feature, for the application's page table.
#pragma once

namespace brimhold {
class PageTable;
}

namespace brimhold::guild {

void registerPages(PageTable& table);

}  // namespace brimhold::guild
