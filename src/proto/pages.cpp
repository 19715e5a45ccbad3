#include "proto/pages.h"

#include "shell/navigation/page_table.h"

namespace brimhold::proto {

void registerPages(PageTable&) {}

}  // namespace brimhold::proto
