/*
 * Maps each currency to the field of `Personal` that holds it, so that `canPay` can compare any
 * price through one lookup.
 */
#include "data/player/price.h"

#include "data/player/personal.h"

namespace brimhold {

std::int64_t balance(const Personal& personal, Currency currency) {
    switch (currency) {
        case Currency::Gold:
            return personal.p_gold;
        case Currency::Ap:
            return personal.p_ap_point;
        case Currency::Bp:
            return personal.p_bp_point;
        case Currency::Ruby:
            return personal.p_ruby;
        case Currency::Honor:
            return personal.p_f_point;
        case Currency::Friendship:
            return personal.p_s_point;
        case Currency::Spirit:
            return personal.p_b_point;
    }
    // Reached only by a value without a name in the enum, such as 4, which its numbering skips.
    return 0;
}

bool canPay(const Personal& personal, const Price& price) {
    // A price equal to the balance can be paid: 50 held covers 50, but not 51.
    return balance(personal, price.currency) >= price.amount;
}

}  // namespace brimhold
