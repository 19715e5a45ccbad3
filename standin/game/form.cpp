/*
 * Splits the body of a request into names and decoded values, and hands these out as the type that
 * the caller asks for. The readers build on one another: within() goes through integer(),
 * integers() and counts() go through json(), and all of these rest on text(), which rejects a
 * missing field. The caller gets either a usable value or BadRequest.
 */
#include "standin/game/form.h"

#include <fmt/core.h>

#include "core/numbers.h"
#include "core/text/text.h"

namespace brimhold::standin {
namespace {

[[noreturn]] void reject(std::string_view name) {
    throw BadRequest(fmt::format("the field \"{}\" is missing or wrong", name));
}

int wholeNumber(std::string_view name, const Json& value) {
    const auto number = value.number();
    // An int can equal neither 2.5 nor 5000000000, so this comparison turns away both fractions
    // and numbers out of range.
    if (!number || *number != toInt(*number)) {
        reject(name);
    }
    return toInt(*number);
}

}  // namespace

Form::Form(std::string_view body) {
    for (const std::string& pair : split(body, "&")) {
        if (const std::size_t equals = pair.find('='); equals != std::string::npos) {
            // The pairs are cut apart before decoding, so a value may hold an encoded "&". When a
            // name comes twice, emplace() keeps the first value.
            values_.emplace(pair.substr(0, equals), urldecode(pair.substr(equals + 1)));
        }
    }
}

bool Form::has(std::string_view name) const {
    return !text(name, "").empty();
}

const std::string& Form::text(std::string_view name) const {
    const auto found = values_.find(name);
    if (found == values_.end()) {
        reject(name);
    }
    return found->second;
}

std::string Form::text(std::string_view name, std::string_view fallback) const {
    return values_.contains(name) ? text(name) : std::string(fallback);
}

int Form::integer(std::string_view name) const {
    return wholeNumber(name, text(name));
}

int Form::integer(std::string_view name, int fallback) const {
    // An empty field gives the fallback just as a missing one does.
    return has(name) ? integer(name) : fallback;
}

int Form::within(std::string_view name, int low, int high) const {
    const int value = integer(name);
    if (value < low || value > high) {
        reject(name);
    }
    return value;
}

Json Form::json(std::string_view name) const {
    auto value = Json::parse(text(name));
    if (!value) {
        reject(name);
    }
    return std::move(*value);
}

std::vector<int> Form::integers(std::string_view name) const {
    const Json value = json(name);
    if (!value.isList()) {
        return {wholeNumber(name, value)};
    }
    std::vector<int> numbers;
    for (const Json& item : value.items()) {
        numbers.push_back(wholeNumber(name, item));
    }
    return numbers;
}

std::map<int, int> Form::counts(std::string_view name) const {
    const Json record = json(name);
    std::map<int, int> result;
    for (const auto& [id, count] : record.members()) {
        if ((result[wholeNumber(name, id)] = wholeNumber(name, count)) < 1) {
            reject(name);
        }
    }
    // Callers can rely on at least one entry here, whereas integers() may return an empty list.
    if (result.empty()) {
        reject(name);
    }
    return result;
}

}  // namespace brimhold::standin
