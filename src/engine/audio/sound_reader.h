// The samples of a sound file, or of a video's sound, in the format that everything is mixed in.
#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <span>
#include <vector>

struct AVFrame;
struct SwrContext;

namespace brimhold {

class MediaDecoder;

// All sound is mixed as interleaved 16-bit stereo at this rate.
inline constexpr int kSampleRate = 44100;
inline constexpr int kSoundChannels = 2;

class SoundReader {
public:
    // Null when the file is unreadable or has no sound.
    static std::unique_ptr<SoundReader> open(const std::filesystem::path& file);
    ~SoundReader();
    SoundReader(const SoundReader&) = delete;
    SoundReader& operator=(const SoundReader&) = delete;

    // The next few, valid until the next call. None at the end, or where the file is damaged.
    std::span<const std::int16_t> next();
    void rewind();

private:
    explicit SoundReader(std::unique_ptr<MediaDecoder> decoder);

    bool convert(const AVFrame& frame);

    std::unique_ptr<MediaDecoder> decoder_;
    SwrContext* resampler_ = nullptr;
    std::vector<std::int16_t> samples_;
};

}  // namespace brimhold
