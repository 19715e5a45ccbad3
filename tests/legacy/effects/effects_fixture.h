// A client that rests on a page where nothing happens by itself, with a field to draw on.
#pragma once

#include <gmock/gmock.h>

#include "engine/engine.h"
#include "shell/toolkit/canvas.h"
#include "tests/support/count_drawn.h"
#include "tests/support/game_test.h"

namespace brimhold::legacy {

class EffectsFixture : public GameTest {
protected:
    void SetUp() override {
        login();
        driver().open("effectTest");
        field = Canvas(game(), engine().stage.addGroup());
    }

    void TearDown() override {
        EXPECT_THAT(driver().missingContent(), testing::IsEmpty());
        GameTest::TearDown();
    }

    void run(int frames) {
        for (int i = 0; i < frames; ++i) {
            engine().step();
        }
    }

    Canvas field;
};

}  // namespace brimhold::legacy
