// Starts a battle of any mode: sends its start request, keeps the reply as the start record and
// opens the battle. The party and the pet are those of the stored formation.
//
//     startBattle(game_, scope(), StageStart{.chapter = 3, .stage = 7});
#pragma once

#include <functional>
#include <optional>

#include "core/numbers.h"
#include "shell/net/form.h"
#include "shell/routes/battle.h"
#include "shell/routes/route.h"

namespace brimhold {

struct Game;
class Scope;

// The stored party of four and its pet, as the requests that start and end a battle name them.
Form withParty(const Game& game, Form form = {});

using StageStart = route::MovepageScene::Stage;
using TowerStart = route::MovepageScene::Tower;
using RaidStart = route::MovepageScene::Raid;
using RuinsStart = route::MovepageScene::Ruins;
using ArenaStart = route::MovepageScene::Duel;

// A stage whose request names no party, for a server that keeps the party itself.
struct KeptPartyStart {
    int chapter = 1;
    int stage = 1;
};

struct WorldBossStart {
    int w_idx = 1;
    int bossTimer = 0;
    route::NineSlots party{};
    // The boss has left, so that there is no battle. The rank is 0 for a player without one.
    std::function<void(int prev_rank)> onClosed;
};

// A battle against a chosen player that costs nothing and counts for nothing.
struct PracticeStart {
    Id userindex = 0;
    std::string other_name;
    bool bfriends = false;  // Its result leads back to the friends page.
};

struct StartOptions {
    // The hero and the tip of a loading panel that the battle is to keep showing.
    std::optional<route::LoadingPick> loading;
    // Runs when the start was refused and the player has closed the message.
    std::function<void()> wayOn;
    // Plays the start record in place of the mode's own page. Not for the world boss.
    std::optional<Route> page;
};

void startBattle(Game& game, Scope& scope, const StageStart& start, const StartOptions& = {});
void startBattle(Game& game, Scope& scope, const KeptPartyStart& start, const StartOptions& = {});
void startBattle(Game& game, Scope& scope, const TowerStart& start, const StartOptions& = {});
void startBattle(Game& game, Scope& scope, const RaidStart& start, const StartOptions& = {});
void startBattle(Game& game, Scope& scope, const RuinsStart& start, const StartOptions& = {});
void startBattle(Game& game, Scope& scope, const ArenaStart& start, const StartOptions& = {});
void startBattle(Game& game, Scope& scope, const route::CtfDuelBattle& duel);
void startBattle(Game& game, Scope& scope, const PracticeStart& start, const StartOptions& = {});
void startBattle(Game& game, Scope& scope, const WorldBossStart& start, const StartOptions& = {});

}  // namespace brimhold
