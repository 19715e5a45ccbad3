#include <cmath>

#include "tests/content/workshop_fixture.h"
#include "tools/content/sound/notation.h"
#include "tools/content/sound/score.h"

namespace brimhold::content {
namespace {

TEST(Notation, ChordsAreInvertedToStayCloseTogether) {
    const Staff staff{
        .secondsPerBeat = 0.5, .beatsPerBar = 2, .chords = {"F/C", "Am"}, .lowest = "G3"};
    const auto notes = readNotes("0:0.5 3:1.5 |", staff, 0, 4);

    ASSERT_EQ(notes.size(), 4U);
    EXPECT_NEAR(notes[0].from, 261.63, 0.01);  // C4, the bass
    EXPECT_NEAR(notes[1].from, 349.23, 0.01);  // F4, above A3 and C4
    EXPECT_NEAR(notes[2].from, 220.00, 0.01);  // A3
    EXPECT_NEAR(notes[3].from, 329.63, 0.01);  // E4, above A3 and C4
    EXPECT_DOUBLE_EQ(notes[3].start, 1.25);
    EXPECT_THROW(readNotes("C4:1 D4:0.5 |", staff), std::runtime_error);
    EXPECT_THROW(readNotes("H4", staff), std::runtime_error);
    // Held over both bars: C4 stands in either chord, F4 only in the first.
    EXPECT_EQ(readNotes("2:4", staff).size(), 1U);
    EXPECT_THROW(readNotes("3:4", staff), std::runtime_error);
}

using SoundTest = WorkshopTest;

TEST_F(SoundTest, ATrackHasItsLevelAndLoopsWithoutAClick) {
    write("content/sound/instruments.tsv",
          "name, partials, saws, noise, attack, decay, sustain, release, lowpass, bandpass, "
          "resonance, formants, vibrato, drop\npad, 1:1, -, -, 0.1, 1, 1, 0.7\n");
    write("content/sound/effects.tsv", "file, level, reverb, parts\n");
    write("content/sound/tracks.tsv",
          "file, tempo, beats, loop, level, reverb, chords\ntune, 120, 4, 1, -26, 0.3, C G\n");
    write("content/sound/parts.tsv",
          "track, instrument, gain, pan, lowest, bars, notes\ntune, pad, 1, 0, G3, 1-2, 1:4 |\n");

    const Audio audio = readScores(workshop_).at(0).render();
    ASSERT_EQ(audio.size(), samplesIn(4));
    double energy = 0;
    for (const Sample& sample : audio) {
        energy += (sample.left * sample.left + sample.right * sample.right) / 2;
    }
    EXPECT_NEAR(10 * std::log10(energy / audio.size()), -26 + kMasterLevel, 2);
    // The last note rings on into the start, at the slope that it had.
    const float slope = audio.back().left - audio[audio.size() - 2].left;
    EXPECT_NE(audio.front().left, 0);
    EXPECT_NEAR(audio.front().left, audio.back().left + slope, 1e-3);
}

}  // namespace
}  // namespace brimhold::content
