/*
 * Takes a party from the start button to its siege. `startSiege()` refuses a party with a resting
 * hero, then an empty one, and only then asks the server. The reply decides the rest: a `win`
 * means that the castle fell without a fight, which `reportSurrender()` announces before it
 * returns to the map, and otherwise the battle page opens with the garrison from the reply.
 */
#include "conquest/siege/siege_start.h"

#include <algorithm>

#include "conquest/siege/api.h"
#include "data/player_data.h"
#include "formation/rules/party_rules.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "shell/routes/battle.h"
#include "shell/time/server_clock.h"
#include "texts/battle_position.h"
#include "texts/ctf_monster_battle.h"

namespace brimhold::conquest {
namespace {

namespace words = text::battle_position;

constexpr Millis kBattleFade = 200;
constexpr Millis kReturnFade = 100;

std::vector<std::string> surrenderLines(const Texts& texts, const std::string& castleName,
                                        const FallenCastle& castle, SiegeResult result) {
    // The closing bracket is added here in both cases, but the opening one only for a captured
    // castle. The text for the wall has to bring its own.
    return {castleName + texts(words::kWasUnguarded), texts(words::kFellWithoutFight),
            result == SiegeResult::CastleTaken
                ? "(" + castleName + texts(words::kIsCaptured) + ")"
                : texts(words::kWallLevelOpening) + wallChange(castle) + ")"};
}

void reportSurrender(Game& game, Scope& scope, const route::SiegeTarget& target,
                     const SiegeStartReply& reply) {
    // Nobody takes a castle whose wall still stands.
    const SiegeResult result = reply.castle.wall_lv > 0
                                   ? SiegeResult::WallLowered
                                   : resultOfWin(reply.castle, game.data.player->p_idx);
    // The defender is the owner named in the reply's garrison, not `reply.castle.user_index`,
    // which `resultOfWin()` compares with the player.
    notifyDefender(game, reply.monster.user_index, result);

    // Without a last battle position the map opens at 0, 0.
    const auto [x, y] = target.lastBattlePos.value_or(std::array{0, 0});
    const route::MovepageScene back{route::MovepageScene::ConquestMap{x, y}};
    // The page changes from the notice's callback. It holds `back` by copy because this function
    // has returned by then.
    game.popups.notice(scope,
                       surrenderLines(game.texts, nameOf(game.texts, target), reply.castle, result),
                       [&game, back] { game.navigation.movePage(back, fade(kReturnFade)); });
}

}  // namespace

std::string nameOf(const Texts& texts, const route::SiegeTarget& target) {
    const std::string& name = target.defence_castle_name;
    return name.empty() ? texts(text::ctf_monster_battle::kAbandonedCastle) : name;
}

void startSiege(Game& game, Scope& scope, const route::SiegeParty& party,
                const route::GuildBattlePosition& siege) {
    // Rest is measured at the press of the button, so a hero whose rest ran out while the page was
    // open may march.
    const auto isResting = [&](Id unit_idx) {
        return restLeft(siege.herocooldown, unit_idx, game.serverClock.t()) > 0;
    };
    if (std::ranges::any_of(party.heroes, isResting)) {
        game.popups.notice(words::kHeroResting);
        return;
    }
    if (formation::isEmpty(party.heroes)) {
        game.popups.notice(words::kEmptyParty);
        return;
    }
    // The reply comes after this function has returned, so the party and the target are copied.
    // `game` and `scope` are held by reference and must still exist then.
    const auto begun = [&game, &scope, party, target = siege.target](const SiegeStartReply& reply) {
        if (reply.win) {
            reportSurrender(game, scope, target, reply);
            return;
        }
        // The party goes along as the attackers, so the battle fights with what was sent to the
        // server and not with a preset edited since.
        game.navigation.movePage(route::CtfMonsterBattle{.attack_character_data = party,
                                                         .defence_character_data = reply.monster,
                                                         .images = reply.images,
                                                         .target = target},
                                 fade(kBattleFade));
    };
    api::battleStart(game, scope, party, siege.target.defence_castle_index, begun);
}

}  // namespace brimhold::conquest
