// The pictures of a movie, in the order in which they are due.
#pragma once

#include <filesystem>
#include <memory>

#include "engine/render/texture.h"
#include "engine/time/task.h"

struct AVFrame;
struct SwsContext;

namespace brimhold {

class MediaDecoder;

class PictureStream {
public:
    // Null when the file is no movie.
    static std::unique_ptr<PictureStream> open(const std::filesystem::path& file);
    explicit PictureStream(std::unique_ptr<MediaDecoder> decoder);
    ~PictureStream();
    PictureStream(const PictureStream&) = delete;
    PictureStream& operator=(const PictureStream&) = delete;

    // Moves on to the last picture that is due by `time`; true when that is a new one.
    bool advanceTo(Millis time);
    // Writes that picture, at the size that `pixels` has.
    void copyTo(Pixels& pixels);
    // Room for a picture at the movie's own size.
    Pixels blankPicture() const;

    // Whether the last picture has been shown for its whole time.
    bool endedBy(Millis time) const;
    bool damaged() const;
    bool hasSound() const;

private:
    std::unique_ptr<MediaDecoder> decoder_;
    const AVFrame* coming_;
    AVFrame* shown_;
    SwsContext* scaler_ = nullptr;
    Millis shownAt_ = 0;
    Millis pictureTime_ = 0;
};

}  // namespace brimhold
