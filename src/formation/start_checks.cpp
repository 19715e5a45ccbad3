/*
 * Answers, one condition at a time, whether a battle or a sweep may start. The checks for points,
 * party and tickets return a bool, so a caller can stop at the first false. The bag check returns
 * nothing and takes the next step as an action instead, because the player may still choose to go
 * on.
 */
#include "formation/start_checks.h"

#include <array>

#include "common/flows/full_bag.h"
#include "common/flows/offer_shop.h"
#include "data/player_data.h"
#include "formation/rules/party_rules.h"
#include "formation/rules/start_rules.h"
#include "shell/game.h"
#include "shell/popups/popups.h"
#include "texts/battle_position.h"

namespace brimhold::formation {

namespace words = text::battle_position;

bool checkPoints(Game& game, Scope& scope, const Price& cost) {
    return affordOrOfferShop(game, scope, cost, std::array{words::kNoPoints, words::kGoToShop});
}

bool checkParty(Game& game, std::span<const Id> party) {
    if (isEmpty(party)) {
        game.popups.notice(words::kEmptyParty);
        return false;
    }
    return true;
}

bool checkTickets(Game& game, Scope& scope) {
    if (sweepTickets(game.data.items) <= 0) {
        offerShop(game, scope, ShopTab::Points, std::array{words::kNoTickets, words::kGoToShop});
        return false;
    }
    return true;
}

void checkBag(Game& game, Scope& scope, const Action& goOn) {
    confirmFullBag(game, scope, std::array{words::kBagFull, words::kGoOnAnyway}, goOn);
}

}  // namespace brimhold::formation
