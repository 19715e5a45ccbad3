#include "battle/pages.h"

#include "shell/navigation/page_table.h"

namespace brimhold::battle {

void registerPages([[maybe_unused]] PageTable& table) {}

}  // namespace brimhold::battle
