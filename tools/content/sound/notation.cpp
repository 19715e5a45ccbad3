/*
 * Turns text notation into timed notes with frequencies. readNotes splits the text into words and
 * feeds them to a Reader, which moves a beat counter along and collects notes; hertz settles their
 * pitch, from a written name or from a number counted in the chord of the current bar. Bars are
 * counted from beat 0, not from firstBeat. Bad input ends in a std::runtime_error.
 */
#include "tools/content/sound/notation.h"

#include <fmt/core.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <stdexcept>

#include "tools/content/base/strings.h"

namespace brimhold::content {
namespace {

constexpr double kTolerance = 0.02;  // of a beat: three times 0.333 fill one
constexpr double kLouder = 1.4;
constexpr double kSofter = 0.55;

double numberIn(const std::string& text) {
    const auto number = parseNumber(text);
    if (!number || *number <= 0) {
        throw std::runtime_error(fmt::format("expected a number above 0, not \"{}\"", text));
    }
    return *number;
}

// Takes "C", "F#" or "Bb" off the front and gives its semitones above C.
int takeLetter(std::string& name) {
    // A letter's place in this string is its semitone: C 0, E 4, F 5, B 11.
    constexpr std::string_view kLetters = "C D EF G A B";
    const auto letter = name.empty() ? kLetters.npos : kLetters.find(name.front());
    if (letter == kLetters.npos) {
        throw std::runtime_error(fmt::format("\"{}\" is not a note", name));
    }
    // name[1] is the terminating zero if the letter stands alone. "Bb" gives 11 - 1 = 10, and "Cb"
    // gives -1.
    const int shift = name[1] == '#' ? 1 : name[1] == 'b' ? -1 : 0;
    name.erase(0, shift == 0 ? 1 : 2);
    return static_cast<int>(letter) + shift;
}

// Semitones above C0, of "F#3".
int pitchOf(std::string name) {
    const int letter = takeLetter(name);
    // "F#3" is 6 + 36 = 42. numberIn refuses 0, so octaves start at 1.
    return letter + 12 * static_cast<int>(numberIn(name));
}

// "Bb", "F#m7" or, on another bass than its root, "C/E".
class Chord {
public:
    explicit Chord(const std::string& name) {
        // Without a slash both halves are the whole name, which makes the root the bass.
        const auto halves = explode("/", name);
        std::string kind = halves.front();
        std::string bass = halves.back();
        const int root = takeLetter(kind);
        bass_ = {takeLetter(bass)};
        const auto found = std::ranges::find(kKinds, kind, &Kind::name);
        if (found == std::end(kKinds)) {
            throw std::runtime_error(fmt::format("\"{}\" is not a chord", name));
        }
        for (const int step : found->steps) {
            notes_.push_back(root + step);
        }
    }

    // Counting from a fixed note keeps neighbouring chords close together, in any inversion.
    int pitch(int number, int lowest) const {
        // Walks up from `lowest` to the chord tone of that number, counting from 1; 0 asks for the
        // first bass tone. For C from 43 (G3), 1 is 43, 2 is 48 and 3 is 52, while 1 in F is 45.
        const std::vector<int>& notes = number == 0 ? bass_ : notes_;
        int pitch = lowest - 1;
        for (int left = std::max(number, 1); left > 0;) {
            ++pitch;
            left -= std::ranges::any_of(notes, [&](int note) { return (pitch - note) % 12 == 0; });
        }
        return pitch;
    }

private:
    struct Kind {
        std::string_view name;
        std::vector<int> steps;  // semitones above the root
    };
    static inline const std::array<Kind, 7> kKinds{{
        {"", {0, 4, 7}},
        {"m", {0, 3, 7}},
        {"7", {0, 4, 7, 10}},
        {"m7", {0, 3, 7, 10}},
        {"maj7", {0, 4, 7, 11}},
        {"sus", {0, 5, 7}},
        {"dim", {0, 3, 6}},
    }};

