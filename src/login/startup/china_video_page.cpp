/*
 * Covers the screen in white, plays a bundled video over it and opens `LogoCha` when the video is
 * through. With `emulCheck` set, `enter` goes there at once.
 */
#include "login/startup/china_video_page.h"

#include "core/settings.h"
#include "login/intro/movie.h"
#include "shell/build.h"
#include "shell/net/loading_overlay.h"
#include "shell/routes/login.h"
#include "shell/shell.h"

namespace brimhold::login {

void ChinaVideoPage::create() {
    game_.loadingOverlay.hide();
    canvas().rect(game_.screen.center(), game_.screen.size(), kWhite);
}

void ChinaVideoPage::enter() {
    const Action next = [this] { game_.navigation.gotoS(route::LogoCha{}); };
    if (game_.build.emulCheck) {
        next();
        return;
    }
    movie_ = playMovie(canvas(), scope(), game_.settings.resource_dir / "images/960finalcut.mp4",
                       kContentSize, next);
}

void ChinaVideoPage::exit() {
    // After a skip in `enter`, no movie was ever put in this handle.
    movie_.remove();
}

}  // namespace brimhold::login
