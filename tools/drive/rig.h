// What a driver runs: the client, the stand-in server, their folders and their common clock.
#pragma once

#include <memory>
#include <optional>
#include <set>

#include "core/log.h"
#include "core/random.h"
#include "core/storage/files.h"
#include "tools/drive/driver.h"

namespace brimhold {
class Window;
}

namespace brimhold::app {
class Client;
}

namespace brimhold::drive {

class Driver::Rig {
public:
    explicit Rig(DriverOptions options);
    ~Rig();

    void startClient();
    app::Client& client() const { return *client_; }
    standin::Server* server() const { return server_.get(); }
    // Made at its first use, so that a run without pictures never starts a renderer.
    Window& window();

    // One frame, once the network has done all that it was asked.
    void step();
    // Lets time pass for the client and the server without a frame.
    void skipTime(double seconds);

    std::set<std::string> missingContent() const;
    const std::vector<std::string>& loggedErrors() const { return errors_; }
    // The script's own chance, apart from the game's.
    Random& random() { return random_; }

private:
    Settings settings() const;
    void stopClient();
    void passTimeOn();
    std::filesystem::path dateFile() const { return root_ / "date"; }

    DriverOptions options_;
    Random random_;
    std::vector<std::string> errors_;
    log::Listener errorListener_;
    std::optional<files::ScratchFolder> scratch_;
    std::filesystem::path root_;
    // What the PC shows, for the next client on the same folder.
    std::int64_t date_ = 0;
    std::int64_t servedUntil_ = 0;  // The client's uptime that has passed for the server.
    std::set<std::string> missedByEarlierClients_;
    std::unique_ptr<standin::Server> server_;
    std::unique_ptr<app::Client> client_;
    std::unique_ptr<Window> window_;
};

}  // namespace brimhold::drive
