// Answers the game's requests, one at a time and each in one transaction: finds the account, runs
// the endpoint, and saves what it did or nothing at all.
#pragma once

#include <mutex>

#include "standin/area.h"
#include "standin/net/saved_games.h"
#include "standin/server.h"

namespace brimhold::standin {

struct GameRequest {
    std::string path;
    std::string body;
    ServerSeconds date = 0;  // what the PC's clock shows
    bool isSigned = false;   // its Hash header is right
    bool refuse = false;     // a test asks for a refusal
};

class GameService {
public:
    GameService(const World& world, const ServerOptions& options);

    Json answer(const GameRequest& request);
    void withAccount(ServerSeconds date, const std::function<void(Context&)>& work);

private:
    Json carryOut(const Areas::Endpoint& endpoint, const GameRequest& request, Context& stranger);
    void readDate(ServerSeconds date, bool beginsVisit);
    std::optional<Account> playerOf(const Form& form);
    Account signIn(const Form& form);
    Account createAccount();
    void letTimePass(Account& account);
    void run(const std::vector<Areas::Step>& steps, Account& account);

    const World& world_;
    const AccountKind kind_;
    std::mutex mutex_;
    SavedGames games_;
    GameClock clock_;
    Random random_;
    int lastPlayer_ = 0;
};

// Text that nobody can guess, for salts and keys.
std::string randomSecret(std::size_t length);

}  // namespace brimhold::standin
