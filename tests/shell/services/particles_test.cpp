/*
 * Runs the particle emitters frame by frame and checks how many particles they hold, where those
 * are and when the emitter removes itself. An emitter is built on the canvas of the front page
 * from a shared look plus its own options, and advances with steps(). The returned handles turn
 * false once the emitter is gone, which is how the tests see its end.
 */
#include "shell/particles/particles.h"
#include "shell/toolkit/sheets.h"
#include "tests/shell/services/shell_test.h"

namespace brimhold {
namespace {

class ParticlesTest : public ShellTest {
protected:
    Particles look(double amount, Millis time = 0) {
        return {.imageSheet = imageNumber2(game()), .amount = amount, .time = time};
    }
};

// All 50 particles start together. After 5 steps at velocity 2 the first has moved 10, from y =
// 100 to 110, so an angle of 90 points down the screen.
TEST_F(ParticlesTest, ABurstFliesOnceAndGoes) {
    const auto burst =
        newFlow(canvas(), {100, 100},
                {.look = look(1), .angle = 90, .velocity = 2, .bombCount = 50, .life = 10});
    steps(5);
    EXPECT_EQ(burst->numChildren(), 50);
    EXPECT_NEAR(burst->child(0).y, 110, 0.01);
    EXPECT_FLOAT_EQ(burst->child(0).alpha, 1);

    steps(45);
    EXPECT_FALSE(burst);
}

// One flow ends by time and the other by position. Emission for 490 ms leaves 30 particles, all
// still alive after 60 steps.
TEST_F(ParticlesTest, ATimedFlowStopsAndAClippedOneDropsWhatLeavesTheScreen) {
    const auto timed = newFlow(canvas(), {}, {.look = look(1, 490), .life = 500});
    const auto clipped =
        newFlow(canvas(), {935, 300}, {.look = look(1), .velocity = 10, .screenClip = true});
    steps(60);
    EXPECT_EQ(timed->numChildren(), 30);
    // Starting at x = 935 and moving 10 a step, a particle soon crosses the right edge and is
    // dropped, so two are left.
    EXPECT_EQ(clipped->numChildren(), 2);

    // Emission stops, and the emitter goes when its last particles have left, two steps later.
    clipped->smoothRemove();
    steps(2);
    EXPECT_FALSE(clipped);
    EXPECT_TRUE(timed);
}

TEST_F(ParticlesTest, ASwirlFollowsItsOriginAndABeamDoesNot) {
    const auto swirl = newSwirl(canvas(), {}, {.look = look(1, 100), .dist = {50, 50}});
    const auto beam = newBeam(
        canvas(), {}, {.look = look(1, 100), .rotateSpeed = 1, .angleRange = {20, 20}, .life = 30});
    steps(20);
    // Both origins move after emission has ended, so the next step shows whether existing
    // particles follow.
    swirl->origin = beam->origin = {500, 0};
    steps(1);
    EXPECT_NEAR(swirl->child(0).x, 500, 50);
    EXPECT_EQ(beam->child(0).x, 0);
    // The angle starts at 20 and grows by 1 in each of 21 steps, giving 41.
    EXPECT_EQ(beam->child(0).rotation, 41);

    steps(130);
    EXPECT_FALSE(swirl);
    EXPECT_FALSE(beam);
}

TEST_F(ParticlesTest, EmittersDifferFromOneAnotherAndLeaveTheGamesChanceAlone) {
    // This is a copy of the generator's state. If an emitter drew from the game's own generator,
    // the two would give different next numbers.
    Random before = game().random;
    const FlowOptions options{.look = look(0), .range = {500, 500}, .bombCount = 1};
    const auto one = newFlow(canvas(), {}, options);
    const auto other = newFlow(canvas(), {}, options);
    steps(3);
    EXPECT_NE(one->child(0).position(), other->child(0).position());
    EXPECT_EQ(game().random.next(), before.next());
}

}  // namespace
}  // namespace brimhold
