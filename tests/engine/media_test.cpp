#include <gmock/gmock.h>

#include <cstdlib>
#include <thread>

#include "core/storage/files.h"
#include "engine/audio/media_decoder.h"
#include "engine/audio/sound_stream.h"
#include "engine/engine.h"
#include "engine/video/picture_stream.h"
#include "engine/video/video.h"

namespace brimhold {
namespace {

const std::filesystem::path kMedia = BRIMHOLD_TEST_MEDIA;
// A mono tone at half the mixer's rate.
const std::filesystem::path kTone = kMedia / "half_second.ogg";
// One second with sound, at ten pictures a second; its width is no multiple of 16.
const std::filesystem::path kMovie = kMedia / "red_then_blue.mp4";

// Plays a stream to its end, and gives its loudest sample.
int drain(SoundStream& stream) {
    int peak = 0;
    while (stream.playing()) {
        std::vector<std::int16_t> samples(512);
        stream.mixInto(samples);
        peak = std::max<int>(peak, std::ranges::max(samples));
    }
    return peak;
}

TEST(SoundStream, PlaysItsLoopsAtItsVolume) {
    SoundStream stream(MediaDecoder::open(kTone, MediaDecoder::Track::Sound));
    stream.play(0);
    const int full = drain(stream);
    EXPECT_GT(full, 1000);
    EXPECT_NEAR(stream.position().value(), 500, 15);

    stream.setVolume(0.5);
    stream.play(2);
    EXPECT_NEAR(drain(stream), full / 2, full / 20);
    EXPECT_NEAR(stream.position().value(), 1500, 45);
}

TEST(Audio, PlaysSeveralTracksAtOnceAndReportsDamagedFiles) {
    ::setenv("SDL_AUDIODRIVER", "dummy", 1);
    const files::ScratchFolder folder;
    files::write(folder.path() / "damaged.ogg", "<html>");
    MissingContent missing;
    Audio audio(missing);
    audio.open();

    Music first = audio.loadMusic(kTone);
    Music second = audio.loadMusic(kMovie);
    first.play();
    second.play();
    audio.playEffect(kTone);
    for (int i = 0; i < 5000 && second.position() == 0; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_GT(first.position(), 0);
    EXPECT_GT(second.position(), 0);
    EXPECT_TRUE(missing.entries().empty());

    audio.playEffect(folder.path() / "damaged.ogg");
    audio.loadMusic(folder.path() / "absent.ogg").play();
    EXPECT_EQ(missing.entries().size(), 2U);
}

TEST(Audio, IsSilentWithoutADevice) {
    ::setenv("SDL_AUDIODRIVER", "none-such", 1);
    MissingContent missing;
    Audio audio(missing);
    audio.open();
    audio.playEffect(kTone);
    Music music = audio.loadMusic(kTone);
    music.play();
    EXPECT_TRUE(music.playing());
    EXPECT_TRUE(missing.entries().empty());
}

TEST(PictureStream, GivesThePictureThatIsDue) {
    const auto stream = PictureStream::open(kMovie);
    Pixels pixels = stream->blankPicture();
    for (const auto& [time, channel] : {std::pair{450, 0}, {500, 2}}) {
        ASSERT_TRUE(stream->advanceTo(time));
        stream->copyTo(pixels);
        EXPECT_GT(pixels.at(pixels.width - 1, pixels.height - 1)[channel], 200) << time;
    }
    EXPECT_FALSE(stream->advanceTo(550));
}

class VideoTest : public testing::Test {
protected:
    Handle<Video> play(const std::filesystem::path& file) {
        const auto video = engine_.stage.add<Video>(
            engine_, VideoOptions{.file = file,
                                  .size = {960, 540},
                                  .onEnded = [this] { events_ += "ended"; },
                                  .onError = [this](const std::string&) { events_ += "error"; }});
        video->play();
        return video;
    }

    void step(int frames) {
        for (int i = 0; i < frames; ++i) {
            engine_.step();
        }
    }

    Engine engine_;
    std::string events_;
};

TEST_F(VideoTest, EndsOnceAfterItsLengthWithoutThePause) {
    const auto video = play(kMovie);
    step(30);
    video->pause();
    step(100);
    video->play();
    step(28);
    EXPECT_EQ(events_, "");
    step(4);
    EXPECT_EQ(events_, "ended");
    video->play();
    step(100);
    EXPECT_EQ(events_, "ended");
}

TEST_F(VideoTest, ARemovedOneSaysNothingAndADamagedOneSaysSoLater) {
    play(kMovie).remove();
    const files::ScratchFolder folder;
    files::write(folder.path() / "half.mp4", files::read(kMovie).value().substr(0, 1000));
    play(folder.path() / "half.mp4");
    EXPECT_EQ(events_, "");
    step(100);
    EXPECT_EQ(events_, "error");
    EXPECT_EQ(engine_.missing.entries().size(), 1U);
}

}  // namespace
}  // namespace brimhold