    std::vector<int> notes_;
    std::vector<int> bass_;
};

int pitchInChord(int number, const Staff& staff, double beat) {
    // Beat 5 at 4 beats per bar gives index 1, the second chord. Chord names are parsed here, so a
    // wrong one is noticed when a numbered note needs it.
    const auto bar = static_cast<std::size_t>(beat / staff.beatsPerBar);
    if (bar >= staff.chords.size()) {
        throw std::runtime_error(fmt::format("bar {} has no chord", bar + 1));
    }
    return Chord(staff.chords[bar]).pitch(number, pitchOf(staff.lowest));
}

double hertz(const std::string& name, const Staff& staff, double beat, double beats) {
    // A4 in the count of pitchOf: 9 + 48.
    constexpr int kConcertA = 57;
    int pitch = 0;
    if (const auto number = parseNumber(name)) {
        const int counted = static_cast<int>(*number);
        // Both ends are moved inwards by the tolerance, so a note from beat 2 to 4 is tested at
        // 3.98, still in its own bar. A note may cross a bar line if its number means the same
        // pitch there.
        const double end = beat + beats - kTolerance;
        pitch = pitchInChord(counted, staff, beat + kTolerance);
        if (pitchInChord(counted, staff, end) != pitch) {
            throw std::runtime_error(fmt::format("a note is held into the other chord of bar {}",
                                                 std::floor(end / staff.beatsPerBar) + 1));
        }
    } else {
        pitch = pitchOf(name);
    }
    return 440 * std::exp2((pitch - kConcertA) / 12.0);
}

class Reader {
public:
    Reader(const Staff& staff, double firstBeat, double endBeat)
        : staff_(staff), beat_(firstBeat), endBeat_(endBeat) {}

    bool finished() const { return endBeat_ > 0 && beat_ > endBeat_ - kTolerance; }
    double beat() const { return beat_; }
    const std::vector<Note>& notes() const { return notes_; }

    void read(std::string word) {
        if (word == "|") {
            endBar();
            return;
        }
        const double gain = std::erase(word, '!') > 0   ? kLouder
                            : std::erase(word, '?') > 0 ? kSofter
                                                        : 1;
        const auto repeat = explode("x", word);
        const auto length = explode(":", repeat.front());
        // A length stays in force for later words: in "C4:2 D4" both notes last 2 beats.
        beats_ = length.size() > 1 ? numberIn(length.back()) : beats_;
        // Stops at the end beat even within a repeat, though the last note may ring on past it.
        for (double left = repeat.size() > 1 ? numberIn(repeat.back()) : 1; left > 0 && !finished();
             --left) {
            if (length.front() != "r") {
                addNotes(length.front(), gain);
            }
            beat_ += beats_;
        }
    }

private:
    void endBar() {
        // Snaps to the nearest bar line so that rounding does not build up: at 4 beats per bar,
        // 3.999 becomes 4.
        const double bars = std::round(beat_ / staff_.beatsPerBar);
        const double over = beat_ - bars * staff_.beatsPerBar;
        if (std::abs(over) > kTolerance) {
            throw std::runtime_error(fmt::format("bar {} is off by {:.2f} beats", bars, over));
        }
        beat_ -= over;
    }

    void addNotes(const std::string& names, double gain) {
        // Notes joined by "+" share a start, as read moves beat_ on afterwards. "C4>E4" glides;
        // without ">" both ends are the same pitch.
        for (const std::string& name : explode("+", names)) {
            const auto glide = explode(">", name);
            notes_.push_back({.start = beat_ * staff_.secondsPerBeat,
                              .length = beats_ * staff_.secondsPerBeat,
                              .from = hertz(glide.front(), staff_, beat_, beats_),
                              .to = hertz(glide.back(), staff_, beat_, beats_),
                              .gain = gain});
        }
    }

    const Staff& staff_;
    double beat_;
    double endBeat_;
    double beats_ = 1;
    std::vector<Note> notes_;
};

}  // namespace

std::vector<Note> readNotes(std::string_view text, const Staff& staff, double firstBeat,
                            double endBeat) {
    Reader reader(staff, firstBeat, endBeat);
    do {
        const double before = reader.beat();
        for (const std::string& word : words(text)) {
            reader.read(word);
        }
        // A pass that does not move the beat would repeat forever, so it fails. Rests count as
        // progress.
        if (reader.beat() <= before + kTolerance / 10) {
            throw std::runtime_error("there are no notes");
        }
    } while (endBeat > 0 && !reader.finished());
    return reader.notes();
}

}  // namespace brimhold::content
