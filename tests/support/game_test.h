// A fixture that gives a test the running client, its Game and the stand-in server:
//
//     using ArenaTest = GameTest;
//
//     TEST_F(ArenaTest, ARefusedFightCostsNothing) {
//         login();
//         driver().open("arena");
//         server().spoil("/game/arena/start", standin::Spoil::Refuse);
//         driver().tap("fight");
//         EXPECT_TRUE(game().popups.isOpen());
//     }
#pragma once

#include <gtest/gtest.h>

#include <memory>

#include "shell/game.h"
#include "shell/language/texts.h"
#include "tools/drive/driver.h"

namespace brimhold {

class PlayerData;
struct Personal;

class GameTest : public testing::Test {
protected:
    // Starts the client at its first logo. Call it first where the default options will not do;
    // otherwise the first use of any function below does.
    drive::Driver& start(drive::DriverOptions options = {}) {
        driver_.reset();
        driver_ = std::make_unique<drive::Driver>(std::move(options));
        return *driver_;
    }

    drive::Driver& driver() { return driver_ ? *driver_ : start(); }
    Game& game() { return driver().game(); }
    Engine& engine() { return driver().engine(); }
    standin::Server& server() { return driver().server(); }
    PlayerData& data() { return game().data; }
    const Personal& player();

    bool shows(TextId text) { return driver().showsText(game().texts(text)); }

    void login() { driver().login(); }
    // Plays lines of a script.
    void play(std::string_view script);

    // After a failure it prints what was on the screen.
    void TearDown() override;

private:
    std::unique_ptr<drive::Driver> driver_;
};

}  // namespace brimhold
