/*
 * Holds what the friends pages share during a visit: the requests, the recommendations and the
 * invitation log. Loading replaces the two lists, prepares them for display and then runs the
 * caller's next step, while loadIfStale() skips the server if the last load is recent. The log
 * lives in the game data, and invitationLog_ is a working copy that has to be loaded before
 * cooldowns are asked for.
 */
#include "social/friends/visit.h"

#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/net/net.h"
#include "shell/popups/popups.h"
#include "shell/time/server_clock.h"
#include "texts/friends.h"

namespace brimhold::social {
namespace {

// The limit is included: data 20 seconds old still counts as fresh, at 21 it is loaded again.
constexpr std::int64_t kFreshSeconds = 20;

}  // namespace

FriendsVisit::FriendsVisit(Game& game, Scope& scope, Edition edition)
    : game_(game), scope_(scope), edition_(edition) {}

void FriendsVisit::load(Scope& scope, const Action& then) {
    // `asked` is taken when the request leaves, so the time spent waiting counts towards the age
    // of the data.
    const auto take = [this, then, asked = game_.serverClock.t()](const RequestInfoReply& reply) {
        loadedAt_ = asked;
        proccessResponse(reply);
        then();
    };
    // `then` is handed over twice: take runs it after storing the lists, wayOn gets it bare and
    // leaves them as they are.
    api::getRequestInfo(game_, scope, {take, {.wayOn = then}});
}

void FriendsVisit::loadIfStale(Scope& scope, const Action& then) {
    if (loadedAt_ && game_.serverClock.t() - *loadedAt_ <= kFreshSeconds) {
        then();
    } else {
        load(scope, then);
    }
}

void FriendsVisit::proccessResponse(const RequestInfoReply& reply) {
    requestList = reply.requestList;
    recommendList = reply.recommendList;
    for (auto* list : {&requestList, &recommendList}) {
        for (Stranger& player : *list) {
            game_.net.decipherThumbnail(player);
        }
    }
    // Needs the new requestList, so both lists must be filled first.
    thinOutRecommendations(recommendList, game_.session, requestList);
    if (reply.requestCount) {
        onRequestCount.emit(*reply.requestCount);
    }
}

// Outside the messenger a stored log is enough. The messenger always asks the server, passing the
// time of its stored log if it has one.
void FriendsVisit::loadInvitationLog(Scope& scope, const Action& then) {
    const auto stored = readInvitationLog(game_.data);
    if (stored && !onMessenger()) {
        invitationLog_ = *stored;
        then();
        return;
    }
    fetchInvitationLog(scope, stored ? std::optional(stored->lastUpdate) : std::nullopt, then);
}

void FriendsVisit::rebuildInvitationLog() {
    fetchInvitationLog(scope_, std::nullopt, [] {});
}

void FriendsVisit::fetchInvitationLog(Scope& scope, std::optional<std::int64_t> lastUpdate,
                                      const Action& then) {
    const auto take = [this, then](const InviteLogReply& reply) {
        if (!reply.done()) {
            game_.popups.fatal(text::friends::kLogUnavailable);
            return;
        }
        // The reply's logs are not copied here; the log is read back from the game data.
        rereadInvitationLog();
        const auto isOver = [now = game_.serverClock.t()](const auto& entry) {
            return entry.second <= now;
        };
        // Ended cooldowns are dropped only when the reply brought no logs, and the log is written
        // back only if that removed something.
        if (!reply.logs && std::erase_if(invitationLog_.logs, isOver) > 0) {
            writeInvitationLog(game_.data, invitationLog_);
        }
        then();
    };
    api::getRuvozInvLog(game_, scope, lastUpdate, {take, {.wayOn = then}});
}

// Entries hold the time at which a cooldown ends: 1000 gives 60 at 940, and 0 at 1005. An unknown
// id gives 0 as well.
std::int64_t FriendsVisit::invitationCooldown(const std::string& id) const {
    const auto entry = invitationLog_.logs.find(id);
    return entry == invitationLog_.logs.end()
               ? 0
               : std::max<std::int64_t>(entry->second - game_.serverClock.t(), 0);
}

void FriendsVisit::rereadInvitationLog() {
    invitationLog_ = readInvitationLog(game_.data).value_or(InvitationLog());
}

// On the messenger the first two lines become one around the value, so three lines give two
// paragraphs there and three elsewhere.
std::vector<std::string> FriendsVisit::sentence(std::span<const TextId> lines,
                                                const std::string& value) const {
    std::vector<std::string> result;
    if (onMessenger() && lines.size() >= 2) {
        result.push_back(joinAround(game_.texts(lines[0]), value, game_.texts(lines[1])));
        lines = lines.subspan(2);
    }
    for (const TextId line : lines) {
        result.push_back(game_.texts(line, value));
    }
    return result;
}

std::string joinAround(const std::string& before, const std::string& value,
                       const std::string& after) {
    const std::string format = before + after;
    // If filling changes nothing, the text had no place for the value, which is then put between
    // the two parts.
    const std::string filled = fillText(format, value);
    return filled != format ? filled : before + value + after;
}

}  // namespace brimhold::social
