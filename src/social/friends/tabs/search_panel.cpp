/*
 * Offers players to befriend on two sub-tabs: recommendations with a nickname search, and friends
 * from the platform. The lists come from the visit and the session, and all rows pass through
 * addRow(), whose request button leads by way of askRequest() to the server and back to
 * requestAnswered(). On the messenger the lists are drawn once, in the constructor; elsewhere
 * open() redraws them at each switch and the platform friends come in pages. An Addressee with a
 * p_idx is a known player, one without is reached by user_id, and that difference steers the
 * button, the question and the handling of the answer.
 */
#include "social/friends/tabs/search_panel.h"

#include "common/widgets/name_field.h"
#include "data/player_data.h"
#include "shell/build.h"
#include "shell/language/texts.h"
#include "shell/net/loading_overlay.h"
#include "shell/net/net.h"
#include "shell/popups/popups.h"
#include "shell/sound/sound.h"
#include "social/friends/messenger.h"
#include "social/friends/tabs/layout.h"
#include "texts/friends.h"

namespace brimhold::social {
namespace {

namespace words = text::friends;

constexpr float kRecommendedTabX = 600;
constexpr float kAppFriendsTabX = 812;
constexpr Point kSearchBox{706, 233};
constexpr Point kField{730, 233};
constexpr Size kFieldSize{280, 52};
constexpr float kListEnd = kRightPanel.bottom - 4;
constexpr Box kRecommendedList = between(kRightPanel, 264, kListEnd);
constexpr int kAppFriendsPerPage = 15;
constexpr Millis kSwitchPause = 200;

// From a row's right edge.
constexpr float kViewButton = 138;
constexpr float kRequestButton = 58;
constexpr float kNameWidth = 168;

}  // namespace

// open() comes last because it touches the tab bar, both sides, the lists and the field, so all of
// them must exist by then.
SearchPanel::SearchPanel(FriendsVisit& visit)
    : Widget(visit.game()), visit_(visit), paging_{.limit = kAppFriendsPerPage} {
    name = "candidates";
    const bool paged = !visit_.onMessenger();
    addPanel(canvas(), kRightPanel);
    subTabs_ = add<TabBar<SubTab>>(game_, [this](SubTab subTab) { tabClick(subTab); });
    subTabs_->addTab(SubTab::Recommended, {kRecommendedTabX, kHeadingY},
                     pictureTab("images/menu/tab_recommend_friends_02.png",
                                "images/menu/tab_recommend_friends.png"));
    // Without this tab the app friends' side is still built below, since open() sets its
    // visibility in any case.
    if (paged || game_.build.isPlatformMarket()) {
        subTabs_->addTab(SubTab::AppFriends, {kAppFriendsTabX, kHeadingY},
                         pictureTab("images/menu/tab_ruvoz_friends_02.png",
                                    "images/menu/tab_ruvoz_friends_.png"));
    }

    recommendedSide_ = canvas().group();
    addSearchField();
    recommended_ = recommendedSide_->add<FriendRows>(game_, kRecommendedList, "recommended",
                                                     words::kNobodyHere);
    // Takes the same box as the recommendations; showFound() keeps exactly one of the two visible.
    found_ =
        recommendedSide_->add<FriendRows>(game_, kRecommendedList, "found", words::kNobodyHere);

    appFriendsSide_ = canvas().group();
    appFriends_ = appFriendsSide_->add<FriendRows>(
        game_, between(kRightPanel, kBelowHeading, paged ? kAbovePager : kListEnd), "app_friends",
        words::kNoAppFriends);
    if (paged) {
        pager_ = addFriendsPager(appFriendsSide_, [this](int step) { turnPage(step); });
    } else {
        // Drawn here because open() returns early on the messenger and would never fill these
        // lists.
        drawRecommend(*recommended_, visit_.recommendList);
        drawAppFriends(game_.session.ruvozInfo.appFriends);
    }
    open(SubTab::Recommended);
}

void SearchPanel::addSearchField() {
    recommendedSide_.image("images/layer/box_find_friends.png", kSearchBox);
    // field_ is still empty when this is made; it is read through `this` at submission, after the
    // assignment below.
    const auto submitted = [this] {
        field_->blur();
        search();
    };
    field_ = addNameField(recommendedSide_, {.position = kField,
                                             .size = kFieldSize,
                                             .fontSize = text_size::kLabel,
                                             .placeholder = words::kSearchHint,
                                             .onSubmit = submitted,
                                             .name = "search_field"});
}

// Outside the messenger the overlay covers the switch for 200 ms. The timer runs in the visit's
// scope and captures the game, not the panel, so hiding the overlay does not depend on the panel
// still being there.
void SearchPanel::tabClick(SubTab subTab) {
    if (!visit_.onMessenger()) {
        game_.loadingOverlay.show();
        visit_.scope().after(kSwitchPause, [&game = game_] { game.loadingOverlay.hide(); });
    }
    open(subTab);
}

// Any search result is put away at a switch. On the messenger the typed text and the rows stay as
// they were; elsewhere the field is emptied and the opened list is drawn anew, which picks up
// requests made since.
void SearchPanel::open(SubTab subTab) {
    subTabs_->markOpen(subTab);
    recommendedSide_->visible = subTab == SubTab::Recommended;
    appFriendsSide_->visible = subTab == SubTab::AppFriends;
    showFound(false);
    field_->blur();
    if (visit_.onMessenger()) {
        return;
    }
    field_->setText({});
    if (subTab == SubTab::Recommended) {
        drawRecommend(*recommended_, visit_.recommendList);
    } else {
        // Step 0 turns no page; it takes the usual path to recount the friends and draw.
        turnPage(0);
    }
}

void SearchPanel::showFound(bool shown) {
    found_->visible = shown;
    recommended_->visible = !shown;
}

void SearchPanel::drawRecommend(FriendRows& rows, const std::vector<Stranger>& players) {
    rows.reset();
    // Copied on purpose: outside the messenger an empty name or picture is filled from the
    // platform's fields for display, and the visit's list must not change with it.
    for (Stranger player : players) {
        if (!visit_.onMessenger() && player.p_username.empty()) {
            player.p_username = player.nickname;
        }
        if (!visit_.onMessenger() && player.p_thumb_url.empty()) {
            player.p_thumb_url = player.profile_image_url;
        }
        const PlatformFriend* person = game_.session.ruvozInfo.findAppFriend(player.p_user_id);
        addRow(rows,
               {.name = player.p_username,
                .picture = recommendedPicture(player, person),
                .nameWidth = kNameWidth},
               {.p_idx = player.p_idx, .user_id = player.user_id});
    }
}

// The total is taken afresh each time because the session's list may have changed. With 15 to a
// page, 31 friends need three pages, the last holding one.
void SearchPanel::turnPage(int step) {
    const std::vector<PlatformFriend>& people = game_.session.ruvozInfo.appFriends;
    paging_.total = static_cast<int>(people.size());
    if (paging_.turn(step)) {
        pager_->show(paging_.nowPage, paging_.pages());
        drawAppFriends(paging_.of(people));
    }
}

void SearchPanel::drawAppFriends(std::span<const PlatformFriend> people) {
    appFriends_->reset();
    for (const PlatformFriend& person : people) {
        // This filter works on a page already cut out, so a page can show fewer than 15 rows when
        // some of its people are friends already.
        const bool anonymous = visit_.onMessenger() && person.hashed_user_id.empty();
        if (!anonymous && !isFriendOnPlatform(game_.session.gameFriends, person.user_id)) {
            addRow(*appFriends_,
                   {.name = person.nickname,
                    .picture = person.profile_image_url,
                    .nameWidth = kNameWidth},
                   {.user_id = person.user_id});
        }
    }
}

// `to` comes by value so that `remember` can be set here for every caller.
void SearchPanel::addRow(FriendRows& rows, const RowLook& look, Addressee to) {
    to.remember = !visit_.onMessenger();
    const FriendRow row = rows.addRow(look);
    const auto entry = std::make_shared<Entry>(Entry{.to = to, .name = look.name, .row = row});
    // Added before the check below, so a player who has already been asked can still be viewed.
    entry->viewButton = rows.addViewButton(row, kViewButton, to.p_idx, to.user_id, look.name);

    const std::vector<std::string>& asked = game_.session.fr_request;
    // fr_request holds the user ids already asked. Such a row is drawn grey and without a request
    // button, which keeps the mark across redraws.
    if (to.remember && std::ranges::find(asked, to.user_id) != asked.end()) {
        row.greyOut();
        return;
    }
    const Point at = row.fromRight(kRequestButton);
    Handle<Node> face;
    if (visit_.onMessenger() && !to.p_idx) {
        face = row.image("images/button/button_request.png", at);
    } else {
        face =
            row.labelledButton({.face = "button_94x43_green", .text = words::kAsk, .size = 20}, at);
    }
    entry->requestButton = rows.arm(face, "request", [this, entry] { askRequest(entry); });
}

// A full list is checked first, then whether this player is a friend already. The second check
// needs a p_idx; rows without one were compared with the friends when they were drawn.
void SearchPanel::askRequest(const EntryRef& entry) {
    const std::vector<GameFriend>& friends = game_.session.gameFriends;
    if (isFull(friends)) {
        const auto lines = visit_.onMessenger()
                               ? std::span<const TextId>(words::kMessengerListIsFull)
                               : words::kListIsFull;
        game_.popups.notice(visit_.sentence(lines, std::to_string(friends.size())));
        return;
    }
    if (entry->to.p_idx && holdsPlayer(friends, *entry->to.p_idx)) {
        game_.popups.notice(words::kNoNeedToAsk);
        return;
    }
    game_.popups.confirm(
        scope(), visit_.sentence(questionFor(entry->to), entry->name), [this, entry] {
            requestFriend(game_, scope(), entry->to, [this, entry](const StateReply& reply) {
                requestAnswered(*entry, reply);
            });
        });
}

// For a known player the messenger gets all the lines, and sentence() merges the first two;
// elsewhere the first line is dropped. A text of three lines would thus give two paragraphs in
// both cases.
std::span<const TextId> SearchPanel::questionFor(const Addressee& to) const {
    if (!to.p_idx) {
        return canMessage(game_, to.user_id) ? words::kAskRequestWithMessage
                                             : words::kAskRequestWithoutMessage;
    }
    return std::span(words::kAskRequest).subspan(visit_.onMessenger() ? 0 : 1);
}

// The messenger has its own handling for people without a p_idx. For the others the row closes if
// the request stands, and the message is shown whatever the outcome.
void SearchPanel::requestAnswered(Entry& entry, const StateReply& reply) {
    if (visit_.onMessenger() && !entry.to.p_idx) {
        messengerRequestAnswered(entry, reply);
        return;
    }
    if (reply.requestStands()) {
        entry.requestButton.remove();
        entry.row.greyOut();
        game_.sound.ePlay("select");
    }
    showMsg(game_, reply);
}

// Two conditions apart: the buttons go whenever the request stands, but the platform message is
// sent only if this very request succeeded and the person can be messaged. A failure without a
// message passes silently.
void SearchPanel::messengerRequestAnswered(Entry& entry, const StateReply& reply) {
    if (reply.requestStands()) {
        entry.viewButton.remove();
        entry.requestButton.remove();
    }
    if (reply.done()) {
        if (canMessage(game_, entry.to.user_id)) {
            sendRuvozTalk(game_, visit_.scope(), Talk::FriendRequest, entry.to.user_id);
        }
        game_.sound.ePlay("select");
    } else if (reply.hasMessage()) {
        showMsg(game_, reply);
        game_.sound.ePlay("Error");
    }
}

// The cheap answers come first: an empty field does nothing, and the player's own name or, outside
// the messenger, that of a friend is answered without asking the server.
void SearchPanel::search() {
    const std::string wanted = field_->text();
    const std::vector<GameFriend>& friends = game_.session.gameFriends;
    if (wanted.empty()) {
        return;
    }
    if (wanted == game_.data.player->p_username) {
        game_.popups.notice(words::kThatIsYou);
    } else if (!visit_.onMessenger() &&
               std::ranges::find(friends, wanted, &GameFriend::p_username) != friends.end()) {
        searchFailed(words::kAlreadyFriends);
    } else {
        api::searchFriend(game_, scope(), wanted,
                          {[this](const SearchReply& reply) { okInput(reply); },
                           {.onRefused = [this](const std::string& msg) { searchFailed(msg); }}});
    }
}

// The result holds one player or none. With none, the empty found list still replaces the
// recommendations, so the player sees that the search has ended.
void SearchPanel::okInput(const SearchReply& reply) {
    std::vector<Stranger> found;
    if (reply.friendInfo) {
        // The thumbnail is deciphered in the copy inside the vector, before the row that shows it
        // is drawn.
        game_.net.decipherThumbnail(found.emplace_back(*reply.friendInfo));
    }
    drawRecommend(*found_, found);
    showFound(true);
}

// On the messenger the recommendations return and the typed text stays for correction; elsewhere
// the field is emptied and the visible list is left alone.
void SearchPanel::searchFailed(const Words& msg) {
    if (visit_.onMessenger()) {
        showFound(false);
    } else {
        field_->setText({});
    }
    game_.popups.notice(msg);
}

}  // namespace brimhold::social
