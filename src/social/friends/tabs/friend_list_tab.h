// The player's friends: when they were last seen, gifts of BP, their heroes, and parting from them.
#pragma once

#include "common/widgets/countdowns.h"
#include "social/friends/friend_rows.h"
#include "social/friends/visit.h"

namespace brimhold::social {

// Lists the player's friends and lets the player send them BP or remove them. The constructor
// prepares the frame and the figures, and drawList fills in the rows; call it again whenever the
// session's friends change. The visit is held by reference and must outlive the tab.
class FriendListTab : public Widget {
public:
    explicit FriendListTab(FriendsVisit& visit);

    void drawList();

private:
    // Shared by a row's callbacks through EntryRef, so it lasts beyond addRow while a popup or a
    // request is pending.
    struct Entry {
        GameFriend player;
        FriendRow row;
        Handle<Node> giftButton;
        Handle<Text> countdown;
        Handle<Node> deleteButton;
    };
    using EntryRef = std::shared_ptr<Entry>;

    void refreshCurFriendsText();
    void refreshSendBpRemainText();
    void addRow(const GameFriend& player);
    void addLastLogin(const FriendRow& row, const GameFriend& player);
    void awaitNextGift(const Entry& entry, std::int64_t end);

    void askSendBp(const EntryRef& entry);
    void giftAnswered(Entry& entry, const GiftReply& reply, bool withMessage);
    void askDelete(const EntryRef& entry);
    void deleteAnswered(Entry& entry, const StateReply& reply);

    FriendsVisit& visit_;
    Canvas friendCount_;
    Canvas giftsLeft_;
    Handle<Image> watermark_;
    Handle<FriendRows> rows_;
    Countdowns countdowns_;
};

}  // namespace brimhold::social
