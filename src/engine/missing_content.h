// Keeps the names of the pictures, sounds, videos and texts that were asked for in vain.
#pragma once

#include <mutex>
#include <set>
#include <string>
#include <string_view>

namespace brimhold {

class MissingContent {
public:
    // Logs each name the first time only. `kind` is a word such as "picture". Any thread may call
    // it, because pictures are decoded side by side.
    void report(std::string_view kind, std::string_view name);

    // Entries read "picture images/icon/lock.png".
    const std::set<std::string>& entries() const { return entries_; }
    void clear() { entries_.clear(); }

private:
    std::mutex reporting_;
    std::set<std::string> entries_;
};

}  // namespace brimhold
