// The turning arrow that says "please wait". It takes every touch and holds back the back key.
#pragma once

#include <string>

#include "engine/display/node.h"

namespace brimhold {

struct Game;

// There is one for the whole client, and it does not count: the first hide() removes it.
class LoadingOverlay {
public:
    explicit LoadingOverlay(Game& game) : game_(game) {}

    // An overlay that is already shown stays as it is, with its text.
    void show(const std::string& text = {});
    void hide();
    bool isShown() const { return static_cast<bool>(view_); }

private:
    Game& game_;
    Handle<Node> view_;
};

}  // namespace brimhold
