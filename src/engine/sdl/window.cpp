/*
 * Opens the game's window and runs its main loop: events go to the window and the input, the
 * engine takes as many steps as the elapsed time asks for, and the result is drawn. The same
 * composing serves the screen and captures, while saving a single node uses a draw list of its
 * own. Faults in events and steps are logged and the loop goes on; failing to open the window
 * throws a StartupError. SDL's video system is the first member of the state, because the window
 * and the renderer have to be gone before it shuts down.
 */
#include "engine/sdl/window.h"

#include <cmath>
#include <utility>

#include "core/log.h"
#include "core/numbers.h"
#include "core/startup_error.h"
#include "core/text/text.h"
#include "engine/engine.h"
#include "engine/render/picture_file.h"
#include "engine/sdl/quiet_libraries.h"
#include "engine/sdl/renderer.h"
#include "engine/sdl/window_input.h"
#include "engine/time/pacer.h"

namespace brimhold {
namespace {

constexpr SDL_Point kSmallestWindow{480, 320};
// The window starts at the largest of these sizes that leaves a margin on the desktop.
constexpr std::array<Size, 3> kStartSizes{{{1920, 1080}, {1600, 900}, {1280, 720}}};
// On a desktop of 1920 by 1080 this allows 1632 by 918, so the window starts at 1600 by 900.
constexpr float kDesktopShare = 0.85F;
constexpr int kMinimisedWait = 500;  // ms

class VideoSystem {
public:
    explicit VideoSystem(bool offscreen) {
        if (offscreen) {
            // The override priority beats a driver set in the environment; the plain hints below
            // give way to one.
            SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
            // Ctrl+C must go on ending a program that reads no events.
            SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
        }
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
        // Otherwise a composition of more than ten Asian letters arrives in pieces.
        SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
        // Otherwise some desktops switch off their effects for as long as the window is open.
        SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
        // Without a working driver, GLX ends the program. EGL fails, and the game draws in
        // software.
        SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");
        // `quiet` lives until the end of this statement, so standard error is back before the next
        // one or before the exception is caught.
        if (const QuietLibraries quiet; SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
            fail();
        }
        // Without a display SDL falls back on a driver that shows nothing.
        const std::string_view driver = SDL_GetCurrentVideoDriver();
        const char* wanted = SDL_GetHint(SDL_HINT_VIDEODRIVER);
        // Such a driver is accepted when it was asked for by name, as the offscreen mode does.
        if ((driver == "offscreen" || driver == "dummy") &&
            (wanted == nullptr || *wanted == '\0')) {
            // The destructor does not run when a constructor throws, so the subsystem is shut down
            // here. The message is set afterwards, for fail() to read.
            SDL_QuitSubSystem(SDL_INIT_VIDEO);
            SDL_SetError("no display");
            fail();
        }
    }
    VideoSystem(const VideoSystem&) = delete;
    VideoSystem& operator=(const VideoSystem&) = delete;
    ~VideoSystem() { SDL_QuitSubSystem(SDL_INIT_VIDEO); }

    [[noreturn]] static void fail() {
        throw StartupError(fmt::format(
            "No window can be opened ({}): start the game on a desktop, or set DISPLAY.",
            SDL_GetError()));
    }
};

Size startSize(const DisplayOptions& options) {
    SDL_Rect desktop{};
    // A size from the options wins over the desktop's. If the desktop cannot be measured, or is
    // too small for the list, the content size is used.
    if (options.size.width > 0 || SDL_GetDisplayBounds(0, &desktop) != 0) {
        return options.size.width > 0 ? options.size : kContentSize;
    }
    for (const Size size : kStartSizes) {
        if (size.width <= desktop.w * kDesktopShare && size.height <= desktop.h * kDesktopShare) {
            return size;
        }
    }
    return kContentSize;
}

// Takes the visible area to the middle of the target, as large as it fits.
Transform letterBox(const Screen& screen, Size target) {
    // The smaller ratio lets both sides fit: 1280 by 720 in 1920 by 1200 gives min(1.5, 1.67) =
    // 1.5, so the picture is 1080 high and leaves 60 above and below.
    const float scale = std::min(target.width / screen.smw, target.height / screen.smh);
    return Transform::of({std::round(target.width / 2 - screen.scx * scale),
                          std::round(target.height / 2 - screen.scy * scale)},
                         0, scale, scale);
}

// Logs what an action throws; a fault that returns in every frame is logged once.
class Shield {
public:
    void operator()(const Action& action) {
        try {
            action();
        } catch (const std::exception& error) {
            // Only the last message is remembered, so a fault is logged again once a different one
            // has come between.
            if (std::exchange(lastError_, error.what()) != error.what()) {
                log::error("{}", error.what());
            }
        }
    }

private:
    std::string lastError_;
};

// Drawing on a clear target leaves the colours multiplied by alpha, which a file's must not be.
Pixels withStraightAlpha(Pixels pixels) {
    for (std::size_t i = 0; i < pixels.bytes.size(); i += 4) {
        const int alpha = pixels.bytes[i + 3];
        // A clear pixel has no colour to recover, and dividing by its alpha would fail. Otherwise
        // 64 at alpha 128 becomes 64 * 255 / 128 = 127; the limit of 255 catches values that
        // rounding has left above their alpha.
        for (std::size_t channel = i; alpha > 0 && channel < i + 3; ++channel) {
            pixels.bytes[channel] =
                static_cast<std::uint8_t>(std::min(pixels.bytes[channel] * 255 / alpha, 255));
        }
    }
    return pixels;
}

}  // namespace

struct Window::State {
    explicit State(const DisplayOptions& options);

