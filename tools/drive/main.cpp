// brimhold-drive: plays the client from a script.
#include <CLI/CLI.hpp>
#include <fstream>
#include <iostream>

#include "core/log.h"
#include "core/numbers.h"
#include "core/startup_error.h"
#include "core/text/text.h"
#include "tools/drive/driver.h"
#include "tools/drive/script.h"

namespace brimhold::drive {
namespace {

// Also the result of a script that ran to its end without an error but asked for content in vain.
constexpr int kExitFailed = 1;
constexpr int kExitClientEnded = 3;
constexpr int kLargestSide = 8192;

// A script's first line may give options this way. The command line overrules them.
constexpr std::string_view kOptionsMark = "# options:";

// The optional ones stay empty when not given, and the settings then keep their own value. So a
// market of 0 differs from no market.
struct Arguments {
    std::string script;
    std::string config;
    std::string dataDir;
    std::string account = "veteran";
    std::string language;
    std::string size = "960x640";
    std::uint64_t seed = 1;
    std::optional<std::string> platform;
    std::optional<std::string> bridge;
    std::optional<int> market;
    bool simulator = false;
    bool war = false;
    bool verbose = false;
};

// Serves both the command line and a script's first line, which fill the same Arguments. SCRIPT is
// not declared here, so a script cannot name another.
void declareOptions(CLI::App& parser, Arguments& into) {
    parser.add_option("--config", into.config, "Settings file; without it a stand-in is started");
    parser.add_option("--data-dir", into.dataDir, "Keeps the client's and the stand-in's files");
    parser.add_option("--account", into.account)->check(CLI::IsMember({"new", "veteran"}));
    parser.add_option("--language", into.language, "en, ko, ja or zh-Hant");
    parser.add_option("--size", into.size, "Of the window, as WxH");
    parser.add_option("--seed", into.seed, "Of all chance in the client, the stand-in and monkey");
    parser.add_option("--platform", into.platform, "Overrules that setting");
    parser.add_option("--bridge", into.bridge, "Likewise")->check(CLI::IsMember({"none", "local"}));
    parser.add_option("--market", into.market, "Likewise");
    parser.add_flag("--simulator", into.simulator, "Likewise");
    parser.add_flag("--war", into.war, "Shows the entry to the conquest war");
    parser.add_flag("--verbose", into.verbose, "Logs every detail");
}

// 960x640 passes, while 0x640, 9000x640 and a third number are refused.
Size parseSize(const std::string& text) {
    const std::vector<int> sides = splitInts(text, "x");
    const auto isSound = [](int side) { return side > 0 && side <= kLargestSide; };
    if (sides.size() != 2 || !std::ranges::all_of(sides, isSound)) {
        throw StartupError("Write --size as width and height, such as 1920x1080.");
    }
    return {sides[0], sides[1]};
}

// The content tables name the languages by their file suffixes; both forms are taken.
std::string deviceLanguage(const std::string& name) {
    // Names outside this list pass unchanged: jp becomes ja, while ja and an empty name stay as
    // they are.
    const std::map<std::string, std::string> bySuffix{
        {"kr", "ko"}, {"jp", "ja"}, {"cnt", "zh-Hant"}};
    return bySuffix.contains(name) ? bySuffix.at(name) : name;
}

DriverOptions driverOptions(const Arguments& arguments) {
    // The arguments are copied, because the driver calls this before each start of the client,
    // restarts included.
    const auto editSettings = [arguments](Settings& settings) {
        settings.platform = arguments.platform.value_or(settings.platform);
        settings.bridge = arguments.bridge.value_or(settings.bridge);
        settings.market = arguments.market.value_or(settings.market);
        // The flags can only switch on: what the settings already have on stays on without them.
        settings.simulator = settings.simulator || arguments.simulator;
        settings.show_war = settings.show_war || arguments.war;
    };
    return {
        .config = arguments.config,
        .dataDir = arguments.dataDir,
        .account = standin::accountKindNamed(arguments.account).value_or(standin::AccountKind::New),
        .language = deviceLanguage(arguments.language),
        .size = parseSize(arguments.size),
        .seed = arguments.seed,
        .editSettings = editSettings,
    };
}

int reportMissing(const Driver& driver) {
    const std::vector<std::string> missing = driver.missingContent();
    for (const std::string& entry : missing) {
        std::cerr << "missing " << entry << '\n';
    }
    return missing.empty() ? 0 : kExitFailed;
}

// Runs each line as soon as it is read, so that a script can also be typed.
int play(const Arguments& arguments, std::string line, std::istream& rest) {
    log::setLevel(arguments.verbose ? log::Level::Debug : log::Level::Warn);
    Driver driver(driverOptions(arguments));
    int number = 0;
    do {
        ++number;
        try {
            runCommand(driver, line, std::cout);
            // Whoever drives this through a pipe gets the answer before sending the next line.
            std::cout.flush();
            if (driver.ended()) {
                // Thrown inside the try, so that the end is reported with its line as a failure
                // is.
                throw ClientEnded();
            }
        } catch (const std::exception& error) {
            reportMissing(driver);
            std::cerr << fmt::format("{}:{}: {}: {}\n", arguments.script, number, trim(line),
                                     error.what());
            // Asks the driver instead of looking at the error: whatever was thrown, an ended
            // client gives 3.
            return driver.ended() ? kExitClientEnded : kExitFailed;
        }
    } while (std::getline(rest, line));
    return reportMissing(driver);
}

int run(int argc, char** argv) {
    Arguments arguments;
    CLI::App parser("Plays Brimhold from a script, without a window.");
    declareOptions(parser, arguments);
    parser.add_option("SCRIPT", arguments.script, "A file, or - for standard input")->required();
    try {
        parser.parse(argc, argv);
        std::ifstream file;
        if (arguments.script != "-") {
            file.open(arguments.script);
            if (!file) {
                throw StartupError(fmt::format("Cannot read the script {}.", arguments.script));
            }
        }
        std::istream& script = file.is_open() ? file : std::cin;
        std::string firstLine;
        std::getline(script, firstLine);
        // In "# options: --size 1280x720" the text after the mark is parsed like a command line of
        // its own.
        if (firstLine.starts_with(kOptionsMark)) {
            CLI::App scriptParser;
            declareOptions(scriptParser, arguments);
            scriptParser.parse(firstLine.substr(kOptionsMark.size()));
            // Parsed a second time because the script's options have just overwritten the same
            // fields. What the command line gives wins again, and the rest keeps what the script
            // set. The first pass was needed to learn the script's name.
            parser.parse(argc, argv);
        }
        return play(arguments, firstLine, script);
    } catch (const CLI::ParseError& error) {
        // A call for help arrives here as an error too, and exit() gives 0 for it. Other parse
        // errors all end with the one code for a bad start.
        return parser.exit(error) == 0 ? 0 : StartupError::kExitCode;
    }
}

}  // namespace
}  // namespace brimhold::drive

int main(int argc, char** argv) {
    try {
        // Errors that are not about parsing, such as a bad size or an unreadable script, pass
        // through run() and are reported below.
        return brimhold::drive::run(argc, argv);
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return brimhold::StartupError::kExitCode;
    }
}
