// Whom the player could ask for friendship: the recommended, those found by their nickname, and the
// friends from the platform who play.
#pragma once

#include "common/widgets/pager.h"
#include "common/widgets/tab_bar.h"
#include "engine/widgets/text_field.h"
#include "social/friends/friend_rows.h"
#include "social/friends/visit.h"

namespace brimhold::social {

class SearchPanel : public Widget {
public:
    explicit SearchPanel(FriendsVisit& visit);

private:
    enum class SubTab : std::uint8_t { Recommended, AppFriends };

    struct Entry {
        Addressee to;
        std::string name;
        FriendRow row;
        Handle<Node> viewButton;
        Handle<Node> requestButton;
    };
    using EntryRef = std::shared_ptr<Entry>;

    void addSearchField();
    void tabClick(SubTab subTab);
    void open(SubTab subTab);

    void drawRecommend(FriendRows& rows, const std::vector<Stranger>& players);
    // A search result takes the place of the recommendations, which keep their state behind it.
    void showFound(bool shown);
    void turnPage(int step);
    void drawAppFriends(std::span<const PlatformFriend> people);
    void addRow(FriendRows& rows, const RowLook& look, Addressee to);

    void askRequest(const EntryRef& entry);
    std::span<const TextId> questionFor(const Addressee& to) const;
    void requestAnswered(Entry& entry, const StateReply& reply);
    void messengerRequestAnswered(Entry& entry, const StateReply& reply);

    void search();
    void okInput(const SearchReply& reply);
    void searchFailed(const Words& msg);

    FriendsVisit& visit_;
    Handle<TabBar<SubTab>> subTabs_;
    Canvas recommendedSide_;
    Canvas appFriendsSide_;
    Handle<TextField> field_;
    Handle<FriendRows> recommended_;
    Handle<FriendRows> found_;
    Handle<FriendRows> appFriends_;
    Handle<Pager> pager_;
    Paging paging_;
};

}  // namespace brimhold::social
