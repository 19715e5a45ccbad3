/*
 * Lays out a column of text labels whose actions call the bridge, open a friend list or leave for
 * the logo page, and shows or hides them as answers come in. A successful init reveals login; a
 * login fills the session and reveals logout, friends and terms; a logout turns that back. In the
 * friend list a touch passes two places: the line records its friend in params_.selected, then the
 * list's listener decides whether the touch was a tap and opens the invite box for that friend.
 */
#include "legacy/screens/trials/bridge_board_page.h"

#include <fmt/core.h>

#include "common/widgets/press.h"
#include "engine/input/touch.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/net/session.h"
#include "shell/routes/login.h"

namespace brimhold::legacy {
namespace {

constexpr float kLabelSize = 25;
constexpr Point kFirstLabel{150, 90};
constexpr float kLabelPitch = 66;

constexpr Box kList = Box::at({380, 130}, {500, 400});
constexpr float kListFriction = 0.972F;
constexpr float kLineSize = 20;
constexpr float kLinePitch = 40;
constexpr float kLineIndent = 20;
constexpr Point kCloseLabel{830, 90};
// A release that has travelled further was a drag.
constexpr Point kTapReach{80, 10};

constexpr Size kInviteBox{420, 200};
constexpr Point kInviteQuestion{0, -40};
constexpr Point kInviteYes{-70, 44};
constexpr Point kInviteNo{70, 44};

constexpr int kTestFriends = 5;

// In the same size in every language.
Handle<Text> addPlainText(const Canvas& parent, const std::string& text, Point at, float size,
                          Align align = Align::Center) {
    // The size is divided by the language's scale in advance, to cancel it: at a scale of 0.8, a
    // size of 25 is handed over as 31.25.
    return parent.text(
        text, at, {.size = size / parent.game().texts.scale(), .align = align, .systemFont = true});
}

Handle<Text> addLabel(const Canvas& parent, const std::string& text, Point at, Action action) {
    const auto label = addPlainText(parent, text, at, kLabelSize);
    onRelease(*label, std::move(action));
    return label;
}

std::vector<PlatformFriend> testFriends() {
    std::vector<PlatformFriend> friends;
    for (int number = 1; number <= kTestFriends; ++number) {
        friends.push_back({.user_id = "1234567",
                           .nickname = fmt::format("{}aaaaaa", number),
                           .profile_image_url = "https://example.org/default_avatar.png",
                           .hashed_user_id = "N/A",
                           .service = "facebook"});
    }
    return friends;
}

}  // namespace

void BridgeBoardPage::create() {
    // Drops what an earlier visit or login left in the session, the friends in notAppFriends
    // included.
    game_.session.ruvozInfo = {};
    // The labels must exist before the lines below, which set their visibility through the handles
    // stored here.
    addLabels();
    showSignedIn(false);
    // showSignedIn(false) has just made login visible, so it is hidden again until startPlatform()
    // succeeds. The next line also has to follow that call, as it lets an emulCheck build show
    // friends without a sign-in.
    login_->visible = false;
    friends_->visible = game_.build.emulCheck;
}

// Without a bridge its operations do nothing and never answer.
void BridgeBoardPage::addLabels() {
    int row = 0;
    const auto add = [&](const std::string& text, Action action) {
        // The order of the add calls sets the places: the first label stands at y 90, the second
        // at 156 and the eighth at 552. A call put in between moves all later labels down.
        return addLabel(canvas(), text, kFirstLabel + Point{0, kLabelPitch * row++},
                        std::move(action));
    };
    init_ = add("init", [this] { startPlatform(); });
    login_ = add("login", [this] { signIn(); });
    logout_ = add("logout", [this] { signOut(); });
    friends_ = add("friends", [this] { openFriendList(); });
    terms_ = add("snsShow", [this] { game_.bridge.snsShow("terms"); });
    add("login\n(guest)", [this] {
        game_.bridge.zellGuestChange(scope(),
                                     [this](const BridgeEvent& event) { chooseAccount(event); });
    });
    add("zellSelectUser", [this] {
        game_.bridge.zellInvate(scope(), {.service = "1", .target = "2", .message = "msg........."},
                                [](const BridgeEvent&) {});
    });
    add("logo", [this] { game_.navigation.gotoS(route::Logo{}); });
}

void BridgeBoardPage::startPlatform() {
    game_.bridge.showActiveUser(scope(), PlatformServer::Test, [this](const BridgeEvent& event) {
        if (event.succeeded()) {
            init_->visible = false;
            login_->visible = true;
        }
    });
}

void BridgeBoardPage::signIn() {
    game_.bridge.zellLogin(scope(), [this](BridgeEvent event) {
        if (!event.succeeded()) {
            return;
        }
        // The token is taken from myInfo, and without myInfo the id is cleared. The handler takes
        // its event by value because it changes it here before storing it.
        event.pushRegistrationID =
            event.myInfo ? std::optional(event.myInfo->pushToken) : std::nullopt;
        game_.session.storePlatformInfo(event);
        // Read back from ruvozInfo, so it has to come after the event has been stored.
        game_.session.isGuest = game_.session.ruvozInfo.myInfo.isGuest;
        showSignedIn(true);
    });
}

void BridgeBoardPage::signOut() {
    game_.bridge.logout(scope(), [this](const BridgeEvent& event) {
        if (event.succeeded()) {
            showSignedIn(false);
        }
    });
}

// init_ is left alone here, so once startPlatform() has hidden it, signing in and out does not
// bring it back.
void BridgeBoardPage::showSignedIn(bool signedIn) {
    login_->visible = !signedIn;
    logout_->visible = friends_->visible = terms_->visible = signedIn;
}

void BridgeBoardPage::chooseAccount(const BridgeEvent& event) {
    // Only this state calls for a choice; any other ends the exchange. The answer to
    // zellSelectUser comes back into this method, so the question is put again for as long as the
    // answer reports the same state.
    if (event.state != BridgeEvent::kBothAccountsUsed) {
        return;
    }
    // Only the two vids come from the event; the names and levels are fixed samples.
    game_.bridge.zellSelectUser(scope(),
                                {.used = {.vid = event.usedVid, .name = "aaa", .level = 10},
                                 .current = {.vid = event.currentVid, .name = "bbb", .level = 5}},
                                [this](const BridgeEvent& answer) { chooseAccount(answer); });
}

void BridgeBoardPage::openFriendList() {
    // A reference into the session, so test friends filled in here are still there when the list
    // is opened again.
    std::vector<PlatformFriend>& people = game_.session.ruvozInfo.notAppFriends;
    if (people.empty()) {
        people = testFriends();
    }
    // Takes away a list that is still open, so pressing friends twice does not leave two on top of
    // each other.
    friendList_.remove();
    friendList_ = canvas().group({}, "friend_list");
    const auto list =
        friendList_.scrollView({.area = kList,
                                .padding = kLinePitch,
                                .friction = kListFriction,
                                .listener = [this](const Touch& touch) { listTouched(touch); }});
    const Canvas lines = friendList_.on(list->content());
    float y = 0;
    for (const PlatformFriend& person : people) {
        y += kLinePitch;
        addPlainText(lines, person.nickname + "::" + person.user_id, {kLineIndent, y}, kLineSize,
                     Align::Left)
            ->onTouch([this, person](const Touch&) {
                *params_.selected = person;
                // The touch is not claimed by the line, because the list still has to scroll with
                // it and pass it on to listTouched().
                return false;
            });
    }
    addLabel(friendList_, "close", kCloseLabel, [this] { friendList_.remove(); });
}

void BridgeBoardPage::listTouched(const Touch& touch) {
    const Point travel = touch.travel();
    // The reach is wide across and narrow along the scrolling direction: a release 60 across and 5
    // down is a tap, while one 15 straight down is a drag.
    const bool isTap = std::abs(travel.x) <= kTapReach.x && std::abs(travel.y) <= kTapReach.y;
    // selected is still empty if no line has been touched, and is tested before it is opened up in
    // the call below.
    if (touch.ended() && isTap && *params_.selected) {
        openInviteBox(**params_.selected);
    }
}

void BridgeBoardPage::openInviteBox(const PlatformFriend& person) {
    const Canvas box = canvas().group(kList.center(), "invite_box");
    box.dim(0);
    box.rect({}, kInviteBox, palette::kPanel, {.strokeWidth = 2});
    addPlainText(box, person.nickname + "보냄??", kInviteQuestion, kLabelSize);

    // box is const, and a plain capture would keep it so. The init-capture makes a copy that
    // remove() can change inside the mutable lambda.
    const Action close = [box = box]() mutable { box.remove(); };
    // Facebook friends are addressed by facebookId, others by user_id. The values are copied now,
    // since person refers to params_.selected, which a later touch can overwrite.
    const PlatformInvitation invitation{
        .service = person.service,
        .target = person.service == "facebook" ? person.facebookId : person.user_id};
    addLabel(box, "Y", kInviteYes, [this, invitation, close] {
        game_.bridge.zellInvate(scope(), invitation, [close](const BridgeEvent& event) {
            // A failed invitation leaves the box open, so Y can be pressed again or X used to
            // close it.
            if (event.succeeded()) {
                close();
            }
        });
    });
    addLabel(box, "X", kInviteNo, close);
}

}  // namespace brimhold::legacy
