// What the player looks at while a battle or a download loads: a hero and a tip.
#pragma once

#include "shell/routes/shared.h"
#include "shell/toolkit/widget.h"

namespace brimhold {

struct UnitSpec;

struct LoadingOptions {
    // A background of the server's art, without ".jpg". Empty for none.
    std::string bg;
    // The pick of an earlier panel. Without it hero and tip are drawn at random.
    std::optional<route::LoadingPick> pick;
    bool loading = true;  // Shows the word "Loading".
};

class LoadingPanel : public Widget {
public:
    LoadingPanel(Game& game, const LoadingOptions& options);

    route::LoadingPick pick() const { return pick_; }

private:
    void showHero(const Canvas& panel, const UnitSpec& hero);
    void showSkills(const Canvas& panel, const UnitSpec& hero);

    route::LoadingPick pick_;
};

// Shows the panel above all pages. It stays, across page moves too, until the caller removes it.
Handle<LoadingPanel> gameLoading(Game& game, const LoadingOptions& options = {});

}  // namespace brimhold
