#include "standin/tables/formula.h"

#include <fmt/core.h>

#include <algorithm>
#include <cctype>
#include <charconv>
#include <cmath>
#include <stdexcept>

namespace brimhold::standin {
namespace {

class Parser {
public:
    Parser(std::string_view formula, const NameValue& valueOf)
        : formula_(formula), rest_(formula), valueOf_(valueOf) {}

    double whole() {
        const double value = sum();
        if (!rest_.empty() || !std::isfinite(value)) {
            fail();
        }
        return value;
    }

private:
    double sum() {
        double value = product();
        while (true) {
            if (take('+')) {
                value += product();
            } else if (take('-')) {
                value -= product();
            } else {
                return value;
            }
        }
    }

    double product() {
        double value = power();
        while (true) {
            if (take('*')) {
                value *= power();
            } else if (take('/')) {
                value /= power();
            } else {
                return value;
            }
        }
    }

    double power() {
        if (take('-')) {
            return -power();
        }
        const double base = operand();
        return take('^') ? std::pow(base, power()) : base;
    }

    double operand() {
        if (take('(')) {
            return sumUpTo(')');
        }
        if (!rest_.empty() && std::isdigit(static_cast<unsigned char>(rest_.front()))) {
            double value = 0;
            rest_ = {std::from_chars(rest_.begin(), rest_.end(), value).ptr, rest_.end()};
            return value;
        }
        const auto* end = std::find_if(rest_.begin(), rest_.end(), [](unsigned char letter) {
            return !std::isalnum(letter) && letter != '_' && letter != '.';
        });
        const std::string_view name(rest_.begin(), end);
        if (name.empty()) {
            fail();
        }
        rest_.remove_prefix(name.size());
        return take('(') ? call(name) : valueOf_(name);
    }

    double call(std::string_view function) {
        if (function == "min" || function == "max") {
            const double first = sumUpTo(',');
            const double second = sumUpTo(')');
            return function == "min" ? std::min(first, second) : std::max(first, second);
        }
        const double value = sumUpTo(')');
        if (function == "floor") {
            return std::floor(value);
        }
        if (function == "ceil") {
            return std::ceil(value);
        }
        if (function != "round") {
            fail();
        }
        return std::round(value);
    }

    double sumUpTo(char closing) {
        const double value = sum();
        if (!take(closing)) {
            fail();
        }
        return value;
    }

    bool take(char sign) {
        while (rest_.starts_with(' ')) {
            rest_.remove_prefix(1);
        }
        if (!rest_.starts_with(sign)) {
            return false;
        }
        rest_.remove_prefix(1);
        return true;
    }

    [[noreturn]] void fail() const {
        throw std::invalid_argument(fmt::format("cannot work out \"{}\"", formula_));
    }

    std::string_view formula_;
    std::string_view rest_;
    const NameValue& valueOf_;
};

}  // namespace

double evaluate(std::string_view formula, const NameValue& valueOf) {
    return Parser(formula, valueOf).whole();
}

}  // namespace brimhold::standin
