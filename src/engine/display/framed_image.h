// A window's picture, which may have any size: its edges and the ornament in the middle of the top
// keep their shape, and only what lies between them stretches.
#pragma once

#include "engine/display/image.h"

namespace brimhold {

class FramedImage : public Image {
public:
    // The edges and the ornament are `border` wide. At the natural size unless `size` is given.
    FramedImage(TextureRef texture, float border, std::optional<Size> size = {})
        : Image(std::move(texture), {}, size), border_(border) {}

protected:
    void paint(DrawList& list, const PaintState& state) const override;

private:
    float border_;
};

}  // namespace brimhold
