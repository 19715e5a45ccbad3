/*
 * Gates a rematch in two steps: the AP check, which may end in the shop, then the question about a
 * full bag. `go` is handed on only when the first step has succeeded.
 */
#include "battle/result/another_battle.h"

#include "common/flows/full_bag.h"
#include "common/flows/offer_shop.h"
#include "texts/battle.h"

namespace brimhold::battle {

Words twoLines(TextId first, TextId second) {
    return std::array{first, second};
}

void checkAnotherBattle(Game& game, Scope& scope, int ap, const Words& apQuestion, const Action& go,
                        std::span<const int> drops) {
    if (affordOrOfferShop(game, scope, {Currency::Ap, ap}, apQuestion, kShopSlide)) {
        confirmFullBag(game, scope, twoLines(text::battle::kBagFull, text::battle::kGoOnAnyway), go,
                       drops);
    }
}

}  // namespace brimhold::battle
