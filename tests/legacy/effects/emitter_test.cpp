/*
 * Checks where an ellipse emitter places its particles, how they move, fade and return, and when a
 * one-shot emitter ends. The emitter writes the values it settled on back into the caller's
 * options, so the tests read both the nodes and the options. Once the emitter is made, time passes
 * through run alone, which lets positions and end frames be stated exactly.
 */
#include <numbers>

#include "legacy/effects/ellipse_emitter.h"
#include "tests/legacy/effects/effects_fixture.h"

namespace brimhold::legacy {
namespace {

constexpr const char* kSpark = "images/effect/spark.png";

class EmitterTest : public EffectsFixture {
protected:
    // The options come by non-const reference because the emitter fills them in; a temporary would
    // not compile here.
    Handle<EllipseEmitter> emit(EllipseEmitterOptions& options) {
        return field->add<EllipseEmitter>(game(), options);
    }

    static void expectAt(const Node& node, Point wanted) {
        EXPECT_NEAR(node.x, wanted.x, 0.01);
        EXPECT_NEAR(node.y, wanted.y, 0.01);
    }
};

TEST_F(EmitterTest, BirthsSpreadRoundTheEllipseAndTheOptionsKeepWhatWasUsed) {
    EllipseEmitterOptions options{.imgName = kSpark,
                                  .x = 100,
                                  .y = 200,
                                  .totalCount = 4,
                                  .normalizedAngle = true,
                                  .offsetX = 10,
                                  .follow = true};
    const Handle<EllipseEmitter> emitter = emit(options);
    // The centre is 100 + 10 by 200 and both radii are 50. Particle i sits at angle i * pi / 2,
    // with the sine on x and the cosine on y: the first at 200 + 50 = 250, the second at 110 + 50
    // = 160. The angle left in the options is the last one, 1.5 pi.
    expectAt(emitter->child(0), {110, 250});
    expectAt(emitter->child(1), {160, 200});
    expectAt(emitter->child(2), {110, 150});
    expectAt(emitter->child(3), {60, 200});
    EXPECT_NEAR(emitter->child(1).rotation, 90, 0.01);
    EXPECT_NEAR(options.angle.value_or(0), 1.5 * std::numbers::pi, 1e-5);
    EXPECT_EQ(options.rangeY, 50);
    EXPECT_EQ(options.startCount, 4);
    EXPECT_EQ(options.maxLife, 50);
}

TEST_F(EmitterTest, AParticleFliesAndFadesAndIsBornAgainWhereItsParentNowIs) {
    const Canvas parent = field.group({300, 300});
    EllipseEmitterOptions options{.imgName = kSpark,
                                  .x = 999,
                                  .parent = parent,
                                  .totalCount = 1,
                                  .angle = 0,
                                  .vy = -8,
                                  .friction = 0.5,
                                  .gravity = 1,
                                  .endScale = 0.2F,
                                  .verticalScale = true,
                                  .minLife = 4,
                                  .maxLife = 4};
    const Node& particle = emit(options)->child(0);
    run(1);
    expectAt(particle, {300, 350});
    run(4);
    // Each step moves by the speed, then halves it and adds 1: -8, -3, -0.5, 0.75. The fourth step
    // also uses up the life of 4, so alpha reaches 0.
    expectAt(particle, {300, 350 - 8 - 3 - 0.5 + 0.75});
    EXPECT_NEAR(particle.alpha, 0, 1e-5);
    EXPECT_NEAR(particle.yScale, 0.2, 1e-5);
    EXPECT_EQ(particle.xScale, 1);

    parent->x = 400;
    run(1);
    // Rebirth and the first step share a frame, so y is already 350 - 8 and alpha 1 - 1/4.
    expectAt(particle, {400, 342});
    EXPECT_NEAR(particle.alpha, 0.75, 1e-5);
    EXPECT_THAT(particle.yScale, testing::AllOf(testing::Gt(0.8F), testing::Lt(1.0F)));

    // Four frames are one whole life, so the particle is expected at the same point again, at the
    // x its removed parent last had.
    parent->remove();
    run(4);
    expectAt(particle, {400, 342});
}

TEST_F(EmitterTest, LateParticlesStartFiveFramesApartAndAOneShotEndsAFrameAfterItsLast) {
    int frame = 0;
    std::vector<int> ends;
    EllipseEmitterOptions options{.imgName = kSpark,
                                  .totalCount = 4,
                                  .startCount = 2,
                                  .minLife = 3,
                                  .maxLife = 3,
                                  .once = true,
                                  .onComplete = [&] { ends.push_back(frame); }};
    const Handle<EllipseEmitter> emitter = emit(options);
    const Node& last = emitter->child(3);
    // The handle is tested before the count goes up, so frame stays at 16, the frame in which the
    // emitter removed itself. The reference to its last child is read up to frame 12 only, while
    // the emitter still lives.
    while (emitter && ++frame < 100) {
        run(1);
        if (frame <= 12) {
            EXPECT_EQ(last.visible, frame == 12) << frame;
        }
    }
    EXPECT_THAT(ends, testing::ElementsAre(5, 5, 10, 15));
    EXPECT_EQ(frame, 16);
}

}  // namespace
}  // namespace brimhold::legacy
