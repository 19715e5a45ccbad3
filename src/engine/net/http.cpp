#include "engine/net/http.h"

#include <curl/curl.h>

#include <algorithm>
#include <chrono>

#include "core/numbers.h"
#include "core/storage/files.h"
#include "core/text/text.h"
#include "engine/time/scope.h"

namespace brimhold {
namespace {

constexpr int kStatusOk = 200;
constexpr long kMaxRedirects = 5;
constexpr long kConnectionsPerHost = 6;
// A body that is kept in memory may not grow without end.
constexpr std::size_t kMaxBodyBytes = std::size_t{64} << 20;
constexpr std::int64_t kMaxFileBytes = std::int64_t{512} << 20;
constexpr int kWaitSlice = 100;  // ms
// Of a longer pause between two polls, only this much counts towards a post's time-out.
constexpr Millis kLongestCountedPause = 250;

using RealClock = std::chrono::steady_clock;

// One request, from its start until its handler has run. With a file it is a download, and else a
// post.
class Transfer : public Activity {
public:
    Transfer(CURLM* multi, HttpRequest request, Millis timeout,
             std::optional<std::filesystem::path> file)
        : multi_(multi), request_(std::move(request)), timeout_(timeout), file_(std::move(file)) {
        setCommonOptions();
        if (isPost()) {
            setPostOptions();
        } else {
            setDownloadOptions();
        }
        if (curl_multi_add_handle(multi_, easy_) != CURLM_OK) {
            result_ = CURLE_FAILED_INIT;
        }
    }

    ~Transfer() override {
        curl_multi_remove_handle(multi_, easy_);
        curl_easy_cleanup(easy_);
        curl_slist_free_all(headers_);
    }

    Transfer(const Transfer&) = delete;
    Transfer& operator=(const Transfer&) = delete;

    bool waiting() const { return active() && !result_; }
    void setResult(CURLcode result) { result_ = result_.value_or(result); }

    // Nothing is polled while the game is suspended. By curl's own time-out, the answer that came
    // meanwhile would be thrown away unread, and with it what the server has granted.
    void checkTimeout(RealClock::time_point now) {
        const std::chrono::duration<Millis, std::milli> pause = now - std::exchange(polled_, now);
        waited_ += std::min(pause.count(), kLongestCountedPause);
        if (isPost() && waited_ >= timeout_) {
            setResult(CURLE_OPERATION_TIMEDOUT);
        }
    }

    void report() {
        if (active() && request_.onProgress && received_ != reported_ && status() == kStatusOk) {
            reported_ = received_;
            request_.onProgress({.received = size(CURLINFO_SIZE_DOWNLOAD_T),
                                 .total = size(CURLINFO_CONTENT_LENGTH_DOWNLOAD_T)});
        }
        if (active() && result_) {
            end();
            const HttpResponse response = conclude(*result_);
            if (request_.onDone) {
                request_.onDone(response);
            }
        }
    }

private:
    template <class Value>
    void set(CURLoption option, Value value) {
        curl_easy_setopt(easy_, option, value);
    }

    bool isPost() const { return !file_; }

    void setCommonOptions() {
        for (const auto& [name, value] : request_.headers) {
            headers_ = curl_slist_append(headers_, (name + ": " + value).c_str());
        }
        // Without this, a large post first waits for the server's permission.
        headers_ = curl_slist_append(headers_, "Expect:");
        set(CURLOPT_HTTPHEADER, headers_);
        // People type blanks into addresses, and curl refuses them.
        set(CURLOPT_URL, replaceAll(trim(request_.url), " ", "%20").c_str());
        // Addresses come from the server too; none may reach a local file.
        set(CURLOPT_PROTOCOLS_STR, "http,https");
        set(CURLOPT_NOSIGNAL, 1L);
        // Dropping a request must not wait for a name server that does not answer.
        set(CURLOPT_QUICK_EXIT, 1L);
        set(CURLOPT_PRIVATE, this);
        // Offers every kind of compression that curl can undo, and undoes it.
        set(CURLOPT_ACCEPT_ENCODING, "");
        set(CURLOPT_WRITEDATA, this);
        set(CURLOPT_WRITEFUNCTION, &Transfer::onBytes);
        if (request_.url.starts_with("http://127.0.0.1") ||
            request_.url.starts_with("http://localhost")) {
            set(CURLOPT_NOPROXY, "127.0.0.1,localhost");
        }
    }

    void setPostOptions() {
        set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request_.body.size()));
        set(CURLOPT_POSTFIELDS, request_.body.c_str());
        // When a connection that it kept open dies, curl sends the request again by itself. Whether
        // a purchase is sent twice is for the caller to decide.
        set(CURLOPT_FRESH_CONNECT, 1L);
        set(CURLOPT_FORBID_REUSE, 1L);
    }

