#include "engine/display/sprite.h"

#include "core/numbers.h"

namespace brimhold {
namespace {

// Keeps a sum of step times from falling just short of a frame's end.
constexpr double kSlack = 1e-6;

}  // namespace

Sprite::Sprite(Clock& clock, SheetRef sheet, Sequence sequence, Point position)
    : Image(sheet, sequence.start, position),
      scope_(clock, *this),
      sheet_(std::move(sheet)),
      sequence_(sequence) {}

void Sprite::play() {
    playing_.cancel();
    elapsed_ = 0;
    setFrame(sheet_, sequence_.start);
    playing_ = scope_.eachFrame([this] { advance(); });
}

void Sprite::advance() {
    elapsed_ += kStepTime;
    const Millis frameTime = sequence_.time > 0 ? sequence_.time / sequence_.count : kStepTime;
    const int played = floorToInt(elapsed_ / frameTime + kSlack);
    const int last = sequence_.count - 1;
    setFrame(sheet_, sequence_.start +
                         (sequence_.repeats ? played % sequence_.count : std::min(played, last)));
    if (sequence_.repeats || played <= last) {
        return;
    }
    playing_.cancel();
    // The callback may set a new one.
    if (const Action ended = onEnd) {
        ended();
    }
}

}  // namespace brimhold
