#include "items/pages.h"

#include "shell/navigation/page_table.h"

namespace brimhold::items {

void registerPages([[maybe_unused]] PageTable& table) {}

}  // namespace brimhold::items
