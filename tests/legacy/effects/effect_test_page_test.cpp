/*
 * Drives the shower page frame by frame and watches what appears on it. One test lets two showers
 * overlap, collects what was seen, and compares the count of drawn nodes before and after. The
 * other leaves the page right after the tap and checks on 300 frames that nothing of the shower
 * reaches the stage.
 */
#include <set>

#include "tests/legacy/effects/effects_fixture.h"

namespace brimhold::legacy {
namespace {

using EffectTestPageTest = EffectsFixture;

TEST_F(EffectTestPageTest, TwoShowersLandSideBySideAndLeaveNothingBehind) {
    Group& view = *driver().find("shower")->parent();
    const auto& sparks = dynamic_cast<combat::ParticleGroup&>(*view.find("sparks"));
    const std::size_t drawn = countDrawn(view);
    driver().tap("shower");
    driver().tap("shower");

    // A node stays visible for many frames, so its lifeline goes into a set and counts once. The
    // 40 expected below is both showers together.
    std::map<std::string, std::set<Lifeline>> seen;
    int thrown = 0;
    for (int frame = 0; frame < 400; ++frame) {
        for (const Handle<Node>& node : view.children()) {
            if (node->visible) {
                seen[node->name].insert(node->lifeline());
            }
        }
        for (const combat::Particle& spark : sparks.particles()) {
            thrown += spark.live == 1 ? 1 : 0;
        }
        run(1);
    }
    for (const char* name : {"target", "meteor", "fireball", "damage"}) {
        EXPECT_EQ(seen[name].size(), 40) << name;
    }
    EXPECT_THAT(thrown, testing::AllOf(testing::Gt(80), testing::Lt(120)));
    EXPECT_EQ(countDrawn(view), drawn);
}

TEST_F(EffectTestPageTest, AShowerGoesWithItsPage) {
    driver().tap("shower");
    driver().open("base");
    for (int frame = 0; frame < 300; ++frame) {
        run(1);
        ASSERT_FALSE(engine().stage.find("meteor") || engine().stage.find("shower"));
    }
}

}  // namespace
}  // namespace brimhold::legacy
