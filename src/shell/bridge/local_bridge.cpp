/*
 * Stands in for the platform with made-up people and answers. An operation that answers calls
 * `begin`, which records its name and takes a state queued by `answerNext`, or else the usual one.
 * The state goes into a `BridgeEvent`, which `answerLater` delivers through the caller's scope
 * instead of inside the call. Two facts last between calls: whether the player is a member,
 * mirrored in the link file, and whether the messenger is signed in, which `checkAuth` reports.
 */
#include "shell/bridge/local_bridge.h"

#include <span>

#include "core/log.h"
#include "core/storage/files.h"
#include "engine/time/scope.h"

namespace brimhold {
namespace {

constexpr std::array kPlayingFriends{"Aldric", "Brenna", "Cedrik"};
constexpr std::array kOtherFriends{"Dara Finch",  "Elio Marsh",  "Freya Holt",  "Gus Arden",
                                   "Hana Vale",   "Ivo Crane",   "Juno Pike",   "Kai Rowan",
                                   "Lena Thorne", "Milo Garner", "Nia Sparrow", "Otto Reed"};
// Ids rise by `kIdStep`: the playing friends get 9001000 to 9003000 and the twelve others 9101000
// to 9112000. The ranges would meet only with more than 100 playing friends.
constexpr int kFirstPlayingFriendId = 9'001'000;
constexpr int kFirstOtherFriendId = 9'101'000;
constexpr int kIdStep = 1000;
// The platform account that a guest finds already in use.
constexpr std::string_view kUsedVid = "9001";

std::vector<PlatformFriend> friendsNamed(std::span<const char* const> names, int firstId) {
    std::vector<PlatformFriend> friends;
    for (const char* name : names) {
        // The size before the push serves as the index, so the third name gets firstId + 2000.
        const std::string id = std::to_string(firstId + kIdStep * static_cast<int>(friends.size()));
        friends.push_back({.user_id = id,
                           .nickname = name,
                           .hashed_user_id = "N/A",
                           .service = "facebook",
                           .facebookId = id,
                           .uid = id,
                           .vid = id});
    }
    return friends;
}

// Without an answer nothing is scheduled, but the arguments have been worked out by then, so the
// call is still recorded and a queued state used up. The closure owns the event, since the
// caller's locals are gone when it runs.
void answerLater(Scope& scope, Bridge::Answer answer, BridgeEvent event) {
    if (answer) {
        scope.after(0, [answer = std::move(answer), event = std::move(event)] { answer(event); });
    }
}

}  // namespace

std::vector<PlatformFriend> sampleAppFriends() {
    return friendsNamed(kPlayingFriends, kFirstPlayingFriendId);
}

std::vector<PlatformFriend> sampleNotAppFriends() {
    return friendsNamed(kOtherFriends, kFirstOtherFriendId);
}

// `member_` is read from the member `linkFile_`, not from the parameter, which has been moved
// from. `linkFile_` therefore has to stay declared before `member_`.
LocalBridge::LocalBridge(int market, std::string userId, std::filesystem::path linkFile)
    : market_(market),
      userId_(std::move(userId)),
      linkFile_(std::move(linkFile)),
      member_(files::exists(linkFile_)) {}

// Only the existence of the file counts, as that is what the constructor looks at. With an empty
// path the membership lives in memory alone.
void LocalBridge::becomeMember(bool member) {
    member_ = member;
    if (linkFile_.empty()) {
        return;
    }
    if (member) {
        files::write(linkFile_, {});
    } else {
        files::remove(linkFile_);
    }
}

// States queue up per operation and are used in order: two failures queued for "login" fail the
// next two logins, and the third succeeds again. The name must be exactly the one passed to
// `begin`; operations that only call `note` use up no states.
void LocalBridge::answerNext(const std::string& operation, int state) {
    nextStates_[operation].push_back(state);
}

void LocalBridge::note(const std::string& operation) {
    log::debug("bridge: {}", operation);
    calls_.push_back(operation);
}

int LocalBridge::begin(const std::string& operation, int usualState) {
    note(operation);
    // The first call of an operation creates its empty queue here, which leads to the usual state.
    std::deque<int>& states = nextStates_[operation];
    if (states.empty()) {
        return usualState;
    }
    const int state = states.front();
    states.pop_front();
    return state;
}

// A state other than success carries no user and no friends. On success the name and `isGuest`
// come from `member_` as it is now, so a change of membership has to come before this call.
BridgeEvent LocalBridge::signInEvent(int state) const {
    if (state != BridgeEvent::kSuccess) {
        return {.state = state};
    }
    return {.state = state,
            .myInfo = PlatformUser{.user_id = userId_,
                                   .did = userId_,
                                   .vid = userId_,
                                   .uid = userId_,
                                   .nickname = member_ ? "member" : "guest",
                                   .hashed_user_id = "N/A",
                                   .isGuest = !member_},
            .macAddress = "02:00:00:00:00:00",
            .appFriends = sampleAppFriends(),
            .friends = sampleNotAppFriends()};
}

bool LocalBridge::copyToClip(const std::string&) {
    // No text is copied; only the outcome is played, and a queued `kFailed` makes it false.
    return begin("copyToClip") == BridgeEvent::kSuccess;
}

void LocalBridge::registerLocalPush(int type, std::int64_t, const std::array<std::string, 3>&) {
    // The type becomes part of the recorded name, as in "registerLocalPush 3".
    note("registerLocalPush " + std::to_string(type));
}

void LocalBridge::unregisterLocalPush(int type) {
    note("unregisterLocalPush " + std::to_string(type));
}

void LocalBridge::showActiveUser(Scope& scope, PlatformServer, Answer answer) {
    answerLater(scope, std::move(answer), {.state = begin("showActiveUser")});
}

void LocalBridge::zellLogin(Scope& scope, Answer answer) {
    answerLater(scope, std::move(answer), signInEvent(begin("zellLogin")));
}

void LocalBridge::zellLoginAsMember(Scope& scope, Answer answer) {
    const int state = begin("zellLoginAsMember");
    // The `or` keeps a member a member when the attempt fails, while a guest stays a guest.
    becomeMember(member_ || state == BridgeEvent::kSuccess);
    answerLater(scope, std::move(answer), signInEvent(state));
}

void LocalBridge::checkAuth(Scope& scope, Answer answer) {
    // Fails until `login` has succeeded, and again after a logout. A queued state goes before
    // either.
    const int usual = messengerSignedIn_ ? BridgeEvent::kSuccess : BridgeEvent::kFailed;
    answerLater(scope, std::move(answer), signInEvent(begin("checkAuth", usual)));
}

void LocalBridge::login(Scope& scope, Answer answer) {
    BridgeEvent event = signInEvent(begin("login"));
    // A failed login also ends an earlier sign-in. The event is examined here because it is moved
    // away below.
    messengerSignedIn_ = event.succeeded();
    if (event.succeeded() && market_ == market::kChinaToken) {
        event.PPToken = userId_;
    }
    answerLater(scope, std::move(answer), std::move(event));
}

void LocalBridge::logout(Scope& scope, Answer answer) {
    const int state = begin("logout");
    // A failed logout leaves everything as it was. A successful one removes the link file too, so
    // the next start is as a guest.
    if (state == BridgeEvent::kSuccess) {
        becomeMember(false);
        messengerSignedIn_ = false;
    }
    answerLater(scope, std::move(answer), {.state = state});
}

void LocalBridge::unregister(Scope& scope, Answer answer) {
    answerLater(scope, std::move(answer), {.state = begin("unregister")});
}

void LocalBridge::zellGuestChange(Scope& scope, Answer answer) {
    const int state = begin("zellGuestChange");
    becomeMember(member_ || state == BridgeEvent::kSuccess);
    // Both ids go along whatever the state. With `kBothAccountsUsed` queued, the player stays a
    // guest and the caller has the two accounts to choose between in `zellSelectUser`.
    answerLater(scope, std::move(answer),
                {.state = state, .currentVid = userId_, .usedVid = std::string(kUsedVid)});
}

void LocalBridge::zellSelectUser(Scope& scope, const AccountChoice& choice, Answer answer) {
    const int state = begin("zellSelectUser");
    becomeMember(member_ || state == BridgeEvent::kSuccess);
    answerLater(scope, std::move(answer),
                {.state = state, .currentVid = choice.current.vid, .usedVid = choice.used.vid});
}

void LocalBridge::resetAU(Scope& scope, Answer answer) {
    answerLater(scope, std::move(answer), {.state = begin("resetAU")});
}

void LocalBridge::getFacebookFr(Scope& scope, Answer answer) {
    answerLater(scope, std::move(answer),
                {.state = begin("getFacebookFr"), .friends = sampleNotAppFriends()});
}

void LocalBridge::zellInvate(Scope& scope, const PlatformInvitation& invitation, Answer answer) {
    answerLater(scope, std::move(answer),
                {.state = begin("zellInvate"), .userid = invitation.target});
}

void LocalBridge::sendRuvozTalk(Scope& scope, const MessengerMessage&, Answer answer) {
    answerLater(scope, std::move(answer), {.state = begin("sendRuvozTalk")});
}

void LocalBridge::pgsLogin(Scope& scope, Answer answer) {
    answerLater(scope, std::move(answer), {.state = begin("pgsLogin")});
}

}  // namespace brimhold
