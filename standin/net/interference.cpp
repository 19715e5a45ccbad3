/*
 * Keeps a queue of plans for coming replies and a tally of the requests received, both behind one
 * mutex because tests and server threads use them at once. A plan serves one request and is gone,
 * while the dialect stays until it is replaced.
 */
#include "standin/net/interference.h"

#include <algorithm>

namespace brimhold::standin {
namespace {

bool matches(std::string_view pattern, std::string_view path) {
    return pattern.ends_with('*') ? path.starts_with(pattern.substr(0, pattern.size() - 1))
                                  : path == pattern;
}

}  // namespace

void Interference::add(std::string pattern, Plan plan) {
    const std::lock_guard lock(mutex_);
    plans_.emplace_back(std::move(pattern), std::move(plan));
}

void Interference::setDialect(Dialect dialect) {
    const std::lock_guard lock(mutex_);
    dialect_ = std::move(dialect);
}

Interference::Plan Interference::take(const std::string& path, const std::string& body) {
    const std::lock_guard lock(mutex_);
    Traffic& traffic = traffic_[path];
    ++traffic.count;
    traffic.lastBody = body;
    // The oldest matching plan wins, so plans for one path take effect in the order they were
    // added.
    const auto found =
        std::ranges::find_if(plans_, [&](const auto& entry) { return matches(entry.first, path); });
    Plan plan;
    if (found != plans_.end()) {
        plan = std::move(found->second);
        plans_.erase(found);
    }
    plan.dialect = dialect_;
    return plan;
}

Interference::Traffic Interference::traffic(std::string_view path) const {
    const std::lock_guard lock(mutex_);
    const auto found = traffic_.find(path);
    return found == traffic_.end() ? Traffic{} : found->second;
}

}  // namespace brimhold::standin
