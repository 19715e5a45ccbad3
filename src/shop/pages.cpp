#include "shop/pages.h"

#include "shell/navigation/page_table.h"

namespace brimhold::shop {

void registerPages([[maybe_unused]] PageTable& table) {}

}  // namespace brimhold::shop
