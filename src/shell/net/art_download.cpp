/*
 * Brings missing pictures to the temporary folder one at a time, behind a display that covers the
 * page. The list is first cut to what is really missing, and if anything is left, a popup works
 * through it by the index done_. A finished transfer either moves that index on or leads to
 * another try at the same file. Closing is left to a repeating check, which waits for both the end
 * of the list and the minimum time. If the caller's token goes inactive, the display goes without
 * running an action.
 */
#include "shell/net/art_download.h"

#include <set>

#include "core/log.h"
#include "core/settings.h"
#include "core/storage/data_folder.h"
#include "core/storage/files.h"
#include "core/text/text.h"
#include "engine/net/http.h"
#include "engine/screen.h"
#include "shell/env.h"
#include "shell/language/texts.h"
#include "shell/net/retries.h"
#include "shell/popups/loading_panel.h"
#include "shell/popups/modal.h"
#include "shell/popups/popups.h"
#include "shell/time/server_clock.h"
#include "shell/toolkit/resources.h"
#include "texts/lib_net.h"

namespace brimhold {
namespace {

constexpr Millis kMinimumTime = 2500;
constexpr Millis kCheckInterval = 100;
constexpr float kBackdropOpacity = 0.9F;

constexpr Point kBarOffset{0, 230};  // from the middle of the screen
// The fill hangs by its left edge, so a new width moves only its right end: at full width that is
// -196 + 385 = 189.
constexpr Point kFillOrigin{-196, 0};
constexpr std::size_t kFillWidth = 385;
constexpr float kFillStretch = 3.5F;
constexpr Point kShadowOffset{0, 2};
constexpr Fill kPercentFill{palette::kSky, kWhite};

// Each file once. A name that could not be stored is left out.
std::vector<ArtFile> missingOf(const Game& game, const std::vector<ArtFile>& files) {
    std::vector<ArtFile> missing;
    // The views point into files, which stays unchanged here. Views into missing could break when
    // push_back moves its strings.
    std::set<std::string_view> seen;
    for (const ArtFile& file : files) {
        if (!files::isBareName(file.name)) {
            log::warn("\"{}\" cannot be the name of a download", file.name);
        } else if (!file.folder.empty() && !game.resources.fileCheckfcn(file.name) &&
                   seen.insert(file.name).second) {
            // insert() is tested last, so an entry without a folder does not use up the name for a
            // later one. Of two wanted entries with one name, the first wins.
            missing.push_back(file);
        }
    }
    return missing;
}

class ArtDownload : public Widget {
public:
    ArtDownload(Game& game, Task wanted, DownloadOptions options)
        : Widget(game), wanted_(std::move(wanted)), options_(std::move(options)) {
        name = "download";
        addBackdrop();
        addBar();
    }

    void begin() {
        // Nothing happens when it runs out; finishWhenDone only asks whether it is still active.
        // It starts before the question, so the time spent on an answer counts too.
        minimumTime_ = scope().after(kMinimumTime, [] {});
        scope().every(kCheckInterval, whileWanted([this] { finishWhenDone(); }));
        // The action is empty because only the test around it matters: it runs each frame, not
        // just every 100 ms.
        scope().eachFrame(whileWanted([] {}));
        if (options_.askDownload) {
            game_.popups.confirm(scope(), text::lib_net::kAskDownload,
                                 whileWanted([this] { fetchNext(); }),
                                 whileWanted([this] { end(options_.cancel_action); }));
        } else {
            fetchNext();
        }
    }

private:
    // The display lies above all pages, so it has to notice by itself that its page is gone.
    Action whileWanted(Action action) {
        return [this, action = std::move(action)] {
            if (wanted_.active()) {
                action();
            } else {
                remove();
            }
        };
    }

    void addBackdrop() {
        if (options_.showBg && options_.bgImg.empty()) {
            canvas().dim(kBackdropOpacity);
        } else if (options_.showBg) {
            canvas().dim(0);
            canvas().serverBackground(options_.bgImg);
        }
        if (options_.gameLoad) {
            add<LoadingPanel>(game_, LoadingOptions{.pick = options_.pick, .loading = false});
        }
    }

    void addBar() {
        bar_ = canvas().group(game_.screen.center() + kBarOffset);
        bar_->visible = false;
        bar_.image("images/layer/bar_loading_bg.png");
        fill_ = bar_.image("images/icon/barexp.png", kFillOrigin, {.anchor = anchor::kLeft});
        fill_->yScale = kFillStretch;
        bar_.image("images/layer/bar_loading_frame.png");
        shadow_ = bar_.text("", kShadowOffset, {.size = 20, .bold = true, .fill = kBlack});
        percent_ =
            bar_.text("", {}, {.size = 20, .bold = true, .fill = kPercentFill, .outline = 1.5});
    }

