/*
 * Turns decoded frames into interleaved samples of the mixing format. next() pulls frames from the
 * decoder and passes each through convert(), which fills samples_, the memory behind the returned
 * span.
 */
#include "engine/audio/sound_reader.h"

extern "C" {
#include <libavutil/frame.h>
#include <libswresample/swresample.h>
}

#include "engine/audio/media_decoder.h"

namespace brimhold {

SoundReader::SoundReader(std::unique_ptr<MediaDecoder> decoder) : decoder_(std::move(decoder)) {}

SoundReader::~SoundReader() {
    swr_free(&resampler_);
}

std::unique_ptr<SoundReader> SoundReader::open(const std::filesystem::path& file) {
    auto decoder = MediaDecoder::open(file, MediaDecoder::Track::Sound);
    return std::unique_ptr<SoundReader>(decoder ? new SoundReader(std::move(decoder)) : nullptr);
}

std::span<const std::int16_t> SoundReader::next() {
    samples_.clear();
    // A frame may yield no samples while the resampler holds them back, and an empty span would
    // mean the end to the caller.
    while (samples_.empty()) {
        const AVFrame* frame = decoder_->nextFrame();
        if (frame == nullptr || !convert(*frame)) {
            break;
        }
    }
    return samples_;
}

void SoundReader::rewind() {
    decoder_->rewind();
}

bool SoundReader::convert(const AVFrame& frame) {
    if (resampler_ == nullptr) {
        resampler_ = swr_alloc();
    }
    // The resampler sets itself up from the first frame, and refuses one of another format.
    AVFrame* converted = av_frame_alloc();
    av_channel_layout_default(&converted->ch_layout, kSoundChannels);
    converted->sample_rate = kSampleRate;
    converted->format = AV_SAMPLE_FMT_S16;
    // The clone shares the sample data but has its own fields, so a missing channel order can be
    // filled in without touching the decoder's frame.
    AVFrame* source = av_frame_clone(&frame);
    if (source->ch_layout.order == AV_CHANNEL_ORDER_UNSPEC) {
        av_channel_layout_default(&source->ch_layout, frame.ch_layout.nb_channels);
    }
    const bool done = swr_convert_frame(resampler_, converted, source) >= 0;
    if (done) {
        const auto* first = reinterpret_cast<const std::int16_t*>(converted->data[0]);
        // nb_samples counts per channel: 1024 of them are 2048 values. They are copied because
        // `converted` is freed below.
        samples_.assign(first, first + std::ptrdiff_t{converted->nb_samples} * kSoundChannels);
    }
    av_frame_free(&source);
    av_frame_free(&converted);
    return done;
}

}  // namespace brimhold
