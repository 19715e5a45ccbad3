// Looks are tables whose rows list the image or skill numbers that they serve.
#pragma once

#include <algorithm>
#include <array>
#include <initializer_list>
#include <iterator>
#include <ranges>

namespace brimhold::combat {

class Numbers {
public:
    constexpr Numbers(std::initializer_list<int> numbers) : count_(std::ssize(numbers)) {
        std::ranges::copy(numbers, numbers_.begin());
    }

    constexpr bool has(int number) const {
        return std::count(numbers_.begin(), numbers_.begin() + count_, number) > 0;
    }

private:
    std::array<int, 12> numbers_{};
    std::ptrdiff_t count_;
};

// The first row whose `numbers` hold that one, or null.
template <std::ranges::contiguous_range Table>
constexpr const auto* rowFor(const Table& table, int number) {
    const auto row = std::ranges::find_if(
        table, [number](const auto& each) { return each.numbers.has(number); });
    return row == std::end(table) ? nullptr : &*row;
}

}  // namespace brimhold::combat
