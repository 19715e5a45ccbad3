/*
 * Splits a row's option text into a map of names and texts, which stay texts until `number` parses
 * them. Every lookup passes through `has`, the one place where a name is noted as asked for.
 */
#include "tools/content/art/look.h"

#include <fmt/core.h>

#include <stdexcept>

#include "tools/content/base/strings.h"

namespace brimhold::content {

Options::Options(std::string_view text) {
    for (const std::string& word : words(text)) {
        // Only the first "=" splits: "a=b=c" gives a the value "b=c". Without one, substr(0, npos)
        // takes the whole word.
        const auto equals = word.find('=');
        set(word.substr(0, equals), equals == word.npos ? "1" : word.substr(equals + 1));
    }
}

bool Options::has(const std::string& name) const {
    if (asked_) {
        asked_->insert(name);
    }
    return values_.contains(name);
}

std::string Options::text(const std::string& name, std::string_view otherwise) const {
    return has(name) ? values_.at(name) : std::string(otherwise);
}

double Options::number(const std::string& name, double otherwise) const {
    if (!has(name)) {
        return otherwise;
    }
    const auto number = parseNumber(values_.at(name));
    if (!number) {
        throw std::runtime_error(
            fmt::format("the option {} must be a number, not \"{}\"", name, values_.at(name)));
    }
    return *number;
}

void Options::watch() {
    asked_ = std::make_shared<std::set<std::string>>();
}

std::string Options::unasked() const {
    for (const auto& entry : values_) {
        // `asked_` is null until `watch` has run, so `watch` must come first.
        if (!asked_->contains(entry.first)) {
            return entry.first;
        }
    }
    return "";
}

}  // namespace brimhold::content
