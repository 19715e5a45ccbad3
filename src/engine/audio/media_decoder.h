// Reads the frames of one track, sound or picture, from a file of any format that FFmpeg knows.
#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>

#include "engine/time/task.h"

struct AVCodecContext;
struct AVFormatContext;
struct AVFrame;
struct AVPacket;

namespace brimhold {

class MediaDecoder {
public:
    enum class Track : std::uint8_t { Sound, Picture };

    // Null when the file is unreadable or has no such track.
    static std::unique_ptr<MediaDecoder> open(const std::filesystem::path& file, Track track);
    ~MediaDecoder();
    MediaDecoder(const MediaDecoder&) = delete;
    MediaDecoder& operator=(const MediaDecoder&) = delete;

    // Valid until the next call. Null at the end, or where the file is damaged.
    const AVFrame* nextFrame();
    // When that frame is due, from the start of the track.
    Millis frameTime() const;
    bool damaged() const { return damaged_; }
    void rewind();
    // Whether the file has sound, whichever track this is.
    bool hasSound() const;

private:
    MediaDecoder();

    bool openTrack(const std::filesystem::path& file, Track track);
    void feed();

    AVFormatContext* format_ = nullptr;
    AVCodecContext* codec_ = nullptr;
    AVPacket* packet_;
    AVFrame* frame_;
    int index_ = -1;
    bool damaged_ = false;
};

}  // namespace brimhold
