// The sound device: it plays effects, and mixes the running streams under them.
#pragma once

#include <cstdint>
#include <filesystem>
#include <map>
#include <memory>
#include <mutex>
#include <vector>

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

    // False when the file is not a sound.
    bool playEffect(const std::filesystem::path& file, float volume);

    // The stream is mixed for as long as anyone else holds it.
    void add(const std::shared_ptr<SoundStream>& stream);
    void setPaused(bool paused);

private:
    struct Effect {
        std::vector<std::int16_t> samples;
        Mix_Chunk* chunk = nullptr;
    };

    AudioOutput() = default;

    Mix_Chunk* effect(const std::filesystem::path& file);
    static void mixStreams(void* output, std::uint8_t* bytes, int length);

    std::map<std::filesystem::path, Effect> effects_;

    // These two are shared with the sound thread.
    std::mutex mutex_;
    std::vector<std::weak_ptr<SoundStream>> streams_;
    bool paused_ = false;
};

}  // namespace brimhold
