/*
 * Fetches a story movie into the temporary folder, plays it, and moves on to the page that the
 * route's flags select. Control runs from enter through download to startCutScene, with a question
 * first unless the player has already agreed. Failed downloads come back to download, either after
 * a pause or after asking. Watching, declining, touching and errors all go out through leave.
 */
#include "login/intro/intro_clip_page.h"

#include <fmt/core.h>

#include "core/numbers.h"
#include "core/storage/data_folder.h"
#include "engine/engine.h"
#include "login/intro/movie.h"
#include "shell/build.h"
#include "shell/language/texts.h"
#include "shell/net/art_download.h"
#include "shell/net/retries.h"
#include "shell/routes/home.h"
#include "shell/routes/lobbies.h"
#include "shell/shell.h"
#include "texts/intro_clip.h"
#include "texts/lib_net.h"

namespace brimhold::login {
namespace {

namespace words = text::intro_clip;

constexpr std::string_view kFirstMovie = "introClip1.mp4";
constexpr Size kMovieSize{960, 540};
constexpr int kDesertChapter = 14;
constexpr std::string_view kModelWithoutVideo = "SHW-M380W";

}  // namespace

IntroClipPage::IntroClipPage(Game& game, route::IntroClip parameters)
    : Page(game), parameters_(std::move(parameters)) {
    // An empty name means the first movie. This is settled here because both the address and the
    // local file are built from the name.
    if (parameters_.movieName.empty()) {
        parameters_.movieName = kFirstMovie;
    }
}

void IntroClipPage::create() {
    if (parameters_.enableTouchCancel) {
        game_.engine.input.unclaimedTouch.connect(scope(), [this](const Touch& touch) {
            if (touch.ended()) {
                leave(Leaving::Watched);
            }
        });
    }
    game_.sound.bgmStop();
    landscape_ = canvas().background("images/layer/login_bg.jpg");
    canvas().rect(game_.screen.center(), game_.screen.size(), kBlack, {.alpha = 0.5});
    progress_ = canvas().text("", game_.screen.center(), {.size = 20});
}

void IntroClipPage::enter() {
    if (parameters_.agreed) {
        download();
        return;
    }
    game_.popups.confirm(
        scope(), words::kAskDownload, [this] { download(); }, [this] { leave(Leaving::Declined); });
}

void IntroClipPage::exit() {
    movie_.remove();
}

std::filesystem::path IntroClipPage::movieFile() const {
    return game_.folder.temporary() / parameters_.movieName;
}

void IntroClipPage::download() {
    const std::string url = fmt::format(
        "{}?t={}", artAddress(game_, {parameters_.movieName, "bin"}), game_.serverClock.t());
    const auto onDone = [this](const HttpResponse& response) {
        if (response.ok()) {
            startCutScene();
        } else if (response.unstored) {
            game_.popups.notice(scope(), text::lib_net::kDiskFull,
                                [this] { leave(Leaving::Declined); });
        } else if (response.failed()) {
            downloadFailed(attemptsSpent(response));
        } else {
            // The server has answered and has no movie to give, so asking again would not help.
            const std::string reason = fmt::format("HTTP {})", response.status);
            // The reason ends with the bracket that closes the message, as playMovie does for its
            // own errors.
            game_.popups.notice(scope(), game_.texts(words::kPlaybackError) + reason,
                                [this] { leave(Leaving::Watched); });
        }
    };
    game_.http.download(scope(), movieFile(),
                        {.url = url,
                         .onProgress = [this](const HttpProgress& at) { showProgress(at); },
                         .onDone = onDone});
}

void IntroClipPage::showProgress(const HttpProgress& progress) {
    // While the share is unknown the text stays as it was; a share of 0.456 shows as 46%.
    if (const auto share = progress.share()) {
        progress_->setText(std::to_string(roundToInt(*share * 100)) + "%");
    }
}

void IntroClipPage::downloadFailed(int attempts) {
    const Action again = [this] { download(); };
    // One response can stand for several attempts, so the count grows by what was spent, not by
    // one. It starts again from 0 once the player is asked.
    failures_ += attempts;
    if (failures_ >= kAttemptsBeforeAsking) {
        failures_ = 0;
        game_.popups.confirm(scope(), words::kDownloadFailed, again,
                             [this] { leave(Leaving::Declined); });
    } else {
        scope().after(kRetryPause, again);
    }
}

// The progress text and the picture are removed before the movie starts. With emulCheck set, or on
// the one listed model, a notice takes the movie's place and counts as watched, so the player
// still gets on.
void IntroClipPage::startCutScene() {
    progress_.remove();
    landscape_.remove();
    const Action watched = [this] { leave(Leaving::Watched); };
    if (game_.build.emulCheck || Device::model() == kModelWithoutVideo) {
        game_.popups.notice(scope(), words::kNoVideo, watched);
    } else {
        movie_ = playMovie(canvas(), scope(), movieFile(), kMovieSize, watched);
    }
}

// fromStrongHold is tested first, so it wins if both flags are set. With neither, the player goes
// on to registration and `how` makes no difference. Otherwise it changes only the fade: towards
// the desert chapter, 100 after declining and 200 after watching.
void IntroClipPage::leave(Leaving how) {
    const bool declined = how == Leaving::Declined;
    if (parameters_.fromStrongHold) {
        game_.navigation.movePage(route::StrongHoldBase{}, fade(declined ? 100 : 0));
    } else if (parameters_.fromDeseart) {
        game_.navigation.movePage(route::Dungeon{.idx = kDesertChapter},
                                  fade(declined ? 100 : 200));
    } else {
        game_.navigation.gotoS(route::IntroRegister{});
    }
}

}  // namespace brimhold::login
