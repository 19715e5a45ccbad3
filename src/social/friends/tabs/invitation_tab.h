// Inviting friends from the platform who do not play yet, and what that earns.
#pragma once

#include "common/widgets/pager.h"
#include "social/friends/friend_rows.h"
#include "social/friends/visit.h"

namespace brimhold {
class Emitter;
}

namespace brimhold::social {

// What the two editions share: the event board, the count, the rows and the server's answer.
class InvitationTab : public Widget {
protected:
    struct Entry {
        PlatformFriend person;
        std::string logKey;
        FriendRow row;
        Handle<Node> inviteButton;
    };
    using EntryRef = std::shared_ptr<Entry>;

    InvitationTab(FriendsVisit& visit, float listEnd);

    EntryRef addRow(const PlatformFriend& person, std::string logKey);
    // Makes `face` the row's button, which hides for as long as the cooldown runs.
    void setInviteButton(const EntryRef& entry, const Handle<Node>& face);
    void confirm(std::span<const TextId> question, const Entry& entry, Action ok);
    // Tells the server of an invitation. The result may be called after this tab has gone.
    std::function<void(Invitation)> reporterFor(const EntryRef& entry);

    virtual void askInvite(const EntryRef& entry) = 0;
    virtual void milestoneReached(int /*milestone*/) {}

    FriendsVisit& visit_;
    Handle<FriendRows> rows_;

private:
    void showCount();
    void showCooldown(const Entry& entry);
    void answered(const Entry& entry, const InviteReply& reply);

    int invitations_;
    Handle<Text> count_;
};

// The Facebook friends, a page at a time.
class FacebookInvitationTab : public InvitationTab {
public:
    FacebookInvitationTab(FriendsVisit& visit, Action fetchFriends);

private:
    void pagingFc(int step);
    void setInvateFriends();
    void askInvite(const EntryRef& entry) override;

    std::vector<PlatformFriend> people_;
    Paging paging_;
    Handle<Pager> pager_;
};

// All the messenger friends, and a glow on the next milestone. The log must have been loaded.
class MessengerInvitationTab : public InvitationTab {
public:
    explicit MessengerInvitationTab(FriendsVisit& visit);

private:
    void drawInviteList();
    void setInviteRewardFx(int milestone);
    void askInvite(const EntryRef& entry) override;
    void milestoneReached(int milestone) override;

    Handle<Emitter> inviteFx_;
};

}  // namespace brimhold::social
