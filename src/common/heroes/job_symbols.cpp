/*
 * Stacks one shrunken symbol per job downwards from the given point, which is a copy, so the
 * caller's own stays put.
 */
#include "common/heroes/job_symbols.h"

#include "common/heroes/hero_tile.h"

namespace brimhold {
namespace {

constexpr float kSymbolPitch = 25;
constexpr float kSymbolScale = 0.7F;

}  // namespace

void addJobSymbols(const Canvas& tile, std::span<const Job> jobs, Point at) {
    for (const Job job : jobs) {
        tile.image(jobSymbol(job), at, {.scale = kSymbolScale});
        at.y += kSymbolPitch;
    }
}

}  // namespace brimhold
