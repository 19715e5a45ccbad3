// brimhold-gallery [WIDTH HEIGHT [FILE]]: shows the gallery in a window, or saves it to a file.

#include <string>

#include "engine/sdl/window.h"
#include "tests/engine/gallery.h"

int main(int argc, char** argv) {
    using namespace brimhold;
    const bool toFile = argc > 3;
    Window window({.title = "Gallery",
                   .size = argc > 2 ? Size{std::stoi(argv[1]), std::stoi(argv[2])} : kContentSize,
                   .offscreen = toFile});
    Engine engine(Screen::forWindow(window.size()));
    Scope scope(engine.clock);
    buildGallery(engine, scope);
    if (!toFile) {
        window.run(engine, [] { return false; });
        return 0;
    }
    while (engine.clock.frame() < kStepsPerSecond) {
        engine.step();
    }
    return window.screenshot(engine, argv[3]) ? 0 : 1;
}
