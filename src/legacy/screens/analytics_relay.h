// Passes usage events to an analytics service, or else to the bridge. The game does not install it.
#pragma once

#include "core/settings.h"
#include "shell/analytics.h"
#include "shell/bridge/bridge.h"

namespace brimhold::legacy {

// What a device offers that has such a service.
class AnalyticsFacility {
public:
    virtual ~AnalyticsFacility() = default;

    virtual void init(const std::string& applicationKey) = 0;
    virtual void logEvent(std::string_view name) = 0;
    virtual void logEvent(std::string_view name, const Json& parameters) = 0;
};

class AnalyticsRelay : public Analytics {
public:
    // `facility` is null where there is none.
    AnalyticsRelay(const Settings& settings, AnalyticsFacility* facility, Bridge& bridge)
        : key_(settings.analytics_key), facility_(facility), bridge_(bridge) {}

    void init(const Options& options) override;
    void logEvent(std::string_view name, const Json& parameters = {}) override;

private:
    std::string key_;
    AnalyticsFacility* facility_;
    Bridge& bridge_;
};

}  // namespace brimhold::legacy
