// Offers a story movie, downloads it and plays it: for a new player, before chapter 14, and again
// on request in the stronghold.
#pragma once

#include <filesystem>

#include "shell/page.h"
#include "shell/routes/login.h"

namespace brimhold {
struct HttpProgress;
}

namespace brimhold::login {

class IntroClipPage : public Page {
public:
    IntroClipPage(Game& game, route::IntroClip parameters);

    void create() override;
    void enter() override;
    void exit() override;

private:
    enum class Leaving { Watched, Declined };

    void download();
    void showProgress(const HttpProgress& progress);
    void downloadFailed(int attempts);
    void startCutScene();
    void leave(Leaving how);
    std::filesystem::path movieFile() const;

    route::IntroClip parameters_;
    Handle<Image> landscape_;  // until the movie begins
    Handle<Text> progress_;
    Handle<Node> movie_;
    int failures_ = 0;
};

}  // namespace brimhold::login
