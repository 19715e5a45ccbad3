// One upright gauge of the forging show, with its bounds and a marker that shows the value.
#pragma once

#include "items/forging/quality.h"
#include "shell/toolkit/widget.h"

namespace brimhold::items {

class GaugeView : public Widget {
public:
    GaugeView(Game& game, Point at, const Words& title, ValueRange range, Fill valueFill);

    void riseTo(const QualityGauge& gauge);

private:
    void addBound(int bound, float y);

    Handle<Rect> cover_;
    Handle<Image> glow_;
    Canvas marker_;
    Handle<Text> value_;
    Handle<Text> valueGlow_;
};

}  // namespace brimhold::items
