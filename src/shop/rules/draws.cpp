/*
 * Sets the price of a draw: the kind picks the currency, the number of draws picks the amount, and
 * a free draw keeps its currency but costs 0.
 */
#include "shop/rules/draws.h"

namespace brimhold::shop {
namespace {

Currency currencyOf(DrawKind kind) {
    switch (kind) {
        case DrawKind::Friendship:
            return Currency::Friendship;
        case DrawKind::Gold:
            return Currency::Gold;
        // None, Fame and Ruby end here.
        default:
            return Currency::Ruby;
    }
}

}  // namespace

Price drawPrice(const DrawOffer& offer, Draws draws, bool freegacha) {
    const int listed = draws == Draws::One ? offer.singlePrice : offer.tenPrice;
    return {currencyOf(offer.kind), isFreeDraw(offer.kind, draws, freegacha) ? 0 : listed};
}

}  // namespace brimhold::shop
