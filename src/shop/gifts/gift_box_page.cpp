/*
 * Shows the mailbox page by page and receives mails singly or together. Lists from opening, paging
 * and receiving all pass through take(), which settles the page number and has the pictures
 * fetched before showList() draws. list_ changes only at that last step, so the tiles, the pager
 * and the page named in requests agree. A receipt ends in received(), which shows the result and
 * then renews the list.
 */
#include "shop/gifts/gift_box_page.h"

#include <fmt/core.h>

#include "common/widgets/press.h"
#include "data/player_data.h"
#include "shell/net/art_download.h"
#include "shell/popups/popups.h"
#include "shop/gifts/gift_banner.h"
#include "shop/gifts/mail_tile.h"
#include "texts/gift_box.h"

namespace brimhold::shop {
namespace {

namespace words = text::gift_box;

constexpr Point kNote{480, 104};
constexpr float kNoteWidth = 480;
constexpr Point kCount{806, 102};
constexpr Box kList{44, 140, 916, 540};
// The list measures 872 by 400, so the well stands out by 6 on each side.
constexpr Size kWellSize{884, 412};
// Two lanes take 2 * 425 = 850 of the list's 872.
constexpr Size kTilePitch{425, 120};
// Counted from the list's own corner, not the window's: 436 is half of its width of 872.
constexpr Point kNoLetters{436, 90};

constexpr float kFooterY = 578;
constexpr Point kPager{400, kFooterY};
constexpr Point kReceiveAll{826, kFooterY};

constexpr float kPressedScale = 1.5F;

std::vector<ArtFile> subjectArt(const MailList& list) {
    std::vector<ArtFile> files;
    for (const Mail& mail : list.mail) {
        // Mails without a picture of their own ask for no download.
        if (!mail.subject_img.empty()) {
            files.push_back({mail.subject_img, "raid"});
        }
    }
    return files;
}

}  // namespace

void GiftBoxPage::create() {
    const Canvas window = addWindow({.titleImage = "images/menu/title_giftBox.png", .dim = 0.5F});
    window.text(words::kLetterText, kNote,
                {.size = 18, .fill = palette::kMuted, .maxWidth = kNoteWidth});
    window.image("images/icon/btn_back.png", kCount);
    count_ = window.text({}, kCount, {.size = 24, .bold = true, .name = "count"});
    window.image("images/layer/win_in.png", kList.center(), {.size = kWellSize});
    tiles_ = window->add<TapList>(
        game_, TapListOptions{.area = kList, .pitch = kTilePitch, .lanes = 2, .scrollBar = true});
    addFooter(window);
    // Used in place of load(1) because it also puts the count into the player's record.
    api::openMailbox(game_, scope(), [this](const MailList& reply) { take(reply, 1); });
}

void GiftBoxPage::addFooter(const Canvas& window) {
    // Each button has its picture, its offset from the middle and its step: the outer ones move
    // five pages, the inner ones one.
    const PagerStyle style{.buttons = {{"images/icon/button_left_02.png", -160, -5},
                                       {"images/icon/button_left_01.png", -96, -1},
                                       {"images/icon/button_right_01.png", 96, 1},
                                       {"images/icon/button_right_02.png", 160, 5}}};
    pager_ = window->add<Pager>(
        game_, kPager, [this](int step) { turn(step); }, style);
    // Stands for an empty mailbox until the first reply.
    pager_->show(1, 1);
    window.labelledButton({.text = words::kAllreceive}, kReceiveAll, [this] { receiveAll(); },
                          {.name = "receive_all"});
}

void GiftBoxPage::turn(int step) {
    // With no more mails than fit on one page, the buttons do nothing and send no request.
    if (list_.count > kMailsOnPage) {
        load(turnPage(list_, step));
    }
}

void GiftBoxPage::load(int page) {
    api::mailList(game_, scope(), page, [this, page](const MailList& reply) { take(reply, page); });
}

void GiftBoxPage::take(MailList list, int page) {
    list.page = std::max(1, page);
    const int lastPage = lastFilledPage(list);
    // Receiving the last mails of a page can leave it empty. If page 3 comes back empty and 2 is
    // the last filled one, page 2 is loaded and nothing is drawn yet. With no mails left at all,
    // the number is just set back, without another request.
    if (list.mail.empty() && list.page > lastPage) {
        if (list.count > 0) {
            load(lastPage);
            return;
        }
        list.page = lastPage;
    }
    // The action works on its own copy, so list_ and the tiles keep the former page until the
    // pictures have been dealt with.
    downLoadImage(game_, scope(), {.images = subjectArt(list), .action = [this, list] {
                                       list_ = list;
                                       showList();
                                   }});
}

void GiftBoxPage::showList() {
    count_->setText(fmt::format("{} / {}", list_.count, kMailboxSize));
    tiles_->clear();
    for (const Mail& mail : list_.mail) {
        addTile(mail);
    }
    if (list_.mail.empty()) {
        tiles_->content().text(words::kNoletter, kNoLetters, {.size = 26, .fill = palette::kMuted});
    }
    tiles_->scrollTo(0);
    // An empty mailbox may have a total of 0, but the pager still shows one page.
    pager_->show(list_.page, std::max(1, list_.total));
}

void GiftBoxPage::addTile(const Mail& mail) {
    const Handle<Image> button = addMailTile(tiles_->addCell(), mail);
    bounceOnPress(game_, scope(), button, kPressedScale);
    tiles_->onTap(button, [this, mail] { receive(mail); });
}

void GiftBoxPage::receive(const Mail& mail) {
    // Only items need room in the bag; gold and the like can be received while it is full.
    if (mail.gift_type == RewardType::Item && game_.data.items.isBagFull()) {
        game_.popups.notice(words::kInventoryFull);
        return;
    }
    api::getMail(game_, scope(), mail, list_.page,
                 [this, mail](const MailReply& reply) { received(reply, {mail}); });
}

void GiftBoxPage::receiveAll() {
    if (list_.mail.empty()) {
        return;
    }
    // Picks what fits into the room left. The page is known to hold mails here, so an empty choice
    // means that the bag stands in the way.
    const std::vector<Mail> mails = receivable(list_.mail, game_.data.items.bagRoom());
    if (mails.empty()) {
        game_.popups.notice(words::kInventoryFull);
        return;
    }
    api::getMails(game_, scope(), mails, list_.page,
                  [this, mails](const MailReply& reply) { received(reply, mails); });
}

void GiftBoxPage::received(const MailReply& reply, const std::vector<Mail>& mails) {
    if (reply.refused()) {
        game_.popups.notice(reply.reason());
        // A refusal may come after part of the gifts was handed over. The shown page is then out
        // of date and is loaded again; otherwise it stays.
        if (reply.bringsAnything()) {
            load(list_.page);
        }
        return;
    }
    // Takes away a strip that is still showing, so that two quick receipts don't lie over each
    // other.
    banner_.remove();
    if (!reply.itemType.empty()) {
        // front() needs at least one mail, which both callers ensure: receive() passes exactly one
        // and receiveAll() returns early on none.
        banner_ = showGiftBanner(canvas(), reply, mails.front().gift_amount);
    } else if (reply.msg.empty()) {
        const bool withGold = std::ranges::count(mails, RewardType::Gold, &Mail::gift_type) > 0;
        banner_ = showAllReceivedBanner(canvas(), withGold);
    } else {
        game_.popups.notice(reply.msg);
    }
    // A reply that carries the new page saves a request. take() may still move to an earlier page
    // if this one has run empty.
    if (reply.maillist) {
        take(*reply.maillist, reply.maillist->page);
    } else {
        load(list_.page);
    }
}

}  // namespace brimhold::shop
