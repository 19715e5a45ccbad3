// The window: it draws the stage, and turns the mouse and keyboard into the engine's input.
#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <string>

#include "engine/geometry.h"
#include "engine/render/texture.h"

namespace brimhold {

class Engine;
class Node;

struct DisplayOptions {
    std::string title;
    // Empty chooses a size that suits the desktop.
    Size size;
    bool fullscreen = false;
    // Draws without a display.
    bool offscreen = false;
};

class Window {
public:
    // Throws StartupError when there is no display.
    explicit Window(const DisplayOptions& options);
    ~Window();

    // For Screen::forWindow.
    Size size() const;
    void setIcon(const std::filesystem::path& picture);
    // Waits until the player has closed the message. Without a display it returns at once.
    void showError(const std::string& message) const;

    // Steps the engine in real time, on the device's date, until the window is closed or `finished`
    // says so. An exception out of a callback is logged, and the game goes on.
    void run(Engine& engine, const std::function<bool()>& finished);

    // Draws the present frame into the window.
    void present(Engine& engine);
    // Draws the present frame and reads it back.
    Pixels capture(Engine& engine);
    bool screenshot(Engine& engine, const std::filesystem::path& file);
    bool saveImage(const Node& node, const std::filesystem::path& file);

private:
    struct State;
    std::unique_ptr<State> state_;
};

}  // namespace brimhold
