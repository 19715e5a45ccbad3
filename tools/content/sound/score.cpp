/*
 * Turns the rows of the sound tables into scores, and scores into audio. readScores reads tracks,
 * parts and effects through a ScoreReader, which looks up the instruments, reads the notation and
 * gathers the cells that shape a score in its key. soundJobs then pairs the digest of that key
 * with a call that renders the score and writes it. The key has to be complete before soundJobs
 * runs, because the digest is taken there.
 */
#include "tools/content/sound/score.h"

#include <fmt/core.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <random>

#include "tools/content/base/ranges.h"
#include "tools/content/base/strings.h"
#include "tools/content/sound/notation.h"

namespace brimhold::content {
namespace {

// Seconds. The ear judges an effect by its loudest moment, and music by a phrase.
constexpr double kEffectWindow = 0.1;
constexpr double kTrackWindow = 3;

// The tab after each cell keeps neighbours apart: "ab", "c" and "a", "bc" give different keys.
std::string cellsOf(const Row& row) {
    std::string cells;
    for (const std::string& column : row.columns()) {
        cells += row.text(column) + "\t";
    }
    return cells;
}

// What one part is asked to play. An effect leaves the beats at 0, so its notes are played once
// from the start.
struct Playing {
    std::string instrument;
    std::string notes;
    double gain = 1;
    double lastGain = 1;  // a part may swell or fade from the one to the other
    double pan = 0;
    double firstBeat = 0;
    double endBeat = 0;
};

// Text that is no number becomes 0, which the callers' checks then refuse: a gain must lie above 0
// and a bar must be at least 1.
double numberOr0(std::string_view text) {
    return parseNumber(text).value_or(0);
}

// Nobody plays like a clock: the beats are stressed, and no two notes are quite alike.
void humanise(std::vector<Note>& notes, const Staff& staff, std::uint32_t seed) {
    // A note off the beat keeps 0.88 of its gain and then loses up to 12% more, so it ends between
    // about 0.77 and 0.88.
    constexpr double kOffBeat = 0.88;
    constexpr double kUneven = 0.12;
    constexpr double kLatest = 0.012;  // seconds
    // The same seed gives the same sequence, so unchanged tables give the same performance on each
    // run.
    std::minstd_rand chance(seed);
    const auto random = [&chance] { return double{1} * chance() / std::minstd_rand::max(); };
    for (Note& note : notes) {
        const double beat = note.start / staff.secondsPerBeat;
        // The start was stored in seconds, so dividing it back into beats may miss a whole number
        // by a rounding error.
        const bool onBeat = std::abs(beat - std::round(beat)) < 0.01;
        note.gain *= (onBeat ? 1 : kOffBeat) * (1 - kUneven * random());
        // This comes after the beat is read: at 0.5 seconds a beat, a delay of 0.012 seconds is
        // 0.024 beats, more than the tolerance above. Notes only move later, so none slips before
        // the start.
        note.start += kLatest * random();
    }
}

class ScoreReader {
public:
    explicit ScoreReader(const Workshop& workshop)
        : folder_(workshop.source / "content/sound"), code_(codeDigest(workshop, "sound")) {
        for (const Row& row : table("instruments.tsv")) {
            // The row is copied into the map, because the table is gone after the loop.
            instruments_.emplace(row.text("name"), row);
        }
    }

    // Without the folder each table is empty, and readScores returns no scores instead of failing.
    Table table(const char* name) const {
        return std::filesystem::exists(folder_) ? readTable(folder_ / name) : Table();
    }

    // Its parts stand between semicolons, as "instrument*gain notes". A beat is a second.
    Score effect(const Row& row) const {
        Score score = start(row, kEffectWindow);
        for (const std::string& part : explode(";", row.text("parts"))) {
            const auto pieces = words(part);
            if (pieces.size() < 2) {
                row.fail("a part is an instrument and its notes");
            }
            // "harp*0.5 C4 E4" gives the instrument "harp", the gain 0.5 and the notes " C4 E4";
            // without a star the gain is 1.
            const auto player = explode("*", pieces.front());
            const double gain = player.size() > 1 ? numberOr0(player.back()) : 1;
            addPart(score, row, {},
                    {.instrument = player.front(),
                     .notes = part.substr(part.find(pieces.front()) + pieces.front().size()),
                     .gain = gain,
                     .lastGain = gain});
        }
        return score;
    }

    Score track(const Row& row, const Table& parts) const {
        Score score = start(row, kTrackWindow);
        // The tempo counts beats per minute: 120 gives 0.5 seconds a beat.
        Staff staff{60 / row.number("tempo"), row.number("beats"), words(row.text("chords"))};
        // Bar lines among the chords are only for the reader. Left in, they would count as bars
        // and lengthen the loop.
        std::erase(staff.chords, "|");
        if (row.integer("loop") != 0) {
            // 16 chords of 4 beats at 0.5 seconds make a loop of 32 seconds.
            score.loopSeconds = staff.chords.size() * staff.beatsPerBar * staff.secondsPerBeat;
        }
        for (const Row& part : parts) {
            if (part.text("track") == row.text("file")) {
                addTrackPart(score, part, staff);
            }
        }
        return score;
    }

private:
    Score start(const Row& row, double window) const {
        return {.file = row.text("file"),
                .where = row.where(),
                .key = code_ + cellsOf(row),
                .reverb = row.number("reverb"),
                .level = row.number("level") + kMasterLevel,
                .window = window};
    }

