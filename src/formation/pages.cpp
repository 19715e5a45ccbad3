#include "formation/pages.h"

#include "shell/navigation/page_table.h"

namespace brimhold::formation {

void registerPages([[maybe_unused]] PageTable& table) {}

}  // namespace brimhold::formation
