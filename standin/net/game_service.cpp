/*
 * Takes a request through lock, clock, signature check and transaction to its endpoint. answer()
 * turns whatever goes wrong into a reply the client can show, while carryOut() finds or makes the
 * account, brings it up to the present, runs the handler and saves. withAccount() takes the same
 * path for work that comes from outside a request. The clock, the random numbers and the last
 * player are shared by all requests and guarded by one mutex.
 */
#include "standin/net/game_service.h"

#include <random>

#include "core/crypto.h"
#include "core/log.h"

namespace brimhold::standin {
namespace {

// The two kinds use other numbers, so that a client sees a change of kind as a change of player.
constexpr int kFirstBeginner = 1;
constexpr int kFirstVeteran = 5001;

// The friend screens read `state` where the others read `error`.
Json refusal(std::string_view message) {
    return Json::object({{"error", true}, {"state", 0}, {"msg", message}});
}

Json protocolError(std::string_view message) {
    return Json::object({{"_error_", 1}, {"msg", message}});
}

// Tells the player why nothing could be saved.
std::string_view messageFor(SqlError::Cause cause) {
    switch (cause) {
        case SqlError::Cause::Unwritable:
            return "diskFull";
        case SqlError::Cause::InUse:
            return "savedGameInUse";
        default:
            return "serverFault";
    }
}

// Each kind has its own file, so changing the option and changing it back finds the earlier game
// again.
SavedGames openGames(const ServerOptions& options) {
    const bool isBeginner = options.account == AccountKind::New;
    const auto file = options.dataDir / (isBeginner ? "new.sqlite" : "veteran.sqlite");
    try {
        return {file, isBeginner ? kFirstBeginner : kFirstVeteran};
    } catch (const SqlError& error) {
        throw std::runtime_error(
            fmt::format("cannot open the saved game {}: {}", file.string(), error.what()));
    }
}

}  // namespace

// The clock is read from the saved games, so `games_` has to stay declared before `clock_`.
GameService::GameService(const World& world, const ServerOptions& options)
    : world_(world),
      kind_(options.account),
      games_(openGames(options)),
      clock_(games_.clock()),
      random_(options.seed ? *options.seed : Random::freshSeed()) {}

Json GameService::answer(const GameRequest& request) {
    const std::lock_guard lock(mutex_);
    const Areas::Endpoint* endpoint = world_.areas.find(request.path);
    readDate(request.date, endpoint && endpoint->access == Access::Anyone);
    // Stands in until the player is known: it serves the endpoints open to anyone and words the
    // messages of failures.
    Account nobody;
    Context stranger(world_, nobody, Form(request.body), random_, clock_);
    if (!request.isSigned || !endpoint) {
        log::warn("stand-in: {} {}", request.path, endpoint ? "is wrongly signed" : "is unknown");
        return protocolError(stranger.message("badRequest"));
    }
    Json reply;
    try {
        // An exception leaves this block before commit(), so a new account, a raised counter and a
        // half-done change all go together.
        Transaction transaction(games_.database());
        reply = carryOut(*endpoint, request, stranger);
        transaction.commit();
    } catch (const Refusal& refused) {
        reply = refusal(refused.what());
    } catch (const BadRequest& error) {
        log::warn("stand-in: {}: {}", request.path, error.what());
        reply = refusal(stranger.message("badRequest"));
    } catch (const SqlError& error) {
        log::error("stand-in: {} was not saved: {}", request.path, error.what());
        reply = refusal(stranger.message(messageFor(error.cause)));
    } catch (const std::exception& error) {
        log::error("stand-in: {} failed: {}", request.path, error.what());
        reply = refusal(stranger.message("serverFault"));
    }
    if (!reply.has("error")) {
        reply.set("error", false);
    }
    // Added after carryOut(), so a remembered reply, which was stored without a number, goes out
    // again under a new one.
    reply.set("_seq_", games_.takeSequenceNumber());
    return reply;
}

Json GameService::carryOut(const Areas::Endpoint& endpoint, const GameRequest& request,
                           Context& stranger) {
    const Form& form = stranger.form;
    if (request.refuse) {
        stranger.refuse("refused");
    }
    if (endpoint.access == Access::Anyone) {
        return endpoint.handler(stranger);
    }
    // Every reply raises `_seq_`, so a body that comes twice is a retry after a lost reply.
    const std::string digest = sha1Hex(request.path + "?" + request.body);
    const bool mayBeRepeated = endpoint.access == Access::Player && form.has("_seq_");
    if (auto earlier = mayBeRepeated ? games_.recall(digest) : std::nullopt) {
        return std::move(*earlier);
    }
    auto account = endpoint.access == Access::Player ? playerOf(form) : signIn(form);
    // Only playerOf() comes back empty. The client is told to sign in again, and nothing has been
    // changed yet.
    if (!account) {
        return Json::object({{"session_error", true}, {"msg", stranger.message("signInAgain")}});
    }
    letTimePass(*account);
    Context c(world_, *account, form, random_, clock_);
    Json reply = endpoint.handler(c);
    c.storeStates();
    lastPlayer_ = account->p_idx;
    // save() stands first because `||` would skip it after a true left side. A withdrawal counts
    // as a change even when the stored state is the same.
    const bool changed = games_.save(*account) || account->withdrawn;
    if (account->withdrawn) {
        games_.remove(account->p_idx);
    }
    // A request that changed nothing writes neither the clock nor its reply. If it comes again, it
    // can simply run again.
    if (changed) {
        games_.save(clock_);
    }
    if (changed && mayBeRepeated) {
        games_.remember(digest, reply);
    }
    return reply;
}

// Runs `work` on the last player served since the start, or else on the account with the highest
// p_idx. If there is none, or the last player has withdrawn, a new account is made. The lock is
// held while `work` runs, so it must not call back into answer() or withAccount(), which would
// wait forever.
void GameService::withAccount(ServerSeconds date, const std::function<void(Context&)>& work) {
    const std::lock_guard lock(mutex_);
    readDate(date, false);
    Transaction transaction(games_.database());
    auto account = lastPlayer_ != 0 ? games_.find(lastPlayer_) : games_.latest();
    if (!account) {
        account = createAccount();
    }
    letTimePass(*account);
    run({work}, *account);
    games_.save(*account);
    games_.save(clock_);
    transaction.commit();
    lastPlayer_ = account->p_idx;
}

// The client asks for the time before anyone has signed in, and then counts on by itself.
void GameService::readDate(ServerSeconds date, bool beginsVisit) {
    // `lastPlayer_` stays 0 until an account has been served, so the dates before that are
    // followed as well.
    if (beginsVisit || lastPlayer_ == 0) {
        clock_.follow(date);
    } else {
        clock_.runOn(date);
    }
}

std::optional<Account> GameService::playerOf(const Form& form) {
    // A missing p_idx becomes 0, which no account has, since numbering begins at 1 or 5001. A
    // wrong hash gives the same result as an unknown player.
    auto account = games_.find(form.integer("p_idx", 0));
    if (!account || account->p_idx_hash != form.text("p_idx_hash", "")) {
        return std::nullopt;
    }
    return account;
}

Account GameService::signIn(const Form& form) {
    const std::string user_id = form.text(form.has("user_id") ? "user_id" : "deviceID");
    if (user_id.empty()) {
        throw BadRequest("the request names no user");
    }
    if (auto known = games_.findUser(user_id)) {
        return std::move(*known);
    }
    // An account without a user is one that a test has prepared.
    auto prepared = games_.findUser("");
    // withAccount() saves such an account with an empty user. The first unknown user to sign in
    // takes it over, and the next one gets a new account.
    Account account = prepared ? std::move(*prepared) : createAccount();
    account.user_id = user_id;
    return account;
}

// The account exists only in memory until the caller saves it. A veteran goes through the
// beginner's steps first, then its own.
Account GameService::createAccount() {
    Account account{.p_idx = games_.takeIdx(),
                    .p_idx_hash = randomSecret(kDigestLength),
                    .createdAt = clock_.now};
    run(world_.areas.onBeginner, account);
    if (kind_ == AccountKind::Veteran) {
        run(world_.areas.onVeteran, account);
    }
    return account;
}

void GameService::letTimePass(Account& account) {
    account.ap.growUntil(clock_.now);
    account.bp.growUntil(clock_.now);
    const int today = dayOf(clock_.date);
    // exchange() stores today and returns the day before it, so the steps run once per change of
    // day, not once per day missed: going from day 10 to day 13 runs them once.
    if (std::exchange(account.day, today) != today) {
        run(world_.areas.onNewDay, account);
    }
}

// The steps share one Context, so a later step sees what an earlier one did, and the states are
// stored once after the last.
void GameService::run(const std::vector<Areas::Step>& steps, Account& account) {
    Context c(world_, account, {}, random_, clock_);
    for (const Areas::Step& step : steps) {
        step(c);
    }
    c.storeStates();
}

std::string randomSecret(std::size_t length) {
    constexpr std::string_view kLetters =
        "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz";
    // Not the game's Random: a seed in the options makes that one repeatable, and these secrets
    // must differ all the same.
    std::random_device source;
    std::string secret;
    while (secret.size() < length) {
        secret += kLetters[source() % kLetters.size()];
    }
    return secret;
}

}  // namespace brimhold::standin
