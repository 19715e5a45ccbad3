/*
 * Sends the requests to hire, evolve and train heroes, and writes what the replies bring into the
 * player's data. Each function prepares a `store` step for its own kind of reply and passes it to
 * the net layer along with the caller's handler, so callers need not copy the reply into the data
 * themselves.
 */
#include "heroes/hero/api.h"

#include "data/player_data.h"
#include "shell/analytics.h"
#include "shell/game.h"
#include "shell/net/net.h"

namespace brimhold::heroes {

void api::heroEmploy(Game& game, Scope& scope, const UnitSpec& kind, HireOffer offer,
                     Handler<HireReply> handler) {
    // The game is held by reference and must outlive the request.
    const auto store = [&game](const HireReply& reply) {
        game.data.heroes.setUnit(reply.hero);
        game.data.player.personalSet(reply.personal);
    };
    game.analytics.logEvent("HERO HIRE", Json::object({{"index", kind.s_idx}}));
    game.net.send<HireReply>(scope,
                             {.url = "/game/hero/heroEmploy",
                              .data = {{"idx", kind.s_idx}, {"s_open", kind.s_open}, {"lv", offer}},
                              .brings = &HireReply::hero,
                              .store = store},
                             std::move(handler));
}

void api::unitUp(Game& game, Scope& scope, Id unit_idx, Handler<EvolveReply> handler) {
    const auto store = [&game](const EvolveReply& reply) {
        // A failed attempt leaves the stored hero alone, while the item changes below are stored
        // for both outcomes. A reply without the success flag counts as failed here.
        if (reply.succeeded()) {
            game.data.heroes.setUnit(reply.hero);
        }
        game.data.items.setItem(reply.update_item);
        game.data.items.deleteItemIdx(reply.delete_item);
    };
    // Here alone `u_idx` names the very hero, and not its kind.
    game.net.send<EvolveReply>(scope,
                               {.url = "/game/heroUpgrade/unitUp",
                                .data = {{"u_idx", unit_idx}},
                                .brings = &EvolveReply::isWhole,
                                .needsConsent = true,
                                .store = store},
                               std::move(handler));
}

void api::setSkillUp(Game& game, Scope& scope, const Hero& hero, int slot,
                     Handler<SkillUpReply> handler) {
    // The hero's index and the slot are copied, since `hero` is a reference that may have ended
    // when the reply comes. The slot is used unchecked and must lie within hero.skills.
    const auto store = [&game, unit_idx = hero.unit_idx, slot](const SkillUpReply& reply) {
        // The hero is looked up anew, so that changes made to it in the meantime are kept and only
        // this skill's level is replaced. If it is no longer held, the personal changes are still
        // stored.
        if (auto trained = game.data.heroes.find(unit_idx)) {
            trained->skills[slot].lv = reply.u_skill_lv;
            game.data.heroes.setUnit(*trained);
        }
        game.data.player.personalSet(reply.personal);
    };
    game.net.send<SkillUpReply>(
        scope,
        {.url = "/game/hero/setSkillUp",
         .data = {{"skill", hero.skills[slot].skill}, {"unit_idx", hero.unit_idx}},
         .brings = &SkillUpReply::u_skill_lv,
         .store = store},
        std::move(handler));
}

}  // namespace brimhold::heroes
