// Where screens report how the game is used. This build sends the events nowhere.
//     game.analytics.logEvent("HERO HIRE", Json::object({{"index", s_idx}}));
#pragma once

#include <string_view>

#include "core/json.h"

namespace brimhold {

class Analytics {
public:
    struct Options {
        bool realserver = true;
        bool simulator = false;
    };

    virtual ~Analytics() = default;

    virtual void init(const Options&) {}
    virtual void logEvent(std::string_view /*name*/, const Json& /*parameters*/ = {}) {}
};

}  // namespace brimhold
