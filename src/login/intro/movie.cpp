/*
 * Sizes a movie to the screen without changing its shape and starts it at the centre. The same
 * `then` serves both endings: directly when the movie is over, or after the notice that explain
 * shows on an error.
 */
#include "login/intro/movie.h"

#include <cmath>

#include "engine/video/video.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/popups/popups.h"
#include "texts/intro_clip.h"

namespace brimhold::login {

// The cross products compare the two shapes without dividing. For a 960x540 picture on a 1024x768
// screen, 1024 * 540 = 552960 is below 768 * 960 = 737280, so the width is the limit and the size
// becomes 1024x576.
Size movieFit(const Screen& screen, Size picture) {
    if (screen.smw * picture.height > screen.smh * picture.width) {
        return {std::ceil(picture.width * screen.smh / picture.height), screen.smh};
    }
    return {screen.smw, std::ceil(picture.height * screen.smw / picture.width)};
}

Handle<Node> playMovie(const Canvas& parent, Scope& scope, const std::filesystem::path& file,
                       Size picture, const Action& then) {
    Game& game = parent.game();
    // `scope` is captured by reference, so it must live as long as this callback can run.
    const auto explain = [&game, &scope, then](const std::string& problem) {
        game.popups.notice(scope, game.texts(text::intro_clip::kPlaybackError) + problem + ")",
                           then);
    };
    const auto video =
        parent->add<Video>(game.engine, VideoOptions{.file = file,
                                                     .position = game.screen.center(),
                                                     .size = movieFit(game.screen, picture),
                                                     .onEnded = scope.guard(then),
                                                     .onError = scope.guard(explain)});
    video->name = "movie";
    video->play();
    return video;
}

}  // namespace brimhold::login
