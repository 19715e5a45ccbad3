// A client that rests on a page where nothing happens by itself, with a field to draw on.
#pragma once

#include <gmock/gmock.h>

#include "combat/particles.h"
#include "engine/engine.h"
#include "shell/toolkit/canvas.h"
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

    // Nodes and particles.
    static std::size_t countDrawn(Node& node) {
        std::size_t count = 1;
        if (const auto* particles = dynamic_cast<combat::ParticleGroup*>(&node)) {
            count += particles->particles().size();
        } else if (Group* group = node.asGroup()) {
            for (const Handle<Node>& child : group->children()) {
                count += countDrawn(*child);
            }
        }
        return count;
    }

    Canvas field;
};

}  // namespace brimhold::legacy
