#include "heroes/pages.h"

#include "shell/navigation/page_table.h"

namespace brimhold::heroes {

void registerPages([[maybe_unused]] PageTable& table) {}

}  // namespace brimhold::heroes
