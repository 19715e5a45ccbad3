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
    for (const TextId verse : std::span(words::kStoryArr10).subspan(1)) {
        pieces.push_back(nickname);
        pieces.push_back(texts(verse));
    }
    return {texts(words::kStoryArr10[0]) + nickname, join(pieces, " ")};
}

StoryEntry letter(const Texts& texts, const std::string& nickname) {
    const auto& [title, before, after] = words::kStoryArr11;
    return {texts(title), texts(before) + nickname + texts(after)};
}

}  // namespace

std::vector<StoryEntry> storyEntries(const Texts& texts, const std::string& nickname) {
    const auto plain = [&texts](std::span<const TextId> entry) {
        return StoryEntry{texts(entry[0]), texts(entry[1])};
    };
    return {{.title = texts(words::kStoryArr1[0])},
            plain(words::kStoryArr2),
            plain(words::kStoryArr3),
            plain(words::kStoryArr4),
            plain(words::kStoryArr5),
            plain(words::kStoryArr6),
            plain(words::kStoryArr7),
            plain(words::kStoryArr8),
            plain(words::kStoryArr9),
            ballad(texts, nickname),
            letter(texts, nickname),
            plain(words::kStoryArr12),
            plain(words::kStoryArr13)};
}

}  // namespace brimhold::home
