// Looks are tables whose rows list the image or skill numbers that they serve.
#pragma once

#include <algorithm>
#include <array>
#include <initializer_list>
#include <iterator>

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
template <class Row, std::size_t Count>
constexpr const Row* rowFor(const Row (&table)[Count], int number) {
    const Row* row =
        std::ranges::find_if(table, [number](const Row& each) { return each.numbers.has(number); });
    return row == std::end(table) ? nullptr : row;
}

}  // namespace brimhold::combat
