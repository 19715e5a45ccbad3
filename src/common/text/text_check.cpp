/*
 * Loads the word list for the current language and checks typed text against it and the given
 * rules. TextCheck keeps rules, messages and filter together, and checkGuildText turns the first
 * fault into a notice through FaultMessages::of.
 */
#include "common/text/text_check.h"

#include "core/settings.h"
#include "shell/build.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/popups/popups.h"

namespace brimhold {

TextId FaultMessages::of(TextFault fault) const {
    switch (fault) {
        case TextFault::Empty:
            return empty;
        case TextFault::NotAllowed:
            return notAllowed;
        case TextFault::LoneJamo:
            return loneJamo;
        case TextFault::TooLong:
            return tooLong;
        case TextFault::BannedWord:
            // Leaves for the last return, so that each path yields a message.
            break;
    }
    return bannedWord;
}

WordFilter loadNameFilter(const Game& game, std::string_view platformIgnores) {
    return WordFilter::load(game.settings.resource_dir / textfilterNick(game.texts.language()),
                            game.build.isPlatformMarket() ? platformIgnores : WordFilter::kBlanks);
}

// On platform markets a listed "ab?" is thus stored as "ab". The list is that of the language at
// this moment; a later change needs a new TextCheck.
TextCheck::TextCheck(Game& game, TextRules rules, FaultMessages messages)
    : game_(game), rules_(rules), messages_(messages), filter_(loadNameFilter(game, "?")) {}

bool TextCheck::checkGuildText(std::string_view text) const {
    const std::optional<TextFault> fault = validateText(text, rules_, filter_);
    if (fault) {
        game_.popups.notice(messages_.of(*fault));
    }
    return !fault;
}

}  // namespace brimhold
