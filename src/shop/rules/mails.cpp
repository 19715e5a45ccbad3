#include "shop/rules/mails.h"

#include <algorithm>

namespace brimhold::shop {

int turnPage(const MailList& list, int step) {
    return std::max(1, std::min(list.page + step, list.total));
}

int lastFilledPage(const MailList& list) {
    return std::max(1, std::min(list.total, (list.count + kMailsOnPage - 1) / kMailsOnPage));
}

std::vector<Mail> receivable(std::span<const Mail> mails, int freePlaces) {
    std::vector<Mail> fitting;
    for (const Mail& mail : mails) {
        if (mail.gift_type != RewardType::Item || freePlaces-- > 0) {
            fitting.push_back(mail);
        }
    }
    return fitting;
}

}  // namespace brimhold::shop
