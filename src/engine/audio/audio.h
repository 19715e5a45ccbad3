// Sound effects and music. Until open() finds a device, everything works alike but is silent.
#pragma once

#include <filesystem>
#include <memory>
#include <optional>

#include "engine/time/signal.h"

namespace brimhold {

class AudioOutput;
class MissingContent;
class SoundStream;

inline constexpr int kLoopForever = -1;

// One track, read from its file as it plays. Any number play at once; each fades out when its
// object ends.
class Music {
public:
    // An empty one, on which nothing has any effect.
    Music() = default;

    // From the start. `loops` counts the repeats: 0 plays it once.
    void play(int loops = kLoopForever);
    void pause();
    void resume();
    // 0 to 1.
    void setVolume(float volume);

    // Without a device a track never reaches its end.
    bool playing() const;
    // How much of it has been heard since play(); nothing without a device.
    std::optional<Millis> position() const;

    Music(Music&&) noexcept = default;
    Music& operator=(Music&&) noexcept = default;

private:
    friend class Audio;

    std::shared_ptr<SoundStream> stream_;
};

// A file that is missing or damaged is reported once, and plays as silence.
class Audio {
public:
    explicit Audio(MissingContent& missing);
    ~Audio();

    // Looks for the sound device. Having none is logged, and is no error.
    void open();

    // Loads the file at its first use and keeps it.
    void playEffect(const std::filesystem::path& file);

    // Not yet playing. The file may also be a video, for its sound.
    Music loadMusic(const std::filesystem::path& file);

    // Holds all sound while the application is suspended.
    void setPaused(bool paused);

    // Sent with the file of every effect that is played, audible or not.
    Signal<const std::filesystem::path&> onEffect;

private:
    MissingContent& missing_;
    std::unique_ptr<AudioOutput> output_;
};

}  // namespace brimhold
