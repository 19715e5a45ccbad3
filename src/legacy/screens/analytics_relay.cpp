/*
 * Chooses at each call between the device's analytics facility and the bridge; without a facility,
 * init() does nothing.
 */
#include "legacy/screens/analytics_relay.h"

namespace brimhold::legacy {

void AnalyticsRelay::init(const Options&) {
    if (facility_ != nullptr) {
        facility_->init(key_);
    }
}

void AnalyticsRelay::logEvent(std::string_view name, const Json& parameters) {
    if (facility_ == nullptr) {
        // The bridge takes text, so null parameters become an empty string.
        bridge_.flurryLog(name, parameters.isNull() ? std::string() : parameters.dump());
    } else if (parameters.isNull()) {
        facility_->logEvent(name);
    } else {
        facility_->logEvent(name, parameters);
    }
}

}  // namespace brimhold::legacy
