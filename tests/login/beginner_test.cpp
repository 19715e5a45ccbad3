/*
 * Takes a new account from the start button through the movie and the choice of a name to the
 * base. The movie must first be downloaded, so its requests are spoiled to try retries, refusals
 * and broken files. Names pass the client's own checks, then a question to confirm them, and only
 * then the server. The replay tests use a logged-in player instead, who sees the same movie from
 * within the game.
 */
#include "data/player_data.h"
#include "engine/display/image.h"
#include "shell/env.h"
#include "shell/lifecycle/lifecycle.h"
#include "shell/navigation/navigation.h"
#include "shell/net/session.h"
#include "shell/routes/login.h"
#include "standin/context.h"
#include "standin/game/computer_players.h"
#include "tests/login/login_test.h"
#include "texts/intro_clip.h"
#include "texts/intro_register.h"

namespace brimhold::login {
namespace {

using standin::Spoil;

namespace clip = text::intro_clip;
namespace words = text::intro_register;

constexpr const char* kMoviePath = "/images_en/bin/introClip1.mp4";
constexpr const char* kRegisterPath = "/game/login/settingPersonal";

class BeginnerTest : public LoginFixture {
protected:
    void SetUp() override { start({.account = standin::AccountKind::New}); }

    // Declines the download, which leads straight to the page where the name is chosen.
    void reachTheNickname() {
        pressStart();
        answer(clip::kAskDownload, "button_cancel");
        driver().waitPage("introRegister");
    }

    // Replaces the field's text, and presses Enter.
    void offer(const std::string& name) {
        // Backspace deletes to the left, so the cursor goes to the end first. The field holds 12
        // letters, and 20 presses empty it from any state.
        engine().input.press(EditKey::End);
        for (int letter = 0; letter < 20; ++letter) {
            engine().input.press(EditKey::Backspace);
        }
        driver().type(name + "\n");
    }

    void confirm(const std::string& name) {
        // The question shows the name in brackets. Waiting for it makes sure that OK answers this
        // name and not an earlier message.
        offer(name);
        play("wait text \"[ " + name + " ]\"\ntap button_ok");
    }

