/*
 * Derives its draws from one 64-bit state, which next() advances by a constant and then scrambles
 * into its result. Draws therefore depend on their order: one more call shifts what the later
 * calls return.
 */
#include "core/random.h"

#include <random>

namespace brimhold {

std::uint64_t Random::freshSeed() {
    std::random_device device;
    const std::uint64_t high = device();
    return high << 32 | device();
}

// SplitMix64. The standard distributions differ between libraries, so none is used here.
std::uint64_t Random::next() {
    state_ += 0x9E3779B97F4A7C15;
    std::uint64_t mixed = state_;
    mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9;
    mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
    return mixed ^ (mixed >> 31);
}

int Random::between(int low, int high) {
    // Uses up no draw, so between(3, 3) leaves the sequence as it was.
    if (high <= low) {
        return low;
    }
    // Counted in 64 bits, as the full range of int has 2^32 values.
    const auto count = static_cast<std::uint64_t>(std::int64_t{high} - low + 1);
    return static_cast<int>(low + static_cast<std::int64_t>(next() % count));
}

double Random::unit() {
    // A double holds 53 bits.
    return static_cast<double>(next() >> 11) * 0x1p-53;
}

double Random::real(double low, double high) {
    return low + (high - low) * unit();
}

std::string Random::hex(int digits) {
    std::string text;
    for (int i = 0; i < digits; ++i) {
        text += "0123456789abcdef"[between(0, 15)];
    }
    return text;
}

}  // namespace brimhold
