// The mails of the gift box: its pages, and which mails the bag has room for.
#pragma once

#include <span>
#include <string>
#include <vector>

#include "core/fields.h"
#include "data/codes.h"

namespace brimhold::shop {

inline constexpr int kMailsOnPage = 10;
inline constexpr int kMailboxSize = 200;

// Picks a mail's picture.
enum class MailSubject { System, Raid, Exploration, SecondRank, FirstRank, Ap, ThirdRank };

struct Mail {
    Json m_idx;  // It goes back to the server as it came, as a number or as a text.
    MailSubject subject_type = MailSubject::System;
    std::string subject_img;
    std::string subject_txt;
    ServerSeconds dt_reg = 0;
    RewardType gift_type = RewardType::None;
    std::int64_t gift_amount = 0;
    BRIMHOLD_FIELDS(m_idx, subject_type, subject_img, subject_txt, dt_reg, gift_type, gift_amount)
};

struct MailList {
    std::vector<Mail> mail;
    int count = 0;  // In the whole box.
    int total = 0;  // Pages.
    int page = 1;
    BRIMHOLD_FIELDS(mail, count, total, page)
};

int turnPage(const MailList& list, int step);

// The last page that holds a mail, or 1.
int lastFilledPage(const MailList& list);

// Every mail without an item, and those with one while places are left for them.
std::vector<Mail> receivable(std::span<const Mail> mails, int freePlaces);

}  // namespace brimhold::shop
