// One track that is decoded as it plays. The game steers it while the sound thread reads it.
#pragma once

#include <cstdint>
#include <memory>
#include <mutex>
#include <optional>
#include <span>
#include <vector>

#include "engine/time/task.h"

struct AVFrame;
struct SwrContext;

namespace brimhold {

class MediaDecoder;

// All sound is mixed as interleaved 16-bit stereo at this rate.
inline constexpr int kSampleRate = 44100;
inline constexpr int kSoundChannels = 2;

class SoundStream {
public:
    // Without a decoder it only remembers what it is told.
    explicit SoundStream(std::unique_ptr<MediaDecoder> decoder);
    ~SoundStream();

    void play(int loops);
    void setPaused(bool paused);
    void setVolume(float volume);
    bool playing() const;
    std::optional<Millis> position() const;

    // Adds the next samples to those in `out`.
    void mixInto(std::span<std::int16_t> out);

private:
    bool refill();
    bool convert(const AVFrame& frame);

    mutable std::mutex mutex_;
    std::unique_ptr<MediaDecoder> decoder_;
    SwrContext* resampler_ = nullptr;
    std::vector<std::int16_t> samples_;
    std::size_t next_ = 0;
    std::int64_t mixed_ = 0;
    int loops_ = 0;
    float volume_ = 1;
    bool started_ = false;
    bool paused_ = false;
};

}  // namespace brimhold
