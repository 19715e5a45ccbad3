// One track that is decoded as it plays. The game steers it while the sound thread reads it.
#pragma once

#include <cstdint>
#include <memory>
#include <mutex>
#include <optional>
#include <span>

#include "engine/audio/sound_reader.h"
#include "engine/time/task.h"

namespace brimhold {

class SoundStream {
public:
    // Without a reader it only remembers what it is told.
    explicit SoundStream(std::unique_ptr<SoundReader> reader);

    // From the start. `loops` counts the repeats: 0 plays it once, and -1 has no end.
    void play(int loops);
    void setPaused(bool paused);
    // 0 to 1.
    void setVolume(float volume);
    // Without a reader it never reaches its end.
    bool playing() const;
    // How much of it has been heard since play(); nothing without a reader.
    std::optional<Millis> position() const;

    // Adds the next samples to those in `out`. It fades in when it starts and out when it is
    // paused or no longer `wanted`, and then stands still. False when there is nothing to be heard.
    bool mixInto(std::span<std::int16_t> out, bool wanted = true);

private:
    bool refill();

    mutable std::mutex mutex_;
    std::unique_ptr<SoundReader> reader_;
    std::span<const std::int16_t> samples_;
    std::int64_t mixed_ = 0;
    int loops_ = 0;
    float volume_ = 1;
    // Follows the volume, or 0 while it is to be silent.
    float level_ = 0;
    bool started_ = false;
    bool paused_ = false;
};

}  // namespace brimhold
