#include "social/pages.h"

#include "shell/navigation/page_table.h"

namespace brimhold::social {

void registerPages([[maybe_unused]] PageTable& table) {}

}  // namespace brimhold::social
