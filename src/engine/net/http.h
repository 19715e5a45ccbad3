// HTTP and HTTPS requests that never block a frame. Certificates are checked.
#pragma once

#include <algorithm>
#include <cstdint>
#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/time/task.h"

namespace brimhold {

class Scope;

using HttpHeaders = std::vector<std::pair<std::string, std::string>>;

struct HttpResponse {
    // Why no whole answer came (no connection, time-out, cut short); empty when one did.
    std::string error;
    // 0 when the server never answered.
    int status = 0;
    // Empty for a download.
    std::string body;
    // Failed because nothing came for as long as the request would wait.
    bool timedOut = false;
    // A download that failed only because its file could not be written.
    bool unstored = false;

    bool failed() const { return !error.empty(); }
    bool ok() const { return !failed() && status == 200; }
};

struct HttpProgress {
    std::int64_t received = 0;
    // Not every server tells the size in advance.
    std::optional<std::int64_t> total;

    // From 0 to 1; nothing when the size is not known.
    std::optional<double> share() const {
        if (total.value_or(0) <= 0) {
            return std::nullopt;
        }
        return std::min(static_cast<double>(received) / static_cast<double>(*total), 1.0);
    }
};

using HttpHandler = std::function<void(const HttpResponse&)>;

struct HttpRequest {
    std::string url;
    HttpHeaders headers;
    // For post() only.
    std::string body;
    // In real time. A post fails when it takes longer; a download when nothing arrives this long.
    // Without one, Http::patience counts.
    std::optional<Millis> timeout;
    // At most once a frame, and only while the body of an answer with status 200 arrives.
    std::function<void(const HttpProgress&)> onProgress;
    HttpHandler onDone;
};

// Handlers run in poll(), never inside the call that starts a request. A request is dropped without
// a word when its task is cancelled or its scope ends.
class Http {
public:
    Http();
    ~Http();

    Millis patience = 15'000;

    Task post(Scope& scope, HttpRequest request);
    // The file appears, whole, only when the response is ok(); otherwise an older one stays.
    Task download(Scope& scope, const std::filesystem::path& file, HttpRequest request);

    // Moves the transfers on and runs their handlers, in the order in which they were started.
    void poll();

    // Whether a request is still waiting for the network.
    bool busy() const;
    // Blocks until none is, without running a handler. For whoever keeps a virtual clock.
    void waitUntilIdle();

private:
    struct State;
    std::unique_ptr<State> state_;
};

}  // namespace brimhold
