/*
 * Works out page numbers for the gift box and picks the mails that can be received.
 */
#include "shop/rules/mails.h"

#include <algorithm>

namespace brimhold::shop {

int turnPage(const MailList& list, int step) {
    const std::int64_t wanted = std::int64_t{list.page} + step;
    // At least 1 even when total is 0; on page 1 a step of -1 stays there.
    return static_cast<int>(std::clamp<std::int64_t>(wanted, 1, std::max(1, list.total)));
}

int lastFilledPage(const MailList& list) {
    // Rounds up: 20 mails fill 2 pages, 21 need 3, and none still gives 1.
    const int filled = (std::max(1, list.count) - 1) / kMailsOnPage + 1;
    return std::max(1, std::min(list.total, filled));
}

std::vector<Mail> receivable(std::span<const Mail> mails, int freePlaces) {
    std::vector<Mail> fitting;
    for (const Mail& mail : mails) {
        // A place is used up by item mails alone, so mails without one still pass after the bag is
        // full.
        if (mail.gift_type != RewardType::Item || freePlaces-- > 0) {
            fitting.push_back(mail);
        }
    }
    return fitting;
}

}  // namespace brimhold::shop
