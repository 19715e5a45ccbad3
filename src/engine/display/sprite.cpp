#include "engine/display/sprite.h"

#include <cmath>

#include "core/numbers.h"

namespace brimhold {
namespace {

// Keeps a sum of step times from falling just short of a frame's end.
constexpr double kSlack = 1e-6;

}  // namespace

Sprite::Sprite(Clock& clock, SheetRef sheet, std::vector<Sequence> sequences, Point position)
    : Image(nullptr, position),
      scope_(clock, *this),
      sheet_(std::move(sheet)),
      sequences_(std::move(sequences)) {
    if (sequences_.empty()) {
        sequences_.emplace_back();
    }
    showPlace(0);
}

void Sprite::setSequence(std::string_view name) {
    pause();
    const auto found = std::ranges::find(sequences_, name, &Sequence::name);
    if (found != sequences_.end()) {
        current_ = static_cast<std::size_t>(found - sequences_.begin());
    }
    setFrame(1);
}

void Sprite::play() {
    if (!isPlaying()) {
        playing_ = scope_.eachFrame([this] { advance(); });
    }
}

void Sprite::setFrame(int place) {
    showPlace(std::clamp(place, 1, length()) - 1);
    elapsed_ = place_ * timePerPlace();
}

int Sprite::length() const {
    const Sequence& sequence = sequences_[current_];
    return std::max(
        1, sequence.frames.empty() ? sequence.count : static_cast<int>(sequence.frames.size()));
}

int Sprite::placesPerPass() const {
    return sequences_[current_].bounce ? std::max(1, 2 * length() - 2) : length();
}

Millis Sprite::timePerPlace() const {
    const Millis time = sequences_[current_].time;
    return time > 0 ? time / length() : kStepTime;
}

void Sprite::showPlace(int place) {
    const Sequence& sequence = sequences_[current_];
    place_ = place;
    Image::setFrame(sheet_,
                    sequence.frames.empty() ? sequence.start + place : sequence.frames[place]);
}

void Sprite::advance() {
    const Sequence& sequence = sequences_[current_];
    elapsed_ += kStepTime * std::max(timeScale, 0.0F);
    const int places = floorToInt(elapsed_ / timePerPlace() + kSlack);
    if (sequence.loopCount == 0 || places / placesPerPass() < sequence.loopCount) {
        const int place = places % placesPerPass();
        showPlace(place < length() ? place : placesPerPass() - place);
        return;
    }
    showPlace(sequence.bounce ? 0 : length() - 1);
    elapsed_ = 0;
    pause();
    // The callback may set a new one.
    if (const Action ended = onEnd) {
        ended();
    }
}

}  // namespace brimhold
