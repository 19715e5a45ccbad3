// The arithmetic of the game data's cells and of the art's templates: numbers, 'texts', #colours,
// names, calls, + - * / ^, < > and =.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace brimhold::standin {

class Value {
public:
    Value(double number) : value_(number) {}
    Value(std::string text) : value_(std::move(text)) {}

    bool isNumber() const { return std::holds_alternative<double>(value_); }
    double number() const;  // throws for a text
    std::string text() const;
    bool isTrue() const { return isNumber() ? number() != 0 : !text().empty(); }

private:
    std::variant<double, std::string> value_;
};

struct Vocabulary {
    std::function<Value(const std::string& name)> lookUp;
    std::function<Value(const std::string& name, const std::vector<Value>& arguments)> call;
};

// Throws std::runtime_error with the reason.
Value evaluate(std::string_view expression, const Vocabulary& vocabulary);

}  // namespace brimhold::standin
