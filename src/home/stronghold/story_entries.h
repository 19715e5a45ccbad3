// The entries of the story codex, with the player's name woven in.
#pragma once

#include <string>
#include <vector>

namespace brimhold {
class Texts;
}

namespace brimhold::home {

struct StoryEntry {
    std::string title;
    std::string body;
};

// The first stands for the map, and has no body.
std::vector<StoryEntry> storyEntries(const Texts& texts, const std::string& nickname);

}  // namespace brimhold::home
