#include "standin/server.h"

#include <atomic>
#include <chrono>
#include <thread>

#include "core/crypto.h"
#include "core/machine_clock.h"
#include "core/storage/files.h"
#include "core/text/text.h"
#include "standin/folders.h"
#include "standin/net/chat_server.h"
#include "standin/net/client_config.h"
#include "standin/net/game_service.h"
#include "standin/net/interference.h"
#include "standin/net/web_server.h"

namespace brimhold::standin {
namespace {

constexpr int kOk = 200;
constexpr int kNotFound = 404;
constexpr int kServerError = 500;
// Marks that no time has been fixed. Passing it to setTime() therefore lets the clock run again.
constexpr std::int64_t kClockRuns = -1;
constexpr std::chrono::milliseconds kSlowDelay{400};

ServerOptions completed(ServerOptions options) {
    std::filesystem::create_directories(options.dataDir);
    if (options.cdnDir.empty()) {
        options.cdnDir = buildFolder() / "cdn";
    }
    if (options.resourceDir.empty()) {
        options.resourceDir = buildFolder() / "assets";
        // Tests of the server alone do not wait for the content to be built.
        std::filesystem::create_directories(options.resourceDir);
    }
    return options;
}

// Where the client sends a player who wants to review the game or needs a newer one.
constexpr std::string_view kStorePages[] = {"/review", "/b", "/r"};

// Title and text go into the page as they are, so callers may pass markup, as storePage() does.
WebReply webPage(int status, std::string_view title, std::string_view text) {
    return {.status = status,
            .body = fmt::format("<!DOCTYPE html>\n<title>{0}</title>\n<h1>{0}</h1>\n{1}\n", title,
                                text),
            .isPage = true};
}

WebReply errorPage(int status) {
    return webPage(status, fmt::format("Error {}", status), "The server cannot do that just now.");
}

// A browser does not tell the language of the game, so the page speaks all of them.
WebReply storePage(const Tables& tables) {
    const Row& message = *tables["messages/login"].findText("key", "storePage");
    std::string text;
    for (int language = 0; language < kLanguageCount; ++language) {
        text += fmt::format("<p>{}</p>\n", message.text("text", Language(language)));
    }
    return webPage(kOk, "Brimhold", text);
}

// Each step of the path is checked before it is joined to the folder, because `/=` with an
// absolute path would replace the folder altogether. A folder, a missing file and one that cannot
// be read all give 404.
WebReply serveFile(std::filesystem::path file, std::string_view path) {
    for (const std::string& step : split(path, "/")) {
        if (!files::isBareName(step)) {
            return errorPage(kNotFound);
        }
        file /= step;
    }
    auto bytes = std::filesystem::is_regular_file(file) ? files::read(file) : std::nullopt;
    return bytes ? WebReply{.body = std::move(*bytes)} : errorPage(kNotFound);
}

}  // namespace

std::optional<AccountKind> accountKindNamed(std::string_view name) {
    if (name == "new") {
        return AccountKind::New;
    }
    return name == "veteran" ? std::optional(AccountKind::Veteran) : std::nullopt;
}

struct Server::Parts {
    explicit Parts(ServerOptions given) : options(completed(std::move(given))) {
        // Without a chat `tellInChat` is left unset. It is set here in the body, when both `world`
        // and `chat` exist.
        if (chat) {
            world.tellInChat = [this](int p_idx, const Json& message) {
                chat->tell(p_idx, message);
            };
        }
    }

    // The web server's threads use everything else, so they end first.
    ~Parts() { web.reset(); }

    std::int64_t now() const {
        // Read once: if another thread changed it between the comparison and the return, the
        // marker itself could be returned as a time.
        const std::int64_t fixed = stoppedAt;
        return fixed == kClockRuns ? static_cast<std::int64_t>(bootDate + uptime()) : fixed;
    }

    WebReply answer(const WebRequest& request) {
        // Comes before the early returns, so requests answered with an error page are counted too.
        const Interference::Plan plan = interference.take(request.path, request.body);
        // The game never sees this request, so nothing is saved. The spoils further down act on a
        // finished reply, when the game has already done its work, and a client that repeats a
        // dropped request can be given the remembered reply.
        if (plan.spoil == Spoil::ErrorPage) {
            return errorPage(kServerError);
        }
        // A refused POST goes on to the game, which words the refusal itself. A file has no such
        // reply, so it is simply not found.
        if (plan.spoil == Spoil::Refuse && !request.isPost) {
            return errorPage(kNotFound);
        }
        WebReply reply = request.isPost ? answerGame(request, plan) : serve(request.path);
        if (plan.spoil == Spoil::Slow) {
            std::this_thread::sleep_for(kSlowDelay);
        } else if (plan.spoil == Spoil::Drop) {
            reply.bytesSent = 0;
        } else if (plan.spoil == Spoil::HalfFile) {
            // Rounds down: of 1001 bytes, 500 are sent.
            reply.bytesSent = reply.body.size() / 2;
        } else if (plan.spoil == Spoil::Garble) {
            std::ranges::reverse(reply.body);
        }
        return reply;
    }

