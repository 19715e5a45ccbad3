// The friend requests that other players have sent, each to be accepted or refused.
#pragma once

#include "social/friends/friend_rows.h"
#include "social/friends/visit.h"

namespace brimhold::social {

class RequestPanel : public Widget {
public:
    explicit RequestPanel(FriendsVisit& visit);

private:
    struct Entry {
        Stranger player;
        FriendRow row;
        Handle<Node> acceptButton;
        Handle<Node> refuseButton;
    };
    using EntryRef = std::shared_ptr<Entry>;

    void showCount();
    void drawRequestList();
    void addRow(const Stranger& player);
    void askAccept(const EntryRef& entry);
    void askRefuse(const EntryRef& entry);
    void settle(Entry& entry, std::string_view sound);
    void answered(const StateReply& reply);

    FriendsVisit& visit_;
    int recommandCount_;  // of the requests that wait
    Handle<Text> count_;
    Handle<FriendRows> rows_;
};

}  // namespace brimhold::social
