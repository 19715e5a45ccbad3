// The whole client without a window, played by a script or a test on a virtual clock.
#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "core/settings.h"
#include "engine/geometry.h"
#include "engine/time/task.h"
#include "shell/routes/page_kind.h"
#include "standin/server.h"

namespace brimhold {
class Engine;
class Node;
struct Game;
}  // namespace brimhold

namespace brimhold::drive {

// Something that was asked of the driver could not be done.
class DriveError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// The client has ended itself, so time cannot go on.
class ClientEnded : public DriveError {
public:
    ClientEnded() : DriveError("the client has ended itself") {}
};

struct DriverOptions {
    // Empty starts a stand-in server of the driver's own.
    std::filesystem::path config;
    // Empty takes a folder that is removed afterwards.
    std::filesystem::path dataDir;
    standin::AccountKind account = standin::AccountKind::Veteran;
    // Empty keeps that of the settings, or English when they name none.
    std::string language;
    Size size{960, 640};
    std::uint64_t seed = 1;
    // Changes the settings before each start of the client.
    std::function<void(Settings&)> editSettings;
};

// Time passes only inside these calls, and stands still while a request is under way. Whatever
// fails throws DriveError. Nodes are named as in scene_search.h.
class Driver {
public:
    // Starts the client at its first logo.
    explicit Driver(DriverOptions options = {});
    ~Driver();

    Engine& engine() const;
    Game& game() const;
    // Throws when the driver was given a settings file.
    standin::Server& server() const;

    // Ends the client and starts a new one on the same data folder and server.
    void restartClient();
    bool ended() const;

    // Plays from the logos to the home page, and closes what greets the player there. A new player
    // is registered, and is left at the start of the tutorial.
    void login();
    // Scripts know the war's map, and its guide would keep their taps from it. login() ends it too.
    void endGuideOfWar();
    // Opens a page with its sample parameters, and waits for it.
    void open(const std::string& page);
    std::vector<std::string> pageNames() const;

    // These two give their target a few seconds to appear and to be uncovered.
    void tap(std::string_view node);
    void tapText(std::string_view text);
    void tapAt(Point point);
    void drag(Point from, Point to);
    // Into the text field that has the keyboard. A line feed is the Enter key.
    void type(std::string_view text);
    // Also waits out the pause in which the game ignores a second press.
    void back();
    void suspend(double seconds);
    // The machine sleeps, of which no program hears.
    void sleep(double seconds);
    void monkey(int moves);

    void step();
    void wait(Millis time);
    // Steps until the condition holds; fails after ten minutes. `what` is for the message.
    void waitUntil(std::string_view what, const std::function<bool()>& condition);
    // Until that page or overlay is in front and takes touches.
    void waitPage(std::string_view page);
    void waitText(std::string_view text);
    void waitNode(std::string_view node);
    // Until no request is under way, no page is moving and touches are no longer held off.
    void settle();

    // The open overlay, or else the full page.
    std::string page() const;
    PageKind pageKind() const;
    // Whether any visible text contains this one.
    bool showsText(std::string_view text) const;
    bool showsNode(std::string_view node) const;
    // Whether tap() would succeed at once.
    bool canTap(std::string_view node) const;
    // The topmost visible node of that name; empty when there is none.
    Handle<Node> find(std::string_view node) const;
    // The visible texts inside a node, joined by blanks.
    std::string textOf(std::string_view node) const;

    // The visible nodes with names, texts and bounds, one a line.
    std::string tree() const;
    void shot(const std::filesystem::path& file);

    // The pictures, sounds, videos and texts that were asked for in vain.
    std::vector<std::string> missingContent() const;
    // Every line that the client has logged as an error.
    const std::vector<std::string>& loggedErrors() const;

private:
    bool calm() const;
    bool stepUntil(Millis limit, const std::function<bool()>& condition);
    void tapFirstOf(std::string_view what, const std::function<std::vector<Node*>()>& search);
    bool tapThroughCover(const Handle<Node>& node);
    void release(Point point);
    [[noreturn]] void fail(std::string_view problem) const;

    class Rig;
    std::unique_ptr<Rig> rig_;
};

}  // namespace brimhold::drive
