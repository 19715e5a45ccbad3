/*
 * Opens the `Logo` route, on Android after a splash video. The `Splash` widget starts the video as
 * soon as it is built and leaves through `finish`, which is called when the video ends, when it
 * fails, or when ten seconds have passed.
 */
#include "login/startup/splash.h"

#include <cmath>

#include "core/settings.h"
#include "engine/device/device.h"
#include "engine/engine.h"
#include "engine/video/video.h"
#include "shell/navigation/navigation.h"
#include "shell/routes/login.h"
#include "shell/toolkit/widget.h"

namespace brimhold::login {
namespace {

// The shape of a 16:9 picture: a width of 960 gives a height of 540.
constexpr float kHeightPerWidth = 0.5625F;
// A video that never reports its end must not keep the game from starting.
constexpr Millis kLongestSplash = 10'000;

class Splash : public Widget {
public:
    explicit Splash(Game& game) : Widget(game) {
        name = "splash";
        const float width = game.screen.smw;
        add<Video>(game.engine,
                   VideoOptions{.file = game.settings.resource_dir / "google_splash.mp4",
                                .position = game.screen.center(),
                                .size = {width, std::floor(width * kHeightPerWidth)},
                                .onEnded = [this] { finish(); },
                                .onError = [this](const std::string&) { finish(); }})
            ->play();
        scope().after(kLongestSplash, [this] { finish(); });
    }

private:
    void finish() {
        remove();
        game_.navigation.gotoS(route::Logo{});
    }
};

}  // namespace

// On Android this returns while the video is still to be seen, and the route is opened later by
// the widget.
void startWithSplash(Game& game) {
    if (game.device.platformName() == "Android") {
        game.engine.stage.add<Splash>(game);
    } else {
        game.navigation.gotoS(route::Logo{});
    }
}

}  // namespace brimhold::login
