// A picture, or one frame of a sheet.
#pragma once

#include <array>

#include "engine/display/node.h"
#include "engine/display/sheet.h"

namespace brimhold {

// Shows only a share of a picture.
struct Wipe {
    enum class Kind : std::uint8_t { None, Linear, Radial };

    Kind kind = Kind::None;
    float progress = 1;  // the share that shows, 0 to 1
    // Linear: the way in which the picture fills. Radial wipes run clockwise from the top.
    Direction direction = Direction::Right;
};

class Image : public Node {
public:
    // At the natural size unless `size` is given. A null texture draws nothing.
    explicit Image(TextureRef texture, Point position = {}, std::optional<Size> size = {});
    // Frames count from 1.
    Image(const SheetRef& sheet, int frame, Point position = {});

    // These keep a size that was given; otherwise the image takes the new natural size.
    void setTexture(TextureRef texture);
    void setFrame(const SheetRef& sheet, int frame);
    const TextureRef& texture() const { return texture_; }
    Size naturalSize() const { return frame_.sourceSize; }

    // Both are computed once for each picture; 0 switches them off.
    void setHueRotation(float degrees);
    void setHorizontalBlur(float size);

    Wipe wipe;
    // Twists the picture around its centre; 1 is a whole turn in the middle.
    float swirl = 0;
    // Offsets of the top left, bottom left, bottom right and top right corner.
    std::array<Point, 4> corners{};

    void setSize(Size size) override { size_ = size; }
    Box localBounds() const override { return anchored(size_.value_or(frame_.sourceSize)); }

protected:
    void paint(DrawList& list, const PaintState& state) const override;

private:
    void show(TextureRef texture, const Frame& frame);
    void applyFilter();

    TextureRef texture_;
    // The texture with the hue rotation and the blur, when there are any.
    TextureRef filtered_;
    Frame frame_;
    std::optional<Size> size_;
    float hue_ = 0;
    float blur_ = 0;
};

}  // namespace brimhold