    // Gives a name that is surely in use, for a clash or as a recommender.
    std::string otherPlayer() {
        std::string name;
        server().withAccount([&](standin::Context& c) { name = computerPlayers(c)[0].p_username; });
        return name;
    }
};

TEST_F(BeginnerTest, TheMovieIsAskedForAgainUntilItArrives) {
    // Five broken downloads use up one round of attempts. OK after the failure begins a new round,
    // whose first file arrives whole.
    server().spoil(kMoviePath, Spoil::HalfFile, 5);
    pressStart();
    answer(clip::kAskDownload);
    // The movie is fetched before the player has an id.
    EXPECT_FALSE(game().session.p_idx);
    waitFor(clip::kDownloadFailed);
    EXPECT_EQ(server().requestCount(kMoviePath), 5);
    play("tap button_ok\nwait node movie\nsuspend 90000\nwait page introRegister");
    EXPECT_EQ(game().lifecycle.absence, Absence::Reminds);
}

TEST_F(BeginnerTest, AMovieThatKeepsBreakingOffCanBeDeclined) {
    server().spoil(kMoviePath, Spoil::HalfFile, 5);
    pressStart();
    answer(clip::kAskDownload);
    answer(clip::kDownloadFailed, "button_cancel");
    driver().waitPage("introRegister");
}

TEST_F(BeginnerTest, TheMovieIsShownInItsOwnShape) {
    pressStart();
    answer(clip::kAskDownload);
    driver().waitNode("movie");
    const auto& movie = dynamic_cast<const Image&>(*driver().find("movie"));
    const Size picture = movie.texture()->size();
    // Compares proportions instead of sizes, since the movie may be scaled to the screen.
    EXPECT_FLOAT_EQ(movie.width() / movie.height(), picture.width / picture.height);
}

TEST_F(BeginnerTest, AnErrorPageIsNotPlayed) {
    // The download itself succeeds here but brings a page instead of a film, so the complaint
    // comes from playback.
    server().spoil(kMoviePath, Spoil::ErrorPage);
    pressStart();
    answer(clip::kAskDownload);
    answer(clip::kPlaybackError);
    driver().waitPage("introRegister");
}

TEST_F(BeginnerTest, ATapEndsAMovieOnlyWhereThatIsAllowed) {
    pressStart();
    answer(clip::kAskDownload);
    // A tap in the middle of this movie must do nothing. The second route allows it, and the same
    // tap then ends the movie.
    play("wait node movie\ntap 480 320");
    EXPECT_EQ(driver().page(), "introClip");

    game().navigation.gotoS(
        route::IntroClip{.enableTouchCancel = true, .movieName = "introClip2.mp4"});
    answer(clip::kAskDownload);
    play("wait node movie\ntap 480 320");
    EXPECT_EQ(driver().page(), "introRegister");
}

using ReplayTest = LoginFixture;

TEST_F(ReplayTest, EveryWayOutOfAReplayEndsItForGood) {
    const auto replay = [this] {
        // fromStrongHold sends the player back to the strong hold instead of on to the
        // registration.
        game().navigation.gotoS(
            route::IntroClip{.fromStrongHold = true, .enableTouchCancel = true});
        answer(clip::kAskDownload);
    };
    login();
    driver().open("strongHoldBase");
    replay();
    play("wait node movie\ntap 480 320\nwait page strongHoldBase");

    server().spoil(kMoviePath, Spoil::HalfFile, 2);
    replay();
    // Back is pressed while the download is still failing. After ten more seconds the count, which
    // covers both replays, must still be 2: no further attempt was made behind the base page.
    play("wait 100\nback\nwait page base\nwait 10000");
    EXPECT_EQ(server().requestCount(kMoviePath), 2);
}

TEST_F(BeginnerTest, EveryRefusedNameGivesTheFieldBack) {
    reachTheNickname();
    play("back\nwait node exit_popup\nback\nwait no node exit_popup");
    offer("");
    answer(words::kEnterName);
    offer("Sir Kay");
    answer(words::kHasSpace);
    // Thirteen letters are typed and the field keeps twelve, so the question ends with l.
    offer("Abcdefghijklm");
    play("wait text \"[ Abcdefghijkl ]\"\ntap button_cancel");
    confirm("Bastard7");
    answer(words::kBannedWord);
    // Up to here each name was stopped by the client.
    EXPECT_EQ(server().requestCount(kRegisterPath), 0);

    confirm(otherPlayer());
    play("wait text \"taken\"\ntap button_ok");
    server().spoil(kRegisterPath, Spoil::ErrorPage);
    // These characters have a meaning in form data and format strings. The name must reach the
    // server and come back unchanged.
    confirm("A&b+%s");
    answer(words::kRegisterFailed);
    // Register is tapped without typing again, so the field must still hold the name after the
    // failure.
    play("tap register\ntap button_ok\nwait text \"[A&b+%s], welcome\"\ntap button_ok");
    play("wait node recommender\nback\nwait page base");
    EXPECT_EQ(game().data.player->p_username, "A&b+%s");
}

TEST_F(BeginnerTest, AnUnknownRecommenderCanBeCorrected) {
    reachTheNickname();
    confirm("Mira");
    answer(words::kMemberResult1);
    play("wait node recommender\ntype \"Nobody\"\ntap recommend\ntap button_ok");
    // The field is cleared before the new name is typed, otherwise it would be added to the
    // unknown one.
    offer(otherPlayer());
    play("tap button_ok\nwait page base");
    EXPECT_EQ(game().data.player->mailCount, 2);
}

TEST_F(BeginnerTest, TheWindowsSimulatorSkipsTheMovieAndTheName) {
    // Starts anew over the fixture's own start, because the platform has to be set before the
    // client runs.
    start({.account = standin::AccountKind::New, .editSettings = [](Settings& settings) {
               settings.simulator = true;
               settings.platform = "Win";
           }});
    pressStart();
    answer(clip::kAskDownload);
    answer(clip::kNoVideo);
    // No name is typed: the client registers one of its own that begins with W: and marks the
    // request with is_win_simul.
    play("wait text \"[W:\"");
    EXPECT_THAT(server().lastRequest(kRegisterPath), testing::HasSubstr("&is_win_simul=1&"));
    EXPECT_EQ(game().env.sessionTime, 1);
}

}  // namespace
}  // namespace brimhold::login
