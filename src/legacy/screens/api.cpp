/*
 * Sends the requests of the dormant screens through the game's net. Each call names its address
 * and the data it sends, if any, says what the reply should bring, and passes the caller's handler
 * on. Three of them also give a `store` step that writes the reply into the game's state, so their
 * callers need not do it; the notice list is only handed over.
 */
#include "legacy/screens/api.h"

#include "core/storage/data_folder.h"
#include "data/player_data.h"
#include "shell/game.h"
#include "shell/net/net.h"
#include "shell/net/session.h"

namespace brimhold::legacy {

void api::dungeonSet(Game& game, Scope& scope, int chapter, int stage, const PartySlots& party,
                     Handler<BattleStart> handler) {
    // Holds the game by reference and runs when the reply comes, so the game must outlive the
    // request. The personal data and the battle record come from the same reply and are kept
    // together.
    const auto store = [&game](const BattleStart& reply) {
        game.data.player.store(reply.personal);
        game.data.battle.battleSetting(reply.record);
    };
    game.net.send<BattleStart>(scope,
                               {.url = "/game/battle/dungeonSet",
                                .data = {{"c", chapter}, {"s", stage}, {"unitArr", toJson(party)}},
                                .brings = {&BattleStart::hasEnemy, &BattleStart::personal},
                                .store = store},
                               std::move(handler));
}

void api::getNoticeList(Game& game, Scope& scope, Handler<NoticeListReply> handler) {
    game.net.send<NoticeListReply>(
        scope, {.url = "/game/notices/getnoticelist", .brings = kAnything}, std::move(handler));
}

void api::settingPersonal(Game& game, Scope& scope, const std::string& nickname,
                          Handler<NewPlayer> handler) {
    // Index and hash belong to one player and are replaced together; isWhole() is false when the
    // index is 0 or the hash is empty.
    const auto store = [&game](const NewPlayer& player) {
        game.session.p_idx = player.p_idx;
        game.session.p_idx_hash = player.p_idx_hash;
    };
    game.net.send<NewPlayer>(scope,
                             {.url = "/game/login/settingPersonal",
                              .data = {{"user_name", nickname}},
                              .brings = &NewPlayer::isWhole,
                              .store = store},
                             std::move(handler));
}

void api::cure(Game& game, Scope& scope, Id unit_idx, CureType c_type, Handler<Cure> handler) {
    const auto store = [&game](const Cure& cure) {
        Cures(game.folder.documents()).cureSetting(cure);
    };
    game.net.send<Cure>(scope,
                        {.url = "/game/hero/cure",
                         .data = {{"unit_idx", unit_idx}, {"c_type", c_type}},
                         .brings = &Cure::unit_index,
                         .store = store},
                        std::move(handler));
}

}  // namespace brimhold::legacy
