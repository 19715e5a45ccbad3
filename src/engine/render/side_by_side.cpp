#include "engine/render/side_by_side.h"

#include <algorithm>
#include <condition_variable>
#include <mutex>

#include "engine/render/shared_work.h"

namespace brimhold {
namespace {

// From this size on, a little more than a whole window's, a picture is read alone: the strips of a
// background keep every processor busy, and several at a time would need too much memory.
constexpr float kBackgroundPixels = 2'100'000;

}  // namespace

float pixelsOf(const Material& material) {
    const Size size = material.texture->size();
    return size.width * size.height * (material.detail == Detail::Double ? 4 : 1);
}

void readSideBySide(std::vector<Material> wanted, const PictureUser& use) {
    // The largest first, so that none is left over when the others are done.
    std::ranges::stable_sort(wanted, std::ranges::greater(), pixelsOf);
    const auto others =
        wanted.size() == 1 ? wanted.end() : std::ranges::find_if(wanted, [](const auto& material) {
            return pixelsOf(material) < kBackgroundPixels;
        });
    for (const Material& material : std::span(wanted.begin(), others)) {
        use(material, material.texture->read(material.detail));
    }

    const std::span rest(others, wanted.end());
    if (rest.empty()) {
        // Most frames show nothing new, and are not to wake any thread.
        return;
    }

    // Each is used as soon as it has been read, so that the next can have its memory.
    std::mutex mutex;
    std::condition_variable arrived;
    std::vector<std::pair<Material, Pixels>> unused;
    const SharedWork reading(rest.size(), [&](std::size_t i) {
        Pixels pixels = rest[i].texture->read(rest[i].detail);
        const std::scoped_lock lock(mutex);
        unused.emplace_back(rest[i], std::move(pixels));
        arrived.notify_one();
    });
    for (std::size_t i = 0; i < rest.size(); ++i) {
        std::unique_lock lock(mutex);
        arrived.wait(lock, [&unused] { return !unused.empty(); });
        const auto [material, pixels] = std::move(unused.back());
        unused.pop_back();
        lock.unlock();
        use(material, pixels);
    }
}

}  // namespace brimhold
