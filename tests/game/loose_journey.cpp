/*
 * Plays a script against a driven client and carries on past the lines that fail. A line goes
 * through succeeds, which turns a DriveError or an expired wait into false; the journey is then
 * lost, a few random inputs follow, and lines are skipped up to the next `open`, before which the
 * client is led home. The waits for pages, texts and nodes poll with limits set here. The script's
 * first line is also read for the options of the client and its server. Two free functions stray
 * on a single page without a script.
 */
#include "tests/game/loose_journey.h"

#include <fmt/core.h>
#include <algorithm>
#include <iostream>

#include "core/numbers.h"
#include "core/storage/files.h"
#include "core/text/text.h"
#include "engine/engine.h"
#include "shell/game.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "shell/routes/conquest.h"
#include "shell/tutorial/tutorial.h"
#include "tests/game/way_on.h"
#include "tools/drive/samples/sample_starts.h"
#include "tools/drive/script.h"

namespace brimhold {
namespace {

using drive::Driver;
using drive::Word;

// The driver's own waits are patient for ten minutes, which is too long for one that often fails.
constexpr Millis kPatience = 15'000;
constexpr Millis kPatienceInBattle = 60'000;
constexpr Millis kGlance = 100;
// The way home may end with the back key, which then ignores the script's first press for so long.
constexpr Millis kBackKeyPause = 550;
constexpr int kStrayInputs = 10;
constexpr Millis kOpeningTime = 1000;

// Looks before the first wait, so what already holds costs no time. The limit is chosen anew at
// each look: if a battle ends or a popup opens after 20 seconds, the 15 seconds of kPatience are
// already over, and the wait fails unless the condition holds by then.
bool comesTrue(Driver& driver, const std::function<bool()>& condition) {
    for (Millis waited = 0; !condition(); waited += kGlance) {
        const bool fighting = driver.pageKind() == PageKind::Battle;
        if (waited > (fighting && !driver.game().popups.isOpen() ? kPatienceInBattle : kPatience)) {
            return false;
        }
        driver.wait(kGlance);
    }
    return true;
}

// The name alone is not enough, as a page that is still moving in or blocked cannot be used yet.
bool isInFront(Driver& driver, const std::string& page) {
    return driver.page() == page && !driver.engine().pages.moving() &&
           !driver.game().navigation.blocked();
}

// `words` are those of "wait [no] page|text|node WHAT".
bool holds(Driver& driver, const std::vector<Word>& words) {
    // Counted from the end because `no` shifts the words: the kind is words[1] in `wait text
    // Hello` and words[2] in `wait no text Hello`. There must be at least three words, which
    // succeeds checks.
    const std::string& kind = words[words.size() - 2].text;
    const std::string& what = words.back().text;
    if (kind == "page") {
        return isInFront(driver, what);
    }
    const bool shows = kind == "text" ? driver.showsText(what) : driver.showsNode(what);
    return shows == (words[1].text != "no");
}

// Needs a line with at least one word; play skips the blank ones.
bool succeeds(Driver& driver, const std::string& line) {
    const std::vector<Word> words = drive::splitWords(line);
    const std::string& verb = words.front().text;
    try {
        if (verb == "open") {
            drive::openSample(driver.game(), words[1].text);
            return comesTrue(driver, [&] { return isInFront(driver, words[1].text); });
        }
        // A shorter `wait` names no condition and is left to runCommand.
        if (verb == "wait" && words.size() > 2) {
            return comesTrue(driver, [&] { return holds(driver, words); });
        }
        // These verbs are passed over and count as done, so they cannot make a journey lost.
        if (verb != "shot" && verb != "tree" && verb != "server") {
            drive::runCommand(driver, line, std::cout);
        }
        return true;
    } catch (const drive::DriveError& error) {
        std::cout << "  " << error.what() << std::endl;
        return false;
    }
}

// Presses what the spoiled reply has put on the screen.
void stray(Driver& driver) {
    try {
        driver.wait(kOpeningTime);
        driver.monkey(kStrayInputs);
    } catch (const drive::ClientEnded&) {
        // The way home starts it again.
    }
}

}  // namespace

void strayOn(Driver& driver, const std::string& page) {
    std::cout << "  straying on " << page << std::endl;
    drive::openSample(driver.game(), page);
    stray(driver);
}

void strayOnTerritoryMap(Driver& driver) {
    if (!succeeds(driver, fmt::format("open {}", route::GuildRanking::kPage))) {
        return;
    }
    if (const auto button = driver.engine().stage.find("icon_force_map")) {
        button->visible = true;
        // The result does not matter: the random inputs follow wherever the tap has led.
        succeeds(driver, "tap icon_force_map");
        stray(driver);
    }
}

LooseJourney::LooseJourney(const std::filesystem::path& script)
    : lines_(split(files::read(script).value_or(""), "\n")) {}

drive::DriverOptions LooseJourney::options() const {
    const std::vector<std::string> words = split(lines_.at(0), " ");
    // Both lambdas keep a copy of the words, since editSettings takes them along and may run after
    // this function has returned.
    const auto option = [words](std::string_view name, std::string otherwise) {
        const auto found = std::ranges::find(words, name);
        return found != words.end() ? *std::next(found) : std::move(otherwise);
    };
    const auto has = [words](std::string_view flag) {
        return std::ranges::find(words, flag) != words.end();
    };
    return {.account = standin::accountKindNamed(option("--account", "veteran")).value(),
            .language = option("--language", ""),
            .editSettings = [option, has](Settings& settings) {
                settings.platform = option("--platform", settings.platform);
                settings.bridge = option("--bridge", settings.bridge);
                // Without `--market` the text is empty and gives no number, so the setting stays
                // as it was.
                settings.market = parseInt(option("--market", "")).value_or(settings.market);
                settings.simulator = settings.simulator || has("--simulator");
                settings.show_war = settings.show_war || has("--war");
            }};
}

void LooseJourney::play(Driver& driver, const std::function<void()>& afterLogin) const {
    bool lost = false;
    for (const std::string& line : lines_) {
        const std::vector<Word> words = drive::splitWords(line);
        // While lost, even a `login` is skipped.
        if (words.empty() || (lost && words.front().text != "open")) {
            continue;
        }
        if (words.front().text == "login") {
            playOnUntil(driver, [&driver] { return driver.pageKind() == PageKind::Home; });
            driver.endGuideOfWar();
            afterLogin();
            // A running tutorial is left alone, and the script goes on from there.
            if (!driver.game().tutorial.running()) {
                findWayHome(driver);
                driver.wait(kBackKeyPause);
            }
            continue;
        }
        if (lost) {
            findWayHome(driver);
        }
        // If this `open` fails as well, the journey stays lost and the next `open` gets its turn.
        lost = !succeeds(driver, line);
        if (lost) {
            std::cout << "  lost at: " << line << std::endl;
            stray(driver);
        }
    }
}

}  // namespace brimhold
