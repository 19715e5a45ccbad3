// What the start button of the siege formation does: it checks the party, asks the server, and
// leads to the battle, or back to the map when the castle falls without one.
#pragma once

#include "shell/routes/conquest.h"

namespace brimhold {
struct Game;
class Scope;
class Texts;
}  // namespace brimhold

namespace brimhold::conquest {

// A refusal, by the checks or by the server, shows its reason and changes nothing.
void startSiege(Game& game, Scope& scope, const route::SiegeParty& party,
                const route::GuildBattlePosition& siege);

// What a besieged castle is called, also one that has no name.
std::string nameOf(const Texts& texts, const route::SiegeTarget& target);

}  // namespace brimhold::conquest
