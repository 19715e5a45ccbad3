// The whole client without its window: the engine and every service, wired into one Game.
#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <optional>

#include "core/settings.h"
#include "engine/screen.h"

namespace brimhold {
class Engine;
struct Game;
}  // namespace brimhold

namespace brimhold::app {

struct ClientOptions {
    Settings settings;
    std::filesystem::path dataDir;
    Screen screen;
    std::optional<std::uint64_t> seed;  // none: different at each start
    // Uses the desktop's sound, browser and notifications.
    bool onDesktop = false;
};

// Whoever owns it calls start() and then steps its engine: the window, or the scripted player.
class Client {
public:
    // Throws StartupError when the data folder is unwritable or in use.
    explicit Client(ClientOptions options);
    ~Client();
    Client(const Client&) = delete;
    Client& operator=(const Client&) = delete;

    // Shows the first logo.
    void start();
    // Whether the client has ended itself.
    bool finished() const;

    Engine& engine();
    Game& game();

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};

}  // namespace brimhold::app
