#include "shell/popups/window_frame.h"

#include "engine/display/framed_image.h"
#include "shell/game.h"
#include "shell/toolkit/resources.h"

namespace brimhold {
namespace {

// Holds the corners' ornaments and the band of a title.
constexpr float kBorder = 64;

}  // namespace

Handle<Image> addWindowFrame(const Canvas& parent, std::string_view path,
                             std::optional<Size> size) {
    const auto frame =
        parent->add<FramedImage>(parent.game().resources.picture(path), kBorder, size);
    frame->name = "window_frame";
    frame->swallowTouches();
    return frame;
}

}  // namespace brimhold
