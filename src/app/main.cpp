// The game in a window.
#include <CLI/CLI.hpp>

#include "app/client.h"
#include "core/log.h"
#include "core/startup_error.h"
#include "core/storage/data_folder.h"
#include "core/storage/database.h"
#include "engine/sdl/window.h"

namespace brimhold::app {
namespace {

// The values set here are the defaults. The parser overwrites them in place, and --help shows the
// two paths as they stood when the options were added.
struct Arguments {
    std::string config = Settings::defaultFile();
    std::string dataDir = DataFolder::defaultRoot();
    bool fullscreen = false;
    bool verbose = false;
};

// The window outlives the game, so that it can say why that does not start.
void play(const Arguments& arguments, std::optional<Window>& window) {
    // Loaded before there is a window, so settings that cannot be read are reported on the
    // terminal alone.
    Settings settings = Settings::load(arguments.config);
    // The simulator setting turns on the debug log even without --verbose.
    log::setLevel(arguments.verbose || settings.simulator ? log::Level::Debug : log::Level::Warn);

    window.emplace(DisplayOptions{.title = "Brimhold", .fullscreen = arguments.fullscreen});
    // Must come before the client is made, which takes the settings away.
    window->setIcon(settings.resource_dir / "images/icon/app_icon.png");
    // Local to this function, so the client is gone, whether by return or by exception, before
    // run() uses the window for a message.
    Client client({.settings = std::move(settings),
                   .dataDir = arguments.dataDir,
                   .screen = Screen::forWindow(window->size()),
                   .onDesktop = true});
    client.start();
    window->run(client.engine(), [&client] { return client.finished(); });
}

// Text without a line break comes back whole, since substr cuts the length npos down to what there
// is. The result points into `text` and must not outlive it.
std::string_view firstLine(std::string_view text) {
    return text.substr(0, text.find('\n'));
}

int run(int argc, char** argv) {
    // Declared outside the try block, so that it is still open when a handler needs it. It stays
    // empty until play() has read the settings; before that, refuse() can only print.
    std::optional<Window> window;
    // Whoever started the game from the desktop sees no terminal.
    const auto refuse = [&window](const StartupError& reason) {
        fmt::print(stderr, "brimhold: {}\n", reason.what());
        if (window) {
            window->showError(reason.what());
        }
        return StartupError::kExitCode;
    };

    Arguments arguments;
    CLI::App parser("Brimhold, an online fantasy role-playing game.", "brimhold");
    parser.add_option("--config", arguments.config, "The settings file")
        ->type_name("FILE")
        ->capture_default_str();
    parser.add_option("--data-dir", arguments.dataDir, "Where downloads and saved data are kept")
        ->type_name("DIR")
        ->capture_default_str();
    parser.add_flag("--fullscreen", arguments.fullscreen, "Start in full screen (F11 switches)");
    parser.add_flag("--verbose", arguments.verbose, "Log every request and page");
    try {
        parser.parse(argc, argv);
        play(arguments, window);
    } catch (const CLI::Success& help) {
        // Success is itself a kind of ParseError, so this handler has to stay ahead of the next,
        // or --help would be refused as a mistake.
        return parser.exit(help);
    } catch (const CLI::ParseError& error) {
        return refuse(StartupError(std::string(error.what()) + " (see --help)"));
    } catch (const StartupError& error) {
        return refuse(error);
    } catch (const SqlError& error) {
        // A database error can come up at any time during play, not just at the start. Only the
        // first line of its text is shown, as the message goes on after it.
        return refuse(StartupError(fmt::format(
            "Cannot keep data in {}: {}. Free some space, or name another folder with --data-dir.",
            arguments.dataDir, firstLine(error.what()))));
    }
    return 0;
}

}  // namespace
}  // namespace brimhold::app

int main(int argc, char** argv) {
    return brimhold::app::run(argc, argv);
}
