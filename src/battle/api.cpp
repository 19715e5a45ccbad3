/*
 * Each function passes game.net.send the caller's scope, an address and, where needed, a body.
 * Those with a typed reply add a `store` lambda that writes the answer into the game data, and
 * move the caller's handler on for the page's own use. The three failure reports ask only for
 * Granted and store nothing. The `store` lambdas hold the Game by reference, so it must outlive
 * each request.
 */
#include "battle/api.h"

#include "common/flows/start_battle.h"
#include "data/player_data.h"
#include "shell/game.h"
#include "shell/net/net.h"

namespace brimhold::battle {
namespace {

// Shared by getData and topEnd, which differ here only in the `place` word that goes to
// storeBattleGains. The personal changes are taken from inside the gains, not from a member of
// WinReply.
void storeWin(Game& game, const WinReply& reply, std::string_view place) {
    storeBattleGains(game, reply.gains, place);
    game.data.player.store(reply.gains.personal);
}

}  // namespace

void WinReply::fields(Fields& f) {
    // The gains read from the same `f`, so their fields stand beside treasure_box and not under a
    // key of their own.
    gains.fields(f);
    BRIMHOLD_EACH_FIELD(f, treasure_box, setting, raidBoss)
}

void RuinsReply::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, exp1, exp2, gold1, gold2, reward)
    gains.fields(f);
}

void api::battleEnd(Game& game, Scope& scope, bool win, Handler<ArenaEndReply> handler) {
    const auto store = [&game](const ArenaEndReply& reply) {
        game.data.player.store(reply.personal);
    };
    // `int{win}` puts the number 1 or 0 in the body instead of a JSON boolean.
    game.net.send<ArenaEndReply>(scope,
                                 {.url = "/game/arena/battleEnd",
                                  .data = {{"win", int{win}}},
                                  .brings = {&ArenaEndReply::rank, &ArenaEndReply::personal},
                                  .store = store},
                                 std::move(handler));
}

// The damage is 64 bits wide from here to the body, so a total above 2,147,483,647 is sent whole.
void api::raidEnd(Game& game, Scope& scope, std::int64_t dmg, Id idx,
                  Handler<PersonalReply> handler) {
    const auto store = [&game](const PersonalReply& reply) {
        game.data.player.personalSet(reply.personal);
    };
    game.net.send<PersonalReply>(scope,
                                 {.url = "/game/raid/raidEnd",
                                  .data = {{"dmg", dmg}, {"idx", idx}},
                                  .brings = &PersonalReply::personal,
                                  .store = store},
                                 std::move(handler));
}

void api::nineMonsterReward(Game& game, Scope& scope, int n_idx, const route::NineSlots& party,
                            Handler<RuinsReply> handler) {
    // Only the gains are written to the game data. The exp and gold pairs and the reward list are
    // left for the handler to show.
    const auto store = [&game](const RuinsReply& reply) {
        storeBattleGains(game, reply.gains, "golem");
        game.data.player.personalSet(reply.gains.personal);
    };
    // The heroes come from the caller, but the pet is read from the current party formation at the
    // moment of sending. A change of that formation before this call changes the pet that is
    // reported.
    game.net.send<RuinsReply>(scope,
                              {.url = "/game/nineDungeon/nineMonsterReward",
                               .data = {{"idx", n_idx},
                                        {"unitArr", toJson(party)},
                                        {"pet", game.data.formations.party().pet}},
                               .brings = {&RuinsReply::gainsAny, &RuinsReply::reward},
                               .store = store},
                              std::move(handler));
}

// The page is not told how this ends: both the success action and onRefused are empty.
void api::nineMonsterFail(Game& game, Scope& scope, int n_idx) {
    game.net.send<Granted>(scope,
                           {.url = "/game/nineDungeon/nineMonster_fail", .data = {{"idx", n_idx}}},
                           {[] {}, {.onRefused = [](const std::string&) {}}});
}

void api::worldBossEnd(Game& game, Scope& scope, std::int64_t score, int w_idx,
                       Handler<WorldBossReply> handler) {
    // An open boss stores the personal changes. With `open` false, prev_rank 3 and mailCount 5,
    // only the mail count is set, to 5. With prev_rank 0 or no mailCount, nothing is stored.
    const auto store = [&game](const WorldBossReply& reply) {
        if (reply.open) {
            game.data.player.store(reply.personal);
        } else if (reply.prev_rank != 0 && reply.mailCount) {
            // The callback form of personalSet edits one field in place and leaves the rest of
            // Personal as it was.
            game.data.player.personalSet([&](Personal& p) { p.mailCount = *reply.mailCount; });
        }
    };
    game.net.send<WorldBossReply>(scope,
                                  {.url = "/game/raid/worldBossEnd",
                                   .data = {{"score", score}, {"w_idx", w_idx}},
                                   .brings = kAnything,
                                   .store = store},
                                  std::move(handler));
}

void api::getData(Game& game, Scope& scope, Handler<WinReply> handler) {
    const auto store = [&game](const WinReply& reply) {
        storeWin(game, reply, "normal");
        // A reply may come without a setting, and then the chapters are not touched. With one,
        // both lists are passed on as optionals, so the setters must cope with an absent list.
        if (reply.setting) {
            game.data.progress.setOpenChapters(reply.setting->open_chapter);
            game.data.progress.setMyDungeon(reply.setting->myDungeon);
        }
    };
    game.net.send<WinReply>(scope,
                            {.url = "/game/battle/getData_new",
                             .data = withParty(game),
                             .brings = {&WinReply::gainsAny, &WinReply::setting},
                             .store = store},
                            std::move(handler));
}

void api::getDataFail(Game& game, Scope& scope) {
    game.net.send<Granted>(scope, {.url = "/game/battle/getData_fail"},
                           {[] {}, {.onRefused = [](const std::string&) {}}});
}

void api::revival(Game& game, Scope& scope, Handler<PersonalReply> handler) {
    const auto store = [&game](const PersonalReply& reply) {
        game.data.player.store(reply.personal);
    };
    game.net.send<PersonalReply>(
        scope, {.url = "/game/dungeon/revival", .brings = &PersonalReply::personal, .store = store},
        std::move(handler));
}

void api::topEnd(Game& game, Scope& scope, Handler<WinReply> handler) {
    // Unlike getData, this does not write the setting's chapters to the progress. A caller that
    // needs them has to take them from the reply.
    const auto store = [&game](const WinReply& reply) { storeWin(game, reply, "herotower"); };
    game.net.send<WinReply>(scope,
                            {.url = "/game/dungeon/topEnd_new",
                             .data = withParty(game),
                             .brings = {&WinReply::gainsAny, &WinReply::setting},
                             .store = store},
                            std::move(handler));
}

// `then` must hold a callable, because calling an empty std::function throws. The refusal lambda
// captures it by value, since the caller's reference may be gone when the answer comes, and wraps
// it to drop the message that onRefused receives.
void api::topEndFail(Game& game, Scope& scope, const std::function<void()>& then) {
    game.net.send<Granted>(
        scope, {.url = "/game/dungeon/topEnd_fail"},
        {then, {.wayOn = then, .onRefused = [then](const std::string&) { then(); }}});
}

}  // namespace brimhold::battle
