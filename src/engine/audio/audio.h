// Sound effects and music. Until open() finds a device, everything works alike but is silent.
#pragma once

#include <filesystem>
#include <memory>

#include "engine/time/signal.h"

namespace brimhold {

class AudioOutput;
class MissingContent;
class SoundStream;

// A file that is missing or damaged is reported once, and plays as silence.
class Audio {
public:
    explicit Audio(MissingContent& missing);
    ~Audio();

    // Looks for the sound device. Having none is logged, and is no error.
    void open();

    // Loads the file at its first use and keeps it. With `heardOut`, the effect does not begin
    // again before it is over.
    void playEffect(const std::filesystem::path& file, bool heardOut = false);

    // One track, not yet playing, that is read from its file as it plays. Any number play at once;
    // each fades out when it is let go. The file may also be a video, for its sound.
    std::shared_ptr<SoundStream> loadMusic(const std::filesystem::path& file);

    // Holds all sound while the application is suspended.
    void setPaused(bool paused);

    // Sent with the file of every effect that is played, audible or not.
    Signal<const std::filesystem::path&> onEffect;

private:
    MissingContent& missing_;
    std::unique_ptr<AudioOutput> output_;
};

}  // namespace brimhold
