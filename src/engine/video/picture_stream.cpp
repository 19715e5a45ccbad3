/*
 * Hands out movie frames by their due time. One frame is read ahead in coming_, which belongs to
 * the decoder, so that its time is known before it is needed; shown_ holds a reference of its own
 * to the last one that fell due. advanceTo() passes frames from the first to the second, and
 * copyTo() scales the second to RGBA, so a picture must have fallen due before it is copied.
 */
#include "engine/video/picture_stream.h"

extern "C" {
#include <libavutil/frame.h>
#include <libswscale/swscale.h>
}

#include <algorithm>
#include <array>

#include "engine/audio/media_decoder.h"

namespace brimhold {
namespace {

constexpr int kBytesPerPixel = 4;
constexpr int kMaxSide = 4096;
// The scaler works on whole blocks of pixels, and may write past the end of any other row.
constexpr int kBlockWidth = 16;

}  // namespace

std::unique_ptr<PictureStream> PictureStream::open(const std::filesystem::path& file) {
    auto decoder = MediaDecoder::open(file, MediaDecoder::Track::Picture);
    if (!decoder) {
        return nullptr;
    }
    auto stream = std::make_unique<PictureStream>(std::move(decoder));
    // A file whose first picture cannot be read counts as no movie.
    return stream->coming_ != nullptr ? std::move(stream) : nullptr;
}

PictureStream::PictureStream(std::unique_ptr<MediaDecoder> decoder)
    : decoder_(std::move(decoder)), coming_(decoder_->nextFrame()), shown_(av_frame_alloc()) {}

PictureStream::~PictureStream() {
    sws_freeContext(scaler_);
    av_frame_free(&shown_);
}

bool PictureStream::advanceTo(Millis time) {
    bool moved = false;
    while (coming_ != nullptr && decoder_->frameTime() <= time) {
        // The gap before a picture serves as its length: with frames at 0, 40 and 80, the last one
        // ends at 120.
        pictureTime_ = decoder_->frameTime() - shownAt_;
        shownAt_ = decoder_->frameTime();
        av_frame_unref(shown_);
        moved = av_frame_ref(shown_, coming_) >= 0;
        coming_ = decoder_->nextFrame();
    }
    return moved;
}

Pixels PictureStream::blankPicture() const {
    const AVFrame& frame = coming_ != nullptr ? *coming_ : *shown_;
    const int width = std::clamp(frame.width, 1, kMaxSide);
    // Rounds up to a whole block: 1918 becomes 1920, and 1920 stays.
    return {(width + kBlockWidth - 1) / kBlockWidth * kBlockWidth,
            std::clamp(frame.height, 1, kMaxSide)};
}

void PictureStream::copyTo(Pixels& pixels) {
    // Keeps the scaler while sizes and format are unchanged. Otherwise the old one is freed, so
    // the result must replace it.
    scaler_ = sws_getCachedContext(
        scaler_, shown_->width, shown_->height, static_cast<AVPixelFormat>(shown_->format),
        pixels.width, pixels.height, AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr, nullptr, nullptr);
    if (scaler_ == nullptr) {
        return;
    }
    const std::array<std::uint8_t*, 4> planes{pixels.bytes.data()};
    const std::array<int, 4> rowBytes{pixels.width * kBytesPerPixel};
    sws_scale(scaler_, shown_->data, shown_->linesize, 0, shown_->height, planes.data(),
              rowBytes.data());
}

bool PictureStream::endedBy(Millis time) const {
    return coming_ == nullptr && time >= shownAt_ + pictureTime_;
}

bool PictureStream::damaged() const {
    return decoder_->damaged();
}

bool PictureStream::hasSound() const {
    return decoder_->hasSound();
}

}  // namespace brimhold
