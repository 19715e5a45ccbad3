// A logged-in client whose pages are all blank, so that tests see the shell alone.
#pragma once

#include <gmock/gmock.h>

#include <map>

#include "data/player_data.h"
#include "engine/engine.h"
#include "shell/routes/home.h"
#include "shell/shell.h"
#include "tests/support/game_test.h"

namespace brimhold {

using testing::ElementsAre;
using testing::IsEmpty;

class ShellTest : public GameTest {
protected:
    // Ends on a blank home page, with no tutorial and the stack ["base"].
    void SetUp() override { begin({}); }
    void begin(drive::DriverOptions options);

    // Opens the page by name, as an overlay if it is one, and waits for it.
    void visit(std::string_view page);
    std::vector<std::string> stack();
    // Of the page in front.
    Canvas canvas();
    Scope& scope();
    void steps(int frames);
    void setTutorial(const std::vector<TutorialPage>& pages);

    // An action that adds `word` to `ran`.
    Action note(std::string word);
    // What was noted and heard since the last call.
    std::vector<std::string> noted() { return std::exchange(ran_, {}); }
    std::vector<std::string> heard() { return std::exchange(sounds_, {}); }

private:
    std::vector<std::string> ran_;
    std::vector<std::string> sounds_;
    std::unique_ptr<Scope> scope_;
};

}  // namespace brimhold
