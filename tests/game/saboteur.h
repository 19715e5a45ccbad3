// Spoils the fields of replies, and keeps book so that each way of spoiling a field is tried once.
#pragma once

#include <map>
#include <mutex>
#include <set>
#include <string>
#include <vector>

#include "core/json.h"
#include "core/random.h"

namespace brimhold {

enum class Harm { Absent, Null, WrongType, Negative, Huge, ClimbingName, BrokenText };

// The server's threads may call it.
class Saboteur {
public:
    // A name that is spoiled to climb out of its folder climbs this many.
    static constexpr int kFoldersClimbed = 4;

    // `fieldsAtOnce` counts for each hundred fields of a reply.
    Saboteur(std::uint64_t seed, int fieldsAtOnce) : random_(seed), fieldsAtOnce_(fieldsAtOnce) {}

    // Does one harm to some fields that have not suffered it yet, and prints what it did.
    void spoil(const std::string& endpoint, Json& reply);

    std::size_t casesTried() const;
    // How many cases it has met and tried: in all, and on a line for each endpoint.
    std::string summary() const;

private:
    // A field is named by its path, in which "[]" stands for all rows of a list.
    using Case = std::pair<std::string, Harm>;

    std::vector<Case> untriedCases(const std::string& endpoint, Json& reply);

    mutable std::mutex mutex_;
    Random random_;
    int fieldsAtOnce_;
    std::set<std::string> endpoints_;
    std::set<Case> met_;
    std::set<Case> tried_;
};

}  // namespace brimhold
