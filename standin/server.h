// The local stand-in for the game, content and chat servers, as the programs and tests start it.
#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace brimhold {
class Json;
}

namespace brimhold::standin {

struct Account;
struct Context;

// What a guest becomes at the first login.
enum class AccountKind { New, Veteran };

// The kind that "new" or "veteran" names.
std::optional<AccountKind> accountKindNamed(std::string_view name);

// The ways in which a reply can go wrong.
enum class Spoil {
    Refuse,     // {"error": true, "msg": ...}, and nothing is done; 404 for a file
    Drop,       // the request is carried out, but the connection closes without a reply
    Garble,     // the request is carried out, but the reply does not match its digest
    ErrorPage,  // status 500 with a page of HTML, and nothing is done
    Slow,       // the reply comes nearly half a second late, in real time
    HalfFile,   // the connection closes after half of the announced bytes
};

struct Dialect {
    std::function<std::string(const std::string& form)> request;
    std::function<void(Json& reply)> reply;
};

struct ServerOptions {
    std::filesystem::path dataDir;  // made when missing; holds the saved games and client.toml
    int port = 0;                   // 0 takes any free one
    AccountKind account = AccountKind::Veteran;
    std::optional<std::uint64_t> seed;  // of drops and rolls; none: different at each start
    std::filesystem::path cdnDir;       // empty: the build's cdn folder
    std::filesystem::path resourceDir;  // written to client.toml; empty: the build's assets folder
    bool chat = true;                   // false: the login reply names no chat server
};

// Listens on loopback from construction to destruction, on threads of its own. Every method may be
// called from any thread.
class Server {
public:
    // Returns when requests are answered and client.toml is written. Throws std::runtime_error.
    explicit Server(ServerOptions options);
    ~Server();
    Server(const Server&) = delete;
    Server& operator=(const Server&) = delete;

    int port() const;
    int chatPort() const;
    std::string url() const;                     // "http://127.0.0.1:PORT"
    std::filesystem::path clientConfig() const;  // DATA/client.toml

    // The clock, in seconds since 1970. It starts at the machine's date and runs until setTime
    // stops it at a value.
    std::int64_t time() const;
    void setTime(std::int64_t seconds);
    void advanceTime(std::int64_t seconds);

    // Spoils the next `times` replies of a path: an endpoint ("/game/login") or a file. A path that
    // ends in '*' stands for all that begin so.
    void spoil(std::string path, Spoil how, int times = 1);
    // Lets `edit` change the next reply of an endpoint before it is signed.
    void rewrite(std::string path, std::function<void(Json& reply)> edit);
    // From now on speaks as another server might: `request` translates each form that arrives, and
    // `reply` each answer.
    void speakDialect(Dialect dialect);

    // How many requests of a path have arrived, and the form text of the last one.
    int requestCount(std::string_view path) const;
    std::string lastRequest(std::string_view path) const;

    // Runs `work` on the account that logged in last, and saves what it changed. Before any login
    // it makes the account that the first guest will get. Include "standin/area.h" to use it.
    void withAccount(const std::function<void(Context&)>& work);

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};

}  // namespace brimhold::standin
