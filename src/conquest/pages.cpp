#include "conquest/pages.h"

#include "shell/navigation/page_table.h"

namespace brimhold::conquest {

void registerPages(PageTable&) {}

}  // namespace brimhold::conquest
