#include "guild/pages.h"

#include "shell/navigation/page_table.h"

namespace brimhold::guild {

void registerPages(PageTable&) {}

}  // namespace brimhold::guild
