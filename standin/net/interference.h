// What tests have asked the server to do to its next replies, and what it has been sent.
#pragma once

#include <deque>
#include <map>
#include <mutex>

#include "standin/server.h"

namespace brimhold::standin {

class Interference {
public:
    struct Plan {
        std::optional<Spoil> spoil;
        std::function<void(Json&)> rewrite;
        Dialect dialect;
    };

    struct Traffic {
        int count = 0;
        std::string lastBody;
    };

    void add(std::string pattern, Plan plan);
    void setDialect(Dialect dialect);
    // Notes a request, and uses up the first plan that is meant for its path.
    Plan take(const std::string& path, const std::string& body);
    Traffic traffic(std::string_view path) const;

private:
    mutable std::mutex mutex_;
    std::deque<std::pair<std::string, Plan>> plans_;
    Dialect dialect_;
    std::map<std::string, Traffic, std::less<>> traffic_;
};

}  // namespace brimhold::standin
