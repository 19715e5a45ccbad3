#include "guild/typing.h"

#include "engine/device/device.h"
#include "engine/engine.h"
#include "shell/build.h"
#include "shell/game.h"
#include "texts/guild.h"

namespace brimhold::guild {
namespace {

namespace words = text::guild;

constexpr FaultMessages messagesWith(TextId empty, TextId tooLong) {
    return {.empty = empty,
            .notAllowed = words::kNotAllowed,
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
            messagesWith(words::kEnterName, words::kNameTooLong)};
}

TextCheck proseCheck(Game& game) {
    return {game, guildTextRules(game.build.isPlatformMarket()),
            messagesWith(words::kEnterText, words::kTextTooLong)};
}

bool finishTyping(Game& game) {
    game.engine.input.setEditor(nullptr);
    return !isWindows(game) || game.build.emulCheck;
}

bool isWindowsSimulator(const Game& game) {
    return isWindows(game) && game.build.emulCheck;
}

}  // namespace brimhold::guild
