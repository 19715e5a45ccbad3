// The turning arrow that says "please wait". It takes every touch and holds back the back key.
#pragma once

#include <memory>
#include <string>

namespace brimhold {

struct Game;

// There is one for the whole client, and it does not count: the first hide() removes it.
class LoadingOverlay {
public:
    explicit LoadingOverlay(Game& game);
    ~LoadingOverlay();

    // An overlay that is already shown stays as it is, with its text.
    void show(const std::string& text = {});
    void hide();
    bool isShown() const { return view_ != nullptr; }

private:
    class View;

    Game& game_;
    std::unique_ptr<View> view_;
};

}  // namespace brimhold
