/*
 * Damages JSON replies with one kind of harm at a time and keeps book of the pairs of field and
 * harm already tried. For each reply, spoil walks the fields twice with visitFields: the first
 * walk collects the open pairs, the second replaces or removes the fields chosen from them. Both
 * build paths by the same rules, which is how a chosen path finds its fields again. The public
 * methods share the book and hold one mutex while they use it.
 */
#include "tests/game/saboteur.h"

#include <fmt/core.h>

#include <algorithm>
#include <array>
#include <functional>
#include <iostream>
#include <limits>

#include "core/numbers.h"

namespace brimhold {
namespace {

// In the order of Harm, whose value is the index here.
constexpr std::array kHarmNames{"absent", "null",     "wrong type", "negative",
                                "huge",   "climbing", "broken"};
constexpr std::int64_t kHugeNumber = std::numeric_limits<std::int64_t>::max();
constexpr std::size_t kHugeTextLength = 3000;
constexpr std::size_t kCasesOfAHundredFields = 500;

// Returns false to have the field taken out.
using Visitor = std::function<bool(const std::string& field, Json& value)>;

void visitFields(Json& parent, const std::string& path, const Visitor& visit);

// The tables of the game data come as texts that hold JSON.
void visitFieldsInText(Json& text, const std::string& path, const Visitor& visit) {
    if (!text.text().starts_with('[') && !text.text().starts_with('{')) {
        return;
    }
    // Text that only looks like JSON does not parse and stays as it is. Otherwise the walk changes
    // a parsed copy, which has to be written back as text.
    if (std::optional<Json> inner = Json::parse(text.text())) {
        visitFields(*inner, path, visit);
        text = inner->dump();
    }
}

// Visits the inside of a value before the value itself; the root is not visited. For
// {"shop":[{"id":1},{"id":2}]} the paths are `.shop[].id` and `.shop[]` for each row, then
// `.shop`.
void visitFields(Json& parent, const std::string& path, const Visitor& visit) {
    const auto goes = [&visit](const std::string& field, Json& value) {
        // Goes first, so that whatever visit puts in place of the value is not walked in turn.
        visitFields(value, field, visit);
        return !visit(field, value);
    };
    if (parent.isList()) {
        // In a row that is a list of plain values, each place is a field of its own.
        int column = 0;
        // In {"t":[[5,"a"]]} the inner list has the path `.t[]`, so its cells become `.t[].0` and
        // `.t[].1`. In {"t":[5,6]} both values share `.t[]`.
        std::erase_if(parent.editItems(), [&](Json& item) {
            const bool isCell = path.ends_with("[]") && !item.isObject();
            return goes(isCell ? fmt::format("{}.{}", path, column++) : path + "[]", item);
        });
    } else if (parent.isObject()) {
        std::erase_if(parent.editMembers(), [&](Json::Member& member) {
            // An object keyed by numbers counts as a list, or else each key would make new fields
            // to try.
            const bool isRow = parseInt(member.first).has_value();
            return goes(isRow ? path + "[]" : path + "." + member.first, member.second);
        });
    } else {
        visitFieldsInText(parent, path, visit);
    }
}

// A number has five cases and a text six; lists, objects and the rest have the first three.
std::vector<Harm> harmsFor(const Json& value) {
    std::vector<Harm> harms{Harm::Absent, Harm::Null, Harm::WrongType};
    if (value.number()) {
        harms.insert(harms.end(), {Harm::Negative, Harm::Huge});
    } else if (value.isText()) {
        harms.insert(harms.end(), {Harm::Huge, Harm::ClimbingName, Harm::BrokenText});
    }
    return harms;
}

Json ofAnotherType(const Json& value, Random& random) {
    if (value.isList()) {
        return random.chance(0.5) ? Json(7) : Json::object({{"odd", "one"}});
    }
    // A text always becomes a list, because "seven" would still be a text.
    return value.isText() || random.chance(0.5) ? Json::list({1, "two"}) : Json("seven");
}

Json harmed(const Json& value, Harm harm, Random& random) {
    switch (harm) {
        case Harm::WrongType:
            return ofAnotherType(value, random);
        case Harm::Negative:
            return random.chance(0.5) ? std::int64_t{-1} : -kHugeNumber;
        case Harm::Huge:
            return value.number() ? Json(kHugeNumber) : Json(std::string(kHugeTextLength, 'W'));
        case Harm::ClimbingName: {
            std::string name = value.asText();
            for (int i = random.between(1, Saboteur::kFoldersClimbed); i > 0; --i) {
                name.insert(0, "../");
            }
            return name;
        }
        case Harm::BrokenText:
            // Format marks and the first two bytes of a three-byte UTF-8 character come before the
            // text; 0xFF, which UTF-8 does not use, ends it.
            return "%s%n{}\xE2\x82" + value.asText() + "\xFF";
        case Harm::Absent:
        case Harm::Null:
            break;
    }
    // Absent gets the same empty value as Null, but spoil then has the field removed.
    return {};
}

// The envelope and the player's record come with most replies and are read in one place, so they
// are booked once.
std::string bookName(const std::string& endpoint, const std::string& field) {
    // `.personal.p_ruby` keeps this name from any endpoint, while `.shop[].id` from `/a` becomes
    // `/a.shop[].id`.
    const bool isShared = field == ".error" || field == ".msg" || field == "._seq_" ||
                          field.starts_with(".personal.");
    return isShared ? field : endpoint + field;
}

}  // namespace

// Takes no lock, as spoil already holds it. The cases carry plain paths, not book names, because
// the second walk compares paths.
std::vector<Saboteur::Case> Saboteur::untriedCases(const std::string& endpoint, Json& reply) {
    std::set<std::string> fields;
    std::vector<Case> cases;
    visitFields(reply, "", [&](const std::string& field, const Json& value) {
        // A path that recurs in later rows is judged by the first value met.
        if (fields.insert(field).second) {
            for (const Harm harm : harmsFor(value)) {
                const Case booked{bookName(endpoint, field), harm};
                met_.insert(booked);
                if (!tried_.contains(booked)) {
                    cases.emplace_back(field, harm);
                }
            }
        }
        return true;
    });
    return cases;
}

void Saboteur::spoil(const std::string& endpoint, Json& reply) {
    const std::lock_guard lock(mutex_);
    endpoints_.insert(endpoint);
    std::vector<Case> cases = untriedCases(endpoint, reply);
    if (cases.empty()) {
        return;
    }
    // After the shuffle the first case decides the harm, so one with many open cases is likelier
    // to be drawn.
    random_.shuffle(cases);
    const Harm harm = cases.front().second;
    // With fieldsAtOnce_ at 2, 1200 open cases give 2 * (1 + 2) = 6 fields, and fewer than 500
    // give 2.
    const std::size_t wanted = fieldsAtOnce_ * (1 + cases.size() / kCasesOfAHundredFields);
    std::set<std::string> victims;
    std::string line = fmt::format("  {} {}:", endpoint, kHarmNames[static_cast<int>(harm)]);
    for (const auto& [field, itsHarm] : cases) {
        if (itsHarm == harm && victims.size() < wanted) {
            victims.insert(field);
            tried_.emplace(bookName(endpoint, field), harm);
            line += ' ' + field;
        }
    }
    std::cout << line << std::endl;

    // The first row of a list always suffers; of the others, either all or half.
    const double share = random_.chance(0.5) ? 1 : 0.5;
    std::set<std::string> struck;
    visitFields(reply, "", [&](const std::string& field, Json& value) {
        if (!victims.contains(field) || !(struck.insert(field).second || random_.chance(share))) {
            return true;
        }
        value = harmed(value, harm, random_);
        return harm != Harm::Absent;
    });
}

std::size_t Saboteur::casesTried() const {
    const std::lock_guard lock(mutex_);
    return tried_.size();
}

std::string Saboteur::summary() const {
    const std::lock_guard lock(mutex_);
    std::string lines = fmt::format("tried {} of {} cases in {} endpoints", tried_.size(),
                                    met_.size(), endpoints_.size());
    for (const std::string& endpoint : endpoints_) {
        // The dot keeps `/a/bc` out of the count for `/a/b`. Shared fields are booked without an
        // endpoint and appear only in the totals.
        const auto isIts = [&](const Case& one) { return one.first.starts_with(endpoint + '.'); };
        lines += fmt::format("\n  {} of {} in {}", std::ranges::count_if(tried_, isIts),
                             std::ranges::count_if(met_, isIts), endpoint);
    }
    return lines;
}

}  // namespace brimhold
