// The siege and the war's reports lie over the conquest map, and a siege needs a castle to attack.
#include "common/flows/war_map.h"
#include "conquest/siege/api.h"
#include "conquest/war/war_rules.h"
#include "data/player_data.h"
#include "engine/engine.h"
#include "shell/game.h"
#include "shell/navigation/navigation.h"
#include "shell/time/server_clock.h"
#include "tools/drive/samples/conquest_starts.h"
#include "tools/drive/samples/sample_starts.h"

namespace brimhold::drive {
namespace {

constexpr Millis kMoveTime = 150;

// A neighbour of the main castle in the stand-in's world, whose heroes stand behind a wall.
constexpr int kNeighbourEast = 1;
constexpr int kNeighbourSouth = -2;
constexpr int kNeighbourWall = 2;

using EntryStep = std::function<void(Game&, const WarEntry&)>;

Scope& pageScope(Game& game) {
    return game.engine.pages.page()->scope();
}

std::function<void(Game&)> overWarMap(const EntryStep& step) {
    const auto withEntry = [step](Game& game) {
        requestWarEntry(game, pageScope(game),
                        [&game, step](const WarEntry& entry) { step(game, entry); });
    };
    return [withEntry](Game& game) { openOverWarMap(game, withEntry); };
}

// The stand-in numbers its castles row by row.
route::SiegeTarget neighbourOf(const Game& game, const WarEntry& entry) {
    const ConquerSetInfoSpec* world = conquest::warSettings(game.data.specs.getConquerSetInfo());
    if (world == nullptr || entry.castle.empty()) {
        return {};
    }
    const CastleRow& home = entry.castle.front();
    return {.defence_castle_index =
                home.ucc_idx + kNeighbourEast + Id{kNeighbourSouth} * world->grid_max,
            .defence_castle_wall_lv = kNeighbourWall,
            .attack_castle_index = home.ucc_idx,
            .lastBattlePos = std::array{home.ucc_x, home.ucc_y}};
}

// Half of those who are ready, up to four, so that another siege can follow at once.
route::SiegeParty restedParty(const Game& game, const WarEntry& entry) {
    std::vector<Hero> ready = game.data.heroes.all();
    std::erase_if(ready, [&](const Hero& hero) { return entry.cooltime.contains(hero.unit_idx); });
    route::SiegeParty party;
    for (std::size_t i = 0; i < std::min(party.heroes.size(), (ready.size() + 1) / 2); ++i) {
        party.heroes[i] = ready[i].unit_idx;
    }
    return party;
}

void openFormation(Game& game, const WarEntry& entry) {
    route::GuildBattlePosition formation{.target = neighbourOf(game, entry)};
    for (const auto& [unit_idx, seconds] : entry.cooltime) {
        formation.herocooldown[unit_idx] = game.serverClock.t() + seconds;
    }
    game.navigation.openOverlay(formation, fade(kMoveTime));
}

// `Way` is the route of the battle itself, or of the loading page before it.
template <class Way>
void besiege(Game& game, const WarEntry& entry) {
    const route::SiegeParty party = restedParty(game, entry);
    const route::SiegeTarget target = neighbourOf(game, entry);
    const auto open = [&game, party, target](const conquest::SiegeStartReply& reply) {
        const route::CtfMonsterBattle battle{party, reply.monster, reply.images, target};
        game.navigation.movePage(Way{battle}, fade(kMoveTime));
    };
    conquest::api::battleStart(game, pageScope(game), party, target.defence_castle_index, open);
}

void openRanking(Game& game, const WarEntry& entry) {
    game.navigation.openOverlay(route::GuildRanking{entry.remain_time}, slideUp(kMoveTime));
}

void openHistory(Game& game, const WarEntry& /*entry*/) {
    game.navigation.openOverlay(route::GuildWarInfo{}, slideUp(kMoveTime));
}

}  // namespace

void addSiegeStarts(SampleStarts& starts) {
    starts[route::GuildBattlePosition::kPage] = overWarMap(openFormation);
    starts[route::CtfMonsterBattle::kPage] = overWarMap(besiege<route::CtfMonsterBattle>);
    starts[route::CtfBattleSwitch::kPage] = overWarMap(besiege<route::CtfBattleSwitch>);
    starts[route::GuildRanking::kPage] = overWarMap(openRanking);
    starts[route::GuildWarInfo::kPage] = overWarMap(openHistory);
}

}  // namespace brimhold::drive
