// The gift box.
#include "core/text/text.h"
#include "standin/area.h"

namespace brimhold::standin {
namespace {

// Shows the letters in the account's mailbox and hands out what they hold. Letters are kept with
// message keys and an argument, and wireLetter turns them into text in the player's language only
// when they are listed. receive calls open for each chosen letter, which removes it and credits
// its contents, and then lists the box again for the reply. A veteran's box is filled with a few
// letters whose pictures come from these values.
enum Picture { kExploration = 2, kSecondRank, kFirstRank, kAp, kThirdRank };

std::string giftText(const Context& c, const Goods& gift) {
    const std::string amount = numberFormat(gift.amount);
    // Items are written with their own name, such as "name x2". Other goods take a message whose
    // key ends in the code of their type.
    if (gift.type == RewardType::Item) {
        return c.tables["Item"].at(gift.itemId).text("name", c.language) + " x" + amount;
    }
    return c.message(fmt::format("mail.gift{}", codeOf(gift.type)), amount);
}

Json wireLetter(const Context& c, const Letter& letter) {
    const std::string subject = c.message(letter.subject, letter.argument);
    // The letter's number and subject type go out as strings, the picture and the gift's values as
    // they are.
    return Json::object({{"m_idx", std::to_string(letter.m_idx)},
                         {"subject_type", std::to_string(letter.subject_type)},
                         {"subject_img", letter.subject_img},
                         {"subject_txt", subject + "\n" + giftText(c, letter.gift)},
                         {"dt_reg", c.clock.dateOf(letter.dt_reg)},
                         {"gift_type", codeOf(letter.gift.type)},
                         {"gift_amount", letter.gift.amount}});
}

// All letters on one page, the newest first, so that one tap receives them all.
Json listLetters(const Context& c) {
    Json letters = Json::list();
    for (auto letter = c.account.mail.rbegin(); letter != c.account.mail.rend(); ++letter) {
        letters.push(wireLetter(c, *letter));
    }
    return Json::object(
        {{"mail", letters}, {"count", c.account.mail.size()}, {"total", 1}, {"page", 1}});
}

Goods open(Context& c, int m_idx) {
    const auto letter = std::ranges::find(c.account.mail, m_idx, &Letter::m_idx);
    // Reached when a single letter is asked for that is gone, or when one request names the same
    // letter twice.
    if (letter == c.account.mail.end()) {
        c.refuse("alreadyTaken");
    }
    // Copied because erasing the letter makes the iterator invalid, while its contents are still
    // needed.
    const Letter opened = *letter;
    c.account.mail.erase(letter);
    // A letter can hold one particular piece, which is then given in place of the gift. The gift
    // is returned all the same, and receive describes the reply by it.
    if (opened.piece.id != 0) {
        giveItem(c, opened.piece);
    } else {
        grant(c, opened.gift);
    }
    return opened.gift;
}

Json receive(Context& c) {
    std::vector<int> keys = c.form.integers("idx");
    // With several letters the missing ones are passed over in silence. A single missing one stays
    // in the list, so that open refuses it.
    if (keys.size() > 1) {
        // New ones may have crowded some out since the box was opened.
        std::erase_if(keys, [&mail = c.account.mail](int m_idx) {
            return std::ranges::find(mail, m_idx, &Letter::m_idx) == mail.end();
        });
    }
    // Measured before any letter is opened, because the gifts themselves may fill the bag. With
    // one place free, three letters with items all pass the check below.
    const bool hadRoom = freeBagPlaces(c.account) > 0;
    Goods gift;
    for (const int m_idx : keys) {
        gift = open(c, m_idx);
        if (gift.type == RewardType::Item && !hadRoom) {
            c.refuse("bagFull");
        }
    }
    Json reply = Json::object({{"getItem", changedItems(c)}, {"maillist", listLetters(c)}});
    // Counts what is left after the filter above. For a single letter the reply names the type,
    // and for anything but an item getItem becomes the amount instead of the changed items.
    if (keys.size() == 1) {
        reply.set("itemType", Json::list({codeOf(gift.type)}));
        if (gift.type != RewardType::Item) {
            reply.set("getItem", Json::list({gift.amount}));
        }
    } else if (!c.account.mail.empty()) {
        reply.set("msg", c.message("mail.stays"));
    }
    return reply.set("personal", personal(c));
}

void sendVeteranMail(Context& c) {
    // C++ wants designated fields in the order of their declaration, so argument has to stay
    // before gift and subject_type.
    const Letter letters[] = {
        {.subject = "mail.rank",
         .argument = "3",
         .gift = {RewardType::Honor, 150},
         .subject_type = kThirdRank},
        {.subject = "mail.rank",
         .argument = "2",
         .gift = {RewardType::Ruby, 30},
         .subject_type = kSecondRank},
        {.subject = "mail.rank",
         .argument = "1",
         .gift = {RewardType::Ruby, 50},
         .subject_type = kFirstRank},
        {.subject = "mail.found",
         .gift = {RewardType::Item, 2, kSweepTicket},
         .subject_type = kExploration},
        {.subject = "mail.rest", .gift = {RewardType::Ap, 20}, .subject_type = kAp},
    };
    for (const Letter& letter : letters) {
        sendMail(c, letter);
    }
}

}  // namespace

void addMailArea(Areas& areas) {
    areas.on("/game/mail/", listLetters);
    areas.on("/game/mail/getMail_new", receive);
    areas.onVeteran.push_back(sendVeteranMail);
}

}  // namespace brimhold::standin
