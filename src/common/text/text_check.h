// Checks what a player has typed, on the device, and says why it cannot be sent.
#pragma once

#include "common/text/text_rules.h"
#include "shell/language/text_id.h"

namespace brimhold {

struct Game;

struct FaultMessages {
    TextId empty;
    TextId notAllowed;
    TextId loneJamo;
    TextId tooLong;
    TextId bannedWord;

    TextId of(TextFault fault) const;
};

// The words that no name may hold in the player's language. On the platform markets
// `platformIgnores` is taken out of every listed word; elsewhere its blanks are.
WordFilter loadNameFilter(const Game& game, std::string_view platformIgnores = {});

// The check of a guild's name and texts, and of a castle's name. It reads the word list once.
class TextCheck {
public:
    TextCheck(Game& game, TextRules rules, FaultMessages messages);

    // True when the text may be sent. Otherwise one message has been shown.
    bool checkGuildText(std::string_view text) const;
    const TextRules& rules() const { return rules_; }

private:
    Game& game_;
    TextRules rules_;
    FaultMessages messages_;
    WordFilter filter_;
};

}  // namespace brimhold
