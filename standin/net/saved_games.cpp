/*
 * Keeps each account as JSON text in a row of its own, beside a short memory of replies and a
 * table of named counters. Only the constructor opens a transaction; the other methods write
 * within the caller's, so that account, clock and remembered reply are stored together or not at
 * all. Numbers for accounts and for starts both come from advance().
 */
#include "standin/net/saved_games.h"

#include "core/fields.h"

namespace brimhold::standin {
namespace {

constexpr int kRememberedReplies = 32;
// More than the server answers between two starts.
constexpr std::int64_t kSequenceNumbersOfAStart = 1'000'000'000;

// A null value means that no row was found. Text that is not JSON makes value() throw rather than
// pass for a missing account.
std::optional<Account> accountOf(const Json& text) {
    if (text.isNull()) {
        return std::nullopt;
    }
    return fromJson<Account>(Json::parse(text.text()).value());
}

}  // namespace

SavedGames::SavedGames(const std::filesystem::path& file, int firstIdx)
    : database_(Database::open(file)), firstIdx_(firstIdx) {
    Transaction transaction(database_);
    database_.execute(R"(
        CREATE TABLE IF NOT EXISTS accounts (p_idx INTEGER PRIMARY KEY, user_id TEXT, state TEXT);
        CREATE TABLE IF NOT EXISTS replies (id INTEGER PRIMARY KEY, request TEXT, reply TEXT);
        CREATE TABLE IF NOT EXISTS counters (name TEXT PRIMARY KEY, value INTEGER);
    )");
    // The first start counts from 1,000,000,000 and the third from 3,000,000,000, so numbers of a
    // later start lie above the earlier ones although only the start is written to disk.
    sequence_ = advance("starts", 1) * kSequenceNumbersOfAStart;
    transaction.commit();
}

std::optional<Account> SavedGames::find(int p_idx) {
    return accountOf(database_.queryValue("SELECT state FROM accounts WHERE p_idx = ?", {p_idx}));
}

std::optional<Account> SavedGames::findUser(const std::string& user_id) {
    return accountOf(
        database_.queryValue("SELECT state FROM accounts WHERE user_id = ?", {user_id}));
}

std::optional<Account> SavedGames::latest() {
    return accountOf(database_.queryValue("SELECT state FROM accounts ORDER BY p_idx DESC"));
}

// The counter is kept apart from the accounts, so removing the newest account does not free its
// number.
int SavedGames::takeIdx() {
    return static_cast<int>(advance("p_idx", firstIdx_));
}

// When the stored state is the same, the WHERE skips the update, no row counts as changed, and the
// result is false.
bool SavedGames::save(const Account& account) {
    return database_.run(
               "INSERT INTO accounts VALUES (?1, ?2, ?3) "
               "ON CONFLICT DO UPDATE SET user_id = ?2, state = ?3 WHERE state != ?3",
               {account.p_idx, account.user_id, toJson(account).dump()}) > 0;
}

void SavedGames::remove(int p_idx) {
    database_.run("DELETE FROM accounts WHERE p_idx = ?", {p_idx});
}

GameClock SavedGames::clock() {
    // Before the game had a clock of its own it went by the PC's date, which may have lain far
    // ahead. It goes on from there, or else whatever was under way would take until that date.
    ServerSeconds lastPlayed = 0;
    if (const auto account = latest()) {
        // The moment the present wait began: with `nextAt` 1300 and an interval of 300 it is 1000.
        // An item dated 1200 would raise the result to 1200.
        lastPlayed = account->ap.nextAt - account->ap.interval;
        for (const OwnedItem& item : account->items) {
            lastPlayed = std::max(lastPlayed, item.update_date);
        }
    }
    return {.now = std::max(value("gameTime"), lastPlayed), .date = value("date")};
}

void SavedGames::save(const GameClock& clock) {
    set("gameTime", clock.now);
    set("date", clock.date);
}

void SavedGames::remember(const std::string& requestDigest, const Json& reply) {
    database_.run("INSERT INTO replies (request, reply) VALUES (?, ?)",
                  {requestDigest, reply.dump()});
    // After the insert of id 40, ids up to 8 go and 9 to 40 stay, which makes 32.
    database_.run("DELETE FROM replies WHERE id <= ?",
                  {database_.lastInsertedId() - kRememberedReplies});
}

std::optional<Json> SavedGames::recall(const std::string& requestDigest) {
    const Json reply =
        database_.queryValue("SELECT reply FROM replies WHERE request = ?", {requestDigest});
    return reply.isNull() ? std::nullopt : Json::parse(reply.text());
}

// The first call stores `first` itself and later ones add 1, so a counter begun at 5001 gives
// 5001, 5002, 5003.
std::int64_t SavedGames::advance(std::string_view counter, int first) {
    database_.run("INSERT INTO counters VALUES (?, ?) ON CONFLICT DO UPDATE SET value = value + 1",
                  {counter, first});
    return value(counter);
}

std::int64_t SavedGames::value(std::string_view counter) {
    return database_.queryValue("SELECT value FROM counters WHERE name = ?", {counter}).asInt64();
}

void SavedGames::set(std::string_view counter, std::int64_t value) {
    database_.run("INSERT INTO counters VALUES (?1, ?2) ON CONFLICT DO UPDATE SET value = ?2",
                  {counter, value});
}

}  // namespace brimhold::standin
