// How the sound tables write notes. Between spaces stand:
//
//   C4  F#3  Bb5   a note              C4+E4+G4   several at once
//   r              a rest              C4>G4      a glide
//   C4:0.5         its length in beats, which holds for the following notes too
//   C4:0.5x4       four of them        C4!  C4?   a louder and a softer one
//   1  2  3        the notes of the bar's chord, counted from the part's lowest note upwards
//   0              the chord's bass, in the octave above that note
//                  None of these may be held into a chord where it would be another note.
//   |              the end of a bar, which is checked
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "tools/content/sound/instrument.h"

namespace brimhold::content {

struct Staff {
    double secondsPerBeat = 1;
    double beatsPerBar = 4;
    std::vector<std::string> chords;  // one for each bar: "D", "F#m7", "Bb/D"
    std::string lowest;               // "G3"
};

// Starts at `firstBeat` and repeats the notes until `endBeat`; when that is 0 they are played once.
std::vector<Note> readNotes(std::string_view text, const Staff& staff, double firstBeat = 0,
                            double endBeat = 0);

}  // namespace brimhold::content
