// brimhold-playthrough: lets a sensible player go through the story, and prints how it went.
#include <fmt/core.h>
#include <CLI/CLI.hpp>

#include <iostream>

#include "core/log.h"
#include "core/text/text.h"
#include "data/specs/story_rules.h"
#include "tools/playthrough/story_player.h"

namespace brimhold::playthrough {
namespace {

// What the command line can set. The values given here hold when an option is left out: the whole
// story, for at most sixty days.
struct Arguments {
    std::uint64_t seed = 1;
    int chapters = kLastChapter;
    int days = 60;
    bool isVeteran = false;
    bool isIdle = false;
    std::vector<std::string> without;
    bool verbose = false;
};

// Counts wins among fights. The text is seven characters wide while both numbers have at most
// three digits, which keeps the columns of the table straight.
struct Tally {
    int fought = 0;
    int won = 0;

    void add(bool isWin) {
        ++fought;
        won += int{isWin};
    }
    std::string text() const { return fmt::format("{:>3}/{:<3}", won, fought); }
};

// The widths of these columns are repeated in the format string of printChapter(), so both must
// change together.
void printHeading() {
    fmt::print(
        "chapter  day  hours  first tries  practice  level  tower    arena    raid share      "
        "honor  "
        "stages lost\n");
}

// Prints the row of one chapter from the notes of all fights. StoryPlayer calls it when the
// chapter is cleared, so a chapter that is never finished gets no row.
void printChapter(const StoryPlayer& player, int chapter) {
    Fight before;
    Fight last;
    Tally first, tower, arena;
    std::set<int> tried;
    std::vector<int> lost;
    int practice = 0, raids = 0, level = 0;
    double share = 0;
    for (const Fight& fight : player.fights()) {
        if (fight.chapter < chapter) {
            // Hours and honor are noted as running totals, so the last fight of the earlier
            // chapters is kept to be subtracted: 5.25 hours after 3.50 print as 1.75. For the
            // first chapter it stays at zero.
            before = fight;
        }
        if (fight.chapter != chapter) {
            continue;
        }
        last = fight;
        switch (fight.kind) {
            case Fight::Kind::Stage:
                level = fight.level;
                // The insertion succeeds only at the first attempt, so later tries do not count
                // here. The list of lost stages takes each defeat, and a stage lost twice appears
                // twice.
                if (tried.insert(fight.stage).second) {
                    first.add(fight.won);
                }
                if (!fight.won) {
                    lost.push_back(fight.stage);
                }
                break;
            case Fight::Kind::Practice:
                ++practice;
                break;
            case Fight::Kind::Tower:
                tower.add(fight.won);
                break;
            case Fight::Kind::Arena:
                arena.add(fight.won);
                break;
            case Fight::Kind::Raid:
                ++raids;
                share += fight.share;
                break;
        }
    }
    // The raid share is an average: shares of 0.5 and 1.0 print as 75 % of 2. Without raids the
    // division is skipped.
    fmt::print(
        "{:>7}  {:>3}  {:>5.2f}  {:>11}  {:>8}  {:>5}  {}  {}  {:>4.0f} % of {:<3}  {:>6}  {}\n",
        chapter, last.day, last.hours - before.hours, first.text(), practice, level, tower.text(),
        arena.text(), raids == 0 ? 0 : 100 * share / raids, raids, last.honor - before.honor,
        join(lost, " "));
    // A run can take long, so each row is pushed out at once, even when the output goes to a file
    // or a pipe.
    std::fflush(stdout);
}

void printEnd(const StoryPlayer& player) {
    for (const Hero& hero : player.seat().data().heroes.all()) {
        fmt::print("{} {}* {}+{}, ", hero.s_name, hero.s_class, hero.u_lev, hero.u_buildup_lv);
    }
    fmt::print("\n");
    // The honor still held is set against all that was earned, as hiring spends it.
    fmt::print("{:.1f} hours, {} gold, {} of {} honor, {} rubies, bag {} of {}\n", player.hours(),
               player.seat().purse().p_gold, player.seat().purse().p_f_point, player.honorEarned(),
               player.seat().purse().p_ruby, player.seat().data().items.bagCount(),
               player.seat().purse().p_inventory);
}

int run(int argc, char** argv) {
    Arguments arguments;
    CLI::App parser("Plays the story of Brimhold, without a window.");
    parser.add_option("--seed", arguments.seed, "Of all chance");
    parser.add_option("--chapters", arguments.chapters, "Where to stop");
    parser.add_option("--days", arguments.days, "After how many days to give up");
    parser.add_option("--without", arguments.without, "Habits that the player lacks")
        ->delimiter(',')
        ->check(CLI::IsMember(Upkeep::habitNames()));
    parser.add_flag("--veteran", arguments.isVeteran, "Starts as the veteran in the last region");
    parser.add_flag("--idle", arguments.isIdle, "Only fights, without any of the habits");
    parser.add_flag("--verbose", arguments.verbose, "Logs every detail");
    try {
        parser.parse(argc, argv);
    } catch (const CLI::ParseError& error) {
        // A call for help arrives here too, as CLI11 throws for it; exit() prints the text and
        // gives the matching exit code.
        return parser.exit(error);
    }
    log::setLevel(arguments.verbose ? log::Level::Info : log::Level::Warn);
    if (arguments.isIdle) {
        // Replaces whatever --without has named, as all habits are dropped.
        arguments.without = Upkeep::habitNames();
    }
    const auto account =
        arguments.isVeteran ? standin::AccountKind::Veteran : standin::AccountKind::New;
    drive::Driver driver({.account = account, .seed = arguments.seed});
    // foughtChapters stays empty, so this is a full run in which battles are really fought. The
    // player keeps a reference to the driver, which must therefore be declared before it.
    StoryPlayer player(driver, {.without = {arguments.without.begin(), arguments.without.end()},
                                .onCleared = printChapter});
    printHeading();
    int exitCode = 0;
    try {
        player.play(arguments.chapters, arguments.days);
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        exitCode = 1;
    }
    // Printed after a failure as well, to show how far the player came.
    printEnd(player);
    return exitCode;
}

}  // namespace
}  // namespace brimhold::playthrough

int main(int argc, char** argv) {
    return brimhold::playthrough::run(argc, argv);
}
