// How the content tools report what is wrong with their sources.
#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

namespace brimhold::content {

// Stops the build. `where` is "file:line", the form that editors can jump to.
class Mistake : public std::runtime_error {
public:
    Mistake(std::string_view where, std::string_view reason);
};

// Tables merge by union, so work in progress may hold one name twice. A finished build may not.
enum class Duplicates { Warn, Refuse };

void reportDuplicate(Duplicates policy, std::string_view what, std::string_view where,
                     std::string_view firstWhere);

}  // namespace brimhold::content
