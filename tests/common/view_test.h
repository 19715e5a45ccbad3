// A logged-in client with an empty layer over the home page, for the shared views to draw into.
#pragma once

#include "data/player_data.h"
#include "engine/engine.h"
#include "shell/navigation/layers.h"
#include "tests/support/game_test.h"

namespace brimhold {

class ViewTest : public GameTest {
protected:
    void SetUp() override { enter(); }

    void TearDown() override {
        EXPECT_EQ(driver().missingContent(), std::vector<std::string>{});
        scope_.reset();
        GameTest::TearDown();
    }

    void enter(std::string language = {}) {
        scope_.reset();
        start({.language = std::move(language)}).login();
        layer = game().layers.rootPopupLayer.group({}, "layer");
        scope_.emplace(engine().clock);
    }

    Scope& scope() { return *scope_; }

    Canvas layer;

private:
    std::optional<Scope> scope_;
};

}  // namespace brimhold
