// A presentation that draws nothing and keeps simple times, for tests of what the engine does.
#pragma once

#include "combat/presentation/presentation.h"

namespace brimhold::combat {

// A cast reaches its targets 100 ms apart. Each impact applies at once and is over after 500 ms.
// A pet hits after 20 time units and is done after 40. All times are those at speed 1.
std::unique_ptr<Presentation> makeBarePresentation(CombatEngine& engine);

}  // namespace brimhold::combat
