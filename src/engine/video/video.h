// A node that plays a movie with its sound.
#pragma once

#include <filesystem>
#include <functional>
#include <future>
#include <memory>
#include <string>

#include "engine/display/image.h"
#include "engine/time/scope.h"

namespace brimhold {

class Engine;
class PictureStream;
class SoundStream;

struct VideoOptions {
    std::filesystem::path file;
    Point position;
    // The picture is stretched to it.
    Size size;
    // One of these two runs, on a later frame than play(), unless the node is removed before.
    Action onEnded;
    // The file is missing or damaged.
    std::function<void(const std::string& message)> onError;
};

class Video : public Image {
public:
    Video(Engine& engine, VideoOptions options);
    ~Video() override;

    // Starts, or goes on after pause().
    void play();
    void pause();
    bool playing() const { return ticker_.active(); }

protected:
    void paint(DrawList& list, const PaintState& state) const override;

private:
    void begin();
    void advance();
    void fail(const std::string& message);

    Engine& engine_;
    VideoOptions options_;
    std::future<std::unique_ptr<PictureStream>> opening_;
    std::unique_ptr<PictureStream> pictures_;
    std::shared_ptr<Texture> screen_;
    // Silent for a movie without sound.
    std::shared_ptr<SoundStream> sound_;
    Millis elapsed_ = 0;
    bool over_ = false;
    // The texture does not hold the present picture yet.
    mutable bool fresh_ = false;
    Task ticker_;
    Scope scope_;
};

}  // namespace brimhold
