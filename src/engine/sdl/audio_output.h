// The sound device: it plays effects, and mixes the running streams under them.
#pragma once

#include <chrono>
#include <cstdint>
#include <filesystem>
#include <map>
#include <memory>
#include <mutex>
#include <vector>

#include "core/random.h"

struct Mix_Chunk;

namespace brimhold {

class SoundStream;

class AudioOutput {
public:
    // Null when there is no device.
    static std::unique_ptr<AudioOutput> open();
    ~AudioOutput();
    AudioOutput(const AudioOutput&) = delete;
    AudioOutput& operator=(const AudioOutput&) = delete;

    // Does nothing when the same effect has only just begun or, with `heardOut`, is not over. False
    // when the file is not a sound. Further takes of "Blow.ogg" lie beside it as "Blow.take2.ogg"
    // and so on, and none is heard twice running.
    bool playEffect(const std::filesystem::path& file, bool heardOut);

    // The stream is mixed for as long as anyone else holds it, and then fades out.
    void add(std::shared_ptr<SoundStream> stream);
    void setPaused(bool paused);

private:
    struct Take {
        std::vector<std::int16_t> samples;
        Mix_Chunk* chunk = nullptr;
    };
    struct Effect {
        std::vector<Take> takes;
        int last = 0;                                // the take that was heard last
        std::chrono::steady_clock::time_point next;  // when it may begin again
    };

    AudioOutput() = default;

    Effect& effect(const std::filesystem::path& file);
    static void mixStreams(void* output, std::uint8_t* bytes, int length);

    std::map<std::filesystem::path, Effect> effects_;
    // Chooses the takes. It is its own, because a game must run alike with and without a device.
    Random random_;

    // These two are shared with the sound thread.
    std::mutex mutex_;
    std::vector<std::shared_ptr<SoundStream>> streams_;
    bool paused_ = false;
};

}  // namespace brimhold
