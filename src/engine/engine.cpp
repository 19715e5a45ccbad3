#include "engine/engine.h"

namespace brimhold {

Engine::Engine(Screen screen)
    : screen(screen), saveImage([](const Node&, const std::filesystem::path&) { return false; }) {}

Engine::~Engine() = default;

void Engine::step() {
    http.poll();
    tcp.poll();
    device.notifications.poll();
    clock.step();
    // Nodes go first: a widget may refer to its page until its very end.
    stage.freeRemoved();
    pages.freeDiscarded();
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
}

}  // namespace brimhold
