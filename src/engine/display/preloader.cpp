/*
 * Asks the draw list to keep pictures ready at the detail their place on the screen calls for.
 * keepReady gathers handles to the images, and paint walks them in order, stopping at the first
 * that exceeds the memory or frame budget. The request is repeated whenever it paints; only the
 * begun flags carry over, so that a picture is charged to the frame budget once.
 */
#include "engine/display/preloader.h"

#include <algorithm>
#include <utility>

#include "engine/render/side_by_side.h"

namespace brimhold {
namespace {

// Some 4 ms of decoding. A larger picture gets a frame to itself.
constexpr float kPixelsEachFrame = 350'000;
// 100 MB on the graphics card, which two great dragons need beside the effects.
constexpr float kMostPixels = 25'000'000;

Material materialOf(const Image& image, float screenScale) {
    const Texture& texture = *image.texture();
    // An image 200 wide whose natural width is 100 is stretched by 2 and needs detail for twice
    // the magnification.
    const float stretch = image.width() / image.naturalSize().width;
    const float magnification = screenScale * image.contentTransform().magnification() * stretch;
    return {&texture, texture.detailFor(magnification, image.naturalSize() == texture.size())};
}

}  // namespace

void Preloader::keepReady(Node& node) {
    std::erase_if(entries_, [](const Entry& entry) { return !entry.image; });
    if (auto* image = dynamic_cast<Image*>(&node)) {
        entries_.push_back({*image});
    } else if (const Group* group = node.asGroup()) {
        for (const Handle<Node>& child : group->children()) {
            keepReady(*child);
        }
    }
}

void Preloader::paint(DrawList& list, const PaintState& state) const {
    const float screenScale = state.transform.magnification() / contentTransform().magnification();
    float kept = 0;
    float begun = 0;
    for (const Entry& entry : entries_) {
        if (!entry.image || !entry.image->texture()) {
            continue;
        }
        const Material material = materialOf(*entry.image, screenScale);
        // A picture that is already on the list, perhaps through another image, is not counted
        // again.
        if (std::ranges::count(list.keptReady(), material) > 0) {
            continue;
        }
        const float pixels = pixelsOf(material);
        kept += pixels;
        // Two new pictures of 200,000 pixels exceed the 350,000 of one frame, so the second waits.
        // Returning rather than skipping keeps later entries from overtaking it.
        if (kept > kMostPixels ||
            (!entry.begun && begun > 0 && begun + pixels > kPixelsEachFrame)) {
            return;
        }
        begun += std::exchange(entry.begun, true) ? 0 : pixels;
        list.keepReady(material);
    }
}

}  // namespace brimhold
