/*
 * Plays ranges of poses on one figure and compares a film of them, one digit per frame, with the
 * film expected. Each engine step moves the clock and may run callbacks, whose marks land in the
 * same string, so one comparison covers the poses, their times and the order of the callbacks.
 */
#include "common/widgets/frame_animation.h"

#include <gmock/gmock.h>

#include "tests/combat/battle_client.h"

namespace brimhold::combat {
namespace {

class FrameAnimationTest : public testing::Test {
protected:
    // The pose of each frame as one digit, followed by what the callbacks write.
    std::string watch(int frames) {
        film.clear();
        // A figure that removes itself empties the handle, which ends the loop before its pose is
        // read again.
        for (int i = 0; i < frames && figure; ++i) {
            film += std::to_string(figure->pose());
            client.engine().step();
        }
        return film;
    }

    Action writes(char mark) {
        return [this, mark] { film += mark; };
    }

    BattleClient client;
    Handle<FrameAnimation> figure = client.engine().stage.add<FrameAnimation>(
        client.game(),
        FrameAnimationOptions{.img = poseNames(client.specs().specUnitInfo().front().s_img, 6)});
    std::string film;
};

TEST_F(FrameAnimationTest, RangesKeepTheirTimesAndLoops) {
    const struct {
        PlayOptions options;
        std::string film;
    } cases[] = {
        // A pose ends only when the clock exceeds its time.
        {{.endFrame = 3, .speedFrame = {10, 50, 49}, .endImgFrame = 6}, "1222233366"},
        // A total is shared by all poses from the first, whichever starts: 72 ms each.
        {{.speed = 1.4, .startFrame = 3, .endFrame = 4, .speedFrame = {400}}, "333334444400"},
        {{.loop = kEndless, .endFrame = 4}, "1234234234"},
        {{.loop = 2, .startFrame = 3, .endFrame = 4, .endImgFrame = 5}, "34123455"},
        {{.endFrame = 4, .speedFrame = {10, 20}, .endImgFrame = 1}, "122334411"},
        {{.loop = kEndless, .startFrame = 2, .endFrame = 2, .endImgFrame = 2}, "2222"},
        {{.startFrame = 5}, "555"},
        {{.startFrame = 9}, "000"},
    };
    for (const auto& c : cases) {
        // Each range cuts off the one before, even an endless one.
        figure->play(c.options);
        EXPECT_EQ(watch(static_cast<int>(c.film.size())), c.film);
    }
}

TEST_F(FrameAnimationTest, CallbacksComeAfterTheirPoseUnlessAnotherRangeCutsIn) {
    PlayOptions strike{
        .endFrame = 4, .endImgFrame = 1, .fcFrame = 2, .fc = writes('!'), .endFc = writes('.')};
    figure->play(strike);
    // The callback's frame counts from 0, so 2 is the third pose and the mark follows the 3. The
    // end mark comes only after the closing pose has been shown for a frame.
    EXPECT_EQ(watch(7), "123!41.11");

    figure->play(strike);
    watch(1);
    figure->play({.startFrame = 5});
    EXPECT_EQ(watch(4), "5555");

    strike.remove = true;
    figure->play(strike);
    EXPECT_EQ(watch(9), "123!41.");
    EXPECT_FALSE(figure);
}

}  // namespace
}  // namespace brimhold::combat
