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
    void addKeeper();
    void sayLine();
    void buildMenu();
    // Asks first when the file has yet to be downloaded.
    void playMovie(const std::string& file, TextId question);

    route::StrongHoldBase params_;
    Canvas menu_;
    Handle<Text> line_;
};

}  // namespace brimhold::home
