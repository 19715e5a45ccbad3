#include "engine/engine.h"

namespace brimhold {
namespace {

// In seconds. No picture or reply ever holds up a frame for as long.
constexpr double kLongestPause = 60;

}  // namespace

Engine::Engine(Screen screen)
    : screen(screen), saveImage([](const Node&, const std::filesystem::path&) { return false; }) {}

Engine::~Engine() = default;

void Engine::step() {
    // A machine that goes to sleep tells no program. Its first frame afterwards comes late.
    if (sinceLastFrame() > kLongestPause) {
        suspend();
        resume();
    }
    lastFrame_ = clock.uptime();
    http.poll();
    tcp.poll();
    device.notifications.poll();
    clock.step();
    // Nodes go first: a widget may refer to its page until its very end.
    stage.freeRemoved();
    pages.freeDiscarded();
}

double Engine::sinceLastFrame() const {
    return lastFrame_ ? clock.uptime() - *lastFrame_ : 0;
}

void Engine::suspend() {
    if (suspended_) {
        return;
    }
    suspended_ = true;
    input.touchCancel();
    audio.setPaused(true);
    onSuspend.emit();
}

void Engine::resume() {
    if (!suspended_) {
        return;
    }
    suspended_ = false;
    audio.setPaused(false);
    onResume.emit();
    lastFrame_ = clock.uptime();
}

}  // namespace brimhold
