// Whatever can be shown as text: a text of the language pack, a string, a whole number, or a list
// with a line for each member.
#pragma once

#include <array>
#include <concepts>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "shell/language/text_id.h"

namespace brimhold {

class Texts;

class Words {
public:
    Words() = default;
    Words(std::string text) : text_(std::move(text)) {}
    Words(std::string_view text) : text_(text) {}
    Words(const char* text) : text_(text) {}
    Words(std::integral auto number) : text_(std::to_string(number)) {}
    Words(const std::vector<std::string>& lines);
    Words(TextId id) : ids_{id} {}
    Words(std::span<const TextId> lines) : ids_(lines.begin(), lines.end()) {}
    template <std::size_t Count>
    Words(const std::array<TextId, Count>& lines) : Words(std::span<const TextId>(lines)) {}

    bool empty() const { return text_.empty() && ids_.empty(); }
    std::string in(const Texts& texts) const;

private:
    std::string text_;
    std::vector<TextId> ids_;
};

}  // namespace brimhold
