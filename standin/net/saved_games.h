// The accounts, and the last replies that changed them, in one SQLite file.
#pragma once

#include <optional>

#include "core/storage/database.h"
#include "standin/game/account.h"
#include "standin/game/game_clock.h"

namespace brimhold::standin {

class SavedGames {
public:
    // The first account gets `firstIdx` as its p_idx.
    SavedGames(const std::filesystem::path& file, int firstIdx);

    Database& database() { return database_; }

    std::optional<Account> find(int p_idx);
    std::optional<Account> findUser(const std::string& user_id);
    // The account that was made last.
    std::optional<Account> latest();
    // A p_idx that no account has ever had.
    int takeIdx();
    // True when the account differs from what was stored.
    bool save(const Account& account);
    void remove(int p_idx);

    GameClock clock();
    void save(const GameClock& clock);

    // A number that rises with every call, over restarts too. It needs no disk.
    std::int64_t takeSequenceNumber() { return ++sequence_; }

    void remember(const std::string& requestDigest, const Json& reply);
    std::optional<Json> recall(const std::string& requestDigest);

private:
    std::int64_t advance(std::string_view counter, int first);
    // 0 before it is first set.
    std::int64_t value(std::string_view counter);
    void set(std::string_view counter, std::int64_t value);

    Database database_;
    int firstIdx_;
    std::int64_t sequence_ = 0;
};

}  // namespace brimhold::standin
