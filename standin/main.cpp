// brimhold-standin: the local game, content and chat server. It runs until it is told to end.
#include <CLI/CLI.hpp>
#include <csignal>

#include "core/log.h"
#include "standin/server.h"

int main(int argc, char** argv) try {
    using namespace brimhold::standin;

    ServerOptions options;
    std::string account = "new";
    CLI::App arguments("The local server for Brimhold.");
    arguments.add_option("--data-dir", options.dataDir, "Holds the saved games and client.toml")
        ->required();
    arguments.add_option("--port", options.port, "0 takes any free one")
        ->check(CLI::Range(0, 65535));
    arguments.add_option("--account", account, "What a new guest becomes")
        ->check(CLI::IsMember({"new", "veteran"}));
    CLI11_PARSE(arguments, argc, argv);
    options.account = *accountKindNamed(account);

    // Blocked before any thread starts, so that only this one receives them.
    sigset_t endings;
    sigemptyset(&endings);
    sigaddset(&endings, SIGINT);
    sigaddset(&endings, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &endings, nullptr);

    const Server server(options);
    brimhold::log::info("listening on {}; the client's settings are in {}", server.url(),
                        server.clientConfig().string());
    int received = 0;
    sigwait(&endings, &received);
    return 0;
} catch (const std::exception& error) {
    brimhold::log::error("{}", error.what());
    return 1;
}