    void setDownloadOptions() {
        set(CURLOPT_FOLLOWLOCATION, 1L);
        set(CURLOPT_MAXFILESIZE_LARGE, static_cast<curl_off_t>(kMaxFileBytes));
        set(CURLOPT_MAXREDIRS, kMaxRedirects);
        set(CURLOPT_CONNECTTIMEOUT_MS, static_cast<long>(std::max(1, toInt(timeout_))));
        set(CURLOPT_LOW_SPEED_LIMIT, 1L);
        set(CURLOPT_LOW_SPEED_TIME, static_cast<long>(std::max(1, ceilToInt(timeout_ / 1000))));
    }

    static std::size_t onBytes(char* bytes, std::size_t, std::size_t count, void* transfer) {
        return static_cast<Transfer*>(transfer)->store({bytes, count}) ? count : 0;
    }

    bool store(std::string_view bytes) {
        received_ += static_cast<std::int64_t>(bytes.size());
        if (isPost()) {
            body_ += bytes;
            return body_.size() <= kMaxBodyBytes;
        }
        unstored_ = status() == kStatusOk && !pendingFile().append(bytes);
        return received_ <= kMaxFileBytes && !unstored_;
    }

    files::PendingFile& pendingFile() { return pending_ ? *pending_ : pending_.emplace(*file_); }

    int status() const {
        long status = 0;
        curl_easy_getinfo(easy_, CURLINFO_RESPONSE_CODE, &status);
        return static_cast<int>(status);
    }

    // As it travels, which compression makes less than what is stored. Not above 0 when unknown.
    std::int64_t size(CURLINFO which) const {
        curl_off_t size = -1;
        curl_easy_getinfo(easy_, which, &size);
        return size;
    }

    HttpResponse conclude(CURLcode result) {
        HttpResponse response{.status = status(), .body = std::move(body_)};
        if (result == CURLE_OK && !isPost() && response.ok()) {
            unstored_ = !pendingFile().commit();
        }
        response.timedOut = result == CURLE_OPERATION_TIMEDOUT;
        response.unstored = unstored_;
        if (unstored_) {
            response.error = "The file cannot be stored";
        } else if (result != CURLE_OK) {
            response.error = curl_easy_strerror(result);
        }
        pending_.reset();
        return response;
    }

    CURLM* multi_;
    CURL* easy_ = curl_easy_init();
    curl_slist* headers_ = nullptr;
    HttpRequest request_;
    Millis timeout_;
    std::optional<std::filesystem::path> file_;
    std::optional<files::PendingFile> pending_;
    std::string body_;
    bool unstored_ = false;
    std::int64_t received_ = 0;
    std::int64_t reported_ = 0;
    RealClock::time_point polled_ = RealClock::now();
    Millis waited_ = 0;
    std::optional<CURLcode> result_;
};

}  // namespace

struct Http::State {
    State() { curl_multi_setopt(multi, CURLMOPT_MAX_HOST_CONNECTIONS, kConnectionsPerHost); }

    ~State() {
        transfers.clear();
        curl_multi_cleanup(multi);
    }

    Task start(Scope& scope, HttpRequest request, Millis patience,
               std::optional<std::filesystem::path> file = {}) {
        const Millis timeout = request.timeout.value_or(patience);
        transfers.push_back(
            std::make_shared<Transfer>(multi, std::move(request), timeout, std::move(file)));
        return scope.adopt(transfers.back());
    }

    void dropEnded() {
        std::erase_if(transfers, [](const auto& transfer) { return !transfer->active(); });
    }

    void moveBytes() {
        dropEnded();
        int count = 0;
        curl_multi_perform(multi, &count);
        while (const CURLMsg* message = curl_multi_info_read(multi, &count)) {
            Transfer* transfer = nullptr;
            curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
            transfer->setResult(message->data.result);
        }
        const auto now = RealClock::now();
        for (const auto& transfer : transfers) {
            transfer->checkTimeout(now);
        }
    }

    const CURLcode library = curl_global_init(CURL_GLOBAL_DEFAULT);
    CURLM* multi = curl_multi_init();
    std::vector<std::shared_ptr<Transfer>> transfers;
};

Http::Http() : state_(std::make_unique<State>()) {}

Http::~Http() = default;

Task Http::post(Scope& scope, HttpRequest request) {
    return state_->start(scope, std::move(request), patience);
}

Task Http::download(Scope& scope, const std::filesystem::path& file, HttpRequest request) {
    return state_->start(scope, std::move(request), patience, file);
}

void Http::poll() {
    if (state_->transfers.empty()) {
        return;
    }
    state_->moveBytes();
    // A copy, because handlers start new requests.
    const auto transfers = state_->transfers;
    for (const auto& transfer : transfers) {
        transfer->report();
    }
    state_->dropEnded();
}

bool Http::busy() const {
    return std::ranges::any_of(state_->transfers, &Transfer::waiting);
}

void Http::waitUntilIdle() {
    while (busy()) {
        state_->moveBytes();
        if (busy()) {
            curl_multi_poll(state_->multi, nullptr, 0, kWaitSlice, nullptr);
        }
    }
}

}  // namespace brimhold
