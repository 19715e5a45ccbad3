/*
 * Plays effects and keeps the running music as a stack of tracks, each owning its stream. A page's
 * wishes are compared with that stack, so music that already plays goes on without a break.
 * Callers address tracks by position from 1, and the game settings decide whether anything sounds.
 */
#include "shell/sound/sound.h"

#include <algorithm>

#include "core/settings.h"
#include "engine/audio/audio.h"
#include "engine/audio/sound_stream.h"
#include "shell/env.h"
#include "shell/game.h"

namespace brimhold {

// The stream ends with the entry. With the music off, none is opened.
struct Sound::Track {
    Bgm music;
    std::shared_ptr<SoundStream> stream;
};

Sound::Sound(Game& game) : game_(game) {}

// Defined here because destroying the stack needs the complete `Track`.
Sound::~Sound() = default;

void Sound::ePlay(std::string_view key) {
    if (!game_.env.gameSetting.sound) {
        return;
    }
    if (const auto file = effectFile(key)) {
        game_.audio.playEffect(fileOf(*file), isCry(key));
    }
}

void Sound::ensureMusic(Bgm music, std::optional<Bgm> ambience) {
    if (!game_.env.gameSetting.bgm) {
        return;
    }
    std::vector wanted{music};
    if (ambience) {
        wanted.push_back(*ambience);
    }
    // A track pushed while the music was off has no stream, so it doesn't count as playing and is
    // opened anew.
    const auto plays = [](const std::unique_ptr<Track>& track, Bgm key) {
        return track->music == key && track->stream;
    };
    // Keeps the matching beginning and replaces the rest. With Main and Forge on the stack and
    // only Main wanted, Forge is erased and Main plays on.
    const auto [firstOther, missing] = std::ranges::mismatch(stack_, wanted, plays);
    stack_.erase(firstOther, stack_.end());
    std::for_each(missing, wanted.end(), [this](Bgm key) { bgm(key); });
}

void Sound::bgm(Bgm music, int loops) {
    stack_.push_back(std::make_unique<Track>(Track{.music = music}));
    if (game_.env.gameSetting.bgm) {
        stack_.back()->stream = game_.audio.loadMusic(fileOf(musicFile(music)));
        stack_.back()->stream->play(loops);
    }
}

void Sound::bgmStop(int entry) {
    if (!game_.env.gameSetting.bgm) {
        return;
    }
    if (entry == 0) {
        stack_.clear();
    } else if (entry >= 1 && entry <= std::ssize(stack_)) {
        // Later tracks move down: after entry 2 of three is removed, the third answers to 2.
        stack_.erase(stack_.begin() + entry - 1);
    }
}

std::vector<Bgm> Sound::getBgmArr() const {
    std::vector<Bgm> keys;
    for (const auto& track : stack_) {
        keys.push_back(track->music);
    }
    return keys;
}

void Sound::setbgmVol(int entry, float volume) {
    if (entry >= 1 && entry <= std::ssize(stack_) && stack_[entry - 1]->stream) {
        stack_[entry - 1]->stream->setVolume(volume);
    }
}

void Sound::restart() {
    stack_.clear();
}

std::filesystem::path Sound::fileOf(const std::string& resource) const {
    return game_.settings.resource_dir / (resource + ".ogg");
}

}  // namespace brimhold
