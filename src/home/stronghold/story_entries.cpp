/*
 * Puts the story codex together from the text tables and the player's name. Most entries are a
 * plain title and body, while ballad() and letter() weave the name in. The result is a fixed list
 * whose order is also that of the rows on the story page.
 */
#include "home/stronghold/story_entries.h"

#include "core/text/text.h"
#include "shell/language/texts.h"
#include "texts/story.h"

namespace brimhold::home {
namespace {

namespace words = text::story;

// The name ends the title, and comes before each piece of the body.
StoryEntry ballad(const Texts& texts, const std::string& nickname) {
    std::vector<std::string> pieces;
    // The first text is the title, so the verses start at the second. Two verses give "name verse
    // name verse", joined by single spaces.
    for (const TextId verse : std::span(words::kPlayersSong).subspan(1)) {
        pieces.push_back(nickname);
        pieces.push_back(texts(verse));
    }
    return {texts(words::kPlayersSong[0]) + nickname, join(pieces, " ")};
}

StoryEntry letter(const Texts& texts, const std::string& nickname) {
    const auto& [title, before, after] = words::kLiorasLetter;
    return {texts(title), texts(before) + nickname + texts(after)};
}

}  // namespace

std::vector<StoryEntry> storyEntries(const Texts& texts, const std::string& nickname) {
    const auto plain = [&texts](std::span<const TextId> entry) {
        return StoryEntry{texts(entry[0]), texts(entry[1])};
    };
    // The map must stay first, because the story page shows its picture for index 0 and skips the
    // body there.
    return {{.title = texts(words::kRealmMap[0])},
            plain(words::kTheBrim),
            plain(words::kNightTyrant),
            plain(words::kOldGuard),
            plain(words::kHallOfHeroes),
            plain(words::kUndyingForge),
            plain(words::kArena),
            plain(words::kHeroTower),
            plain(words::kDragonsPact),
            ballad(texts, nickname),
            letter(texts, nickname),
            plain(words::kBurningSands),
            plain(words::kLorvan)};
}

}  // namespace brimhold::home
