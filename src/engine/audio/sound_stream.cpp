/*
 * Adds a track's samples to a mix while its level glides towards the volume or towards silence.
 * mixInto() uses up samples_, which views the reader's memory, and calls refill() when it is
 * empty. The mutex guards the playing state, and refill() relies on its caller holding it.
 */
#include "engine/audio/sound_stream.h"

#include <algorithm>

namespace brimhold {
namespace {

// Shares of the full level for each sample. A jump would click; a track that has to go is let down
// gently, while the one that follows it must not lose its first beat.
constexpr float perSample(float seconds) {
    // Both channels count: 0.3 s are 0.3 * 44100 * 2 = 26460 samples, so each lowers the level by
    // 1/26460.
    return 1 / (seconds * kSampleRate * kSoundChannels);
}
constexpr float kRise = perSample(0.02F);
constexpr float kFall = perSample(0.3F);

}  // namespace

SoundStream::SoundStream(std::unique_ptr<SoundReader> reader) : reader_(std::move(reader)) {}

void SoundStream::play(int loops) {
    const std::lock_guard lock(mutex_);
    if (reader_ && mixed_ > 0) {
        reader_->rewind();
    }
    samples_ = {};
    mixed_ = 0;
    loops_ = loops;
    level_ = 0;
    started_ = true;
    paused_ = false;
}

void SoundStream::setPaused(bool paused) {
    const std::lock_guard lock(mutex_);
    paused_ = paused;
}

void SoundStream::setVolume(float volume) {
    const std::lock_guard lock(mutex_);
    volume_ = volume > 0 ? std::min(volume, 1.0F) : 0;
}

bool SoundStream::playing() const {
    const std::lock_guard lock(mutex_);
    return started_ && !paused_;
}

std::optional<Millis> SoundStream::position() const {
    const std::lock_guard lock(mutex_);
    if (!reader_) {
        return std::nullopt;
    }
    // 88200 values, both channels together, make 1000 ms. Repeats add to the count.
    return static_cast<Millis>(mixed_) * 1000 / (kSampleRate * kSoundChannels);
}

bool SoundStream::mixInto(std::span<std::int16_t> out, bool wanted) {
    const std::lock_guard lock(mutex_);
    const bool runs = wanted && !paused_;
    if (!reader_ || !started_ || (!runs && level_ == 0)) {
        return false;
    }
    for (std::int16_t& sample : out) {
        if (samples_.empty() && !refill()) {
            started_ = false;
            return false;
        }
        // Moves one step at most towards the target and lands on it exactly, so level_ == 0 does
        // come true after a fade.
        level_ = std::clamp(runs ? volume_ : 0, level_ - kFall, level_ + kRise);
        const int sum = sample + static_cast<int>(static_cast<float>(samples_.front()) * level_);
        sample = static_cast<std::int16_t>(std::clamp(sum, INT16_MIN, INT16_MAX));
        samples_ = samples_.subspan(1);
        ++mixed_;
    }
    return true;
}

bool SoundStream::refill() {
    samples_ = reader_->next();
    // Tries once more only, so a file without samples ends instead of repeating for ever. A count
    // of -1 is not lowered.
    if (samples_.empty() && loops_ != 0) {
        loops_ -= loops_ > 0 ? 1 : 0;
        reader_->rewind();
        samples_ = reader_->next();
    }
    return !samples_.empty();
}

}  // namespace brimhold
