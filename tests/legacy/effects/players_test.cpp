// The two frame players. A film is the pose that shows after each frame, with 0 for none; a letter
// in it is a callback of that frame.

#include <fmt/core.h>

#include "common/widgets/frame_animation.h"
#include "legacy/effects/animation_player.h"
#include "legacy/effects/effect_player.h"
#include "tests/legacy/effects/effects_fixture.h"

namespace brimhold::legacy {
namespace {

using Times = std::vector<Millis>;

constexpr int kPoses = 5;

class PlayersTest : public EffectsFixture {
protected:
    // The callback writes into the same string as the poses. It runs inside the frame, before film
    // adds that frame's pose, so "e4" means the callback came in the frame that ended on pose 4.
    Action noting(char letter) {
        return [this, letter] { film_ += letter; };
    }

    std::string film(const FlipBook& player, int frames) {
        for (int i = 0; i < frames; ++i) {
            run(1);
            film_ += std::to_string(player.pose());
        }
        // Handing the string out also empties it, so the next film starts without old letters.
        return std::exchange(film_, "");
    }

    Handle<AnimationPlayer> animationPlayer(std::map<std::string, NamedAnimation> animations) {
        return field->add<AnimationPlayer>(
            game(),
            AnimationPlayerOptions{
                .img = poseNames("P_W1", kPoses), .type = "system", .fc = std::move(animations)});
    }

