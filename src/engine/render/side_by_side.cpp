#include "engine/render/side_by_side.h"

#include <algorithm>
#include <condition_variable>
#include <mutex>

#include "engine/render/shared_work.h"

namespace brimhold {
namespace {

float areaOf(const Material& material) {
    const Size size = material.texture->size();
    return size.width * size.height;
}

}  // namespace

void readSideBySide(std::vector<Material> wanted, const PictureUser& use) {
    if (wanted.size() == 1) {
        use(wanted.front(), wanted.front().texture->read(wanted.front().detail));
        return;
    }
    // The largest first, so that none is left over when the others are done.
    std::ranges::stable_sort(wanted, std::ranges::greater(), areaOf);

    // Each is used as soon as it has been read, so that the next can have its memory.
    std::mutex mutex;
    std::condition_variable arrived;
    std::vector<std::pair<Material, Pixels>> unused;
    const SharedWork reading(wanted.size(), [&](std::size_t i) {
        Pixels pixels = wanted[i].texture->read(wanted[i].detail);
        const std::scoped_lock lock(mutex);
        unused.emplace_back(wanted[i], std::move(pixels));
        arrived.notify_one();
    });
    for (std::size_t i = 0; i < wanted.size(); ++i) {
        std::unique_lock lock(mutex);
        arrived.wait(lock, [&unused] { return !unused.empty(); });
        const auto [material, pixels] = std::move(unused.back());
        unused.pop_back();
        lock.unlock();
        use(material, pixels);
    }
}

}  // namespace brimhold
