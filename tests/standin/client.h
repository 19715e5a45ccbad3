// Fixtures that start the stand-in and talk to it over HTTP, as the client would.
#pragma once

#include <gtest/gtest.h>

#include "core/settings.h"
#include "core/storage/files.h"
#include "standin/area.h"
#include "standin/server.h"

namespace brimhold::standin {

// The server's clock stands still at noon, UTC, of some Wednesday.
inline constexpr ServerSeconds kNoon = 1'800'446'400;

struct RawReply {
    int status = 0;  // 0 when the connection broke
    std::string body;
};

RawReply httpGet(const Server& server, const std::string& path);

// Sends a request of the account's player at once. Much faster than over HTTP.
Json play(Context& c, std::string_view path, const std::string& form);

// One player's side of the protocol.
class WireClient {
public:
    explicit WireClient(Server& server);

    // Sends a form with the envelope. Null when no rightly signed reply came.
    Json post(const std::string& path, const std::string& form = {});
    Json logIn();
    // The reply of the login data load, without the game data.
    Json loginData();

    std::string nation = "en";
    std::string user_id = "1234";
    Json p_idx;
    std::string p_idx_hash;
    Settings settings;

private:
    Server& server_;
    Json sequence_;
};

inline bool refused(const Json& reply) {
    return reply["error"].asBool() && !reply["msg"].text().empty();
}

class StandinTest : public testing::Test {
protected:
    // The player is signed in when the test begins; a beginner has the name "Tester".
    explicit StandinTest(AccountKind kind);

    Json post(const std::string& path, const std::string& form = {}) {
        return client.post(path, form);
    }
    // A copy of the account as it is saved.
    Account account();

    files::ScratchFolder folder;
    Server server;
    WireClient client{server};
};

struct Beginner : StandinTest {
    Beginner() : StandinTest(AccountKind::New) {}
};

struct Veteran : StandinTest {
    Veteran() : StandinTest(AccountKind::Veteran) {}
};

}  // namespace brimhold::standin
