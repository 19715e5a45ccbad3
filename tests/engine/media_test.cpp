/*
 * Checks the playback of sound and video, mostly with two short files. A sound stream is pulled by
 * hand, while `Audio` mixes in the background, so its tests wait in real time. SDL takes its
 * driver from an environment variable, which has to be set before `open`; the disk driver writes
 * the mix to a file, and the samples read back show what was heard. Videos run on engine steps,
 * and their fixture gathers the callbacks in a string.
 */
#include <gmock/gmock.h>

#include <cstdlib>
#include <cstring>
#include <thread>

#include "core/storage/files.h"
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
    // Each round gets a fresh buffer of zeros, so the peak comes from the stream alone. The loop
    // ends only when the stream does, so an endless one must not be passed in.
    int peak = 0;
    while (stream.playing()) {
        std::vector<std::int16_t> samples(512);
        stream.mixInto(samples);
        peak = std::max<int>(peak, std::ranges::max(samples));
    }
    return peak;
}

TEST(SoundStream, PlaysItsLoopsAtItsVolume) {
    SoundStream stream(SoundReader::open(kTone));
    stream.play(0);
    const int full = drain(stream);
    EXPECT_GT(full, 1000);
    EXPECT_NEAR(stream.position().value(), 500, 15);

    stream.setVolume(0.5);
    // The argument counts the repeats after the first pass, so 2 plays the half second three times
    // and the position ends at 1500.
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

    const auto first = audio.loadMusic(kTone);
    const auto second = audio.loadMusic(kMovie);
    first->play(0);
    second->play(0);
    audio.playEffect(kTone);
    // The mixer runs on its own thread, so this waits up to 5000 rounds of a millisecond and goes
    // on as soon as the second track has moved.
    for (int i = 0; i < 5000 && second->position() == 0; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_GT(first->position(), 0);
    EXPECT_GT(second->position(), 0);
    EXPECT_TRUE(missing.entries().empty());

    audio.playEffect(folder.path() / "damaged.ogg");
    audio.loadMusic(folder.path() / "absent.ogg")->play(0);
    EXPECT_EQ(missing.entries().size(), 2U);
}

// What reaches the device while `play` runs and for a moment after it.
std::vector<std::int16_t> record(const std::function<void(Audio&)>& play) {
    const files::ScratchFolder folder;
    const auto file = folder.path() / "recording";
    ::setenv("SDL_AUDIODRIVER", "disk", 1);
    ::setenv("SDL_DISKAUDIOFILE", file.c_str(), 1);
    {
        // `audio` has to be destroyed before the file is read, or the end of the recording could
        // still be missing.
        MissingContent missing;
        Audio audio(missing);
        audio.open();
        play(audio);
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
    }
    const std::string bytes = files::read(file).value();
    std::vector<std::int16_t> samples(bytes.size() / sizeof(std::int16_t));
    std::memcpy(samples.data(), bytes.data(), samples.size() * sizeof(std::int16_t));
    return samples;
}

// The largest step from one sample to the next of the same channel.
int steepest(std::span<const std::int16_t> samples) {
    int steepest = 0;
    // Channels are interleaved, so the neighbour in time is `kSoundChannels` places back: in
    // stereo, sample 2 is compared with sample 0.
    for (std::size_t i = kSoundChannels; i < samples.size(); ++i) {
        steepest = std::max(steepest, std::abs(samples[i] - samples[i - kSoundChannels]));
    }
    return steepest;
}

TEST(Audio, AVolleyOfOneEffectIsNoLouderThanOne) {
    const auto loudest = [](int copies) {
        return std::ranges::max(record([copies](Audio& audio) {
            for (int i = 0; i < copies; ++i) {
                audio.playEffect(kTone);
            }
        }));
    };
    const int one = loudest(1);
    EXPECT_GT(one, 1000);
    // A busy machine may take longer than a volley lasts, and play a second one.
    EXPECT_LT(loudest(20), 2.5 * one);
}

TEST(Audio, AnEffectBeginsAgainWithAnotherTakeUnlessItIsToBeHeardOut) {
    // 16 bits, 44,100 Hz, stereo. Two equal bytes make a sample, and all samples are alike.
    const std::string header(
        "RIFF\xff\xff\xff\xffWAVEfmt \x10\0\0\0\1\0\2\0\x44\xac\0\0\x10\xb1\2\0\4\0\x10\0"
        "data\xff\xff\xff\xff",
        44);
    const files::ScratchFolder folder;
    // 100,000 bytes are 25,000 stereo samples or about 0.57 seconds, so the first take still
    // sounds when the second call comes after 60 milliseconds.
    files::write(folder.path() / "blow.ogg", header + std::string(100'000, '\x04'));
    files::write(folder.path() / "blow.take2.ogg", header + std::string(100'000, '\x08'));
    const auto loudest = [&folder](bool heardOut) {
        return std::ranges::max(record([&](Audio& audio) {
            audio.playEffect(folder.path() / "blow.ogg", heardOut);
            std::this_thread::sleep_for(std::chrono::milliseconds(60));
            audio.playEffect(folder.path() / "blow.ogg", heardOut);
        }));
    };
    // The exact sum shows that both takes sounded together, whichever came first. With `heardOut`
    // the second call adds nothing, and the peak is that of one take.
    EXPECT_EQ(loudest(false), 0x0404 + 0x0808);
    EXPECT_LE(loudest(true), 0x0808);
}

TEST(Audio, AStoppedTrackFadesOutInsteadOfClicking) {
    const auto samples = record([](Audio& audio) {
        // `music` goes out of scope at the end of this function with most of the tone still to
        // come, and that is the stop under test.
        const auto music = audio.loadMusic(kTone);
        music->play(0);
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
    });
    EXPECT_GT(std::ranges::max(samples), 1000);
    // The tone's own steps reach 221; cut off at full level, it would end with one of up to 3000.
    EXPECT_LT(steepest(samples), 300);
}

TEST(Audio, IsSilentWithoutADevice) {
    ::setenv("SDL_AUDIODRIVER", "none-such", 1);
    MissingContent missing;
    Audio audio(missing);
    audio.open();
    audio.playEffect(kTone);
    const auto music = audio.loadMusic(kTone);
    music->play(0);
    EXPECT_TRUE(music->playing());
    EXPECT_TRUE(missing.entries().empty());
}

TEST(PictureStream, GivesThePictureThatIsDue) {
    const auto stream = PictureStream::open(kMovie);
    Pixels pixels = stream->blankPicture();
    // At ten pictures a second a new one is due every 100 milliseconds: at 450 the last red one
    // (channel 0), at 500 the first blue one (channel 2), and at 550 still the same, hence no
    // advance.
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

// Steps spent in the pause do not count: 30 + 28 = 58 played steps fall just short of the movie's
// one second, and 4 more pass it. Playing it again afterwards brings no second event.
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
    // The error arrives in a later step and not from inside `play`, so the events are still empty
    // right after this call.
    play(folder.path() / "half.mp4");
    EXPECT_EQ(events_, "");
    step(100);
    EXPECT_EQ(events_, "error");
    EXPECT_EQ(engine_.missing.entries().size(), 1U);
}

}  // namespace
}  // namespace brimhold
