/*
 * Builds the checks for guild names and guild prose, and ends typing before a text is used. Both
 * checks take their messages from messagesWith(), and the kind of market decides their rules as
 * well as the wording for refused letters.
 */
#include "guild/typing.h"

#include "engine/device/device.h"
#include "engine/engine.h"
#include "shell/build.h"
#include "shell/game.h"
#include "texts/guild.h"

namespace brimhold::guild {
namespace {

namespace words = text::guild;

// Off the platform markets only one sequence of letters is refused, so `wayOut` can say what helps.
FaultMessages messagesWith(const Game& game, TextId empty, TextId tooLong, TextId wayOut) {
    return {.empty = empty,
            .notAllowed = game.build.isPlatformMarket() ? words::kNotAllowed : wayOut,
            .loneJamo = words::kLoneJamo,
            .tooLong = tooLong,
            .bannedWord = words::kBannedWord};
}

bool isWindows(const Game& game) {
    return game.device.platformName() == "Win";
}

}  // namespace

TextCheck nameCheck(Game& game) {
    return {game, guildNameRules(game.build.isPlatformMarket()),
            messagesWith(game, words::kEnterName, words::kNameTooLong, words::kSpaceRefused)};
}

TextCheck proseCheck(Game& game) {
    return {game, guildTextRules(game.build.isPlatformMarket()),
            messagesWith(game, words::kEnterText, words::kTextTooLong, words::kSpaceNeeded)};
}

bool finishTyping(Game& game) {
    // Done before the platform is looked at, so the field loses the editor even where the caller
    // is then told to stop.
    game.engine.input.setEditor(nullptr);
    // True on every platform but Windows, and there only with emulCheck.
    return !isWindows(game) || game.build.emulCheck;
}

bool isWindowsSimulator(const Game& game) {
    return isWindows(game) && game.build.emulCheck;
}

}  // namespace brimhold::guild
