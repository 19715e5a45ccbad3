#include "legacy/pages.h"

#include "shell/navigation/page_table.h"

namespace brimhold::legacy {

void registerPages(PageTable&) {}

}  // namespace brimhold::legacy
