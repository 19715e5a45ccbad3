// The base of a part of a screen that is a class of its own: `window->add<HeroList>(game_, at)`.
#pragma once

#include "shell/game.h"
#include "shell/toolkit/canvas.h"

namespace brimhold {

class Widget : public Group {
public:
    explicit Widget(Game& game, Point position = {});

    Canvas canvas() { return {game_, *this}; }
    // Ends when the widget is removed, or its page is left.
    Scope& scope() { return scope_; }

    void pageLeft() override;

protected:
    Game& game_;

private:
    Scope scope_;
};

}  // namespace brimhold
