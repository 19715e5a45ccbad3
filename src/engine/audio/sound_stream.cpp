#include "engine/audio/sound_stream.h"

extern "C" {
#include <libavutil/frame.h>
#include <libswresample/swresample.h>
}

#include <algorithm>
#include <utility>

#include "engine/audio/media_decoder.h"

namespace brimhold {

SoundStream::SoundStream(std::unique_ptr<MediaDecoder> decoder) : decoder_(std::move(decoder)) {}

SoundStream::~SoundStream() {
    swr_free(&resampler_);
}

void SoundStream::play(int loops) {
    const std::lock_guard lock(mutex_);
    if (decoder_ && mixed_ > 0) {
        decoder_->rewind();
    }
    samples_.clear();
    next_ = 0;
    mixed_ = 0;
    loops_ = loops;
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
    if (!decoder_) {
        return std::nullopt;
    }
    return static_cast<Millis>(mixed_) * 1000 / (kSampleRate * kSoundChannels);
}

void SoundStream::mixInto(std::span<std::int16_t> out) {
    const std::lock_guard lock(mutex_);
    if (!decoder_ || !started_ || paused_) {
        return;
    }
    for (std::int16_t& sample : out) {
        if (next_ == samples_.size() && !refill()) {
            started_ = false;
            return;
        }
        const int sum = sample + static_cast<int>(static_cast<float>(samples_[next_++]) * volume_);
        sample = static_cast<std::int16_t>(std::clamp(sum, INT16_MIN, INT16_MAX));
        ++mixed_;
    }
}

bool SoundStream::refill() {
    samples_.clear();
    next_ = 0;
    // Rewinding only once keeps an endless loop of an empty track from spinning here.
    bool rewound = false;
    while (samples_.empty()) {
        if (const AVFrame* frame = decoder_->nextFrame()) {
            if (!convert(*frame)) {
                return false;
            }
        } else if (loops_ == 0 || std::exchange(rewound, true)) {
            return false;
        } else {
            loops_ -= loops_ > 0 ? 1 : 0;
            decoder_->rewind();
        }
    }
    return true;
}

bool SoundStream::convert(const AVFrame& frame) {
    if (resampler_ == nullptr) {
        resampler_ = swr_alloc();
    }
    // The resampler sets itself up from the first frame, and refuses one of another format.
    AVFrame* converted = av_frame_alloc();
    av_channel_layout_default(&converted->ch_layout, kSoundChannels);
    converted->sample_rate = kSampleRate;
    converted->format = AV_SAMPLE_FMT_S16;
    AVFrame* source = av_frame_clone(&frame);
    if (source->ch_layout.order == AV_CHANNEL_ORDER_UNSPEC) {
        av_channel_layout_default(&source->ch_layout, frame.ch_layout.nb_channels);
    }
    const bool done = swr_convert_frame(resampler_, converted, source) >= 0;
    if (done) {
        const auto* first = reinterpret_cast<const std::int16_t*>(converted->data[0]);
        samples_.assign(first, first + std::ptrdiff_t{converted->nb_samples} * kSoundChannels);
    }
    av_frame_free(&source);
    av_frame_free(&converted);
    return done;
}

}  // namespace brimhold