    SDL_Point pixelSize() const;
    Transform toContent(const Screen& screen) const;
    void compose(Engine& engine);
    void handle(const SDL_Event& event, Engine& engine);

    // The order matters. The video system must run before startSize() can ask for the desktop, and
    // since members go in reverse, the renderer's textures are freed before SDL's renderer, that
    // before the window, and the video system last.
    VideoSystem video;
    Owned<SDL_Window> window;
    Owned<SDL_Renderer> sdl;
    std::optional<Renderer> renderer;
    DrawList list;
    Size firstSize;
    bool closed = false;
};

Window::State::State(const DisplayOptions& options)
    : video(options.offscreen), firstSize(startSize(options)) {
    const Uint32 flags = SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI |
                         (options.fullscreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    window.reset(SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED,
                                  SDL_WINDOWPOS_CENTERED, toInt(firstSize.width),
                                  toInt(firstSize.height), flags));
    if (window) {
        sdl.reset(SDL_CreateRenderer(window.get(), -1,
                                     options.offscreen ? 0 : SDL_RENDERER_PRESENTVSYNC));
    }
    // This covers both failures, since no renderer is made without a window.
    if (!sdl) {
        VideoSystem::fail();
    }
    SDL_SetWindowMinimumSize(window.get(), kSmallestWindow.x, kSmallestWindow.y);
    // The switch to full screen may not have happened yet, but the layout is made for it.
    if (SDL_Rect desktop{}; options.fullscreen && SDL_GetDisplayBounds(0, &desktop) == 0) {
        firstSize = {desktop.w, desktop.h};
    }
    renderer.emplace(*sdl);
}

// In pixels of the output, which on a dense display are more than the units of the window's size.
SDL_Point Window::State::pixelSize() const {
    SDL_Point size{};
    SDL_GetRendererOutputSize(sdl.get(), &size.x, &size.y);
    return size;
}

// Measured in window units, not in pixels, because SDL reports the mouse in those. compose() uses
// pixels, so the two transforms differ on a dense display.
Transform Window::State::toContent(const Screen& screen) const {
    SDL_Point size{};
    SDL_GetWindowSize(window.get(), &size.x, &size.y);
    return letterBox(screen, {size.x, size.y}).inverse().value_or(Transform{});
}

void Window::State::compose(Engine& engine) {
    const SDL_Point size = pixelSize();
    const Transform toPixels = letterBox(engine.screen, {size.x, size.y});
    // Trimming throws glyphs away, so it comes before the list is filled with references to the
    // atlas.
    engine.fonts.trim();
    list.reset(toPixels(engine.screen.area()));
    engine.stage.draw(list, {.transform = toPixels});
}

void Window::State::handle(const SDL_Event& event, Engine& engine) {
    if (event.type == SDL_QUIT) {
        closed = true;
    } else if (event.type == SDL_RENDER_DEVICE_RESET) {
        // The uploaded textures are lost with the device; the next frame sends them again.
        renderer->forgetTextures();
    } else if (event.type == SDL_KEYDOWN && event.key.keysym.sym == SDLK_F11 &&
               event.key.repeat == 0) {
        // The flag for desktop full screen contains this bit, so the test holds for both kinds.
        // Repeats are left out above, or a held key would switch back and forth.
        const bool full = (SDL_GetWindowFlags(window.get()) & SDL_WINDOW_FULLSCREEN) != 0;
        SDL_SetWindowFullscreen(window.get(), full ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
    } else if (event.type == SDL_WINDOWEVENT) {
        switch (event.window.event) {
            case SDL_WINDOWEVENT_MINIMIZED:
                engine.suspend();
                break;
            case SDL_WINDOWEVENT_RESTORED:
            case SDL_WINDOWEVENT_MAXIMIZED:
            case SDL_WINDOWEVENT_SHOWN:
                engine.resume();
                break;
            default:
                break;
        }
    }
}

Window::Window(const DisplayOptions& options) : state_(std::make_unique<State>(options)) {}

Window::~Window() = default;

Size Window::size() const {
    return state_->firstSize;
}

// The temporary surface only has to last for the call, because SDL makes its own copy of the icon.
void Window::setIcon(const std::filesystem::path& picture) {
    const Pixels pixels = readPicture(picture);
    if (pixels.empty()) {
        log::warn("the window has no icon: {} is missing or damaged", picture.string());
        return;
    }
    SDL_SetWindowIcon(state_->window.get(), surfaceOver(pixels).get());
}

void Window::showError(const std::string& message) const {
    // Offscreen there is nobody to close the box, and the program would wait for it.
    if (SDL_GetCurrentVideoDriver() != std::string_view("offscreen")) {
        SDL_Window* window = state_->window.get();
        // The box does not break lines by itself.
        SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, SDL_GetWindowTitle(window),
                                 replaceAll(message, ": ", ":\n").c_str(), window);
    }
}

void Window::run(Engine& engine, const std::function<bool()>& finished) {
    State& state = *state_;
    engine.clock.followMachine();
    // The function holds this window, so the window has to live for as long as the engine may save
    // pictures.
    engine.saveImage = [this](const Node& node, const auto& file) { return saveImage(node, file); };
    WindowInput input(engine.input, engine.screen.area());
    Shield shielded;
    Pacer pacer;
    present(engine);
    log::debug("first frame");
    // Taken after the first frame, so that the time spent on loading its pictures and letters is
    // not made up for with steps.
    double last = engine.clock.uptime();
    while (!state.closed && !finished()) {
        for (SDL_Event event; SDL_PollEvent(&event) != 0;) {
            // Each event has a shield of its own, so one that throws does not keep the rest from
            // being handled.
            shielded([&] {
                state.handle(event, engine);
                input.handle(event, state.toContent(engine.screen));
            });
        }
        if (engine.suspended()) {
            engine.device.notifications.poll();
            // With a null event the call only waits and leaves the event in the queue, where the
            // loop above finds it. It returns after half a second at the latest, so `finished` and
            // the notifications are still looked at.
            SDL_WaitEventTimeout(nullptr, kMinimisedWait);
            // Moves on with the clock, so that the time spent minimised is not caught up on
            // return.
            last = engine.clock.uptime();
            continue;
        }
        const double now = engine.clock.uptime();
        // The clock counts seconds, the pacer milliseconds.
        const int steps = pacer.stepsFor((now - last) * 1000);
        last = now;
        if (steps == 0) {
            // Rounded up, because waking too early would find no step due and go round once more.
            SDL_Delay(ceilToInt(pacer.untilNextStep()));
            continue;
        }
        // `finished` is asked before each step, so a game that ends in the middle of a batch takes
        // none after that.
        for (int step = 0; step < steps && !finished(); ++step) {
            shielded([&] { engine.step(); });
        }
        // Comes after the steps, so the input follows the editor to where this frame shows it.
        shielded([&] { input.followEditor(state.toContent(engine.screen)); });
        present(engine);
    }
}

void Window::present(Engine& engine) {
    state_->compose(engine);
    SDL_SetRenderDrawColor(state_->sdl.get(), 0, 0, 0, SDL_ALPHA_OPAQUE);
    // Clears the whole target, so the bars beside the visible area are black as well.
    SDL_RenderClear(state_->sdl.get());
    state_->renderer->play(state_->list, state_->pixelSize());
    SDL_RenderPresent(state_->sdl.get());
}

Pixels Window::capture(Engine& engine) {
    state_->compose(engine);
    // The background is opaque, so the colours need no correction for alpha, unlike in
    // saveImage().
    return state_->renderer->capture(state_->list, state_->pixelSize(),
                                     {0, 0, 0, SDL_ALPHA_OPAQUE});
}

bool Window::screenshot(Engine& engine, const std::filesystem::path& file) {
    return writePng(capture(engine), file);
}

bool Window::saveImage(const Node& node, const std::filesystem::path& file) {
    const Box box = node.bounds();
    // Rounded up, so a node of 100.2 by 50 gets 101 by 50 pixels and loses no edge.
    const SDL_Point size{ceilToInt(box.width()), ceilToInt(box.height())};
    // A list of its own leaves the window's list alone. The shift puts the node's top left corner
    // at the origin, at a scale of one content unit to a pixel.
    DrawList list;
    list.reset(Box::at({}, box.size()));
    node.draw(list, {.transform = {.tx = -box.left, .ty = -box.top}});
    return writePng(withStraightAlpha(state_->renderer->capture(list, size, {})), file);
}

}  // namespace brimhold
