#include "lobbies/pages.h"

#include "shell/navigation/page_table.h"

namespace brimhold::lobbies {

void registerPages([[maybe_unused]] PageTable& table) {}

}  // namespace brimhold::lobbies
