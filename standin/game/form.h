// The fields of a request.
#pragma once

#include <map>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "core/json.h"

namespace brimhold::standin {

// A field is missing or is not what was asked for. The client gets an error and nothing changes.
class BadRequest : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// The readers without a fallback throw BadRequest.
class Form {
public:
    Form() = default;
    explicit Form(std::string_view body);

    // Whether the field is there and is not empty.
    bool has(std::string_view name) const;
    const std::string& text(std::string_view name) const;
    std::string text(std::string_view name, std::string_view fallback) const;
    int integer(std::string_view name) const;
    int integer(std::string_view name, int fallback) const;
    // A whole number from `low` to `high`.
    int within(std::string_view name, int low, int high) const;
    Json json(std::string_view name) const;
    // A JSON list of whole numbers, or one number alone.
    std::vector<int> integers(std::string_view name) const;
    // A JSON record of counts above 0 by id: {"17": 3}.
    std::map<int, int> counts(std::string_view name) const;

private:
    std::map<std::string, std::string, std::less<>> values_;
};

}  // namespace brimhold::standin
