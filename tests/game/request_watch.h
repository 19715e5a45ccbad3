// Tells of each request to the game server before it leaves, in time to have its reply spoiled.
#pragma once

#include <functional>
#include <string>

#include "core/log.h"

namespace brimhold {

// It lasts as long as the listener, and does not tell of a request that is only tried again.
inline log::Listener watchRequests(std::function<void(const std::string& path)> onRequest) {
    return log::Listener([onRequest = std::move(onRequest)](log::Level, std::string_view line) {
        constexpr std::string_view kOpening = "request ";
        if (line.starts_with(kOpening)) {
            onRequest(std::string(line.substr(kOpening.size())));
        }
    });
}

}  // namespace brimhold
