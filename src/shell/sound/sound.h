// Effects and music, as far as the player's settings allow them. Music is a stack, so that a
// screen can lay a track over the one that plays and later stop just its own.
#pragma once

#include <filesystem>
#include <memory>
#include <string_view>
#include <vector>

#include "shell/sound/sound_files.h"

namespace brimhold {

struct Game;

class Sound {
public:
    static constexpr int kEndless = -1;
    static constexpr int kOnce = 0;

    explicit Sound(Game& game);
    ~Sound();

    // A key that names no effect plays nothing.
    void ePlay(std::string_view key);

    // Only this music is to play, with that ambience over it. What plays already plays on.
    void ensureMusic(Bgm music, std::optional<Bgm> ambience = {});
    // Pushes the track. While music is off it stays silent on the stack.
    void bgm(Bgm music, int loops = kEndless);
    // Stops that entry, from 1, or all of them for 0. It does nothing while music is off, so call
    // it before switching music off.
    void bgmStop(int entry = 0);
    // Bottom first.
    std::vector<Bgm> getBgmArr() const;
    // The volume of that entry, 0 to 1.
    void setbgmVol(int entry, float volume);

    void restart();

private:
    struct Track;

    std::filesystem::path fileOf(const std::string& resource) const;

    Game& game_;
    std::vector<std::unique_ptr<Track>> stack_;
};

}  // namespace brimhold
