/*
 * Runs a script line by line through the driver, and prints the tree of the screen when a test has
 * failed.
 */
#include "tests/support/game_test.h"

#include <iostream>

#include "core/text/text.h"
#include "data/player_data.h"
#include "tools/drive/script.h"

namespace brimhold {

const Personal& GameTest::player() {
    return data().player.getPersonal();
}

void GameTest::play(std::string_view script) {
    for (const std::string& line : split(script, "\n")) {
        drive::runCommand(driver(), line, std::cout);
    }
}

void GameTest::TearDown() {
    // A test that started no client has no driver_.
    if (driver_ && HasFailure()) {
        std::cout << driver_->tree();
    }
}

}  // namespace brimhold
