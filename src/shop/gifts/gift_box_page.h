// The gift box: the mails of one page at a time, received one by one or all at once.
#pragma once

#include "common/widgets/pager.h"
#include "common/widgets/tap_list.h"
#include "shell/page.h"
#include "shop/api.h"

namespace brimhold::shop {

class GiftBoxPage : public Page {
public:
    using Page::Page;

    void create() override;

private:
    void addFooter(const Canvas& window);
    void turn(int step);
    void load(int page);
    void take(MailList list, int page);
    void showList();
    void addTile(const Mail& mail);

    void receive(const Mail& mail);
    void receiveAll();
    void received(const MailReply& reply, const std::vector<Mail>& mails);

    MailList list_;
    Handle<TapList> tiles_;
    Handle<Text> count_;
    Handle<Pager> pager_;
    Handle<Group> banner_;
};

}  // namespace brimhold::shop