    WebReply serve(const std::string& path) const {
        const bool isStorePage = std::ranges::count(kStorePages, path) > 0;
        return isStorePage ? storePage(tables) : serveFile(options.cdnDir, path);
    }

    WebReply answerGame(const WebRequest& request, const Interference::Plan& plan) {
        const Dialect& dialect = plan.dialect;
        const std::string body = dialect.request ? dialect.request(request.body) : request.body;
        // The hash is checked against the body as it was sent, while the game reads the one the
        // dialect has translated. Checking the translated body would reject a rightly signed
        // request.
        Json reply =
            game.answer({.path = request.path,
                         .body = body,
                         .date = now(),
                         .isSigned = request.hash == sha1Hex(request.body + settings.request_salt),
                         .refuse = plan.spoil == Spoil::Refuse});
        // The dialect changes the reply first, then the plan's rewrite, and the digest comes last,
        // so that it is made from the text that is really sent.
        if (dialect.reply) {
            dialect.reply(reply);
        }
        if (!plan.rewrite) {
            return {.body = withDigest(settings.reply_salt, reply.dump())};
        }
        plan.rewrite(reply);
        // Writing repairs broken UTF-8, but a test that put some in wants it to arrive.
        const std::string text = replaceAll(reply.dump(), "\uFFFD", "\xFF");
        return {.body = withDigest(settings.reply_salt, text)};
    }

    // The order of these members matters. The folders must be completed before they are used,
    // `world` asks the web server and the chat for their ports, and `game` needs `world`.
    const ServerOptions options;
    const Tables tables{gameDataFolder()};
    const Areas areas;
    // The PC's date counts only at the start, so that nobody who sets it ends what is under way.
    const double bootDate = settableDate() - uptime();
    std::atomic<std::int64_t> stoppedAt = kClockRuns;
    Interference interference;
    std::unique_ptr<WebServer> web = std::make_unique<WebServer>(options.port);
    const std::unique_ptr<ChatServer> chat =
        options.chat
            ? std::make_unique<ChatServer>(tables, options.seed.value_or(Random::freshSeed()))
            : nullptr;
    World world{tables, areas, options.cdnDir, fmt::format("http://127.0.0.1:{}", web->port()),
                chat ? chat->port() : 0};
    GameService game{world, options};
    // Filled in by Server's constructor before the web server starts. The web threads read it
    // without a lock, so it must not change after that.
    Settings settings;
};

Server::Server(ServerOptions options) : parts_(std::make_unique<Parts>(std::move(options))) {
    // The port already queues connections, so the file may appear before they are answered.
    parts_->settings = writeClientConfig(clientConfig(), url(), parts_->options.resourceDir);
    // Also set before start(), as handlers may need the key from the first request on.
    parts_->world.cipherKey = parts_->settings.cipher_key;
    parts_->web->start(
        [parts = parts_.get()](const auto& request) { return parts->answer(request); });
}

// Defined here because deleting Parts needs its full definition, which the header does not have.
Server::~Server() = default;

int Server::port() const {
    return parts_->web->port();
}

int Server::chatPort() const {
    return parts_->world.chatPort;
}

std::string Server::url() const {
    return parts_->world.url;
}

std::filesystem::path Server::clientConfig() const {
    return parts_->options.dataDir / "client.toml";
}

std::int64_t Server::time() const {
    return parts_->now();
}

// Stops the clock at this time, and it stays there until it is set again. The value is atomic
// because web threads read it meanwhile.
void Server::setTime(std::int64_t seconds) {
    parts_->stoppedAt = seconds;
}

// This stops a running clock too: at 1000, advancing by 60 leaves it standing at 1060.
void Server::advanceTime(std::int64_t seconds) {
    setTime(time() + seconds);
}

// Adds one plan for each time, and each is used up by one matching request. With `times` at 0 or
// below nothing is added.
void Server::spoil(std::string path, Spoil how, int times) {
    for (; times > 0; --times) {
        parts_->interference.add(path, {.spoil = how});
    }
}

void Server::rewrite(std::string path, std::function<void(Json&)> edit) {
    parts_->interference.add(std::move(path), {.rewrite = std::move(edit)});
}

void Server::speakDialect(Dialect dialect) {
    parts_->interference.setDialect(std::move(dialect));
}

// Counts requests for exactly this path. A final `*` has no special meaning here, unlike in
// spoil() and rewrite().
int Server::requestCount(std::string_view path) const {
    return parts_->interference.traffic(path).count;
}

std::string Server::lastRequest(std::string_view path) const {
    return parts_->interference.traffic(path).lastBody;
}

void Server::withAccount(const std::function<void(Context&)>& work) {
    parts_->game.withAccount(time(), work);
}

}  // namespace brimhold::standin
