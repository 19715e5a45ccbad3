#include "engine/render/side_by_side.h"

#include <algorithm>
#include <atomic>
#include <future>
#include <thread>

namespace brimhold {
namespace {

// More would need the memory of more pictures at a time, and wait for the largest one all the same.
constexpr std::size_t kMostThreads = 6;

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

    std::vector<std::packaged_task<Pixels()>> readings;
    for (const Material& material : wanted) {
        readings.emplace_back([&material] { return material.texture->read(material.detail); });
    }
    std::atomic<std::size_t> next = 0;
    const auto work = [&] {
        for (std::size_t i = next++; i < readings.size(); i = next++) {
            readings[i]();
        }
    };
    const std::size_t processors = std::max(std::thread::hardware_concurrency(), 1U);
    std::vector<std::jthread> threads;
    while (threads.size() < std::min({wanted.size(), processors, kMostThreads})) {
        threads.emplace_back(work);
    }
    for (std::size_t i = 0; i < wanted.size(); ++i) {
        use(wanted[i], readings[i].get_future().get());
    }
}

}  // namespace brimhold
