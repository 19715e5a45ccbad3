// The effects and the music of the game, and the resource that holds each, without its suffix.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace brimhold {

enum class Bgm { Main, Dungeon, NormalBattle, Boss, Forge, Intro, Win, Lose };

// Nothing for a key that names no effect. Case counts.
std::optional<std::string> effectFile(std::string_view key);
// A throat utters one cry at a time.
bool isCry(std::string_view key);
std::string musicFile(Bgm music);

}  // namespace brimhold
