/*
 * Works out a cell's formula by handing evaluate a vocabulary of two parts: names go to the
 * caller's valueOf, and calls to the few functions here. Whatever runtime_error this raises, from
 * the syntax, a text used as a number or an unknown function, leaves workOut as
 * std::invalid_argument with the formula quoted.
 */
#include "standin/tables/formula.h"

#include <fmt/core.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "standin/tables/expression.h"

namespace brimhold::standin {
namespace {

// The number of arguments counts as well as the name: min with three arguments ends at the error
// for an unknown function.
Value call(const std::string& function, const std::vector<Value>& arguments) {
    if (arguments.size() == 2 && (function == "min" || function == "max")) {
        const double first = arguments[0].number();
        const double second = arguments[1].number();
        return function == "min" ? std::min(first, second) : std::max(first, second);
    }
    if (arguments.size() == 1 && function == "floor") {
        return std::floor(arguments[0].number());
    }
    if (arguments.size() == 1 && function == "ceil") {
        return std::ceil(arguments[0].number());
    }
    if (arguments.size() == 1 && function == "round") {
        return std::round(arguments[0].number());
    }
    throw std::runtime_error(fmt::format("there is no such function {}", function));
}

}  // namespace

double workOut(std::string_view formula, const NameValue& valueOf) {
    const auto lookUp = [&valueOf](const std::string& name) { return Value(valueOf(name)); };
    // This reason stands when evaluation succeeds but gives infinity or NaN, as 1/0 does.
    std::string reason = "it has no finite value";
    try {
        if (const double value = evaluate(formula, {lookUp, call}).number(); std::isfinite(value)) {
            return value;
        }
    } catch (const std::runtime_error& error) {
        reason = error.what();
    }
    throw std::invalid_argument(fmt::format("cannot work out \"{}\": {}", formula, reason));
}

}  // namespace brimhold::standin
