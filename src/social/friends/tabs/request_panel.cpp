/*
 * Lists the requests waiting in the visit and lets the player accept or refuse them. A click leads
 * through a confirmation to the server; a successful answer goes through settle(), which closes
 * the row and takes the player off the visit's list, and then answered(), which updates the count
 * and, outside the messenger, redraws the list. The visit is held by reference and must outlive
 * the panel.
 */
#include "social/friends/tabs/request_panel.h"

#include <fmt/core.h>

#include "shell/language/texts.h"
#include "shell/popups/popups.h"
#include "shell/sound/sound.h"
#include "social/friends/tabs/layout.h"
#include "texts/friends.h"

namespace brimhold::social {
namespace {

namespace words = text::friends;

constexpr Box kList = between(kLeftPanel, kBelowHeading, kLeftPanel.bottom - 4);
constexpr float kNameWidth = 166;

// From a row's right edge.
constexpr float kViewButton = 142;
constexpr float kAcceptButton = 88;
constexpr float kRefuseButton = 34;

}  // namespace

// The count starts from the list's size and is then kept by hand: answered() lowers it, and
// redrawing the rows does not touch it.
RequestPanel::RequestPanel(FriendsVisit& visit)
    : Widget(visit.game()),
      visit_(visit),
      recommandCount_(static_cast<int>(visit.requestList.size())) {
    name = "requests";
    addPanel(canvas(), kLeftPanel);
    count_ = addHeading(canvas(), kLeftPanel, {});
    rows_ = add<FriendRows>(game_, kList, "request_list", words::kNoRequests);
    showCount();
    drawRequestList();
}

void RequestPanel::showCount() {
    count_->setText(fmt::format("{}  {}{}", game_.texts(words::kRequestsToMe), recommandCount_,
                                game_.texts(words::kPeople)));
}

void RequestPanel::drawRequestList() {
    rows_->reset();
    for (const Stranger& player : visit_.requestList) {
        addRow(player);
    }
}

void RequestPanel::addRow(const Stranger& player) {
    const FriendRow row =
        rows_->addRow({.name = shownName(game_, player),
                       .picture = friendPicture(player, appFriendRecord(game_, player)),
                       .nameWidth = kNameWidth});
    // Shared by the callbacks of both buttons. They are created before the handles are filled in,
    // and sharing lets either one find and remove both buttons later.
    const auto entry = std::make_shared<Entry>(Entry{.player = player, .row = row});
    rows_->addViewButton(row, kViewButton, player.p_idx, {}, player.p_username);
    // A player with p_del set can be refused but not accepted, so acceptButton stays an empty
    // handle.
    if (!player.p_del) {
        entry->acceptButton =
            rows_->addIconButton(row, "images/button/friend_b_accept.png", kAcceptButton, "accept",
                                 [this, entry] { askAccept(entry); });
    }
    entry->refuseButton =
        rows_->addIconButton(row, "images/button/friend_b_refuse.png", kRefuseButton, "refuse",
                             [this, entry] { askRefuse(entry); });
}

// Both checks look at the friends as they are at the click, not as they were when the row was
// drawn. If either fails, nothing is sent.
void RequestPanel::askAccept(const EntryRef& entry) {
    const std::vector<GameFriend>& friends = game_.session.gameFriends;
    if (isFull(friends)) {
        // sentence() joins the first two lines on the messenger, so two lines make one paragraph
        // there, while three stay three elsewhere.
        const auto lines = std::span(words::kListIsFull).first(visit_.onMessenger() ? 2 : 3);
        game_.popups.notice(visit_.sentence(lines, std::to_string(friends.size())));
        return;
    }
    if (holdsPlayer(friends, entry->player.p_idx)) {
        game_.popups.notice(words::kAlreadyFriends);
        return;
    }
    const auto question = visit_.sentence(words::kAskAccept, entry->player.p_username);
    game_.popups.confirm(scope(), question, [this, entry] {
        // Marked before the request leaves rather than on its answer, so that the mark does not
        // depend on an answer arriving.
        visit_.markStale();
        api::acceptRequest(game_, scope(), entry->player.p_idx,
                           [this, entry](const AcceptReply& reply) {
                               // settle() has to come before answered(): it takes the player off
                               // requestList, from which answered() may redraw the rows.
                               if (reply.done() && reply.friendInfo) {
                                   settle(*entry, "select");
                               }
                               answered(reply);
                           });
    });
}

// The question has two paragraphs: the name set between the first two parts, then the third part
// filled with the name.
void RequestPanel::askRefuse(const EntryRef& entry) {
    const Texts& texts = game_.texts;
    const std::string& player = entry->player.p_username;
    const auto& parts = words::kAskRefuse;
    const std::vector<std::string> question{joinAround(texts(parts[0]), player, texts(parts[1])),
                                            texts(parts[2], player)};
    game_.popups.confirm(scope(), question, [this, entry] {
        visit_.markStale();
        api::deleteRequest(game_, scope(), entry->player.p_idx,
                           [this, entry](const StateReply& reply) {
                               if (reply.done()) {
                                   settle(*entry, "Menu_x");
                               }
                               answered(reply);
                           });
    });
}

// The entry holds its own copy of the player, so it stays usable after the player has left
// requestList. The view button is left in place.
void RequestPanel::settle(Entry& entry, std::string_view sound) {
    entry.acceptButton.remove();
    entry.refuseButton.remove();
    entry.row.greyOut();
    removePlayer(visit_.requestList, entry.player.p_idx);
    game_.sound.ePlay(sound);
}

// Runs for refused answers too: the count changes only on success, but a message and a new request
// count are passed on either way.
void RequestPanel::answered(const StateReply& reply) {
    if (reply.done()) {
        --recommandCount_;
        showCount();
    }
    showMsg(game_, reply);
    if (reply.requestCount) {
        visit_.onRequestCount.emit(*reply.requestCount);
    }
    // On the messenger a settled row stays, greyed out, until the next load.
    if (!visit_.onMessenger()) {
        drawRequestList();
    }
}

}  // namespace brimhold::social