    // The pictures get offsets and a scale of 2 on purpose, so that a test can see the player
    // reset both. The player takes the pictures out of the group, which is left empty.
    Handle<EffectPlayer> effectPlayer() {
        const Canvas img = field.group();
        for (int i = 1; i <= kPoses; ++i) {
            img.image(fmt::format("images/effect/fireball_{:03}.PNG", i), {i, i}, {.scale = 2});
        }
        const Handle<EffectPlayer> player = field->add<EffectPlayer>(game(), *img, Blend::Add);
        EXPECT_EQ(img->numChildren(), 0);
        return player;
    }

private:
    std::string film_;
};

TEST_F(PlayersTest, AnAnimationPlayerMakesOnePictureAFrameAndIgnoresPlaysUntilThen) {
    const Handle<AnimationPlayer> player = animationPlayer({{"still", {.startFrame = 3}}});
    // The player begins with one picture and adds one a frame, so four frames complete the five.
    // Until then play returns true, stays on pose 1 and forgets the request.
    for (std::size_t made = 1; made < kPoses; ++made) {
        EXPECT_EQ(player->numChildren(), made);
        EXPECT_TRUE(player->play("still"));
        EXPECT_EQ(film(*player, 1), "1");
    }
    // Once the pictures are complete play returns false, for an unknown name as well, so the
    // result does not tell whether an animation was found. The unknown name leaves pose 3
    // standing.
    EXPECT_FALSE(player->play("still"));
    EXPECT_FALSE(player->play("unknown"));
    EXPECT_EQ(player->pose(), 3);
}

TEST_F(PlayersTest, AnAnimationShowsItsStartAndThenFrameKAfterStepK) {
    // In the first row step 1 ends in the second frame and shows 1, step 2 shows 2, and step 3
    // ends the run, so endImgFrame 4 replaces frame 3. Without endImgFrame the player goes blank,
    // after endDelay if there is one; the end callback does not wait for that delay. No endFrame
    // means the start pose stays and nothing is called, while an endFrame of 0 ends at once.
    const std::pair<NamedAnimation, std::string_view> cases[] = {
        {{.startFrame = 5, .endFrame = 3, .speedFrame = Times{17, 0, 16}, .endImgFrame = 4},
         "512e4444"},
        {{.startFrame = 5, .endFrame = 2, .speedFrame = Times{0, 40}, .fcFrame = 2}, "111fe0000"},
        {{.startFrame = 5, .endFrame = 2, .speedFrame = Times{0, 0}, .endDelay = 50}, "1e222000"},
        {{.startFrame = 4, .endFrame = 3, .speedFrame = 49.0, .fcFrame = 1}, "4f1122e00"},
        {{.startFrame = 2, .speedFrame = 100.0, .fcFrame = 1}, "2222222"},
        {{.startFrame = 2, .endFrame = 0, .speedFrame = 100.0, .endImgFrame = 3}, "e3333333"},
    };
    for (const auto& [animation, wanted] : cases) {
        const Handle<AnimationPlayer> player = animationPlayer({{"1", animation}});
        // The player ignores play until its pictures are complete, so they are finished first.
        run(kPoses);
        player->play("1", noting('f'), noting('e'));
        EXPECT_EQ(film(*player, 7), wanted);
    }
}

TEST_F(PlayersTest, ANewAnimationTakesThePlaceOfTheOldAlsoFromItsEndCallback) {
    const Handle<AnimationPlayer> player =
        animationPlayer({{"short", {.endFrame = 1, .speedFrame = Times{0}, .endDelay = 40}},
                         {"long", {.startFrame = 4, .endFrame = 3, .speedFrame = 300.0}}});
    run(kPoses);
    player->play("short", {}, noting('e'));
    player->play("long");
    EXPECT_EQ(film(*player, 4), "4444");
    // A single number is the time of the whole animation: 300 over three steps is stored back as
    // three times of 100.
    EXPECT_EQ(std::get<Times>(player->options().fc.at("long").speedFrame), Times(3, 100));

    // The end callback starts the next animation while the old one is still finishing. The old
    // one's delayed blanking must not reach the new one.
    player->play("short", {}, [player] { player->play("long"); });
    EXPECT_EQ(film(*player, 5), "44444");

    // After one frame the step of "short" is over and its delay of 40 is running. The five frames
    // that follow outlast that delay, so a leftover timer would show up as a 0.
    player->play("short");
    EXPECT_EQ(film(*player, 1), "1");
    player->play("long");
    EXPECT_EQ(film(*player, 5), "44444") << "the old end frame must not cut in";
}

TEST_F(PlayersTest, AnEffectPlaysItsPassesAndThenItsFinalFrame) {
    const EffectAction action{.startFrame = 2, .startfc = noting('s'), .fc = noting('e')};
    const Times quick{1, 1};
    // The finishing frame counts only with f set: without it the player returns to its start
    // frame, and with f but no finishFrame it goes blank. A missing loop and a loop of -1 both
    // repeat without end and never call 'e'. An endFrame before the startFrame plays nothing and
    // leaves pose 1.
    const std::pair<EffectRun, std::string_view> cases[] = {
        {{.startFrame = 3, .speed = quick, .loop = 2, .finishFrame = 5}, "3s43se3333"},
        {{.startFrame = 3, .speed = quick, .loop = 1, .f = true, .finishFrame = 5}, "3se555555"},
        {{.startFrame = 3, .speed = quick, .loop = 1, .f = true}, "3se000000"},
        {{.speed = quick}, "1s21s21s21"},
        {{.speed = quick, .loop = -1}, "1s21s21s21"},
        {{.startFrame = 2, .endFrame = 4, .speed = 52.0, .loop = 1}, "223s34e22"},
        {{.startFrame = 4, .endFrame = 2, .speed = 52.0, .loop = 1}, "1111111"},
    };
    // The pair is copied, not referenced, because the table is const and the action is filled in
    // here.
    for (auto [effect, wanted] : cases) {
        const Handle<EffectPlayer> player = effectPlayer();
        effect.action = action;
        player->play(effect);
        EXPECT_EQ(film(*player, 7), wanted);
        // The endless effects would otherwise go on adding their 's' to the film of the next case.
        player->remove();
    }
}

TEST_F(PlayersTest, AnEffectStacksItsPicturesAndRemovesItselfEvenWhenToldFalse) {
    const Handle<EffectPlayer> player = effectPlayer();
    const Node& last = player->child(kPoses - 1);
    EXPECT_EQ(last.name, "fireball_005");
    EXPECT_EQ(last.position(), Point());
    EXPECT_EQ(last.xScale, 1);
    EXPECT_EQ(last.blend, Blend::Add);

    // The second play replaces this one before a frame has passed, so its '?' must not turn up in
    // the film.
    player->play({.speed = Times{1}, .loop = 1, .action = {.fc = noting('?')}});
    // The mere presence of remove makes the player go at the end, whatever its value. The effects
    // of the test before leave it out, and their players stay.
    player->play({.speed = Times{40}, .loop = 1, .action = {.remove = false}});
    EXPECT_EQ(film(*player, 2), "11");
    run(1);
    EXPECT_FALSE(player);
}

}  // namespace
}  // namespace brimhold::legacy
