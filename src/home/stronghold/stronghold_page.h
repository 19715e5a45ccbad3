// The stronghold: its keeper, and the way to explorations, the story, the bag and the two movies.
#pragma once

#include "shell/page.h"
#include "shell/routes/home.h"

namespace brimhold::home {

class StrongholdPage : public Page {
public:
    StrongholdPage(Game& game, route::StrongHoldBase params) : Page(game), params_(params) {}

    void create() override;
    void enter() override;
    void overlayClosed() override;

private:
    struct Movie;

    void addKeeper();
    void sayLine();
    void buildMenu();
    void askForMovie(const Movie& movie);
    void playMovie(const Movie& movie);

    route::StrongHoldBase params_;
    Canvas menu_;
    Handle<Text> line_;
};

}  // namespace brimhold::home
