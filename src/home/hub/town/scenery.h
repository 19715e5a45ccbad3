// The painted town and what moves on it: smoke, flags, surf, clouds, birds, dust and light.
#pragma once

#include <array>

#include "core/random.h"
#include "shell/toolkit/widget.h"

namespace brimhold::home {

struct Flight;

class Scenery : public Widget {
public:
    explicit Scenery(Game& game);

    // Once a frame. Smoke and surf count calls, not time.
    void update();
    void rollBirds();

private:
    // What leaves from one place at a steady rate.
    struct Source {
        Point place;
        int period = 0;  // Frames.
        int wait = 0;
        Canvas group;

        bool due();
    };

    Source addSource(Point place, int period, std::string name);
    void addFlag(Point place);
    void addLights();
    void addClouds();
    void drift(const Handle<Image>& cloud, int shortest, int longest);
    void releasePuff(const Source& chimney);
    void releaseSurf();
    void launch(const Flight& flight);
    Handle<Image> addFrame(const Canvas& parent, std::string_view frame, Point at) const;
    float tenths(int low, int high);
    Millis timeBetween(int shortest, int longest);

    // Its own, so that decoration never changes what the game draws.
    Random random_;
    SheetRef sheet_;
    Canvas life_;
    std::array<Source, 2> smokes_;
    Source surf_;
};

}  // namespace brimhold::home