    void fetchNext() {
        // Nothing is closed here, since finishWhenDone sees the same condition and may still have
        // to wait for the minimum time.
        if (done_ == options_.images.size()) {
            return;
        }
        const ArtFile& file = options_.images[done_];
        game_.http.download(
            scope(), *files::inFolder(game_.folder.temporary(), file.name),
            {.url = artAddress(game_, file),
             .onDone = [this](const HttpResponse& response) { fetched(response); }});
    }

    void fetched(const HttpResponse& response) {
        if (!response.ok()) {
            log::warn("{} could not be downloaded: status {} {}", options_.images[done_].name,
                      response.status, response.error);
        }
        // Without room for this file the others are not tried: when the notice is closed, a step
        // of the whole length ends the list.
        if (response.unstored) {
            game_.popups.notice(scope(), text::lib_net::kDiskFull,
                                whileWanted([this] { advance(options_.images.size()); }));
        } else if (response.failed()) {
            connectionLost(attemptsSpent(response));
        } else {
            // An error status that does not count as failed() comes here too: the server has
            // answered, so the count starts anew and the file is passed over.
            failures_ = 0;
            // What is no picture goes at once. The shipped one serves until the next download.
            game_.resources.fileCheckfcn(options_.images[done_].name);
            advance(1);
        }
    }

    // A file that keeps breaking off is given up. When the next one fails too, the connection is
    // gone, and the screen has to do without the rest.
    void connectionLost(int attempts) {
        failures_ += attempts;
        if (failures_ < kAttemptsBeforeAsking) {
            showProgress();
            scope().after(kRetryPause, [this] { fetchNext(); });
        } else {
            // Reaching the limit exactly skips one file but keeps the count, so another failure
            // overshoots the limit and skips all the rest. An answer in between sets the count
            // back to 0.
            advance(failures_ == kAttemptsBeforeAsking ? 1 : options_.images.size());
        }
    }

    void advance(std::size_t files) {
        // Clamped, because fetchNext and finishWhenDone compare with ==, and an index past the end
        // would never match.
        done_ = std::min(done_ + files, options_.images.size());
        showProgress();
        fetchNext();
    }

    void showProgress() {
        // Not 0, since the display opens only for a list with files in it. Multiplying comes
        // before the whole-number division: 1 of 3 files gives 100 / 3 = 33% and a width of 385 /
        // 3 = 128.
        const std::size_t total = options_.images.size();
        const std::string percent = std::to_string(done_ * 100 / total) + "%";
        bar_->visible = true;
        fill_->setWidth(static_cast<float>(done_ * kFillWidth / total));
        shadow_->setText(percent);
        percent_->setText(percent);
    }

    void finishWhenDone() {
        if (done_ == options_.images.size() && !minimumTime_.active()) {
            end(options_.action);
        }
    }

    void end(const Action& then) {
        remove();
        if (then) {
            then();
        }
    }

    Task wanted_;
    DownloadOptions options_;
    std::size_t done_ = 0;
    int failures_ = 0;  // Attempts since the server last answered.
    Task minimumTime_;
    Canvas bar_;
    Handle<Image> fill_;
    Handle<Text> shadow_;
    Handle<Text> percent_;
};

}  // namespace

void downLoadImage(Game& game, Scope& scope, DownloadOptions options) {
    options.images = missingOf(game, options.images);
    if (!options.images.empty()) {
        // Made in two steps, so that its question opens above it.
        openPopup<ArtDownload>(game, scope.token(), std::move(options))->begin();
    } else if (options.action) {
        options.action();
    }
}

std::vector<std::string> imgNameArr(const Game& game) {
    std::vector<std::string> names = files::list(game.settings.resource_dir / "images/downLoadImg");
    std::erase_if(names, [](const std::string& name) { return contains(name, "@2x."); });
    return names;
}

std::string artAddress(const Game& game, const ArtFile& file) {
    // This folder brings its own slashes, and no language is added. The time in the query changes
    // the address, so a cache does not answer with an older notice.
    if (file.folder == ArtFile::kNoticeFolder) {
        return fmt::format("{}{}{}?t={}", game.env.cdnUrl, file.folder, encodePath(file.name),
                           game.serverClock.t());
    }
    return fmt::format("{}/images{}/{}/{}", game.env.cdnUrl, game.texts.suffix(),
                       encodePath(file.folder), encodePath(file.name));
}

}  // namespace brimhold
