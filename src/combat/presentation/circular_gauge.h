// The shade over a skill's icon, which sinks as the skill gets ready.
#pragma once

#include "engine/display/group.h"

namespace brimhold {
class Image;
struct Game;
}  // namespace brimhold

namespace brimhold::combat {

class CircularGauge : public Group {
public:
    // It shows in full until the first setPercentage(). The mask is 72 px wide at scale 1.
    CircularGauge(Game& game, float size, float maskScale = 0.9F);

    // How much of the square is covered, from the bottom: 0 to 100.
    void setPercentage(double percent);
    double getPercentage() const { return percent_; }

private:
    Handle<Image> fill_;
    double percent_ = 0;
};

}  // namespace brimhold::combat
