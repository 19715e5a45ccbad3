/*
 * Works out an expression while reading it from left to right, without building a tree. Each level
 * of Parser calls the one that binds tighter, from comparison through sum, product and power down
 * to atom, which goes back to comparison inside brackets and arguments. All levels share rest_,
 * the part not yet read, and take signs off its front. The caller's Vocabulary answers names and
 * calls.
 */
#include "standin/tables/expression.h"

#include <fmt/core.h>

#include <cctype>
#include <cmath>
#include <stdexcept>

#include "core/numbers.h"

namespace brimhold::standin {
namespace {

class Parser {
public:
    Parser(std::string_view text, const Vocabulary& vocabulary)
        : rest_(text), vocabulary_(vocabulary) {}

    Value whole() {
        Value value = comparison();
        skipSpace();
        if (!rest_.empty()) {
            fail("the end");
        }
        return value;
    }

private:
    // Takes one comparison at most: 1 < 2 < 3 fails in whole() with "< 3" left over, while (1 < 2)
    // < 3 gives 1. The = compares rounded texts, so 0.0001 = 0 holds.
    Value comparison() {
        Value left = sum();
        if (take('<')) {
            return left.number() < sum().number() ? 1.0 : 0.0;
        }
        if (take('>')) {
            return left.number() > sum().number() ? 1.0 : 0.0;
        }
        if (take('=')) {
            return left.text() == sum().text() ? 1.0 : 0.0;
        }
        return left;
    }

    Value sum() {
        Value value = product();
        while (true) {
            if (take('+')) {
                value = value.number() + product().number();
            } else if (take('-')) {
                value = value.number() - product().number();
            } else {
                return value;
            }
        }
    }

    Value product() {
        Value value = power();
        while (true) {
            if (take('*')) {
                value = value.number() * power().number();
            } else if (take('/')) {
                value = value.number() / power().number();
            } else {
                return value;
            }
        }
    }

    // The exponent is read by power() again, so ^ groups from the right and may carry a sign:
    // 2^3^2 is 2^9 = 512, and 2^-1 is 0.5. A leading minus covers the whole power, so -2^2 is -4.
    Value power() {
        if (take('-')) {
            return -power().number();
        }
        const Value base = atom();
        return take('^') ? std::pow(base.number(), power().number()) : base;
    }

    Value atom() {
        if (take('(')) {
            Value value = comparison();
            expect(')');
            return value;
        }
        if (take('\'')) {
            // Without a closing quote, find gives npos, the text takes all that is left, and
            // expect fails.
            std::string text(rest_.substr(0, rest_.find('\'')));
            rest_.remove_prefix(text.size());
            expect('\'');
            return text;
        }
        if (take('#')) {
            return "#" + word();
        }
        const std::string name = word();
        // A number must start with a digit, so .5 goes to the vocabulary as a name.
        if (std::isdigit(name.front()) && parseNumber(name)) {
            return *parseNumber(name);
        }
        return take('(') ? vocabulary_.call(name, arguments()) : vocabulary_.lookUp(name);
    }

    std::vector<Value> arguments() {
        std::vector<Value> values;
        while (!take(')')) {
            // No comma is due before the first value, so f() is allowed; f(1,) fails, because a
            // value must follow the comma.
            if (!values.empty()) {
                expect(',');
            }
            values.push_back(comparison());
        }
        return values;
    }

    std::string word() {
        std::string text;
        while (!rest_.empty() && (std::isalnum(static_cast<unsigned char>(rest_[0])) ||
                                  rest_[0] == '.' || rest_[0] == '_')) {
            text += rest_[0];
            rest_.remove_prefix(1);
        }
        if (text.empty()) {
            fail("a value");
        }
        return text;
    }

    void skipSpace() {
        // When only blanks are left, find_first_not_of gives npos, and min brings that down to the
        // size, the most that remove_prefix may take.
        rest_.remove_prefix(std::min(rest_.find_first_not_of(" \n"), rest_.size()));
    }

    // Skips blanks even when the sign is not there. word() relies on this, as it skips none
    // itself: the failed take('#') before it has done so.
    bool take(char sign) {
        skipSpace();
        const bool found = rest_.starts_with(sign);
        rest_.remove_prefix(found ? 1 : 0);
        return found;
    }

    void expect(char sign) {
        if (!take(sign)) {
            fail(std::string(1, sign));
        }
    }

    [[noreturn]] void fail(std::string_view expected) const {
        throw std::runtime_error(fmt::format("expected {} before \"{}\"", expected, rest_));
    }

    std::string_view rest_;
    const Vocabulary& vocabulary_;
};

}  // namespace

double Value::number() const {
    if (!isNumber()) {
        throw std::runtime_error(fmt::format("\"{}\" is not a number", text()));
    }
    return std::get<double>(value_);
}

// Adding 0.0 turns a negative zero, such as -0.0001 rounds to, into plain zero, so that both have
// the same text.
std::string Value::text() const {
    // Rounded, so that the last bit of a sine cannot change a picture's key.
    return isNumber() ? fmt::format("{}", std::round(number() * 1000) / 1000 + 0.0)
                      : std::get<std::string>(value_);
}

Value evaluate(std::string_view expression, const Vocabulary& vocabulary) {
    return Parser(expression, vocabulary).whole();
}

}  // namespace brimhold::standin
