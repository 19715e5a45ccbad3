// Friends: requests, gifts of BP and invitations.
#include "standin/area.h"

namespace brimhold::standin {
namespace {

constexpr int kMostFriends = 30;
constexpr int kRecommendations = 8;
constexpr int kWaitingRequests = 3;
constexpr int kGiftsEachDay = 20;
constexpr int kInvitationsEachDay = 30;
constexpr std::size_t kSendersEachDay = 3;
constexpr ServerSeconds kGiftCooldown = 4 * 3600;
constexpr ServerSeconds kInvitationCooldown = 30 * 24 * 3600;
constexpr Goods kThanks{RewardType::Friendship, 10};

constexpr int kDone = 1;
constexpr int kAlreadyRequested = 3;

struct Circle {
    static constexpr auto kName = "friends";
    std::vector<int> requests;  // who would like to be the player's friend
    // Stays filled until `answerRequests` empties it, the next time the player opens the list of
    // friends.
    std::vector<int> asked;     // whom the player has asked
    int giftsToday = 0;
    int invitations = 0;
    int invitationsToday = 0;
    // When each invited id may be invited again, by the `target_uid` that the client sent.
    std::map<std::string, ServerSeconds> invitedUntil;
    ServerSeconds lastInvitation = 0;
    int recommendations = 0;
    int prizesTaken = 0;
    BRIMHOLD_FIELDS(requests, asked, giftsToday, invitations, invitationsToday, invitedUntil,
                    lastInvitation, recommendations, prizesTaken)
};

bool holds(const std::vector<int>& players, int p_idx) {
    return std::ranges::find(players, p_idx) != players.end();
}

// The pointer leads into `friends`, so it must not be used after a friend has been added or
// removed.
Friendship* findFriend(Context& c, int p_idx) {
    const auto found = std::ranges::find(c.account.friends, p_idx, &Friendship::p_idx);
    return found == c.account.friends.end() ? nullptr : &*found;
}

Friendship& friendOfForm(Context& c) {
    Friendship* friendship = findFriend(c, c.form.integer("fr_p_idx"));
    if (friendship == nullptr) {
        c.refuse("friend.notFriend");
    }
    return *friendship;
}

bool hasRoom(const Context& c) {
    return std::ssize(c.account.friends) < kMostFriends;
}

void requireRoomFor(Context& c, int p_idx) {
    if (findFriend(c, p_idx) != nullptr) {
        c.refuse("friend.already");
    }
    if (!hasRoom(c)) {
        c.refuse("friend.full");
    }
}

// Makes no checks of its own: callers see to it that there is room and that the player is not a
// friend yet. Dropping the request here also covers a player who had asked and was asked in turn.
void befriend(Context& c, int p_idx) {
    c.account.friends.push_back({.p_idx = p_idx});
    std::erase(c.state<Circle>().requests, p_idx);
    count(c, Deed::FriendAdded);
}

// The client remembers whom it has asked by `user_id`.
Json playerRow(const Context& c, int p_idx) {
    Json row = wire(c, Friendship{.p_idx = p_idx});
    const std::string user_id = row["p_user_id"].asText();
    row.set("user_id", user_id);
    return row;
}

Json playerRows(const Context& c, const std::vector<int>& players) {
    Json rows = Json::list();
    for (const int p_idx : players) {
        rows.push(playerRow(c, p_idx));
    }
    return rows;
}

// Up to `number` players with whom the player has nothing going on, other ones each day.
std::vector<int> strangers(Context& c, int number) {
    const Circle& circle = c.state<Circle>();
    std::vector<int> players;
    for (const ComputerPlayer& player : computerPlayers(c)) {
        if (findFriend(c, player.p_idx) == nullptr && !holds(circle.requests, player.p_idx) &&
            !holds(circle.asked, player.p_idx)) {
            players.push_back(player.p_idx);
        }
    }
    // Seeded with the day, so the same candidates give the same choice however often the list is
    // opened.
    Random chance(c.today());
    // `number` must not be negative, as even an empty list would then be too long.
    // `receiveRequests` meets this, since it never fills the list beyond three.
    while (std::ssize(players) > number) {
        // The braces make a copy of the chosen number. Erasing shifts the elements, so a reference
        // into `players` could change its value halfway.
        std::erase(players, int{chance.pick(players)});
    }
    return players;
}

void receiveRequests(Context& c) {
    std::vector<int>& requests = c.state<Circle>().requests;
    // Tops the list up to three: with one request waiting, two players are added. `strangers`
    // returns a list of its own, so adding to `requests` does not disturb the loop.
    for (const int p_idx : strangers(c, kWaitingRequests - static_cast<int>(requests.size()))) {
        requests.push_back(p_idx);
    }
}

// Computer players have said yes by the time that the player looks again.
void answerRequests(Context& c) {
    // The exchange empties `asked` before the answers are handled. A player for whom there is no
    // room left is dropped from it too, and can be asked again.
    for (const int p_idx : std::exchange(c.state<Circle>().asked, {})) {
        if (hasRoom(c) && findFriend(c, p_idx) == nullptr) {
            befriend(c, p_idx);
        }
    }
}

Json withRequestCount(Context& c) {
    return Json::object({{"state", kDone}, {"requestCount", c.state<Circle>().requests.size()}});
}

// Those who can be sent BP now come first.
Json friendRows(const Context& c) {
    // Sorts a copy, so the stored order of friends stays as it is. With `std::greater`, true comes
    // before false, and the stable sort keeps the order within both groups.
    std::vector<Friendship> friends = c.account.friends;
    std::ranges::stable_sort(friends, std::greater(),
                             [&c](const Friendship& one) { return one.bp_cooltime_at <= c.now; });
    return wire(c, friends);
}

Json getRequestInfo(Context& c) {
    // Comes first, so that the new friends are in the list below and no longer among the requests
    // or recommendations.
    answerRequests(c);
    return withRequestCount(c).merge(
        Json::object({{"gameFriends", friendRows(c)},
                      {"requestList", playerRows(c, c.state<Circle>().requests)},
                      {"recommendList", playerRows(c, strangers(c, kRecommendations))},
                      {"serverTime", c.now}}));
}

Json sendBp(Context& c) {
    Friendship& friendship = friendOfForm(c);
    if (friendship.bp_cooltime_at > c.now) {
        c.refuse("friend.giftTooSoon");
    }
    // Raised before the comparison, so the twentieth gift of the day passes and the next is
    // refused. This limit holds for all friends together, and the cooldown for each one.
    if (++c.state<Circle>().giftsToday > kGiftsEachDay) {
        c.refuse("friend.noGiftsLeft");
    }
    friendship.bp_cooltime_at = c.now + kGiftCooldown;
    grant(c, kThanks);
    count(c, Deed::BpSent);

    // Read after the grant and the count, so the points and the gifts left are the new ones.
    // `addPersonalFields` supplies `p_bp_rem` and `p_bp_reset`.
    const Json me = personal(c);
    Json reply =
        Json::object({{"state", kDone}, {"cooltime", kGiftCooldown}, {"serverTime", c.now}});
    for (const char* field : {"p_s_point", "p_bp_rem", "p_bp_reset", "chkMission"}) {
        reply.set(field, me[field]);
    }
    return reply;
}

Json deleteFriend(Context& c) {
    // Copied out, because the friendship that it belongs to is erased on the next line.
    const int p_idx = friendOfForm(c).p_idx;
    std::erase_if(c.account.friends, [p_idx](const Friendship& one) { return one.p_idx == p_idx; });
    return Json::object({{"state", kDone}, {"fr_p_idx", p_idx}});
}

int takeRequest(Context& c) {
    const int p_idx = c.form.integer("fr_p_idx");
    // `std::erase` returns how many entries it removed, so one call both looks for the request and
    // takes it away.
    if (std::erase(c.state<Circle>().requests, p_idx) == 0) {
        c.refuse("friend.noRequest");
    }
    return p_idx;
}

Json acceptRequest(Context& c) {
    const int p_idx = takeRequest(c);
    requireRoomFor(c, p_idx);
    befriend(c, p_idx);
    return withRequestCount(c).merge(
        Json::object({{"friendInfo", playerRow(c, p_idx)},
                      {"msg", c.message("friend.accepted", computerPlayer(c, p_idx).p_username)}}));
}

Json deleteRequest(Context& c) {
    takeRequest(c);
    return withRequestCount(c);
}

// Asking changes no friendship yet: it enters the player in `asked`, and `answerRequests` makes
// the friendship later. Asking the same player again before that is answered with a state of its
// own rather than refused.
Json requestFriend(Context& c) {
    const ComputerPlayer player = c.form.has("fr_p_idx")
                                      ? computerPlayer(c, c.form.integer("fr_p_idx"))
                                      : computerPlayerNamed(c, c.form.text("fr_p_user_id"));
    requireRoomFor(c, player.p_idx);
    std::vector<int>& asked = c.state<Circle>().asked;
    if (holds(asked, player.p_idx)) {
        return Json::object({{"state", kAlreadyRequested},
                             {"msg", c.message("friend.askedBefore", player.p_username)}});
    }
    asked.push_back(player.p_idx);
    return Json::object({{"state", kDone}, {"msg", c.message("friend.asked", player.p_username)}});
}

Json searchFriend(Context& c) {
    const ComputerPlayer player = computerPlayerNamed(c, c.form.text("search_name"));
    return Json::object({{"friendInfo", playerRow(c, player.p_idx)}});
}

std::vector<const Row*> prizesOf(const Context& c, std::string_view event) {
    return c.tables["FriendPrize"].where(
        [event](const Row& row) { return row.text("event") == event; });
}

Goods goodsOf(const Row& prize) {
    return {RewardType(prize.integer("type")), prize.integer("amount")};
}

Json getInvitationLog(Context& c) {
    const Circle& circle = c.state<Circle>();
    Json reply =
        Json::object({{"state", kDone},
                      {"serverTime", c.now},
                      {"p_ruvoz_inv_remain", kInvitationsEachDay - circle.invitationsToday}});
    // The logs are left out if the client's copy is newer than the last invitation. Equal times
    // count as out of date, since another invitation may have followed within the same second.
    if (!c.form.has("lastUpdate") || c.form.json("lastUpdate").asInt64() <= circle.lastInvitation) {
        Json logs = Json::list();
        for (const auto& [id, until] : circle.invitedUntil) {
            logs.push(Json::object({{"u", id}, {"t", until}}));
        }
        reply.set("logs", logs);
    }
    return reply;
}

// Counts one more invitation. A prize that falls due with it is paid, and entered in the reply.
void countInvitation(Context& c, Json& reply) {
    ++c.state<Circle>().invitations;
    int milestone = 0;
    for (const Row* prize : prizesOf(c, "invite")) {
        // Counts the rows that are passed over too, so it is the position of the prize among the
        // invitation prizes. If they need 5, 10 and 20, the tenth invitation sends a `reward` of
        // 2.
        ++milestone;
        // Tests for equality, so a prize is paid once, as the count passes it. The count must
        // therefore rise by one at a time, with a call for each step.
        if (prize->integer("needed") != c.state<Circle>().invitations) {
            continue;
        }
        reply.set("reward", milestone);
        if (const int kind = prize->integer("hero"); kind != 0) {
            reply.set("rewardHero", wire(c, addHero(c, kind)));
        } else {
            // The reply has no field for most kinds of reward.
            sendMail(c, {.subject = "friend.milestone", .gift = goodsOf(*prize)});
        }
    }
}

Json invite(Context& c) {
    Circle& circle = c.state<Circle>();
    // Looking up an unknown id adds it with a time of 0, which lets a first invitation through.
    // The reference stays valid in a `std::map`, and the assignment below stores the new time
    // through it.
    ServerSeconds& until = circle.invitedUntil[c.form.text("target_uid")];
    if (until > c.now) {
        c.refuse("friend.invitedBefore");
    }
    if (++circle.invitationsToday > kInvitationsEachDay) {
        c.refuse("friend.noInvitationsLeft");
    }
    until = c.now + kInvitationCooldown;
    circle.lastInvitation = c.now;
    grant(c, kThanks);

    Json reply =
        Json::object({{"state", kDone},
                      {"cooltimeAt", until},
                      {"msg", c.message("friend.invited")},
                      {"p_ruvoz_inv_remain", kInvitationsEachDay - circle.invitationsToday},
                      {"p_s_point", c.account.friendship}});
    countInvitation(c, reply);
    // Set after `countInvitation`, which raises this same counter.
    return reply.set("p_ruvoz_invites", circle.invitations);
}

Json takeRecommenderPrize(Context& c) {
    Circle& circle = c.state<Circle>();
    const auto prizes = prizesOf(c, "recommend");
    const int idx = c.form.within("idx", 1, static_cast<int>(prizes.size()));
    // Prizes are taken in order. With one taken, 1 is refused as taken, 2 is open if there are
    // enough recommendations, and 3 is not open yet. The comparison below also raises the counter,
    // so `prizesTaken` equals `idx` when the prize is granted.
    if (idx <= circle.prizesTaken) {
        c.refuse("alreadyTaken");
    }
    if (idx != ++circle.prizesTaken ||
        circle.recommendations < prizes[idx - 1]->integer("needed")) {
        c.refuse("notOpen");
    }
    grant(c, goodsOf(*prizes[idx - 1]));
    return Json::object({{"msg", c.message("friend.prize")}, {"personal", personal(c)}});
}

void addPersonalFields(Context& c, Json& record) {
    const Circle& circle = c.state<Circle>();
    // What is left today is derived from the counts, so `beginDay` needs no more than to set those
    // to 0.
    record.set("p_bp_rem", kGiftsEachDay - circle.giftsToday)
        .set("p_bp_reset", c.midnight())
        .set("p_ruvoz_invites", circle.invitations)
        .set("p_ruvoz_inv_remain", kInvitationsEachDay - circle.invitationsToday)
        .set("p_recom_num", circle.recommendations)
        .set("p_recom_get_cnt", circle.prizesTaken);
}

void makeVeteran(Context& c) {
    Circle& circle = c.state<Circle>();
    // The first day adds one to each.
    circle.invitations = 18;
    circle.recommendations = 11;
    circle.prizesTaken = 1;
    // Needs at least two friends. The second one shows a gift cooldown with two hours left.
    c.account.friends.at(1).bp_cooltime_at = c.now + kGiftCooldown / 2;
}

// Friends bring friends: one more player comes each day, and names the player as the one who sent
// them. So nobody needs a platform's list of friends for the prizes.
void welcomeNewcomer(Context& c) {
    ++c.state<Circle>().recommendations;
    Json news = Json::object();
    // Raises the same count as the player's own invitations, but not `invitationsToday`, so
    // newcomers take nothing from the daily limit.
    countInvitation(c, news);
    // The hero has already been added by then, and this mail tells of it. `countInvitation` mails
    // prizes of other kinds itself.
    if (news.has("rewardHero")) {
        sendMail(c, {.subject = "friend.heroCame",
                     .argument = news["rewardHero"]["s_name"].asText(),
                     .gift = kThanks});
    }
}

void receiveBp(Context& c) {
    // A copy, so that shuffling and cutting it leaves the stored friends alone. With fewer than
    // three friends, each of them sends BP.
    std::vector<Friendship> senders = c.account.friends;
    c.random.shuffle(senders);
    senders.resize(std::min(senders.size(), kSendersEachDay));
    for (const Friendship& sender : senders) {
        sendMail(c, {.subject = "friend.sentBp",
                     .argument = computerPlayer(c, sender.p_idx).p_username,
                     .gift = {RewardType::Bp, 1}});
    }
}

void beginDay(Context& c) {
    Circle& circle = c.state<Circle>();
    circle.giftsToday = 0;
    circle.invitationsToday = 0;
    receiveRequests(c);
    receiveBp(c);
    // Newcomers are brought by friends, so a player without any gets none.
    if (!c.account.friends.empty()) {
        welcomeNewcomer(c);
    }
}

}  // namespace

// The `Circle` record ties these together: handlers and daily hook change it, and the personal
// record reports its counters. Friendships themselves are kept in `c.account.friends`. They come
// about in `acceptRequest`, or through `requestFriend` followed by `getRequestInfo`; fetching the
// mere count of requests answers none.
void addFriendArea(Areas& areas) {
    areas.on("/game/friend/getRequestInfo", getRequestInfo);
    areas.on("/game/friend/getRequestCount", withRequestCount);
    areas.on("/game/friend/sendBp", sendBp);
    areas.on("/game/friend/deleteFriend", deleteFriend);
    areas.on("/game/friend/acceptRequest", acceptRequest);
    areas.on("/game/friend/deleteRequest", deleteRequest);
    areas.on("/game/friend/requestFriend", requestFriend);
    areas.on("/game/friend/searchFriend", searchFriend);
    areas.on("/game/friend/getRuvozInvLog", getInvitationLog);
    areas.on("/game/friend/setRuvozInvite", invite);
    areas.on("/game/item/recomReward", takeRecommenderPrize);
    areas.onPersonal.emplace_back(addPersonalFields);
    areas.onVeteran.emplace_back(makeVeteran);
    areas.onNewDay.emplace_back(beginDay);
}

}  // namespace brimhold::standin
