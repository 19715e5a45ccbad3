// The platform that the game stands on. It runs the same with and without a window.
#pragma once

#include <filesystem>
#include <optional>
#include <string>

#include "engine/audio/audio.h"
#include "engine/device/device.h"
#include "engine/display/group.h"
#include "engine/input/input.h"
#include "engine/missing_content.h"
#include "engine/net/http.h"
#include "engine/net/tcp.h"
#include "engine/pages/pages.h"
#include "engine/render/fonts.h"
#include "engine/render/textures.h"
#include "engine/screen.h"
#include "engine/time/signal.h"

namespace brimhold {

class Engine {
public:
    explicit Engine(Screen screen = {});
    ~Engine();

    // One frame of logic: services are polled, the clock steps, and what was removed is freed.
    void step();

    void suspend();
    void resume();
    bool suspended() const { return suspended_; }
    // Seconds of real time since the last frame. During onResume this is how long nobody played.
    double sinceLastFrame() const;

    const Screen screen;
    MissingContent missing;
    Clock clock;
    Textures textures{missing};
    Fonts fonts;
    Audio audio{missing};
    Http http;
    Tcp tcp;
    Device device{clock};
    Stage stage;
    Input input{stage};
    Pages pages{stage, clock, screen};

    Signal<> onSuspend;
    Signal<> onResume;

    // Saves a node as a PNG file. Whoever has a renderer sets it; until then it fails.
    std::function<bool(const Node&, const std::filesystem::path&)> saveImage;

private:
    bool suspended_ = false;
    std::optional<double> lastFrame_;  // On the clock's uptime.
};

}  // namespace brimhold
