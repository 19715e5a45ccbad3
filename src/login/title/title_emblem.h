// The dragon that holds the game's name: its wings beat, its tail sways and it looks about.
#pragma once

#include "core/random.h"
#include "shell/toolkit/widget.h"

namespace brimhold::login {

class TitleEmblem : public Widget {
public:
    // `suffix` chooses the language of the name and the badge; empty for the editions with one.
    TitleEmblem(Game& game, Point position, const std::string& suffix);

    void animate();
    // Sinks and bounces its name, when a sign-in has succeeded.
    void celebrate();

private:
    void beat();
    void logoAni();

    Random random_;
    Handle<Image> backWing_;
    Handle<Image> frontWing_;
    Handle<Image> tail_;
    Handle<Image> title_;
    Handle<Image> head_;
    float headSide_ = 1;
};

}  // namespace brimhold::login
