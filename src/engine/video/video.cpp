#include "engine/video/video.h"

#include <algorithm>

#include "engine/audio/sound_stream.h"
#include "engine/engine.h"
#include "engine/video/picture_stream.h"

namespace brimhold {
namespace {

// How far the picture may fall behind the sound before it jumps ahead.
constexpr Millis kMaxLag = 80;

}  // namespace

Video::Video(Engine& engine, VideoOptions options)
    : Image(nullptr, options.position, options.size),
      engine_(engine),
      options_(std::move(options)),
      sound_(std::make_shared<SoundStream>(nullptr)),
      scope_(engine.clock, *this) {}

Video::~Video() = default;

void Video::play() {
    if (over_ || playing()) {
        return;
    }
    sound_->setPaused(false);
    if (!pictures_ && !opening_.valid()) {
        // To open a movie takes longer than a frame may, so that begins while this one is drawn.
        // The next step waits for the rest, or the same run would not always show the same frames.
        opening_ = std::async(std::launch::async, PictureStream::open, options_.file);
    }
    ticker_ = scope_.eachFrame([this] { pictures_ ? advance() : begin(); });
}

void Video::pause() {
    ticker_.cancel();
    sound_->setPaused(true);
}

void Video::begin() {
    pictures_ = opening_.get();
    if (!pictures_) {
        over_ = true;
        pause();
        fail("the movie cannot be opened");
        return;
    }
    screen_ = std::make_shared<Texture>(pictures_->blankPicture());
    setTexture(screen_);
    if (pictures_->hasSound()) {
        sound_ = engine_.audio.loadMusic(options_.file);
        sound_->play(0);
    }
}

void Video::advance() {
    elapsed_ = std::max(elapsed_ + kStepTime, sound_->position().value_or(0) - kMaxLag);
    fresh_ |= pictures_->advanceTo(elapsed_);
    if (!pictures_->endedBy(elapsed_)) {
        return;
    }
    over_ = true;
    pause();
    if (pictures_->damaged()) {
        fail("the movie is damaged");
    } else if (options_.onEnded) {
        options_.onEnded();
    }
}

void Video::fail(const std::string& message) {
    engine_.missing.report("video", options_.file.string());
    if (options_.onError) {
        options_.onError(message);
    }
}

void Video::paint(DrawList& list, const PaintState& state) const {
    // Only pictures that are really drawn are converted.
    if (std::exchange(fresh_, false)) {
        pictures_->copyTo(screen_->edit());
    }
    Image::paint(list, state);
}

}  // namespace brimhold
