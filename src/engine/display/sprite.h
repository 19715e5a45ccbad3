// An image that plays named sequences of a sheet's frames.
#pragma once

#include "engine/display/image.h"
#include "engine/time/scope.h"

namespace brimhold {

struct Sequence {
    std::string name;
    // `count` frames from `start` on, unless `frames` lists them.
    int start = 1;
    int count = 1;
    std::vector<int> frames;
    Millis time = 0;      // of one pass; 0 shows a new frame at every step
    int loopCount = 0;    // 0 repeats without end
    bool bounce = false;  // each pass runs forth and back
};

class Sprite : public Image {
public:
    // Shows the first frame of the first sequence, and waits for play().
    Sprite(Clock& clock, SheetRef sheet, std::vector<Sequence> sequences, Point position = {});

    // Stops and rewinds to that sequence. An unknown name rewinds the present one.
    void setSequence(std::string_view name);
    void play();
    void pause() { playing_.cancel(); }
    bool isPlaying() const { return playing_.active(); }
    // The place in the present sequence, from 1.
    int frame() const { return place_ + 1; }
    void setFrame(int place);

    float timeScale = 1;
    // Runs when the last frame of the last pass has had its time.
    Action onEnd;

private:
    int length() const;
    int placesPerPass() const;
    Millis timePerPlace() const;
    void showPlace(int place);
    void advance();

    Scope scope_;
    SheetRef sheet_;
    std::vector<Sequence> sequences_;
    std::size_t current_ = 0;
    int place_ = 0;
    Millis elapsed_ = 0;
    Task playing_;
};

}  // namespace brimhold