    // Its bars read "1-16 33-48", and the notes start anew in each stretch.
    void addTrackPart(Score& score, const Row& part, Staff staff) const {
        // The staff is a copy, so this lowest note does not reach the track's other parts.
        staff.lowest = part.optional("lowest");
        score.key += cellsOf(part);
        // "0.4>0.8" swells from the one to the other; a single "0.8" is both front and back, so
        // the gain stays level.
        const auto gains = explode(">", part.text("gain"));
        for (const std::string& stretch : words(part.text("bars"))) {
            // "5" alone means bar 5 to bar 5, again because front and back are the same piece.
            const auto bars = explode("-", stretch);
            const double first = numberOr0(bars.front());
            const double last = numberOr0(bars.back());
            if (first < 1 || last < first || last > staff.chords.size()) {
                part.fail(fmt::format("bars must lie within 1-{}", staff.chords.size()));
            }
            // With 4 beats a bar, "5-8" runs from beat 16 up to beat 32.
            addPart(score, part, staff,
                    {.instrument = part.text("instrument"),
                     .notes = part.text("notes"),
                     .gain = numberOr0(gains.front()),
                     .lastGain = numberOr0(gains.back()),
                     .pan = part.number("pan"),
                     .firstBeat = (first - 1) * staff.beatsPerBar,
                     .endBeat = last * staff.beatsPerBar});
            // This follows addPart, which needs the exact starts to place each note within a
            // swell. The count of parts as seed gives each stretch its own unevenness.
            humanise(score.parts.back().notes, staff, score.parts.size());
        }
    }

    void addPart(Score& score, const Row& row, const Staff& staff, const Playing& playing) const {
        const auto found = instruments_.find(playing.instrument);
        if (found == instruments_.end()) {
            // The iterator is dereferenced further down, so this relies on fail not returning.
            row.fail(fmt::format("there is no instrument \"{}\"", playing.instrument));
        }
        if (std::min(playing.gain, playing.lastGain) <= 0 || std::abs(playing.pan) > 1) {
            row.fail("a gain is a number above 0, and a pan lies between -1 and 1");
        }
        Score::Part part{Instrument(found->second)};
        try {
            part.notes = readNotes(playing.notes, staff, playing.firstBeat, playing.endBeat);
        } catch (const std::runtime_error& error) {
            row.fail(error.what());
        }
        for (Note& note : part.notes) {
            const double beat = note.start / staff.secondsPerBeat;
            // In a stretch from beat 16 to 32, a note at beat 24 has passed 0.5, and a gain going
            // from 0.4 to 0.8 stands at 0.6. An effect has an endBeat of 0, where the 1.0 prevents
            // a division by zero; its two gains are equal, so the result does not matter.
            const double passed =
                (beat - playing.firstBeat) / std::max(1.0, playing.endBeat - playing.firstBeat);
            note.gain *= std::lerp(playing.gain, playing.lastGain, passed);
            note.pan = playing.pan;
        }
        // A changed instrument thereby changes the key of the scores that play it, and of no
        // others.
        score.key += cellsOf(found->second);
        score.parts.push_back(std::move(part));
    }

    Path folder_;
    std::string code_;
    std::map<std::string, Row> instruments_;
};

}  // namespace

Audio Score::render() const {
    Audio audio;
    for (const Part& part : parts) {
        for (const Note& note : part.notes) {
            part.instrument.play(note, audio);
        }
    }
    // The reverb comes before the ending is shaped, as it adds to the sound there. The loudness
    // comes last, so that it is set on what will be written.
    addReverb(audio, reverb);
    if (loopSeconds > 0) {
        wrapAround(audio, samplesIn(loopSeconds));
    } else {
        trimSilence(audio);
    }
    setLoudness(audio, level, window);
    return audio;
}

std::vector<Score> readScores(const Workshop& workshop) {
    const ScoreReader reader(workshop);
    const Table parts = reader.table("parts.tsv");
    std::vector<Score> scores;
    std::map<std::string, std::string> claims;
    const auto add = [&](Score score) {
        // Tracks and effects share these claims, as both are written to the same folder. The name
        // and place are copied before the score is moved away.
        const auto [claim, added] = claims.emplace(score.file, score.where);
        if (added) {
            scores.push_back(std::move(score));
        } else {
            reportDuplicate(workshop.duplicates, score.file, score.where, claim->second);
        }
    };
    for (const Row& row : reader.table("tracks.tsv")) {
        add(reader.track(row, parts));
    }
    // The effects are not yet added here, so a part that names an effect as its track is refused
    // too.
    for (const Row& part : parts) {
        if (!claims.contains(part.text("track"))) {
            part.fail(fmt::format("there is no track \"{}\"", part.text("track")));
        }
    }
    for (const Row& written : reader.table("effects.tsv")) {
        for (const Row& row : expandRanges(written, "file")) {
            add(reader.effect(row));
        }
    }
    return scores;
}

std::vector<Job> soundJobs(const std::vector<Score>& scores) {
    std::vector<Job> jobs;
    for (const Score& score : scores) {
        // Only the digest is made now; rendering waits until the recipe is used. The lambda refers
        // to an element of the vector, which must be neither resized nor destroyed before then.
        const Recipe recipe{digest(score.key),
                            [&score](const Path& file) { writeOgg(score.render(), file); }};
        jobs.push_back(
            {score.where, {"assets/sound/" + score.file + ".ogg"}, [recipe] { return recipe; }});
    }
    return jobs;
}

}  // namespace brimhold::content
