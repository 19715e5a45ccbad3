#include "battle/result/another_battle.h"

#include "common/flows/offer_shop.h"
#include "data/player_data.h"
#include "shell/game.h"
#include "shell/popups/popups.h"
#include "texts/battle.h"

namespace brimhold::battle {

Words twoLines(TextId first, TextId second) {
    return std::array{first, second};
}

void checkAnotherBattle(Game& game, Scope& scope, int ap, const Words& apQuestion, Action go) {
    if (!affordOrOfferShop(game, scope, {Currency::Ap, ap}, apQuestion, kShopSlide)) {
        return;
    }
    if (game.data.items.isBagFull()) {
        game.popups.confirm(scope, twoLines(text::battle::kBagFull, text::battle::kGoOnAnyway),
                            std::move(go));
    } else {
        go();
    }
}

}  // namespace brimhold::battle
