// Chance that repeats: the same seed gives the same draws on every machine.
#pragma once

#include <cstdint>
#include <iterator>
#include <string>
#include <utility>

namespace brimhold {

class Random {
public:
    explicit Random(std::uint64_t seed = 1) : state_(seed) {}

    // A seed from the operating system, for runs that need not repeat.
    static std::uint64_t freshSeed();

    // A whole number from `low` to `high`, both included; `low` when the range is empty.
    int between(int low, int high);
    // At least 0 and below 1.
    double unit();
    double real(double low, double high);
    // True with the given probability, 0 to 1.
    bool chance(double probability) { return unit() < probability; }
    // Lower-case hexadecimal digits.
    std::string hex(int digits);
    std::uint64_t next();

    // A source of its own, whose draws leave this one alone.
    Random fork() { return Random(next()); }

    // One element of a list, which must not be empty.
    template <class List>
    auto& pick(List& list) {
        return list[between(0, static_cast<int>(std::size(list)) - 1)];
    }

    template <class List>
    void shuffle(List& list) {
        for (int i = static_cast<int>(std::size(list)) - 1; i > 0; --i) {
            std::swap(list[i], list[between(0, i)]);
        }
    }

private:
    std::uint64_t state_;
};

}  // namespace brimhold
