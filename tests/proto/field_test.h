// A fixture with a bare field above the home page, which the test steps by hand.
#pragma once

#include "engine/engine.h"
#include "proto/scenes/field.h"
#include "tests/proto/fighters.h"
#include "tests/support/game_test.h"

namespace brimhold::proto {

class FieldTest : public GameTest {
protected:
    void SetUp() override {
        login();
        newField();
    }

    void TearDown() override {
        EXPECT_EQ(driver().missingContent(), std::vector<std::string>());
        GameTest::TearDown();
    }

    void newField() {
        layer.remove();
        engine().stage.freeRemoved();
        layer = engine().stage.addGroup();
        field.emplace(game(), FieldLayers{layer->addGroup(), layer->addGroup(), layer->addGroup()});
    }

    Handle<Group> layer;
    std::optional<Field> field;
};

}  // namespace brimhold::proto
